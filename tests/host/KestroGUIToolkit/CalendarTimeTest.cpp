/*
 * Plays a user who enters a time in the calendar's time widget with mouse and keyboard, and checks
 * the time the widget then gives out. The first test combines ways of entering the field with ways
 * of writing the same time. The second opens the widget, pastes a time and confirms it without
 * touching the mouse. Real key and mouse events are sent, because focus, selection and half-typed
 * digits are what decides the result.
 */
#include "KestroGUIToolkit/CalendarTime.h"
#include "support/TestMain.h"

#include <QtCore/QDateTime>
#include <QtGui/QClipboard>
#include <QtTest/QtTest>
#include <QtWidgets/QLineEdit>
#include <QtWidgets/QTimeEdit>

class CalendarTimeTest : public QObject
{
    Q_OBJECT

private slots:
    // Six ways in and four spellings make 24 rows, and all of them mean 9:05:00. The test compares
    // the names of the ways as text, so a name changed here has to be changed there too.
    void takesTheTimeThatIsTyped_data()
    {
        QTest::addColumn<QString>("entered"); // how the field was entered
        QTest::addColumn<QString>("typed");
        for (const char* szEntered :
             {"click", "click on the minutes", "click beside it", "double click", "Tab", "all selected"})
            for (const char* szTyped : {"09:05:00", "090500", "9.05.00", "9:5:0"})
                QTest::addRow("%s, %s", szEntered, szTyped) << szEntered << szTyped;
    }

    void takesTheTimeThatIsTyped()
    {
        QFETCH(QString, entered);
        QFETCH(QString, typed);
        KestroGUIToolkit::CCalendarTimeWidget widget;
        widget.show();
        QVERIFY(QTest::qWaitForWindowExposed(&widget));
        auto* pTime = widget.findChild<QTimeEdit*>();
        // None of these parts agrees with 9:05:00, so hours, minutes and seconds must all come
        // from what is typed. The places to click are also measured on this text.
        pTime->setTime({14, 35, 20});
        auto* pField = pTime->findChild<QLineEdit*>();
        // One digit leaves the hours half typed. The next entry must start anew and not add to it.
        QTest::keyClick(pTime, '2'); // left over from the last time
        pTime->clearFocus();
        if (entered.startsWith("click")) {
            // The text up to the click: within the hours, past the end of the time, or within the
            // minutes.
            const QString strLeftOfIt = entered == "click"             ? "1"
                                        : entered == "click beside it" ? "14:35:20--"
                                                                       : "14:3";
            // Measured in the field's own font, so the click meets the same digit whatever font
            // the machine has.
            const int iX = pField->fontMetrics().horizontalAdvance(strLeftOfIt);
            QTest::mouseClick(pField, Qt::LeftButton, {}, {iX, 5});
        } else if (entered == "double click")
            QTest::mouseDClick(pField, Qt::LeftButton, {}, {5, 5});
        else
            pTime->setFocus(Qt::TabFocusReason);
        // This way in has also taken the focus by Tab above. Selecting everything comes on top of
        // it.
        if (entered == "all selected")
            pTime->selectAll();
        for (const QChar sign : typed) { // as by a hand
            // Many keyboards need Shift for a colon. Its own press and release are sent too, as
            // they must not disturb the digits typed so far.
            const bool bShift = sign == ':';
            if (bShift)
                QTest::keyPress(pTime, Qt::Key_Shift);
            QTest::keyClick(pTime, sign.toLatin1(), bShift ? Qt::ShiftModifier : Qt::NoModifier);
            if (bShift)
                QTest::keyRelease(pTime, Qt::Key_Shift);
        }
        QDateTime dtPicked;
        widget.GetDateTime(dtPicked);
        // The seconds must be 0, so the old 20 has to be gone as well.
        QCOMPARE(dtPicked.time(), QTime(9, 5));
    }

    void isReachedByTheKeyboard()
    {
        KestroGUIToolkit::CCalendarTimeWidget widget;
        widget.show();
        widget.activateWindow();
        // Without an active window there is no focus widget to send the keys to.
        QVERIFY(QTest::qWaitForWindowActive(&widget));
        auto* pTime = widget.findChild<QTimeEdit*>();
        pTime->setTime({14, 35, 20});
        QSignalSpy confirmed(&widget, &KestroGUIToolkit::CCalendarTimeWidget::SignalClickedConfirmBtn);
        // The space, the date and the line end around the time must not keep it from being taken.
        QGuiApplication::clipboard()->setText(" 2026-12-24 09:05:00\n");
        // The keys go to whatever has the focus, not to the time field by name. This shows that
        // the field has it as soon as the widget opens.
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_V, Qt::ControlModifier);
        QCOMPARE(pTime->time(), QTime(9, 5));
        // Return confirms from within the field.
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Return);
        QCOMPARE(confirmed.size(), 1);
        // A single Tab has to lead from the field to the confirm button, which Space then presses
        // for the second signal.
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Tab);
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Space);
        QCOMPARE(confirmed.size(), 2);
    }
};

TEST_MAIN(CalendarTimeTest)
#include "CalendarTimeTest.moc"
