#include "Trailmark/TrailmarkWid.h"

#include "Trailmark/TrailmarkDlg.h"

#include <QtGui/QScreen>
#include <QtWidgets/QGridLayout>

#include <algorithm>

namespace Trailmark {

QPoint monitorButtonPlace(const QSize& screen)
{
    return {screen.width() - 116, static_cast<int>(screen.height() * 145.0f / 1080.0f - 46.0f)};
}

QPoint modeButtonPlace(const QSize& screen, int iButtonWidth)
{
    return {(screen.width() - iButtonWidth) / 2, static_cast<int>(screen.height() * 48.0f / 1080.0f)};
}

TrailmarkWid::TrailmarkWid(QWidget* pParent) : agorant::IAIWidget(pParent), m_pDlg(new TrailmarkDlg(this))
{
    auto* const pLayout = new QGridLayout(this);
    pLayout->setContentsMargins(0, 0, 0, 0);

    const QSize free = screen()->availableGeometry().size();
    m_pDlg->monitorButton()->move(monitorButtonPlace(free));
    m_pDlg->modeButton()->move(modeButtonPlace(free, m_pDlg->modeButton()->width()));
    pLayout->addWidget(m_pDlg);
}

// The host may give the view less than the screen: the buttons then go by the view.
void TrailmarkWid::resizeEvent(QResizeEvent* pEvent)
{
    IAIWidget::resizeEvent(pEvent);
    QWidget& mode = *m_pDlg->modeButton();
    mode.move(modeButtonPlace(size(), mode.width()));

    // Its picture stands beside the cards, so only the transparent edge may leave the view.
    constexpr int transparentEdge = 20;
    QWidget& monitor = *m_pDlg->monitorButton();
    const int iRightmost = width() - monitor.width() + transparentEdge;
    monitor.move(std::min(monitorButtonPlace(screen()->availableGeometry().size()).x(), iRightmost),
                 monitorButtonPlace(size()).y());
}

void TrailmarkWid::saveState()
{
    m_pDlg->saveState();
}

void TrailmarkWid::readState()
{
    m_pDlg->readState();
    m_pDlg->update();
}

void TrailmarkWid::onConfigBtnClicked()
{
    m_pDlg->onConfigBtnClicked();
}

void TrailmarkWid::onMinmumBtnClicked()
{
    m_pDlg->onMinmumBtnClicked();
}

void TrailmarkWid::onCloseBtnClicked()
{
    m_pDlg->onCloseBtnClicked();
}

} // namespace Trailmark
