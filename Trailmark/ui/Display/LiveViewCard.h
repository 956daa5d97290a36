#pragma once
// One card of a display's carousel: a device's name, its last plate, and up to two of its cameras.

#include "Trailmark/model/DevInfo.h"

#include <QtCore/QVector>
#include <QtWidgets/QWidget>

#include <memory>

class CLiveViewControllerPlugin;
class CStreamPlayWindowWithTask;

namespace Ui {
class LiveViewCard;
}

namespace Trailmark {

class LiveViewCard : public QWidget
{
    Q_OBJECT
public:
    enum ShowMode {
        SideCard = 1,
        MainCardWithPlate = 2,
        MainCard = 3,
    };

    LiveViewCard(CLiveViewControllerPlugin* pPlugin, QWidget* pParent);
    ~LiveViewCard() override;

    // Given the same device again, its pictures play on; an empty record stops them.
    void SetCamera(const DevInfo& device);
    void SetShowMode(int iMode);
    void SetPlate(const std::string& strPlate);
    void Clear() { SetCamera({}); }

    std::string GetCameraId() const { return m_devInfo.id; } // of the device
    QVector<CStreamPlayWindowWithTask*> GetPlayWindows() const { return {m_pMainWnd, m_pLinkedWnd}; }
    static std::string getPlayingCameraId(const CStreamPlayWindowWithTask* pWindow); // empty: none

private slots:
    // A card keeps its look and its device, whatever the user does with its windows.
    void onPlayWindowSelected() {}
    void onPreviewClosedByBtn() {}

private:
    CStreamPlayWindowWithTask* CreatePlayWindow(CLiveViewControllerPlugin* pPlugin, QWidget* pContainer);

    const std::unique_ptr<Ui::LiveViewCard> m_ui;
    CStreamPlayWindowWithTask* m_pMainWnd;
    CStreamPlayWindowWithTask* m_pLinkedWnd;
    DevInfo m_devInfo;
};

} // namespace Trailmark
