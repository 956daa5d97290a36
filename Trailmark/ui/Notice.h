#pragma once
// Tells the user something without stopping the work.

#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <Viewdex/Viewdex.h>

namespace Trailmark {

inline void ShowNotice(const QString& strText, QWidget* pParent)
{
    KestroGUIToolkit::CUiSingleton<Viewdex::CInformationMgr>::Instance()->ShowInformationAtScreenRightBottom(
        strText, pParent, false, false, false);
}

} // namespace Trailmark
