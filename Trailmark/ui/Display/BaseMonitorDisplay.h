#pragma once
// A page of the main view that shows the watched devices in a carousel of live-view cards, see Carousel.

#include "Trailmark/ui/Display/Carousel.h"

#include <QtCore/QTimer>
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
    virtual void initCards(CLiveViewControllerPlugin* pPlugin, QWidget* pWaitParent);
    virtual void showCards();
    virtual void hideCards();
    virtual void refreshCards(); // fills an empty carousel from the start of the device list
    void clearCards();
    virtual void reset() { clearCards(); }
    // The current device has changed. Cards follow their devices, from whichever side it comes.
    virtual void slideToCurrent(bool bToPrevious);
    virtual void toggleMonitor() {} // for a display whose devices have tasks to start and stop

    virtual void onAlarmEvent(const agorant::IntelAlarmEventInfo& alarm) = 0;
    virtual void onCameraRemoved(const std::string& strCameraId);
    void onCameraAdded(const std::string& strDeviceId); // plays where its device stands

public slots:
    virtual void onLiveViewResized();

protected:
    CBaseMonitorDisplay(CarouselTraits traits, QWidget* pParent);

    // What the form holds: the arrows, and one area for each visible card.
    void setControls(QAbstractButton* pLeft, QAbstractButton* pRight,
                     std::vector<mindware::MwResizeWidget*> vecAreas);

    // Brings a device into the central position: at once, or after a pause when another has just come, for
    // each time pictures stop and start. Then the newest counts. False: it is not watched.
    bool showDevice(const std::string& strDeviceId);
    LiveViewCard& centralCard() const { return *m_vecCards[m_traits.centre]; }

    void resizeEvent(QResizeEvent* pEvent) override;

    std::vector<DevInfo> m_vecDevices; // in the order of the carousel
    QWidget* m_pWaitParent = this;     // of the dialog that shows while devices are asked

private slots:
    void onBtnLeft() { slide(-1); }
    void onBtnRight() { slide(+1); }

private:
    void slide(int iSteps);
    void slideToNext();

    const CarouselTraits m_traits;
    std::vector<mindware::MwResizeWidget*> m_vecAreas;
    std::vector<LiveViewCard*> m_vecCards; // by position
    QVector<CStreamPlayWindowWithTask*> m_vecPlayWnds;
    CPTZControlWnd* m_pPtzWnd = nullptr;
    CPlayWindowsPtzMgr* m_pPtzMgr = nullptr;
    int m_iCurIndex = 0;
    std::string m_strNextId; // of the device that is to come
    QTimer m_slidePause;
};

} // namespace Trailmark
