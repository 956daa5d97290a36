#pragma once
// Lets the user name a snapshot that has just been taken: confirming renames and announces the file,
// cancelling deletes it, closing leaves it as it is.

#include <KestroGUIToolkit/Dialogs.h>
#include <kestro/kestro.h>

#include <memory>

namespace Livora {
class CBasePreview;
}
namespace Replora {
class CBasePlayback;
}
namespace Ui {
class CCustomCaptureDialog;
}

namespace KestroPlayWindow {

class CCustomCaptureDialog : public KestroGUIToolkit::CBaseDialogWithBottom
{
    Q_OBJECT

public:
    explicit CCustomCaptureDialog(QWidget* pParent);
    ~CCustomCaptureDialog() override;

    void SetFileName(const QString& strName);
    void SetCaptureInfo(const QString& strPicPath, const QString& strFileName,
                        const kestro::CameraDeviceData& device, const kestro::CameraInfoData& camera);
    void Offer(const std::string& strPicPath, const kestro::ICamera& camera); // both of these, and shows it

    // Who is told the new path. The dialog may outlive either: its owner then sets null.
    void SetPreview(Livora::CBasePreview* pPreview) { m_pPreview = pPreview; }
    void SetPlayback(Replora::CBasePlayback* pPlayback);

    QString GetPicPath() const { return m_strPicPath; }
    QString GetInputName() const;

public slots:
    void OnOKBtnClicked();
    void OnCancelBtnClicked();

protected:
    void keyPressEvent(QKeyEvent* pEvent) override;

private:
    bool Rename(const QString& strFileName);
    void ShowTip(const QString& strText);

    const std::unique_ptr<Ui::CCustomCaptureDialog> m_pUi;
    QString m_strPicPath;
    QString m_strFileName;
    kestro::CameraDeviceData m_struDevice;
    kestro::CameraInfoData m_struCamera;
    Livora::CBasePreview* m_pPreview = nullptr;
    Replora::CBasePlayback* m_pPlayback = nullptr;
    bool m_bOfPlayback = false;
};

} // namespace KestroPlayWindow
