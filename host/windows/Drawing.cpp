#include "Objects.h"

#include <Fundra/Fundra.h>

#include <QtCore/QTimer>
#include <QtGui/QFontMetrics>
#include <QtGui/QImage>
#include <QtGui/QPainter>

#include <algorithm>
#include <map>
#include <memory>
#include <mutex>

struct HDC__
{
    explicit HDC__(QPainter* pPainter) : pPainter(pPainter)
    {
        pPainter->setRenderHint(QPainter::Antialiasing, false);
        pPainter->setPen(QPen(Qt::black, 1));
        pPainter->setBrush(Qt::white);
    }

    virtual ~HDC__() = default;

    virtual QPainter& Canvas() { return *pPainter; } // for a call that draws

    QPainter* const pPainter;
    HGDIOBJ ahSelected[std::variant_size_v<GdiObject>] = {};
    COLORREF textColor = 0;
    COLORREF bkColor = 0xffffff;
    int iBkMode = OPAQUE;
    QPoint ptCurrent;
};

namespace {

std::mutex g_providerMutex;
OverlayProvider g_provider;

OverlayProvider Provider()
{
    const std::lock_guard lock(g_providerMutex);
    return g_provider;
}

QSize WindowSize(HWND hWnd)
{
    const OverlayProvider provider = Provider();
    return provider.size ? provider.size(hWnd) : QSize();
}

QString TextOf(const wchar_t* szText, int iLength)
{
    return QString::fromWCharArray(szText, iLength);
}

// The point one pixel before the end of a line.
QPoint BeforeEnd(const QPoint& ptFrom, const QPoint& ptTo)
{
    const QPoint ptWay = ptTo - ptFrom;
    const int iSteps = std::max(std::abs(ptWay.x()), std::abs(ptWay.y()));
    return ptFrom +
           QPoint(qRound(ptWay.x() * (iSteps - 1.0) / iSteps), qRound(ptWay.y() * (iSteps - 1.0) / iSteps));
}

} // namespace

HDC MakeDC(QPainter* pPainter)
{
    return new HDC__(pPainter);
}

void FreeDC(HDC hDC)
{
    delete hDC;
}

HGDIOBJ SelectObject(HDC hDC, HGDIOBJ hObject)
{
    const std::optional<GdiObject> object = FindObject(hObject);
    if (!object)
        return nullptr;
    if (const QPen* pPen = std::get_if<QPen>(&*object))
        hDC->pPainter->setPen(*pPen);
    else if (const QBrush* pBrush = std::get_if<QBrush>(&*object))
        hDC->pPainter->setBrush(*pBrush);
    else
        hDC->pPainter->setFont(std::get<QFont>(*object));
    return std::exchange(hDC->ahSelected[object->index()], hObject);
}

COLORREF SetTextColor(HDC hDC, COLORREF color)
{
    return std::exchange(hDC->textColor, color);
}

COLORREF SetBkColor(HDC hDC, COLORREF color)
{
    return std::exchange(hDC->bkColor, color);
}

int SetBkMode(HDC hDC, int iMode)
{
    return std::exchange(hDC->iBkMode, iMode);
}

namespace {

void PaintText(HDC hDC, const QPoint& ptTopLeft, const QString& strText)
{
    QPainter& painter = hDC->Canvas();
    const QFontMetrics metrics(painter.font());
    if (hDC->iBkMode != TRANSPARENT) {
        painter.fillRect(QRect(ptTopLeft, QSize(metrics.horizontalAdvance(strText), metrics.height())),
                         ToColor(hDC->bkColor));
    }
    const QPen former = painter.pen();
    painter.setPen(ToColor(hDC->textColor));
    painter.drawText(ptTopLeft + QPoint(0, metrics.ascent()), strText);
    painter.setPen(former);
}

} // namespace

BOOL TextOutW(HDC hDC, int iX, int iY, const wchar_t* szText, int iLength)
{
    PaintText(hDC, {iX, iY}, TextOf(szText, iLength));
    return 1;
}

int DrawTextW(HDC hDC, const wchar_t* szText, int iLength, RECT* pRect, UINT uFormat)
{
    const QRect rcText(QPoint(pRect->left, pRect->top), QPoint(pRect->right - 1, pRect->bottom - 1));
    const QFontMetrics metrics(hDC->pPainter->font());
    const QStringList listLines = TextOf(szText, iLength).split('\n');
    hDC->Canvas().save();
    hDC->pPainter->setClipRect(rcText, Qt::IntersectClip);
    int iTop = rcText.top();
    for (const QString& strLine : listLines) {
        const int iRoom = rcText.width() - metrics.horizontalAdvance(strLine);
        PaintText(hDC, {rcText.left() + (uFormat & DT_CENTER ? iRoom / 2 : 0), iTop}, strLine);
        iTop += metrics.height();
    }
    hDC->pPainter->restore();
    return iTop - rcText.top();
}

BOOL MoveToEx(HDC hDC, int iX, int iY, POINT* pFormer)
{
    const QPoint ptFormer = std::exchange(hDC->ptCurrent, {iX, iY});
    if (pFormer)
        *pFormer = {ptFormer.x(), ptFormer.y()};
    return 1;
}

BOOL LineTo(HDC hDC, int iX, int iY)
{
    const QPoint ptFrom = std::exchange(hDC->ptCurrent, {iX, iY});
    if (ptFrom != hDC->ptCurrent)
        hDC->Canvas().drawLine(ptFrom, BeforeEnd(ptFrom, hDC->ptCurrent));
    return 1;
}

BOOL Ellipse(HDC hDC, int iLeft, int iTop, int iRight, int iBottom)
{
    hDC->Canvas().drawEllipse(iLeft, iTop, iRight - iLeft - 1, iBottom - iTop - 1);
    return 1;
}

COLORREF SetPixel(HDC hDC, int iX, int iY, COLORREF color)
{
    hDC->Canvas().fillRect(iX, iY, 1, 1, ToColor(color));
    return color;
}

int FillRect(HDC hDC, const RECT* pRect, HBRUSH hBrush)
{
    const std::optional<GdiObject> object = FindObject(hBrush);
    const QBrush* pBrush = object ? std::get_if<QBrush>(&*object) : nullptr;
    if (!pBrush)
        return 0;
    hDC->Canvas().fillRect(
        QRect(QPoint(pRect->left, pRect->top), QPoint(pRect->right - 1, pRect->bottom - 1)), *pBrush);
    return 1;
}

int MultiByteToWideChar(UINT, DWORD, const char* szBytes, int iBytes, wchar_t* szWide, int iWide)
{
    const std::string strBytes = iBytes < 0 ? std::string(szBytes) + '\0' : std::string(szBytes, iBytes);
    const std::wstring strWide = QString::fromStdString(Fundra::LocalToUTF8(strBytes)).toStdWString();
    const int iNeeded = static_cast<int>(strWide.size());
    if (iWide == 0)
        return iNeeded;
    if (iNeeded > iWide)
        return 0;
    std::copy(strWide.begin(), strWide.end(), szWide);
    return iNeeded;
}

void SetOverlayProvider(OverlayProvider provider)
{
    const std::lock_guard lock(g_providerMutex);
    g_provider = std::move(provider);
}

namespace {

struct Overlay
{
    explicit Overlay(const QSize& size) { Begin(size); }

    void Begin(const QSize& size)
    {
        picture = QImage(size, QImage::Format_ARGB32_Premultiplied);
        picture.fill(Qt::transparent);
        painter.begin(&picture);
    }

    QImage picture;
    QPainter painter;
};

// A context of GetDC. What one turn of the event loop draws is shown as a whole.
class WindowDC : Overlay, public HDC__
{
public:
    WindowDC(HWND hWnd, const QSize& size) : Overlay(size), HDC__(&painter), m_hWnd(hWnd)
    {
        m_showTimer.setSingleShot(true);
        m_showTimer.callOnTimeout([this] { Show(picture.copy()); });
    }
    ~WindowDC() override { Show({}); }

    QPainter& Canvas() override
    {
        if (!m_showTimer.isActive()) {
            FollowWindow();
            m_showTimer.start(0);
        }
        return painter;
    }

private:
    void Show(const QImage& overlay) const
    {
        if (const OverlayProvider provider = Provider(); provider.show)
            provider.show(m_hWnd, overlay);
    }

    void FollowWindow()
    {
        const QSize size = WindowSize(m_hWnd);
        if (size.isEmpty() || size == picture.size())
            return;
        const QPen pen = painter.pen();
        const QBrush brush = painter.brush();
        const QFont font = painter.font();
        painter.end();
        Begin(size);
        painter.setPen(pen);
        painter.setBrush(brush);
        painter.setFont(font);
    }

    const HWND m_hWnd;
    QTimer m_showTimer;
};

std::map<HDC, std::unique_ptr<WindowDC>> g_mapWindowDCs;

} // namespace

HDC GetDC(HWND hWnd)
{
    const QSize size = WindowSize(hWnd);
    if (size.isEmpty())
        return nullptr;
    auto pDC = std::make_unique<WindowDC>(hWnd, size);
    HDC hDC = pDC.get();
    g_mapWindowDCs[hDC] = std::move(pDC);
    return hDC;
}

int ReleaseDC(HWND, HDC hDC)
{
    return int(g_mapWindowDCs.erase(hDC));
}
