// The rules of what a dome is told, through a hundred thousand nights of random hands and trouble.

#include "playwindow/ui/PTZ/Private/HeadRecord.h"
#include "support/TestMain.h"

#include <QtTest/QtTest>

#include <map>
#include <random>

using namespace KestroPlayWindow;
using Time = CHeadRecord::Time;

namespace {

constexpr HeadAction HELD[] = {Turning, Zooming, Focusing, MovingIris};
constexpr HeadAction LASTING[] = {Scanning, Patrolling, PlayingPattern, OneTouchPatrolling, RecordingPattern};

// What a device does with what reaches it: the head does one thing at a time, whatever else the lens does.
struct Dome
{
    void Hear(const HeadCommand& command)
    {
        const bool bTurnsHead = command.enAction == Turning ||
                                (command.enAction >= Scanning && command.enAction < RecordingPattern);
        if (command.enKind == HeadCommand::Moves || bTurnsHead ||
            (command.enAction == Zooming && command.enKind == HeadCommand::Begins && !mapDoes.count(Turning)))
            for (const HeadAction enAction :
                 {Turning, Scanning, Patrolling, PlayingPattern, OneTouchPatrolling})
                mapDoes.erase(enAction);
        mapDoes.erase(command.enKind == HeadCommand::Moves ? Zooming : command.enAction);
        if (command.enKind == HeadCommand::Begins)
            mapDoes[command.enAction] = command.iNumber;
    }

    std::map<HeadAction, int> mapDoes;
};

// A guard who steers by what his panel shows, a dome, and a line between them that may be slow, refuse, or
// lose commands and answers.
class Night
{
public:
    Night(unsigned uSeed, bool bKeepsDiary)
        : m_bKeepsDiary(bKeepsDiary), m_dice(uSeed), m_iTrouble(Throw(4) * 15)
    {
    }

    void Pass()
    {
        for (int iStep = 0; iStep < 40; ++iStep) {
            Steer();
            Go(Time(Throw(2) == 0 ? Throw(40) : Throw(1500)));
        }
        for (const HeadAction enAction : HELD)
            if (m_mapHeld.count(enAction))
                Want(HeadCommand::Ends, enAction, m_mapHeld[enAction]);
        m_iTrouble = 0;
        Go(Time(60000));
    }

    // Empty when the dome does what the panel shows, and nothing that nobody wants.
    QString Fault() const
    {
        QString strFault;
        for (unsigned uAction = Turning; uAction <= RecordingPattern; uAction <<= 1) {
            const auto enAction = HeadAction(uAction);
            const auto it = m_dome.mapDoes.find(enAction);
            const bool bDoes = it != m_dome.mapDoes.end();
            if (bDoes && !m_mapLasting.count(enAction))
                strFault += QString("nobody wants %1; ").arg(uAction);
            if (bDoes != m_record.Does(enAction) || (bDoes && it->second != m_record.NumberOf(enAction)))
                strFault += QString("%1 is shown wrongly; ").arg(uAction);
        }
        return m_record.ToEnd() ? strFault + "something is still to end" : strFault;
    }

    QStringList listDiary;

private:
    int Throw(int iSides) { return int(m_dice() % unsigned(iSides)); }

    void Steer()
    {
        const HeadAction enHeld = HELD[Throw(Throw(2) ? 2 : 4)];
        const HeadAction enLasting = LASTING[Throw(5)];
        const int iNumber = 1 + Throw(3);
        const int iDeed = Throw(8);
        if (iDeed == 0) {
            Want(HeadCommand::Moves, NoAction, 0);
        } else if (iDeed < 3) {
            Want(m_record.IsWanted(enLasting) ? HeadCommand::Ends : HeadCommand::Begins, enLasting, iNumber);
        } else if (m_mapHeld.count(enHeld) && Throw(3) > 0) {
            Want(HeadCommand::Ends, enHeld, m_mapHeld[enHeld]);
        } else {
            Want(HeadCommand::Begins, enHeld, iNumber);
        }
    }

    void Want(HeadCommand::Kind enKind, HeadAction enAction, int iNumber)
    {
        const bool bBegins = enKind == HeadCommand::Begins;
        std::map<HeadAction, int>& mapWanted = IsHeld(enAction) ? m_mapHeld : m_mapLasting;
        if (bBegins)
            mapWanted[enAction] = iNumber;
        else
            mapWanted.erase(enAction);
        HeadCommand command;
        command.enKind = enKind;
        command.enAction = enAction;
        command.iNumber = iNumber;
        command.answer = [=, this, iWish = ++m_mapWishes[enAction]](bool bAccepted, auto) {
            if (!bAccepted && bBegins && !m_record.Does(enAction) && m_mapWishes[enAction] == iWish)
                m_mapLasting.erase(enAction); // he has been told
        };
        m_record.Want(std::move(command), m_now);
        Note("wants %d of %d (%d)", enKind, enAction, iNumber);
    }

    // The line carries one call at a time.
    void Go(Time duration)
    {
        const Time end = m_now + duration;
        while (m_now < end) {
            if (!m_told) {
                m_told = m_record.NextRepeated(m_now);
                m_told = m_told ? m_told : m_record.Next(m_now);
                m_answered = m_now + Time(1 + Throw(Throw(3) ? 30 : 1200));
            }
            if (!m_told || m_answered > end) {
                m_now = m_told ? end : m_now + Time(100);
                continue;
            }
            m_now = m_answered;
            const HeadCommand told = *std::exchange(m_told, {});
            const bool bTrouble = Throw(100) < m_iTrouble;
            const int iTrouble = Throw(3);
            const bool bRefused = bTrouble && iTrouble == 0;
            if (!bTrouble || iTrouble == 1)
                m_dome.Hear(told);
            const auto enAnswer = bRefused   ? CHeadRecord::Refused
                                  : bTrouble ? CHeadRecord::Unheard
                                             : CHeadRecord::Accepted;
            Note("  told %d of %d: %s", told.enKind, told.enAction,
                 !bTrouble       ? "accepted"
                 : bRefused      ? "refused"
                 : iTrouble == 1 ? "answer lost"
                                 : "lost");
            if (m_record.Take(told, enAnswer, m_now) && told.answer)
                told.answer(enAnswer == CHeadRecord::Accepted, {});
        }
    }

    template <class... Words>
    void Note(const char* szWhat, Words... words)
    {
        if (m_bKeepsDiary)
            listDiary << QString::number(m_now.count()) + " " + QString::asprintf(szWhat, words...);
    }

    const bool m_bKeepsDiary;
    std::minstd_rand m_dice;
    int m_iTrouble; // of a hundred calls
    Time m_now{};
    Time m_answered{};
    std::optional<HeadCommand> m_told;
    Dome m_dome;
    CHeadRecord m_record;
    std::map<HeadAction, int> m_mapHeld;    // by his hand
    std::map<HeadAction, int> m_mapWishes;  // how many there have been
    std::map<HeadAction, int> m_mapLasting; // that he has begun and not ended
};

} // namespace

class HeadRecordTest : public QObject
{
    Q_OBJECT

private slots:
    void DoesWhatIsWanted()
    {
        for (unsigned uSeed = 1; uSeed <= 100000; ++uSeed) {
            Night night(uSeed, false);
            night.Pass();
            if (night.Fault().isEmpty())
                continue;
            Night again(uSeed, true);
            again.Pass();
            QFAIL(qPrintable(again.Fault() + "\n" + again.listDiary.join('\n')));
        }
    }

    // Else it would be told for ever to end what it does not offer.
    void EndsNothingThatWasRefused()
    {
        for (unsigned uAction = Turning; uAction <= RecordingPattern; uAction <<= 1) {
            CHeadRecord record;
            for (const auto enKind : {HeadCommand::Begins, HeadCommand::Ends}) {
                record.Want({enKind, HeadAction(uAction)}, {});
                if (const auto told = record.Next({}))
                    record.Take(*told, CHeadRecord::Refused, {});
                QCOMPARE(record.ToEnd(), 0U);
            }
        }
    }
};

PLAIN_TEST_MAIN(HeadRecordTest)
#include "HeadRecordTest.moc"
