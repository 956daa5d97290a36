/*
 * Sets the look of the whole application in one call: a style derived from Fusion, a dark palette,
 * the Inter font and a style sheet from the resources. The style differs from its base just in how
 * it draws disabled icons.
 */
#include "ClientLook.h"

#include "KestroGUIToolkit/Tools.h"

#include <QtGui/QFont>
#include <QtGui/QPainter>
#include <QtGui/QPalette>
#include <QtWidgets/QApplication>
#include <QtWidgets/QProxyStyle>

namespace host {

namespace {

class ClientStyle : public QProxyStyle
{
public:
    ClientStyle() : QProxyStyle("Fusion") {}

    // The base would take the colours away, of which the client's icons have none.
    QPixmap generatedIconPixmap(QIcon::Mode mode, const QPixmap& pixmap,
                                const QStyleOption* pOption) const override
    {
        constexpr double FaintOpacity = 0.4;
        if (mode != QIcon::Disabled)
            return QProxyStyle::generatedIconPixmap(mode, pixmap, pOption);
        // A disabled icon is the same picture at 40 percent opacity on a transparent ground. The
        // copy takes over the pixel ratio, as otherwise the icon would change its size on a dense
        // screen.
        QPixmap faint(pixmap.size());
        faint.setDevicePixelRatio(pixmap.devicePixelRatio());
        faint.fill(Qt::transparent);
        QPainter painter(&faint);
        painter.setOpacity(FaintOpacity);
        painter.drawPixmap(0, 0, pixmap);
        return faint;
    }
};

} // namespace

void ApplyClientLook(QApplication& application)
{
    QApplication::setAttribute(Qt::AA_UseHighDpiPixmaps);
    // QApplication takes ownership of the style, so it is not deleted here.
    application.setStyle(new ClientStyle);

    const QColor text(0xd7, 0xdd, 0xe5);
    const QColor faint(0x5b, 0x66, 0x75);
    // The constructor takes its colours in the order window text, button, light, dark, mid, text,
    // bright text, base, window.
    QPalette palette(text, QColor(0x23, 0x2c, 0x38), QColor(0x3a, 0x46, 0x55), QColor(0x0b, 0x0f, 0x14),
                     QColor(0x2b, 0x35, 0x42), text, Qt::white, QColor(0x15, 0x1b, 0x23),
                     QColor(0x0f, 0x14, 0x1a));
    palette.setColor(QPalette::Highlight, QColor(0x2f, 0x7f, 0xe0));
    palette.setColor(QPalette::HighlightedText, Qt::white);
    palette.setColor(QPalette::Link, QColor(0x4c, 0x9f, 0xff));
    palette.setColor(QPalette::PlaceholderText, QColor(0x6b, 0x76, 0x85));
    // Set for the disabled group alone, so the other groups keep the bright text.
    for (const QPalette::ColorRole role : {QPalette::WindowText, QPalette::Text, QPalette::ButtonText})
        palette.setColor(QPalette::Disabled, role, faint);
    application.setPalette(palette);

    // The modules' forms name fonts of their own.
    for (const char* szFamily : {"Microsoft YaHei", "MicrosoftYaHei", "宋体", "Arial"})
        QFont::insertSubstitution(QString::fromUtf8(szFamily), "Inter");
    QFont font("Inter");
    // A size in pixels does not depend on the screen's logical resolution, as one in points would.
    font.setPixelSize(13);
    application.setFont(font);
    application.setStyleSheet(KestroGUIToolkit::CFile::ReadAll({"client.qss"}, ":/"));
}

} // namespace host
