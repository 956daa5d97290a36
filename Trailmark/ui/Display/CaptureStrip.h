#pragma once
// The column of capture cards: newest on top, never more than twenty.

#include "Trailmark/ui/ScaledLayout.h"

#include <QtCore/QSize>

class QVBoxLayout;
class QWidget;

namespace agorant {
struct IntelAlarmEventInfo;
}

namespace Trailmark {

class CShowCard;

class CaptureStrip
{
public:
    // Takes the widget that holds the cards, and the layout around it, whose margins follow the page.
    CaptureStrip(QWidget* pCardWnd, QBoxLayout* pFrameLayout);

    CShowCard* MakeCard(const agorant::IntelAlarmEventInfo& alarm) const; // null: the alarm gets none
    void Add(CShowCard* pCard);
    void Clear();
    void SetPageSize(const QSize& page);

private:
    void RemoveOldest();

    ScaledLayout m_frameLayout;
    QWidget* const m_pCardWnd;
    QVBoxLayout* const m_pStripLayout; // from the bottom up: a spacer, then the cards
    QSize m_page = designPage;
};

} // namespace Trailmark
