#pragma once
// A capture card for a person who was recognised by the face.

#include "Trailmark/ui/ShowCard/ShowCard.h"

namespace Ui {
class CHumanFaceCard;
}

namespace Trailmark {

class CHumanFaceCard : public CShowCard
{
    Q_OBJECT
public:
    explicit CHumanFaceCard(QWidget* pParent);
    ~CHumanFaceCard() override;

    void setAlarmInfo(const protocol::IntelAlarmFaceContrastInfo& contrast) override;

private:
    const std::unique_ptr<Ui::CHumanFaceCard> m_ui;
};

} // namespace Trailmark
