#pragma once
// A panel's patterns, which repeat a recorded motion.

#include "playwindow/ui/PTZ/Private/PTZTableModels.h"
#include "playwindow/ui/PTZ/Private/PTZTableViews.h"

namespace KestroPlayWindow {

class CBasicPTZWnd;
class CPanelCamera;
class CPTZSteering;

class CPatternList
{
public:
    CPatternList(CBasicPTZWnd& panel, CPatternTableView& view, const CPanelCamera& camera,
                 CPTZSteering& steering);

    void Reset(const Traitbook::Pattern& capability) { m_list.ResetPatterns(capability); }
    void MarkRunning(); // and what is being recorded
    void Play(const QModelIndex& miPattern, bool bPlay);
    bool PlaySelected();
    bool PlayRecorded(); // the last one, shown as the selected one
    void Record(const QModelIndex& miPattern, bool bRecord);
    void Delete(const QModelIndex& miPattern);
    void DeleteAll();

private:
    CBasicPTZWnd& m_panel;
    CPatternTableView& m_view;
    const CPanelCamera& m_camera;
    CPTZSteering& m_steering;
    CPatternTableModel m_list;
};

} // namespace KestroPlayWindow
