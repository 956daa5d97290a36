#pragma once
// What a camera of the site can do. What it would only refuse, the live-view page does not offer.

#include "playwindow/common/LiveViewMenu.h"

#include <QtCore/QList>
#include <QtCore/QString>

#include <string>

class CLivePlayWindow;
class CLiveViewMenuMgr;

namespace KestroPlayWindow {
class IPlaybackMenu;
struct ToolBarAbility;
} // namespace KestroPlayWindow

// By its own motors, or within a picture that is larger than what is shown.
bool CanBeSteered(const std::string& strCameraGuid);
bool HasMotors(const std::string& strCameraGuid);
QString WhenSteered(const std::string& strCameraGuid); // what follows its name, if it has no motors
bool SeesGoods(const std::string& strCameraGuid);      // and tells which

void HideRefusedEntries(KestroPlayWindow::IPlaybackMenu& menu, const std::string& strCameraGuid);
void HideRefusedEntries(CLiveViewMenuMgr& menu, const std::string& strCameraGuid);
// All but what would open a window of the client that there isn't.
QList<ILiveViewMenu::LiveViewActionType> LiveEntries();
void KeepEntriesFitting(CLivePlayWindow& window); // whenever it offers them anew
// Else the toolbar would bring them back with each new layout.
void DropRefusedButtons(KestroPlayWindow::ToolBarAbility& ability, const std::string& strCameraGuid);
