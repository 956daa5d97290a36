/*
 * Turns the reports of downloads into rows, the newest on top, and hands what is pressed in a row
 * back to DownloadInterface. Reports reach OnProgress through the event queue, and it updates the
 * row with the same guid or makes one. The map of rows is what all methods share: a download
 * without an entry there is neither counted nor shown. Whoever needs the current state must
 * therefore first deliver the reports that are still queued.
 */
#include "DownloadPage.h"

#include "DownloadRow.h"
#include "ListPage.h"
#include "playwindow/logical/DownloadInterface.h"

#include "Viewdex/DownloadComm.h"

#include <QtCore/QCoreApplication>
#include <QtWidgets/QLabel>
#include <QtWidgets/QScrollArea>
#include <QtWidgets/QVBoxLayout>

#include <algorithm>

using KestroPlayWindow::DownloadInterface;

DownloadPage::DownloadPage(QWidget* pParent)
    : ClientPage(pParent), m_pWaiting(new QLabel(this)), m_pList(new QScrollArea(this)),
      m_pRows(new QVBoxLayout),
      m_pEmpty(new QLabel("No downloads yet. Choose Download in the menu of a playback.", this))
{
    auto* pTitle = new QFrame(this);
    pTitle->setObjectName("PageTitle");
    auto* pName = new QLabel("Downloads", pTitle);
    pName->setObjectName("PageName");
    m_pWaiting->setObjectName("DownloadsWaiting");
    auto* pTitleLayout = new QHBoxLayout(pTitle);
    pTitleLayout->setContentsMargins(16, 0, 16, 0);
    pTitleLayout->addWidget(pName, 1);
    pTitleLayout->addWidget(m_pWaiting);

    auto* pRows = new QWidget;
    pRows->setObjectName("DownloadList");
    pRows->setLayout(m_pRows);
    m_pRows->setContentsMargins(0, 0, 0, 0);
    m_pRows->setSpacing(0);
    // Rows are inserted at index 0, so this stretch stays last and keeps a few rows at the top.
    m_pRows->addStretch();
    m_pList->setWidget(pRows);
    m_pList->setWidgetResizable(true);
    m_pList->setFrameShape(QFrame::NoFrame);

    LayOutListPage(*this, pTitle, m_pList, m_pEmpty);
    ShowSummary();

    // Queued also from this thread, so that reports keep their order.
    connect(&Viewdex::DownloadComm::Instance(), &Viewdex::DownloadComm::SignalProgress, this,
            &DownloadPage::OnProgress, Qt::QueuedConnection);
}

DownloadPage::~DownloadPage()
{
    // The row widgets are deleted only later, by the base class, so they still stand here.
    DownloadPage::EndWork();
}

int DownloadPage::CountUnfinished()
{
    // Without this a download that has just finished would still count as active. Failed rows do
    // not count.
    QCoreApplication::sendPostedEvents(this, QEvent::MetaCall); // the last reports
    return int(std::ranges::count_if(m_mapRows, [](const auto& row) {
        const DownloadRow::State state = row.second->GetState();
        return state == DownloadRow::State::Active || state == DownloadRow::State::Paused;
    }));
}

// The interface outlives the client's settings, so its downloads must not.
void DownloadPage::EndWork()
{
    // The first report of a download may still be queued. Undelivered, it would leave the map
    // empty and the tasks running.
    QCoreApplication::sendPostedEvents(this, QEvent::MetaCall);
    if (!m_mapRows.empty()) // asking would make the interface, with all its threads
        DownloadInterface::Instance().EndAllTasks();
}

void DownloadPage::OnProgress(const protocol::ShowDownloadProgressRequestData& message)
{
    for (const protocol::ProgressD& item : message.progressDList) {
        if (const auto row = m_mapRows.find(item.guid); row != m_mapRows.end())
            row->second->Update(item);
        else if (item.updateType == "add") // others still come for a deleted row
            AddRow(item);
    }
    // A negative number leaves the last count as it is.
    if (message.WaitDownloadNum >= 0)
        m_iWaiting = message.WaitDownloadNum;
    ShowSummary();
}

void DownloadPage::AddRow(const protocol::ProgressD& item)
{
    auto* pRow = new DownloadRow(item, m_pList->widget());
    m_pRows->insertWidget(0, pRow);
    m_mapRows[item.guid] = pRow;
    // The component is kept from the first report, and later commands name it again.
    connect(pRow, &DownloadRow::CommandGiven, this,
            [this, strGuid = item.guid, strComponent = item.component](const QString& strCommand) {
                Command(strGuid, strComponent, strCommand);
            });
}

void DownloadPage::Command(const std::string& strGuid, const std::string& strComponent,
                           const QString& strCommand)
{
    protocol::OperateDownloadRequestData request;
    request.component = strComponent;
    protocol::Operation& operation = request.operationList.emplace_back();
    operation.strGuid = strGuid;
    operation.strOperationType = strCommand.toStdString();
    DownloadInterface::Instance().onDownloadOperate(request);

    if (strCommand == "delete") {
        // Leaves the map at once, so that late reports find no row and the summary below no longer
        // counts it.
        DownloadRow* pRow = m_mapRows.extract(strGuid).mapped();
        pRow->hide();
        pRow->deleteLater(); // its button is still being clicked
    }
    ShowSummary();
}

void DownloadPage::ShowSummary()
{
    // The reports end with the last active download, and with them the count.
    const auto iActive = std::ranges::count(m_mapRows, DownloadRow::State::Active,
                                            [](const auto& row) { return row.second->GetState(); });
    // With a last count of 3 and all rows paused, the lesser of 3 and 0 gives "None waiting". The
    // lowered number is kept until a report brings a new one.
    m_iWaiting = std::min(m_iWaiting, static_cast<int>(iActive));
    m_pWaiting->setText(m_iWaiting == 0 ? "None waiting" : QString("%1 waiting").arg(m_iWaiting));
    m_pWaiting->setVisible(!m_mapRows.empty());
    m_pList->setVisible(!m_mapRows.empty());
    m_pEmpty->setVisible(m_mapRows.empty());
}
