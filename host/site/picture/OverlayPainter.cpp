/*
 * Lays a viewer's chosen additions over a camera picture that is already painted. PaintOverlays
 * puts the privacy mask down first and the measurements and rules on top of it, each only if it is
 * chosen and, for some, if the camera has it. The painter arrives scaled to the points of the
 * whole picture. Helpers that want constant line and text sizes map their positions to device
 * pixels, then drop the transform and restore it before they return.
 */
#include "site/picture/OverlayPainter.h"

#include "site/Scene.h"
#include "site/picture/HeatMap.h"

#include <algorithm>

namespace host {

namespace {

const QColor MaskColor(34, 38, 44);
const QColor FireColor(255, 138, 60);
const QColor RuleColor(70, 240, 130);

void PaintLines(QPainter& painter, const QPointF& bottomRight, const QString& strLines)
{
    // Aligned to the lower right, the text ends at the given point and grows up and to the left
    // from there. The rectangle found fits it exactly, so it can be drawn from its upper left.
    const QRectF text =
        painter.boundingRect(QRectF(QPointF(), bottomRight), Qt::AlignRight | Qt::AlignBottom, strLines);
    painter.fillRect(text.adjusted(-3, -1, 3, 1), QColor(0, 0, 0, 150));
    painter.setPen(QColor(246, 248, 250));
    painter.drawText(text, Qt::AlignLeft | Qt::AlignTop, strLines);
}

// Lines and texts keep their size while the picture comes nearer.
void PaintHeat(QPainter& painter, const Camera& camera, int iShown)
{
    const HeatSource& heat = camera.heat;
    // Has to be mapped before resetTransform, which discards the way from picture points to device
    // pixels.
    const QRectF frame =
        painter.transform().mapRect(Eye::Of(camera.place).Upright(heat.dRight, heat.dAway, heat.metres));
    const int height = painter.device()->height();
    painter.save();
    painter.resetTransform();
    painter.setBrush(Qt::NoBrush);
    painter.setPen(QPen(FireColor, std::max(height / 360, 1)));
    if (iShown & FireFrame)
        painter.drawRect(frame);

    QStringList lines;
    // The flags are single bits and combine: 5 shows the frame and the cross with its temperature,
    // but no figures.
    if (iShown & HottestPoint) {
        const QPointF middle = frame.center();
        const double arm = frame.width() / 4;
        painter.drawLine(middle - QPointF(arm, 0), middle + QPointF(arm, 0));
        painter.drawLine(middle - QPointF(0, arm), middle + QPointF(0, arm));
        lines << QString("%1 °C").arg(heat.iCelsius);
    }
    if (iShown & FireFigures)
        lines << QString("%1 × %2 m").arg(heat.metres.width()).arg(heat.metres.height())
              << QString("%1 m away").arg(heat.dAway);
    QFont font("DejaVu Sans");
    font.setPixelSize(std::max(height / 36, 8));
    painter.setFont(font);
    // Half a line above the frame's upper right corner. Without lines there would still be a small
    // dark plate, hence the test.
    if (!lines.isEmpty())
        PaintLines(painter, frame.topRight() - QPointF(3, font.pixelSize() / 2.0), lines.join('\n'));
    painter.restore();
}

void PaintHeatRules(QPainter& painter, const Camera& camera)
{
    // Qt applies the left factor first: fractions become picture points, and these become device
    // pixels.
    const QTransform toPixels = QTransform::fromScale(Eye::Width, Eye::Height) * painter.transform();
    const int height = painter.device()->height();
    painter.save();
    painter.resetTransform();
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setBrush(Qt::NoBrush);
    painter.setPen(QPen(RuleColor, std::max(height / 360.0, 1.5)));
    for (const QPolygonF& rule : HeatRules(camera)) {
        const QPolygonF shape = toPixels.map(rule);
        // A polygon of one point would show nothing to speak of, so a point becomes a small
        // circle. With two points the polygon is just a line.
        if (shape.size() == 1)
            painter.drawEllipse(shape.first(), 5, 5);
        else
            painter.drawPolygon(shape);
    }
    painter.restore();
}

// The line on the road whose crossing raises the alarm.
void PaintSmartRule(QPainter& painter, const Camera& camera)
{
    const Eye eye = Eye::Of(camera.place);
    QPen pen(RuleColor, std::max(painter.device()->height() / 240.0, 2.0));
    // A cosmetic pen keeps its width in device pixels whatever the transform is, so this helper
    // need not reset it.
    pen.setCosmetic(true);
    painter.save();
    painter.setPen(pen);
    painter.drawLine(eye.Point(-4.5, 0, 14), eye.Point(4.5, 0, 14));
    painter.restore();
}

// It rises as a car comes near. Only live pictures have it.
void PaintExhaustGas(QPainter& painter, const Camera& camera)
{
    // 6 ppm is the empty road. Each car adds 150 times its share of the picture's width, so one
    // that covers 0.4 of it brings the value to 66.
    double ppm = 6;
    for (const Sighting& sighting : Scene::At(camera.strGuid, Scene::Now()))
        if (sighting.target.kind == TargetKind::Car)
            ppm += 150 * sighting.rect.width();
    const int height = painter.device()->height();
    QFont font("DejaVu Sans");
    font.setPixelSize(std::max(height / 26, 9));
    painter.save();
    painter.resetTransform();
    painter.setFont(font);
    PaintLines(painter, {painter.device()->width() * 0.97, height * 0.85},
               QString("CO %1 ppm").arg(qRound(ppm)));
    painter.restore();
}

} // namespace

void PaintOverlays(QPainter& painter, const Camera& camera, const Overlays& overlays)
{
    const QRectF& mask = camera.privacyMask;
    // The mask is kept in fractions of the picture and is scaled to the painter's points here; a
    // camera without one has an empty rectangle.
    if (overlays.bMasked && !mask.isEmpty())
        painter.fillRect(QRectF(mask.x() * Eye::Width, mask.y() * Eye::Height, mask.width() * Eye::Width,
                                mask.height() * Eye::Height),
                         MaskColor);
    if (overlays.iFireInformation != 0 && !camera.heat.metres.isEmpty())
        PaintHeat(painter, camera, overlays.iFireInformation);
    if (overlays.bHeatRules)
        PaintHeatRules(painter, camera);
    if (overlays.bSmartRule && HasSmartRule(camera))
        PaintSmartRule(painter, camera);
    if (overlays.bExhaustGas)
        PaintExhaustGas(painter, camera);
}

} // namespace host
