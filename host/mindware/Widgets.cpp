/*
 * Draws and drives the shared widgets and tidies typed plates. The button's toggled signal starts
 * or stops a timer that steps m_iFrame through the loaded pictures, and each repaint draws the
 * picture at that index, or a warning icon while the button is unchecked. Pictures have to be
 * loaded before the button is checked, as only toggling starts the timer. The validator rewrites
 * its input instead of refusing it.
 */
#include "mindware/mindware.h"

#include <QtCore/QTimer>
#include <QtGui/QHelpEvent>
#include <QtGui/QPainter>
#include <QtWidgets/QHBoxLayout>
#include <QtWidgets/QToolTip>

#include <algorithm>
#include <functional>

namespace mindware {

namespace {

// In milliseconds, which gives 25 pictures a second.
constexpr int FrameInterval = 40;

bool IsPlateSign(QChar ch)
{
    // Marks are kept because some scripts write vowels as combining signs.
    return ch.isLetterOrNumber() || ch.isMark() || ch == ' ' || ch == '-';
}

} // namespace

MovieBtn::MovieBtn(QWidget* pParent) : QPushButton(pParent), m_pTimer(new QTimer(this))
{
    setCheckable(true);
    auto* pLayout = new QHBoxLayout(this);
    pLayout->setContentsMargins(0, 0, 0, 0);

    m_pTimer->setInterval(FrameInterval);
    connect(m_pTimer, &QTimer::timeout, this, [this] {
        m_iFrame = (m_iFrame + 1) % m_vecFrames.size();
        update();
    });
    connect(this, &QPushButton::toggled, this, [this](bool bChecked) {
        // Switching on and switching off both go back to the first picture, so a restart does not
        // resume midway.
        m_iFrame = 0;
        if (bChecked && !m_vecFrames.isEmpty()) {
            m_pTimer->start();
        } else {
            m_pTimer->stop();
        }
    });
}

void MovieBtn::setMovieImg(const QString& strFolder, int iFirst, int iLast)
{
    m_vecFrames.clear();
    // Folder and number are joined as they are, so the folder needs its closing slash: "walk/" and
    // 3 give "walk/3.png".
    for (int iFrame = iFirst; iFrame <= iLast; ++iFrame)
        m_vecFrames.append(QPixmap(QStringLiteral("%1%2.png").arg(strFolder).arg(iFrame)));
    m_iFrame = 0;
    update();
}

bool MovieBtn::event(QEvent* pEvent)
{
    if (pEvent->type() != QEvent::ToolTip)
        return QPushButton::event(pEvent);
    const char* szState = isChecked() ? " is on. Click to stop it." : " is off. Click to start it.";
    QToolTip::showText(static_cast<QHelpEvent*>(pEvent)->globalPos(), toolTip() + szState, this);
    return true;
}

void MovieBtn::paintEvent(QPaintEvent* pEvent)
{
    QPushButton::paintEvent(pEvent);
    if (m_vecFrames.isEmpty())
        return;
    const QPixmap& frame = m_vecFrames[m_iFrame];
    const QRect rcInside = rect().marginsRemoved(layout()->contentsMargins());
    // A 40 by 20 frame in a 30 by 30 space becomes 30 by 15 and is then centred.
    QRect rcFrame({}, frame.size().scaled(rcInside.size(), Qt::KeepAspectRatio));
    rcFrame.moveCenter(rcInside.center());
    QPainter painter(this);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    if (isChecked())
        painter.drawPixmap(rcFrame, frame);
    else // at a glance, a picture that rests would look like one that moves
        QIcon(":/Symbols/start-warning.svg").paint(&painter, rcFrame);
}

void MwResizeWidget::resizeEvent(QResizeEvent* pEvent)
{
    QWidget::resizeEvent(pEvent);
    emit SignalResizeEvent();
}

ARegExpValidator::ARegExpValidator(int /*iKind*/, QObject* pParent) : QValidator(pParent) {}

// Sign for sign, so that the cursor stays where it was.
QValidator::State ARegExpValidator::validate(QString& strInput, int& /*iCursor*/) const
{
    std::ranges::replace_if(strInput, std::not_fn(IsPlateSign), QChar(' '));
    return Acceptable;
}

QColor CAIColorManager::getFilterTextClr() const
{
    return {0x4c, 0x9f, 0xff};
}

} // namespace mindware
