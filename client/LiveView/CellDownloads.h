#pragma once
// The entry "Download" of a cell's playback menus: fetches the minutes that are played, or those around a
// picture that does not play forwards.

class CLivePlayWindow;

void ConnectDownload(CLivePlayWindow& cell);
