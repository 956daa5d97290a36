/*
 * Keeps the areas, devices and cameras of a site, together with the behaviour scripted for it:
 * refusals, delays, answers and forbidden rights. Operations pass through Call or Tell, which
 * write the journal, apply the delay and let Admits decide; Call waits for the delay, Tell only
 * books it. A camera is held twice, as mounted with its head and as an entry in the client's list,
 * and removal ends only the second. The state lies in Private behind one mutex, and changes are
 * announced by signals after it is released.
 */
#include "site/Site.h"

#include "site/Scene.h"
#include "site/SessionThread.h"
#include "site/SiteCamera.h"

#include <Fundra/BoundedList.h>
#include <Fundra/Error.h>

#include <QtCore/QCoreApplication>
#include <QtCore/QElapsedTimer>
#include <QtCore/QEventLoop>
#include <QtCore/QThread>
#include <QtCore/QTimer>

#include <algorithm>
#include <chrono>
#include <map>
#include <mutex>
#include <set>
#include <thread>
#include <tuple>

namespace host {

using Clock = std::chrono::steady_clock;
using namespace std::chrono_literals;

struct Script // something arranged for an operation on a subject; an empty one means any
{
    std::string strOperation;
    std::string strSubject;
    int iModule = 0;
    int iCode = 0;
    int iTimes = 0; // -1 always
    int iMilliseconds = 0;
    // What its matching has seen: its call, or whom the last such call was about instead.
    mutable bool bMet = false;
    // Mutable, as Matches is const for its callers and still has to leave these notes for Unmet.
    mutable std::string strOther{};

    // Writes its notes on each matching operation, so the site's mutex must be held although the
    // method is const.
    bool Matches(const std::string& operation, const std::string& subject) const
    {
        if (!strOperation.empty() && strOperation != operation)
            return false;
        const bool bMeant = strSubject.empty() || strSubject == subject;
        bMet |= bMeant;
        // The operation was right but the subject was not. Unmet names this subject, which helps
        // to find a mistyped one.
        if (!bMeant)
            strOther = subject;
        return bMeant;
    }
    // Compares exactly, without treating an empty name as any. A script for any subject is
    // therefore found only by an empty subject.
    bool IsFor(const std::string& operation, const std::string& subject) const
    {
        return strOperation == operation && strSubject == subject;
    }
};

// Only SetAnswer marks a value as scripted, so one stored by Keep is not reported when nobody
// reads it.
struct AnswerText
{
    std::string strValue;
    bool bScripted = false;
    bool bRead = false;
};

using CameraPointer = std::shared_ptr<SiteCamera>;

// Stays after the camera has left the client's list, so that its head keeps its presets and its
// motion.
struct MountedCamera
{
    Camera record;
    std::shared_ptr<PtzUnit> pPtz; // null when the camera cannot move
    CameraPointer pListed;         // null when it is not in the client's list
};

struct Site::Private
{
    mutable std::mutex mutex; // never held while a signal, a sink or a caller's code runs

    std::vector<Area> areas;
    std::vector<Device> devices;
    std::vector<CameraPointer> cameras; // the client's list
    std::map<std::string, MountedCamera> mounted;
    int iNextLogin = 1;

    std::vector<Script> refusals;
    std::vector<Script> delays;
    std::map<std::string, Clock::time_point> busyUntil; // with what it was told
    std::map<std::string, AnswerText> answers;
    std::set<std::tuple<int, int, std::string>> forbidden;
    std::map<std::pair<int, int>, std::string> errorTexts;
    NotificationSink sink;
    Fundra::CBoundedList<JournalLine> journal{5000};

    // Gives null for an unknown camera and also for one that is mounted but no longer listed.
    CameraPointer Find(const std::string& strGuid) const
    {
        const std::lock_guard lock(mutex);
        const auto found = mounted.find(strGuid);
        return found == mounted.end() ? nullptr : found->second.pListed;
    }

    std::chrono::milliseconds DelayOf(const char* szOperation, const std::string& strSubject) const
    {
        const std::lock_guard lock(mutex);
        // Searches from the back, so the delay added last wins. Older ones that would match too
        // are not looked at and may stay unmet.
        const auto found = std::find_if(delays.rbegin(), delays.rend(), [&](const Script& script) {
            return script.Matches(szOperation, strSubject);
        });
        return std::chrono::milliseconds(found == delays.rend() ? 0 : found->iMilliseconds);
    }

    // When the subject has done all that it was told, or now.
    Clock::time_point BusyUntil(const std::string& strSubject) const
    {
        const std::lock_guard lock(mutex);
        const auto busy = busyUntil.find(strSubject);
        // A time already past counts as now, so a new delay is never booked into the past.
        return busy == busyUntil.end() ? Clock::now() : std::max(busy->second, Clock::now());
    }

    // False: a scripted refusal, with the last error set.
    bool Admits(const char* szOperation, const std::string& strSubject)
    {
        const std::lock_guard lock(mutex);
        // Searches from the front, so several refusals of the same call are used up in the order
        // in which they were added.
        const auto refusal = std::find_if(refusals.begin(), refusals.end(), [&](const Script& script) {
            return script.Matches(szOperation, strSubject);
        });
        if (refusal == refusals.end())
            return true;
        Fundra::Error::SetLastError(refusal->iModule, refusal->iCode);
        // With a count of 2 the first call is refused and leaves 1, the second is refused and
        // erases the script, and the third is admitted. A count that is not positive stays until
        // Accept or Reset. The error is set before, as the iterator is invalid after erasing.
        if (refusal->iTimes > 0 && --refusal->iTimes == 0)
            refusals.erase(refusal);
        return false;
    }

    // What was scripted in vain, mostly by a wrong name or about a wrong subject.
    std::vector<std::string> Unmet() const
    {
        std::vector<std::string> unmet;
        const auto add = [&unmet](const std::string& strHow, const std::vector<Script>& scripts) {
            for (const Script& script : scripts)
                if (!script.bMet)
                    unmet.push_back("never met: " + strHow + "(\"" + script.strOperation + "\", \"" +
                                    script.strSubject + "\")" +
                                    (script.strOther.empty()
                                         ? ""
                                         : ", but such a call about \"" + script.strOther + '"'));
        };
        // Held while the scripts and answers are read; the lambda above does not lock by itself.
        const std::lock_guard lock(mutex);
        add("Refuse", refusals);
        add("Delay", delays);
        for (const auto& [name, answer] : answers)
            if (answer.bScripted && !answer.bRead)
                unmet.push_back("never asked for: SetAnswer(\"" + name + "\")");
        return unmet;
    }

    void TellUnmet() const
    {
        // Goes through a finished copy, so the mutex is free while the lines are logged.
        for (const std::string& line : Unmet())
            qInfo("%s", line.c_str());
    }

    template <typename Condition>
    bool FindDevice(Device& device, Condition condition) const
    {
        const std::lock_guard lock(mutex);
        const auto found = std::find_if(devices.begin(), devices.end(), condition);
        if (found == devices.end())
            return false;
        // Copies the first match. Without one the caller's device stays as it was.
        device = *found;
        return true;
    }
};

Site& Site::Instance()
{
    static Site site;
    return site;
}

Site::Site() : m_p(std::make_unique<Private>())
{
    // The site belongs to the thread that first calls Instance, and the journal compares calls
    // with that thread. So the first call has to come from the GUI thread.
    Fundra::Error::MarkGuiThread();
}

Site::~Site()
{
    m_p->TellUnmet();
}

void Site::Reset()
{
    // Areas gives a copy, so the loop is not disturbed when RemoveArea shortens the list. Going
    // through the removal methods lets listeners hear of each area and camera.
    for (const Area& area : Areas())
        RemoveArea(area.strId);
    for (const Camera& camera : Cameras()) // of areas that were never added
        RemoveCamera(camera.strGuid);
    // Has to come before the scripts are cleared, or there would be nothing left to report.
    m_p->TellUnmet();
    {
        const std::lock_guard lock(m_p->mutex);
        m_p->devices.clear();
        m_p->mounted.clear();
        m_p->refusals.clear();
        m_p->delays.clear();
        m_p->busyUntil.clear();
        m_p->answers.clear();
        m_p->forbidden.clear();
        m_p->errorTexts.clear();
        m_p->iNextLogin = 1;
    }
    m_p->journal.Clear();
    Scene::SetRoutes({});
    // Comes last and without the mutex, so that listeners find the site already empty and may call
    // it.
    emit emptied();
}

void Site::AddArea(const Area& area)
{
    {
        const std::lock_guard lock(m_p->mutex);
        m_p->areas.push_back(area);
    }
    emit areaAdded(QString::fromStdString(area.strId));
}

void Site::AddDevice(const Device& device)
{
    {
        const std::lock_guard lock(m_p->mutex);
        m_p->devices.push_back(device);
        int& login = m_p->devices.back().iLogin;
        // A login of -1 asks for the next number. After devices with -1 and 7, the logins are 1
        // and 7 and the next one is 8, since a given number moves the counter past itself.
        if (login == -1)
            login = m_p->iNextLogin;
        m_p->iNextLogin = std::max(m_p->iNextLogin, login + 1);
    }
    emit deviceAdded(QString::fromStdString(device.strGuid));
}

void Site::AddCamera(const Camera& camera)
{
    std::shared_ptr<PtzUnit> pPtz;
    {
        const std::lock_guard lock(m_p->mutex);
        // Finds the entry of a camera that was removed before, so adding it again gives it back
        // the same head. Only a record without PTZ drops the head.
        MountedCamera& mounted = m_p->mounted[camera.strGuid];
        mounted.record = camera;
        if (!camera.bPtz)
            mounted.pPtz.reset();
        else if (!mounted.pPtz)
            mounted.pPtz = std::make_shared<PtzUnit>();
        pPtz = mounted.pPtz;
    }
    const auto pCamera = std::make_shared<SiteCamera>(camera, pPtz);
    Device device;
    // The key is taken from the device, which must therefore have been added before its cameras.
    // GetDevice locks by itself, so the mutex is free here.
    if (GetDevice(camera.strDeviceGuid, device))
        pCamera->StoreStreamKey(device.data.strStreamKey);
    {
        const std::lock_guard lock(m_p->mutex);
        m_p->cameras.push_back(pCamera);
        m_p->mounted[camera.strGuid].pListed = pCamera;
    }
    emit cameraAdded(QString::fromStdString(camera.strGuid));
}

void Site::RemoveArea(const std::string& strId)
{
    // The cameras go first, so a listener does not see one whose area is gone.
    for (const Camera& camera : Cameras())
        if (camera.strAreaId == strId)
            RemoveCamera(camera.strGuid);
    // Sent before the area is erased, so listeners can still look it up.
    emit areaAboutToBeRemoved(QString::fromStdString(strId));
    const std::lock_guard lock(m_p->mutex);
    std::erase_if(m_p->areas, [&](const Area& area) { return area.strId == strId; });
}

void Site::RemoveCamera(const std::string& strGuid)
{
    // A second removal ends here, without a signal. The pointer also keeps the camera alive
    // through the steps below.
    const CameraPointer camera = m_p->Find(strGuid);
    if (!camera)
        return;
    emit cameraAboutToBeRemoved(QString::fromStdString(strGuid));
    {
        const std::lock_guard lock(m_p->mutex);
        std::erase(m_p->cameras, camera);
        // Clears only the listed pointer; the record and the head remain mounted.
        m_p->mounted[strGuid].pListed.reset();
    }
    // By now the camera can no longer be found through the list, and the mutex is free.
    camera->TellRemoval();
    // Whoever learns of it by a queued signal may still hold the pointer: it lives through one more turn.
    QTimer::singleShot(0, this, [this, camera] { QTimer::singleShot(0, this, [camera] {}); });
}

void Site::SetDeviceOnline(const std::string& strDeviceGuid, bool bOnline)
{
    {
        const std::lock_guard lock(m_p->mutex);
        const auto device = std::find_if(m_p->devices.begin(), m_p->devices.end(),
                                         [&](const Device& each) { return each.strGuid == strDeviceGuid; });
        // An unknown device or an unchanged state sends no signal.
        if (device == m_p->devices.end() || device->bOnline == bOnline)
            return;
        device->bOnline = bOnline;
    }
    emit deviceOnlineChanged(QString::fromStdString(strDeviceGuid), bOnline);
}

std::vector<Area> Site::Areas() const
{
    const std::lock_guard lock(m_p->mutex);
    return m_p->areas;
}

std::vector<Device> Site::Devices() const
{
    const std::lock_guard lock(m_p->mutex);
    return m_p->devices;
}

std::vector<Camera> Site::Cameras() const
{
    // Takes copies under the mutex and asks the cameras for their records after it is released.
    std::vector<CameraPointer> all;
    std::vector<Area> areas;
    {
        const std::lock_guard lock(m_p->mutex);
        all = m_p->cameras;
        areas = m_p->areas;
    }
    std::vector<Camera> cameras;
    for (const CameraPointer& camera : all)
        cameras.push_back(camera->Record());
    // Gives the position of the camera's area in the order of adding. An unknown area gives the
    // end, so its cameras come last, and the stable sort keeps the order within an area.
    const auto place = [&areas](const Camera& camera) {
        return std::find_if(areas.begin(), areas.end(),
                            [&](const Area& area) { return area.strId == camera.strAreaId; });
    };
    std::stable_sort(cameras.begin(), cameras.end(),
                     [&](const Camera& a, const Camera& b) { return place(a) < place(b); });
    return cameras;
}

std::shared_ptr<kestro::ICamera> Site::FindCamera(const std::string& strGuid) const
{
    return m_p->Find(strGuid);
}

std::shared_ptr<kestro::ICamera> Site::FindCamera(int iLogin, int iChannel) const
{
    Device device;
    // GetDevice takes the mutex itself, so it has to be done before the lock below.
    if (!GetDevice(iLogin, device))
        return {};
    const std::lock_guard lock(m_p->mutex);
    for (const CameraPointer& pCamera : m_p->cameras)
        if (pCamera->IsChannelOf(device.strGuid, iChannel))
            return pCamera;
    return {};
}

bool Site::GetDevice(const std::string& strGuid, Device& device) const
{
    return m_p->FindDevice(device, [&](const Device& each) { return each.strGuid == strGuid; });
}

bool Site::GetDevice(int iLogin, Device& device) const
{
    return m_p->FindDevice(device, [&](const Device& each) { return each.iLogin == iLogin; });
}

bool Site::GetCamera(const std::string& strGuid, Camera& camera) const
{
    // Answers only for cameras in the client's list and leaves the caller's record alone when it
    // returns false. GetMountedCamera also knows those taken off the list.
    const CameraPointer pCamera = m_p->Find(strGuid);
    if (pCamera)
        camera = pCamera->Record();
    return pCamera != nullptr;
}

std::vector<Camera> Site::MountedCameras() const
{
    std::vector<Camera> cameras;
    const std::lock_guard lock(m_p->mutex);
    // The map gives them in the order of their GUIDs, not in that of adding.
    for (const auto& [guid, mounted] : m_p->mounted)
        cameras.push_back(mounted.record);
    return cameras;
}

bool Site::GetMountedCamera(const std::string& strGuid, Camera& camera) const
{
    const std::lock_guard lock(m_p->mutex);
    const auto mounted = m_p->mounted.find(strGuid);
    if (mounted != m_p->mounted.end())
        camera = mounted->second.record;
    return mounted != m_p->mounted.end();
}

void Site::StoreStreamKey(const std::string& strCameraGuid, const std::string& strKey)
{
    const CameraPointer camera = m_p->Find(strCameraGuid);
    if (!camera)
        return;
    // The key goes to this camera and to its device, from which AddCamera hands it to cameras
    // added later. Others already listed do not get it here.
    camera->StoreStreamKey(strKey);
    const std::string deviceGuid = camera->GetDeviceGuid();
    const std::lock_guard lock(m_p->mutex);
    for (Device& device : m_p->devices)
        if (device.strGuid == deviceGuid)
            device.data.strStreamKey = strKey;
}

View Site::GetView(const std::string& strCameraGuid) const
{
    const std::shared_ptr<PtzUnit> ptz = FindPtz(strCameraGuid);
    // A camera that is fixed or unknown has the default view.
    return ptz ? ptz->GetView() : View{};
}

void Site::SetView(const std::string& strCameraGuid, const View& view)
{
    if (const std::shared_ptr<PtzUnit> ptz = FindPtz(strCameraGuid))
        ptz->SetView(view);
}

std::shared_ptr<PtzUnit> Site::FindPtz(const std::string& strCameraGuid) const
{
    // Looks among the mounted cameras, so the head can still be reached after its camera has left
    // the list.
    const std::lock_guard lock(m_p->mutex);
    const auto mounted = m_p->mounted.find(strCameraGuid);
    return mounted == m_p->mounted.end() ? nullptr : mounted->second.pPtz;
}

bool Site::Call(const char* szOperation, const std::string& strSubject, const std::string& strArguments)
{
    // Written before waiting and deciding, so calls that are refused or broken off are in the
    // journal too. The first value tells whether the call came on the site's own thread.
    m_p->journal.Append({QThread::currentThread() == thread(), szOperation, strSubject, strArguments});
    // On a session's thread the waiting starts only when the subject has finished what Tell gave
    // it. After a Tell of 200 milliseconds, a Call with a delay of 100 returns after about 300; on
    // another thread it takes 100.
    const Clock::time_point begin = SessionThread::IsPresent() ? m_p->BusyUntil(strSubject) : Clock::now();
    // Looks the delay up again on each turn, so a changed or removed delay takes effect during the
    // wait.
    const auto timeLeft = [&] { return begin + m_p->DelayOf(szOperation, strSubject) - Clock::now(); };
    // While the answer HeldCall names this operation, the call is held even after its delay is
    // over, until the answer changes or the session ends.
    for (auto left = timeLeft(); left > 0ms || Answer("HeldCall") == szOperation; left = timeLeft()) {
        // Fails without asking Admits, so no refusal is used up and no error is set here.
        if (SessionThread::HasEnded())
            return false;
        // Short sleeps let the end of a session be noticed within about 5 milliseconds. The lower
        // bound is needed for a held call, whose time left may be zero or negative.
        std::this_thread::sleep_for(std::clamp<Clock::duration>(left, 1ms, 5ms));
    }
    return m_p->Admits(szOperation, strSubject);
}

bool Site::Tell(const char* szOperation, const std::string& strSubject, const std::string& strArguments)
{
    m_p->journal.Append({QThread::currentThread() == thread(), szOperation, strSubject, strArguments});
    if (const auto delay = m_p->DelayOf(szOperation, strSubject); delay > 0ms) {
        // Read before the lock, as BusyUntil takes the same mutex. Delays add up: two calls of 100
        // milliseconds in a row keep the subject busy for 200.
        const Clock::time_point free = m_p->BusyUntil(strSubject);
        const std::lock_guard lock(m_p->mutex);
        m_p->busyUntil[strSubject] = free + delay;
    }
    return m_p->Admits(szOperation, strSubject);
}

void Site::Refuse(const std::string& strOperation, const std::string& strSubject, int iModule, int iCode,
                  int iTimes)
{
    const std::lock_guard lock(m_p->mutex);
    // Added at the end, so it takes effect after older refusals that match the same call.
    m_p->refusals.push_back({strOperation, strSubject, iModule, iCode, iTimes, 0});
}

void Site::Accept(const std::string& strOperation, const std::string& strSubject)
{
    const std::lock_guard lock(m_p->mutex);
    std::erase_if(m_p->refusals, [&](const Script& each) { return each.IsFor(strOperation, strSubject); });
}

void Site::Delay(const std::string& strOperation, const std::string& strSubject, int iMilliseconds)
{
    const std::lock_guard lock(m_p->mutex);
    // Replaces an earlier delay with the same names. A time of 0 thus only removes it.
    std::erase_if(m_p->delays, [&](const Script& each) { return each.IsFor(strOperation, strSubject); });
    if (iMilliseconds > 0)
        m_p->delays.push_back({strOperation, strSubject, 0, 0, 0, iMilliseconds});
}

std::vector<JournalLine> Site::Journal() const
{
    return m_p->journal.Entries();
}

int Site::CountCalls(const std::string& strOperation, const std::string& strSubject) const
{
    const std::vector<JournalLine> lines = Journal();
    return static_cast<int>(std::count_if(lines.begin(), lines.end(), [&](const JournalLine& line) {
        // An empty subject counts the operation on all subjects.
        return line.strOperation == strOperation && (strSubject.empty() || line.strSubject == strSubject);
    }));
}

void Site::ClearJournal()
{
    m_p->journal.Clear();
}

bool Site::WaitFor(const std::string& strOperation, const std::string& strSubject, int iMilliseconds)
{
    QElapsedTimer timer;
    timer.start();
    // Calls already in the journal count as well, so it must be cleared first when a new one is
    // awaited. The journal is looked at before the time, so a call already made is found even with
    // a limit of 0.
    while (CountCalls(strOperation, strSubject) == 0) {
        if (timer.elapsed() > iMilliseconds)
            return false;
        // Handles events while waiting, so that work queued on this thread can make the awaited
        // call.
        QCoreApplication::processEvents(QEventLoop::AllEvents, 10);
        QThread::msleep(1);
    }
    return true;
}

void Site::SetAnswer(const std::string& strName, const std::string& strValue)
{
    const std::lock_guard lock(m_p->mutex);
    // Setting a name again replaces the value but keeps the note that it was read.
    AnswerText& answer = m_p->answers[strName];
    answer.strValue = strValue;
    answer.bScripted = true;
}

void Site::Keep(const std::string& strName, const std::string& strValue)
{
    const std::lock_guard lock(m_p->mutex);
    // Overwrites a scripted value too, but leaves its mark as scripted unchanged.
    m_p->answers[strName].strValue = strValue;
}

std::string Site::Answer(const std::string& strName, const std::string& strDefault) const
{
    const std::lock_guard lock(m_p->mutex);
    const auto answer = m_p->answers.find(strName);
    if (answer == m_p->answers.end())
        return strDefault;
    // Noted so that Unmet reports only answers nobody asked for. An unknown name gives the default
    // and leaves no trace.
    answer->second.bRead = true;
    return answer->second.strValue;
}

void Site::Forbid(int iKind, int iRight, const std::string& strId, bool bForbidden)
{
    const std::lock_guard lock(m_p->mutex);
    // Only the forbidden rights are stored, so whatever is not in the set is allowed.
    if (bForbidden)
        m_p->forbidden.emplace(iKind, iRight, strId);
    else
        m_p->forbidden.erase({iKind, iRight, strId});
}

bool Site::IsAllowed(int iKind, int iRight, const std::string& strId) const
{
    const std::lock_guard lock(m_p->mutex);
    return !m_p->forbidden.contains({iKind, iRight, strId});
}

void Site::SetErrorText(int iModule, int iCode, const std::string& strText)
{
    const std::lock_guard lock(m_p->mutex);
    m_p->errorTexts[{iModule, iCode}] = strText;
}

std::string Site::ErrorText(int iModule, int iCode) const
{
    const std::lock_guard lock(m_p->mutex);
    const auto text = m_p->errorTexts.find({iModule, iCode});
    // Without a text of its own, module 3 and code 17 give "Error 3-17".
    return text == m_p->errorTexts.end() ? "Error " + std::to_string(iModule) + "-" + std::to_string(iCode)
                                         : text->second;
}

void Site::Notify(const std::string& strCameraGuid, const Notification& notification)
{
    // Called through a copy with the mutex released, so the sink may call the site or be replaced
    // meanwhile. Without a sink the notification is dropped.
    NotificationSink sink;
    {
        const std::lock_guard lock(m_p->mutex);
        sink = m_p->sink;
    }
    if (sink)
        sink(strCameraGuid, notification);
}

void Site::SetNotificationSink(NotificationSink sink)
{
    const std::lock_guard lock(m_p->mutex);
    m_p->sink = std::move(sink);
}

} // namespace host
