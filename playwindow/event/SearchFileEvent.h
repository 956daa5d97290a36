#pragma once
// One notice about a search for recordings or tags.

#include "playwindow/event/ErrorEvent.h"

#include <Replora/Replora.h>

#include <QtCore/QMetaType>

namespace KestroPlayWindow {

class CSearchFileEvent : public CErrorEvent
{
public:
    enum Result {
        Unknown = 0,
        Started = 1,
        Interrupted = 2,
        Failed = 3,
        Succeeded = 4,
        NubraException = 5,
        NubraStarted = 6,
        NubraEnded = 7,
    };

    CSearchFileEvent();
    // The library does not say which search it means; the receiver counts its searches.
    explicit CSearchFileEvent(const Replora::CSearchObserver::Param& param, unsigned uSearchNo = 0);

    int GetResult() const { return m_iResult; }
    kestro::CameraInfoData GetCameraInfo() const { return m_struCamera; }
    unsigned GetSearchNo() const { return m_uSearchNo; }

private:
    int m_iResult = Unknown;
    kestro::CameraInfoData m_struCamera;
    unsigned m_uSearchNo = 0;
};

} // namespace KestroPlayWindow

Q_DECLARE_METATYPE(KestroPlayWindow::CSearchFileEvent)
