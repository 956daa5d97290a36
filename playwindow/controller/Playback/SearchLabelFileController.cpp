#include "playwindow/controller/Playback/SearchLabelFileController.h"

#include "playwindow/common/Notices.h"

#include <KestroGUIToolkit/Tools.h>

namespace KestroPlayWindow {

CSearchLabelFileController::CSearchLabelFileController(QObject* pParent)
    : CAbstractSearchFileController(pParent)
{
    m_search.RegisterObserver(this);
}

CSearchLabelFileController::~CSearchLabelFileController()
{
    CSearchLabelFileController::ClearSearch();
    m_search.AsyncUnregisterObserver(this);
}

bool CSearchLabelFileController::SearchLabelFiles(const kestro::ICamera* pCamera, Files vFiles,
                                                  const std::string& strText)
{
    if (!pCamera || vFiles.empty())
        return false;
    ClearSearch();
    m_pCamera = pCamera;
    if (StartSearch([&] { return m_search.SearchLabelFiles(pCamera, vFiles, strText); }))
        return true;
    ShowRefusal(pCamera->GetDisplayName());
    EmitRefusal();
    return false;
}

uint CSearchLabelFileController::InsertLabelFile(std::time_t tmTag, int iStreamHandle,
                                                 const std::string& strName)
{
    if (!m_pCamera)
        return NoIndex;
    const auto uIndex = static_cast<uint>(m_search.InsertLabelFile(tmTag, iStreamHandle, strName));
    if (Reported(uIndex != NoIndex, tr("TagAdded"), tr("AddingTagFailed")))
        emit SignalInsertLabelFile(uIndex);
    return uIndex;
}

bool CSearchLabelFileController::DeleteLabelFile(uint uIndex)
{
    if (!m_pCamera || !Reported(m_search.DeleteLabelFiles(uIndex), tr("TagDeleted"), tr("FailedToDeleteTag")))
        return false;
    emit SignalDeleteLabelFile(uIndex);
    return true;
}

bool CSearchLabelFileController::ModifyLabelFile(uint uIndex, const std::string& strName)
{
    if (!m_pCamera ||
        !Reported(m_search.ModifyLabelFile(uIndex, strName), tr("TagModified"), tr("ModifyingTagFailed")))
        return false;
    emit SignalModifyLabelName(uIndex, strName);
    return true;
}

bool CSearchLabelFileController::GetFiles(Files& vFiles)
{
    vFiles.clear();
    return !IsSearching() && m_search.GetFiles(vFiles);
}

void CSearchLabelFileController::ClearSearch()
{
    CSearchLabelFileController::InterruptSearch();
    emit SignalAboutToClearSearch();
    CSearchLabelFileController::ReleaseSearch();
    m_pCamera = nullptr;
    emit SignalClearSearch();
}

// Tells the user how a change went, and hands that on.
bool CSearchLabelFileController::Reported(bool bDone, const QString& strSuccess, const QString& strFailure)
{
    QWidget* pParent = KestroGUIToolkit::GetParentWindow(this);
    if (bDone)
        ShowInformation(QString::fromStdString(m_pCamera->GetDisplayName()) + " " + strSuccess, pParent);
    else
        ShowFailure(*m_pCamera, strFailure, pParent);
    return bDone;
}

} // namespace KestroPlayWindow
