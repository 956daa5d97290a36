#pragma once
// What the module needs once per process: the client's managers, the cameras, the requests to devices.

#include <Fundra/Fundra.h>
#include <Traitbook/Traitbook.h>
#include <kestro/kestro.h>

#include <QtCore/QPointer>

#include <memory>

namespace Trailmark {

class CameraModel;
class VehicleWatch;

class CAppRscManager : public QObject, public Fundra::CSingleton<CAppRscManager>
{
    Q_OBJECT
public:
    ~CAppRscManager() override;

    // Enters the play-window library and the live-view library; only the first call does anything.
    void Init();
    // Leaves both for every window of the process, the client's too, so the module never calls it.
    void Uninit();

    std::shared_ptr<kestro::IGroupManager> GetGroupManager();
    CameraModel* GetCameraModel();
    VehicleWatch& GetVehicleWatch(); // goes on when the view is closed, until the application ends

    // Blocking and safe on any thread. After a failure the error tells why, otherwise it stays as it was.
    bool StartVehicleMonitorTask(const std::string& strDeviceId,
                                 const Traitbook::VehicleMonitorTaskCtrl& task, int iChannel,
                                 Fundra::Error::ErrorCode& error) const;
    bool StopVehicleMonitorTask(const std::string& strDeviceId, const Traitbook::VehicleMonitorTaskCtrl& task,
                                int iChannel, Fundra::Error::ErrorCode& error) const;
    bool GetDeviceCapability(const std::string& strDeviceId, Traitbook::DeviceCap& capability,
                             Fundra::Error::ErrorCode& error) const;

private:
    friend class Fundra::CSingleton<CAppRscManager>;
    CAppRscManager();

    bool m_bInitialised = false;
    std::shared_ptr<kestro::IGroupManager> m_pGroupManager;
    std::shared_ptr<kestro::ILocalDataManager> m_pLocalDataManager;
    CameraModel* m_pCameraModel = nullptr;
    QPointer<VehicleWatch> m_pVehicleWatch; // the application's
};

} // namespace Trailmark
