#pragma once
// Plays the live picture of an analysis task, with snapshot, recording and sound, and tells the user how each
// step went. Used on the GUI thread.

#include "playwindow/controller/LiveView/RecordFinisher.h"

#include <Livora/PreviewTask.h>

#include <QtCore/QObject>

#include <memory>

class TaskLiveViewController : public QObject, public Livora::CPreviewObserver
{
    Q_OBJECT
public:
    // Without a group manager nothing starts.
    TaskLiveViewController(QObject* pParent, kestro::IGroupManager* pGroupManager);
    ~TaskLiveViewController() override; // finishes a running recording
    void ReleasePreview();              // nothing plays or starts afterwards

    bool StartLiveView(const std::string& strTaskGuid, HWND hWnd);
    bool StartLiveViewWithAnalyzeChannel(const std::string& strChannelGuid, HWND hWnd);
    void StopLiveView();
    void Display(bool bShow);

    bool Snapshot();
    bool StartRecord();
    void StopRecord();
    bool IsRecord() const { return m_pPreview && m_pPreview->IsRecord(); }
    bool OpenSound();
    void CloseSound();
    bool IsOpenSound() const { return m_pPreview && m_pPreview->IsOpenSound(); }

    kestro::ITask* GetPreviewTask() const; // null when nothing is previewed
    Livora::CPreviewITask* GetPreview() const { return m_pPreview.get(); }

    void UpdatePreview(const Param& param) override { emit signalUpdatePreview(param); } // on its own thread

signals:
    void signalShowErrorInfo(int iFirstErrorCode, int iSecondErrorCode);
    void signalUpdatePreview(const CPreviewObserver::Param& param);
    void signalPlaySucceed(bool bSucceed);

private slots:
    void onUpdatePreview(const CPreviewObserver::Param& param);

private:
    template <class Element>
    std::shared_ptr<Element> Find(const std::string& strGuid) const;
    bool Start(const std::string& strTaskGuid, kestro::IAnalyzeChannel* pChannel, HWND hWnd);
    void ShowStreamFailure(const Param& param);
    void finishRecordFile(const std::string& strTaskGuid, const std::string& strPath);

    kestro::IGroupManager* const m_pGroupManager;
    std::shared_ptr<kestro::ITask> m_pTask; // the site may drop it while the preview has it
    std::unique_ptr<Livora::CPreviewITask> m_pPreview;
    QWidget* m_pParentWnd;
    KestroPlayWindow::CRecordFinisher m_finisher;
    KestroPlayWindow::CRecordings m_recordings;
    bool m_bFailureReported = false;
};
