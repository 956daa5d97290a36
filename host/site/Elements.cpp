/*
 * Keeps the microphones, tasks and analysis channels that hang on the site's cameras. Each is
 * wrapped in an object that answers partly from its own record and partly by asking its camera,
 * and is stored beside the guid of its camera and of its owner. The owner guid drives removal: a
 * camera takes its microphones and tasks with it, and a task takes its channel. One mutex guards
 * the list; it is never held while a signal runs, so that slots may ask for elements again.
 */
#include "site/Elements.h"

#include "site/Errors.h"
#include "site/Site.h"

#include <QtCore/QTimer>

namespace host {

namespace {

// Holds its camera, and so still answers after the site has removed both.
template <class Interface, int TYPE>
class Element : public Interface
{
public:
    Element(const std::string& strGuid, const std::string& strName, std::shared_ptr<kestro::ICamera> pCamera)
        : m_pCamera(std::move(pCamera)), m_strGuid(strGuid), m_strName(strName)
    {
    }

    std::string GetId() const override { return m_strGuid; }
    // The name is the camera's, while GetDisplayName gives the element's own; SiteTask relies on
    // the difference.
    std::string GetName() const override { return m_pCamera->GetName(); }
    std::string GetGuid() const override { return m_strGuid; }
    std::string GetDisplayName() const override { return m_strName; }
    int GetElementType() const override { return TYPE; }
    kestro::CameraDeviceData GetDeviceData() const override { return m_pCamera->GetDeviceData(); }

protected:
    const std::shared_ptr<kestro::ICamera> m_pCamera;

private:
    const std::string m_strGuid;
    const std::string m_strName;
};

class SiteAudioInput : public Element<kestro::IAudioInput, kestro::ELEMENT_AUDIO_INPUT>
{
public:
    SiteAudioInput(const AudioInput& input, std::shared_ptr<kestro::ICamera> pCamera)
        : Element(input.strGuid, input.strName, std::move(pCamera)), m_uChannel(unsigned(input.iChannel))
    {
    }

    // Asked of the camera on each call and not copied at construction; only the guid, the name and
    // the channel number are the microphone's own.
    std::string GetAreaId() const override { return m_pCamera->GetCameraInfo().strAreaId; }
    std::string GetDeviceGuid() const override { return m_pCamera->GetDeviceGuid(); }
    unsigned GetChannelNo() const override { return m_uChannel; }

private:
    const unsigned m_uChannel;
};

class SiteTask : public Element<kestro::ITask, kestro::ELEMENT_TASK>
{
public:
    using Element::Element;

    kestro::TaskInfoData GetTaskInfo() const override
    {
        // Fetched once, so that all fields taken from it belong to the same state of the camera.
        const kestro::CameraInfoData camera = m_pCamera->GetCameraInfo();
        kestro::TaskInfoData task;
        task.strAreaId = camera.strAreaId;
        // The log text is the camera's name; the task's own name goes into strName below.
        task.strLogText = GetName();
        task.strDeviceGuid = camera.strDeviceGuid;
        task.strCameraGuid = camera.strGuid;
        task.strGuid = GetGuid();
        task.strName = GetDisplayName();
        task.iChannelNo = camera.iChannelNo;
        task.bDeviceOnline = camera.bDeviceOnline;
        return task;
    }
};

class SiteAnalyzeChannel : public Element<kestro::IAnalyzeChannel, kestro::ELEMENT_ANALYZE_CHANNEL>
{
public:
    SiteAnalyzeChannel(const Task& task, std::shared_ptr<kestro::ICamera> pCamera)
        : Element(task.strChannelGuid, task.strChannelName, std::move(pCamera)), m_strTaskGuid(task.strGuid)
    {
    }

    std::string GetTaskGuid() const override { return m_strTaskGuid; }

private:
    const std::string m_strTaskGuid;
};

} // namespace

Elements& Elements::Instance()
{
    static Elements elements;
    return elements;
}

Elements::Elements()
{
    Site& site = Site::Instance();
    // The first call to Instance may come from another thread. The slot below and the timers in
    // Remove run in this object's thread, so it has to be the site's.
    moveToThread(site.thread());
    connect(&site, &Site::cameraAboutToBeRemoved, this,
            [this](const QString& strGuid) { RemoveOwnedBy(strGuid.toStdString()); });
}

void Elements::Add(const AudioInput& input)
{
    if (const auto pCamera = Site::Instance().FindCamera(input.strCameraGuid))
        Add(Entry{std::make_shared<SiteAudioInput>(input, pCamera), input.strCameraGuid,
                  input.strCameraGuid});
}

void Elements::Add(const Task& task)
{
    // A task whose camera is not on the site is dropped silently, and no signal is sent.
    const auto pCamera = Site::Instance().FindCamera(task.strCameraGuid);
    if (!pCamera)
        return;
    Add(Entry{std::make_shared<SiteTask>(task.strGuid, task.strName, pCamera), task.strCameraGuid,
              task.strCameraGuid});
    // The channel's owner is the task, not the camera, so it goes when the task goes. Added
    // second, it is also announced after its task.
    if (!task.strChannelGuid.empty())
        Add(Entry{std::make_shared<SiteAnalyzeChannel>(task, pCamera), task.strCameraGuid, task.strGuid});
}

void Elements::Add(Entry entry)
{
    // Read before the entry is moved away; afterwards its pointer is empty.
    const QString strGuid = QString::fromStdString(entry.pElement->GetGuid());
    {
        const std::lock_guard lock(m_mutex);
        m_vecEntries.push_back(std::move(entry));
    }
    // Sent after the lock is released. The mutex is not recursive, so a slot that calls Find or
    // All would otherwise block for good.
    emit added(strGuid);
}

// Works from the leaves up: what the element owns goes first, each with its own signal, then the
// element itself. An unknown guid does nothing.
void Elements::Remove(const std::string& strGuid)
{
    const std::shared_ptr<kestro::IElement> pElement = EntryOf(strGuid).pElement;
    if (!pElement)
        return;
    RemoveOwnedBy(strGuid);
    emit aboutToBeRemoved(QString::fromStdString(strGuid));
    {
        const std::lock_guard lock(m_mutex);
        // Compared by pointer, so that another entry with the same guid would stay.
        std::erase_if(m_vecEntries, [&](const Entry& entry) { return entry.pElement == pElement; });
    }
    // The lambdas do nothing but hold the last reference of the list. The first timer fires in one
    // turn of the event loop and starts the second, whose end lets the element go, so slots queued
    // by the signal can still use it.
    QTimer::singleShot(0, this, [this, pElement] { QTimer::singleShot(0, this, [pElement] {}); });
}

void Elements::RemoveOwnedBy(const std::string& strOwnerGuid)
{
    // Walks over a copy, because Remove changes the list and calls back into this method. Each
    // owner is looked up afresh; an element that has gone meanwhile yields an empty entry, and
    // removing it again would do nothing.
    for (const auto& pElement : All())
        if (EntryOf(pElement->GetGuid()).strOwnerGuid == strOwnerGuid)
            Remove(pElement->GetGuid());
}

// Gives a copy, whose pointer keeps the element alive once the lock is released. For an unknown
// guid the pointer is null and both guids are empty.
Elements::Entry Elements::EntryOf(const std::string& strGuid) const
{
    const std::lock_guard lock(m_mutex);
    for (const Entry& entry : m_vecEntries)
        if (entry.pElement->GetGuid() == strGuid)
            return entry;
    return {};
}

std::vector<std::shared_ptr<kestro::IElement>> Elements::All() const
{
    std::vector<std::shared_ptr<kestro::IElement>> vecElements;
    const std::lock_guard lock(m_mutex);
    for (const Entry& entry : m_vecEntries)
        vecElements.push_back(entry.pElement);
    return vecElements;
}

std::shared_ptr<kestro::IElement> Elements::Find(const std::string& strGuid) const
{
    if (auto pCamera = Site::Instance().FindCamera(strGuid))
        return pCamera;
    return EntryOf(strGuid).pElement;
}

std::string Elements::CameraOf(const std::string& strGuid) const
{
    return Site::Instance().FindCamera(strGuid) ? strGuid : EntryOf(strGuid).strCameraGuid;
}

bool Elements::Reach(const std::string& strGuid) const
{
    const auto pCamera = Site::Instance().FindCamera(CameraOf(strGuid));
    if (!pCamera)
        return Fail(ChannelGone);
    // A login handle of -1 means offline. Fail runs only then, so on success the last error is
    // left as it was.
    return pCamera->GetLoginHandle() != -1 || Fail(DeviceOffline);
}

} // namespace host
