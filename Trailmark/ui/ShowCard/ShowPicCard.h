#pragma once
// One framed picture of a capture card with its caption.

#include "JSONStruct/Alarm/AlarmRecords.h"

#include <QtGui/QImage>
#include <QtWidgets/QWidget>

#include <memory>

namespace Ui {
class CShowPicCard;
}

namespace Trailmark {

struct ShowPicInfo
{
    enum Color { Blue = 0, Green = 1, Red = 2 };

    std::shared_ptr<protocol::PicBinary> picData; // shared with the alarm
    protocol::PictureRect rect{0, 0, 0, 0};
    bool stretch = true; // false: keeps its proportions
    bool crop = false;   // shows only the rectangle
    bool colored = true;
    int colorType = Blue;
    QString text;
};

class CShowPicCard : public QWidget
{
    Q_OBJECT
public:
    explicit CShowPicCard(QWidget* pParent);
    ~CShowPicCard() override;

    // Decodes the picture at once. Without bytes the card stays as it is.
    void setPicInfo(const ShowPicInfo& info);
    void showImg(const QSize& size);

protected:
    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;

private:
    void showText();

    const std::unique_ptr<Ui::CShowPicCard> m_ui;
    QString m_strText;
    QImage m_picture;
    Qt::AspectRatioMode m_mode = Qt::IgnoreAspectRatio;
};

} // namespace Trailmark
