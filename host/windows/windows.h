#pragma once
// The drawing calls of the client's platform, as far as the play windows use them, on a QPainter. A device
// context is the handle of a painter without antialiasing: on a frame's picture in the draw callbacks, on any
// thread, or on a window's overlay between GetDC and ReleaseDC.

#include <QtGui/QWindow>

#include <cstdint>
#include <functional>

class QImage;
class QPainter;
class QSize;

using BOOL = int;
using UINT = unsigned;
using DWORD = uint32_t;
using COLORREF = uint32_t; // 0x00BBGGRR
using HWND = WId;          // QWidget::find gives the widget back, on the GUI thread
using HDC = struct HDC__*;
using HGDIOBJ = void*;
using HPEN = HGDIOBJ;
using HBRUSH = HGDIOBJ;
using HFONT = HGDIOBJ;

struct POINT
{
    long x;
    long y;
};

struct RECT
{
    long left;
    long top;
    long right;
    long bottom;
};

struct LOGFONTW
{
    long lfHeight = 0; // of a line; negative: of the letters
    long lfWidth = 0;  // 0: the font's own
    long lfWeight = 0; // 400 normal, 700 bold
};

enum : int { PS_SOLID = 0, TRANSPARENT = 1, OPAQUE = 2 };
enum : UINT { DT_CENTER = 1, CP_OEMCP = 1 };

// Objects may be made on one thread and used on another. Deleting one that is still selected does no harm:
// the context goes on drawing with it.
HPEN CreatePen(int iStyle, int iWidth, COLORREF color);
HBRUSH CreateSolidBrush(COLORREF color);
HFONT CreateFontIndirectW(const LOGFONTW* pFont);
// Returns the former object of its kind, null for the initial one.
HGDIOBJ SelectObject(HDC hDC, HGDIOBJ hObject);
BOOL DeleteObject(HGDIOBJ hObject);

COLORREF SetTextColor(HDC hDC, COLORREF color);
COLORREF SetBkColor(HDC hDC, COLORREF color);
int SetBkMode(HDC hDC, int iMode);
BOOL TextOutW(HDC hDC, int iX, int iY, const wchar_t* szText, int iLength);
int DrawTextW(HDC hDC, const wchar_t* szText, int iLength, RECT* pRect, UINT uFormat);

BOOL MoveToEx(HDC hDC, int iX, int iY, POINT* pFormer);
BOOL LineTo(HDC hDC, int iX, int iY); // leaves out the end pixel
BOOL Ellipse(HDC hDC, int iLeft, int iTop, int iRight, int iBottom);
COLORREF SetPixel(HDC hDC, int iX, int iY, COLORREF color);
int FillRect(HDC hDC, const RECT* pRect, HBRUSH hBrush);

// Without room in the buffer: 0. With a buffer length of 0: the length needed.
// A text length of -1 means that the text ends at its null.
int MultiByteToWideChar(UINT uCodePage, DWORD dwFlags, const char* szBytes, int iBytes, wchar_t* szWide,
                        int iWide);

// On the GUI thread. Null when the window shows no picture. What is drawn lies over every frame until
// ReleaseDC; the context follows the window's size.
HDC GetDC(HWND hWnd);
int ReleaseDC(HWND hWnd, HDC hDC);

// --- for the libraries that show pictures ---

HDC MakeDC(QPainter* pPainter);
void FreeDC(HDC hDC);

struct OverlayProvider
{
    std::function<QSize(HWND)> size; // empty when the window shows no picture
    std::function<bool(HWND, const QImage&)> show;
};
void SetOverlayProvider(OverlayProvider provider);
