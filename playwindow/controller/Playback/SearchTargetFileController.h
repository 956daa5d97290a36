#pragma once
// Searches the stretches of a camera's recordings in which people or vehicles are seen.

#include "playwindow/controller/Playback/AbstractSearchFileController.h"

namespace KestroPlayWindow {

class CSearchTargetFileController : public CAbstractSearchFileController
{
    Q_OBJECT

public:
    explicit CSearchTargetFileController(QObject* pParent = nullptr);
    ~CSearchTargetFileController() override;

    bool SearchRecordFilesTarget(const Replora::SearchTargetRecordFilesParam& param);
    std::vector<Replora::SearchFilesTargetCond> GetSearchFiles() const { return m_search.GetSearchFiles(); }
    Files GetSearchTargetFiles() const { return m_search.GetSearchTargetFiles(); }

    void InterruptSearch() override { m_search.InterruptSearch(); }
    void ReleaseSearch() override { m_search.ClearFiles(); }
    void ClearSearch() override;
    QString GetSearchFailedText() const override { return tr("SearchingTheFileFailed"); }

    // Its finds are no whole recordings: GetSearchTargetFiles has them.
    bool GetFiles(Files&) override { return true; }
    std::uint64_t CalculateTotalSizeByTime(std::time_t, std::time_t) override { return 0; }

private:
    Replora::CSearchFileTarget m_search;
};

} // namespace KestroPlayWindow
