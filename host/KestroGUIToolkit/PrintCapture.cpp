/*
 * Shows a picture with its name and time on a landscape A4 page and writes that page to a PDF
 * file. One drawing routine serves both the preview and the PDF, so they share a layout. Name,
 * picture path and time have to be set before the page is loaded, since loading reads the picture
 * that printing uses later. The PDF is built in memory and then saved in one go.
 */
#include "KestroGUIToolkit/PrintCapture.h"

#include "site/Site.h"

#include <Fundra/StringUtil.h>
#include <Fundra/WholeFile.h>

#include <QtCore/QBuffer>
#include <QtCore/QDir>
#include <QtCore/QStandardPaths>
#include <QtCore/QUrl>
#include <QtGui/QPainter>
#include <QtGui/QPdfWriter>
#include <QtWidgets/QVBoxLayout>

#include <algorithm>

namespace KestroGUIToolkit {

namespace {

// An A4 page on its side, in points.
constexpr QSize PAGE(842, 595);
constexpr int MARGIN = 42;
constexpr int CAPTION_HEIGHT = 34;
constexpr int GAP = 16;
constexpr int NAME_LINES = 10; // about half the page
// At a pixel ratio of 1 the preview measures 556 by 393 pixels.
constexpr double PREVIEW_SCALE = 0.66;

QString PrintFolder()
{
    const QString strDefault = QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation);
    return QString::fromStdString(host::Site::Instance().Answer("PrintFolder", strDefault.toStdString()));
}

} // namespace

CPrintCaptureDialog::CPrintCaptureDialog(QWidget* pParent)
    : CBaseDialogWithBottom(pParent), m_pPage(new QLabel), m_pResult(new QLabel)
{
    SetTitle("Print");
    m_pResult->setObjectName("PrintResult");
    m_pResult->setOpenExternalLinks(true);
    m_pResult->setWordWrap(true);
    m_pResult->setMinimumHeight(m_pResult->fontMetrics().height()); // so that nothing moves when it speaks

    GetConfirmButton()->setText("Print to PDF");
    // Takes away the accepting, so that the dialog stays open and can show the result.
    GetConfirmButton()->disconnect(this);
    connect(GetConfirmButton(), &QPushButton::clicked, this, &CPrintCaptureDialog::Print);
    GetCancelButton()->setText("Close");

    auto* pLayout = new QVBoxLayout(GetSetupWidget());
    pLayout->setContentsMargins(20, 16, 20, 8);
    pLayout->setSpacing(10);
    pLayout->addWidget(m_pPage);
    pLayout->addWidget(m_pResult);
    // The window follows its contents, also when the result wraps onto more lines.
    layout()->setSizeConstraint(QLayout::SetFixedSize);
}

void CPrintCaptureDialog::LoadPrint()
{
    // A failed load leaves a null picture: the button goes grey, but the page is still drawn with
    // its caption.
    m_picture.load(m_strPicturePath);
    GetConfirmButton()->setEnabled(!m_picture.isNull());
    m_pResult->setText(m_picture.isNull() ? "The picture cannot be read." : QString());

    const qreal dPixels = devicePixelRatioF();
    QPixmap page(PAGE * PREVIEW_SCALE * dPixels);
    page.fill(Qt::white);
    DrawPage(page);
    // Set only after drawing, because a painter would apply the ratio on top of the page's own
    // scale.
    page.setDevicePixelRatio(dPixels);
    m_pPage->setPixmap(page);
}

void CPrintCaptureDialog::DrawPage(QPaintDevice& device) const
{
    QPainter painter(&device);
    painter.setRenderHints(QPainter::SmoothPixmapTransform | QPainter::TextAntialiasing);
    // From here on everything is measured in points, whatever the device's resolution.
    painter.scale(device.width() / qreal(PAGE.width()), device.height() / qreal(PAGE.height()));

    const QRect sheet = QRect({}, PAGE).adjusted(MARGIN, MARGIN, -MARGIN, -MARGIN);
    // Fits the picture under a caption of the given height. The sheet is 758 by 511, so a 1920 by
    // 1080 picture below 34 points of caption becomes 758 by 426.
    const auto pictureBelow = [&](int iCaptionHeight) {
        QRect place({},
                    m_picture.size().scaled(sheet.size() - QSize(0, iCaptionHeight), Qt::KeepAspectRatio));
        place.moveCenter(sheet.center());
        place.moveTop(sheet.top() + iCaptionHeight);
        return place;
    };
    // The caption is as wide as the picture is under a caption of normal height, and keeps that
    // width if the picture shrinks later.
    QRect caption = pictureBelow(CAPTION_HEIGHT);
    caption.setTop(sheet.top());
    QFont timeFont = painter.font(), nameFont = painter.font();
    timeFont.setPixelSize(13);
    nameFont.setPixelSize(18);

    // A long name takes more lines beside the time, and the picture makes room, but not all of it.
    painter.setFont(timeFont);
    // Measured first, as the name gets only the width that the time leaves.
    const int iTimeWidth = painter.boundingRect(caption, 0, m_strTime).width();
    painter.setFont(nameFont);
    QTextOption lines(Qt::AlignLeft | Qt::AlignBottom);
    lines.setWrapMode(QTextOption::WrapAtWordBoundaryOrAnywhere);
    QRectF name = caption.adjusted(0, 0, -iTimeWidth - GAP, 0);
    // The limit is the length of ten full lines laid end to end: a name 600 wide is cut at 6000.
    const QString strName = painter.fontMetrics().elidedText(m_strName.simplified(), Qt::ElideRight,
                                                             NAME_LINES * int(name.width()));
    const int iNameHeight = qCeil(painter.boundingRect(name, strName, lines).height());
    // A name 22 high keeps the caption at 34, while one 66 high raises it to 74.
    const int iCaptionHeight = std::max(CAPTION_HEIGHT, iNameHeight + GAP / 2);
    painter.drawImage(pictureBelow(iCaptionHeight), m_picture);

    // Leaves 8 points between the text and the picture; both texts stand on this lower edge.
    caption.setHeight(iCaptionHeight - GAP / 2);
    name.setHeight(caption.height());
    painter.setPen(Qt::black);
    painter.drawText(name, strName, lines);
    painter.setFont(timeFont);
    painter.setPen(Qt::darkGray);
    painter.drawText(caption, Qt::AlignRight | Qt::AlignBottom, m_strTime);
}

QString CPrintCaptureDialog::FilePath() const
{
    QString strName = m_strName + " " + m_strTime;
    // A time of 12:30:05 becomes 12.30.05 in the file name.
    strName.replace(':', '.');
    using namespace Fundra::StringUtil;
    // The suffix is added after shortening, so it cannot be cut off.
    return PrintFolder() + "/" +
           QString::fromStdString(ShortenName(StringEraseInvalidChar(strName.toStdString()))) + ".pdf";
}

void CPrintCaptureDialog::Print()
{
    const QString strPath = FilePath();
    QDir().mkpath(PrintFolder());
    QBuffer page;
    page.open(QIODevice::WriteOnly);
    {
        QPdfWriter writer(&page);
        // No margins here, since the drawing keeps its own inside the full sheet.
        writer.setPageLayout({QPageSize(QPageSize::A4), QPageLayout::Landscape, {}});
        writer.setTitle(m_strName);
        DrawPage(writer);
    }
    // The writer has ended with its block, so the buffer holds the complete PDF.
    if (!Fundra::CWholeFile::Save(strPath.toStdString(), page.data().toStdString())) {
        m_pResult->setText("The file cannot be written.");
        return;
    }
    // Both values go in with one call: in a second one, a "%20" of the encoded path would be taken
    // for a placeholder.
    m_pResult->setText(QString("Printed to <a href=\"%1\">%2</a>")
                           .arg(QString::fromLatin1(QUrl::fromLocalFile(strPath).toEncoded()).toHtmlEscaped(),
                                QFileInfo(strPath).fileName().toHtmlEscaped()));
}

} // namespace KestroGUIToolkit
