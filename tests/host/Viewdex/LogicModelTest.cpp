/*
 * Checks a tree of areas with their cameras below them, built from a site that init fills anew for
 * each test. A model reads the site when it is made and afterwards follows its changes without
 * being asked, so a test alters the site and then looks at rows, lookups and signals. The numbers
 * given to data() are the model's roles, compared here as plain values.
 */
#include "support/TestMain.h"

#include "site/Site.h"

#include <Viewdex/Viewdex.h>
#include <hubcore/hubcore.h>

using Viewdex::CLogicModel;

class LogicModelTest : public QObject
{
    Q_OBJECT

private slots:
    void init()
    {
        auto& site = host::Site::Instance();
        site.Reset();
        site.AddArea({"north", "North"});
        site.AddArea({"south", "South"});
        // Each area gets one camera and each camera its own device. The tests count on north being
        // row 0 and south row 1.
        AddCamera("gate", "north", "dev-1");
        AddCamera("yard", "south", "dev-2");
    }

    void listsWhatIsFlagged()
    {
        CLogicModel model(Nodes(), Groups(), nullptr);
        QCOMPARE(model.rowCount(), 2);
        const QModelIndex area = model.index(0, 0);
        QCOMPARE(area.data().toString(), QString("North"));
        // Role 657 tells the rows apart: 1 for an area, 2 for a camera.
        QCOMPARE(area.data(657).toInt(), 1);
        QCOMPARE(area.data(659).toString(), QString("north"));
        const QModelIndex camera = model.index(0, 0, area);
        QCOMPARE(camera.data(657).toInt(), 2);
        QCOMPARE(camera.data(662).toString(), QString("gate"));
        QCOMPARE(camera.data(667).toString(), QString("gate"));
        QCOMPARE(camera.data(706).toString(), QString("dev-1"));
        QCOMPARE(camera.data(707).toString(), QString("dev-1 device"));

        // With only bAreas set, the area is listed but has no rows below it, although the site has
        // a camera there.
        Viewdex::LogicNodeParam areasOnly;
        areasOnly.bAreas = true;
        CLogicModel areas(areasOnly, Groups(), nullptr);
        QCOMPARE(areas.rowCount(areas.index(0, 0)), 0);
    }

    void findsElements()
    {
        CLogicModel model(Nodes(), Groups(), nullptr);
        QCOMPARE(model.FindElementByElementID("yard")->GetGuid(), std::string("yard"));
        QVERIFY(!model.FindElementByElementID("nobody"));
        QVERIFY(!model.FindElementByElementID(""));
        // The index belongs to an area, which is not an element, so the result is null just as for
        // an unknown id.
        QVERIFY(!model.FindElementByElementIndex(model.index(0, 0)));
        QCOMPARE(model.GetAllAreaModels().size(), std::size_t(2));
        Viewdex::CAreaModel* pNorth = model.FindAreaModelByAreaID("north");
        QCOMPARE(pNorth->GetAllElements().size(), std::size_t(1));
        QVERIFY(pNorth->GetElementIndexByElementID("gate").isValid());
        // An area model knows only its own cameras: yard exists, but in south.
        QVERIFY(!pNorth->GetElementIndexByElementID("yard").isValid());
        QVERIFY(!model.FindAreaModelByAreaID("west"));
    }

    void followsTheSiteByRows()
    {
        CLogicModel model(Nodes(), Groups(), nullptr);
        // Stays at 0 to the end, which proves that changes arrive as single rows. A reset would
        // make a view lose its selection and its open branches.
        QSignalSpy resets(&model, &QAbstractItemModel::modelReset);
        AddCamera("hall", "south", "dev-2");
        QCOMPARE(model.rowCount(model.index(1, 0)), 2);

        std::vector<std::string> vecLeaving;
        // The signal comes while the rows still exist, so their elements must still be found here.
        // With a valid parent the row is a camera. Without one it is an area, and its first camera
        // is taken instead.
        connect(&model, &QAbstractItemModel::rowsAboutToBeRemoved,
                [&](const QModelIndex& parent, int iFirst) {
                    const QModelIndex row = model.index(iFirst, 0, parent);
                    const QModelIndex camera = parent.isValid() ? row : model.index(0, 0, row);
                    if (auto* pElement = model.FindElementByElementIndex(camera))
                        vecLeaving.push_back(pElement->GetDisplayName());
                });
        host::Site::Instance().RemoveCamera("yard");
        host::Site::Instance().RemoveArea("north");
        // yard leaves by itself, gate together with its area north. Both could still be asked for
        // their names.
        QCOMPARE(vecLeaving, (std::vector<std::string>{"yard camera", "gate camera"}));
        QCOMPARE(model.rowCount(), 1);
        // South has moved up to row 0 and keeps hall alone.
        QCOMPARE(model.rowCount(model.index(0, 0)), 1);
        QVERIFY(!model.FindAreaModelByAreaID("north"));
        QVERIFY(!model.GetElementIndexByElementID("gate").isValid());
        QCOMPARE(model.GetElementIndexByElementID("hall").data().toString(), QString("hall camera"));
        QCOMPARE(resets.count(), 0);
    }

private:
    static void AddCamera(const std::string& strGuid, const std::string& strArea,
                          const std::string& strDevice)
    {
        host::Device device;
        // Adds the device only if the site does not know it yet, so that hall can share dev-2 with
        // yard. For dev-1 the name becomes "dev-1 device", which listsWhatIsFlagged expects.
        if (!host::Site::Instance().GetDevice(strDevice, device)) {
            device.strGuid = strDevice;
            device.data.strDeviceName = strDevice + " device";
            host::Site::Instance().AddDevice(device);
        }
        host::Camera camera;
        camera.strGuid = strGuid;
        camera.strName = strGuid + " camera";
        camera.strAreaId = strArea;
        camera.strDeviceGuid = strDevice;
        host::Site::Instance().AddCamera(camera);
    }

    static Viewdex::LogicNodeParam Nodes()
    {
        Viewdex::LogicNodeParam nodes;
        nodes.bAreas = true;
        nodes.bCameras = true;
        return nodes;
    }

    static std::shared_ptr<kestro::IGroupManager> Groups()
    {
        return std::make_shared<hubcore::CGroupManagerDeletage>();
    }
};

TEST_MAIN(LogicModelTest)
#include "LogicModelTest.moc"
