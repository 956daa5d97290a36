#pragma once
// The whole client inside a test, with a home folder of its own, and what it may leave behind.

#include "client/Client.h"
#include "client/MainWindow.h"
#include "site/PtzUnit.h"

#include <Avlume/VideoReader.h>

#include <QtCore/QDirIterator>
#include <QtCore/QTemporaryDir>
#include <QtCore/QTimer>
#include <QtCore/QtEndian>
#include <QtWidgets/QApplication>

#include <csignal>

class ClientRig
{
public:
    ClientRig()
    {
        qputenv("HOME", m_home.path().toLocal8Bit());
        for (const char* szFolder : {"XDG_CONFIG_HOME", "XDG_DATA_HOME"})
            qunsetenv(szFolder);
    }

    // Calls the function from the client's event loop. Gives the exit code once the client has been left.
    static int Run(const std::function<void(MainWindow&)>& begin)
    {
        QTimer::singleShot(0, [&] {
            for (QWidget* pWindow : QApplication::topLevelWidgets()) {
                if (auto* pMain = qobject_cast<MainWindow*>(pWindow))
                    return begin(*pMain);
            }
        });
        return RunClient({"client", "--size", "1366x768"});
    }

    // As the system does when it shuts down: whatever menu or dialog is open.
    static void Leave() { std::raise(SIGTERM); }

    // Patrols and scans are meant to go on; these were steered by hand and never stopped. Also those that the
    // client's list has lost. While a device is offline, nobody can stop its camera.
    enum Which { All, Online };
    static QStringList MovingCameras(Which which = All)
    {
        return CamerasThat(&host::PtzUnit::IsMovedByHand, which);
    }

    static QStringList CamerasRecordingPatterns()
    {
        return CamerasThat(&host::PtzUnit::IsRecordingPattern, All);
    }

    QStringList Files(const QStringList& lstPatterns) const
    {
        QStringList lstPaths;
        QDirIterator files(m_home.path(), lstPatterns, QDir::Files, QDirIterator::Subdirectories);
        while (files.hasNext())
            lstPaths << files.next();
        return lstPaths;
    }

    QStringList UnplayableFiles() const
    {
        QStringList lstBad;
        const auto check = [&](const QStringList& lstPatterns, bool (*isGood)(const QString&)) {
            for (const QString& strPath : Files(lstPatterns)) {
                if (!isGood(strPath))
                    lstBad << QString("%1 (%2 bytes)").arg(strPath).arg(QFileInfo(strPath).size());
            }
        };
        check({"*.mp4", "*.avi"}, IsVideo);
        check({"*.wav"}, IsSound);
        check({"*.jpg", "*.bmp", "*.png"}, [](const QString& strPath) { return !QImage(strPath).isNull(); });
        return lstBad;
    }

private:
    static QStringList CamerasThat(bool (host::PtzUnit::*does)(), Which which)
    {
        const host::Site& site = host::Site::Instance();
        QStringList lstNames;
        for (const host::Camera& camera : site.MountedCameras()) {
            const auto pPtz = site.FindPtz(camera.strGuid);
            host::Device device;
            if (pPtz && ((*pPtz).*does)() &&
                (which == All || (site.GetDevice(camera.strDeviceGuid, device) && device.bOnline)))
                lstNames << QString::fromStdString(camera.strName);
        }
        return lstNames;
    }

    static bool IsVideo(const QString& strPath)
    {
        Avlume::VideoReader reader;
        return reader.Open(strPath.toLocal8Bit().toStdString()) && !reader.PictureAt(0).isNull() &&
               !reader.PictureAt(reader.Milliseconds() - 1).isNull();
    }

    // A finished file's header tells its true length.
    static bool IsSound(const QString& strPath)
    {
        QFile file(strPath);
        const QByteArray header = file.open(QIODevice::ReadOnly) ? file.read(12) : QByteArray();
        return header.startsWith("RIFF") && header.endsWith("WAVE") &&
               qFromLittleEndian<quint32>(header.constData() + 4) == file.size() - 8;
    }

    QTemporaryDir m_home;
};
