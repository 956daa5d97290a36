#pragma once
// The strip at a cell's top: the camera's name on the left, the details of its stream on the right.

#include "playwindow/event/LiveViewEvent.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

class CLiveViewWndTitle : public KestroGUIToolkit::CFancyTitle
{
    Q_OBJECT
public:
    using StreamInfo = KestroPlayWindow::CLiveViewEvent::StreamInfo;

    explicit CLiveViewWndTitle(QWidget* pParent);

    void SetWndTitle(const QString& strTitle);
    void ClearTitle();
    void SetStreamInfo(const StreamInfo* pStreamInfo, bool bWithStreamName, int iStreamType);
    void ClearStreamInfo(); // until the next report
    void SetStreamInfoVisible(bool bVisible);

signals:
    void signalBtnClicked();

public slots:
    void onBtnClicked() { emit signalBtnClicked(); }

protected:
    void resizeEvent(QResizeEvent* pEvent) override;

private:
    KestroGUIToolkit::CLabel* AddLabel(const char* szObjectName);

    KestroGUIToolkit::CLabel* m_pWndLabel;
    KestroGUIToolkit::CLabel* m_pDetailLabel;
    KestroGUIToolkit::CLabel* m_pAnalyzeResultLabel;
    QString m_strFrameRate; // a report without one repeats the last
};
