#pragma once
// The submenu in which the user picks resolution, bit rate and frame rate of a transcoded playback.

#include <KestroGUIToolkit/Menus.h>

#include <QtCore/QMap>
#include <QtCore/QVector>

#include <memory>

namespace Traitbook {
struct VideoResolutionEntryOfPlayConvert;
}
namespace Ui {
class CConvertPlaybackMenuWidgetUi;
}

namespace KestroPlayWindow {

class CConvertPlaybackMenuWidget : public KestroGUIToolkit::CWidgetMenu
{
    Q_OBJECT
public:
    using Offer = QPair<QString, int>; // what the user reads, and the device's code for it
    using Offers = QVector<Offer>;

    explicit CConvertPlaybackMenuWidget(QWidget* pParent);
    ~CConvertPlaybackMenuWidget() override;

    // Offers what one camera can do instead of everything.
    void SetResolutionAbility(const QVector<Traitbook::VideoResolutionEntryOfPlayConvert>& vecEntries);

signals:
    void SignalStartConvertPlayback(int iResolution, int iBitRate, int iFrameRate);

public slots:
    void OnStartConvertPlayback();
    void OnResolutionChanged(int iIndex);

private:
    void AddResolution(const Offer& resolution, const Offers& bitRates, const Offers& frameRates);

    const std::unique_ptr<Ui::CConvertPlaybackMenuWidgetUi> m_pUi;
    QMap<int, QString> m_mapBitrateText;
    QMap<int, QString> m_mapFrameRateText;
    Offers m_vecResolution;
    QMap<Offer, Offers> m_mapResolutionBitrates;
    QMap<Offer, Offers> m_mapResolutionFrameRates;
};

} // namespace KestroPlayWindow
