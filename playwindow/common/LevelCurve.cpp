/*
 * Draws levels of sound with GDI straight onto a widget's window, past Qt's own painting. Attach
 * takes the window's device context and Paint uses it until Detach gives it back, so Paint does
 * nothing without an Attach. Add and Paint share the samples under one mutex, while the window
 * handles stay outside it.
 */
#include "playwindow/common/LevelCurve.h"

#include <QtWidgets/QWidget>

#include <utility>

namespace KestroPlayWindow {

namespace {

// A COLORREF holds blue, green and red from the high byte down, so 0x2C25F4 is red 0xF4, green
// 0x25, blue 0x2C.
constexpr COLORREF BACKGROUND_COLOR = 0x1F1C19;
constexpr COLORREF CURVE_COLOR = 0x2C25F4;
constexpr COLORREF CURSOR_COLOR = 0xFFFFFF;

// LineTo leaves out its end point: from 60 to 40 it draws rows 60 to 41, and with both ends equal
// nothing at all.
void DrawUpright(HDC hDC, int iX, int iFrom, int iTo)
{
    MoveToEx(hDC, iX, iFrom, nullptr);
    LineTo(hDC, iX, iTo);
}

} // namespace

void LevelSamples::Add(float fLevel)
{
    // A loop, because a narrower widget can lower the capacity by many samples at once. With
    // capacity 0 the newest sample still stays. A width of 800 allows 800 / 8 * 7 / 3 = 233
    // samples.
    while (!m_levels.empty() && m_levels.size() >= m_uCapacity)
        m_levels.pop_front();
    m_levels.push_back(fLevel);
}

LevelCurve::LevelCurve()
    : m_hBackground(CreateSolidBrush(BACKGROUND_COLOR)), m_hCurvePen(CreatePen(PS_SOLID, 1, CURVE_COLOR)),
      m_hCursorPen(CreatePen(PS_SOLID, 1, CURSOR_COLOR))
{
}

LevelCurve::~LevelCurve()
{
    // The device context goes first, since GDI does not delete a pen or brush that is still
    // selected into one.
    Detach();
    for (HGDIOBJ hObject : {m_hBackground, m_hCurvePen, m_hCursorPen})
        DeleteObject(hObject);
}

void LevelCurve::Attach(QWidget* pWidget)
{
    Detach();
    m_pWidget = pWidget;
    // Kept beside the pointer, which turns null when the widget is deleted, while ReleaseDC still
    // needs the handle.
    m_hWnd = pWidget->winId();
    m_hDC = GetDC(m_hWnd);
    FitToWidget();
}

void LevelCurve::Detach()
{
    // Nulling the context in the same step makes a second Detach harmless, as when Attach or the
    // destructor calls it again.
    if (m_hDC)
        ReleaseDC(m_hWnd, std::exchange(m_hDC, nullptr));
    if (m_pWidget)
        m_pWidget->update();
    m_pWidget = nullptr;
}

QWidget* LevelCurve::Widget() const
{
    return m_pWidget;
}

void LevelCurve::FitToWidget()
{
    if (!m_pWidget)
        return;
    const std::lock_guard lock(m_mutex);
    m_samples.FitTo(m_pWidget->width());
}

void LevelCurve::Add(float fLevel)
{
    const std::lock_guard lock(m_mutex);
    m_samples.Add(fLevel);
}

void LevelCurve::Clear()
{
    const std::lock_guard lock(m_mutex);
    m_samples.Clear();
}

void LevelCurve::Paint()
{
    // Only the copying is locked, so a thread that adds a sample never waits for the drawing.
    std::unique_lock lock(m_mutex);
    const std::deque<float> samples = m_samples.Levels();
    lock.unlock();
    if (!m_hDC || !m_pWidget || samples.empty())
        return;

    const RECT rcAll{0, 0, m_pWidget->width(), m_pWidget->height()};
    SelectObject(m_hDC, m_hBackground);
    FillRect(m_hDC, &rcAll, m_hBackground);

    const int iBaseline = m_pWidget->height() / 2;
    int iX = 0;
    SelectObject(m_hDC, m_hCurvePen);
    for (const float fLevel : samples) {
        // Level 0 would give a line of no length, which draws nothing, so the baseline gets a
        // single pixel. Level 10 in a height of 100 runs from 60 to 40.
        if (fLevel == 0)
            SetPixel(m_hDC, iX, iBaseline, CURVE_COLOR);
        else
            DrawUpright(m_hDC, iX, int(iBaseline + fLevel), int(iBaseline - fLevel));
        iX += LevelSamples::SAMPLE_WIDTH;
    }
    // The cursor stands one step after the newest sample: with 233 samples at x = 699.
    SelectObject(m_hDC, m_hCursorPen);
    DrawUpright(m_hDC, iX, 0, m_pWidget->height());
}

} // namespace KestroPlayWindow
