#include "Trailmark/ui/ShowCard/Similarity.h"

#include "ui_Similarity.h"

#include <QtCore/QCache>
#include <QtGui/QImageReader>

#include <algorithm>

namespace Trailmark {

namespace {

// Loading and scaling a frame costs more than all else that a card does, and all gauges show the same ones.
QPixmap Frame(const QString& strFolder, int iNumber, int iPoints, qreal dPixelRatio)
{
    const int iSide = qRound(iPoints * dPixelRatio);
    constexpr int maxKilobytes = 32 * 1024;
    static QCache<QString, QPixmap> cache(maxKilobytes);
    const QString strKey = QString("%1%2/%3/%4").arg(strFolder).arg(iNumber).arg(iPoints).arg(iSide);
    if (const QPixmap* const pFrame = cache.object(strKey))
        return *pFrame;
    // As an image: pixmaps read from files would push all else out of Qt's own cache.
    QImageReader reader(QString("%1%2.png").arg(strFolder).arg(iNumber));
    reader.setScaledSize({iSide, iSide});
    QPixmap frame = QPixmap::fromImage(reader.read());
    frame.setDevicePixelRatio(dPixelRatio);
    cache.insert(strKey, new QPixmap(frame), 1 + iSide * iSide * 4 / 1024);
    return frame;
}

} // namespace

CSimilarity::CSimilarity(QWidget* pParent)
    : QWidget(pParent), m_ui(std::make_unique<Ui::CSimilarity>()), m_pNumber(new QLabel(this))
{
    m_ui->setupUi(this);
    m_pNumber->raise();
    connect(&m_timer, &QTimer::timeout, this, &CSimilarity::onTimeOut);
}

CSimilarity::~CSimilarity() = default;

void CSimilarity::setSimilarity(int iPercentage)
{
    m_iTarget = std::clamp(iPercentage, 0, 100);
    m_timer.start(30);
}

void CSimilarity::onTimeOut()
{
    m_iShownRing = m_iCurrent;
    if (m_bFalling) {
        --m_iCurrent;
        if (m_iCurrent < 1)
            m_timer.stop();
    } else {
        m_iShownNumber = m_iCurrent;
        m_bFalling = m_iCurrent == m_iTarget;
        ++m_iCurrent;
    }
    showFrames();
}

void CSimilarity::showFrames()
{
    const int iRing = std::min(width(), height());
    if (m_iShownRing < 0 || iRing == 0)
        return;
    m_ui->m_pSimBg->setPixmap(
        Frame(":/SimilarityBg/Images/Trailmark/SimilarityBg/", m_iShownRing, iRing, devicePixelRatioF()));
    m_pNumber->setPixmap(Frame(":/SimilarityNum/Images/Trailmark/SimilarityNum/", m_iShownNumber,
                               m_pNumber->width(), devicePixelRatioF()));
}

void CSimilarity::resizeEvent(QResizeEvent* pEvent)
{
    QWidget::resizeEvent(pEvent);
    const int iNumber = std::min(width(), height()) * 124 / 130;
    m_pNumber->setGeometry((width() - iNumber) / 2, (height() - iNumber) / 2, iNumber, iNumber);
    showFrames();
}

} // namespace Trailmark
