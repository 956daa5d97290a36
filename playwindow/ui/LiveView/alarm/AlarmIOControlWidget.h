#pragma once
// The popup of the toolbar's alarm button: switches a device's alarm outputs, its siren and its warning
// light.

#include "playwindow/common/Lifeline.h"
#include "playwindow/ui/LiveView/alarm/LiveViewAlarmControlModel.h"

#include <KestroGUIToolkit/ItemData.h>

#include <QtWidgets/QFrame>

class QSortFilterProxyModel;

namespace Ui {
class AlarmIOControlWidget;
}

namespace KestroPlayWindow {

class CAlarmIOControlWidget : public QFrame
{
    Q_OBJECT
public:
    explicit CAlarmIOControlWidget(QWidget* pParent);
    ~CAlarmIOControlWidget() override;

    // Devices do not tell whether siren and light are on: what was switched last in any popup counts.
    void SetDeviceGUID(const std::string& strDeviceGuid);
    // The outputs stand as off until the device has told their states.
    void LoadRows(bool bAudioSupported, bool bLightSupported);
    void NumberRows();

    // Asks the device on another thread; the answer comes as signalAlarmOutputStateUpdate.
    void QueryAlarmOutputStates();
    // Waits for the device behind a dialog, and the popup may be gone when it returns. A refusal comes as
    // signalErrorInfo.
    bool ControlAlarmOutput(const std::string& strOutputGuid, bool bEnable);

signals:
    void signalOpenAudio(bool bOpen);
    void signalOpenLight(bool bOpen);
    void signalAlarmOutputStateUpdate(QVector<DeviceInfo> vsDeviceInfoForAlarmOutputState);
    void signalErrorInfo(int iFirstErrorCode, int iSecondErrorCode);

public slots:
    void OnClickAction(const QModelIndex& qIndex, KestroGUIToolkit::CItemDataRole enumRole);
    void OnCloseBtnClicked();
    void onHideAudio();
    void onHideLight();

private slots:
    void onSignalAlarmOutputStateUpdate(const QVector<DeviceInfo>& vsDeviceInfo);
    void onSignalErrorInfo(int iFirstErrorCode, int iSecondErrorCode);

private:
    void LoadStyleSheet();
    void SwitchOutput(const QPersistentModelIndex& index, const DeviceInfo& info);
    void SwitchWarning(int iRow, const DeviceInfo& info);
    void ShowSwitched(int iRow, bool bOn);

    const std::unique_ptr<Ui::AlarmIOControlWidget> m_pUi;
    const std::shared_ptr<kestro::IAbstractDeviceManager> m_pDeviceManager;
    QSortFilterProxyModel* const m_pProxy;
    CLiveViewAlarmControlModel* m_pModel = nullptr;
    std::string m_strDeviceGuid;
    QString m_strSwitched; // the output that was clicked last
    bool m_bAudioOn = false;
    bool m_bLightOn = false;
    bool m_bAudioSupported = false;
    bool m_bLightSupported = false;
    CLifeline m_lifeline;
};

} // namespace KestroPlayWindow
