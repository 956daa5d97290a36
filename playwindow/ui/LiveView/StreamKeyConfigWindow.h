#pragma once
// Lies over a cell's picture while the camera's video is encrypted and its key unknown or wrong: asks for the
// key, checks it and stores it with the camera. In a small cell a button opens the same form beside it.

#include <kestro/kestro.h>

#include <QtWidgets/QFrame>

#include <memory>

namespace Ui {
class UiStreamKeyConfigWindow;
}

namespace KestroPlayWindow {

class CStreamKeyConfigWindow : public QFrame
{
    Q_OBJECT
public:
    // Keeps the margin to the parent's edges. A pop-up stands alone.
    CStreamKeyConfigWindow(int iMargin, QWidget* pParent, bool bPopup);
    ~CStreamKeyConfigWindow() override;

    void SetCamera(kestro::ICamera* pCamera);
    void OnCameraRemoved(const std::string& strCameraGuid);
    void AdjustPosition();
    // Hidden, the form asks for nobody's key: it closes its pop-up and forgets the camera.
    void setVisible(bool bVisible) override;

    int CheckDeviceStreamKey(kestro::ICamera* pCamera) const; // 1: its device refuses the typed key
    bool CheckNubraStreamKey(const std::string& strKey) const;

    bool m_bLiveViewMode = false; // a cloud camera's key is then tried on its running stream:
    std::string m_strNubraSession;

signals:
    void SignalStreamKeyCorrect();

protected:
    void hideEvent(QHideEvent* pEvent) override;

private slots:
    void OnOKBtnClicked();
    void OnStreamKeyBtnClicked();

private:
    bool IsKeyRefused(const std::string& strKey) const;
    void StylePopup();
    QPoint PopupPosition(const QSize& size) const;

    std::unique_ptr<Ui::UiStreamKeyConfigWindow> m_pUi;
    const int m_iMargin;
    kestro::ICamera* m_pCamera = nullptr;
    std::string m_strCameraGuid;
    std::unique_ptr<CStreamKeyConfigWindow> m_pPopupWindow;
};

} // namespace KestroPlayWindow
