#pragma once
// What the user may do with the recordings of a camera or task. An empty GUID is refused without a word.

#include <string>

class QWidget;

namespace KestroPlayWindow {

class CPlaybackPermission
{
public:
    static bool HasCapturePermission(const std::string& strGuid, QWidget* pParent, bool bShowRefusal);
    static bool HasPlaybackPermission(const std::string& strGuid, QWidget* pParent, bool bShowRefusal);
    static bool HasSoundPermission(const std::string& strGuid, QWidget* pParent, bool bShowRefusal);
    static bool HasClipPermission(const std::string& strGuid, QWidget* pParent, bool bShowRefusal);
    static bool HasPrivacyPlaybackPermission(const std::string& strGuid, QWidget* pParent, bool bShowRefusal);
};

} // namespace KestroPlayWindow
