#include "agorant/LocalData.h"

#include <Fundra/BoundedList.h>
#include <Fundra/Fundra.h>

#include <QtCore/QStandardPaths>

#include <algorithm>
#include <mutex>
#include <optional>

namespace agorant {

namespace {

std::string FolderFor(QStandardPaths::StandardLocation location)
{
    return (QStandardPaths::writableLocation(location) + "/Camera files/").toStdString();
}

using Span = std::pair<std::time_t, std::time_t>;

class FileIndex : public kestro::ILocalFile
{
public:
    std::string AddPictureFile(const std::string&, const kestro::CameraInfoData&, const std::string&,
                               const std::string& strPath, std::time_t tNow) override
    {
        return Add({{strPath, tNow}, {}});
    }

    std::string AddRecordFile(const std::string&, const kestro::CameraInfoData&, const std::string&,
                              const std::string& strPath, const std::string& strPicturePath, std::time_t tNow,
                              std::time_t tBegin, std::time_t tEnd) override
    {
        if (!strPicturePath.empty())
            Add({{strPicturePath, tBegin}, {}});
        return Add({{strPath, tNow}, {tBegin, tEnd}});
    }

    bool GetPictureInfo(const std::string& strPath, kestro::PictureFileInfo& info) const override
    {
        const std::optional<Entry> entry = Find(strPath);
        if (entry)
            info = entry->file;
        return entry.has_value();
    }

    Span GetSpan(const std::string& strPath) const { return Find(strPath).value_or(Entry()).span; }

private:
    struct Entry
    {
        kestro::PictureFileInfo file;
        Span span;
    };

    std::string Add(const Entry& entry)
    {
        m_entries.Append(entry);
        return Fundra::GuidUtil::CreateGuid();
    }

    std::optional<Entry> Find(const std::string& strPath) const
    {
        const auto vecEntries = m_entries.Entries();
        const auto it = std::find_if(vecEntries.rbegin(), vecEntries.rend(),
                                     [&](const Entry& entry) { return entry.file.strPath == strPath; });
        return it == vecEntries.rend() ? std::nullopt : std::optional(*it);
    }

    Fundra::CBoundedList<Entry> m_entries{10000};
};

class VideoConfig : public kestro::IVideoSystemConfig,
                    public Fundra::CObserverableWrap<VideoConfig, kestro::IVideoSystemConfigObserver>
{
public:
    VideoConfig()
    {
        m_settings.strCaptureFolder = FolderFor(QStandardPaths::PicturesLocation);
        m_settings.strDownloadFolder = FolderFor(QStandardPaths::MoviesLocation);
    }

    VideoSettings Get() const
    {
        const std::lock_guard lock(m_mutex);
        return m_settings;
    }

    void Set(const VideoSettings& settings)
    {
        const bool bToolBarChanged = settings.bToolBarEnabled != Get().bToolBarEnabled;
        {
            const std::lock_guard lock(m_mutex);
            m_settings = settings;
        }
        if (bToolBarChanged)
            Tell(kestro::IVideoSystemConfigObserver::TOOLBAR_SWITCH_CHANGED);
    }

    void Tell(int iType)
    {
        const kestro::ConfigChange change{iType};
        NotifyObservers([&](auto& observer) { observer.UpdateVideoSystemConfig(&change); });
    }

    bool IsPlayWindowToolBarEnabled() const override { return Get().bToolBarEnabled; }
    bool IsWheelPTZEnabled() const override { return Get().bWheelPTZEnabled; }
    bool IsSmartRuleShown() const override { return Get().bSmartRuleShown; }
    bool IsRecordStateShown() const override { return Get().bRecordStateShown; }
    bool IsDecoding() const override { return Get().bDecoding; }
    bool IsToolBarDocked() const override { return Get().bToolBarDocked; }
    int GetRecordFileFormat() const override { return Get().iRecordFileFormat; }
    int GetPictureFormat() const override { return Get().iPictureFormat; }
    std::string GetCaptureFolder() const override { return Get().strCaptureFolder; }
    std::string GetDownloadFolder() const override { return Get().strDownloadFolder; }

    void AddObserver(kestro::IVideoSystemConfigObserver* pObserver) override { RegisterObserver(pObserver); }
    void RemoveObserver(kestro::IVideoSystemConfigObserver* pObserver) override
    {
        SyncUnregisterObserver(pObserver);
    }

private:
    mutable std::mutex m_mutex;
    VideoSettings m_settings;
};

class ToolbarConfig : public kestro::IToolbarConfig,
                      public Fundra::CObserverableWrap<ToolbarConfig, kestro::IToolbarConfigObserver>
{
public:
    const kestro::ToolbarStruct* GetToolbar() const override { return &m_toolbar; }

    void Set(const kestro::ToolbarStruct& toolbar)
    {
        m_toolbar = toolbar;
        const kestro::ConfigChange change{kestro::IToolbarConfigObserver::LAYOUT_CHANGED};
        NotifyObservers([&](auto& observer) { observer.UpdateToolbarConfig(&change); });
    }

    void AddObserver(kestro::IToolbarConfigObserver* pObserver) override { RegisterObserver(pObserver); }
    void RemoveObserver(kestro::IToolbarConfigObserver* pObserver) override
    {
        SyncUnregisterObserver(pObserver);
    }

private:
    kestro::ToolbarStruct m_toolbar;
};

struct Store
{
    FileIndex files;
    VideoConfig video;
    ToolbarConfig toolbar;
};

Store& TheStore()
{
    static Store store;
    return store;
}

} // namespace

kestro::ILocalFile* CLocalDataManagerDelegate::GetLocalFile()
{
    return &TheStore().files;
}

kestro::IVideoSystemConfig* CLocalDataManagerDelegate::GetVideoSystemConfig()
{
    return &TheStore().video;
}

kestro::IToolbarConfig* CLocalDataManagerDelegate::GetToolbarConfig()
{
    return &TheStore().toolbar;
}

void CLocalDataManagerDelegate::updateVideoConfig()
{
    TheStore().video.Tell(kestro::IVideoSystemConfigObserver::SCALE_CHANGED);
}

VideoSettings CLocalDataManagerDelegate::GetSettings()
{
    return TheStore().video.Get();
}

void CLocalDataManagerDelegate::SetSettings(const VideoSettings& settings)
{
    TheStore().video.Set(settings);
}

std::pair<std::time_t, std::time_t> CLocalDataManagerDelegate::GetRecordedSpan(const std::string& strPath)
{
    return TheStore().files.GetSpan(strPath);
}

void CLocalDataManagerDelegate::SetToolbar(const kestro::ToolbarStruct& toolbar)
{
    TheStore().toolbar.Set(toolbar);
}

} // namespace agorant
