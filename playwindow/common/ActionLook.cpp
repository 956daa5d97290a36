#include "playwindow/common/ActionLook.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

using namespace KestroGUIToolkit;

namespace {

QIcon Image(const char* szFolder, const char* szName)
{
    return QIcon(szName[0] == ':' ? QString(szName) : QString(szFolder) + szName);
}

} // namespace

QIcon CachedIcon(int iIcon)
{
    return iIcon ? CUiSingleton<CIconManager>::Instance()->GetIconCacheByType(iIcon) : QIcon();
}

void ShowIcons(CAction& action, const ActionLook& look)
{
    if (look.iIcon)
        action.setIcon(CachedIcon(look.iIcon));
    if (look.szImage)
        action.setIcon(Image(":/Kestro/Menu/Images/Public/Menu/", look.szImage));
    if (look.szLinkImage)
        action.setLinkButtonIcon(Image(":/Kestro/Toolbar/Images/Public/Control/Toolbar/", look.szLinkImage));
}
