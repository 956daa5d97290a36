#pragma once
// Binds one PTZ panel to a set of cells and keeps it pointed at the camera of the cell selected last.

#include "playwindow/event/LiveViewEvent.h"

#include <QtCore/QObject>
#include <QtCore/QPointer>
#include <QtCore/QVector>

class CPTZControlWnd;
class CStreamPlayWindowWithTask;
class QWidget;

using KestroPlayWindow::CLiveViewEvent;

class CPlayWindowsPtzMgr : public QObject
{
    Q_OBJECT
public:
    explicit CPlayWindowsPtzMgr(QWidget* pParent);

    // A cell takes the panel when it is bound: set the panel first.
    void SetPTZControlWnd(CPTZControlWnd* pPTZControlWnd);
    // A null among the cells takes the panel's camera away.
    void SetPlayWindows(const QVector<CStreamPlayWindowWithTask*>& vecPlayWindows);
    void ClearPlayWindows();

    // Points the panel at what the cell plays, as far as the user may steer it. Without refresh: at nothing.
    void UpdatePTZControlWnd(CStreamPlayWindowWithTask* pPlayWindow, bool bRefresh);

public slots:
    void OnUpdateActiveState();
    void OnUpdateLiveViewState(const CLiveViewEvent& eventLiveView);

private:
    void ClearPanel();
    bool MaySteer(const CStreamPlayWindowWithTask& playWindow) const;

    QPointer<CPTZControlWnd> m_pPTZControlWnd;
    QVector<QPointer<CStreamPlayWindowWithTask>> m_vecPlayWindows;
    QPointer<CStreamPlayWindowWithTask> m_pCurrentPlayWindow;
    QMetaObject::Connection m_steeredCellGoes; // takes its camera off the panel
    QWidget* const m_pParent;
};
