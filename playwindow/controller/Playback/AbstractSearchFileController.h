#pragma once
// A search for recordings or tags as signals on the GUI thread; of a failed one the user is told.

#include "playwindow/event/SearchFileEvent.h"

#include <QtCore/QObject>

#include <atomic>
#include <functional>

namespace KestroPlayWindow {

class CAbstractSearchFileController : public QObject, public Replora::CSearchObserver
{
    Q_OBJECT

public:
    using Files = std::vector<Replora::CPlaybackFile*>; // the search owns them until it is released

    explicit CAbstractSearchFileController(QObject* pParent = nullptr);

    virtual void InterruptSearch() = 0;
    virtual void ReleaseSearch() = 0;
    virtual bool GetFiles(Files& vFiles) = 0;
    virtual void ClearSearch() = 0; // interrupts, releases and forgets it
    virtual std::uint64_t CalculateTotalSizeByTime(std::time_t tmBegin, std::time_t tmEnd) = 0;
    virtual QString GetSearchFailedText() const = 0;

    bool IsSearching() const { return m_bSearching; }
    // Ends a running search without a signal, for whoever goes on with something else.
    void DropSearch();

    // Called by the library on the search's thread.
    void UpdateSearch(const Replora::CSearchObserver::Param& param) override;

signals:
    void SignalAboutToClearSearch();
    void SignalClearSearch();
    void SignalSearchFileStart();
    void SignalSearchFileFailed();
    void SignalSearchFileSucc();
    void SignalSearchFileInterrupt();
    void SignalSearchFileComplete();
    void SignalNubraPlay(int iType, int iErrorModule, int iErrorCode);
    void SignalSearchFileEvent(const CSearchFileEvent& eventSearchFile);

protected:
    // Replaces the running search by the one that the function starts; false: that was refused.
    bool StartSearch(const std::function<bool()>& fnStart);
    void ShowRefusal(const std::string& strElementName);
    void EmitRefusal();

    std::atomic<bool> m_bSearching = false; // a download searches from its worker

private slots:
    void OnSearchFileEvent(const CSearchFileEvent& eventSearchFile);

private:
    void OnSearchResult(const CSearchFileEvent& eventSearchFile);

    std::atomic<unsigned> m_uSearchNo = 0;
};

} // namespace KestroPlayWindow
