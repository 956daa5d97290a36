#pragma once
// The client's window: title line, navigation at the left, one page, and notices at the bottom right.
// Closing it leaves the client, once the guard has agreed to what he would lose.

#include "AIModule.h"
#include "Libraries.h"

#include <QtWidgets/QWidget>

namespace Viewdex {
struct Notice;
}

class DownloadPage;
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
    // Without a question, for whoever is no guard: every ClientPage ends its work, then the client ends.
    void Leave();

protected:
    void closeEvent(QCloseEvent* pEvent) override;
    void changeEvent(QEvent* pEvent) override;
    bool focusNextPrevChild(bool bNext) override;

private:
    void AddPage(Page page, const QString& strName, const QString& strIcon, QWidget* pPage);
    void ShowNotice(const Viewdex::Notice& notice);
    bool IsLossAccepted();

    Libraries m_libraries;
    QButtonGroup* m_pNavigation;
    QVBoxLayout* m_pNavigationLayout;
    QStackedWidget* m_pPages;
    DownloadPage* m_pDownloads;
    NoticePage* m_pNotices;
    NoticePopups* m_pPopups;
    bool m_bLeaving = false;
};
