/*
 * Draws shapes in the order of their list, so that a later one covers an earlier one. Each sets
 * its own pen and brush, and the painter keeps those of the last.
 */
#include "Avlume/Shapes.h"

#include <QtGui/QPolygon>

namespace Avlume {

namespace {

void DrawShape(QPainter& painter, const Sharp& shape)
{
    // Red is the lowest byte: 0x000080FF gives red 255, green 128 and blue 0.
    const QColor color(static_cast<int>(shape.uColor & 0xFF), static_cast<int>(shape.uColor >> 8 & 0xFF),
                       static_cast<int>(shape.uColor >> 16 & 0xFF));
    painter.setPen(QPen(color, shape.iWidth));
    painter.setBrush(shape.byFlag ? QBrush(color) : QBrush());

    QPolygon points;
    for (const SharpPoint& point : shape.vecPoints)
        points << QPoint(point.x, point.y);
    // Fewer than two points give an empty box. Normalizing lets the two corners come in any order.
    const QRect box = points.size() < 2 ? QRect() : QRect(points[0], points[1]).normalized();

    switch (shape.iType) {
    case Sharp::LINE:
        painter.drawPolyline(points);
        break;
    case Sharp::RECTANGLE:
        painter.drawRect(box);
        break;
    case Sharp::POLYGON:
        painter.drawPolygon(points);
        break;
    case Sharp::ELLIPSE:
        painter.drawEllipse(box);
        break;
    case Sharp::TEXT:
        painter.drawText(box, Qt::AlignCenter | Qt::TextDontClip, QString::fromStdString(shape.strText));
        break;
    case Sharp::POINT:
        // Each point becomes a cross: one at 10,10 reaches from 4 to 16 both ways.
        for (const QPoint& point : points) {
            painter.drawLine(point - QPoint(6, 0), point + QPoint(6, 0));
            painter.drawLine(point - QPoint(0, 6), point + QPoint(0, 6));
        }
        break;
    default:
        break;
    }
}

} // namespace

void DrawShapes(QPainter& painter, const std::vector<Sharp>& vecShapes)
{
    for (const Sharp& shape : vecShapes)
        DrawShape(painter, shape);
}

} // namespace Avlume
