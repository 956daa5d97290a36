#pragma once
// Keeps the play-window library and the host's live-view logic started for as long as it lives.
// There is one for all pages, so that no page ends them under another.

#include <agorant/agorant.h>
#include <hubcore/hubcore.h>

class Libraries
{
public:
    Libraries();
    ~Libraries();
    Libraries(const Libraries&) = delete;
    Libraries& operator=(const Libraries&) = delete;

private:
    hubcore::CGroupManagerDeletage m_groups;
    agorant::CLocalDataManagerDelegate m_localData;
};
