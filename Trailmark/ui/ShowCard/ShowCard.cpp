#include "Trailmark/ui/ShowCard/ShowCard.h"

#include "Trailmark/model/CaptureKind.h"
#include "Trailmark/ui/AlarmText.h"
#include "Trailmark/ui/ShowCard/CapturePicture.h"
#include "Trailmark/ui/ShowCard/Similarity.h"

#include <algorithm>
#include <cmath>

namespace Trailmark {

int Percentage(double dSimilarity)
{
    return std::isnan(dSimilarity) ? 0 : static_cast<int>(std::clamp(dSimilarity, 0.0, 1.0) * 100.0 + 0.5);
}

QString LibraryCaption(const protocol::IntelAlarmPeopleInfo& person)
{
    return AlarmText(person.Name) + (person.FDname.empty() ? QString() : ':' + AlarmText(person.FDname));
}

void CShowCard::SetForm(const Parts& parts, const std::vector<ScaledLayout>& vecLayouts)
{
    m_parts = parts;
    m_vecLayouts = vecLayouts;
    m_design = size();
}

void CShowCard::FitToPage(const QSize& page)
{
    setFixedSize(page.width() * m_design.width() / designPage.width(),
                 page.height() * m_design.height() / designPage.height());
}

void CShowCard::resizeEvent(QResizeEvent* pEvent)
{
    QWidget::resizeEvent(pEvent);
    for (ScaledLayout& layout : m_vecLayouts)
        layout.Scale(double(width()) / m_design.width(), double(height()) / m_design.height());
}

void CShowCard::Fill(const protocol::IntelAlarmFaceContrastInfo& contrast, const Capture& capture,
                     int iLibraryColor)
{
    ShowPicInfo snap;
    snap.text = capture.strCaption;
    if (HasPicture(capture.target)) {
        snap.picData = capture.target.picBinary;
    } else {
        snap.picData = capture.scene.picBinary;
        snap.crop = !capture.scene.PictureRectList.empty();
        if (snap.crop)
            snap.rect = capture.scene.PictureRectList.front();
    }
    m_parts.pSnap->setPicInfo(snap);

    const protocol::IntelAlarmPeopleInfo& person = contrast.IntelAlarmPeopleInfo;
    ShowPicInfo library;
    library.picData = person.Pic.picBinary;
    library.text = LibraryCaption(person);
    library.colorType = iLibraryColor;
    m_parts.pLibrary->setPicInfo(library);

    m_parts.pGauge->setSimilarity(Percentage(contrast.Similarity));
}

} // namespace Trailmark
