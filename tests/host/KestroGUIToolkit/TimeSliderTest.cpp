/*
 * Draws a time slider into an SVG and reads its labels back as text, to check that a day of 23 or
 * 25 hours neither repeats nor skips a date.
 */
#include "support/TestMain.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtSvg/QSvgGenerator>

using KestroGUIToolkit::CMultiTimeSlider;

class TimeSliderTest : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase()
    {
        // The rule changes the clocks on the last Sundays of March and October, which in 2026 are
        // the two dates tested below. tzset() makes the C library read it.
        qputenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3");
        tzset();
    }

    void labelsEachDayOnceWhenTheClocksChange()
    {
        for (const QDate& changed : {QDate(2026, 3, 29), QDate(2026, 10, 25)}) {
            CMultiTimeSlider slider;
            slider.resize(1400, 24);
            slider.SetCurrentTime({changed, {12, 0}});
            // Runs for 1, 2, 4 and 8, so it zooms out four times.
            for (int iDays = 1; iDays < 16; iDays *= 2)
                slider.OnSlotZoomOut();
            QStringList lstDays;
            // Sixteen days are expected, for the March change 03-22 to 04-06.
            for (int iDay = -7; iDay <= 8; ++iDay)
                lstDays << QLocale::c().toString(changed.addDays(iDay), "MM-dd");
            QCOMPARE(Labels(slider), lstDays);
        }
    }

private:
    // The texts that it draws, from left to right.
    static QStringList Labels(CMultiTimeSlider& slider)
    {
        QBuffer drawing;
        QSvgGenerator generator;
        generator.setOutputDevice(&drawing);
        slider.render(&generator);
        QStringList lstLabels;
        // Takes in times such as 12:00 as well as dates, so a stray time label would fail the
        // comparison.
        static const QRegularExpression rxLabel(">([0-9]+[-:][0-9]+)<");
        for (auto it = rxLabel.globalMatch(drawing.data()); it.hasNext();)
            lstLabels << it.next().captured(1);
        return lstLabels;
    }
};

TEST_MAIN(TimeSliderTest)
#include "TimeSliderTest.moc"
