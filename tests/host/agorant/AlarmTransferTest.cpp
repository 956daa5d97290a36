/*
 * Checks how alarms travel from whoever raises them to a receiver in the test's thread. Each test
 * raises alarms whose plate tells them apart, and Take copies the plates into a list in the order
 * of arrival. The connection picks its way by thread: a signal from the receiver's own thread
 * calls Take at once, one from another thread waits for the event loop.
 */
#include "support/TestMain.h"

#include <agorant/agorant.h>

#include <thread>

using agorant::AlarmTransfer;
using agorant::IntelAlarmEventInfo;

class AlarmTransferTest : public QObject
{
    Q_OBJECT

private slots:
    void init()
    {
        m_vecPlates.clear();
        connect(&AlarmTransfer::Instance(), &AlarmTransfer::signalAlarmEventInfo, this,
                &AlarmTransferTest::Take);
    }

    // The transfer outlives each test, so without this the next init would add a second connection
    // and every alarm would be counted twice.
    void cleanup() { AlarmTransfer::Instance().disconnect(this); }

    // The receiver reads the object only when its thread comes to the signal: the address checks watch it.
    void alarmsArriveWholeAndInOrder()
    {
        for (int i = 0; i < 200; ++i)
            AlarmTransfer::Instance().Raise(Alarm(std::to_string(i)));
        QTRY_COMPARE(m_vecPlates.size(), std::size_t(200));
        for (int i = 0; i < 200; ++i)
            QCOMPARE(m_vecPlates[i], std::to_string(i));
    }

    void callersThreadRaises()
    {
        AlarmTransfer::Instance().RaiseFromThisThread(Alarm("here"));
        QCOMPARE(m_vecPlates, std::vector<std::string>{"here"}); // no turn of the event loop
        // The thread has ended by the time of the next check, yet its alarm still waits in this
        // thread's event queue. The count moves from 1 to 2 once QTRY_COMPARE runs the loop.
        std::thread([] { AlarmTransfer::Instance().RaiseFromThisThread(Alarm("there")); }).join();
        QCOMPARE(m_vecPlates.size(), std::size_t(1));
        QTRY_COMPARE(m_vecPlates.size(), std::size_t(2));
    }

private:
    static IntelAlarmEventInfo Alarm(const std::string& strPlate)
    {
        IntelAlarmEventInfo alarm;
        alarm.struAlarmInfo.IntelAlarmVehicleInfoList.emplace_back().Plate = strPlate;
        return alarm;
    }

    // The signal carries a bare void pointer, so the cast must name the very type that was sent.
    // The plate is copied because the pointer is not kept beyond the call.
    void Take(void* pAlarm)
    {
        const auto alarm = static_cast<agorant::IAlarmObject*>(pAlarm)->GetAlarmEventInfo();
        m_vecPlates.push_back(alarm.struAlarmInfo.IntelAlarmVehicleInfoList.at(0).Plate);
    }

    std::vector<std::string> m_vecPlates;
};

TEST_MAIN(AlarmTransferTest)
#include "AlarmTransferTest.moc"
