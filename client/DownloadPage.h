#pragma once
// The client's download centre: lists what downloads report, and hands the user's commands back to them.

#include "ClientPage.h"

#include <JSONStruct/Component/ComponentMessages.h>

#include <map>

class DownloadRow;
class QLabel;
class QScrollArea;
class QVBoxLayout;

class DownloadPage : public ClientPage
{
    Q_OBJECT

public:
    explicit DownloadPage(QWidget* pParent = nullptr);
    ~DownloadPage() override; // also when the window was never closed

    int CountUnfinished(); // running, waiting or paused: leaving the client loses them
    void EndWork() override;

private:
    void OnProgress(const protocol::ShowDownloadProgressRequestData& message);
    void AddRow(const protocol::ProgressD& item);
    void Command(const std::string& strGuid, const std::string& strComponent, const QString& strCommand);
    void ShowSummary();

    QLabel* m_pWaiting;
    QScrollArea* m_pList;
    QVBoxLayout* m_pRows;
    QLabel* m_pEmpty;
    std::map<std::string, DownloadRow*> m_mapRows;
    int m_iWaiting = 0;
};
