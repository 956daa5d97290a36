#include "NoticePage.h"

#include "ListPage.h"
#include "NoticeFolder.h"

#include <QtWidgets/QHeaderView>
#include <QtWidgets/QLabel>
#include <QtWidgets/QTreeWidget>

namespace {

constexpr int MOST_NOTICES = 500;

enum Column { TIME, ABOUT, TEXT };

constexpr int PATH_ROLE = Qt::UserRole;

QString TextOf(const Viewdex::Notice& notice)
{
    return notice.strPath.isEmpty() ? notice.strText
                                    : notice.strText + "  –  in " + FolderText(notice.strPath);
}

} // namespace

NoticePage::NoticePage(QWidget* pParent)
    : QWidget(pParent), m_pList(new QTreeWidget(this)), m_pEmpty(new QLabel("No notices yet", this))
{
    auto* pTitle = new QLabel("Notices", this);
    pTitle->setObjectName("PageTitle");
    pTitle->setContentsMargins(16, 0, 8, 0);
    pTitle->setIndent(0);

    m_pList->setObjectName("NoticeList");
    m_pList->setHeaderLabels({"Time", "About", "Notice"});
    m_pList->setRootIsDecorated(false);
    m_pList->setUniformRowHeights(true);
    m_pList->setSelectionMode(QAbstractItemView::NoSelection);
    m_pList->setFocusPolicy(Qt::NoFocus);
    m_pList->header()->setSectionsMovable(false);
    m_pList->setColumnWidth(TIME, 160);
    m_pList->setColumnWidth(ABOUT, 200);
    m_pList->hide();
    connect(m_pList, &QTreeWidget::itemClicked, this, [](const QTreeWidgetItem* pItem) {
        if (const QString strPath = pItem->data(TEXT, PATH_ROLE).toString(); !strPath.isEmpty())
            OpenFolderOf(strPath);
    });

    LayOutListPage(*this, pTitle, m_pList, m_pEmpty);
}

bool NoticePage::IsSaid(const Viewdex::Notice& notice, const QStringList& lstRow) const
{
    const bool bEvent = notice.kind == Viewdex::Notice::Kind::Event;
    for (int i = 0; i < m_pList->topLevelItemCount(); ++i) {
        const QTreeWidgetItem& item = *m_pList->topLevelItem(i);
        if (item.text(TIME) != lstRow[TIME])
            break;
        const bool bSameCamera =
            bEvent ? lstRow[TEXT].startsWith(item.text(ABOUT)) : item.text(ABOUT) == lstRow[ABOUT];
        if (bSameCamera && (bEvent || item.text(TEXT) == lstRow[TEXT]))
            return true;
    }
    return false;
}

void NoticePage::Add(const Viewdex::Notice& notice)
{
    const QStringList lstRow = {notice.time.toString("d MMM  hh:mm:ss"),
                                notice.strTitle.isEmpty() ? QString("–") : notice.strTitle, TextOf(notice)};
    if (IsSaid(notice, lstRow))
        return;
    auto* pItem = new QTreeWidgetItem(lstRow);
    if (!notice.strPath.isEmpty()) {
        pItem->setData(TEXT, PATH_ROLE, notice.strPath);
        pItem->setForeground(TEXT, palette().link());
        pItem->setToolTip(TEXT, "Click to open the folder");
    }
    m_pList->insertTopLevelItem(0, pItem);
    delete m_pList->topLevelItem(MOST_NOTICES);
    m_pList->show();
    m_pEmpty->hide();
}
