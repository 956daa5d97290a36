/*
 * Lets the user link a door to a camera and try the door's commands while choosing. The caller
 * hands in the stored keys with SetAccessPoint and reads the choice with GetAccessPoint; the check
 * box, mirrored in m_bEnabled, decides whether there is a link at all. The four door buttons
 * report their action by signal and leave the dialog open. One table drives their texts, icons and
 * clicks.
 */
#include "playwindow/ui/LiveView/door/LinkageAccessPoint.h"

#include "ui_LinkageAccessPoint.h"

#include <Viewdex/LogicModel.h>
#include <Viewdex/ModalDialog.h>
#include <hubcore/GroupManager.h>

#include <QtGui/QKeyEvent>

namespace KestroPlayWindow {

namespace {

using Form = Ui::CLinkageAccessPointDialog;

// Ties an action to its button in the form through a member pointer, so a further button needs a
// row here and no new branch below.
struct DoorButton
{
    CLinkageAccessPoint::DoorActionType enType;
    KestroGUIToolkit::CToolPushButton* Form::* ppButton;
    const char* szText;
    const char* szImage;
};
constexpr DoorButton DOOR_BUTTONS[] = {
    {CLinkageAccessPoint::DoorOpen, &Form::m_pBtnOpenDoor, "OpenDoor", "BtnOpenDoor"},
    {CLinkageAccessPoint::DoorClose, &Form::m_pBtnCloseDoor, "CloseDoor", "BtnCloseDoor"},
    {CLinkageAccessPoint::DoorAlwaysOpen, &Form::m_pBtnAlawaysOpen, "AlwaysOpen", "BtnRemainOpen"},
    {CLinkageAccessPoint::DoorAlwaysClose, &Form::m_pBtnAlawaysClose, "AlwaysClose", "BtnRemainClose"},
};

bool IsAccessPoint(const QModelIndex& miIndex)
{
    // An invalid index has no data either, so an empty box counts as no access point.
    return miIndex.data(Viewdex::RoleElementId).isValid();
}

QModelIndex FindFrom(const QModelIndex& miStart, int iRole, const std::string& strKey)
{
    if (!miStart.isValid())
        return {};
    // Searches miStart's row and the siblings after it, with their children, and stops at the
    // first hit. No hit gives an invalid index.
    return miStart.model()
        ->match(miStart, iRole, QString::fromStdString(strKey), 1, Qt::MatchExactly | Qt::MatchRecursive)
        .value(0);
}

} // namespace

CLinkageAccessPoint::CLinkageAccessPoint(QWidget* pParent)
    : CBaseDialog(pParent), m_pUi(std::make_unique<Form>())
{
    using Dialog = CLinkageAccessPoint;
    SetTitle(tr("SetLinkageAccessControlPoint"));
    m_pUi->setupUi(GetSetupWidget());
    setFixedSize(400, 220);
    SetCloseButtonVisible(true);
    m_pUi->m_pAccessLabel->setText(tr("SelectDoor"));
    m_pUi->m_pEnableLabel->setText(tr("Enable"));
    m_pUi->m_pConfirmBtn->setText(tr("Save"));
    m_pUi->m_pCancelBtn->setText(tr("UndoMerge"));
    for (const DoorButton& button : DOOR_BUTTONS) {
        QPushButton* pButton = (*m_pUi).*button.ppButton;
        pButton->setText(tr(button.szText).replace(' ', '\n')); // beside the icon there is room for a word
        connect(pButton, &QPushButton::clicked, this, &Dialog::OnDoorActionBtnClicked);
    }
    // The check box isn't connected yet, so this first call brings the controls into step with it
    // and gives the buttons their icons.
    OnEnableLinkageAccessPoint();

    Viewdex::LogicNodeParam nodes;
    nodes.bAreas = true;
    nodes.bAccessPoints = true;
    m_pLogicModel = new Viewdex::CLogicModel(nodes, std::make_shared<hubcore::CGroupManagerDeletage>(), this);
    m_pUi->m_pLinkageAccessPoint->SetLocationModel(m_pLogicModel);
    m_pUi->m_pLinkageAccessPoint->setSizeAdjustPolicy(QComboBox::AdjustToContents);

    connect(m_pUi->m_pEnableCheckBox, &QCheckBox::stateChanged, this, &Dialog::OnEnableLinkageAccessPoint);
    connect(m_pUi->m_pConfirmBtn, &QPushButton::clicked, this, &Dialog::OnOKBtnClicked);
    connect(m_pUi->m_pCancelBtn, &QPushButton::clicked, this, &QDialog::reject);
    connect(m_pUi->m_pLinkageAccessPoint, &CGroupComboBox::SignalPressed, this,
            &Dialog::OnComboBoxTriggerAccessPointPressed);
}

CLinkageAccessPoint::~CLinkageAccessPoint() = default;

void CLinkageAccessPoint::SetAccessPoint(const Keys& keys)
{
    const auto& [strLinkKey, strPointKey] = keys;
    // Without a point key there is no link to show, and the dialog stays as it is.
    if (strPointKey.empty())
        return;
    // The change of state runs OnEnableLinkageAccessPoint, which sets m_bEnabled; GetAccessPoint
    // would return empty keys without it.
    m_pUi->m_pEnableCheckBox->setChecked(true);
    // The area is found first and the door is searched from there. If the area is missing, the
    // second search gets an invalid start and SelectIndex ignores the result, so the box keeps
    // what it had.
    const QModelIndex miArea = FindFrom(m_pLogicModel->index(0, 0), Viewdex::RoleAreaId, strLinkKey);
    m_pUi->m_pLinkageAccessPoint->SelectIndex(FindFrom(miArea, Viewdex::RoleElementId, strPointKey));
}

CLinkageAccessPoint::Keys CLinkageAccessPoint::GetAccessPoint() const
{
    // With the switch off the index is invalid and both keys come out empty, which IsDoorLinked
    // reads as no link.
    const QModelIndex miDoor = m_bEnabled ? m_pUi->m_pLinkageAccessPoint->CurrentIndex() : QModelIndex();
    return {miDoor.data(Viewdex::RoleAreaId).toString().toStdString(),
            miDoor.data(Viewdex::RoleElementId).toString().toStdString()};
}

void CLinkageAccessPoint::OnOKBtnClicked()
{
    const CGroupComboBox* pDoors = m_pUi->m_pLinkageAccessPoint;
    // The switch on without a door would save an empty link, so the dialog stays open with a hint.
    // With the switch off, no door is needed.
    if (m_bEnabled && !IsAccessPoint(pDoors->CurrentIndex())) {
        KestroGUIToolkit::CToolTip::ShowText(pDoors->mapToGlobal({0, 0}),
                                             tr("PleaseChooseTheAccessControlPoint"), this);
        return;
    }
    accept();
}

void CLinkageAccessPoint::OnEnableLinkageAccessPoint()
{
    m_bEnabled = m_pUi->m_pEnableCheckBox->isChecked();
    m_pUi->m_pAccessLabel->setEnabled(m_bEnabled);
    m_pUi->m_pLinkageAccessPoint->setEnabled(m_bEnabled);
    for (const DoorButton& button : DOOR_BUTTONS) {
        QPushButton* pButton = (*m_pUi).*button.ppButton;
        pButton->setEnabled(m_bEnabled);
        pButton->setIcon(QIcon(QString(":/Kestro/Toolbar/Images/Public/Control/Toolbar/%1_%2.png")
                                   .arg(button.szImage, m_bEnabled ? "nor" : "norDisable")));
    }
}

void CLinkageAccessPoint::OnComboBoxTriggerAccessPointPressed(const QModelIndex& miIndex)
{
    if (miIndex.data(Viewdex::RoleText).toString() != "Clear")
        return;
    // Clear sends no change signal. The popup is closed here because the box leaves it open when a
    // top row is pressed.
    m_pUi->m_pLinkageAccessPoint->Clear();
    m_pUi->m_pLinkageAccessPoint->HidePopup();
}

void CLinkageAccessPoint::OnDoorActionBtnClicked()
{
    // One slot serves the four buttons; the sender tells which row was clicked.
    for (const DoorButton& button : DOOR_BUTTONS)
        if (sender() == (*m_pUi).*button.ppButton)
            emit signalDoorActionClicked(button.enType);
}

void CLinkageAccessPoint::keyPressEvent(QKeyEvent* pEvent)
{
    const int iKey = pEvent->key();
    // Enter takes the same way as the save button, so it can't get past the check for a chosen
    // door.
    if (iKey == Qt::Key_Return || iKey == Qt::Key_Enter || iKey == Qt::Key_Select)
        OnOKBtnClicked();
    else
        CBaseDialog::keyPressEvent(pEvent);
}

void CLinkageAccessPoint::showEvent(QShowEvent* pEvent)
{
    // Show events can repeat without a hide between them; the one guard is kept until hideEvent
    // releases it.
    if (!m_pModalRAII)
        m_pModalRAII = std::make_unique<Viewdex::CModalDialogRAII>();
    CBaseDialog::showEvent(pEvent);
}

void CLinkageAccessPoint::hideEvent(QHideEvent* pEvent)
{
    m_pModalRAII.reset();
    CBaseDialog::hideEvent(pEvent);
}

} // namespace KestroPlayWindow
