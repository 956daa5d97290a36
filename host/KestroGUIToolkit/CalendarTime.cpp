#include "KestroGUIToolkit/CalendarTime.h"

#include "KestroGUIToolkit/Widgets.h"

#include <QtGui/QClipboard>
#include <QtGui/QGuiApplication>
#include <QtGui/QKeyEvent>
#include <QtGui/QTextCharFormat>
#include <QtWidgets/QApplication>
#include <QtWidgets/QCalendarWidget>
#include <QtWidgets/QGridLayout>
#include <QtWidgets/QLineEdit>
#include <QtWidgets/QTimeEdit>

#include <algorithm>
#include <array>

namespace KestroGUIToolkit {

namespace {

// Takes a time as it is typed or pasted, with colons, dots or nothing between its numbers, wherever the field
// was clicked. Qt's own begins in the section under the cursor, refuses digits where nothing is selected, and
// goes on by itself where a number is complete, so that a colon then skips the next one.
class TimeEdit : public QTimeEdit
{
public:
    TimeEdit() : QTimeEdit(QTime::currentTime())
    {
        setDisplayFormat(QStringLiteral("HH:mm:ss"));
        setButtonSymbols(QAbstractSpinBox::NoButtons);
        lineEdit()->installEventFilter(this);
    }

protected:
    bool eventFilter(QObject* pWatched, QEvent* pEvent) override
    {
        if (pEvent->type() == QEvent::MouseButtonPress || pEvent->type() == QEvent::MouseButtonDblClick)
            m_listTyped.clear();
        return QTimeEdit::eventFilter(pWatched, pEvent);
    }

    void focusInEvent(QFocusEvent* pEvent) override
    {
        m_listTyped.clear();
        QTimeEdit::focusInEvent(pEvent);
    }

    void keyPressEvent(QKeyEvent* pEvent) override
    {
        if (pEvent->matches(QKeySequence::Paste)) {
            m_listTyped.clear();
            for (const QChar sign :
                 QGuiApplication::clipboard()->text().trimmed().section(' ', -1)) // no date
                Take(sign);
        } else if (const QString strKey = pEvent->text(); strKey.size() == 1 && strKey.front().isPrint()) {
            Take(strKey.front());
        } else if (pEvent->key() != Qt::Key_Shift) { // for the colon
            m_listTyped.clear();
            QTimeEdit::keyPressEvent(pEvent);
        }
    }

private:
    void Take(QChar sign)
    {
        if (sign.isDigit())
            TakeDigit(QString::number(sign.digitValue()));
        else
            m_bNumberEnds = true;
    }

    void TakeDigit(const QString& strDigit)
    {
        if (m_listTyped.isEmpty()) {
            interpretText();
            Begin(lineEdit()->selectedText().contains(':') ? 0 : currentSectionIndex());
        } else if (!m_bNumberEnds) {
            QStringList listLonger = m_listTyped;
            listLonger.back() += strDigit;
            if (Show(listLonger) || listLonger.back().size() == 2) // no hour 24: the digit is refused
                return;
        }
        m_bNumberEnds = false;
        if (Show(m_listTyped + QStringList(strDigit)))
            return;
        Begin(0); // the time was complete
        Show({strDigit});
    }

    void Begin(int iSection)
    {
        m_listTyped.clear();
        m_iChosen = iSection;
        m_tmBefore = time();
    }

    // One number is meant for the section that was chosen, several are a time from its hour on.
    bool Show(const QStringList& listNumbers)
    {
        std::array aParts{m_tmBefore.hour(), m_tmBefore.minute(), m_tmBefore.second()};
        const bool bFromHour = listNumbers.size() > 1 && listNumbers.front().toInt() < 24;
        const int iFirst = bFromHour ? 0 : m_iChosen;
        if (iFirst + listNumbers.size() > int(aParts.size()) || listNumbers.back().size() > 2)
            return false;
        std::transform(listNumbers.begin(), listNumbers.end(), aParts.begin() + iFirst,
                       [](const QString& strNumber) { return strNumber.toInt(); });
        const QTime tmTyped(aParts[0], aParts[1], aParts[2]);
        if (!tmTyped.isValid())
            return false;
        m_listTyped = listNumbers;
        setTime(tmTyped);
        setSelectedSection(sectionAt(iFirst + listNumbers.size() - 1));
        return true;
    }

    QStringList m_listTyped;    // the numbers since the field was entered or clicked
    bool m_bNumberEnds = false; // the next digit begins another
    int m_iChosen = 0;          // the section that was clicked
    QTime m_tmBefore;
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

// In a menu "Tab" would go to the next entry.
bool CCalendarTimeWidget::focusNextPrevChild(bool bNext)
{
    const std::array<QWidget*, 3> aStops{m_pTime, m_pConfirm, m_pCalendar};
    const auto* pAt = std::ranges::find_if(aStops, [](const QWidget* pStop) {
        return pStop->hasFocus() || pStop->isAncestorOf(QApplication::focusWidget());
    });
    const std::size_t uAt = pAt == aStops.end() ? 0 : pAt - aStops.begin() + (bNext ? 1 : 2);
    aStops[uAt % aStops.size()]->setFocus(bNext ? Qt::TabFocusReason : Qt::BacktabFocusReason);
    return true;
}

void CCalendarTimeWidget::Build()
{
    m_pCalendar = new QCalendarWidget;
    m_pCalendar->setVerticalHeaderFormat(QCalendarWidget::NoVerticalHeader);
    for (const Qt::DayOfWeek day : {Qt::Saturday, Qt::Sunday})
        m_pCalendar->setWeekdayTextFormat(day, {});
    m_pTime = new TimeEdit;
    m_pConfirm = new CCommandButton(tr("Confirm"));
    connect(m_pConfirm, &QPushButton::clicked, this, &CCalendarTimeWidget::SignalClickedConfirmBtn);
    connect(m_pTime->findChild<QLineEdit*>(), &QLineEdit::returnPressed, this,
            &CCalendarTimeWidget::SignalClickedConfirmBtn);

    auto* pLayout = new QGridLayout(this);
    pLayout->setContentsMargins(0, 8, 0, 8);
    pLayout->addWidget(m_pCalendar, 0, 0, 1, 2);
    pLayout->addWidget(m_pTime, 1, 0);
    pLayout->addWidget(m_pConfirm, 1, 1);
    m_pTime->setFocus();
}

void CCalendarTimeWidget::GetDateTime(QDateTime& dtPicked) const
{
    if (m_pTime)
        m_pTime->interpretText(); // its last number may be half typed
    dtPicked =
        m_pCalendar ? QDateTime(m_pCalendar->selectedDate(), m_pTime->time()) : QDateTime::currentDateTime();
}

} // namespace KestroGUIToolkit
