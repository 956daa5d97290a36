/*
 * Checks that settings and the index of local files are shared by every delegate object, and that
 * observers are told of changes. The test object itself is the observer and writes down each call
 * as a word and the type of the change, so one list shows both what was heard and in which order.
 * It signs off again before the end.
 */
#include "support/TestMain.h"

#include <agorant/agorant.h>

using agorant::CLocalDataManagerDelegate;

class LocalDataTest : public QObject, kestro::IVideoSystemConfigObserver, kestro::IToolbarConfigObserver
{
    Q_OBJECT

private slots:
    void observersHearWhatChanged()
    {
        CLocalDataManagerDelegate data, other;
        data.GetVideoSystemConfig()->AddObserver(this);
        data.GetToolbarConfig()->AddObserver(this);

        auto settings = CLocalDataManagerDelegate::GetSettings();
        settings.strCaptureFolder = "/captures/";
        CLocalDataManagerDelegate::SetSettings(settings);
        // A new capture folder calls no observer, though another delegate already reads the new
        // value.
        QVERIFY(m_lstHeard.isEmpty());
        QCOMPARE(other.GetVideoSystemConfig()->GetCaptureFolder(), std::string("/captures/"));

        settings.bToolBarEnabled = false;
        CLocalDataManagerDelegate::SetSettings(settings);
        other.updateVideoConfig();
        kestro::ToolbarStruct toolbar;
        toolbar.abShow[0] = true;
        CLocalDataManagerDelegate::SetToolbar(toolbar);
        // The entries follow the three calls: switching the toolbar off gives video 1,
        // updateVideoConfig gives video 0 and SetToolbar gives toolbar 0. The second call went
        // through the other delegate and still reached observers added through the first.
        QCOMPARE(m_lstHeard, (QStringList{"video 1", "video 0", "toolbar 0"}));
        QVERIFY(other.GetToolbarConfig()->GetToolbar()->abShow[0]);

        data.GetVideoSystemConfig()->RemoveObserver(this);
        data.GetToolbarConfig()->RemoveObserver(this);
        // With both observers removed, this update must leave the list at three entries.
        data.updateVideoConfig();
        QCOMPARE(m_lstHeard.size(), 3);
    }

    void indexFindsFilesByPath()
    {
        CLocalDataManagerDelegate data;
        kestro::ILocalFile* pFiles = data.GetLocalFile();
        QVERIFY(!pFiles->AddPictureFile("cam", {}, "a.jpg", "/p/a.jpg", 100).empty());
        pFiles->AddRecordFile("cam", {}, "b.mp4", "/p/b.mp4", "/p/b.jpg", 300, 200, 290);
        kestro::PictureFileInfo info;
        // A fresh delegate is asked, so the answer must come from the shared index. For an unknown
        // path the call returns false and the time reads -1.
        QVERIFY(!CLocalDataManagerDelegate().GetLocalFile()->GetPictureInfo("/p/c.jpg", info));
        QCOMPARE(info.tTime, std::time_t(-1));
        QVERIFY(CLocalDataManagerDelegate().GetLocalFile()->GetPictureInfo("/p/a.jpg", info));
        QCOMPARE(info.tTime, std::time_t(100));
        // The picture that belongs to a recording is found like any other, and its time is the
        // start of the recording, 200, not the 300 passed before it.
        QVERIFY(pFiles->GetPictureInfo("/p/b.jpg", info));
        QCOMPARE(info.tTime, std::time_t(200));
        QCOMPARE(CLocalDataManagerDelegate::GetRecordedSpan("/p/b.mp4"), std::make_pair(200L, 290L));
    }

private:
    void UpdateVideoSystemConfig(const kestro::ConfigChange* pChange) override
    {
        m_lstHeard << QString("video %1").arg(pChange->iType);
    }
    void UpdateToolbarConfig(const kestro::ConfigChange* pChange) override
    {
        m_lstHeard << QString("toolbar %1").arg(pChange->iType);
    }

    QStringList m_lstHeard;
};

TEST_MAIN(LocalDataTest)
#include "LocalDataTest.moc"
