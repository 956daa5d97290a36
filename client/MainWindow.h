#pragma once
// The client's window: title line, navigation at the left, one page, and notices at the bottom right.

#include "AIModule.h"
#include "Libraries.h"

#include <QtWidgets/QWidget>

class NoticePage;
class QButtonGroup;
class QStackedWidget;
class QToolButton;
class QVBoxLayout;
class TrackingPage;

class MainWindow : public QWidget
{
    Q_OBJECT

public:
    enum Page { Tracking, LiveView, Notices };

    explicit MainWindow(const AIModule& module);
    ~MainWindow() override;

    void ShowPage(Page page);

protected:
    void closeEvent(QCloseEvent* pEvent) override;

private:
    QToolButton* AddPage(Page page, const QString& strName, const QString& strIcon, QWidget* pPage);

    Libraries m_libraries;
    QButtonGroup* m_pNavigation;
    QVBoxLayout* m_pNavigationLayout;
    QStackedWidget* m_pPages;
    TrackingPage* m_pTracking;
    NoticePage* m_pNotices;
};
