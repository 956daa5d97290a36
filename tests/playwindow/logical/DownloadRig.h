/*
 * Orders downloads for a test and collects what becomes of them. Orders and commands go down
 * through Downloads(); reports come back by a queued signal to Hear, which sorts them into ids,
 * latest states and stories. Nothing is recorded until the event loop runs, which is why NewGuid
 * and the destructor process events first. Site, notices, logs and settings belong to the process,
 * so two Rigs must not live at the same time.
 */
#pragma once
// What the tests and measurements of downloads share: the demonstration site without its pace, a download
// folder of their own, and a download centre that remembers all reports.

#include "playwindow/PlayWindowEntry.h"
#include "playwindow/logical/DownloadInterface.h"
#include "site/DemoSite.h"
#include "site/Elements.h"
#include "site/transfer/DeviceServer.h"
#include "tests/support/Host.h"

#include <Avlume/Files.h>
#include <Viewdex/DownloadComm.h>
#include <agorant/LocalData.h>
#include <hubcore/GroupManager.h>

#include <QtCore/QCoreApplication>
#include <QtCore/QDir>
#include <QtCore/QTemporaryDir>

namespace download {

using namespace KestroPlayWindow;

inline DownloadInterface& Downloads()
{
    return DownloadInterface::Instance();
}

// Gives null when the id is unknown or belongs to another kind of element. The pointer owns
// nothing, so ask again after the site has changed.
template <class TElement = kestro::ICamera>
const TElement* Element(const std::string& strGuid)
{
    return dynamic_cast<const TElement*>(host::Elements::Instance().Find(strGuid).get());
}

class Rig : public QObject
{
public:
    Rig()
    {
        host::BuildDemoSite();
        Site().SetAnswer("DownloadPace", "");
        Notices().ClearNotices();
        Viewdex::CLocalLogManager::Instance().ClearLogs();
        Configure(m_folder.filePath("new/"), 0);
        // The play window keeps working with these two members; the destructor's body detaches it
        // before they are destroyed.
        InitPlayWindow(&m_groups, &m_localData);
        Avlume::UseLocalData(&m_localData);
        KestroGUIToolkit::CObjectSingleton<Viewdex::CPermissionManager>::CreateInstance();
        KestroGUIToolkit::CObjectSingleton<Viewdex::CSystemStatusMonitor>::CreateInstance();
        // Queued, so Hear runs in the Rig's thread whichever thread reports, and the maps need no
        // lock.
        connect(&Viewdex::DownloadComm::Instance(), &Viewdex::DownloadComm::SignalProgress, this, &Rig::Hear,
                Qt::QueuedConnection);
    }

    ~Rig() override
    {
        // Stops first, then waits, then delivers the last reports, so that the ids of late
        // downloads are known before the deletion.
        Downloads().StopAllTasks();
        Downloads().AwaitStops();
        QCoreApplication::processEvents();
        // Walks over a copy, so that a report that arrives during a command cannot change the list
        // under the loop.
        for (const std::string& strGuid : std::vector(m_vecGuids))
            Command(strGuid, "delete");
        QCoreApplication::processEvents();
        Avlume::UseLocalData(nullptr);
        UninitPlayWindow();
    }

    static void Configure(const QString& strFolder, int iFileFormat)
    {
        // Changes two settings and keeps the rest. The callers end the folder with a slash.
        agorant::VideoSettings settings = agorant::CLocalDataManagerDelegate::GetSettings();
        settings.strDownloadFolder = strFolder.toStdString();
        settings.iRecordFileFormat = iFileFormat;
        agorant::CLocalDataManagerDelegate::SetSettings(settings);
    }

    // Both give the new download's id, or nothing when it was refused.
    std::string Add(const std::string& strCamera, int iSeconds = 2, const std::string& strName = {})
    {
        Downloads().addDownloadTask(Element(strCamera), m_tBegin, m_tBegin + iSeconds, "test", strName,
                                    nullptr, true, {});
        return NewGuid();
    }
    std::string AddFromDevice(const std::string& strCamera, const std::string& strName = "film.mp4",
                              const RecordDownloadTaskOtherParam& other = {}, const std::string& strTail = {})
    {
        Downloads().addDownlaodRecordTask(Element(strCamera), Stream(strCamera) + strTail, m_tBegin,
                                          m_tBegin + 2, strName, "test", true, 0, other);
        return NewGuid();
    }
    std::string Stream(const std::string& strCamera) const
    {
        // The host is wrong on purpose: a download can succeed only if the device's own address
        // takes its place.
        return host::StreamAddressOf("elsewhere", Element(strCamera)->GetChannelNo(), m_tBegin, m_tBegin + 2);
    }
    std::string NewGuid()
    {
        QCoreApplication::processEvents();
        // With 2 ids known and 3 in the list, exchange gives 2, stores 3, and the last id is
        // returned. If several are new, the earlier ones count as known from then on.
        return std::exchange(m_uKnown, m_vecGuids.size()) < m_vecGuids.size() ? m_vecGuids.back() : "";
    }

    static void Command(const std::string& strGuid, const std::string& strCommand)
    {
        protocol::OperateDownloadRequestData request;
        protocol::Operation& operation = request.operationList.emplace_back();
        operation.strGuid = strGuid;
        operation.strOperationType = strCommand;
        Downloads().onDownloadOperate(request);
    }

    QString Story(const std::string& strGuid) { return m_mapStories[strGuid].join(' '); } // all but "update"
    QDir Folder() const { return m_folder.filePath("new"); }
    // Hidden files count, because a name such as .._a.mp4 begins with a dot. A folder that does
    // not exist yet gives an empty list.
    QStringList Files() const { return Folder().entryList(QDir::Files | QDir::Hidden); }

    static QString NoticeTexts()
    {
        QStringList lstTexts;
        for (const Viewdex::Notice& notice : Notices().Notices())
            lstTexts << notice.strText + notice.strPath;
        return lstTexts.join('\n');
    }

    // Far enough back that even a span of 40 seconds has ended by now.
    const std::time_t m_tBegin = std::time(nullptr) - 100;
    std::vector<std::string> m_vecGuids;
    std::map<std::string, protocol::ProgressD> m_mapLast;
    protocol::ShowDownloadProgressRequestData m_lastPeriodic;

private:
    void Hear(const protocol::ShowDownloadProgressRequestData& message)
    {
        // A negative number marks a report that is not one of the periodic ones.
        if (message.WaitDownloadNum >= 0)
            m_lastPeriodic = message;
        for (const protocol::ProgressD& item : message.progressDList) {
            m_mapLast[item.guid] = item;
            if (item.updateType == "add")
                m_vecGuids.push_back(item.guid);
            // How many updates arrive depends on timing, so they would make a story impossible to
            // compare.
            if (item.updateType != "update")
                m_mapStories[item.guid] << QString::fromStdString(item.updateType);
        }
    }

    QTemporaryDir m_folder;
    hubcore::CGroupManagerDeletage m_groups;
    agorant::CLocalDataManagerDelegate m_localData;
    std::map<std::string, QStringList> m_mapStories;
    std::size_t m_uKnown = 0;
};

} // namespace download
