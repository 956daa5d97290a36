#pragma once
// The one place that knows which camera the operator talks with.
// No talk can be started yet, so nobody ever does.

#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <kestro/kestro.h>

#include <QtCore/QObject>

#include <string>

using KestroGUIToolkit::CObjectSingleton;

class CCameraVoiceTalkController : public QObject, public CObjectSingleton<CCameraVoiceTalkController>
{
    Q_OBJECT

public:
    using QObject::QObject;

    bool IsAnyVoiceTalk() const { return false; }
    // With the device itself, or with the camera behind it.
    bool IsVoiceTalking(const kestro::ICamera*, bool /*bVoiceToDevice*/) const { return false; }

signals:
    void SignalCameraVoiceTalkStateChanged(const std::string& strCameraGuid, bool bTalk);
    void SignalIPCameraVoiceTalkStateChanged(const std::string& strCameraGuid, bool bTalk);
    void SignalAnalogChannelVoiceTalkStateChanged(const std::string& strCameraGuid, bool bTalk);
    void SignalVoiceTalkFailed(const QString& strErrorInfo, const QString& strObjectName,
                               const QString& strUnitInfo);
};
