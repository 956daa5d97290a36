#include "KestroGUIToolkit/CalendarTime.h"

#include "KestroGUIToolkit/Widgets.h"

#include <QtGui/QTextCharFormat>
#include <QtWidgets/QCalendarWidget>
#include <QtWidgets/QGridLayout>
#include <QtWidgets/QTimeEdit>

namespace KestroGUIToolkit {

CCalendarTimeWidget::CCalendarTimeWidget(QWidget* pParent, Qt::WindowFlags flags) : QWidget(pParent, flags)
{
    setMinimumSize(300, 270);
}

void CCalendarTimeWidget::setVisible(bool bVisible)
{
    if (bVisible && !m_pCalendar)
        Build();
    QWidget::setVisible(bVisible);
}

void CCalendarTimeWidget::Build()
{
    m_pCalendar = new QCalendarWidget;
    m_pCalendar->setVerticalHeaderFormat(QCalendarWidget::NoVerticalHeader);
    for (const Qt::DayOfWeek day : {Qt::Saturday, Qt::Sunday})
        m_pCalendar->setWeekdayTextFormat(day, {});
    m_pTime = new QTimeEdit(QTime::currentTime());
    m_pTime->setDisplayFormat(QStringLiteral("HH:mm:ss"));
    m_pTime->setButtonSymbols(QAbstractSpinBox::NoButtons);
    auto* pConfirm = new CCommandButton(tr("Confirm"));
    connect(pConfirm, &QPushButton::clicked, this, &CCalendarTimeWidget::SignalClickedConfirmBtn);

    auto* pLayout = new QGridLayout(this);
    pLayout->setContentsMargins(0, 8, 0, 8);
    pLayout->addWidget(m_pCalendar, 0, 0, 1, 2);
    pLayout->addWidget(m_pTime, 1, 0);
    pLayout->addWidget(pConfirm, 1, 1);
}

void CCalendarTimeWidget::GetDateTime(QDateTime& dtPicked) const
{
    dtPicked =
        m_pCalendar ? QDateTime(m_pCalendar->selectedDate(), m_pTime->time()) : QDateTime::currentDateTime();
}

} // namespace KestroGUIToolkit
