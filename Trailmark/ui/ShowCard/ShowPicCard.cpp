#include "Trailmark/ui/ShowCard/ShowPicCard.h"

#include "Trailmark/ui/ShowCard/CapturePicture.h"
#include "playwindow/common/Log.h"
#include "ui_ShowPicCard.h"

#include <Fundra/Fundra.h>
#include <KestroGUIToolkit/Tools.h>

namespace Trailmark {

namespace {

// Enough for a screen of 2560 x 1440; a quarter of a full-HD scene's height is what JPEG decodes fastest.
constexpr QSize keptSize(200, 270);

struct ColorScheme
{
    const char* caption;
    const char* frame;
};
constexpr ColorScheme colorSchemes[] = {
    {"#3DBDF4", "rgba(112,224,250,0.4)"},
    {"#19DEB1", "rgba(112, 250, 181,0.4)"},
    {"#E65656", "rgba(230,86,86,0.4)"},
};

} // namespace

CShowPicCard::CShowPicCard(QWidget* pParent) : QWidget(pParent), m_ui(std::make_unique<Ui::CShowPicCard>())
{
    m_ui->setupUi(this);
    m_ui->m_pPic->installEventFilter(this);
    m_ui->m_pShowInfo->installEventFilter(this);
}

CShowPicCard::~CShowPicCard() = default;

void CShowPicCard::setPicInfo(const ShowPicInfo& info)
{
    if (!info.picData || info.picData->bytes.empty())
        return;
    m_strText = info.text;
    m_ui->m_pShowInfo->setToolTip(KestroGUIToolkit::PlainToolTip(info.text));
    if (info.colored && info.colorType >= 0 && info.colorType < static_cast<int>(std::size(colorSchemes))) {
        const ColorScheme& scheme = colorSchemes[info.colorType];
        m_ui->m_pShowInfo->setStyleSheet(QString("QLabel{background-color: %1;font-family: MicrosoftYaHei;"
                                                 "font-weight: bold;font-size: 12px;color: #FFFFFF; }")
                                             .arg(scheme.caption));
        m_ui->m_pBg->setStyleSheet(QString("border: 1px solid %1;").arg(scheme.frame));
    }

    m_mode = info.stretch ? Qt::IgnoreAspectRatio : Qt::KeepAspectRatio;
    const protocol::PictureRect whole(0, 0, 1, 1);
    m_picture = DecodePicture(info.picData->bytes, info.crop ? info.rect : whole,
                              keptSize * devicePixelRatioF(), m_mode);
    if (m_picture.isNull()) {
        KestroPlayWindow::LogError("", Fundra::StringUtil::FormatString(
                                           "xqv CShowPicCard::showImg: Load Image data failed.dwLength: %d",
                                           static_cast<int>(info.picData->bytes.size())));
        m_ui->m_pPic->setPixmap(QPixmap(":/Img/Images/Trailmark/card_face_blank.png"));
    }
    showImg(m_ui->m_pPic->size());
    showText();
}

void CShowPicCard::showImg(const QSize& size)
{
    if (m_picture.isNull())
        return;
    QPixmap shown =
        QPixmap::fromImage(m_picture.scaled(size * devicePixelRatioF(), m_mode, Qt::SmoothTransformation));
    shown.setDevicePixelRatio(devicePixelRatioF());
    m_ui->m_pPic->setPixmap(shown);
}

void CShowPicCard::showText()
{
    QLabel& label = *m_ui->m_pShowInfo;
    label.setText(label.fontMetrics().elidedText(m_strText, Qt::ElideRight, label.contentsRect().width()));
}

// The labels get their final size only after the card has got its own.
bool CShowPicCard::eventFilter(QObject* pWatched, QEvent* pEvent)
{
    if (pEvent->type() == QEvent::Resize) {
        if (pWatched == m_ui->m_pPic)
            showImg(m_ui->m_pPic->size());
        else
            showText();
    }
    return QWidget::eventFilter(pWatched, pEvent);
}

} // namespace Trailmark
