#pragma once
// What the tests of PTZ share: two domes on one device, panels over them, and what reached the cameras.

#define QTEST_QPA_MOUSE_HANDLING // through the window system, as from a hand: then the button counts as held

#include "playwindow/common/DeviceLine.h"
#include "playwindow/ui/PTZ/PTZCloud.h"
#include "playwindow/ui/PTZ/PTZCommands.h"
#include "playwindow/ui/PTZ/PTZControlWnd.h"
#include "site/PtzUnit.h"
#include "support/Host.h"
#include "support/TestMain.h"

#include <KestroGUIToolkit/Tables.h>
#include <Traitbook/Abilities.h>

#include <QtWidgets/QTabWidget>

#include <functional>
#include <map>
#include <set>

namespace ptz {

inline QStringList NoticeTexts()
{
    QStringList listTexts;
    for (const Viewdex::Notice& notice : Notices().Notices())
        listTexts << notice.strText;
    return listTexts;
}

// The site's domes "cam-1" and "cam-2"; a change to their device's record makes other kinds of them.
inline void BuildSite(const std::function<void(host::Device&)>& change = [](host::Device&) {})
{
    Site().Reset();
    // A former test's stops would reach this one's cameras, also the one that is under way.
    KestroPlayWindow::CDeviceLine::Finish(std::chrono::milliseconds(testsupport::PatienceMs));
    Site().ClearJournal();
    Site().AddArea({"area", "Area"});
    host::Device device;
    device.strGuid = "device";
    device.data.strDeviceName = "Domes";
    device.data.strSerialNumber = "SN";
    device.data.iAccessMode = 0;
    change(device);
    Site().AddDevice(device);
    for (const int iChannel : {1, 2}) {
        host::Camera camera;
        camera.strGuid = "cam-" + std::to_string(iChannel);
        camera.strName = "Dome " + std::to_string(iChannel);
        camera.strAreaId = "area";
        camera.strDeviceGuid = "device";
        camera.iChannel = iChannel;
        camera.bPtz = true;
        Site().AddCamera(camera);
    }
    Notices().ClearNotices();
    Viewdex::CLocalLogManager::Instance().ClearLogs();
}

// Until every camera has answered all that it was told or asked.
inline void Settle()
{
    QVERIFY(testsupport::Eventually([] { return KestroPlayWindow::CDeviceLine::AreQuiet(); }));
    QCoreApplication::processEvents(); // what the last answer has said
}

// "up 4", "up ends", "go to preset 33".
inline QString InWords(const std::string& strOperation, const QStringList& arguments)
{
    using namespace KestroPlayWindow;
    static const std::map<int, QString> words{
        {PTZ_LIGHT, "light"},
        {PTZ_WIPER, "wiper"},
        {PTZ_SET_PRESET, "set preset"},
        {PTZ_CLEAR_PRESET, "clear preset"},
        {PTZ_ZOOM_IN, "zoom in"},
        {PTZ_ZOOM_OUT, "zoom out"},
        {PTZ_FOCUS_NEAR, "focus near"},
        {PTZ_FOCUS_FAR, "focus far"},
        {PTZ_IRIS_OPEN, "iris open"},
        {PTZ_IRIS_CLOSE, "iris close"},
        {PTZ_UP, "up"},
        {PTZ_DOWN, "down"},
        {PTZ_LEFT, "left"},
        {PTZ_RIGHT, "right"},
        {PTZ_UP_LEFT, "up left"},
        {PTZ_UP_RIGHT, "up right"},
        {PTZ_DOWN_LEFT, "down left"},
        {PTZ_DOWN_RIGHT, "down right"},
        {PTZ_AUTO_SCAN, "scan"},
        {PTZ_SET_PATROL_POINT, "set point of patrol"},
        {PTZ_DELETE_PATROL_POINT, "delete point of patrol"},
        {PTZ_RECORD_PATTERN, "record pattern"},
        {PTZ_STOP_RECORDING, "stop recording"},
        {PTZ_PLAY_PATTERN, "play pattern"},
        {PTZ_RUN_PATROL, "run patrol"},
        {PTZ_STOP_PATROL, "stop patrol"},
        {PTZ_GO_TO_PRESET, "go to preset"},
        {PTZ_STOP_PATTERN, "stop pattern"},
        {PTZ_DELETE_PATTERN, "delete pattern"},
        {PTZ_DELETE_ALL_PATTERNS, "delete patterns"},
        {PTZ_MENU, "menu"},
    };
    const QString strCommand = words.at(arguments[0].toInt());
    if (strOperation != "Control")
        return strCommand + " " + arguments[1];
    const bool bStop = arguments[1] == "1";
    return strCommand + " " + (bStop ? "ends" : arguments[2]);
}

// The arguments of each such call to a camera, in order; commands in words.
inline QStringList Calls(const std::string& strOperation, const std::string& strCamera = "cam-1")
{
    Settle();
    const bool bCommand = std::set<std::string>{"Control", "Preset", "Cruise", "TrackEx"}.count(strOperation);
    QStringList listCalls;
    for (const host::JournalLine& line : Site().Journal()) {
        if (line.strOperation != strOperation || line.strSubject != strCamera)
            continue;
        const QString strArguments = QString::fromStdString(line.strArguments);
        listCalls << (bCommand ? InWords(strOperation, strArguments.split(',')) : strArguments);
    }
    return listCalls;
}

class Panel : public CPTZControlWnd
{
public:
    explicit Panel(const std::string& strCamera = "cam-1") : CPTZControlWnd(nullptr, false, false, true)
    {
        resize(300, 860);
        ShowFullView(true);
        show();
        Select(strCamera);
    }

    void Select(const std::string& strCamera)
    {
        SetCamera(Site().FindCamera(strCamera).get(), {});
        SetContentEnabled(GetPTZControl()->GetCamera() != nullptr);
        Settle();
    }

    void Settle()
    {
        ptz::Settle();
        QVERIFY(isEnabled());
    }

    template <class Widget = QWidget>
    Widget* Child(const char* szName)
    {
        return findChild<Widget*>(szName);
    }

    void Click(const char* szButton) { QTest::mouseClick(Child(szButton), Qt::LeftButton); }
    void OpenTab(const char* szPage)
    {
        Child<QTabWidget>("m_pTabWidget")->setCurrentWidget(Child(szPage));
        Settle();
    }

    QAbstractItemModel& Rows(const char* szList) { return *Child<QTreeView>(szList)->model(); }
    QString Text(const char* szList, int iRow, int iColumn)
    {
        return Rows(szList).index(iRow, iColumn).data().toString();
    }
    // How many icons the row offers.
    int Icons(const char* szList, int iRow)
    {
        int iIcons = 0;
        for (const int iRole :
             {KestroGUIToolkit::RoleIcon1, KestroGUIToolkit::RoleIcon2, KestroGUIToolkit::RoleIcon3})
            iIcons += !Rows(szList).index(iRow, 2).data(iRole).value<QPixmap>().isNull();
        return iIcons;
    }

    enum Icon { CallIcon, EditIcon, ClearIcon }; // from left to right
    void ClickIcon(const char* szList, int iRow, Icon enIcon)
    {
        auto* pList = Child<QTreeView>(szList);
        const QModelIndex miCell = Rows(szList).index(iRow, 2);
        pList->scrollTo(miCell);
        const QRect rcCell = pList->visualRect(miCell);
        QTest::mouseClick(pList->viewport(), Qt::LeftButton, {},
                          QPoint(rcCell.left() + 16 + 26 * enIcon, rcCell.center().y()));
    }

    // The direction pad takes the mouse through the view above it.
    QWidget* Pad() { return findChild<QGraphicsView*>()->viewport(); }
};

} // namespace ptz
