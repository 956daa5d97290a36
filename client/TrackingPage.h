#pragma once
// The AI area: the tracking module below a title bar that drives it. The module is built when the page is
// first shown, and anew after it was closed.

#include "AIModule.h"
#include "ClientPage.h"

#include <QtCore/QPointer>

class QLabel;
class QPushButton;
class QStackedWidget;
class WatchState;

class TrackingPage : public ClientPage
{
    Q_OBJECT

public:
    explicit TrackingPage(const AIModule& module, QWidget* pParent = nullptr);
    ~TrackingPage() override;

    bool IsOpen() const { return m_pWidget != nullptr; }
    void Close(); // ends the module's work; the page then offers to open it again
    void EndWork() override { Close(); }

protected:
    void showEvent(QShowEvent* pEvent) override;

private:
    void Open();
    void Configure();
    void Minimise();
    void Restore();
    void ShowWatchState();
    void ShowMessage(const QString& strTitle, const QString& strText, const QString& strButton = {});
    QWidget* NewTitleBar();
    QWidget* NewMessage();
    QWidget* NewHint();

    const AIModule& m_module;
    QPointer<agorant::IAIWidget> m_pWidget;
    WatchState* m_pWatchState;
    bool m_bShownBefore = false;

    QLabel* m_pWarning = nullptr;
    QWidget* m_pHint = nullptr; // over the empty cards
    QWidget* m_pButtons = nullptr;
    QStackedWidget* m_pStack = nullptr;
    QLabel* m_pMessageTitle = nullptr;
    QLabel* m_pMessageText = nullptr;
    QPushButton* m_pMessageButton = nullptr;
};
