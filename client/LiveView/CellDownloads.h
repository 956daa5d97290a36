#pragma once
// The entry "Download" of a cell's playback menus: fetches what the playback was started for, up to its
// start.

class CLivePlayWindow;
class RecentPast;

void ConnectDownload(CLivePlayWindow& cell, RecentPast& past);
