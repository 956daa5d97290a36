/*
 * Checks how a tool bar places buttons that are linked to actions, and how it keeps those that do
 * not fit within reach. Each test starts from a shown bar, 200 pixels wide, with three pairs of
 * action and button that it has not placed yet. The test hands the buttons over with AddWidgets
 * and calls LayoutAll before it looks at positions. DeleteWidgets takes them off again, after
 * which their actions must no longer bring them back.
 */
#include "support/TestMain.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

using namespace KestroGUIToolkit;

class PlayWndToolBarTest : public QObject
{
    Q_OBJECT

private slots:
    void init()
    {
        // The window owns the bar, and the bar owns the actions and buttons, so resetting this one
        // pointer in cleanup destroys them all.
        m_pWindow = std::make_unique<QWidget>();
        m_pBar = new CPlayWndToolBar(m_pWindow.get());
        m_pBar->setFixedSize(200, 24);
        m_pWindow->show();
        // The lists hold plain pointers into the window of the previous test, which is gone by
        // now.
        m_listActions.clear();
        m_listButtons.clear();
        for (int i = 0; i < 3; ++i) {
            auto* pAction = new CAction(QString::number(i), m_pBar);
            auto* pButton = new QToolButton(m_pBar);
            pButton->setFixedSize(25, 25);
            pAction->SetLinkButton(pButton);
            m_listActions.append(pAction);
            m_listButtons.append(pButton);
        }
    }

    void cleanup() { m_pWindow.reset(); }

    void linkButtonsFollowTheirAction()
    {
        CAction* pAction = m_listActions[0];
        QWidget* pButton = m_listButtons[0];
        // An action that live view shows must not put a button on a bar that has not placed it.
        pAction->setVisible(false);
        pAction->setVisible(true);
        QVERIFY(!pButton->isVisible());

        m_pBar->AddWidgets(1, m_listButtons);
        m_pBar->LayoutAll();
        QVERIFY(pButton->isVisible());
        QSignalSpy triggered(pAction, &QAction::triggered);
        QTest::mouseClick(pButton, Qt::LeftButton);
        QCOMPARE(triggered.count(), 1);

        // The count stays at 1 because disabling the action must disable its linked button as
        // well.
        pAction->setEnabled(false);
        QTest::mouseClick(pButton, Qt::LeftButton);
        QCOMPARE(triggered.count(), 1);

        // The right side closes up when an action hides its button.
        QCOMPARE(m_listButtons[0]->x(), 125);
        // Three buttons of 25 end at the right edge, so the first one starts at 200 - 75 = 125.
        // With two left it starts at 200 - 50 = 150.
        m_listActions[2]->setVisible(false);
        // This polls, so the bar may close the gap later than the call that hides the action.
        QTRY_COMPARE(m_listButtons[0]->x(), 150);

        m_pBar->DeleteWidgets(m_listButtons);
        m_listActions[2]->setVisible(true);
        QVERIFY(!pButton->isVisible());
        QVERIFY(!m_listButtons[2]->isVisible());
    }

    void whatDoesNotFitStaysReachable()
    {
        // Two buttons of 25 would fit into 60 pixels, yet only the first is expected to stay. The
        // other two actions move to the extension menu in their old order.
        m_pBar->setFixedSize(60, 24);
        m_pBar->AddWidgets(1, m_listButtons);
        m_pBar->LayoutAll();
        QCOMPARE(m_listButtons[0]->x(), 0);
        QVERIFY(!m_pBar->rect().intersects(m_listButtons[2]->geometry()));
        auto* pExtension = m_pBar->findChild<CMenu*>();
        QCOMPARE(pExtension->actions(), (QList<QAction*>{m_listActions[1], m_listActions[2]}));

        // popup() returns at once, unlike exec(), so the bar is checked while its menu is open.
        // Taking the buttons away must then end the extended area too.
        pExtension->popup({});
        QVERIFY(m_pBar->IsMouseInExtendedArea());
        m_pBar->DeleteWidgets(m_listButtons);
        QVERIFY(!m_pBar->IsMouseInExtendedArea());
    }

private:
    std::unique_ptr<QWidget> m_pWindow;
    CPlayWndToolBar* m_pBar = nullptr;
    QList<CAction*> m_listActions;
    QList<QWidget*> m_listButtons;
};

TEST_MAIN(PlayWndToolBarTest)
#include "PlayWndToolBarTest.moc"
