/*
 * Connects the download entries of a cell's playback menus and picks the way to fetch what the
 * cell is playing. A task's recordings have a menu of their own, which gets an extra action; the
 * common menu reports its actions by a signal, and Download handles that one. From there the
 * element decides: a microphone is fetched as sound, a camera with web access from its device, and
 * the rest by the cell itself.
 */
#include "CellDownloads.h"

#include "RecentPast.h"
#include "playwindow/controller/Playback/InstantPlaybackController.h"
#include "playwindow/logical/DownloadInterface.h"
#include "playwindow/ui/LiveView/StreamPlayWindowWithTask.h"
#include "playwindow/ui/LiveView/menu/TaskPlaybackMenuMgr.h"
#include "playwindow/ui/Playback/InstantPlaybackDisplayWnd.h"
#include "playwindow/ui/Playback/menu/PlaybackMenuManager.h"

#include "site/Elements.h"
#include "site/transfer/DeviceServer.h"

using namespace KestroPlayWindow;

namespace {

const std::string COMPONENT = "LiveView";

void DownloadFromDevice(const kestro::ICamera& camera, std::time_t tBegin, std::time_t tEnd)
{
    // Camera "Gate 2" with a beginning at 14:07:09 local time gives a name that starts with
    // Gate_2_ and ends in 140709.mp4. The C locale keeps the digits the same in every language.
    const QString strName = QString::fromStdString(camera.GetDisplayName()).replace(' ', '_') +
                            QLocale::c().toString(QDateTime::fromSecsSinceEpoch(tBegin), "_yyyyMMddhhmmss") +
                            ".mp4";
    DownloadInterface::Instance().addDownlaodRecordTask(
        &camera,
        host::StreamAddressOf(camera.GetDeviceData().strAddress, camera.GetChannelNo(), tBegin, tEnd), tBegin,
        tEnd, strName.toStdString(), COMPONENT, true, 0, {});
}

void Download(CLivePlayWindow& cell)
{
    CInstantPlaybackDisplayWnd& display = *cell.GetInstantPlaybackWnd();
    const auto pElement = host::Elements::Instance().Find(display.GetElementGuid());
    const auto* pCamera = dynamic_cast<const kestro::ICamera*>(pElement.get());
    const auto* pMicrophone = dynamic_cast<const kestro::IAudioInput*>(pElement.get());
    // The offset is negated to give a length: an offset of -30 asks for 30 seconds. A microphone
    // has a fixed length instead.
    const auto [tBegin, tEnd] = display.Controller()->GetMeantSpan(pMicrophone ? RecentPast::HEARD_SECONDS
                                                                               : -cell.GetPlaybackOffset());
    if (pMicrophone)
        DownloadInterface::Instance().addDownloadAudioTask(pMicrophone, tBegin, tEnd, COMPONENT, {}, nullptr);
    else if (pCamera && host::WebAccessOf(pCamera->GetDeviceGuid()) != host::WebAccess::None)
        DownloadFromDevice(*pCamera, tBegin, tEnd);
    else
        cell.DownloadPlaybackRecord(COMPONENT);
}

} // namespace

void ConnectDownload(CLivePlayWindow& cell)
{
    // Call this once for each cell, since a second call would add the action again and start every
    // download twice. The cell owns the action and is the context of the connections, so they end
    // with it.
    if (auto* pWithTask = qobject_cast<CStreamPlayWindowWithTask*>(&cell)) {
        auto* pOfTask = new QAction(QIcon(":/Symbols/download.svg"), "Download", &cell);
        pWithTask->PlaybackMenuOfTask().AddCustomAction(pOfTask);
        QObject::connect(pOfTask, &QAction::triggered, &cell,
                         [pWithTask] { pWithTask->DownloadTaskPlaybackRecord(COMPONENT); });
    }
    QObject::connect(&cell.PlaybackMenu(), &CPlaybackMenuManager::SignalPlaybackMenuTriggered, &cell,
                     [&cell](const PlaybackMenuParam& param) {
                         // The signal comes for every entry of the menu, so the others are passed
                         // over.
                         if (param.enActionType == PlaybackMenuParam::PlaybackActionDownload)
                             Download(cell);
                     });
}
