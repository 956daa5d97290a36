#pragma once
// The client's own live view: the site's cameras at the left, the cells, and at the right the PTZ panel of
// the selected cell, which can be folded away.

#include "client/ClientPage.h"

#include <QtCore/QPointer>

#include <memory>

class CameraFinder;
class CameraTree;
class CellGrid;
class CLivePlayWindow;
class CPlayWindowsPtzMgr;
class OwnWindow;
class PtzSide;

class LiveViewPage : public ClientPage
{
    Q_OBJECT

public:
    explicit LiveViewPage(QWidget* pParent = nullptr);
    ~LiveViewPage() override;

    QWidget* GetPtzSide() const;
    void EndWork() override;
    OwnWindow* OpenOwnWindow(const std::string& strGuid); // null: that does not play

private:
    QWidget* NewTitleBar();
    QWidget* NewCameraList();
    QList<OwnWindow*> OwnWindows() const;
    void ShowOwnWindow(const std::string& strGuid); // the one that is open, or a new one
    void UpdatePtzSide();
    void OnCameraRemoved(const QString& strGuid);

    const std::unique_ptr<CameraFinder> m_pCameras;

    CameraTree* m_pTree;
    CellGrid* m_pGrid;
    PtzSide* m_pPtzSide;
    CPlayWindowsPtzMgr* m_pPtzManager;
    QPointer<CLivePlayWindow> m_pSelectedOwnWindow; // null while the panel follows a cell
};
