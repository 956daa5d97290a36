#pragma once
// The pop-up in which the user chooses the fisheye window's layout and the camera's mounting. It is moved in
// screen coordinates.

#include "orbiscope/Records.h"

#include <QtCore/QPointer>
#include <QtWidgets/QFrame>

class QButtonGroup;
class QLayout;

namespace orbiscope {

class Orbiscope;

class FishEyeModeFrame : public QFrame
{
    Q_OBJECT
public:
    // The layouts are built in; the file is not read.
    FishEyeModeFrame(const QString& strLayoutFile, Orbiscope* pWindow, const std::vector<QWidget*>& vecViews,
                     QWidget* pParent);

    void getFisheyeState(FisheyeStateInfo& state) const;
    void setFisheyeState(const FisheyeStateInfo& state);

public slots:
    void onMaximized(QWidget* pView);
    void onNormal();

signals:
    void signalMountChanged(MountType::Type enumType);
    void signalExpandModeTriggered();

private:
    QLayout* NewMountButtons();
    QLayout* NewLayoutButtons();
    void ChooseLayout(int iDisplayMode);
    void ChooseMount(int iMount);

    const QPointer<Orbiscope> m_pWindow;
    const std::vector<QWidget*> m_vecViews;
    QButtonGroup* const m_pMounts;
    QButtonGroup* const m_pLayouts;
};

} // namespace orbiscope
