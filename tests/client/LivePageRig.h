/*
 * Gives a test the live-view page with what it stands on. ApplyLook is called once, then OpenPage
 * and ClosePage around each use. The site is built before the libraries, and the page goes before
 * them.
 */
#pragma once
// The live-view page over the demonstration site, as wide as a small screen.

#include "client/Libraries.h"
#include "client/LiveView/LiveViewPage.h"
#include "playwindow/logical/DownloadInterface.h"
#include "resources/ClientLook.h"
#include "resources/KeyTranslator.h"
#include "site/DemoSite.h"
#include "support/ClientFolder.h"

#include <QtTest/QtTest>

#include <memory>
#include <optional>

class LivePageRig
{
protected:
    void ApplyLook()
    {
        host::ApplyClientLook(*qApp);
        QCoreApplication::installTranslator(&m_translator);
    }

    void OpenPage()
    {
        host::BuildDemoSite();
        m_libraries.emplace();
        m_pPage = std::make_unique<LiveViewPage>();
        m_pPage->setWindowFlag(Qt::FramelessWindowHint);
        m_pPage->setGeometry(0, 0, 1366, 768);
        m_pPage->show();
        QVERIFY(QTest::qWaitForWindowExposed(m_pPage.get()));
    }

    void ClosePage()
    {
        KestroPlayWindow::DownloadInterface::Instance().EndAllTasks(); // else they outlive the application
        m_pPage.reset();
        m_libraries.reset();
    }

private:
    // Declared first and so destroyed last, after the libraries and the page.
    const ClientFolder m_folder;
    // Stays a member because an installed translator must live as long as it is in use.
    host::KeyTranslator m_translator;
    std::optional<Libraries> m_libraries;

protected:
    std::unique_ptr<LiveViewPage> m_pPage;
};
