/*
 * Turns a row of dice throws into gestures on the client's windows. Plan() picks a window and a
 * gesture and puts the gesture's single events at the end of a queue, and SendNextEvent() takes
 * one from the front and carries it out. Plan() counts on IsIdle(), because Click() takes an empty
 * queue for the start of a gesture. A gesture that finds nothing to work on hands over to another,
 * and the text that comes back is that of the one really queued. Points are fixed while planning,
 * but the window for keys is looked up on sending.
 */
#pragma once
// A guard who works mouse and keys at random on whatever is to be seen. He knows no page and no subject.
// His gestures are made of single input events, and those of the mouse are real ones: any may open a menu, a
// dialog or a drag with an event loop of its own, from which the next one comes.

#include "Dice.h"
#include "client/TitleBar.h"
#include "support/RealPointer.h"

#include <QtTest/QtTest>
#include <QtWidgets/QtWidgets>

#include <deque>

class RandomGuard
{
public:
    // The client must have its TitleBar by now, since the pointer found here is used as it is.
    RandomGuard(QWidget& client, quint32 uSeed) : m_client(client), m_dice(uSeed)
    {
        client.findChild<TitleBar*>()->setEnabled(
            false); // or he would leave, or carry the window off the screen
    }

    bool IsIdle() const { return m_events.empty(); }
    bool HoldsButton() const { return m_pointer.Held() != Qt::NoButton; }
    // Counts different texts and not choices: an entry taken five times adds one.
    int CountEntriesChosen() const { return m_mapChosen.size(); }

    // Thinks of the next gesture, and says what it is.
    QString Plan()
    {
        QWidget& window = AnyWindow();
        m_pWindow = window.windowHandle();
        if (const auto* pMenu = qobject_cast<QMenu*>(&window); pMenu && !m_dice.OneIn(12))
            return ChooseEntry(*pMenu);
        // The client's own window is not closed here. One that blocks the others goes sooner, at
        // one in 8 instead of one in 40, so that he does not spend his time behind it.
        if (&window != &m_client &&
            m_dice.OneIn(window.isModal() || QApplication::activePopupWidget() ? 8 : 40))
            return Close(window);

        if (&window == &m_client && !AnyPicture(window) && m_dice.OneIn(3))
            return ChangePage(); // he is there to watch

        using Gesture = QString (RandomGuard::*)(QWidget&);
        // The shares add up to 100, the range of the draw below, so the search finds one. Whoever
        // raises a share must lower another by as much, or the last gestures lose their turns or
        // the search runs past the end.
        static constexpr std::pair<int, Gesture> SHARES[] = {
            {18, &RandomGuard::PressButton},  {24, &RandomGuard::AskForMenu}, {12, &RandomGuard::ChooseRow},
            {6, &RandomGuard::ClickAnywhere}, {8, &RandomGuard::Drag},        {20, &RandomGuard::HoldOn},
            {6, &RandomGuard::TurnWheel},     {3, &RandomGuard::PressKey},    {3, &RandomGuard::Type}};
        // Each share is taken off the draw until it falls below zero: 45 becomes 27, then 3, then
        // -9, which stands for ChooseRow().
        int iShare = m_dice.Below(100);
        const auto* pGesture =
            std::ranges::find_if(SHARES, [&](auto& each) { return (iShare -= each.first) < 0; });
        return (this->*pGesture->second)(window);
    }

    void SendNextEvent()
    {
        // Taken off the queue before it runs, because send() may not return until a menu has
        // closed, and the calls that come meanwhile must find the next event in front. The local
        // variable keeps the function alive until then. The queue must not be empty.
        const std::function<void()> send = std::move(m_events.front());
        m_events.pop_front();
        send();
    }

private:
    static constexpr int HELD = 8; // events long: a camera begins to turn, a submenu opens

    // --- what he sees ---
    QWidget& AnyWindow()
    {
        // While a popup or a modal dialog is open, the other windows get no clicks, so there is
        // nothing to draw. The popup comes first, as it may belong to the dialog.
        for (QWidget* pOnly : {QApplication::activePopupWidget(), QApplication::activeModalWidget()}) {
            if (pOnly)
                return *pOnly;
        }
        QWidgetList lstWindows = QApplication::topLevelWidgets();
        lstWindows.erase(
            std::remove_if(lstWindows.begin(), lstWindows.end(), std::not_fn(&QWidget::isVisible)),
            lstWindows.end());
        // Qt promises no order for this list. Sorted by window id, the same draw among the same
        // windows gives the same one.
        std::sort(lstWindows.begin(), lstWindows.end(),
                  [](QWidget* a, QWidget* b) { return a->winId() < b->winId(); });
        // The larger, the likelier: tips and notices come and go by the dozen.
        int iPixel = 0;
        for (const QWidget* pWindow : lstWindows)
            iPixel += pWindow->width() * pWindow->height();
        iPixel = m_dice.Below(iPixel);
        // Two windows of 300000 and 100000 pixels: a draw of 350000 leaves 50000 after the first
        // and falls below zero at the second, which is taken.
        for (QWidget* pWindow : lstWindows) {
            if ((iPixel -= pWindow->width() * pWindow->height()) < 0)
                return *pWindow;
        }
        return m_client;
    }

    // One at random, or null if none fits, which the gestures take as the sign to do something
    // else. The children found include those of dialogs that belong to the window, hence the
    // comparison of window().
    template <class Widget>
    Widget* Any(const QWidget& window, bool (*fits)(const QWidget&) = nullptr)
    {
        QList<Widget*> lstSeen;
        for (Widget* pWidget : window.findChildren<Widget*>()) {
            if (pWidget->window() == &window && pWidget->isVisible() && pWidget->isEnabled() &&
                (!fits || fits(*pWidget)))
                lstSeen << pWidget;
        }
        return lstSeen.isEmpty() ? nullptr : m_dice.OneOf(lstSeen);
    }

    // A live one, which Qt does not paint.
    QWidget* AnyPicture(const QWidget& window)
    {
        // Children of such a widget count as well, because Qt hands the switched-off state down to
        // them.
        return Any<QWidget>(window, [](const QWidget& w) { return !w.updatesEnabled(); });
    }

    QPoint PointOn(const QWidget& widget)
    {
        // The bounding rectangle may take in spots that something else covers, so the point can
        // land on another widget. A widget of which nothing is seen gives an empty region, and
        // then its whole area serves.
        const QRect rcSeen = widget.visibleRegion().boundingRect();
        return widget.mapToGlobal(m_dice.In(rcSeen.isEmpty() ? widget.rect() : rcSeen));
    }

    static QString Name(const QWidget* pWidget)
    {
        return !pWidget ? "nothing"
                        : QStringList{pWidget->metaObject()->className(), pWidget->objectName(),
                                      pWidget->property("text").toString(), pWidget->toolTip()}
                              .join(' ')
                              .simplified();
    }
    // Tells what lies there while the gesture is planned; by the time the event is sent it may be
    // something else.
    static QString Name(const QPoint& pt) { return Name(QApplication::widgetAt(pt)); }

    // --- his gestures ---
    // He is curious: of some entries he takes the one that he has chosen least.
    QString ChooseEntry(const QMenu& menu)
    {
        QList<QAction*> lstOffered;
        for (QAction* pEntry : menu.actions()) {
            if (pEntry->isVisible() && pEntry->isEnabled() && !pEntry->isSeparator())
                lstOffered << pEntry;
        }
        if (lstOffered.isEmpty())
            return Key(Qt::Key_Escape);
        // A submenu wears out four times as slowly, for it leads to several entries: chosen 7
        // times it counts 7 / 4 = 1 and beats a plain entry chosen twice. The three draws may fall
        // on the same entry.
        const auto worn = [this](QAction* p) { return m_mapChosen.value(p->text()) / (p->menu() ? 4 : 1); };
        QAction* pEntry = std::ranges::min(
            {m_dice.OneOf(lstOffered), m_dice.OneOf(lstOffered), m_dice.OneOf(lstOffered)}, {}, worn);
        ++m_mapChosen[pEntry->text()];
        Click(menu.mapToGlobal(menu.actionGeometry(pEntry).center()), Qt::LeftButton, pEntry->menu());
        return "chooses " + pEntry->text();
    }

    QString Close(QWidget& window)
    {
        // The window may be deleted between planning and sending, which the QPointer notices.
        m_events.push_back([pWindow = QPointer(&window)] { pWindow && pWindow->close(); });
        return "closes " + Name(&window);
    }

    // Other gestures end up here when they find nothing of their own. From here it goes on to
    // ClickAnywhere(), which needs no special widget, so the handing over comes to an end.
    QString PressButton(QWidget& window)
    {
        const auto* pButton = Any<QAbstractButton>(window);
        if (!pButton)
            return ClickAnywhere(window);
        Click(pButton->mapToGlobal(pButton->rect().center()), Qt::LeftButton, m_dice.OneIn(4));
        return "presses " + Name(pButton);
    }

    // Mostly of a picture; where there is none, he rather looks for one.
    QString AskForMenu(QWidget& window)
    {
        const QWidget* pPicture = AnyPicture(window);
        if (!pPicture && !m_dice.OneIn(4))
            return ChooseRow(window);
        const QPoint pt = PointOn(pPicture && !m_dice.OneIn(3) ? *pPicture : window);
        Click(pt, Qt::RightButton);
        return "asks for the menu of " + Name(pt);
    }

    QString ChooseRow(QWidget& window)
    {
        const auto* pView = Any<QAbstractItemView>(window);
        if (!pView || m_dice.OneIn(5))
            return PressButton(window);
        const QPoint pt = PointOn(*pView->viewport());
        // Both clicks go to the same point with no move between them, so that they can count as a
        // double click.
        Click(pt);
        Click(pt);
        return "chooses the row " + pView->indexAt(pView->viewport()->mapFromGlobal(pt)).data().toString();
    }

    QString ClickAnywhere(QWidget& window)
    {
        const QPoint pt = PointOn(m_dice.OneIn(2) ? window : AnyPart(window));
        // The bool adds 0 or 1, which makes it one click or two.
        const int iClicks = 1 + m_dice.OneIn(3);
        const bool bControl = m_dice.OneIn(5);
        Point(pt);
        m_events.push_back([=, this] { m_pointer.HoldControlKey(bControl); });
        for (int i = 0; i < iClicks; ++i)
            Click(pt);
        // Sent even if the key was not held. Left down, it would change the meaning of the
        // gestures that follow.
        m_events.push_back([this] { m_pointer.HoldControlKey(false); });
        return QString("clicks %1 times on %2").arg(iClicks).arg(Name(pt));
    }

    QString Drag(QWidget& window)
    {
        const QPoint ptFrom = PointOn(m_dice.OneIn(2) ? window : AnyPart(window));
        const QPoint ptTo = m_dice.OneIn(2) ? PointOn(window) : ptFrom + m_dice.In({-90, -90, 180, 180});
        constexpr int STEPS = 5;
        Point(ptFrom);
        Press(Qt::LeftButton);
        // Multiplied before it is divided, so that the last step lands exactly on ptTo: from 100
        // to 150 the moves go to 110, 120, 130, 140 and 150.
        for (int i = 1; i <= STEPS; ++i)
            Point(ptFrom + (ptTo - ptFrom) * i / STEPS);
        Release(Qt::LeftButton);
        return "drags from " + Name(ptFrom) + " to " + Name(ptTo);
    }

    // Holds the left button while another finger or his other hand goes on, and lets go later, over whatever
    // is there by then.
    QString HoldOn(QWidget& window)
    {
        // The picture has two of the five places, to be held more often. Places without a widget
        // stay null, and drawing one of them leads to ChooseRow().
        const QWidget* const apParts[] = {AnyPicture(window), AnyPicture(window), Any<QGraphicsView>(window),
                                          Any<QAbstractButton>(window), &AnyPart(window)};
        const QWidget* pPart = m_dice.OneOf(apParts);
        if (!pPart)
            return ChooseRow(window);
        const QPoint pt = PointOn(*pPart);
        Point(pt);
        if (m_dice.OneIn(4)) // it is a double click that he holds
            Click(pt);
        Press(Qt::LeftButton);
        Rest();
        QStringList lstDone;
        // Counts down through zero, so a draw of 0 to 2 makes one to three things.
        for (int i = m_dice.Below(3); i >= 0; --i) {
            lstDone << GoOn(window);
            Rest();
        }
        Release(Qt::LeftButton);
        // GoOn() may have minimised the client. It comes back only after the button has been let
        // go.
        m_events.push_back([this] {
            if (m_client.isMinimized())
                m_client.showNormal();
        });
        return "holds " + Name(pt) + ", " + lstDone.join(", ") + " and lets go";
    }

    // Must leave the left button alone, since HoldOn() has it down and lets it go itself.
    QString GoOn(QWidget& window)
    {
        switch (m_dice.Below(7)) {
        case 0:
            m_events.push_back([this, bUp = m_dice.OneIn(2)] { m_pointer.TurnWheel(bUp); });
            return "turns the wheel";
        case 1:
        case 2:
            Press(Qt::RightButton);
            Release(Qt::RightButton);
            return "presses the right button";
        case 3:
            m_events.push_back([this] { m_pointer.PressMenuKey(); });
            return "presses the menu key";
        case 4:
            m_events.push_back([this] {
                m_client.showMinimized();
                m_pointer.TakeOffScreen(*m_client.windowHandle());
            });
            return "minimises the client";
        case 5:
            return ChangePage();
        default:
            Point(PointOn(window));
            return "moves";
        }
    }

    // As by a key: the mouse may be busy.
    QString ChangePage()
    {
        auto* pPage =
            m_dice.OneOf(m_client.findChild<QWidget*>("Navigation")->findChildren<QAbstractButton*>());
        // click() would reach the page even behind a modal dialog, where no hand could, so this
        // asks first, and only on sending, as a dialog may have opened since planning.
        m_events.push_back([pPage] {
            if (!QApplication::activePopupWidget() && !QApplication::activeModalWidget())
                pPage->click();
        });
        return "goes to " + pPage->text();
    }

    QString TurnWheel(QWidget& window)
    {
        const QPoint pt = PointOn(window);
        Point(pt);
        m_events.insert(m_events.end(), 1 + m_dice.Below(3),
                        [this, bUp = m_dice.OneIn(2)] { m_pointer.TurnWheel(bUp); });
        if (m_dice.OneIn(3)) // before the camera has come to rest
            Click(pt, Qt::RightButton);
        return "turns the wheel on " + Name(pt);
    }

    QString PressKey(QWidget&)
    {
        static constexpr Qt::Key KEYS[] = {Qt::Key_Escape, Qt::Key_Return, Qt::Key_Space, Qt::Key_Tab,
                                           Qt::Key_Left,   Qt::Key_Right,  Qt::Key_Up,    Qt::Key_Down,
                                           Qt::Key_Delete, Qt::Key_Plus,   Qt::Key_Minus, Qt::Key_F2};
        return Key(m_dice.OneOf(KEYS));
    }

    // He takes most of it back, or a search would hide every row for the rest of the night.
    QString Type(QWidget& window)
    {
        const auto* pField = Any<QLineEdit>(window);
        if (!pField)
            return PressButton(window);
        static constexpr const char* TEXTS[] = {"a",           "7", "KX 482 TM", "guard@example.com",
                                                "../%1<b>'\"", "夜"};
        const QString strText = m_dice.OneOf(TEXTS);
        Click(PointOn(*pField));
        // Selects what the field holds, so that the text replaces it.
        Key(Qt::Key_A, {}, Qt::ControlModifier);
        Key(Qt::Key_unknown, strText);
        // The client's own fields are emptied again each time, a dialog's one time in four. Half
        // of what is left in a dialog is confirmed with Return.
        if (&window == &m_client || m_dice.OneIn(4)) {
            Key(Qt::Key_A, {}, Qt::ControlModifier);
            Key(Qt::Key_Backspace);
        } else if (m_dice.OneIn(2)) {
            Key(Qt::Key_Return);
        }
        return "types " + strText + " into " + Name(pField);
    }

    QWidget& AnyPart(QWidget& window)
    {
        QWidget* pPart = Any<QWidget>(window);
        return pPart ? *pPart : window;
    }

    // --- their events ---
    QWindow& Window() const
    {
        return m_pWindow && m_pWindow->isVisible() ? *m_pWindow : *m_client.windowHandle();
    }

    void Point(const QPoint& pt)
    {
        m_events.push_back([=, this] { m_pointer.Move(pt); });
    }

    void Press(Qt::MouseButton button)
    {
        m_events.push_back([=, this] {
            if (&Window() == m_pWindow) // else it has closed meanwhile
                m_pointer.Press(button);
        });
    }

    void Release(Qt::MouseButton button)
    {
        // Does not ask for the window, unlike Press(): a button pressed before the window closed
        // must still come up.
        m_events.push_back([=, this] { m_pointer.Release(button); });
    }

    void Rest()
    {
        // The wait is counted in events and not in milliseconds, so its length depends on how fast
        // SendNextEvent() is called.
        m_events.insert(m_events.end(), HELD, [] {});
    }

    void Click(const QPoint& pt, Qt::MouseButton button = Qt::LeftButton, bool bHeld = false)
    {
        // Only the first event of a gesture brings the pointer here. A caller that has queued
        // something already must have sent it to pt with Point().
        if (IsIdle())
            Point(pt);
        Press(button);
        if (bHeld)
            Rest();
        Release(button);
    }

    QString Key(Qt::Key key, const QString& strText = {}, Qt::KeyboardModifiers modifiers = {})
    {
        // The window is looked up for each of the two: if the press closes it, the release goes to
        // the client's.
        for (const QEvent::Type type : {QEvent::KeyPress, QEvent::KeyRelease})
            m_events.push_back([=, this] { qt_handleKeyEvent(&Window(), type, key, modifiers, strText); });
        return "presses the key " + QKeySequence(key).toString();
    }

    QWidget& m_client;
    Dice m_dice;
    std::deque<std::function<void()>> m_events; // what is left of the gesture
    QPointer<QWindow> m_pWindow;                // in which it began
    RealPointer m_pointer;
    QHash<QString, int> m_mapChosen; // how often, by the entry's text
};
