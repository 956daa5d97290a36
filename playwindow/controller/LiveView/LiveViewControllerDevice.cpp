// The live camera's sound and what its device can do.

#include "playwindow/common/Notices.h"
#include "playwindow/common/StreamCheck.h"
#include "playwindow/controller/LiveView/LiveViewController.h"

using namespace KestroPlayWindow;

// Opens the live camera's sound and answers what its device supports. The camera is looked up anew
// on each call, so the answers follow the live view, and without a camera they are false or 0.
bool CLiveViewController::OpenSound()
{
    if (!m_pPreview->IsPreview())
        return false;
    // Sound that is already open counts as success, before the right is asked for.
    if (m_pPreview->IsOpenSound())
        return true;
    const kestro::ICamera* pCamera = GetPreviewCamera();
    if (!pCamera || !HasRight(Viewdex::CPermissionManager::Sound, *pCamera, m_pParentWnd))
        return false;
    if (m_pPreview->OpenSound())
        return true;
    ShowFailure(*pCamera, tr("OpeningSoundFailed"), m_pParentWnd);
    return false;
}

int CLiveViewController::CheckStreamEncryptKey(kestro::ICamera* pCamera)
{
    // 0 also stands for a null camera, not just for a key that was not refused.
    return pCamera && IsStreamKeyRefused(*pCamera, pCamera->GetDeviceData().strStreamKey) ? 1 : 0;
}

bool CLiveViewController::IsSupportAlarmOutputControl() const
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    return pCamera && pCamera->GetAbility().bAlarmOutputControl;
}

bool CLiveViewController::IsSupportLockOperations() const
{
    const kestro::ICamera* pCamera = GetPreviewCamera();
    return pCamera && pCamera->GetAbility().bLockOperations;
}
