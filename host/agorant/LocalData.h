#pragma once
// The client's local data: settings of the play windows, the toolbar's layout and the index of written files.

#include "kestro/kestro.h"

#include <ctime>
#include <string>
#include <utility>

namespace agorant {

struct VideoSettings
{
    bool bToolBarEnabled = true;
    bool bWheelPTZEnabled = true;
    bool bSmartRuleShown = true;
    bool bRecordStateShown = true;
    bool bDecoding = true;
    bool bToolBarDocked = false;
    int iRecordFileFormat = 0;
    int iPictureFormat = 0;
    std::string strCaptureFolder; // folders end in a separator
    std::string strDownloadFolder;
};

// All delegates show the same data.
class CLocalDataManagerDelegate : public kestro::ILocalDataManager
{
public:
    kestro::ILocalFile* GetLocalFile() override;
    kestro::IVideoSystemConfig* GetVideoSystemConfig() override;
    kestro::IToolbarConfig* GetToolbarConfig() override;
    void updateVideoConfig() override;

    // For the client: both tell the observers what has changed.
    static VideoSettings GetSettings();
    static void SetSettings(const VideoSettings& settings);
    static void SetToolbar(const kestro::ToolbarStruct& toolbar);

    // Begin and end under which a recording came into the index; zeros for any other file.
    static std::pair<std::time_t, std::time_t> GetRecordedSpan(const std::string& strPath);
};

} // namespace agorant
