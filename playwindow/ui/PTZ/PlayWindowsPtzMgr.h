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
    void SetPlayWindows(const QVector<CStreamPlayWindowWithTask*>& vecPlayWindows);

public slots:
    void OnUpdateActiveState();
    void OnUpdateLiveViewState(const CLiveViewEvent& eventLiveView);

private:
    void UpdatePTZControlWnd();

    QPointer<CPTZControlWnd> m_pPTZControlWnd;
    QVector<QPointer<CStreamPlayWindowWithTask>> m_vecPlayWindows;
    QPointer<CStreamPlayWindowWithTask> m_pCurrentPlayWindow;
};
