/*
 * Joins temperature records and rule outlines by rule id into marks, and gives these out in two
 * ways: Draw paints them with GDI, Shapes returns them as a list of figures. The setters replace
 * the stored state under the mutex. Draw and Shapes both start from Current, which copies marks
 * and picture size out under that mutex, so neither holds it while it works. Labels are placed by
 * the same two helpers in both cases, only with different label sizes.
 */
#include "playwindow/ui/LiveView/onscreen/ThermometryMarks.h"

#include "playwindow/common/ThermometryResult.h"

#include <QtCore/QCoreApplication>

#include <algorithm>

using namespace KestroPlayWindow;

namespace {

constexpr int CROSS_ARM = 15;
constexpr int LABEL_MARGIN = 50; // a label keeps this far from the picture's top and bottom
// The room for a label that Draw paints; Shapes uses the smaller one below.
constexpr QSize DRAWN_LABEL(100, 30);
constexpr QSize SHAPE_LABEL(50, 17);
constexpr COLORREF LABEL_COLOR = 0x00FF00;

void DrawMarkLine(HDC hDC, const QPoint& from, const QPoint& to)
{
    MoveToEx(hDC, from.x(), from.y(), nullptr);
    LineTo(hDC, to.x(), to.y());
}

// Right of the point and below it, where the picture has room.
QRect PointLabel(const QPoint& pt, const QSize& label, int iHeightBelow, const QSize& window)
{
    // In a picture 704 wide, a point at x 100 gets a label from 100 to 200; at x 650 that would
    // pass the edge, so the label runs from 550 to 650.
    const int iX = pt.x() + label.width() > window.width() ? pt.x() - label.width() : pt.x() + label.width();
    const int iY = pt.y() + LABEL_MARGIN > window.height() ? pt.y() - label.height() : pt.y() + iHeightBelow;
    // The second corner may lie left of the point or above it, so the corners are sorted to keep
    // left below right and top above bottom.
    return {QPoint(std::min(pt.x(), iX), std::min(pt.y(), iY)),
            QPoint(std::max(pt.x(), iX), std::max(pt.y(), iY))};
}

Avlume::Sharp MarkShape(Avlume::Sharp::Type enType, std::initializer_list<QPoint> points)
{
    Avlume::Sharp shape;
    shape.iType = enType;
    for (const QPoint& pt : points)
        shape.vecPoints.push_back({pt.x(), pt.y()});
    return shape;
}

QString UnitText(int iUnit)
{
    // Kelvin needs no translation. A unit that is neither Kelvin nor Fahrenheit reads as Celsius.
    if (iUnit == Avlume::TEMPERATURE_KELVIN)
        return "K";
    return QCoreApplication::translate("COnScreenPtzController",
                                       iUnit == Avlume::TEMPERATURE_FAHRENHEIT ? "DegreeF" : "DegreeC");
}

} // namespace

void ThermometryMarks::SetWindowSize(const QSize& window)
{
    const std::lock_guard lock(m_mutex);
    m_window = window;
}

// The map is emptied first, so a rule that is missing from the new records loses its outline.
// While the marks are hidden the records are still stored, but give no outlines.
void ThermometryMarks::SetResults(std::vector<ARVEX_SDK_MANUAL_THERMOMETRY> vecResults)
{
    const std::lock_guard lock(m_mutex);
    m_vecResults = std::move(vecResults);
    m_mapRegions.clear();
    if (m_bShown)
        for (const ARVEX_SDK_MANUAL_THERMOMETRY& struRecord : m_vecResults)
            AddThermometryRegion(struRecord);
}

// The caller holds the mutex. A record with dwSize 0 or without an outline is left out, and a
// later record with the same rule id replaces the earlier outline.
void ThermometryMarks::AddThermometryRegion(const ARVEX_SDK_MANUAL_THERMOMETRY& struRecord)
{
    const QPolygon outline = Outline(struRecord, m_window);
    if (struRecord.dwSize != 0 && !outline.isEmpty())
        m_mapRegions[struRecord.byRuleID] = outline;
}

// Replaces the whole map instead of merging into it; the next SetResults clears it again.
void ThermometryMarks::SetRegions(const QMap<int, QPolygon>& mapRegions)
{
    const std::lock_guard lock(m_mutex);
    if (!mapRegions.isEmpty())
        m_mapRegions = mapRegions;
}

// Takes no lock: Current calls it with the mutex held, and std::mutex must not be locked twice by
// one thread.
QString ThermometryMarks::GetTemperatureText(int iRuleID) const
{
    static constexpr ARVEX_SDK_MANUAL_THERMOMETRY none;
    const auto it = std::ranges::find(m_vecResults, iRuleID, &ARVEX_SDK_MANUAL_THERMOMETRY::byRuleID);
    // Both choices are const lvalues, so the reference binds to the stored record and nothing is
    // copied.
    const ARVEX_SDK_MANUAL_THERMOMETRY& result = it == m_vecResults.end() ? none : *it;
    if (result.byRuleCalibType > ManualFrame)
        return {};
    const float fValue =
        result.byRuleCalibType == ManualPoint ? result.fPointTemperature : result.fRegionTemperature[0];
    // One decimal, so 36.56 becomes 36.6 before the unit is added.
    return QString::number(fValue, 'f', 1) + UnitText(result.byThermometryUnit);
}

// Only points and frames are shown.
ThermometryMarks::Marks ThermometryMarks::Current() const
{
    // One lock covers both marks and size, so they belong to the same moment.
    const std::lock_guard lock(m_mutex);
    Marks marks{{}, m_window};
    for (auto it = m_mapRegions.begin(); it != m_mapRegions.end(); ++it) {
        // Corners 0 and 2 of four lie diagonally: (10,10), (110,10), (110,60), (10,60) leaves
        // (10,10) and (110,60). A single point serves as both ends, and outlines with another
        // number of points are skipped.
        const bool bFrame = it->size() == 4;
        if (bFrame || it->size() == 1)
            marks.vecMarks.push_back(
                {it->at(0), it->at(bFrame ? 2 : 0), bFrame, GetTemperatureText(it.key())});
    }
    return marks;
}

// Outside the frame's far corner; without room there, at its first corner; else inside.
QRect ThermometryMarks::FrameLabel(const Mark& mark, const QSize& label, const QSize& window)
{
    const QPoint a = mark.ptFirst;
    QPoint topLeft = mark.ptOpposite;
    // With a label 100 wide in a picture 704 wide, a far corner at x 650 has no room. A first
    // corner at x 300 then puts the label at 200 to 300, left of the frame; one at x 40 has no
    // room either, so the label goes inside, from 550.
    if (topLeft.x() + label.width() > window.width())
        topLeft.setX((a.x() >= label.width() ? a.x() : topLeft.x()) - label.width());
    // The same choice for the height, but measured with LABEL_MARGIN instead of the label's own
    // height.
    if (topLeft.y() + LABEL_MARGIN > window.height())
        topLeft.setY(a.y() >= LABEL_MARGIN ? a.y() : topLeft.y() - label.height());
    return {topLeft, topLeft + QPoint(label.width(), label.height())};
}

void ThermometryMarks::DrawCross(HDC hDC, const QPoint& pt)
{
    DrawMarkLine(hDC, pt - QPoint(0, CROSS_ARM), pt + QPoint(0, CROSS_ARM));
    DrawMarkLine(hDC, pt - QPoint(CROSS_ARM, 0), pt + QPoint(CROSS_ARM, 0));
}

void ThermometryMarks::Draw(HDC hDC) const
{
    const auto [vecMarks, window] = Current();
    for (const Mark& mark : vecMarks) {
        const QPoint a = mark.ptFirst;
        const QPoint c = mark.ptOpposite;
        if (mark.bFrame) {
            // Two lines from each stored corner meet at the two that are not stored: (10,10) and
            // (110,60) meet at (10,60) and (110,10), which closes the frame.
            for (const QPoint& corner : {a, c}) {
                DrawMarkLine(hDC, corner, {a.x(), c.y()});
                DrawMarkLine(hDC, corner, {c.x(), a.y()});
            }
            DrawTemperatureLabel(hDC, FrameLabel(mark, DRAWN_LABEL, window), mark.strText);
        } else {
            DrawCross(hDC, a);
            // Changes only the label's lower edge: a point at y 20 gets 20 to 50, one at y 200
            // gets 200 to 250.
            const int iHeightBelow = a.y() < LABEL_MARGIN ? DRAWN_LABEL.height() : LABEL_MARGIN;
            DrawTemperatureLabel(hDC, PointLabel(a, DRAWN_LABEL, iHeightBelow, window), mark.strText);
        }
    }
}

void ThermometryMarks::DrawTemperatureLabel(HDC hDC, const QRect& rcLabel, const QString& strText)
{
    const LOGFONTW font{.lfHeight = 20, .lfWidth = 10};
    const HFONT hFont = CreateFontIndirectW(&font);
    const HGDIOBJ hFormer = SelectObject(hDC, hFont);
    SetTextColor(hDC, LABEL_COLOR);
    SetBkMode(hDC, TRANSPARENT);
    // The rectangle was built from two corner points, and right() and bottom() return the second
    // one unchanged.
    RECT rect{rcLabel.left(), rcLabel.top(), rcLabel.right(), rcLabel.bottom()};
    DrawTextW(hDC, strText.toStdWString().c_str(), -1, &rect, DT_CENTER);
    // The former font goes back first, because a font must not be deleted while it is selected
    // into a device context. Text colour and background mode stay as set here.
    SelectObject(hDC, hFormer);
    DeleteObject(hFont);
}

QVector<Avlume::Sharp> ThermometryMarks::Shapes() const
{
    QVector<Avlume::Sharp> vecShapes;
    const auto [vecMarks, window] = Current();
    for (const Mark& mark : vecMarks) {
        // Each mark gives two entries, its outline and then its label. A frame is described by two
        // opposite corners, a point by one.
        Avlume::Sharp outline = mark.bFrame
                                    ? MarkShape(Avlume::Sharp::RECTANGLE, {mark.ptFirst, mark.ptOpposite})
                                    : MarkShape(Avlume::Sharp::POINT, {mark.ptFirst});
        outline.uColor = SHAPE_COLOR;
        const QRect rcLabel = mark.bFrame
                                  ? FrameLabel(mark, SHAPE_LABEL, window)
                                  : PointLabel(mark.ptFirst, SHAPE_LABEL, SHAPE_LABEL.height(), window);
        Avlume::Sharp label = MarkShape(Avlume::Sharp::TEXT, {rcLabel.topLeft(), rcLabel.bottomRight()});
        label.strText = mark.strText.toStdString();
        label.byText = 1;
        vecShapes << outline << label;
    }
    return vecShapes;
}
