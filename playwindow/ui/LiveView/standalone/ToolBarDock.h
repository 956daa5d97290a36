#pragma once
// Whether a stand-alone window's bar stays under its picture: the owner must want it, and the client's
// settings allow it.

namespace KestroPlayWindow {

class CToolBarDock
{
public:
    void SetMode(int iMode) { m_bWanted = iMode < FIRST_FLOATING_MODE; }
    bool IsWanted() const;

private:
    static constexpr int FIRST_FLOATING_MODE = 10;

    bool m_bWanted = false;
};

} // namespace KestroPlayWindow
