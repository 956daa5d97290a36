#pragma once
// A capture card for a person who was recognised by the whole body.

#include "Trailmark/ui/ShowCard/ShowCard.h"

namespace Ui {
class CHumanBodyCard;
}

namespace Trailmark {

class CHumanBodyCard : public CShowCard
{
    Q_OBJECT
public:
    explicit CHumanBodyCard(QWidget* pParent);
    ~CHumanBodyCard() override;

    void setAlarmInfo(const protocol::IntelAlarmFaceContrastInfo& contrast) override;

private:
    const std::unique_ptr<Ui::CHumanBodyCard> m_ui;
};

} // namespace Trailmark
