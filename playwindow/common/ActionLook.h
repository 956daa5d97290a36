#pragma once
// One look of a menu entry that shows its state by text and icons.

class QIcon;

namespace KestroGUIToolkit {
class CAction;
}

// Images lie in the menu's or toolbar's folder, or are whole paths; null: unchanged.
struct ActionLook
{
    const char* szText;
    const char* szImage = nullptr;
    const char* szLinkImage = nullptr;
    int iIcon = 0;
};

QIcon CachedIcon(int iIcon); // 0: none
// The text is left to the menu, which translates it.
void ShowIcons(KestroGUIToolkit::CAction& action, const ActionLook& look);
