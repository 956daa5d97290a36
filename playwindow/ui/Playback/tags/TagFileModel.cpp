#include "playwindow/ui/Playback/tags/TagFileModel.h"

#include "playwindow/controller/Playback/SearchLabelFileController.h"
#include "playwindow/ui/Playback/tags/TagDialog.h"

#include <KestroGUIToolkit/Tools.h>

using namespace KestroGUIToolkit;

namespace KestroPlayWindow {

namespace {

void ShowButton(QStandardItem& cell, const char* szImage)
{
    cell.setData(QPixmap(QString(":/Kestro/Toolbar/Images/Public/Control/Toolbar/") + szImage), RoleIcon1);
}

} // namespace

CBaseTagFileModel::CBaseTagFileModel(QList<int> listColumnKeys, QObject* pTagSearchController,
                                     QObject* pSizeSource, QObject* pParent)
    : CBaseFileModel(listColumnKeys, pParent), m_pTagSearchController(pTagSearchController),
      m_pSizeSource(pSizeSource)
{
    using Search = CSearchLabelFileController;
    const Search* pSearch = TagSearch();
    if (!pSearch)
        return;
    connect(pSearch, &Search::SignalSearchFileStart, this, &CBaseTagFileModel::OnRemoveAllRows);
    connect(pSearch, &Search::SignalSearchFileComplete, this, &CBaseTagFileModel::OnReLoadFileModel);
    connect(pSearch, &Search::SignalInsertLabelFile, this, &CBaseTagFileModel::OnInsertLabelFile);
    connect(pSearch, &Search::SignalDeleteLabelFile, this, &CBaseTagFileModel::OnDeleteLabelFile);
    connect(pSearch, &Search::SignalModifyLabelName, this, &CBaseTagFileModel::OnModifyLabelName);
    OnReLoadFileModel();
}

CSearchLabelFileController* CBaseTagFileModel::TagSearch() const
{
    return qobject_cast<CSearchLabelFileController*>(m_pTagSearchController);
}

std::vector<Replora::CPlaybackFile*> CBaseTagFileModel::Tags() const
{
    std::vector<Replora::CPlaybackFile*> vecTags;
    if (CSearchLabelFileController* pSearch = TagSearch())
        pSearch->GetFiles(vecTags);
    return vecTags;
}

void CBaseTagFileModel::OnReLoadFileModel()
{
    if (!TagSearch())
        return;
    OnRemoveAllRows();
    for (const Replora::CPlaybackFile* pTag : Tags())
        InsertTag(rowCount(), *pTag);
}

void CBaseTagFileModel::OnInsertLabelFile(uint uIndex)
{
    const std::vector<Replora::CPlaybackFile*> vecTags = Tags();
    if (uIndex < vecTags.size() && uIndex <= uint(rowCount()))
        InsertTag(int(uIndex), *vecTags[uIndex]);
    else
        OnReLoadFileModel();
}

void CBaseTagFileModel::InsertTag(int iRow, const Replora::CPlaybackFile& tag)
{
    auto* pSizes = qobject_cast<CAbstractSearchFileController*>(m_pSizeSource);
    const quint64 uSize =
        pSizes ? pSizes->CalculateTotalSizeByTime(tag.GetStreamBegTime(), tag.GetStreamEndTime()) : 0;
    QList<QStandardItem*> listCells;
    for (int iColumn = 0; iColumn < columnCount(); ++iColumn) {
        auto* pCell = new QStandardItem;
        pCell->setEditable(false);
        switch (KeyOf(iColumn)) {
        case KeyCheckableIndex:
            pCell->setCheckable(true);
            pCell->setData(uSize, RoleSize);
            [[fallthrough]];
        case KeyIndex:
            pCell->setText(QString::number(iRow + 1));
            break;
        case KeyTagName:
            pCell->setText(QString::fromStdString(tag.GetFileName()));
            break;
        case KeyTime:
            pCell->setText(TagTimeText(tag.GetFileBegTime()));
            break;
        case KeySize:
            pCell->setText(GetFileSize(uSize, {}, 2));
            break;
        case KeyStatus:
            pCell->setText(tr("Wait"));
            break;
        case KeyEdit:
            ShowButton(*pCell, "Edit.png");
            break;
        case KeyRemove:
            ShowButton(*pCell, "Delete.png");
            break;
        case KeyLocation:
            ShowButton(*pCell, "Switch.png");
            pCell->setData(qint64(tag.GetStreamBegTime()), RoleStartTime);
            break;
        default:
            break;
        }
        listCells.append(pCell);
    }
    insertRow(iRow, listCells);
}

void CBaseTagFileModel::OnDeleteLabelFile(uint uIndex)
{
    removeRow(int(uIndex));
}

void CBaseTagFileModel::OnModifyLabelName(uint uIndex, const std::string& strName)
{
    setData(index(int(uIndex), GetColumnByKey(KeyTagName)), QString::fromStdString(strName));
}

CEditTagFileModel::CEditTagFileModel(QObject* pTagSearchController, QObject* pParent)
    : CBaseTagFileModel({KeyIndex, KeyTagName, KeyTime, KeyEdit, KeyRemove, KeyLocation},
                        pTagSearchController, nullptr, pParent)
{
}

bool CEditTagFileModel::DeleteLabelFile(uint uRow)
{
    return TagSearch() && TagSearch()->DeleteLabelFile(uRow);
}

bool CEditTagFileModel::ModifyLabelName(uint uRow, const std::string& strName)
{
    return TagSearch() && TagSearch()->ModifyLabelFile(uRow, strName);
}

} // namespace KestroPlayWindow
