#pragma once
// What a panel's buttons make of the mouse on the picture. While faces are captured, no person is followed.

#include <QtCore/QString>

#include <functional>
#include <optional>
#include <vector>

class QPushButton;

namespace KestroPlayWindow {

class CPanelCamera;

class CVideoModes
{
public:
    enum Mode { Position3D, ManualTrack, Exposure, Focus, PersonTrack, FaceCapture };

    struct ModeButton
    {
        QPushButton* pButton;
        std::function<void(bool bOpen)> tellPicture;
        bool bOpen = false;
    };

    CVideoModes(const CPanelCamera& camera, std::vector<ModeButton> vecButtons)
        : m_camera(camera), m_vecButtons(std::move(vecButtons))
    {
    }

    void Show(Mode enMode, bool bOpen); // as the picture has it
    void UpdateFrame(Mode enMode);
    void Toggle(Mode enMode);
    void Close(Mode enMode);

    // These open only when the camera offers them.
    void AskFor(Mode enMode, int iTaskType);
    void AskForPersonTrack();
    void TakeOffer(Mode enMode, bool bOffered, const QString& strReason = {});

    void SwitchFaceCapture();
    void TakeFaceCaptureSwitched(bool bDone);
    void ShowFaceCapture(bool bOn);

private:
    void Change(Mode enMode, bool bOpen);

    const CPanelCamera& m_camera;
    std::vector<ModeButton> m_vecButtons; // by Mode
    std::optional<Mode> m_enAsked;        // waits for the camera's word whether it is offered
    bool m_bFacesAsked = false;           // whether they shall be captured
};

} // namespace KestroPlayWindow
