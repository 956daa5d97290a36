#pragma once
// A cell in which the mouse steers, and the hand that does it.

#include "PtzRig.h"
#include "playwindow/ui/CellRig.h"
#include "playwindow/ui/PlayWindowsPtzMgr.h"

namespace ptz {

inline void Press(QWidget* p, const QPoint& pt = {})
{
    QTest::mousePress(p, Qt::LeftButton, {}, pt);
}
inline void Release(QWidget* p, const QPoint& pt = {})
{
    QTest::mouseRelease(p, Qt::LeftButton, {}, pt);
}

// A selected cell in which the mouse steers, with its panel.
struct SteeredCell
{
    SteeredCell()
    {
        manager.SetPTZControlWnd(&panel);
        manager.SetPlayWindows({rig.Cell()});
        QVERIFY(rig.Play("cam-1"));
        rig->SetSelected(true);
        ChooseEntry(rig.Entry(liveview::Menu::ActionPTZControl));
    }

    void Drag(const QPoint& pt)
    {
        QMouseEvent drag(QEvent::MouseMove, pt, Qt::NoButton, Qt::LeftButton, {});
        QCoreApplication::sendEvent(rig.Cell(), &drag);
    }

    void TurnWheel()
    {
        QWheelEvent wheel(MIDDLE, MIDDLE, {}, {0, 120}, Qt::NoButton, {}, Qt::NoScrollPhase, false);
        QCoreApplication::sendEvent(rig.Cell(), &wheel);
    }

    static constexpr QPoint TOP{150, 50};
    static constexpr QPoint LEFT{50, 150};
    static constexpr QPoint MIDDLE{150, 150};

    liveview::CellRig rig{liveview::CARD_ENTRIES, {300, 300}};
    QWidget display;
    CPTZControlWnd panel{&display, false, false, true};
    CPlayWindowsPtzMgr manager{&display};
};

} // namespace ptz
