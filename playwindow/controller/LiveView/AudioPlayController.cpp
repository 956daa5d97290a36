/*
 * Guards one audio preview with checks of rights and keeps its state consistent. A start looks up
 * the input, ends what is playing, asks for the right and only then hands the input to the
 * preview; a stop takes these steps back. Recording needs a running preview. Notifications from
 * the preview are passed on as a signal.
 */
#include "playwindow/controller/LiveView/AudioPlayController.h"

#include "playwindow/common/ElementLog.h"
#include "playwindow/common/Notices.h"

#include <kestro/Errors.h>

#include <QtWidgets/QWidget>

using namespace KestroPlayWindow;

namespace {

constexpr float LOUDEST = 65535;

} // namespace

AudioPlayController::AudioPlayController(QObject* pParent, kestro::IGroupManager* pGroupManager)
    : QObject(pParent), m_pGroupManager(pGroupManager), m_pPreview(std::make_unique<Livora::PreviewIAudio>())
{
    m_pPreview->RegisterObserver(this);
    // A queued connection finds the parameter type by its name, so the text has to match the one
    // in the signal's declaration.
    qRegisterMetaType<Param>("CAudioPreviewObserver::Param");
    connect(this, &AudioPlayController::signalUpdatePreviewStat, this, &AudioPlayController::onUpdatePreview);
}

AudioPlayController::~AudioPlayController()
{
    StopAudioPreview();
    m_pPreview->AsyncUnregisterObserver(this);
}

QWidget* AudioPlayController::ParentWindow() const
{
    return qobject_cast<QWidget*>(parent());
}

bool AudioPlayController::StartAudioPreview(const std::string& strGuid,
                                            Livora::CAudioPreview::DBCallback pfnLevel, void* pUser)
{
    if (!m_pGroupManager)
        return false;
    // The identifier may belong to another kind of element; the cast then gives null, as it does
    // for one that is not found.
    auto* pInput = dynamic_cast<kestro::IAudioInput*>(m_pGroupManager->GetElementByGuid(strGuid).get());
    if (!pInput) {
        emit signalShowErrorInfo(kestro::errors::NoAudioInput.first, kestro::errors::NoAudioInput.second);
        return false;
    }
    StopAudioPreview();
    if (!HasRight(Viewdex::CPermissionManager::LiveView, *pInput, ParentWindow()))
        return false;
    m_pPreview->SetParam(pInput);
    m_pPreview->RegistDBCallback(pfnLevel, pUser);
    if (!m_pPreview->StartAudioPreview()) {
        // Takes the input back out, so that a failed start leaves none set.
        m_pPreview->SetParam(nullptr);
        ShowFailure(*pInput, tr("LiveViewFailed"), ParentWindow());
        return false;
    }
    CElementLog(*pInput, CElementLog::AudioInput).Write(CElementLog::LiveViewStarted);
    return true;
}

void AudioPlayController::StopAudioPreview()
{
    // Fetched before the stop, because it is null once nothing plays, and the log entry still
    // needs it. Null also makes a second stop do nothing.
    const kestro::IAudioInput* pInput = GetAudioInput();
    if (!pInput)
        return;
    StopAudioRecord();
    m_pPreview->StopAudioPreview();
    m_pPreview->SetParam(nullptr);
    CElementLog(*pInput, CElementLog::AudioInput).Write(CElementLog::LiveViewStopped);
}

kestro::IAudioInput* AudioPlayController::GetAudioInput() const
{
    return IsAudioPreview() ? m_pPreview->GetIAudioInput() : nullptr;
}

bool AudioPlayController::StartAudioRecord()
{
    if (IsAudioRecord())
        return true;
    const kestro::IAudioInput* pInput = GetAudioInput();
    if (!pInput || !HasRight(Viewdex::CPermissionManager::Recording, *pInput, ParentWindow()))
        return false;
    if (m_pPreview->StartAudioRecord())
        return true;
    ShowFailure(*pInput, tr("Kestro_Client.e7e0b9c281c347538a038eb9eee7591e.msg"), ParentWindow());
    return false;
}

int AudioPlayController::GetVolume() const
{
    // Scales the preview's fraction to whole steps and cuts off the rest: 0.5 gives 32767.
    return int(m_pPreview->GetVolume() * LOUDEST);
}

bool AudioPlayController::SetVolume(unsigned short usVolume)
{
    return m_pPreview->SetVolume(usVolume / LOUDEST);
}

void AudioPlayController::UpdatePreviewStat(const CAudioPreviewObserver::Param& param)
{
    // Emitted rather than handled here, so that Qt can carry it over to the receiver's thread.
    emit signalUpdatePreviewStat(param);
}
