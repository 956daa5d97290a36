#include "playwindow/ui/LiveView/menu/TaskLiveviewMenuMgr.h"

namespace {

constexpr TaskMenuBase::Row TASK_LIVE_ROWS[] = {
    {{"StopLiveView", "Stop_nor.svg", "Stop_nor.svg"}},
    {{"Screenshot", "Snapshot_nor.svg", "Snapshot_nor.svg"}},
    {{"StartRecording", "Record_nor.svg", "Record_nor.svg"},
     {"StopRecording", "RecordStop_nor.svg", "RecordStop_sli.svg"}},
    {{"AudioOn", "VolumeClose_nor.svg"}, {"CloseVoice", "VolumeOpen_nor.svg"}},
    {{"SwitchToInstantPlayback", "InstanReplay_nor.svg", "InstantReplay_nor.svg"}},
};

constexpr int SECONDS[] = {30, 60, 180, 300, 480, 600};

} // namespace

TaskLiveviewMenuMgr::TaskLiveviewMenuMgr(QWidget* pParent, bool bInstantPlayback)
    : TaskMenuBase(pParent, staticMetaObject,
                   std::span(TASK_LIVE_ROWS).first(std::size(TASK_LIVE_ROWS) - (bInstantPlayback ? 0 : 1)))
{
    if (!bInstantPlayback)
        return;
    m_pInstantPlaybackMenu = new KestroGUIToolkit::CMenu(GetMenu());
    int iEntry = TaskMenuInstantPlayback30s;
    for (const int iSeconds : SECONDS) {
        const QString strText = iSeconds < 60 ? tr("%1s").arg(iSeconds) : tr("%1m").arg(iSeconds / 60);
        AddEntry(iEntry++, new KestroGUIToolkit::CAction(strText, GetMenu()), *m_pInstantPlaybackMenu);
    }
    GetAction(TaskMenuInstantPlayback)->setMenu(m_pInstantPlaybackMenu);
    connect(GetLinkButton(TaskMenuInstantPlayback), &QToolButton::clicked, this,
            &TaskLiveviewMenuMgr::onInstantBtnClicked);
}

int TaskLiveviewMenuMgr::SecondsOf(TaskMenu enMenu)
{
    const int iDuration = enMenu - TaskMenuInstantPlayback30s;
    return iDuration >= 0 && iDuration < std::ssize(SECONDS) ? SECONDS[iDuration] : 0;
}

void TaskLiveviewMenuMgr::onInstantBtnClicked()
{
    const QToolButton* pButton = GetLinkButton(TaskMenuInstantPlayback);
    m_pInstantPlaybackMenu->exec(pButton->mapToGlobal({0, pButton->height() + 1}));
}
