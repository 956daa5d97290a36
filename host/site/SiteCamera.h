/*
 * Presents one Camera record as a kestro::ICamera and holds what a client sets on it, such as the
 * stream key, the linked access point and the Skyglass view. The identity getters answer from a
 * constant string, and observers go straight to the call gate. The mutex beside the changeable
 * fields is mutable, so const getters can lock it too.
 */
#pragma once
// A camera of the site, as the client's libraries see it. It still answers after the site has removed it.

#include "site/PtzUnit.h"

#include <Fundra/CallGate.h>

#include <memory>
#include <mutex>

namespace host {

// The numbers are explicit and leave out 2, so an int cast to this type need not match a named
// mode.
enum AccessMode { DirectAccess = 0, CloudAccess = 1, PlatformAccess = 3 };

class SiteCamera : public kestro::ICamera
{
public:
    SiteCamera(const Camera& camera, std::shared_ptr<PtzUnit> pPtz);

    Camera Record() const;
    bool IsChannelOf(const std::string& strDeviceGuid, int iChannel) const;
    void StoreStreamKey(const std::string& strKey);
    void TellRemoval();

    std::string GetId() const override { return m_strGuid; }
    std::string GetName() const override;
    std::string GetGuid() const override { return m_strGuid; }
    std::string GetDisplayName() const override;
    int GetElementType() const override { return kestro::ELEMENT_CAMERA; }
    kestro::CameraDeviceData GetDeviceData() const override;

    std::string GetDeviceGuid() const override;
    std::string GetAlarmChannelGuid() const override;
    unsigned GetChannelNo() const override;
    int GetLoginHandle(int iReserved) const override;
    kestro::CameraInfoData GetCameraInfo() const override;
    kestro::CameraChannelData GetChannelData() const override;
    kestro::CameraStreamData GetStreamSettings() const override;
    kestro::CameraAbilityData GetAbility() const override;

    bool SetStreamType(int iStreamType) override;
    void SetLastStreamType(int iStreamType) override;
    bool SetAutoStreamChange(bool bAutoChange) override;
    bool SetSmartRuleShown(bool bShown) override;
    bool CheckStreamKey(const std::string& strKey) const override;
    void SetStreamKey(const std::string& strKey, bool bSave) override;
    kestro::LinkedAccessPointData GetLinkedAccessPoint() const override;
    bool SetLinkedAccessPoint(const kestro::LinkedAccessPointData& point) override;
    void RegisterObserver(kestro::IElementObserver* pObserver) override { m_observers.Add(pObserver); }
    void UnregisterObserver(kestro::IElementObserver* pObserver) override { m_observers.Remove(pObserver); }
    // The pointer is only lent: the camera owns the store, so nobody may delete it or use it after
    // the camera is gone.
    kestro::IPresetStore* GetPresetStore() override { return m_pStore.get(); }
    SkyglassPlayBackStruct GetSkyglassPlayBackParam() const override;
    void SetSkyglassPlayBackParam(const SkyglassPlayBackStruct& view) override;

private:
    // Constant from construction on, so GetId and GetGuid can read it without the mutex.
    const std::string m_strGuid;
    Fundra::CCallGate m_observers;
    mutable std::mutex m_mutex;
    Camera m_camera;
    std::string m_strStreamKey;
    std::string m_strLinkedAreaId;
    std::string m_strLinkedDoorGuid;
    SkyglassPlayBackStruct m_skyglassView;
    int m_iSmartRuleShown = -1; // nobody has said yet
    // Declared last, so it is built after the other members and destroyed before them.
    const std::unique_ptr<kestro::IPresetStore> m_pStore;
};

} // namespace host
