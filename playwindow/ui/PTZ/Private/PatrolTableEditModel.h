#pragma once
// The points of the patrol being edited: preset, speed and stay, each chosen from what the device offers.

#include "playwindow/ui/PTZ/Private/PTZRecords.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

namespace KestroPlayWindow {

class CPatrolTableEditModel : public KestroGUIToolkit::CStandardItemModel
{
    Q_OBJECT
public:
    explicit CPatrolTableEditModel(QObject* pParent = nullptr);

    void SetPresetList(const std::vector<PresetStruct>& vecPresets);
    void SetStayTimeOptions(const Traitbook::Patrol& capability, bool bFishEye);
    void SetSpeedOptions(const Traitbook::Patrol& capability);
    bool HasPresets() const { return !m_listPresets.isEmpty(); }

    // A point whose preset is not offered is kept under its number.
    void SetPatrolPath(const CruisePathStruct& path);
    void GetPatrolPath(bool bFishEye, CruisePathStruct& path) const;

    void AddPatrolPoint(bool bFishEye);
    // Give the index at which the point then stands.
    QModelIndex MovePointUp(const QModelIndex& miIndex) { return MovePoint(miIndex, -1); }
    QModelIndex MovePointDown(const QModelIndex& miIndex) { return MovePoint(miIndex, 1); }

    bool FindPreset(KestroGUIToolkit::CMultiPairData& preset, unsigned uNumber) const;

private:
    static KestroGUIToolkit::CMultiPairData MakePreset(int iNumber, const QString& strName);
    void AppendPoint(const KestroGUIToolkit::CMultiPairData& preset, int iSpeed, int iStayTime);
    QModelIndex MovePoint(const QModelIndex& miIndex, int iRows);

    int m_iPatrolNo = 0;
    QList<KestroGUIToolkit::CMultiPairData> m_listPresets;
    QStringList m_listStayTimes;
    int m_iDefaultStayTime = 0;
    QStringList m_listSpeeds;
    int m_iDefaultSpeed = 0;
};

} // namespace KestroPlayWindow
