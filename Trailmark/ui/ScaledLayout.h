#pragma once
// A layout whose margins and spacing keep their share of a widget that may have any size.

#include <QtCore/QMargins>
#include <QtWidgets/QBoxLayout>

namespace Trailmark {

// The size of a main-view page for which the forms are drawn.
inline constexpr QSize designPage(1920, 830);

class ScaledLayout
{
public:
    // The layout stands as the form made it, for the widget's design size.
    explicit ScaledLayout(QBoxLayout* pLayout)
        : m_pLayout(pLayout), m_margins(pLayout->contentsMargins()), m_iSpacing(pLayout->spacing())
    {
    }

    void Scale(double dHorizontal, double dVertical)
    {
        const auto scaled = [](int iLength, double dFactor) { return qRound(iLength * dFactor); };
        m_pLayout->setContentsMargins(
            scaled(m_margins.left(), dHorizontal), scaled(m_margins.top(), dVertical),
            scaled(m_margins.right(), dHorizontal), scaled(m_margins.bottom(), dVertical));
        const bool bRow = m_pLayout->direction() == QBoxLayout::LeftToRight;
        m_pLayout->setSpacing(scaled(m_iSpacing, bRow ? dHorizontal : dVertical));
    }

private:
    QBoxLayout* m_pLayout;
    QMargins m_margins;
    int m_iSpacing;
};

} // namespace Trailmark
