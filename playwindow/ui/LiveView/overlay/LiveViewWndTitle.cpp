/*
 * Fills a strip of elided labels, with a stretching gap that pushes the stream details to the
 * right end. SetStreamInfo turns a report into one line of bit rate, picture size and frame rate,
 * optionally with the stream's name around it. The frame rate text outlives the single report,
 * while the other values are taken afresh each time.
 */
#include "playwindow/ui/LiveView/overlay/LiveViewWndTitle.h"

#include <hubcore/hubcore.h>

#include <array>

namespace {

constexpr int OWN_HEIGHT = 32;
constexpr int MARGIN = 4;

// Translation keys for tr(), found by stream type counted from 0, so their order matters.
constexpr std::array STREAM_NAMES = {"Kestro_Client.3f0fe9311dfe46ff9ea7f16dab6eef2a.name",
                                     "Sub-stream",
                                     "ThirdStream",
                                     "FourthStream",
                                     "FifthStream",
                                     "SixthStream",
                                     "SeventhStream",
                                     "EighthStream",
                                     "NinthStream",
                                     "TenthStream"};

bool IsRightToLeft()
{
    const int iLanguage = Fundra::CSingleton<hubcore::CConfigMgr>::Instance().iLanguage;
    return iLanguage == 13 || iLanguage == 34;
}

// Takes bytes and shows bits: 125 gives 1000bps, and 12507 gives 100056 bits and so 100.05kbps.
// The two decimals are cut off, not rounded, and padded with a zero; without the padding this
// would read 100.5.
QString BitRateText(unsigned uBytesPerSecond)
{
    const unsigned uBits = uBytesPerSecond * 8;
    if (uBits <= 1000)
        return QString("%1bps").arg(uBits);
    return QString("%1.%2kbps").arg(uBits / 1000).arg(uBits % 1000 / 10, 2, 10, QChar('0'));
}

} // namespace

CLiveViewWndTitle::CLiveViewWndTitle(QWidget* pParent) : CFancyTitle(pParent)
{
    SetOpenWidgetMoveEnable(false);
    setFixedHeight(OWN_HEIGHT);
    auto* pLayout = new KestroGUIToolkit::CHBoxLayout(this);
    m_pWndLabel = AddLabel("m_pWndLabel");
    m_pDetailLabel = AddLabel("m_pDetailLabel");
    m_pAnalyzeResultLabel = AddLabel("m_pAnalyzeResultLabel");
    pLayout->AddWidget(m_pWndLabel);
    pLayout->AddWidget(m_pDetailLabel);
    // Has no width of its own but takes all that is left over.
    pLayout->AddItem(new QSpacerItem(0, 20, QSizePolicy::Expanding, QSizePolicy::Minimum));
    pLayout->AddWidget(m_pAnalyzeResultLabel);
    pLayout->SetLayoutContentsMargins(MARGIN, 0, MARGIN, 0);
    // Both give way to the name.
    m_pDetailLabel->setMinimumWidth(1);
    m_pAnalyzeResultLabel->setMinimumWidth(1);
}

KestroGUIToolkit::CLabel* CLiveViewWndTitle::AddLabel(const char* szObjectName)
{
    auto* pLabel = new KestroGUIToolkit::CElidedLabel(this);
    pLabel->setObjectName(szObjectName);
    pLabel->setTextFormat(Qt::PlainText);
    // The language is looked up when the label is made, so a later change does not turn existing
    // labels round.
    if (IsRightToLeft())
        pLabel->setLayoutDirection(Qt::RightToLeft);
    return pLabel;
}

void CLiveViewWndTitle::resizeEvent(QResizeEvent* pEvent)
{
    // The name may fill the strip between its margins, 192 of 200 pixels. A strip narrower than
    // both margins would give a negative width, hence the lower bound.
    m_pWndLabel->setMaximumWidth(qMax(0, width() - 2 * MARGIN));
    CFancyTitle::resizeEvent(pEvent);
}

void CLiveViewWndTitle::SetWndTitle(const QString& strTitle)
{
    m_pWndLabel->setText(strTitle);
}

void CLiveViewWndTitle::ClearTitle()
{
    m_pWndLabel->clear();
    m_pAnalyzeResultLabel->clear();
    m_pDetailLabel->clear();
}

// The report must not be null. With the name, the details stand in brackets behind it.
void CLiveViewWndTitle::SetStreamInfo(const StreamInfo* pStreamInfo, bool bWithStreamName, int iStreamType)
{
    if (pStreamInfo->iFrameRate != 0) {
        m_strFrameRate = QString::number(unsigned(pStreamInfo->iFrameRate));
        // A fraction of 1 marks a rate below one picture a second: a rate of 4 then shows as
        // 1/4fps.
        if (pStreamInfo->iFraction == 1)
            m_strFrameRate.prepend("1/");
    }
    // Reads, for example, 100.05kbps, 1920*1080, 25fps.
    const QString strDetails = QString("%1, %2*%3, %4fps")
                                   .arg(BitRateText(unsigned(pStreamInfo->iByteRate)))
                                   .arg(unsigned(pStreamInfo->iWidth))
                                   .arg(unsigned(pStreamInfo->iHeight))
                                   .arg(m_strFrameRate);
    // Checked before the table is read; a type outside it gives an empty name.
    const bool bNamed = iStreamType >= 0 && iStreamType < int(STREAM_NAMES.size());
    const QString strName = bNamed ? tr(STREAM_NAMES[size_t(iStreamType)]) : QString();
    m_pAnalyzeResultLabel->setText(bWithStreamName ? strName + "(" + strDetails + ")" : strDetails);
}

void CLiveViewWndTitle::ClearStreamInfo()
{
    m_pAnalyzeResultLabel->clear();
}

void CLiveViewWndTitle::SetStreamInfoVisible(bool bVisible)
{
    m_pAnalyzeResultLabel->setVisible(bVisible);
}
