#pragma once
// Tells windows whether the device records the channel that they show. Asks the devices of all registered
// channels every five seconds, away from the GUI thread, while the client's settings show that state.

#include <KestroGUIToolkit/Singletons.h>

#include <QtCore/QFuture>
#include <QtCore/QObject>
#include <QtCore/QTimer>

#include <atomic>
#include <map>
#include <mutex>
#include <string>

namespace KestroPlayWindow {

class CGetDeviceRecordStateManager : public QObject,
                                     public KestroGUIToolkit::CUiSingleton<CGetDeviceRecordStateManager>
{
    Q_OBJECT
public:
    using RecordStates = std::map<std::string, std::map<int, bool>>; // by device and channel

    CGetDeviceRecordStateManager();
    ~CGetDeviceRecordStateManager() override;

    // Counted: each addition needs its removal.
    void AddDeviceChannel(int iChannel, const std::string& strDeviceGUID);
    void RemoveDeviceChannel(int iChannel, const std::string& strDeviceGUID);
    bool GetChannelRecordState(int iChannel, const std::string& strDeviceGUID) const;
    bool IsCameraShow() const { return m_bCameraShow; }

signals:
    void signalCameraShowChange(bool bShowState);
    void signalDeviceRecordStateChange(bool bRecording, int iResourceNo, std::string strDeviceGUID);
    void signalUpdateDeviceRecordState(const RecordStates& mapChannelRecordState);

private slots:
    void onTimeUpdate();
    void onUpdateDeviceRecordState(const RecordStates& mapChannelRecordState);

private:
    struct WatchEntry
    {
        int iChannel = 0;
        bool bRecording = false;
        int iReferences = 0;
    };

    RecordStates WatchedChannels() const; // all as not recording
    void AskDevices();
    void EndPass();
    void Store(const RecordStates& mapStates);

    std::atomic<int> m_iStopRequest = 0;
    QFuture<void> m_pass;
    QTimer m_timer;
    std::atomic<bool> m_bCameraShow = true;
    mutable std::mutex m_mutex;
    std::map<std::string, std::map<int, WatchEntry>> m_mapWatched;
};

} // namespace KestroPlayWindow
