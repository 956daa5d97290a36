#include "KestroGUIToolkit/CalendarTime.h"

#include "KestroGUIToolkit/Widgets.h"

#include <QtGui/QKeyEvent>
#include <QtGui/QTextCharFormat>
#include <QtWidgets/QCalendarWidget>
#include <QtWidgets/QGridLayout>
#include <QtWidgets/QLineEdit>
#include <QtWidgets/QTimeEdit>

#include <algorithm>

namespace KestroGUIToolkit {

namespace {

// Takes a time as it is typed. Qt's own refuses digits where nothing is selected, and goes on by itself where
// a number is complete, so that a colon then skips the next one; after a single 0 the colon does nothing.
class TimeEdit : public QTimeEdit
{
public:
    TimeEdit() : QTimeEdit(QTime::currentTime())
    {
        setDisplayFormat(QStringLiteral("HH:mm:ss"));
        setButtonSymbols(QAbstractSpinBox::NoButtons);
    }

protected:
    void keyPressEvent(QKeyEvent* pEvent) override
    {
        if (pEvent->key() == Qt::Key_Shift) // for the colon
            return;
        const QString strSelected = lineEdit()->selectedText();
        const bool bDigit = pEvent->text() >= "0" && pEvent->text() <= "9";
        if (bDigit && (strSelected.isEmpty() ? !m_bTyping : strSelected.contains(':')))
            setSelectedSection(strSelected.isEmpty() ? currentSection() : HourSection);
        const bool bWentOn = m_bTyping && !strSelected.isEmpty();
        m_bTyping = bDigit;
        if (pEvent->text() != ":")
            QTimeEdit::keyPressEvent(pEvent);
        else if (!bWentOn)
            setSelectedSection(sectionAt(std::min(currentSectionIndex() + 1, sectionCount() - 1)));
    }

private:
    bool m_bTyping = false; // the last key was a digit
};

} // namespace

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
    m_pTime = new TimeEdit;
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
    if (m_pTime)
        m_pTime->interpretText(); // its last number may be half typed
    dtPicked =
        m_pCalendar ? QDateTime(m_pCalendar->selectedDate(), m_pTime->time()) : QDateTime::currentDateTime();
}

} // namespace KestroGUIToolkit
