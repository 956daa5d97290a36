#include "playwindow/ui/Playback/menu/PrecisePositionMenuWidget.h"

#include "ui_PrecisePositionMenuWidget.h"

namespace KestroPlayWindow {

CPrecisePositionMenuWidget::CPrecisePositionMenuWidget(QWidget* pParent)
    : CWidgetMenu(pParent), m_pUi(std::make_unique<Ui::CPrecisePositionMenuWidgetClassUi>())
{
    m_pUi->setupUi(this);
    connect(m_pUi->m_pCalendarTimeWidget, &KestroGUIToolkit::CCalendarTimeWidget::SignalClickedConfirmBtn,
            this, &CPrecisePositionMenuWidget::OnClickedConfirmBtn);
}

CPrecisePositionMenuWidget::~CPrecisePositionMenuWidget() = default;

void CPrecisePositionMenuWidget::OnClickedConfirmBtn()
{
    QDateTime dtTime;
    m_pUi->m_pCalendarTimeWidget->GetDateTime(dtTime);
    hide();
    emit SignalDateChanged(dtTime);
}

} // namespace KestroPlayWindow
