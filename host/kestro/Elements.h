#pragma once
// Interfaces to what the site is made of: cameras, tasks and audio inputs, found by the group manager.

#include "kestro/Records.h"

#include <memory>
#include <string>

namespace kestro {

class IBaseObserver
{
public:
    virtual ~IBaseObserver() = default;
};

class IElementObserver : public IBaseObserver
{
public:
    enum { ELEMENT_REMOVED = 13 };

    struct Param
    {
        std::string strId;
        int iChange = 0;
    };

    virtual void UpdateElementState(const Param& param) = 0; // on the GUI thread
};

enum ElementType {
    ELEMENT_CAMERA = 1,
    ELEMENT_TASK = 61,
    ELEMENT_ANALYZE_CHANNEL = 62,
    ELEMENT_AUDIO_INPUT = 256
};

class IElement
{
public:
    virtual ~IElement() = default;

    virtual std::string GetId() const = 0;
    virtual std::string GetName() const = 0; // the text that operation logs use
    virtual std::string GetGuid() const = 0;
    virtual std::string GetDisplayName() const = 0;
    virtual int GetElementType() const = 0;
    virtual CameraDeviceData GetDeviceData() const = 0;
};

// What a camera's PTZ is doing and what its presets are called; one store per camera, shared by all panels.
// Numbers start at 1; 0 means that nothing runs.
class IPresetStore
{
public:
    virtual ~IPresetStore() = default;

    virtual std::string GetPresetName(int iPreset) const = 0;
    virtual void SetPresetName(int iPreset, const std::string& strName) = 0;

    virtual int GetCurrentPatrol() const = 0;
    virtual int GetRecordingPattern() const = 0;

    virtual bool IsLightOn() const = 0;
    virtual bool IsWiperOn() const = 0;
    virtual bool IsAutoScanRunning() const = 0;
    virtual bool IsPatternRecording() const = 0;
    virtual bool IsPatternRunning() const = 0;
    virtual bool IsPatrolRunning() const = 0;

    virtual void SetLightState(bool bOn) = 0;
    virtual void SetWiperState(bool bOn) = 0;
    virtual void SetAutoScanState(bool bRunning) = 0;
    virtual void SetPatternRecordState(bool bRecording, int iPattern) = 0;
    virtual void SetPatternRunState(bool bRunning, int iPattern) = 0;
    virtual void SetPatrolRunState(bool bRunning, int iPatrol) = 0;

    // Presets in the consumer cloud are known by their names.
    virtual bool IsNubraPresetNameFree(const std::string& strName) const = 0;
    virtual int GetNubraPresetNo(const std::string& strName) const = 0;                  // 0: none
    virtual bool SaveNubraPreset(const std::string& strName, int iRow, int iPreset) = 0; // no name: gone
};

// The getters may be called from any thread and give the present state each time.
class ICamera : public IElement
{
public:
    virtual std::string GetDeviceGuid() const = 0;
    virtual std::string GetAlarmChannelGuid() const = 0;
    virtual unsigned GetChannelNo() const = 0;
    virtual int GetLoginHandle(int iReserved = 0) const = 0; // -1: not logged in

    virtual CameraInfoData GetCameraInfo() const = 0;
    virtual CameraChannelData GetChannelData() const = 0;
    virtual CameraStreamData GetStreamSettings() const = 0;
    virtual CameraAbilityData GetAbility() const = 0;

    virtual bool SetStreamType(int iStreamType) = 0;
    virtual void SetLastStreamType(int iStreamType) = 0;
    virtual bool SetAutoStreamChange(bool bAutoChange) = 0;
    virtual bool SetSmartRuleShown(bool bShown) = 0;

    virtual bool CheckStreamKey(const std::string& strKey) const = 0;
    virtual void SetStreamKey(const std::string& strKey, bool bSave) = 0;

    virtual LinkedAccessPointData GetLinkedAccessPoint() const = 0;
    virtual bool SetLinkedAccessPoint(const LinkedAccessPointData& point) = 0; // empty keys remove the link

    virtual void RegisterObserver(IElementObserver* pObserver) = 0;
    virtual void UnregisterObserver(IElementObserver* pObserver) = 0;

    virtual IPresetStore* GetPresetStore() = 0; // may be null

    // The panoramic view of its last playback: whether it was on, and all its movements added up.
    struct SkyglassPlayBackStruct
    {
        int iFlag = 0;
        float fPan = 0;
        float fTilt = 0;
        float fZoom = 0;
    };
    virtual SkyglassPlayBackStruct GetSkyglassPlayBackParam() const = 0;
    virtual void SetSkyglassPlayBackParam(const SkyglassPlayBackStruct& view) = 0;
};

class IAudioInput : public IElement
{
public:
    virtual std::string GetAreaId() const = 0;
    virtual std::string GetDeviceGuid() const = 0;
    virtual unsigned GetChannelNo() const = 0;
};

class ITask : public IElement
{
public:
    virtual TaskInfoData GetTaskInfo() const = 0;
};

class IAnalyzeChannel : public IElement
{
public:
    virtual std::string GetTaskGuid() const = 0;
};

class IGroupManager
{
public:
    virtual ~IGroupManager() = default;

    virtual std::shared_ptr<IElement> GetElement(const std::string& strAreaId,
                                                 const std::string& strId) const = 0;
    virtual std::shared_ptr<IElement> GetElementByGuid(const std::string& strGuid) const = 0;
    virtual std::string GetGroupName(const std::string& strAreaId) const = 0;
};

} // namespace kestro
