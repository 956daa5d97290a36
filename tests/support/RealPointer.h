#pragma once
// The X server's own mouse, and the keys that go with it. The server decides what a press grabs, what covers
// a window and where a release goes, as for a user's hand.

#include <QtGui/QGuiApplication>
#include <QtGui/QWindow>

#include <xcb/xtest.h>

class RealPointer
{
public:
    RealPointer() = default;
    RealPointer(const RealPointer&) = delete;
    ~RealPointer()
    {
        for (const Qt::MouseButton button : {Qt::LeftButton, Qt::RightButton})
            Release(button); // the server would hold it for the next program
        HoldControlKey(false);
        xcb_disconnect(m_pServer);
    }

    Qt::MouseButtons Held() const { return m_held; }

    void Move(const QPoint& pt) { Send(XCB_MOTION_NOTIFY, 0, pt); }
    void Press(Qt::MouseButton button)
    {
        m_held |= button;
        Send(XCB_BUTTON_PRESS, Number(button));
    }
    void Release(Qt::MouseButton button)
    {
        if (!m_held.testFlag(button))
            return;
        m_held &= ~Qt::MouseButtons(button);
        Send(XCB_BUTTON_RELEASE, Number(button));
    }
    void TurnWheel(bool bUp) { Strike(XCB_BUTTON_PRESS, XCB_BUTTON_RELEASE, bUp ? 4 : 5); }
    void HoldControlKey(bool bDown) { Send(bDown ? XCB_KEY_PRESS : XCB_KEY_RELEASE, CONTROL_KEY); }
    void PressMenuKey() { Strike(XCB_KEY_PRESS, XCB_KEY_RELEASE, MENU_KEY); }

    // As a window manager does with a minimised window. It comes back when it is shown.
    void TakeOffScreen(const QWindow& window)
    {
        xcb_unmap_window(m_pServer, window.winId());
        Finish();
    }

private:
    static constexpr int CONTROL_KEY = 37; // on a PC's keyboard, as the next
    static constexpr int MENU_KEY = 135;

    static int Number(Qt::MouseButton button) { return button == Qt::LeftButton ? 1 : 3; }

    // Both at once: a test that ends in between must not leave the key down on the screen.
    void Strike(int iDown, int iUp, int iDetail)
    {
        xcb_test_fake_input(m_pServer, iDown, iDetail, XCB_CURRENT_TIME, XCB_NONE, 0, 0, 0);
        Send(iUp, iDetail);
    }

    void Send(int iType, int iDetail, const QPoint& pt = {})
    {
        xcb_test_fake_input(m_pServer, iType, iDetail, XCB_CURRENT_TIME, XCB_NONE, pt.x(), pt.y(), 0);
        Finish();
    }

    // Returns when the client has got it.
    void Finish()
    {
        std::free(xcb_get_input_focus_reply(m_pServer, xcb_get_input_focus(m_pServer), nullptr));
        QGuiApplication::sync();
    }

    xcb_connection_t* m_pServer = xcb_connect(nullptr, nullptr);
    Qt::MouseButtons m_held;
};
