#include "NoticePopups.h"

#include "LiveView/OwnWindow.h"
#include "NoticeFolder.h"
#include "playwindow/ui/LiveView/LivePlayWindow.h"

#include <QtCore/QEvent>
#include <QtCore/QPropertyAnimation>
#include <QtCore/QTimer>
#include <QtGui/QImageReader>
#include <QtGui/QMouseEvent>
#include <QtGui/QPixmap>
#include <QtGui/QTextLayout>
#include <QtGui/QWindow>
#include <QtWidgets/QApplication>
#include <QtWidgets/QHBoxLayout>
#include <QtWidgets/QLabel>

#include <algorithm>

namespace {

constexpr int WIDTH = 340;
constexpr int MARGIN = 16;
constexpr int BARS = 60; // a cell's toolbar and time slider, and a gap
constexpr int GAP = 8;
constexpr int MOST_LINES = 5; // of each text
constexpr int MOST_AT_ONCE = 4;
constexpr int STAYS_MS = 6000;
constexpr int FADES_MS = 600;

QLabel* NewLabel(const QString& strText, const char* szName, QWidget* pParent)
{
    auto* pLabel = new QLabel(strText, pParent);
    pLabel->setObjectName(szName);
    pLabel->setTextFormat(Qt::PlainText);
    pLabel->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Preferred); // as wide as the notice
    return pLabel;
}

// Names of files are long words: they may go on in the next line after each of their parts.
QString WithBreaks(QString strText)
{
    constexpr QChar ZERO_WIDTH_SPACE(0x200b);
    return strText.replace('_', QString('_') + ZERO_WIDTH_SPACE)
        .replace('/', QString('/') + ZERO_WIDTH_SPACE);
}

// Breaks the label's text into lines. Names may have thousands of letters: the last line then ends in "…".
void FitToWidth(QLabel& label)
{
    const QString strText = label.text().replace('\n', QChar::LineSeparator);
    QTextLayout layout(strText, label.font());
    QTextOption option;
    option.setWrapMode(QTextOption::WrapAtWordBoundaryOrAnywhere);
    layout.setTextOption(option);
    layout.beginLayout();
    QStringList lstLines;
    for (QTextLine line = layout.createLine(); line.isValid(); line = layout.createLine()) {
        line.setLineWidth(label.width());
        const QString strRest = strText.mid(line.textStart());
        if (lstLines.size() == MOST_LINES - 1) {
            lstLines << label.fontMetrics().elidedText(strRest, Qt::ElideRight, label.width());
            break;
        }
        lstLines << strRest.left(line.textLength()).remove(QChar::LineSeparator);
    }
    layout.endLayout();
    label.setText(lstLines.join('\n'));
}

QPixmap Thumbnail(const QString& strPath, qreal dPixelRatio)
{
    QImageReader reader(strPath);
    reader.setScaledSize(reader.size().scaled(QSize(96, 54) * dPixelRatio, Qt::KeepAspectRatio));
    QPixmap thumbnail = QPixmap::fromImage(reader.read());
    thumbnail.setDevicePixelRatio(dPixelRatio);
    return thumbnail;
}

// Dialogs and menus. Nothing lies in front of a notice: over them it would take their clicks, or they its.
bool StaysFree(const QObject* pObject)
{
    const auto* pWidget = qobject_cast<const QWidget*>(pObject);
    const Qt::WindowType type = pWidget ? pWidget->windowType() : Qt::Widget;
    return type == Qt::Popup || (type == Qt::Dialog && !qobject_cast<const OwnWindow*>(pWidget));
}

} // namespace

// A window of its own, for a child would lie below the live pictures. As a tool tip it is none of the window
// manager's: a tool of the client's would bring a minimised client back, or be hidden with it.
NoticePopup::NoticePopup(const Viewdex::Notice& notice, QWidget* pWindow)
    : QFrame(pWindow, Qt::ToolTip | Qt::WindowDoesNotAcceptFocus), m_notice(notice),
      m_pTimer(new QTimer(this)), m_pFade(new QPropertyAnimation(this, "windowOpacity", this))
{
    setAttribute(Qt::WA_ShowWithoutActivating);
    setAttribute(Qt::WA_DeleteOnClose);
    create();
    windowHandle()->setTransientParent(nullptr); // GNOME hides what belongs to a minimised window
    setProperty("error", notice.kind == Viewdex::Notice::Kind::Error);

    auto* pLayout = new QHBoxLayout(this);
    pLayout->setContentsMargins(16, 12, 16, 12);
    pLayout->setSpacing(12);
    if (notice.kind == Viewdex::Notice::Kind::Picture) {
        auto* pPicture = new QLabel(this);
        pPicture->setPixmap(Thumbnail(notice.strPath, pWindow->devicePixelRatioF()));
        pLayout->addWidget(pPicture);
    }
    auto* pTexts = new QVBoxLayout;
    pTexts->setSpacing(2);
    pTexts->addStretch();
    QVector<QLabel*> vecTexts;
    if (!notice.strTitle.isEmpty())
        vecTexts << NewLabel(notice.strTitle, "NoticeTitle", this);
    vecTexts << NewLabel(WithBreaks(notice.strText), "NoticeText", this);
    if (!notice.strPath.isEmpty()) {
        vecTexts << NewLabel("Open " + WithBreaks(FolderText(notice.strPath)), "NoticeFolder", this);
        setCursor(Qt::PointingHandCursor);
    }
    for (QLabel* pText : qAsConst(vecTexts))
        pTexts->addWidget(pText);
    pTexts->addStretch();
    pLayout->addLayout(pTexts, 1);

    setFixedWidth(WIDTH);
    pLayout->activate(); // the texts learn their width
    for (QLabel* pText : qAsConst(vecTexts))
        FitToWidth(*pText);
    pTexts->invalidate(); // it still has the height of one line each
    setFixedHeight(std::max(56, pLayout->totalSizeHint().height()));

    m_pFade->setDuration(FADES_MS);
    m_pFade->setEndValue(0.0);
    connect(m_pFade, &QPropertyAnimation::finished, this, &QWidget::close);
    m_pTimer->setSingleShot(true);
    connect(m_pTimer, &QTimer::timeout, m_pFade, [this] { m_pFade->start(); });
    Stay();
}

bool NoticePopup::Shows(const Viewdex::Notice& notice) const
{
    return notice.strTitle == m_notice.strTitle && notice.strText == m_notice.strText &&
           notice.strPath == m_notice.strPath;
}

void NoticePopup::Stay()
{
    m_pFade->stop();
    setWindowOpacity(1);
    m_pTimer->start(STAYS_MS);
}

void NoticePopup::mousePressEvent(QMouseEvent* pEvent)
{
    if (pEvent->button() == Qt::LeftButton && !m_notice.strPath.isEmpty())
        OpenFolderOf(m_notice.strPath);
    close();
}

NoticePopups::NoticePopups(QWidget* pWindow) : QObject(pWindow), m_pWindow(pWindow)
{
    qApp->installEventFilter(this);
}

void NoticePopups::Show(const Viewdex::Notice& notice)
{
    const auto it = std::find_if(m_vecPopups.begin(), m_vecPopups.end(),
                                 [&](const NoticePopup* pPopup) { return pPopup->Shows(notice); });
    if (it != m_vecPopups.end()) {
        (*it)->Stay(); // a camera that tries to reconnect says so every few seconds
        return;
    }
    auto* pPopup = new NoticePopup(notice, m_pWindow);
    connect(pPopup, &QObject::destroyed, this, [this, pPopup] {
        m_vecPopups.removeOne(pPopup);
        Arrange();
    });
    m_vecPopups.push_back(pPopup);
    if (m_vecPopups.size() > MOST_AT_ONCE)
        m_vecPopups.takeFirst()->close(); // it lives on until the next turn
    Arrange();
    pPopup->show();
}

bool NoticePopups::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    const QEvent::Type type = pEvent->type();
    if ((type == QEvent::Resize || type == QEvent::Move || type == QEvent::Show || type == QEvent::Hide) &&
        (pWatched == m_pWindow || pWatched == m_pSide || StaysFree(pWatched)))
        Arrange();
    return QObject::eventFilter(pWatched, pEvent);
}

// Where notices that end there may reach down to: above the bars of the lowest cell.
int NoticePopups::BottomAt(int iRight) const
{
    int iLowest = 0;
    for (const auto* pCell : m_pWindow->findChildren<CLivePlayWindow*>()) {
        if (!pCell->isVisible() || pCell->window() != m_pWindow->window())
            continue;
        const QRect rcCell(pCell->mapTo(m_pWindow, QPoint()), pCell->size());
        if (rcCell.left() < iRight && rcCell.right() > iRight - WIDTH)
            iLowest = std::max(iLowest, rcCell.bottom());
    }
    return iLowest ? iLowest - BARS : m_pWindow->height() - MARGIN;
}

// Left of what stands at the window's edge and is to be clicked, and of open dialogs and menus.
int NoticePopups::Right() const
{
    int iRight = m_pWindow->width() - (m_pSide && m_pSide->isVisible() ? m_pSide->width() : 0);
    for (const char* szArrow : {"btnRight", "FaceBtnRight"}) { // the tracking module's, one for each mode
        const auto* pArrow = m_pWindow->findChild<QWidget*>(szArrow);
        if (pArrow && pArrow->isVisible())
            iRight = std::min(iRight, pArrow->mapTo(m_pWindow, QPoint()).x());
    }
    iRight -= MARGIN;
    QRect rcOpen;
    for (const QWidget* pWidget : QApplication::topLevelWidgets())
        if (pWidget->isVisible() && StaysFree(pWidget))
            rcOpen |= pWidget->geometry();
    rcOpen.moveTopLeft(m_pWindow->mapFromGlobal(rcOpen.topLeft()));
    const bool bFree = rcOpen.isEmpty() || rcOpen.left() >= iRight || rcOpen.right() < iRight - WIDTH;
    return bFree ? iRight : std::max(rcOpen.left() - GAP, WIDTH);
}

void NoticePopups::Arrange()
{
    if (m_vecPopups.isEmpty())
        return;
    const int iRight = Right();
    QPoint corner = m_pWindow->mapToGlobal(QPoint(iRight, BottomAt(iRight)));
    for (auto it = m_vecPopups.crbegin(); it != m_vecPopups.crend(); ++it) {
        (*it)->move(corner - QPoint((*it)->width(), (*it)->height()));
        corner.ry() -= (*it)->height() + GAP;
    }
}
