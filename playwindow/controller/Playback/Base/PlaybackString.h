#pragma once
// The texts that playback and download share, translated in this class's context whoever inherits it.

#include <QtCore/QCoreApplication>

namespace KestroPlayWindow {

class CPlaybackString
{
public:
    static QString tr(const char* szSource, const char* szDisambiguation = nullptr, int iCount = -1)
    {
        return QCoreApplication::translate("CPlaybackString", szSource, szDisambiguation, iCount);
    }

    static QString GetNoEnoughHDDSpaceText() { return tr("NoEnoughHDDSpace"); }
    static QString GetStartTimeNotBeforeEndTimeText()
    {
        return tr("TheStartTimeCannotBeEqualOrLargerThanTheEndTime");
    }
    static QString GetNoRemoteDownloadPermissionText() { return tr("NoPermissionOnRemoteDownload"); }
};

} // namespace KestroPlayWindow
