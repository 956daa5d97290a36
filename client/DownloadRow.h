#pragma once
// One download on the page: name, progress, size, state, and the buttons that apply.

#include <JSONStruct/Component/ComponentMessages.h>

#include <QtWidgets/QFrame>

class QLabel;
class QProgressBar;
class QPushButton;

class DownloadRow : public QFrame
{
    Q_OBJECT

public:
    enum class State { Active, Paused, Finished, Failed }; // an active one waits or runs

    DownloadRow(const protocol::ProgressD& item, QWidget* pParent);

    void Update(const protocol::ProgressD& item);
    State GetState() const { return m_state; }

signals:
    void CommandGiven(const QString& strCommand); // "pause", "continue" or "delete"

private:
    QPushButton* NewButton(const QString& strText, const QString& strCommand);
    void SetState(State state, const QString& strReason = {});
    void ShowProgress(const protocol::ProgressD& item);

    State m_state = State::Active;
    bool m_bBegun = false; // its file is there
    QProgressBar* m_pProgress;
    QLabel* m_pSize;
    QLabel* m_pState;
    QPushButton* m_pPause;
    QPushButton* m_pContinue;
    QPushButton* m_pRemove;
};
