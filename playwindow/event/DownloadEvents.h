#pragma once
// Notices about downloads: of a recording, of pictures, of a task's video and of an event's recording. A
// state that the kind of download does not have reads 0.

#include "playwindow/event/ErrorEvent.h"

#include <Replora/DownloadObservers.h>

#include <QtCore/QMetaType>

namespace KestroPlayWindow {

// What they have in common.
class CDownloadEvent : public CErrorEvent, public Replora::DownloadStates
{
public:
    using StateType = State;

    StateType GetState() const { return static_cast<StateType>(m_values.iState); }
    int GetFirstValue() const { return m_values.iFileIndex; }
    int GetSecondValue() const { return m_values.iPercent; }
    int GetThirdValue() const { return m_values.iValue; }
    std::string GetReservedText() const { return {}; }
    std::string GetFileName() const { return m_values.strFilePath; } // the whole path
    std::time_t GetBeginTime() const { return m_values.tBegin; }
    std::time_t GetEndTime() const { return m_values.tEnd; }
    std::string GetSecondText() const { return m_values.strText; }
    std::string GetFilePathEx() const { return m_values.strPicturePath; }

protected:
    explicit CDownloadEvent(int iSecondValue);
    CDownloadEvent(const Replora::DownloadNotification& notification, StateType lastState);

private:
    Replora::DownloadNotification m_values;
};

class CPlaybackDownloadEvent : public CDownloadEvent
{
public:
    CPlaybackDownloadEvent();
    explicit CPlaybackDownloadEvent(const Replora::CDownloaderObserver::Param& param);

    kestro::CameraInfoData GetCameraInfo() const { return m_camera; }
    int GetProgress() const { return GetSecondValue(); }
    int GetFourthValue() const { return m_iFourthValue; }

private:
    kestro::CameraInfoData m_camera;
    int m_iFourthValue = 7;
};

class CPictureDownloadEvent : public CDownloadEvent
{
public:
    CPictureDownloadEvent();
    explicit CPictureDownloadEvent(const Replora::CPictureDownloaderObserver::Param& param);

    kestro::CameraInfoData GetCameraInfo() const { return m_camera; }
    std::string GetFirstText() const { return GetSecondText(); }
    std::string GetPicturePath() const { return GetFileName(); } // the folder

private:
    kestro::CameraInfoData m_camera;
};

class CTaskPlaybackDownloadEvent : public CDownloadEvent
{
public:
    CTaskPlaybackDownloadEvent();
    explicit CTaskPlaybackDownloadEvent(const Replora::CTaskDownloaderObserver::Param& param);

    Replora::PlaybackTaskInfo GetTaskInfo() const { return m_task; }

private:
    Replora::PlaybackTaskInfo m_task;
};

class CEventDownloadEvent : public CDownloadEvent
{
public:
    CEventDownloadEvent();
    explicit CEventDownloadEvent(const Replora::CDownloaderObserver::Param& param);

    kestro::CameraInfoData GetCameraInfo() const { return m_camera; }
    // The notification has these two the other way round.
    int GetThirdValue() const { return m_iThirdValue; }
    int GetFourthValue() const { return CDownloadEvent::GetThirdValue(); }

private:
    kestro::CameraInfoData m_camera;
    int m_iThirdValue = 0;
};

} // namespace KestroPlayWindow

Q_DECLARE_METATYPE(KestroPlayWindow::CPlaybackDownloadEvent)
Q_DECLARE_METATYPE(KestroPlayWindow::CPictureDownloadEvent)
Q_DECLARE_METATYPE(KestroPlayWindow::CTaskPlaybackDownloadEvent)
Q_DECLARE_METATYPE(KestroPlayWindow::CEventDownloadEvent)
Q_DECLARE_METATYPE(KestroPlayWindow::CPlaybackDownloadEvent::StateType)
