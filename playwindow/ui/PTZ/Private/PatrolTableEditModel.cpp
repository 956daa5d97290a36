/*
 * Holds the points of one patrol as rows of text cells, which carry the choices for their editors,
 * and turns them back into a path for saving. Presets and the ranges of speed and stay time are
 * set first, because a new row copies the choices of that moment. SetPatrolPath then replaces the
 * rows with a stored patrol and remembers its number, AddPatrolPoint and the moves change them,
 * and GetPatrolPath reads them out in their present order.
 */
#include "playwindow/ui/PTZ/Private/PatrolTableEditModel.h"

#include <algorithm>

namespace KestroPlayWindow {

using namespace KestroGUIToolkit;

namespace {

// The header labels, COLUMN_WIDTHS and the cells in AppendPoint follow this order and must change
// with it.
enum PointColumn { PresetColumn, SpeedColumn, StayTimeColumn, PointColumnCount };
enum PresetKey { NameKey = 0 }; // beside RoleOptionNumber

constexpr int USUAL_SPEED = 30;
constexpr int USUAL_STAY_TIME = 15;
constexpr int FISHEYE_STAY_TIME = 2;

constexpr int COLUMN_WIDTHS[] = {90, 60, 80};

// Both ends are included, so 15 to 30 gives 16 entries; a minimum above the maximum gives an empty
// list.
QStringList Numbers(int iMin, int iMax)
{
    QStringList listNumbers;
    for (int iNumber = iMin; iNumber <= iMax; ++iNumber)
        listNumbers << QString::number(iNumber);
    return listNumbers;
}

} // namespace

CPatrolTableEditModel::CPatrolTableEditModel(QObject* pParent) : CStandardItemModel(pParent)
{
    qRegisterMetaType<QList<CMultiPairData>>("QList<KestroGUIToolkit::CMultiPairData>");
    setHorizontalHeaderLabels({tr("Preset"), tr("Speed"), tr("StayTime")});
    for (int iColumn = 0; iColumn < PointColumnCount; ++iColumn) {
        // The labels above come first because they create the columns, and header data is refused
        // for a column that does not exist.
        setHeaderData(iColumn, Qt::Horizontal, int(Qt::AlignLeft | Qt::AlignVCenter), Qt::TextAlignmentRole);
        setHeaderData(iColumn, Qt::Horizontal, COLUMN_WIDTHS[iColumn], RoleHeaderWidth);
    }
}

void CPatrolTableEditModel::SetPresetList(const std::vector<PresetStruct>& vecPresets)
{
    m_listPresets.clear();
    for (const PresetStruct& preset : vecPresets)
        m_listPresets << MakePreset(preset.iPresetNo, QString::fromStdString(preset.strName));
}

CMultiPairData CPatrolTableEditModel::MakePreset(int iNumber, const QString& strName)
{
    CMultiPairData entry;
    // A preset without a name is shown by its number, as "Preset 7" if untranslated.
    entry.InsertPairData(NameKey,
                         strName.isEmpty() ? tr("Preset") + ' ' + QString::number(iNumber) : strName);
    entry.InsertPairData(RoleOptionNumber, unsigned(iNumber));
    return entry;
}

void CPatrolTableEditModel::SetStayTimeOptions(const Traitbook::Patrol& capability, bool bFishEye)
{
    // 0 means that the device gives no default, and AddPatrolPoint then takes its own.
    m_iDefaultStayTime = 0;
    if (!capability.struStayTime) {
        m_listStayTimes = Numbers(bFishEye ? 1 : USUAL_STAY_TIME, 30);
        return;
    }
    const int iMin = std::max(capability.struStayTime->iMin, 1);
    m_listStayTimes = Numbers(iMin, capability.struStayTime->iMax);
    // Without a stated default, a range from 5 to 60 gives 15 and one from 20 to 60 gives 20.
    m_iDefaultStayTime = capability.iDefaultStayTime.value_or(std::max(iMin, USUAL_STAY_TIME));
}

void CPatrolTableEditModel::SetSpeedOptions(const Traitbook::Patrol& capability)
{
    const auto range = capability.struSpeed.value_or(Traitbook::Patrol::Range{1, 40});
    m_listSpeeds = Numbers(range.iMin, range.iMax);
    // The device's default speed counts only together with its range; 0 makes AddPatrolPoint use
    // 30.
    m_iDefaultSpeed = capability.struSpeed ? capability.iDefaultSpeed.value_or(0) : 0;
}

void CPatrolTableEditModel::AppendPoint(const CMultiPairData& preset, int iSpeed, int iStayTime)
{
    auto* pPreset = new CStandardItem(preset.GetPairData(NameKey).toString());
    // The number is kept beside the text because names can repeat; saving and the choice in the
    // editor go by it.
    pPreset->setData(preset.GetPairData(RoleOptionNumber), RoleOptionNumber);
    pPreset->setData(QVariant::fromValue(m_listPresets), RoleEditorOptions);
    auto* pSpeed = new CStandardItem(QString::number(iSpeed));
    pSpeed->setData(m_listSpeeds, RoleEditorOptions);
    auto* pStayTime = new CStandardItem(QString::number(iStayTime));
    pStayTime->setData(m_listStayTimes, RoleEditorOptions);
    // The model takes ownership of the three cells.
    appendRow({pPreset, pSpeed, pStayTime});
}

void CPatrolTableEditModel::AddPatrolPoint(bool bFishEye)
{
    if (m_listPresets.isEmpty())
        return;
    const int iStayTime = m_iDefaultStayTime > 0 ? m_iDefaultStayTime : USUAL_STAY_TIME;
    // A new point starts with the first preset offered. In a fisheye view it stays 2, whatever the
    // device's default.
    AppendPoint(m_listPresets.front(), m_iDefaultSpeed > 0 ? m_iDefaultSpeed : USUAL_SPEED,
                bFishEye ? FISHEYE_STAY_TIME : iStayTime);
}

void CPatrolTableEditModel::SetPatrolPath(const CruisePathStruct& path)
{
    // The old points go first, so a patrol without points leaves the table empty.
    removeRows(0, rowCount());
    m_iPatrolNo = path.iPathNo;
    for (const CruisePointStruct& point : path.vecPoints) {
        CMultiPairData preset;
        if (!FindPreset(preset, unsigned(point.iPresetNo))) // not in the list, but kept with the patrol
            preset = MakePreset(point.iPresetNo, {});
        AppendPoint(preset, point.iSpeed, point.iDwell);
    }
}

bool CPatrolTableEditModel::FindPreset(CMultiPairData& preset, unsigned uNumber) const
{
    const auto it =
        std::find_if(m_listPresets.begin(), m_listPresets.end(), [=](const CMultiPairData& entry) {
            return entry.GetPairData(RoleOptionNumber).toUInt() == uNumber;
        });
    // When the number is not found, the caller's entry stays untouched.
    if (it == m_listPresets.end())
        return false;
    preset = *it;
    return true;
}

QModelIndex CPatrolTableEditModel::MovePoint(const QModelIndex& miIndex, int iRows)
{
    const int iTarget = miIndex.row() + iRows;
    if (!miIndex.isValid() || iTarget < 0 || iTarget >= rowCount())
        return miIndex;
    const int iColumn = miIndex.column();
    // takeRow runs before the insertion and hands the cells over undeleted. Moving row 1 of three
    // down leaves two rows, and inserting at 2 puts it at the end, so the target needs no
    // correction in either direction.
    insertRow(iTarget, takeRow(miIndex.row()));
    return index(iTarget, iColumn);
}

void CPatrolTableEditModel::GetPatrolPath(bool bFishEye, CruisePathStruct& path) const
{
    path.iPathNo = m_iPatrolNo;
    path.vecPoints.clear();
    for (int iRow = 0; iRow < rowCount(); ++iRow) {
        CruisePointStruct point;
        // The number comes from its own role, since the visible name need not contain it.
        point.iPresetNo = index(iRow, PresetColumn).data(RoleOptionNumber).toInt();
        point.iKind = PresetStruct::PatrolPoint;
        point.iDwell = index(iRow, StayTimeColumn).data().toInt();
        // The speed column is hidden in a fisheye view, so its content is not used and 30 is
        // written.
        point.iSpeed = bFishEye ? USUAL_SPEED : index(iRow, SpeedColumn).data().toInt();
        path.vecPoints.push_back(point);
    }
}

} // namespace KestroPlayWindow
