#pragma once
// The panel's lists of patterns and patrols, and the points of one patrol: clicks on icons become signals.

#include <KestroGUIToolkit/KestroGUIToolkit.h>

namespace KestroPlayWindow {

class CPatrolTableView : public KestroGUIToolkit::CTableView
{
    Q_OBJECT
public:
    explicit CPatrolTableView(QWidget* pParent = nullptr);

signals:
    void signalPlayControl(QModelIndex miIndex, bool bPlay);
    void signalPatrolEdit(QModelIndex miIndex);
    void signalPatrolDelete(QModelIndex miIndex);

protected:
    void resizeEvent(QResizeEvent* pEvent) override;
    bool viewportEvent(QEvent* pEvent) override;

private slots:
    void onItemClicked(const QModelIndex& miIndex, KestroGUIToolkit::CItemDataRole enumType);
};

class CPatternTableView : public KestroGUIToolkit::CTableView
{
    Q_OBJECT
public:
    explicit CPatternTableView(QWidget* pParent = nullptr);

signals:
    void signalPlayControl(QModelIndex miIndex, bool bPlay);
    void signalRecordControl(QModelIndex miIndex, bool bRecord);
    void signalDeleteControl(QModelIndex miIndex);

protected:
    void resizeEvent(QResizeEvent* pEvent) override;

private slots:
    // While a pattern is being recorded it can only be stopped.
    void onItemClicked(const QModelIndex& miIndex, KestroGUIToolkit::CItemDataRole enumType);
};

class CPatrolTableEditView : public KestroGUIToolkit::CTableView
{
    Q_OBJECT
public:
    // Of the current row among the others.
    enum IndexPlace { NoPlace, OnlyOne, Top, Middle, Bottom };

    explicit CPatrolTableEditView(QWidget* pParent = nullptr);

    void setModel(QAbstractItemModel* pModel) override;

signals:
    void signalPresetControlIconStatus(KestroPlayWindow::CPatrolTableEditView::IndexPlace enIndexPlace);

protected:
    bool viewportEvent(QEvent* pEvent) override;
    void currentChanged(const QModelIndex& current, const QModelIndex& previous) override;

private:
    void TellPlace(const QModelIndex& miIndex);
};

} // namespace KestroPlayWindow
