/*
 * Shows one label for each active state in a row that keeps to the parent's top right corner.
 * Whether a label is hidden is the only record of its state. AddState and RemoveState switch a
 * label and then call Refresh, which places the bar, sets its visibility and emits
 * signalSizeChange. Nothing here follows the parent's size, so the owner calls UpdatePosition
 * after the parent has been resized.
 */
#include "playwindow/ui/LiveView/overlay/StreamPlayStateBar.h"

#include <QtWidgets/QHBoxLayout>
#include <QtWidgets/QLabel>

#include <cstdlib>

namespace {

constexpr int BAR_HEIGHT = 24;
constexpr int FASTEST = 4;

// The speed is a power of two: 3 gives 8x, -2 gives 1/4x and 0 gives 1x. Beyond 4 either way the
// text is empty, which makes SetPlaySpeed hide the label.
QString SpeedText(int iSpeed)
{
    if (std::abs(iSpeed) > FASTEST)
        return QString();
    return QString(iSpeed < 0 ? "1/%1x" : "%1x").arg(1 << std::abs(iSpeed));
}

} // namespace

CStreamPlayStateBar::CStreamPlayStateBar(int iMargin, QWidget* pParent, int iTopOffset)
    : QFrame(pParent), m_iMargin(iMargin), m_iTopOffset(iTopOffset)
{
    setSizePolicy(QSizePolicy::Minimum, QSizePolicy::Minimum);
    setFixedHeight(BAR_HEIGHT);
    auto* pLayout = new QHBoxLayout(this);
    pLayout->setSpacing(0);
    pLayout->setContentsMargins(0, 0, 0, 0);

    m_pLabLinkageState = AddLabel("m_pLabLinkageState", 24, ":/Symbols/link.svg");
    m_pLabRecordState =
        AddLabel("m_pLabRecordState", 24, ":/Kestro/Toolbar/Images/Public/Control/Toolbar/Record_sli.svg");
    m_pLabTalkState =
        AddLabel("m_pLabTalkState", 24, ":/Kestro/Toolbar/Images/Public/Control/Toolbar/TwoWayVoice.png");
    m_pLabVoiceState =
        AddLabel("m_pLabVoiceState", 24, ":/KestroGUIToolkit/Volume/Images/Volume/OpenSound.png");
    m_pLabPlaybackState = AddLabel("m_pLabPlaybackState", 24,
                                   ":/Kestro/Toolbar/Images/Public/Control/Toolbar/SwitchCamera.png");
    m_pLabPlaybackSpeed = AddLabel("m_pLabPlaybackSpeed", 32, nullptr);
    m_pLabPlaybackSpeed->setAlignment(Qt::AlignCenter);
    m_pLabLinkageState->setToolTip(tr("Kestro_Client.ballLinkAge.button"));
    m_pLabRecordState->setToolTip(tr("ManualRecording"));
    hide();
}

QLabel* CStreamPlayStateBar::AddLabel(const char* szObjectName, int iWidth, const char* szImage)
{
    auto* pLabel = new QLabel(this);
    pLabel->setObjectName(szObjectName);
    pLabel->setFixedSize(iWidth, BAR_HEIGHT);
    if (szImage)
        pLabel->setStyleSheet(QString("QLabel{image: url(%1);}").arg(szImage));
    // A hidden label takes no room in the layout, so the width hint counts only the active states.
    pLabel->hide();
    layout()->addWidget(pLabel);
    return pLabel;
}

QLabel* CStreamPlayStateBar::LabelOf(int iState) const
{
    switch (iState) {
    case PlaybackState:
        return m_pLabPlaybackState;
    case VoiceState:
        return m_pLabVoiceState;
    case TalkState:
        return m_pLabTalkState;
    case ManualRecordState:
        return m_pLabRecordState;
    case LinkageState:
        return m_pLabLinkageState;
    default:
        return nullptr;
    }
}

bool CStreamPlayStateBar::IsEmpty() const
{
    // isHidden tells whether the label itself was hidden. isVisible would also be false while the
    // bar is hidden, and the bar would then look empty. The speed label is not asked, as it only
    // goes with the playback icon.
    return m_pLabLinkageState->isHidden() && m_pLabRecordState->isHidden() && m_pLabTalkState->isHidden() &&
           m_pLabVoiceState->isHidden() && m_pLabPlaybackState->isHidden();
}

void CStreamPlayStateBar::AddState(int iState)
{
    if (QLabel* pLabel = LabelOf(iState))
        pLabel->show();
    // The bar is made visible even for a state without an icon; with no icon showing it has width
    // 0.
    Refresh(true);
}

void CStreamPlayStateBar::RemoveState(int iState)
{
    if (QLabel* pLabel = LabelOf(iState))
        pLabel->hide();
    // The speed has no state of its own and must go with the playback icon.
    if (iState == PlaybackState)
        m_pLabPlaybackSpeed->hide();
    Refresh(false);
}

void CStreamPlayStateBar::ClearAllStates()
{
    for (QLabel* pLabel : {m_pLabLinkageState, m_pLabRecordState, m_pLabTalkState, m_pLabVoiceState,
                           m_pLabPlaybackState, m_pLabPlaybackSpeed})
        pLabel->hide();
    hide();
}

void CStreamPlayStateBar::Refresh(bool bShowWhenEmpty)
{
    // Switched off, the labels still keep their states, but the bar is neither placed nor
    // announced.
    if (!m_bEnabled) {
        hide();
        return;
    }
    UpdatePosition();
    setVisible(bShowWhenEmpty || !IsEmpty());
    emit signalSizeChange();
}

void CStreamPlayStateBar::SetEnabled(bool bEnabled)
{
    m_bEnabled = bEnabled;
    if (bEnabled) {
        // Lifts the limit set by the fixed width of 0 below. The bar itself stays hidden until the
        // next Refresh.
        setMaximumWidth(QWIDGETSIZE_MAX);
    } else {
        hide();
        setFixedWidth(0);
    }
}

void CStreamPlayStateBar::SetPlaySpeed(int iSpeed)
{
    const QString strText = SpeedText(iSpeed);
    m_pLabPlaybackSpeed->setText(strText);
    // AddState does not bring the speed back, so this must be called after the playback state was
    // added. A text set earlier is kept but stays hidden.
    m_pLabPlaybackSpeed->setVisible(!strText.isEmpty() && !m_pLabPlaybackState->isHidden());
    UpdatePosition();
    emit signalSizeChange();
}

void CStreamPlayStateBar::SetRightOffset(int iOffset)
{
    m_iRightOffset = qMax(iOffset, 0);
    UpdatePosition();
}

void CStreamPlayStateBar::UpdatePosition()
{
    // Brings the layout up to date now, without waiting for its posted event, so that the hint
    // counts labels just shown or hidden.
    layout()->activate();
    const int iWidth = IsEmpty() ? 0 : layout()->sizeHint().width();
    // The right edge stays put and the bar grows to the left: in a parent 400 wide, with margin 5,
    // no offset and two icons of 24, it starts at 347.
    setGeometry(parentWidget()->width() - m_iRightOffset - m_iMargin - iWidth, m_iMargin + m_iTopOffset,
                iWidth, BAR_HEIGHT);
}
