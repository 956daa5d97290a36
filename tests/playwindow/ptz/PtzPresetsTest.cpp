// Presets: saved, called, renamed and cleared, on a device, in the cloud and in a fisheye view; and what bad
// names, full records and lost cameras do.

#include "PtzRig.h"
#include "playwindow/ui/PTZ/Private/PresetName.h"

#include <QtWidgets/QLineEdit>
#include <QtWidgets/QToolTip>

#include <thread>

using namespace ptz;

// Drives real PTZ panels over a simulated site and compares three views of each action: what the
// panel's lists show, what the simulated dome holds, and which calls the site's journal recorded.
// QtTest runs init() before each test and each data row, so every case starts from two freshly
// built domes; slots ending in _data fill the table for the slot of the same name. Panel selects a
// camera and waits for its answers while it is constructed, so refusals and delays meant for the
// first read must be set before that. Calls() also waits for quiet before it reads the journal.
class PtzPresetsTest : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void BringsThePictureBack();
    void ListsNothingForAFixedCamera();
    void RenamesWithoutMoving();
    void RefusesBadNames_data();
    void RefusesBadNames();
    void ReadsAndWritesFullNames();
    void HoldsNoMoreThanTheRecords();
    void KeepsSpecialPresets();
    void SurvivesALostCamera();
    void ShowsWhatTheDeviceHas();
    void WaitsForNoNames();
    void ReadsAgainWhatFailed();
    void LeavesAFisheyeListAlone();
    void DropsAnswersOfAnotherCamera();
    void KeepsNoFormerFisheyePresets();
    void ClearsWhenConfirmed();
    void ClearsOnlyWhatWasAskedAbout();
    void EndsADialogWithItsCamera_data();
    void EndsADialogWithItsCamera();
    void SavesNoViewWithoutTheRight();
    void EndsATypedName_data();
    void EndsATypedName();
    void WritesNoUnchangedName();
    void KeepsPresetsInTheCloud();
    void ShowsALostCloudPreset();
    void HandsFisheyePresetsOn();
};

namespace {

// Object name by which Child() finds the list. Column 0 is the number, 1 the name and 2 the icons.
// For a device, row r is preset r + 1, so row 8 shows "09"; a fisheye view lists its saved presets
// and then a row that adds one.
const char* const LIST = "m_pTreeViewPreset";

// Reads the record, changes it and writes it back, so fields that the callback leaves alone keep
// their values. "SN" is the serial number BuildSite gives the device. Callers do this before they
// construct the Panel that is to see the change.
void SetPresetAbility(const std::function<void(Traitbook::Preset&)>& change)
{
    Traitbook::Preset preset;
    Traitbook::PTZAbility::GetPresetAbility(preset, "SN", "", 1);
    change(preset);
    Traitbook::PTZAbility::SavePresetAbility("SN", "", 1, preset);
}

// Item views make their editors children of the viewport, so the search starts there; the result
// is null if no editor opened. Unlike ClickIcon this does not scroll, so the row must already be
// in sight.
QLineEdit* OpenNameEditor(Panel& panel, int iRow)
{
    auto* pList = panel.Child<QTreeView>(LIST);
    const QPoint ptName = pList->visualRect(panel.Rows(LIST).index(iRow, 1)).center();
    QTest::mouseClick(pList->viewport(), Qt::LeftButton, {}, ptName);
    QTest::mouseDClick(pList->viewport(), Qt::LeftButton, {}, ptName);
    return pList->viewport()->findChild<QLineEdit*>();
}

// As a user does: a double click, the new name, Return.
void Rename(Panel& panel, int iRow, const QString& strName)
{
    QLineEdit* pEditor = OpenNameEditor(panel, iRow);
    // A failure here leaves only Rename; the calling test runs on with the failure recorded.
    QVERIFY(pEditor);
    pEditor->setText(strName);
    QTest::keyClick(pEditor, Qt::Key_Return);
    // The view disposes of its editor through the event loop, so its end is polled for; only then
    // does Settle() wait for the camera's answers.
    QTRY_VERIFY(!panel.Child(LIST)->findChild<QLineEdit*>());
    panel.Settle();
}

host::View ViewOf(const std::string& strCamera = "cam-1")
{
    return Site().GetView(strCamera);
}

// Stores the preset without any panel. The index counts from 0 while the list counts from 1: index
// 4 appears as "05".
void AddPresetOfView(const std::string& strCamera, int iIndex)
{
    Livora::CFishEyePTZCtrlStream stream;
    stream.SetStream(Site().FindCamera(strCamera).get());
    stream.AddPreset({iIndex, 0, 0, 0});
}

// By the last row of an empty list.
void AddToView(Panel& panel)
{
    // With no presets the adding row is row 0. The call returns only when the dialog it opens has
    // closed, so callers must first start a timer that acts on that dialog.
    panel.onPresetTableClicked(panel.Rows(LIST).index(0, 0), KestroGUIToolkit::RoleCellButton);
}

using Ending = std::function<void(std::unique_ptr<Panel>&)>;
using Use = std::function<void(Panel&)>;

} // namespace

// QVariant needs these to carry the types through the data tables. The macro has to stand at
// global scope, hence after the unnamed namespace.
Q_DECLARE_METATYPE(Ending)
Q_DECLARE_METATYPE(Use)
Q_DECLARE_METATYPE(std::string)

void PtzPresetsTest::init()
{
    BuildSite();
}

void PtzPresetsTest::BringsThePictureBack()
{
    Panel panel;
    // One row for each number the device can hold, saved or not. An unsaved number offers one
    // icon, a saved one three.
    QCOMPARE(panel.Rows(LIST).rowCount(), 255);
    QCOMPARE(panel.Icons(LIST, 8), 1);
    Site().SetView("cam-1", {20, 5, 3});
    panel.ClickIcon(LIST, 8, Panel::EditIcon);
    panel.Settle();
    QCOMPARE(panel.Text(LIST, 8, 0), "09");
    QCOMPARE(panel.Text(LIST, 8, 1), "Preset 9");
    QCOMPARE(panel.Icons(LIST, 8), 3);

    // Turns the dome away first, else the call below would prove nothing.
    Site().SetView("cam-1", {-30, 0, 1});
    panel.ClickIcon(LIST, 8, Panel::CallIcon);
    QTRY_COMPARE(ViewOf().dPan, 20.0);
    QTRY_COMPARE(ViewOf().dZoom, 3.0);

    // Saving again keeps the name and takes the new view.
    Site().SetView("cam-1", {10, 0, 1});
    panel.ClickIcon(LIST, 8, Panel::EditIcon);
    // The dome's presets are keyed by number, so row 8 is looked up as 9.
    QCOMPARE(Site().FindPtz("cam-1")->Presets().at(9).view.dPan, 10.0);
    QCOMPARE(Site().FindPtz("cam-1")->Presets().at(9).strName, "Preset 9");
}

void PtzPresetsTest::ListsNothingForAFixedCamera()
{
    host::Camera camera;
    Site().GetCamera("cam-1", camera);
    // The copy keeps the area and device of cam-1; a new GUID and channel make it a camera of its
    // own.
    camera.strGuid = "fixed";
    camera.iChannel = 3;
    camera.bPtz = false;
    Site().AddCamera(camera);
    Panel panel;
    panel.Select("fixed");
    panel.OpenTab("m_pTabCruise");
    for (const char* const szList : {LIST, "m_pPatternView", "m_pPatrolView"})
        QCOMPARE(panel.Rows(szList).rowCount(), 0);
    panel.Select("cam-1");
    QCOMPARE(panel.Rows(LIST).rowCount(), 255);
    // Having no presets to list is no error, so nothing may be reported. Joining the texts puts
    // any notice into the failure message.
    QCOMPARE(NoticeTexts().join("|"), "");
}

void PtzPresetsTest::RenamesWithoutMoving()
{
    Site().SetView("cam-1", {20, 5, 3});
    Site().FindPtz("cam-1")->SetPreset(1, "Gate");
    // The dome now looks elsewhere. If a rename saved the position again, the pan of preset 1
    // would no longer be 20.
    Site().SetView("cam-1", {});
    for (const bool bDeviceNames : {true, false}) {
        SetPresetAbility([=](Traitbook::Preset& preset) { preset.bPresetName = bDeviceNames; });
        Panel panel;
        // A second panel on the same camera, which must show the new name without being touched.
        Panel other;
        const QString strName = bDeviceNames ? "Main gate" : "Way in";
        Rename(panel, 0, strName);
        QCOMPARE(panel.Text(LIST, 0, 1), strName);
        QCOMPARE(other.Text(LIST, 0, 1), strName);
        QCOMPARE(Site().FindPtz("cam-1")->Presets().at(1).strName, strName.toStdString());
        QCOMPARE(Site().FindPtz("cam-1")->Presets().at(1).view.dPan, 20.0);
    }
    // Names are written by SetPresetName. "Preset" covers the set, clear and go commands, and
    // neither round may have sent one.
    QVERIFY(Calls("Preset").isEmpty());

    // A number without a name may have a position on the device, which only the device knows.
    SetPresetAbility([](Traitbook::Preset& preset) { preset.bPresetName = true; });
    Panel panel;
    Rename(panel, 4, "Yard");
    QCOMPARE(panel.Icons(LIST, 4), 3);
    QVERIFY(Calls("Preset").isEmpty());
}

void PtzPresetsTest::RefusesBadNames_data()
{
    QTest::addColumn<bool>("device"); // keeps the name, else the client does
    QTest::addColumn<QString>("name");
    QTest::addColumn<QString>("error"); // its beginning
    const auto row = [](const char* szName, bool bDevice, const QString& strName, const char* szError) {
        QTest::newRow(szName) << bDevice << strName << szError;
    };
    // The returned bytes are a temporary that lives until the end of the row() call using it. That
    // is long enough, since row() copies the text into the table.
    const auto tooLong = [](int iMost) {
        return QByteArray("InvalidPresetPointNameNoMoreThan" + QByteArray::number(iMost) + "Characters");
    };
    row("longest", false, QString(64, 'x'), "");
    // 66 characters as typed, but the outer blanks do not count, which leaves the 64 allowed.
    row("blanks around", false, ' ' + QString(64, 'x') + ' ', "");
    row("too long", false, QString(65, 'x'), tooLong(64));
    row("longest on the device", true, QString(32, 'x'), "");
    row("blank after it", true, QString(32, 'x') + ' ', "");
    // 35 characters, each one byte in UTF-8, against the 32 bytes of the device's record.
    row("too long for the device", true, "Container yard north, loading bay 1", tooLong(32));
    // This letter takes two bytes in UTF-8, so 17 of them need 34 bytes. The message then names 16
    // characters, which is 32 / 2.
    row("too long in Russian", true, QString(17, QChar(0x44F)), tooLong(16));
    row("empty", true, {}, "NameCanNotBeEmpty");
    row("blanks", true, "   ", "NameCanNotBeEmpty");
    for (const char c : {'/', '\\', ':', '*', '?', '"', '<', '>', '|'})
        QTest::addRow("with %c", c) << true << QString("a%1b").arg(c)
                                    << "InvalidPresetPointNameTheInputCannotContain";
    // Matches preset 1, which RefusesBadNames saves as "Gate", once the blanks are trimmed.
    row("taken", true, " Gate ", "PresetNameAlreadyExists");
}

void PtzPresetsTest::RefusesBadNames()
{
    QFETCH(bool, device);
    QFETCH(QString, name);
    QFETCH(QString, error);
    SetPresetAbility([=](Traitbook::Preset& preset) { preset.bPresetName = device; });
    const auto pDome = Site().FindPtz("cam-1");
    pDome->SetPreset(1, "Gate");
    pDome->SetPreset(2, "Yard");
    // A tip left by an earlier row could otherwise pass for this row's error.
    QToolTip::hideText();
    Panel panel;
    Rename(panel, 1, name);
    // An empty error column marks a name that must be accepted. Both sides are trimmed, so the
    // test does not settle whether outer blanks are stored.
    if (error.isEmpty()) {
        QCOMPARE(QString::fromStdString(pDome->Presets().at(2).strName).trimmed(), name.trimmed());
        return;
    }
    QCOMPARE(pDome->Presets().at(2).strName, "Yard");
    QCOMPARE(panel.Text(LIST, 1, 1), "Yard");
    QTRY_VERIFY2(QToolTip::text().startsWith(error), qPrintable(QToolTip::text()));
}

void PtzPresetsTest::ReadsAndWritesFullNames()
{
    ARVEX_DVR_PRESET_NAME records[2];
    // The name fills its field to the last byte with no terminator. A reader that looked for one
    // beyond the field would pick up the 'y' bytes.
    std::fill(std::begin(records[0].byName), std::end(records[0].byName), 'x');
    std::fill(std::begin(records[0].byReserved), std::end(records[0].byReserved), 'y');
    QCOMPARE(KestroPlayWindow::ReadPresetName(records[0]), QString(32, 'x'));

    // 31 bytes and a character of two, four or three bytes.
    for (const char* const szLast : {"é", "😀", "门"}) {
        // The last characters would bring the text to 33, 35 and 34 bytes, past the 32 available.
        // Such a character is dropped whole, and the "e" of "end" must not slip into the byte left
        // free.
        KestroPlayWindow::WritePresetName(records[0], QString(31, 'x') + QString::fromUtf8(szLast) + "end");
        QCOMPARE(KestroPlayWindow::ReadPresetName(records[0]), QString(31, 'x'));
    }
}

void PtzPresetsTest::HoldsNoMoreThanTheRecords()
{
    for (const bool bDeviceNames : {true, false}) {
        SetPresetAbility([=](Traitbook::Preset& preset) {
            // More than the name records can hold; the list has to stop at 300 whatever the
            // ability claims.
            preset.iMaxPresetNum = 5000;
            preset.bPresetName = bDeviceNames;
        });
        Panel panel;
        QCOMPARE(panel.Rows(LIST).rowCount(), 300);
        // Row 299 is preset 300, the last one, where an error of one in the count would show.
        panel.ClickIcon(LIST, 299, Panel::EditIcon);
        panel.OpenTab("m_pTabCruise");
        QVERIFY(Site().FindPtz("cam-1")->Presets().count(300));
        QVERIFY(NoticeTexts().isEmpty());
    }
}

void PtzPresetsTest::KeepsSpecialPresets()
{
    Site().FindPtz("cam-1")->SetPreset(33, "Turn round");
    Panel panel;
    QCOMPARE(panel.Icons(LIST, 32), 1); // it can only be called
    // Row 33 is preset 34, which is unsaved and offers nothing at all. Row 31, preset 32, is an
    // ordinary unsaved number again.
    QCOMPARE(panel.Icons(LIST, 33), 0);
    QCOMPARE(panel.Icons(LIST, 31), 1);
    panel.ClickIcon(LIST, 32, Panel::CallIcon);
    QCOMPARE(Calls("Preset"), QStringList("go to preset 33"));
}

void PtzPresetsTest::SurvivesALostCamera()
{
    Site().FindPtz("cam-1")->SetPreset(1, "Gate");
    Panel panel;
    // Goes offline only after the panel has read its list, so there are rows that the failures
    // could spoil.
    Site().SetDeviceOnline("device", false);
    panel.ClickIcon(LIST, 4, Panel::EditIcon);
    Rename(panel, 0, "Yard");
    QCOMPARE(panel.Icons(LIST, 4), 1);
    QCOMPARE(panel.Text(LIST, 0, 1), "Gate");
    // One notice for the refused save and one for the refused rename.
    QCOMPARE(NoticeTexts().size(), 2);

    panel.OnUpdateTable();
    panel.Settle();
    QVERIFY(NoticeTexts().last().contains("GettingThePresetFailed"));
    // A failed repeat keeps the rows already read. In ReadsAgainWhatFailed no read has succeeded
    // yet, and the list is empty.
    QCOMPARE(panel.Text(LIST, 0, 1), "Gate");
}

// A part of what was asked for was refused.
void PtzPresetsTest::ShowsWhatTheDeviceHas()
{
    const auto pDome = Site().FindPtz("cam-1");
    pDome->SetPreset(1, "Gate");
    Panel panel;
    Panel other;
    // Saving sets the position and then writes the name. Only the name is refused, so preset 9
    // exists and both panels must show it as saved.
    Site().Refuse("SetPresetName", "cam-1", 50, 7);
    panel.ClickIcon(LIST, 8, Panel::EditIcon);
    Settle();
    QVERIFY(pDome->Presets().count(9));
    for (Panel* pEach : {&panel, &other})
        QCOMPARE(pEach->Icons(LIST, 8), 3);

    // Done on the dome itself, not through a panel. The row must end as unsaved although nothing
    // was left to clear.
    pDome->ClearPreset(1); // by another client
    Site().SetAnswer("WarningDlg", "1");
    panel.ClickIcon(LIST, 0, Panel::ClearIcon);
    Settle();
    QCOMPARE(panel.Icons(LIST, 0), 1);
}

void PtzPresetsTest::WaitsForNoNames()
{
    Panel panel;
    Panel other;
    Panel leaving;
    // Long enough for the checks before Settle() to run while the names are still being read; the
    // saved row must not wait for them.
    Site().Delay("GetPresetName", "cam-1", 300);
    panel.ClickIcon(LIST, 8, Panel::EditIcon);
    QVERIFY(!KestroPlayWindow::CDeviceLine::AreQuiet());
    QVERIFY(panel.isEnabled() && other.isEnabled()); // else a motion would end
    QCOMPARE(panel.Icons(LIST, 8), 3);
    // SetCamera() and not Select(), which would wait until the read had ended. The late answer
    // about cam-1 must not mark row 8 of cam-2 as saved.
    leaving.SetCamera(Site().FindCamera("cam-2").get(), {});
    Settle();
    QCOMPARE(other.Icons(LIST, 8), 3);
    QCOMPARE(leaving.Icons(LIST, 8), 1);
}

void PtzPresetsTest::ReadsAgainWhatFailed()
{
    // Two refusals: one for the read made while the panel is constructed, one for the first
    // RetryPresets(). The third read succeeds.
    Site().Refuse("GetPresetName", "cam-1", 50, 7, 2);
    Panel panel;
    panel.RetryPresets();
    panel.Settle();
    QCOMPARE(panel.Rows(LIST).rowCount(), 0);
    panel.OpenTab("tab_2"); // patterns need no presets
    QCOMPARE(Calls("GetPresetName").size(), 2);
    panel.OpenTab("m_pTabPreset");
    QCOMPARE(panel.Rows(LIST).rowCount(), 255);
    panel.RetryPresets();
    // Still three: after a successful read RetryPresets() asks nothing.
    QCOMPARE(Calls("GetPresetName").size(), 3);
}

void PtzPresetsTest::LeavesAFisheyeListAlone()
{
    Panel panel;
    Panel fisheye;
    // Both panels show cam-1, so the camera alone does not tell whether a change to the device's
    // presets concerns a panel.
    fisheye.SetFishEyeMode(true);
    fisheye.Settle();
    panel.ClickIcon(LIST, 0, Panel::EditIcon);
    QCOMPARE(panel.Icons(LIST, 0), 3);
    QCOMPARE(fisheye.Icons(LIST, 0), 0); // still the row that adds one
}

void PtzPresetsTest::DropsAnswersOfAnotherCamera()
{
    Site().FindPtz("cam-1")->SetPreset(1, "Gate");
    Site().FindPtz("cam-2")->SetPreset(1, "Yard");
    Panel panel;
    Site().Delay("GetPresetName", "cam-1", 60);
    panel.OnUpdateTable(); // still asks the first camera
    panel.SetCamera(Site().FindCamera("cam-2").get(), {});
    QTRY_COMPARE(panel.Text(LIST, 0, 1), "Yard");
    // Longer than the delay of 60 ms, so the answer about cam-1 has had time to arrive and
    // overwrite "Yard".
    QTest::qWait(80);
    QCOMPARE(panel.Text(LIST, 0, 1), "Yard");

    // The camera leaves the site during the read.
    Site().Delay("GetPresetName", "cam-2", 60);
    panel.OnUpdateTable();
    panel.SetCamera(nullptr, {});
    Site().RemoveCamera("cam-2");
    panel.Settle();
    QCOMPARE(panel.Rows(LIST).rowCount(), 0);
    QVERIFY(NoticeTexts().isEmpty());
}

void PtzPresetsTest::KeepsNoFormerFisheyePresets()
{
    AddPresetOfView("cam-1", 4);
    AddPresetOfView("cam-2", 7);
    Panel panel;
    panel.SetFishEyeMode(true);
    panel.OpenTab("m_pTabCruise");
    // The refusals must last until the Add button has been tried and be used up when the preset
    // tab is opened again.
    Site().Refuse("FishEyeGetAllPresets", "cam-2", 50, 7, 3);
    panel.Select("cam-2");
    // If the failed read left the former list in place, index 4 of cam-1 would still be here.
    QVERIFY(panel.GetFishEyePresets().empty()); // a patrol turns the view to them
    panel.OpenTab("m_pTabCruise");
    panel.ClickIcon("m_pPatrolView", 0, Panel::EditIcon);
    panel.Settle();
    panel.Click("m_pAddBtn");
    QCOMPARE(NoticeTexts().last(), "NoPresetPointsAreAvailable");

    panel.OpenTab("m_pTabPreset"); // each tab reads again what has failed
    QCOMPARE(panel.GetFishEyePresets().size(), size_t(1));
    QCOMPARE(panel.GetFishEyePresets().front().iIndex, 7);
}

void PtzPresetsTest::ClearsWhenConfirmed()
{
    Site().FindPtz("cam-1")->SetPreset(1, "Gate");
    Panel panel;
    Site().SetAnswer("WarningDlg", "0");
    panel.ClickIcon(LIST, 0, Panel::ClearIcon);
    QCOMPARE(panel.Icons(LIST, 0), 3);
    Site().SetAnswer("WarningDlg", "1");
    panel.ClickIcon(LIST, 0, Panel::ClearIcon);
    QCOMPARE(panel.Icons(LIST, 0), 1);
    QVERIFY(Site().FindPtz("cam-1")->Presets().empty());
    // Exactly one notice: the declined question leaves none.
    QCOMPARE(NoticeTexts(), QStringList("DeletingPresetSucceeded"));
}

void PtzPresetsTest::ClearsOnlyWhatWasAskedAbout()
{
    Site().FindPtz("cam-1")->SetPreset(1, "Gate");
    // Index 0 puts a preset in row 0 of the fisheye list as well, so the same click finds a clear
    // icon in either mode.
    AddPresetOfView("cam-1", 0);
    Panel panel;
    const auto clearWhile = [&panel](const std::function<void()>& change) {
        // Fires inside the question's own event loop, since ClickIcon does not return before the
        // dialog closes. The situation changes first, then the user agrees.
        QTimer::singleShot(0, &panel, [&] {
            auto* pQuestion = qobject_cast<QDialog*>(QApplication::activeModalWidget());
            change();
            pQuestion->accept();
        });
        panel.ClickIcon(LIST, 0, Panel::ClearIcon);
        panel.Settle();
    };
    panel.SetFishEyeMode(true);
    panel.Settle();
    clearWhile([&] { panel.SetFishEyeMode(false); }); // the row is now one of the device's
    QCOMPARE(Calls("Preset"), QStringList());
    clearWhile([] { ForbidCamera(Rights::PtzControl, "cam-1"); });
    QCOMPARE(Calls("Preset"), QStringList());
    // Proves that both questions really were asked; without them, the absence of commands would
    // mean nothing.
    QCOMPARE(Site().CountCalls("CWarningDlg"), 2);
}

void PtzPresetsTest::EndsADialogWithItsCamera_data()
{
    QTest::addColumn<bool>("fisheye");
    QTest::addColumn<Use>("open");
    QTest::addColumn<Use>("leave");
    const Use goOn = [](Panel& panel) { panel.SetCamera(Site().FindCamera("cam-2").get(), {}); };
    const Use closeView = [](Panel& panel) { panel.SetFishEyeMode(false); };
    // The Use(...) wrapping gives the value the exact type of its column, which QtTest checks; a
    // bare function or member pointer would not match.
    QTest::newRow("new preset of a view") << true << Use(AddToView) << goOn;
    QTest::newRow("new preset of a view that closes") << true << Use(AddToView) << closeView;
    QTest::newRow("new preset") << false << Use(&Panel::OnClickBtnPresetAdd) << goOn;
    QTest::newRow("one-touch park") << false << Use(&Panel::OnClickBtnLightHouse) << goOn;
}

void PtzPresetsTest::EndsADialogWithItsCamera()
{
    QFETCH(bool, fisheye);
    QFETCH(Use, open);
    QFETCH(Use, leave);
    Panel panel;
    panel.SetFishEyeMode(fisheye);
    panel.Settle();
    bool bClosed = false;
    QTimer::singleShot(0, &panel, [&] {
        QWidget* const pDialog = QApplication::activeModalWidget();
        leave(panel);
        // Noted before close(), so that only a dialog ended by leave() counts. The close() keeps a
        // failing case from staying in the dialog's loop for ever.
        bClosed = pDialog->isHidden();
        pDialog->close();
    });
    open(panel);
    QVERIFY(bClosed);
    panel.Settle();
}

void PtzPresetsTest::SavesNoViewWithoutTheRight()
{
    Panel panel;
    panel.SetFishEyeMode(true);
    panel.Settle();
    QSignalSpy spySet(&panel, &Panel::SignalSetPreset);
    QTimer::singleShot(0, &panel, [] {
        // The right goes while the dialog is open, so it has to be checked again on Return and not
        // only when the dialog opens.
        ForbidCamera(Rights::PtzControl, "cam-1");
        QWidget* const pDialog = QApplication::activeModalWidget();
        QTest::keyClick(pDialog, Qt::Key_Return);
        pDialog->close();
    });
    AddToView(panel);
    QVERIFY(spySet.isEmpty());
}

void PtzPresetsTest::EndsATypedName_data()
{
    QTest::addColumn<Ending>("ending");
    QTest::addColumn<std::string>("name"); // of the preset, afterwards
    const auto row = [](const char* szName, const std::string& strName, const Ending& ending) {
        QTest::newRow(szName) << ending << strName;
    };
    // Deleting the panel discards the text being typed; the preset stays "Gate".
    row("panel deleted", "Gate", [](auto& pPanel) { pPanel.reset(); });
    row("right withdrawn", "Gate", [](auto& pPanel) {
        ForbidCamera(Rights::PtzControl, "cam-1");
        QTest::keyClick(pPanel->focusWidget(), Qt::Key_Return);
        QTRY_COMPARE(pPanel->Text(LIST, 0, 1), "Gate");
    });
    // As when another window is clicked, which takes the keyboard only afterwards.
    row("another camera", "Yard", [](auto& pPanel) { pPanel->Select("cam-2"); });
    // Unlike deletion or a withdrawn right, losing the camera finishes the edit: "Yard" is still
    // written to cam-1.
    row("no camera", "Yard", [](auto& pPanel) { pPanel->Select(""); });
    row("fisheye view", "Yard", [](auto& pPanel) {
        // The name belongs to a device preset, so it must not go out as a fisheye preset when the
        // mode changes.
        QSignalSpy spySet(pPanel.get(), &Panel::SignalSetPreset);
        pPanel->SetFishEyeMode(true);
        pPanel->Settle();
        QVERIFY(spySet.isEmpty());
    });
}

void PtzPresetsTest::EndsATypedName()
{
    QFETCH(Ending, ending);
    QFETCH(std::string, name);
    Site().FindPtz("cam-1")->SetPreset(1, "Gate");
    auto pPanel = std::make_unique<Panel>();
    pPanel->activateWindow();
    QLineEdit* pEditor = OpenNameEditor(*pPanel, 0);
    // The cases depend on the editor holding the keyboard: one sends Return to the focus widget.
    QTRY_VERIFY(pEditor->hasFocus());
    pEditor->setText("Yard");
    ending(pPanel);
    QCoreApplication::processEvents();
    QCOMPARE(Site().FindPtz("cam-1")->Presets().at(1).strName, name);
    // A name finished during the switch must not land on the camera switched to.
    QVERIFY(Site().FindPtz("cam-2")->Presets().empty());
}

void PtzPresetsTest::WritesNoUnchangedName()
{
    const auto pDome = Site().FindPtz("cam-1");
    pDome->SetPreset(1, "Gate");
    pDome->SetPatrol(1, {{1, 1, 30}});
    Panel panel;
    // A running patrol shows whether the dome was disturbed: it must still run after the unchanged
    // name is confirmed.
    panel.PtzControl(Panel::PtzRunPatrol, false, 1, -1, false, {});
    Rename(panel, 0, "Gate");
    QVERIFY(Calls("SetPresetName").isEmpty() && pDome->RunsByItself());
}

void PtzPresetsTest::KeepsPresetsInTheCloud()
{
    // Replaces the site built by init() with one whose device has the other access mode.
    BuildSite([](host::Device& device) { device.data.iAccessMode = 1; });
    Panel panel;
    QCOMPARE(panel.Child<QSlider>("m_pSliderSpeed")->maximum(), 2);
    QCOMPARE(panel.Icons(LIST, 2), 2); // call and save
    Site().SetView("cam-1", {20, 0, 1});
    // Here naming an unsaved number also saves the current view, pan 20, while on a device it
    // sends no preset command.
    Rename(panel, 2, "Gate");
    QCOMPARE(Site().FindPtz("cam-1")->Presets().at(3).strName, "Gate");
    Site().SetView("cam-1", {});
    // The dome has turned away meanwhile, yet the call below returns to 20: a new name keeps the
    // saved view.
    Rename(panel, 2, "Main gate");
    panel.ClickIcon(LIST, 2, Panel::CallIcon);
    QTRY_COMPARE(ViewOf().dPan, 20.0);
    Site().SetAnswer("WarningDlg", "1");
    panel.ClickIcon(LIST, 2, Panel::ClearIcon);
    QVERIFY(Site().FindPtz("cam-1")->Presets().empty());
    QCOMPARE(panel.Text(LIST, 2, 1), "Preset 3");
}

void PtzPresetsTest::ShowsALostCloudPreset()
{
    BuildSite([](host::Device& device) { device.data.iAccessMode = 1; });
    Site().FindPtz("cam-1")->SetPreset(3, "Gate");
    Panel panel;
    QCOMPARE(panel.Icons(LIST, 2), 3);
    // The former one is cleared first; then the new one is refused.
    Site().Delay("Preset", "cam-1", 500);
    std::thread refuse([] {
        // Waits for the second command. A refusal set earlier would hit the clearing, and the
        // former preset would survive.
        while (Site().CountCalls("Preset") < 2)
            std::this_thread::yield();
        Site().Refuse("Preset", "cam-1", 50, 7);
    });
    panel.ClickIcon(LIST, 2, Panel::EditIcon);
    // Must come before the checks, since a thread that is still joinable when destroyed ends the
    // program.
    refuse.join();
    QCOMPARE(Calls("Preset"), QStringList({"clear preset 3", "set preset 3"}));
    // The old preset is gone and the new one was never stored, so the row falls back to unsaved
    // and its default name, not "Gate".
    QCOMPARE(panel.Icons(LIST, 2), 2);
    QCOMPARE(panel.Text(LIST, 2, 1), "Preset 3");
}

void PtzPresetsTest::HandsFisheyePresetsOn()
{
    for (const int iIndex : {0, 4, 7})
        AddPresetOfView("cam-1", iIndex);
    Panel panel;
    panel.SetFishEyeMode(true);
    panel.Settle();
    QCOMPARE(panel.Child<QTabWidget>("m_pTabWidget")->count(), 2);
    QVERIFY(panel.Child("m_pBtnFocusPointAdd")->isHidden() && panel.Child("m_pBtnApertureSub")->isHidden());
    // Three saved presets and the row that adds one.
    QCOMPARE(panel.Rows(LIST).rowCount(), 4);
    QCOMPARE(panel.Text(LIST, 1, 0), "05");
    QCOMPARE(panel.Text(LIST, 2, 0), "08");

    QSignalSpy spyStart(&panel, &CPTZControlWnd::SignalPTZControlStart);
    QSignalSpy spyStop(&panel, &CPTZControlWnd::SignalPTZControlStop);
    QSignalSpy spyCall(&panel, &CPTZControlWnd::SignalCallPreset);
    QSignalSpy spySet(&panel, &CPTZControlWnd::SignalSetPreset);
    QTest::mousePress(panel.Pad(), Qt::LeftButton, {}, {68, 25});
    QTest::mouseRelease(panel.Pad(), Qt::LeftButton, {}, {68, 25});
    QCOMPARE(spyStart, QList<QList<QVariant>>({{21, 4}}));
    QCOMPARE(spyStop.size(), 1);
    QTest::mouseClick(panel.Pad(), Qt::LeftButton, {}, {34, 34}); // no diagonals
    QCOMPARE(spyStart.size(), 1);
    panel.ClickIcon(LIST, 2, Panel::CallIcon);
    panel.ClickIcon(LIST, 2, Panel::EditIcon);
    // The two signals count differently: calling passes the position in the list, 2, while saving
    // passes the preset's own index, 7.
    QCOMPARE(spyCall, QList<QList<QVariant>>({{2}}));
    QCOMPARE(spySet, QList<QList<QVariant>>({{7}}));

    // The last row asks which one to add. Whoever opened the panel may close that.
    QTimer::singleShot(0, &panel, &CPTZControlWnd::ClosePresetDlg);
    panel.onPresetTableClicked(panel.Rows(LIST).index(3, 0), KestroGUIToolkit::RoleCellButton);
    QCOMPARE(spySet.size(), 1);
    QTimer::singleShot(0, &panel, [] {
        QWidget* pDialog = QApplication::activeModalWidget();
        // The box counts from 0 like the presets, so entry 9 is announced as index 9.
        pDialog->findChild<QComboBox*>("m_pPresetComboBox")->setCurrentIndex(9);
        QTest::keyClick(pDialog, Qt::Key_Return);
    });
    const auto* pList = panel.Child<QTreeView>(LIST);
    QTest::mouseClick(pList->viewport(), Qt::LeftButton, {},
                      pList->visualRect(panel.Rows(LIST).index(3, 0)).center());
    QCOMPARE(spySet.last(), QList<QVariant>({9}));
    // In a fisheye view the pad only emits signals; no movement may have reached the dome.
    QVERIFY(Calls("Control").isEmpty());

    panel.SetFishEyeMode(false);
    QCOMPARE(panel.Child<QTabWidget>("m_pTabWidget")->count(), 3);
}

TEST_MAIN(PtzPresetsTest)
#include "PtzPresetsTest.moc"
