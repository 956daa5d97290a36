#pragma once
// The client's own live view: the site's cameras at the left, the cells, and at the right the PTZ panel of
// the selected cell, which can be folded away.

#include <QtWidgets/QWidget>

#include <memory>

class CameraFinder;
class CameraTree;
class CellGrid;
class CPlayWindowsPtzMgr;
class CPTZControlWnd;
class QToolButton;

class LiveViewPage : public QWidget
{
    Q_OBJECT

public:
    explicit LiveViewPage(QWidget* pParent = nullptr);
    ~LiveViewPage() override;

private:
    QWidget* NewTitleBar();
    QWidget* NewCameraList();
    void ShowPtzPanel(bool bShow);
    void OnCameraRemoved(const QString& strGuid);

    const std::unique_ptr<CameraFinder> m_pCameras;

    CameraTree* m_pTree;
    CellGrid* m_pGrid;
    CPTZControlWnd* m_pPtzPanel;
    CPlayWindowsPtzMgr* m_pPtzManager;
};
