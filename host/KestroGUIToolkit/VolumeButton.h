#pragma once
// A speaker button: a click switches the sound, the wheel over it sets the volume.

#include <QtWidgets/QToolButton>

namespace KestroGUIToolkit {

class CVolumeButton : public QToolButton
{
    Q_OBJECT
public:
    explicit CVolumeButton(QWidget* pParent = nullptr);

    void OpenSound() { Switch(true); }
    void CloseSound() { Switch(false); }
    void SetVolumeValue(int iVolume); // 0 to 65535

signals:
    void SignalSoundOpened(bool bOpened);
    void SignalVolumeValueChanged(int iVolume);

protected:
    void wheelEvent(QWheelEvent* pEvent) override;

private:
    void Switch(bool bOpen);

    bool m_bOpen = false;
    int m_iVolume = 32767;
};

} // namespace KestroGUIToolkit
