#pragma once
// The client's icons by number and its colours by skin.

#include "KestroGUIToolkit/Singletons.h"

#include <QtGui/QIcon>

#include <map>

namespace KestroGUIToolkit {

// The numbers are the menus' and toolbars' own; 1 is the check mark.
enum IconCacheType : int { IconCheckMark = 1, IconFirst = 101, IconLast = 206 };

class CIconManager
{
public:
    using IconCacheType = KestroGUIToolkit::IconCacheType;

    // Takes the bare number too; an unknown one gives a null icon.
    QIcon GetIconCacheByType(int iType);

private:
    std::map<int, QIcon> m_mapIcons;
};

// The colours of text that a model chooses itself, as names.
class CColorManager
{
public:
    QString getModelOnlineColor(int iSkin) const;
    QString getModelOfflineColor(int iSkin) const;
    QString getHeadBgColor(int iSkin) const;
    QString getTitleTextColor(int iSkin) const;
};

// The client has one skin: 0, the dark one.
int getSkinType();

} // namespace KestroGUIToolkit
