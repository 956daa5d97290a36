/*
 * Starts the two libraries on the same local data and ends them in reverse order, before the
 * members lent to them are destroyed.
 */
#include "Libraries.h"

#include "playwindow/PlayWindowEntry.h"

#include <KestroGUIToolkit/Singletons.h>
#include <Livora/Livora.h>
#include <Viewdex/Permission.h>

Libraries::Libraries()
{
    KestroPlayWindow::InitPlayWindow(&m_groups, &m_localData);
    Livora::InitLivora(nullptr, &m_localData);
    KestroGUIToolkit::CObjectSingleton<Viewdex::CPermissionManager>::CreateInstance();
}

Libraries::~Libraries()
{
    Livora::UninitLivora();
    KestroPlayWindow::UninitPlayWindow();
}
