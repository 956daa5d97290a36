#pragma once
// The client's local data: settings of the play windows, the toolbar layout and the index of files on disk.

#include "kestro/Elements.h"

#include <ctime>

namespace kestro {

struct PictureFileInfo
{
    std::string strPath;
    std::time_t tTime = -1; // -1: unknown
};

// The index of recordings and pictures; adding gives the entry's id, which operation logs refer to.
class ILocalFile
{
public:
    virtual ~ILocalFile() = default;

    virtual std::string AddPictureFile(const std::string& strElementGuid, const CameraInfoData& camera,
                                       const std::string& strName, const std::string& strPath,
                                       std::time_t tNow) = 0;
    virtual std::string AddRecordFile(const std::string& strElementGuid, const CameraInfoData& camera,
                                      const std::string& strName, const std::string& strPath,
                                      const std::string& strPicturePath, std::time_t tNow, std::time_t tBegin,
                                      std::time_t tEnd) = 0;
    virtual bool GetPictureInfo(const std::string& strPath, PictureFileInfo& info) const = 0;
};

// What a settings observer is told: which of the settings changed.
struct ConfigChange
{
    int iType = 0;
};

class IVideoSystemConfigObserver : public IBaseObserver
{
public:
    enum { SCALE_CHANGED = 0, TOOLBAR_SWITCH_CHANGED = 1 };
    virtual void UpdateVideoSystemConfig(const ConfigChange* pChange) = 0;
};

class IToolbarConfigObserver : public IBaseObserver
{
public:
    enum { LAYOUT_CHANGED = 0 };
    virtual void UpdateToolbarConfig(const ConfigChange* pChange) = 0;
};

class IVideoSystemConfig
{
public:
    virtual ~IVideoSystemConfig() = default;

    virtual bool IsPlayWindowToolBarEnabled() const = 0;
    virtual bool IsWheelPTZEnabled() const = 0;
    virtual bool IsSmartRuleShown() const = 0;
    virtual bool IsRecordStateShown() const = 0;
    virtual bool IsDecoding() const = 0;
    virtual bool IsToolBarDocked() const = 0;
    virtual int GetRecordFileFormat() const = 0;      // 1 = AVI
    virtual int GetPictureFormat() const = 0;         // 1 = BMP
    virtual std::string GetCaptureFolder() const = 0; // folders end in a separator
    virtual std::string GetDownloadFolder() const = 0;

    virtual void AddObserver(IVideoSystemConfigObserver* pObserver) = 0;
    virtual void RemoveObserver(IVideoSystemConfigObserver* pObserver) = 0;
};

class IToolbarConfig
{
public:
    virtual ~IToolbarConfig() = default;

    virtual const ToolbarStruct* GetToolbar() const = 0;

    virtual void AddObserver(IToolbarConfigObserver* pObserver) = 0;
    virtual void RemoveObserver(IToolbarConfigObserver* pObserver) = 0;
};

class ILocalDataManager
{
public:
    virtual ~ILocalDataManager() = default;

    virtual ILocalFile* GetLocalFile() = 0; // may be null
    virtual IVideoSystemConfig* GetVideoSystemConfig() = 0;
    virtual IToolbarConfig* GetToolbarConfig() = 0;
    virtual void updateVideoConfig() = 0;
};

} // namespace kestro
