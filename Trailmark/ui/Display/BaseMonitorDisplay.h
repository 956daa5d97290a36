#pragma once
// A page of the main view that shows the watched devices in a carousel of live-view cards, see Carousel.

#include "Trailmark/ui/Display/Carousel.h"

#include <QtCore/QVector>
#include <QtWidgets/QWidget>

class CLiveViewControllerPlugin;
class CPlayWindowsPtzMgr;
class CPTZControlWnd;
class CStreamPlayWindowWithTask;
class QAbstractButton;

namespace agorant {
struct IntelAlarmEventInfo;
}
namespace mindware {
class MwResizeWidget;
}

namespace Trailmark {

class LiveViewCard;

class CBaseMonitorDisplay : public QWidget
{
    Q_OBJECT
public:
    ~CBaseMonitorDisplay() override;

    // Builds the cards; only the first call does anything. Until then the display has none.
    void initCards(CLiveViewControllerPlugin* pPlugin);
    void showCards();
    void hideCards();
    void refreshCards(); // fills an empty carousel from the start of the device list
    virtual void reset();

    virtual void onAlarmEvent(const agorant::IntelAlarmEventInfo& alarm) = 0;
    void onCameraRemoved(const std::string& strCameraId);
    void onCameraAdded(const std::string& strDeviceId); // plays where its device stands

protected:
    CBaseMonitorDisplay(CarouselTraits traits, QWidget* pParent);

    // What the form holds: the arrows, and one area for each visible card.
    void setControls(QAbstractButton* pLeft, QAbstractButton* pRight,
                     std::vector<mindware::MwResizeWidget*> vecAreas);

    // Brings a device into the central position. False: it is not watched.
    bool showDevice(const std::string& strDeviceId);
    LiveViewCard& centralCard() const { return *m_vecCards[m_traits.centre]; }

    void resizeEvent(QResizeEvent* pEvent) override;

    std::vector<DevInfo> m_vecDevices; // in the order of the carousel

private:
    void slide(int iSteps);
    void slideToCurrent();
    void placeCards();

    const CarouselTraits m_traits;
    std::vector<mindware::MwResizeWidget*> m_vecAreas;
    std::vector<LiveViewCard*> m_vecCards; // by position
    QVector<CStreamPlayWindowWithTask*> m_vecPlayWnds;
    CPTZControlWnd* m_pPtzWnd = nullptr;
    CPlayWindowsPtzMgr* m_pPtzMgr = nullptr;
    int m_iCurIndex = 0;
};

} // namespace Trailmark
