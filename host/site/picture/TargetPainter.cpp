#include "site/picture/TargetPainter.h"

#include "site/picture/Canvas.h"

#include <QtGui/QFont>
#include <QtGui/QPainterPath>

#include <array>
#include <cmath>

namespace host {

namespace {

template <std::size_t Count>
QColor Pick(const std::array<QColor, Count>& colors, int iNumber)
{
    return colors[static_cast<std::size_t>(iNumber) % Count];
}

const std::array<QColor, 4> Skins = {QColor(232, 190, 160), QColor(206, 156, 120), QColor(150, 104, 76),
                                     QColor(240, 204, 178)};
const std::array<QColor, 5> Hairs = {QColor(62, 42, 32), QColor(34, 30, 32), QColor(140, 98, 56),
                                     QColor(92, 60, 40), QColor(150, 146, 142)};
const std::array<QColor, 3> Trousers = {QColor(50, 58, 76), QColor(66, 62, 60), QColor(38, 42, 50)};

void Limb(QPainter& painter, const QPointF& from, const QPointF& joint, const QPointF& to, double width,
          const QColor& color)
{
    QPainterPath path(from);
    path.quadTo(joint, to);
    painter.strokePath(path, QPen(color, width, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
}

// All measures of a body are fractions of its height; x is its middle.
void PaintFace(QPainter& painter, double x, const QColor& skin, const QColor& hair, bool bDetailed)
{
    QPainterPath fringe;
    fringe.moveTo(x - 0.041, 0.066);
    fringe.cubicTo(x - 0.05, 0.0, x + 0.05, 0.0, x + 0.041, 0.066);
    fringe.cubicTo(x + 0.034, 0.04, x + 0.006, 0.034, x - 0.012, 0.04);
    fringe.cubicTo(x - 0.03, 0.044, x - 0.036, 0.052, x - 0.041, 0.066);
    painter.setBrush(hair);
    painter.drawPath(fringe);
    if (!bDetailed)
        return;

    for (const double side : {-1.0, 1.0}) {
        painter.setBrush(QColor(250, 248, 244));
        painter.drawEllipse(QPointF(x + side * 0.0155, 0.07), 0.0072, 0.0042);
        painter.setBrush(QColor(50, 40, 36));
        painter.drawEllipse(QPointF(x + side * 0.0155, 0.07), 0.0034, 0.0038);
        painter.setBrush(Shade(skin, 0.94));
        painter.drawEllipse(QPointF(x + side * 0.0388, 0.074), 0.005, 0.01);
        painter.setPen(QPen(Shade(hair, 0.9), 0.0032, Qt::SolidLine, Qt::RoundCap));
        painter.drawLine(QPointF(x + side * 0.0095, 0.0588), QPointF(x + side * 0.0225, 0.0602));
        painter.setPen(Qt::NoPen);
    }
    painter.setPen(QPen(Shade(skin, 0.72), 0.0026, Qt::SolidLine, Qt::RoundCap));
    painter.drawLine(QPointF(x - 0.0035, 0.087), QPointF(x + 0.0035, 0.0875));
    QPainterPath mouth(QPointF(x - 0.012, 0.1));
    mouth.quadTo(QPointF(x, 0.1085), QPointF(x + 0.012, 0.1));
    painter.strokePath(mouth, QPen(QColor(168, 84, 78), 0.0036, Qt::SolidLine, Qt::RoundCap));
    painter.setPen(Qt::NoPen);
}

void PaintHead(QPainter& painter, double x, const Target& target, bool bFacing, bool bDetailed)
{
    const QColor skin = Pick(Skins, target.iId);
    const QColor hair = Pick(Hairs, target.iId);
    const bool longHair = target.iId % 2 == 1;
    painter.save();
    painter.translate(x, 0.15); // a little larger than life, since faces matter here
    painter.scale(1.22, 1.22);
    painter.translate(-x, -0.145);
    painter.setPen(Qt::NoPen);

    painter.setBrush(hair);
    if (longHair)
        painter.drawRoundedRect(QRectF(x - 0.048, 0.009, 0.096, 0.126), 0.048, 0.048);
    painter.setBrush(Shade(skin, 0.8));
    painter.drawRoundedRect(QRectF(x - 0.0155, 0.105, 0.031, 0.047), 0.01, 0.01);
    painter.setBrush(bFacing ? skin : hair);
    painter.drawEllipse(QRectF(x - 0.038, 0.018, 0.076, 0.106));
    if (bFacing)
        PaintFace(painter, x, skin, hair, bDetailed);
    painter.restore();
}
} // namespace

void PaintPerson(QPainter& painter, const QRectF& rect, const Target& target, bool bFacing, double dSeconds)
{
    painter.save();
    painter.setRenderHint(QPainter::Antialiasing);
    painter.translate(rect.topLeft());
    painter.scale(rect.height(), rect.height());
    const double x = rect.width() / rect.height() / 2;
    const bool detailed = painter.worldTransform().m22() > 160; // pixels of height

    const double stride = std::sin(dSeconds * 5.2 + target.iId);
    const QColor clothes = target.color;
    const QColor trousers = Pick(Trousers, target.iId);
    const QColor shoes(32, 30, 32);

    painter.setPen(Qt::NoPen);
    painter.setBrush(QColor(0, 0, 0, 60));
    painter.drawEllipse(QPointF(x, 0.985), 0.16, 0.022);

    // A leg that swings forward looks longer and lower; the other one is lifted.
    for (const double side : {-1.0, 1.0}) {
        const double lift = std::max(0.0, side * stride) * 0.045;
        const QPointF foot(x + side * 0.046, 0.955 - lift);
        Limb(painter, {x + side * 0.038, 0.52}, {x + side * 0.05, 0.74}, foot, 0.066,
             Shade(trousers, side > 0 ? 1 : 0.86));
        painter.setPen(Qt::NoPen);
        painter.setBrush(shoes);
        painter.drawRoundedRect(QRectF(foot.x() - 0.032, foot.y() + 0.004, 0.064, 0.034), 0.014, 0.014);
    }
    for (const double side : {-1.0, 1.0}) {
        const double swing = side * stride * 0.03;
        const QPointF hand(x + side * 0.128, 0.5 + swing);
        Limb(painter, {x + side * 0.088, 0.2}, {x + side * 0.13, 0.34}, hand, 0.046,
             Shade(clothes, side > 0 ? 0.92 : 0.8));
        painter.setPen(Qt::NoPen);
        painter.setBrush(Pick(Skins, target.iId));
        painter.drawEllipse(hand + QPointF(0, 0.018), 0.019, 0.022);
    }

    QPainterPath torso;
    torso.moveTo(x - 0.03, 0.145);
    torso.cubicTo(x - 0.1, 0.15, x - 0.112, 0.18, x - 0.108, 0.24);
    torso.quadTo(x - 0.076, 0.37, x - 0.084, 0.525);
    torso.quadTo(x, 0.545, x + 0.084, 0.525);
    torso.quadTo(x + 0.076, 0.37, x + 0.108, 0.24);
    torso.cubicTo(x + 0.112, 0.18, x + 0.1, 0.15, x + 0.03, 0.145);
    torso.quadTo(x, 0.165, x - 0.03, 0.145);
    QLinearGradient cloth(x - 0.11, 0, x + 0.11, 0);
    cloth.setColorAt(0, Shade(clothes, 0.78));
    cloth.setColorAt(0.6, Shade(clothes, 1.08));
    cloth.setColorAt(1, Shade(clothes, 0.9));
    painter.setBrush(cloth);
    painter.drawPath(torso);
    if (bFacing && detailed) {
        painter.setPen(QPen(Shade(clothes, 0.66), 0.004));
        painter.drawLine(QPointF(x, 0.17), QPointF(x, 0.53));
    }
    PaintHead(painter, x, target, bFacing, detailed);
    painter.restore();
}

void PaintCar(QPainter& painter, const QRectF& rect, const Target& target, bool bFacing, bool bLights)
{
    painter.save();
    painter.setRenderHint(QPainter::Antialiasing);
    painter.translate(rect.topLeft());
    painter.scale(rect.width() / 1.95, rect.height() / 1.5); // metres from here on
    const QColor paint = target.color;
    const bool detailed = painter.worldTransform().m22() * 1.5 > 60;
    painter.setPen(Qt::NoPen);

    painter.setBrush(QColor(0, 0, 0, 90));
    painter.drawEllipse(QPointF(0.975, 1.46), 1.08, 0.11);
    painter.setBrush(QColor(24, 25, 28));
    painter.drawRoundedRect(QRectF(0.2, 1.05, 0.26, 0.44), 0.07, 0.07);
    painter.drawRoundedRect(QRectF(1.49, 1.05, 0.26, 0.44), 0.07, 0.07);

    QPainterPath roof;
    roof.moveTo(0.27, 0.66);
    roof.cubicTo(0.36, 0.3, 0.42, 0.1, 0.54, 0.06);
    roof.quadTo(0.975, -0.03, 1.41, 0.06);
    roof.cubicTo(1.53, 0.1, 1.59, 0.3, 1.68, 0.66);
    painter.setBrush(Shade(paint, 0.82));
    painter.drawPath(roof);
    QPainterPath glass;
    glass.moveTo(0.36, 0.63);
    glass.cubicTo(0.43, 0.34, 0.48, 0.17, 0.57, 0.14);
    glass.quadTo(0.975, 0.08, 1.38, 0.14);
    glass.cubicTo(1.47, 0.17, 1.52, 0.34, 1.59, 0.63);
    glass.closeSubpath();
    QLinearGradient pane(0, 0.1, 0.3, 0.65);
    pane.setColorAt(0, QColor(120, 146, 166));
    pane.setColorAt(1, QColor(34, 42, 52));
    painter.setBrush(pane);
    painter.drawPath(glass);

    QLinearGradient metal(0, 0.55, 0, 1.3);
    metal.setColorAt(0, Shade(paint, 1.22));
    metal.setColorAt(0.35, paint);
    metal.setColorAt(1, Shade(paint, 0.6));
    painter.setBrush(metal);
    QPainterPath body;
    body.moveTo(0.3, 0.6);
    body.quadTo(0.975, 0.54, 1.65, 0.6);
    body.cubicTo(1.86, 0.66, 1.87, 0.8, 1.86, 1.0);
    body.quadTo(1.86, 1.3, 1.74, 1.31);
    body.lineTo(0.21, 1.31);
    body.quadTo(0.09, 1.3, 0.09, 1.0);
    body.cubicTo(0.08, 0.8, 0.09, 0.66, 0.3, 0.6);
    painter.drawPath(body);
    painter.setBrush(Shade(paint, 0.75));
    painter.drawRoundedRect(QRectF(0.02, 0.52, 0.22, 0.13), 0.05, 0.05);
    painter.drawRoundedRect(QRectF(1.71, 0.52, 0.22, 0.13), 0.05, 0.05);

    if (bFacing) {
        painter.setBrush(QColor(22, 24, 28));
        painter.drawRoundedRect(QRectF(0.62, 0.8, 0.71, 0.15), 0.05, 0.05);
        painter.drawRoundedRect(QRectF(0.5, 1.16, 0.95, 0.1), 0.04, 0.04);
    }
    const QColor lit = bFacing ? QColor(255, 246, 220) : QColor(214, 40, 36);
    const QColor light = bLights ? lit : QColor(150, 160, 168);
    for (const double left : {0.16, 1.45}) {
        painter.setBrush(light);
        painter.drawRoundedRect(QRectF(left, 0.78, 0.34, 0.15), 0.07, 0.07);
        if (!bLights)
            continue;
        const QPointF center(left + 0.17, 0.855);
        QRadialGradient shine(center, 0.42);
        shine.setColorAt(0, QColor(light.red(), light.green(), light.blue(), 150));
        shine.setColorAt(1, QColor(light.red(), light.green(), light.blue(), 0));
        painter.setBrush(shine);
        painter.drawEllipse(center, 0.42, 0.42);
    }

    const QRectF plate(0.68, 0.985, 0.59, 0.145);
    painter.setBrush(QColor(244, 244, 238));
    painter.drawRoundedRect(plate, 0.02, 0.02);
    if (detailed && !target.strPlate.empty()) {
        painter.save();
        painter.translate(plate.center());
        painter.scale(0.005, 0.005); // fonts want whole points
        QFont font("DejaVu Sans Condensed");
        font.setBold(true);
        font.setPixelSize(20);
        painter.setFont(font);
        painter.setPen(QColor(24, 26, 32));
        painter.drawText(QRectF(-60, -15, 120, 30), Qt::AlignCenter, QString::fromStdString(target.strPlate));
        painter.restore();
    }
    painter.restore();
}

void PaintTarget(QPainter& painter, const QRectF& rect, const Target& target, bool bFacing, double dSeconds)
{
    if (target.kind == TargetKind::Car)
        PaintCar(painter, rect, target, bFacing, true);
    else
        PaintPerson(painter, rect, target, bFacing, dSeconds);
}

} // namespace host
