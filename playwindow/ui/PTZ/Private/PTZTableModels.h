#pragma once
// The rows of the panel's pattern and patrol lists: number, name and three icons, which follow what runs.

#include "playwindow/ui/PTZ/Private/PTZRecords.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtGui/QColor>
#include <QtGui/QPixmap>

namespace KestroPlayWindow {

// Of each list.
enum PTZColumn { IndexColumn, NameColumn, OperationColumn, ColumnCount };
constexpr int INDEX_WIDTH = 40;
constexpr int ICONS_WIDTH = 84;

// The panel's numbers have at least two digits.
QString NumberText(int iNumber);
// An icon of a row, by its file among the menu's images.
QPixmap RowIcon(const char* szFile);
QColor RowColor(bool bOnline);

class CPatternTableModel : public KestroGUIToolkit::CStandardItemModel
{
    Q_OBJECT
public:
    explicit CPatternTableModel(QObject* pParent = nullptr);

    void ResetPatterns(const Traitbook::Pattern& capability);
    void AddPatternRow(unsigned uNumber);
    void SetPatternCalling(const QModelIndex& miIndex, bool bCalling);
    void SetPatternRecording(const QModelIndex& miIndex, bool bRecording);

    QModelIndex FindPattern(int iNumber) const; // the row's cell with the icons

private:
    void ShowRow(int iRow);

    int m_iCallingRow = -1;
    int m_iRecordingRow = -1;
};

class CPatrolTableModel : public KestroGUIToolkit::CStandardItemModel
{
    Q_OBJECT
public:
    explicit CPatrolTableModel(QObject* pParent = nullptr);

    void ResetPatrols(unsigned uCount);
    void AddPatrolRow(unsigned uNumber);
    // A patrol is configured when the device has it with at least one point.
    void SetPatrolsConfigured(const std::vector<CruisePathStruct>& vecPatrols, unsigned uCount);
    void SetPatrolConfigured(const QModelIndex& miIndex, bool bConfigured);
    void SetPatrolCalling(const QModelIndex& miIndex, bool bCalling);
    void UpdatePatrolCallState(const QModelIndex& miIndex, bool bCalling);

    int GetCallingRow() const { return m_iCallingRow; } // -1: none

private:
    int m_iCallingRow = -1;
};

} // namespace KestroPlayWindow
