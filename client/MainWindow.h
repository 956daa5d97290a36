#pragma once
// The client's window: title line, navigation at the left, one page, and notices at the bottom right.
// Closing it leaves the client: every ClientPage ends its work first.

#include "AIModule.h"
#include "Libraries.h"

#include <QtWidgets/QWidget>

namespace Viewdex {
struct Notice;
}

class NoticePage;
class NoticePopups;
class QButtonGroup;
class QStackedWidget;
class QVBoxLayout;

class MainWindow : public QWidget
{
    Q_OBJECT

public:
    enum Page { Tracking, LiveView, Downloads, Notices };

    explicit MainWindow(const AIModule& module);
    ~MainWindow() override;

    void ShowPage(Page page);

protected:
    void closeEvent(QCloseEvent* pEvent) override;

private:
    void AddPage(Page page, const QString& strName, const QString& strIcon, QWidget* pPage);
    void ShowNotice(const Viewdex::Notice& notice);

    Libraries m_libraries;
    QButtonGroup* m_pNavigation;
    QVBoxLayout* m_pNavigationLayout;
    QStackedWidget* m_pPages;
    NoticePage* m_pNotices;
    NoticePopups* m_pPopups;
};
