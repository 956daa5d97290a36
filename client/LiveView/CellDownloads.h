#pragma once
// The entry "Download" of a cell's playback menus: fetches what the playback was started for, up to its
// start.

class CStreamPlayWindowWithTask;
class RecentPast;

void ConnectDownload(CStreamPlayWindowWithTask& cell, RecentPast& past);
