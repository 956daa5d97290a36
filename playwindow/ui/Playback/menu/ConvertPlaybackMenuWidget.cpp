#include "playwindow/ui/Playback/menu/ConvertPlaybackMenuWidget.h"

#include "ui_ConvertPlaybackMenuWidget.h"

#include <Traitbook/PlaybackAbilities.h>

namespace KestroPlayWindow {

namespace {

using Offers = CConvertPlaybackMenuWidget::Offers;

struct Code
{
    const char* szText;
    int iCode;
};

constexpr Code RESOLUTIONS[] = {
    {"DCIF", 0},       {"CIF", 1},       {"QCIF", 2},       {"4CIF", 3},
    {"CIF2", 4},       {"VGA", 16},      {"UXGA", 17},      {"SVGA", 18},
    {"HD720p", 19},    {"XVGA", 20},     {"HD900p", 21},    {"HD1080i", 27},
    {"2560*1920", 28}, {"1600*304", 29}, {"2048*1536", 30}, {"2448*2048", 31},
};

// In Kbps; their codes count from 1.
constexpr int BIT_RATES[] = {16,  32,  48,  64,  80,   96,   128,  160,  192,  224,  256,  320,  384,  448,
                             512, 640, 768, 896, 1024, 1280, 1536, 1792, 2048, 3072, 4096, 8192, 16384};

constexpr int FULL_FRAME_RATE = 0;
constexpr Code FRAME_RATES[] = {
    {"1/16", 1}, {"1/8", 2}, {"1/4", 3}, {"1/2", 4}, {"1", 5},   {"2", 6},   {"4", 7},   {"6", 8},
    {"8", 9},    {"10", 10}, {"12", 11}, {"15", 14}, {"16", 12}, {"18", 15}, {"20", 13}, {"22", 16},
};

Offers Known(const std::vector<int>& vecCodes, const QMap<int, QString>& mapTexts)
{
    Offers offers;
    for (const int iCode : vecCodes)
        if (mapTexts.contains(iCode))
            offers.append({mapTexts[iCode], iCode});
    return offers;
}

void Fill(QComboBox& box, const Offers& offers)
{
    box.clear();
    for (const auto& [strText, iCode] : offers)
        box.addItem(strText, iCode);
}

} // namespace

CConvertPlaybackMenuWidget::CConvertPlaybackMenuWidget(QWidget* pParent)
    : CWidgetMenu(pParent), m_pUi(std::make_unique<Ui::CConvertPlaybackMenuWidgetUi>())
{
    m_pUi->setupUi(this);
    m_pUi->m_pLaVideoBitrate->setText(tr("Bitrate"));
    m_pUi->m_pEditBitrate->hide();

    Offers bitRates;
    for (const int iKbps : BIT_RATES)
        bitRates.append({QString::number(iKbps), bitRates.size() + 1});
    Offers frameRates = {{tr("FullFrame"), FULL_FRAME_RATE}};
    for (const Code& rate : FRAME_RATES)
        frameRates.append({rate.szText, rate.iCode});
    for (const auto& [strText, iCode] : std::as_const(bitRates))
        m_mapBitrateText[iCode] = strText;
    for (const auto& [strText, iCode] : std::as_const(frameRates))
        m_mapFrameRateText[iCode] = strText;

    for (const Code& resolution : RESOLUTIONS)
        AddResolution({resolution.szText, resolution.iCode}, bitRates, frameRates);
    OnResolutionChanged(0);

    connect(m_pUi->m_pComboResolution, qOverload<int>(&QComboBox::currentIndexChanged), this,
            &CConvertPlaybackMenuWidget::OnResolutionChanged);
    connect(m_pUi->m_pBtnPlayback, &QPushButton::clicked, this,
            &CConvertPlaybackMenuWidget::OnStartConvertPlayback);
}

CConvertPlaybackMenuWidget::~CConvertPlaybackMenuWidget() = default;

void CConvertPlaybackMenuWidget::AddResolution(const Offer& resolution, const Offers& bitRates,
                                               const Offers& frameRates)
{
    m_vecResolution.append(resolution);
    m_mapResolutionBitrates[resolution] = bitRates;
    m_mapResolutionFrameRates[resolution] = frameRates;
    m_pUi->m_pComboResolution->addItem(resolution.first, resolution.second);
}

void CConvertPlaybackMenuWidget::SetResolutionAbility(
    const QVector<Traitbook::VideoResolutionEntryOfPlayConvert>& vecEntries)
{
    m_pUi->m_pComboResolution->clear();
    m_vecResolution.clear();
    m_mapResolutionBitrates.clear();
    m_mapResolutionFrameRates.clear();
    for (const auto& entry : vecEntries) {
        AddResolution({QString::fromStdString(entry.strName), entry.iIndex},
                      entry.bBitRateList ? Known(entry.vecBitRate, m_mapBitrateText) : Offers(),
                      Known(entry.vecFrameRate, m_mapFrameRateText));
        m_pUi->m_pComboVideoBitrate->setVisible(entry.bBitRateList);
        m_pUi->m_pEditBitrate->setVisible(!entry.bBitRateList);
        if (!entry.bBitRateList) {
            delete m_pUi->m_pEditBitrate->validator();
            m_pUi->m_pEditBitrate->setValidator(
                new KestroGUIToolkit::CIntValidator(entry.iMinBitRate, entry.iMaxBitRate, this));
            m_pUi->m_pEditBitrate->setText(QString::number(entry.iDefaultBitRate));
        }
    }
    OnResolutionChanged(0);
}

void CConvertPlaybackMenuWidget::OnResolutionChanged(int iIndex)
{
    if (iIndex < 0 || iIndex >= m_vecResolution.size())
        return;
    Fill(*m_pUi->m_pComboVideoBitrate, m_mapResolutionBitrates.value(m_vecResolution[iIndex]));
    Fill(*m_pUi->m_pComboFrameRate, m_mapResolutionFrameRates.value(m_vecResolution[iIndex]));
}

void CConvertPlaybackMenuWidget::OnStartConvertPlayback()
{
    emit SignalStartConvertPlayback(m_pUi->m_pComboResolution->currentData().toInt(),
                                    m_pUi->m_pComboVideoBitrate->currentData().toInt(),
                                    m_pUi->m_pComboFrameRate->currentData().toInt());
}

} // namespace KestroPlayWindow
