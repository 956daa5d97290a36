#pragma once
// What the client adds to the views inside a camera's picture: it keeps the fisheye layouts of each cell, and
// shows one camera of a zero channel large.

#include <orbiscope/Records.h>

#include <QtCore/QObject>

#include <map>

class CLivePlayWindow;
class QPoint;

class CellViews : public QObject
{
public:
    void KeepFisheyeStatesOf(const CLivePlayWindow& cell);
    // The point is in the cell's picture.
    static void SwitchZeroChannelZoom(const CLivePlayWindow& cell, const QPoint& pt);

private:
    std::map<std::pair<int, std::string>, orbiscope::FisheyeStateInfo> m_mapFisheyeStates;
};
