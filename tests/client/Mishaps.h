#pragma once
// What goes wrong on a site in a night. Each mishap is put right again after some others have come.

#include "Dice.h"
#include "site/Elements.h"
#include "site/Errors.h"
#include "support/Host.h"
#include "support/SmallDisk.h"

#include <deque>
#include <optional>

class Mishaps
{
public:
    explicit Mishaps(quint32 uSeed) : m_dice(uSeed) {}

    // Of the site's few domes a guard would hardly ever steer one.
    void MakeCamerasTurn()
    {
        for (host::Camera camera : Site().Cameras()) {
            camera.bPtz |= camera.picture == host::PictureKind::Plain && !m_dice.OneIn(4);
            Remove(camera);
        }
        RepairAll();
    }

    // Says what has happened.
    std::string Next()
    {
        while (std::ssize(m_repairs) > m_dice.Below(MOST_AT_ONCE))
            Repair();
        const host::Camera camera = AnyCamera();
        switch (m_dice.Below(10)) {
        case 0:
        case 1:
            return CutPower(camera.strDeviceGuid);
        case 2:
        case 3:
            return Remove(camera);
        case 4:
        case 5:
            return WithdrawRights(camera);
        case 6:
            return SlowDown(camera.strDeviceGuid);
        case 7:
        case 8:
            return RefuseSteering();
        default:
            return FillDisk();
        }
    }

    void RepairAll()
    {
        while (!m_repairs.empty())
            Repair();
    }

private:
    static constexpr int MOST_AT_ONCE = 4;

    void Repair()
    {
        m_repairs.front()();
        m_repairs.pop_front();
    }

    // Mostly one that has just been worked with: there it hurts.
    host::Camera AnyCamera()
    {
        const std::vector<host::JournalLine> journal = Site().Journal();
        host::Camera camera = m_dice.OneOf(Site().Cameras());
        for (auto it = journal.rbegin(); it != journal.rend() && !m_dice.OneIn(50); ++it) {
            if (Site().GetCamera(it->strSubject, camera) && m_dice.OneIn(4))
                break;
        }
        return camera;
    }

    std::string CutPower(const std::string& strDeviceGuid)
    {
        Site().SetDeviceOnline(strDeviceGuid, false);
        m_repairs.push_back([=] { Site().SetDeviceOnline(strDeviceGuid, true); });
        return strDeviceGuid + " goes offline";
    }

    // Every call to one of the device's cameras takes long.
    std::string SlowDown(const std::string& strDeviceGuid)
    {
        const auto delay = [strDeviceGuid](int iMilliseconds) {
            for (const host::Camera& camera : Site().MountedCameras()) {
                if (camera.strDeviceGuid == strDeviceGuid)
                    Site().Delay("", camera.strGuid, iMilliseconds);
            }
        };
        delay(300 + m_dice.Below(700));
        m_repairs.push_back([=] { delay(0); });
        return strDeviceGuid + " becomes slow";
    }

    // The starts and stops of a motion; a few times, so that whoever tries again gets through.
    std::string RefuseSteering()
    {
        std::vector<host::Camera> cameras = Site().MountedCameras();
        std::erase_if(cameras, [](const host::Camera& camera) { return !camera.bPtz; });
        const std::string strGuid = m_dice.OneOf(cameras).strGuid;
        const auto [iModule, iCode] = host::PlayerBusy;
        Site().Refuse("Control", strGuid, iModule, iCode, 1 + m_dice.Below(4));
        m_repairs.push_back([=] { Site().Accept("Control", strGuid); });
        return strGuid + " refuses to be steered";
    }

    // Its microphones and tasks go with it, and come back with it.
    std::string Remove(const host::Camera& camera)
    {
        host::Elements& elements = host::Elements::Instance();
        m_repairs.push_back([=] { Site().AddCamera(camera); });
        for (const auto& pElement : elements.All()) {
            const std::string strGuid = pElement->GetGuid(), strName = pElement->GetDisplayName();
            if (elements.CameraOf(strGuid) != camera.strGuid)
                continue;
            m_repairs.back() = [=, &elements, before = m_repairs.back(), iType = pElement->GetElementType()] {
                before();
                if (iType == kestro::ELEMENT_AUDIO_INPUT)
                    elements.Add(host::AudioInput{strGuid, strName, camera.strGuid});
                else if (iType == kestro::ELEMENT_TASK)
                    elements.Add(host::Task{strGuid, strName, camera.strGuid});
            };
        }
        Site().RemoveCamera(camera.strGuid);
        return camera.strGuid + " is removed";
    }

    std::string WithdrawRights(const host::Camera& camera)
    {
        const auto forbid = [camera, iRights = m_dice.Below(2 << Rights::AlarmOutput)](bool bForbidden) {
            for (int iRight = Rights::LiveView; iRight <= Rights::AlarmOutput; ++iRight) {
                for (const std::string& strGuid : {camera.strGuid, camera.strDeviceGuid})
                    ForbidCamera(iRight, strGuid, bForbidden && (iRights >> iRight & 1));
            }
        };
        forbid(true);
        m_repairs.push_back([=] { forbid(false); });
        return "rights for " + camera.strGuid + " are withdrawn";
    }

    // Half of the time writing fails before the client has been warned.
    std::string FillDisk()
    {
        const auto warn = [](const char* szAnswer) {
            Site().SetAnswer("RecordSpace", szAnswer);
            Site().SetAnswer("SnapshotSpace", szAnswer);
        };
        m_disk.emplace(20'000 + m_dice.Below(200'000));
        warn(m_dice.OneIn(2) ? "full" : "");
        m_repairs.push_back([=, this] {
            m_disk.reset();
            warn("");
        });
        return "the disk runs full";
    }

    Dice m_dice;
    std::deque<std::function<void()>> m_repairs;
    std::optional<SmallDisk> m_disk;
};
