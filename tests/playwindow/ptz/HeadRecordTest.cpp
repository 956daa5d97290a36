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
constexpr HeadAction LASTING[] = {Scanning,           Patrolling,       PlayingPattern,
                                  OneTouchPatrolling, RecordingPattern, Linked};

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
        : m_bKeepsDiary(bKeepsDiary), m_dice(uSeed), m_iTrouble(Throw(4) * 15), m_bOthers(Throw(2))
    {
    }

    void Pass()
    {
        for (int iStep = 0; iStep < 40; ++iStep) {
            Steer();
            Go(Time(Throw(2) == 0 ? Throw(40) : Throw(1500)));
            TakeAnswer();
        }
        for (const HeadAction enAction : HELD)
            if (m_mapHeld.count(enAction))
                Want(HeadCommand::Ends, enAction, m_mapHeld[enAction]);
        m_iTrouble = 0;
        Go(Time(60000));
        if (!m_bOthers) // else nobody has told of what they did
            return;
        m_question.reset();
        AskWhetherLinked();
        TakeAnswer();
    }

    // Empty when the dome does what the panel shows, and nothing that nobody wants.
    QString Fault() const
    {
        QString strFault = m_strFault;
        for (unsigned uAction = Turning; uAction <= Linked; uAction <<= 1) {
            const auto enAction = HeadAction(uAction);
            const auto it = m_dome.mapDoes.find(enAction);
            const bool bDoes = it != m_dome.mapDoes.end();
            if (bDoes && !m_mapLasting.count(enAction) && !(enAction == Linked && m_bLinkedElsewhere))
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
        const HeadAction enLasting = LASTING[Throw(6)];
        const int iNumber = enLasting == Linked ? 0 : 1 + Throw(3);
        const int iDeed = Throw(10);
        if (iDeed == 0) {
            Want(HeadCommand::Moves, NoAction, 0);
        } else if (iDeed == 8 && m_bOthers) {
            LinkElsewhere();
        } else if (iDeed > 7) {
            AskWhetherLinked();
        } else if (iDeed < 3) {
            const bool bAgain = enLasting == Linked && Throw(2); // the menu offers it all the same
            const bool bEnds = m_record.IsWanted(enLasting) && !bAgain;
            Want(bEnds ? HeadCommand::Ends : HeadCommand::Begins, enLasting, iNumber);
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

    void LinkElsewhere()
    {
        m_bLinkedElsewhere = m_dome.mapDoes.erase(Linked) == 0;
        if (m_bLinkedElsewhere)
            m_dome.mapDoes[Linked] = 0;
        Note("linked elsewhere: %d", int(m_bLinkedElsewhere));
    }

    // On a line of its own: the answer may come after many commands.
    void AskWhetherLinked()
    {
        if (!m_question)
            m_question = {m_record.CountAnswers(Linked), m_dome.mapDoes.count(Linked) > 0};
    }

    void TakeAnswer()
    {
        if (!m_question || (m_iTrouble > 0 && Throw(3) > 0))
            return;
        const auto [iAnswers, bLinked] = *std::exchange(m_question, {});
        if (iAnswers == m_record.CountAnswers(Linked))
            m_record.Learn(Linked, bLinked);
        Note("is told whether it is linked: %d", int(bLinked));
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
            else if (told.enAction == Linked && told.enKind == HeadCommand::Begins && Throw(2))
                m_dome.mapDoes.erase(Linked); // it is freed first
            const auto enAnswer = bRefused   ? CHeadRecord::Refused
                                  : bTrouble ? CHeadRecord::Unheard
                                             : CHeadRecord::Accepted;
            Note("  told %d of %d: %s", told.enKind, told.enAction,
                 !bTrouble       ? "accepted"
                 : bRefused      ? "refused"
                 : iTrouble == 1 ? "answer lost"
                                 : "lost");
            if (told.enAction == Linked && m_record.Does(Linked))
                m_bLinkedElsewhere = false; // he sees it, and ends it or takes it over
            const int iNumber = m_record.NumberOf(told.enAction);
            if (m_record.Take(told, enAnswer, m_now) && told.answer)
                told.answer(enAnswer == CHeadRecord::Accepted, {});
            if (told.enKind == HeadCommand::Ends && !IsHeld(told.enAction) && m_record.Does(told.enAction) &&
                m_record.NumberOf(told.enAction) != iNumber)
                m_strFault += QString("%1 changes as it is ended; ").arg(told.enAction);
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
    int m_iTrouble;       // of a hundred calls
    const bool m_bOthers; // link and free the dome, too
    Time m_now{};
    Time m_answered{};
    std::optional<HeadCommand> m_told;
    Dome m_dome;
    CHeadRecord m_record;
    std::optional<std::pair<int, bool>> m_question; // how often it had answered by then, and what it says
    bool m_bLinkedElsewhere = false;
    QString m_strFault;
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
        for (unsigned uAction = Turning; uAction <= Linked; uAction <<= 1) {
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
