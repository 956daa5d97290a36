#pragma once
// One camera's head: what it does, and the two ways to its device: one for what it is told, one for what it
// is asked, so that no command waits behind a slow list. All panels and windows that show the camera share
// it. The GUI thread's alone.

#include "playwindow/common/DeviceLine.h"
#include "playwindow/ui/PTZ/Private/HeadRecord.h"

#include <kestro/kestro.h>

#include <QtCore/QObject>

#include <map>
#include <utility>

namespace KestroPlayWindow {

HeadAction ActionOf(int iCommand); // by the device's number; none for what does not last

class CPTZHead : public QObject, public std::enable_shared_from_this<CPTZHead>
{
    Q_OBJECT
public:
    explicit CPTZHead(std::shared_ptr<kestro::ICamera> pCamera);
    ~CPTZHead() override; // what must end is still told

    // The one of this camera. It lasts while the client has the camera, or somebody holds it.
    static std::shared_ptr<CPTZHead> Of(kestro::ICamera& camera);

    const std::shared_ptr<kestro::ICamera>& Camera() const { return m_pCamera; }
    CDeviceLine& Reads() { return m_reads; }

    // Tells the device, in the order of CHeadRecord.
    void Send(HeadCommand command);
    bool Ask(HeadCommand command); // waits for the answer

    bool Does(HeadAction enAction) const;
    bool IsWanted(HeadAction enAction) const; // also when the device has not heard of it yet

    void EndRecording();               // of a pattern; nothing happens when there is none
    const void* pRecordedBy = nullptr; // the command object that has begun it

    void AskWhetherLinked();        // others may have linked or freed it
    const void* pFreedBy = nullptr; // the picture that links it again, unless somebody chooses otherwise

signals:
    void SignalLinkageChanged(); // what it does, or what is wanted

private:
    struct Commands;

    DeviceOrder Want(HeadCommand command);
    void LearnFromStore();
    void Show();
    void TakeLinkage(bool bLinked, int iAnswersBefore);
    void ShowLinkage();

    const std::shared_ptr<kestro::ICamera> m_pCamera;
    const std::shared_ptr<Commands> m_pCommands;
    std::map<HeadAction, int> m_mapShown;   // what goes on, by its number
    std::pair<bool, bool> m_linkageShown{}; // done, wanted
    CDeviceLine m_commands;
    CDeviceLine m_reads;
};

} // namespace KestroPlayWindow
