#pragma once
// A panel's patrols, which go from preset to preset: their list, and the editor that opens in its place.

#include "playwindow/ui/PTZ/Private/PTZTableModels.h"
#include "playwindow/ui/PTZ/Private/PTZTableViews.h"
#include "playwindow/ui/PTZ/Private/PatrolTableEditModel.h"

namespace Ui {
class CPTZControlClass;
}

namespace KestroPlayWindow {

class CBasicPTZWnd;
class CPanelCamera;
class CPTZControl;
class CPTZSteering;

class CPatrolList
{
public:
    using Error = Fundra::Error::ErrorCode;

    CPatrolList(CBasicPTZWnd& panel, const Ui::CPTZControlClass& ui, const CPanelCamera& camera,
                CPTZSteering& steering);

    void Reset();  // for another camera or view
    void Open();   // the list, which is read when its tab is shown; what the editor had asked for is dropped
    void Update(); // when its tab is shown
    void MarkRunning();
    void SetRunningInView(int iPatrol); // of the selected fisheye view; 0: none
    int GetSelected() const;            // 0: none
    void GetSelectedPath(std::vector<Livora::FishEyeCruisePoint>& vecPoints) const; // of a fisheye view
    bool Play(const QModelIndex& miPatrol, bool bPlay); // true: it was begun; a view's is its window's to run
    void Delete(const QModelIndex& miPatrol);

    void ShowEditor(bool bShow);
    void Edit(const QModelIndex& miPatrol);
    void AddPoint();
    void RemovePoint();
    void MovePoint(bool bUp);
    void UpdateButtons(CPatrolTableEditView::IndexPlace enPlace);
    void Save();

    // Answers. One to a change may come when another camera is selected.
    void TakePatrols(Error error, const std::vector<CruisePathStruct>& vecPatrols);
    void TakePatrol(Error error, const CruisePathStruct& patrol);
    void TakePresets(Error error, const std::vector<PresetStruct>& vecPresets);
    void TakeSaved(const kestro::ICamera* pCamera, Error error, int iPatrol);
    void TakeDeleted(const kestro::ICamera* pCamera, Error error, int iPatrol);

private:
    int Count() const;
    QModelIndex SelectedPoint() const; // says so when there is none
    // Tells the user of a failure, and the camera's other panels of a change. True: this list needs it, too.
    bool TakeChange(const kestro::ICamera* pCamera, Error error, const char* szFailure) const;

    CBasicPTZWnd& m_panel;
    const Ui::CPTZControlClass& m_ui;
    const CPanelCamera& m_camera;
    CPTZControl& m_control;
    CPTZSteering& m_steering;
    CPatrolTableModel m_list;
    CPatrolTableEditModel m_points;
    int m_iRunningInView = 0;
    int m_iAwaited = 0; // that the editor has asked for, or is saving
};

} // namespace KestroPlayWindow
