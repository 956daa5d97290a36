#pragma once
// What the client keeps of the views inside a camera's picture: the fisheye layouts of each cell, and which
// zero channels show one camera large.

#include <orbiscope/Records.h>

#include <QtCore/QObject>

#include <map>
#include <set>

class CLivePlayWindow;
class QPoint;

class CellViews : public QObject
{
public:
    void KeepFisheyeStatesOf(const CLivePlayWindow& cell);
    // The point is in the cell's picture.
    void SwitchZeroChannelZoom(const CLivePlayWindow& cell, const QPoint& pt);

private:
    std::map<std::pair<int, std::string>, orbiscope::FisheyeStateInfo> m_mapFisheyeStates;
    std::set<std::string> m_setZoomed;
};
