#pragma once
// Where a test's client saves pictures and films: a folder of its own, not the user's.

#include <agorant/agorant.h>

#include <QtCore/QTemporaryDir>

class ClientFolder : public QTemporaryDir
{
public:
    ClientFolder()
    {
        agorant::VideoSettings settings = agorant::CLocalDataManagerDelegate::GetSettings();
        settings.strCaptureFolder = settings.strDownloadFolder = path().toStdString() + "/";
        agorant::CLocalDataManagerDelegate::SetSettings(settings);
    }
};
