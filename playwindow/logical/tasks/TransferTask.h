#pragma once
// What the six kinds of download tasks have in common: how they start and stop their transfer, and how they
// pass its notifications on to the download centre, the operation log and the user.

#include "playwindow/common/ElementLog.h"
#include "playwindow/logical/tasks/BaseDownloadTask.h"

#include <Avlume/PlayBase.h>

#include <QtCore/QPointer>
#include <QtWidgets/QWidget>

namespace KestroPlayWindow {

class CTransferTask : public CBaseDownloadTask
{
    Q_OBJECT

public:
    bool start() override; // a start that fails is reported like any other failure
    void stop() override;
    bool IsAllowed(QWidget* pParent) override;
    void ReportStopped() override { Report("manualStop"); }
    void UpdateElementState(const Param&) override {}

    QWidget* GetParentWidget() const { return m_pParentWidget; }

protected:
    // When a failure of the device's libraries suggests that it has no stream left.
    enum class CloseHint { Never, Always, UnlessNotOffered };

    // In what the kinds differ.
    struct Manners
    {
        CloseHint closeHint = CloseHint::Never;
        bool bSilent = false; // its notifications do not reach the download centre
        bool bTellsCompletion = true;
        bool bRecombines = false;    // video with audio; its ends report 100 %
        bool bFullOnFailure = false; // its failure reports 100 %
        bool bOfTask = false;        // a task's video, for the operation log
    };

    CTransferTask(const Manners& manners, kestro::CameraInfoData element, std::string strName,
                  std::string strComponent, std::string strGuid, QWidget* pParentWidget, QObject* pParent);

    // False: the last error says why. A device may take long for either, and a stop that comes during the
    // first leaves out the second.
    virtual bool PrepareTransfer() { return true; }
    virtual bool StartTransfer() = 0;
    virtual void StopTransfer() = 0; // also while it is just being started
    virtual void OnFileWritten(const Avlume::VideoFileInfo& file);
    virtual QString FailureText(const Fundra::Error::ErrorCode& error) const;

    // Only for kinds whose notifications come on the GUI thread: the next failure asks the user to close a
    // playback, and counts as a stop if they agree.
    void PromptOnFailure() { m_bPrompt = true; }

    void HandleNotification(const CDownloadEvent& event);
    void Fail(const QString& strText, const Fundra::Error::ErrorCode& error = {}); // once for each start
    void RegisterFile(const Avlume::VideoFileInfo& file, const std::string& strName);
    void WriteLog(CElementLog::Operation operation, const std::string& strDetail = {}) const;

    // The element as it is now, null when it is gone. It stays valid until the next call.
    template <class TElement>
    const TElement* FindElement()
    {
        return dynamic_cast<const TElement*>((m_pElement = LookUp(m_element.strGuid)).get());
    }
    static std::shared_ptr<kestro::IElement> LookUp(const std::string& strGuid);

    protocol::ProgressD Progress(unsigned uPercent, std::uint64_t uBytes, const std::string& strPath) const;
    QString Tr(const char* szKey) const; // in the context of the task's own class
    QString ElementName() const { return QString::fromStdString(m_element.strName); }

    const kestro::CameraInfoData m_element;
    const std::string m_strName;
    const std::string m_strGuid;

private:
    void Report(const char* szUpdateType, bool bFull = false, const Fundra::Error::ErrorCode& error = {});
    void ReportOwnStop(); // once for each start
    void MaybeAskToClosePlayback(const Fundra::Error::ErrorCode& error);
    bool StopsOnPrompt();

    const Manners m_manners;
    const std::string m_strComponent;
    const QPointer<QWidget> m_pParentWidget;
    std::shared_ptr<kestro::IElement> m_pElement;
    std::atomic<bool> m_bStarting = false;
    std::atomic<bool> m_bStopReported = false;
    std::atomic<bool> m_bFailed = false;
    std::atomic<bool> m_bFirstException = true;
    std::atomic<bool> m_bPrompt = false;
};

} // namespace KestroPlayWindow
