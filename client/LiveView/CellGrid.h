#pragma once
// The cells of the live-view page: one, four or nine of them show. Cameras come by drag or by choice, cells
// change places by drag, and a double click shows one cell large and back.

#include "CellViews.h"

#include <QtCore/QVector>
#include <QtWidgets/QWidget>

#include <set>
#include <string>
#include <vector>

class CLiveViewControllerPlugin;
class CStreamPlayWindowWithTask;

class CellGrid : public QWidget
{
    Q_OBJECT

public:
    // Cameras may be dragged from the given source.
    CellGrid(CLiveViewControllerPlugin* pCameras, QObject* pDragSource, QWidget* pParent = nullptr);
    ~CellGrid() override;

    const QVector<CStreamPlayWindowWithTask*>& GetCells() const { return m_vecCells; }
    CStreamPlayWindowWithTask& GetSelected() const { return *m_pSelected; }
    std::set<std::string> GetPlaying() const; // ids of cameras

    void ShowCells(int iShown); // 1, 4 or 9; those with pictures come first
    // Selects the cell that plays the camera or task already, or would again, or finds one for it.
    void Play(const std::string& strCameraGuid);
    void PlayBackMicrophone(const std::string& strGuid);        // in the selected cell
    void PlayBackDoorStation(const std::string& strCameraGuid); // likewise
    void OnCameraRemoved(const std::string& strCameraGuid);
    void StopAll(); // whatever the cells play, record or say

signals:
    void CellSelected();
    void PlayingChanged();

protected:
    void resizeEvent(QResizeEvent* pEvent) override;
    void paintEvent(QPaintEvent* pEvent) override;

private:
    CStreamPlayWindowWithTask* NewCell(CLiveViewControllerPlugin* pCameras, QObject* pDragSource);
    void PlayIn(CStreamPlayWindowWithTask& cell, const std::string& strCameraGuid);
    CStreamPlayWindowWithTask& FindPlaceFor(const std::string& strCameraGuid) const;
    std::vector<int> ChooseShown(int iShown) const;
    void OnCellSelected(CStreamPlayWindowWithTask* pCell);
    void OnPictureChanged(CStreamPlayWindowWithTask& cell);
    void Exchange(int iFrom, int iTo);
    void SwitchLarge();
    void PlaceCells();

    QVector<CStreamPlayWindowWithTask*> m_vecCells; // in the order of their places
    CStreamPlayWindowWithTask* m_pSelected = nullptr;
    CellViews m_views;
    std::vector<int> m_vecShown; // the numbers of their places
    bool m_bLarge = false;       // the selected cell has the whole place for a while
};
