#pragma once
// The row of state icons at a cell's top right corner: linked dome, recording, two-way audio, sound,
// playback and speed.

#include <QtCore/QVector>
#include <QtWidgets/QFrame>

class QLabel;

class CStreamPlayStateBar : public QFrame
{
    Q_OBJECT
public:
    // Other numbers stand for kinds of recording without an icon.
    enum State { PlaybackState = 0, VoiceState = 1, TalkState = 2, ManualRecordState = 8, LinkageState = 9 };

    // Keeps the margin to the parent's corner.
    CStreamPlayStateBar(int iMargin, QWidget* pParent, int iTopOffset);

    void AddState(int iState);
    void RemoveState(int iState);
    void ClearAllStates();
    // 1 to 4: twice to sixteen times as fast, negative as slow. Shows only beside the playback icon.
    void SetPlaySpeed(int iSpeed);

    // Room for what else stands in the corner.
    void SetRightOffset(int iOffset);
    void UpdatePosition();

    bool IsEmpty() const;
    void Refresh(bool bShowWhenEmpty);
    // Switched off, the bar takes no room and stays hidden whatever its states are.
    void SetEnabled(bool bEnabled);

signals:
    void signalSizeChange();
    void signalSendPos(QPoint p);

private:
    QLabel* AddLabel(const char* szObjectName, int iWidth, const char* szImage);
    QLabel* LabelOf(int iState) const; // null for a state without icon

    const int m_iMargin;
    const int m_iTopOffset;
    int m_iRightOffset = 0;
    bool m_bEnabled = true;
    QLabel* m_pLabLinkageState;
    QLabel* m_pLabRecordState;
    QLabel* m_pLabTalkState;
    QLabel* m_pLabVoiceState;
    QLabel* m_pLabPlaybackState;
    QLabel* m_pLabPlaybackSpeed;
};
