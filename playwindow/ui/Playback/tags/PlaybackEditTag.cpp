#include "playwindow/ui/Playback/tags/PlaybackEditTag.h"

#include "playwindow/common/Notices.h"
#include "playwindow/controller/Playback/SearchLabelFileController.h"
#include "playwindow/ui/Playback/tags/TagDialog.h"
#include "playwindow/ui/Playback/tags/TagFileModel.h"
#include "ui_PlaybackEditTag.h"

#include <KestroGUIToolkit/TagEditDialog.h>

using namespace KestroGUIToolkit;

namespace KestroPlayWindow {

CPlaybackEditTag::CPlaybackEditTag(QObject* pTagSearchController, QWidget* pParent)
    : CBaseDialogWithBottom(pParent), m_pUi(std::make_unique<Ui::CPlaybackEditTagClass>()),
      m_pTagSearchController(pTagSearchController)
{
    m_pUi->setupUi(GetSetupWidget());
    SetCloseButtonVisible(true);
    GetConfirmButton()->hide();
    GetCancelButton()->setText(tr("Close")); // every change holds at once
    m_pModel = new CEditTagFileModel(pTagSearchController, m_pUi->m_pViewLog);
    m_pUi->m_pViewLog->setModel(m_pModel);
    resize(650, 600);
    OnUpdateTitle();

    connect(m_pUi->m_pViewLog, &CTableView::SignalClicked, this, &CPlaybackEditTag::OnClickAction);
    using Search = CAbstractSearchFileController;
    if (const auto* pSearch = qobject_cast<Search*>(pTagSearchController)) {
        connect(pSearch, &Search::SignalSearchFileStart, this, &CPlaybackEditTag::OnUpdateTitle);
        connect(pSearch, &Search::SignalClearSearch, this, &CPlaybackEditTag::OnUpdateTitle);
    }
}

CPlaybackEditTag::~CPlaybackEditTag() = default;

void CPlaybackEditTag::OnUpdateTitle()
{
    const auto* pSearch = qobject_cast<CSearchLabelFileController*>(m_pTagSearchController);
    const kestro::ICamera* pCamera = pSearch ? pSearch->GetCamera() : nullptr;
    if (pCamera)
        m_strCameraName = pCamera->GetDisplayName();
    const bool bNamed = pCamera && !m_strCameraName.empty();
    SetTitle(tr("EditTag") + (bNamed ? QString::fromStdString("(" + m_strCameraName + ")") : QString()));
}

void CPlaybackEditTag::OnClickAction(const QModelIndex& miIndex)
{
    switch (m_pModel->headerData(miIndex.column(), Qt::Horizontal, RoleHeaderKey).toInt()) {
    case CBaseFileModel::KeyEdit:
        AskForName(miIndex);
        break;
    case CBaseFileModel::KeyRemove:
        Announce(m_pModel->DeleteLabelFile(miIndex.row()), tr("TagDeleted"), tr("FailedToDeleteTag"));
        break;
    case CBaseFileModel::KeyLocation:
        emit SignalSetPlaybackTime(miIndex.data(CBaseFileModel::RoleStartTime).toUInt());
        break;
    default:
        break;
    }
}

void CPlaybackEditTag::AskForName(const QModelIndex& miIndex)
{
    const auto Text = [&](uint uKey) {
        return miIndex.siblingAtColumn(m_pModel->GetColumnByKey(uKey)).data().toString();
    };
    m_pUi->m_pViewLog->setCurrentIndex(miIndex);
    auto* pDialog = new CTagEditDialog(this);
    pDialog->SetTagTime(Text(CBaseFileModel::KeyTime));
    pDialog->SetInputText(Text(CBaseFileModel::KeyTagName));
    connect(pDialog, &CTagEditDialog::SignalSaveInput, this, &CPlaybackEditTag::OnModifyName);
    // The row that it stands for is gone with the search.
    if (const auto* pSearch = qobject_cast<CAbstractSearchFileController*>(m_pTagSearchController))
        connect(pSearch, &CAbstractSearchFileController::SignalClearSearch, pDialog, &QDialog::reject);
    RunAndDelete(pDialog);
}

void CPlaybackEditTag::OnModifyName(const QString&, const QString& strTagName)
{
    Announce(m_pModel->ModifyLabelName(m_pUi->m_pViewLog->currentIndex().row(), strTagName.toStdString()),
             tr("TagModified"), tr("ModifyingTagFailed"));
}

void CPlaybackEditTag::Announce(bool bDone, const QString& strDone, const QString& strFailed)
{
    if (bDone)
        ShowInformation(QString::fromStdString(m_strCameraName) + " " + strDone, this);
    else
        ShowFailure(m_strCameraName, strFailed, this);
}

} // namespace KestroPlayWindow
