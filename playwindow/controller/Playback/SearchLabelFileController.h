#pragma once
// Searches, adds, renames and deletes the tags on a camera's recordings, and tells the user of each change. A
// tag's index is its place among those found; names are UTF-8.

#include "playwindow/controller/Playback/AbstractSearchFileController.h"

namespace KestroPlayWindow {

class CSearchLabelFileController : public CAbstractSearchFileController
{
    Q_OBJECT

public:
    static constexpr uint NoIndex = 0xFFFFFFFF;

    explicit CSearchLabelFileController(QObject* pParent = nullptr);
    ~CSearchLabelFileController() override;

    bool SearchLabelFiles(const kestro::ICamera* pCamera, Files vFiles, const std::string& strText);
    const kestro::ICamera* GetCamera() const { return m_pCamera; }

    // Before a search they fail without a word.
    uint InsertLabelFile(std::time_t tmTag, int iStreamHandle, const std::string& strName);
    bool DeleteLabelFile(uint uIndex);
    bool ModifyLabelFile(uint uIndex, const std::string& strName);

    void InterruptSearch() override { m_search.InterruptSearch(); }
    void ReleaseSearch() override { m_search.ClearFiles(); }
    bool GetFiles(Files& vFiles) override;
    void ClearSearch() override;
    std::uint64_t CalculateTotalSizeByTime(std::time_t, std::time_t) override { return 0; }
    QString GetSearchFailedText() const override { return tr("SearchingTagFilesFailed"); }

signals:
    void SignalInsertLabelFile(uint uIndex);
    void SignalDeleteLabelFile(uint uIndex);
    void SignalModifyLabelName(uint uIndex, const std::string& strName);

private:
    bool Reported(bool bDone, const QString& strSuccess, const QString& strFailure);

    Replora::CSearchLabelFile m_search;
    const kestro::ICamera* m_pCamera = nullptr;
};

} // namespace KestroPlayWindow
