#pragma once
// A capture card: the captured person, the matched person of a library, and how alike they are.

#include "Trailmark/ui/ScaledLayout.h"
#include "Trailmark/ui/ShowCard/ShowPicCard.h"

#include <vector>

namespace Trailmark {

class CSimilarity;

// A similarity from 0 to 1 as a whole percentage; devices also send values outside.
int Percentage(double dSimilarity);

// Name and library, as far as they are known.
QString LibraryCaption(const protocol::IntelAlarmPeopleInfo& person);

class CShowCard : public QWidget
{
    Q_OBJECT
public:
    virtual void setAlarmInfo(const protocol::IntelAlarmFaceContrastInfo& contrast) = 0;

    // Gives the card its share of a page of the main view.
    void FitToPage(const QSize& page);

protected:
    using QWidget::QWidget;

    // The form's widgets; the card's size is the design size that the form has given it.
    struct Parts
    {
        CShowPicCard* pSnap = nullptr;
        CSimilarity* pGauge = nullptr;
        CShowPicCard* pLibrary = nullptr;
    };
    void SetForm(const Parts& parts, const std::vector<ScaledLayout>& vecLayouts);

    struct Capture
    {
        const protocol::AlarmPictureInfo& target;
        const protocol::AlarmPictureInfo& scene; // shown, cut to the target, when the target has no picture
        QString strCaption;
    };
    void Fill(const protocol::IntelAlarmFaceContrastInfo& contrast, const Capture& capture,
              int iLibraryColor);

    void resizeEvent(QResizeEvent* pEvent) override;

private:
    Parts m_parts;
    std::vector<ScaledLayout> m_vecLayouts;
    QSize m_design;
};

} // namespace Trailmark
