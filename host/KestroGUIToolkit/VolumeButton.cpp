#include "KestroGUIToolkit/VolumeButton.h"

#include <QtGui/QWheelEvent>

#include <algorithm>
#include <utility>

namespace KestroGUIToolkit {

namespace {

constexpr int Loudest = 65535;

QIcon Speaker(bool bOpen)
{
    return QIcon(bOpen ? ":/Symbols/speaker.svg" : ":/Symbols/speaker-off.svg");
}

} // namespace

CVolumeButton::CVolumeButton(QWidget* pParent) : QToolButton(pParent)
{
    setIcon(Speaker(false));
    setIconSize({20, 20});
    connect(this, &QToolButton::clicked, this, [this] { Switch(!m_bOpen); });
}

void CVolumeButton::Switch(bool bOpen)
{
    if (std::exchange(m_bOpen, bOpen) == bOpen)
        return;
    setIcon(Speaker(bOpen));
    emit SignalSoundOpened(bOpen);
}

void CVolumeButton::SetVolumeValue(int iVolume)
{
    iVolume = std::clamp(iVolume, 0, Loudest);
    if (std::exchange(m_iVolume, iVolume) != iVolume)
        emit SignalVolumeValueChanged(iVolume);
}

void CVolumeButton::wheelEvent(QWheelEvent* pEvent)
{
    SetVolumeValue(m_iVolume + (pEvent->angleDelta().y() > 0 ? Loudest : -Loudest) / 10);
}

} // namespace KestroGUIToolkit
