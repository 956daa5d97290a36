#pragma once
// Binds one PTZ panel to cells and stand-alone windows, and keeps it pointed at the camera of the one
// selected last.

#include "playwindow/event/LiveViewEvent.h"

#include <QtCore/QObject>
#include <QtCore/QPointer>
#include <QtCore/QVector>

class CPTZControlWnd;
class CLivePlayWindow;
class CStreamPlayWindow;
class CStreamPlayWindowWithTask;
class QWidget;

using KestroPlayWindow::CLiveViewEvent;

class CPlayWindowsPtzMgr : public QObject
{
    Q_OBJECT
public:
    explicit CPlayWindowsPtzMgr(QWidget* pParent);

    // A cell takes the panel when it is bound: set the panel first. Stand-alone windows take it at once.
    void SetPTZControlWnd(CPTZControlWnd* pPTZControlWnd);
    // Each replaces the windows of its kind. A null among them takes the panel's camera away.
    void SetPlayWindows(const QVector<CStreamPlayWindowWithTask*>& vecPlayWindows);
    void SetPlayWindows(const QVector<CStreamPlayWindow*>& vecPlayWindows);
    void ClearPlayWindows();

    // Points the panel at what the cell plays, as far as the user may steer it: not while recordings hide the
    // picture. Without refresh: at nothing.
    void UpdatePTZControlWnd(CLivePlayWindow* pPlayWindow, bool bRefresh);

public slots:
    void OnUpdateActiveState();
    void OnUpdateLiveViewState(const CLiveViewEvent& eventLiveView);
    void OnPlayTypeChanged();

private:
    void Bind(const QMetaObject& kind, const QVector<CLivePlayWindow*>& vecPlayWindows);
    void Unbind(const QMetaObject& kind);
    void ClearPanel();
    void WakePanel(); // when the right has come back

    QPointer<CPTZControlWnd> m_pPTZControlWnd;
    QVector<QPointer<CLivePlayWindow>> m_vecPlayWindows;
    QPointer<CLivePlayWindow> m_pCurrentPlayWindow;
    QMetaObject::Connection m_steeredCellGoes; // takes its camera off the panel
};
