#pragma once
// Holds a camera's badges side by side over the picture. It is a part of the live window, so it lies under
// whatever covers that, and leaves it the mouse and the keyboard.

#include <QtWidgets/QWidget>

#include <map>

class CCameraStateBaseBar;

class CCameraStateParentBar : public QWidget
{
    Q_OBJECT
public:
    enum StateBarType { RecordBar = 0, AlarmBar = 1, AudioAlarmBar = 2, LightAlarmBar = 3, CountDownBar = 4 };

    explicit CCameraStateParentBar(QWidget* pLiveWindow);

    void SetStateBarVisible(int iType, bool bVisible); // a badge is made when it is first wanted
    void SetAlarmType(int iAlarmType, const QString& strText);
    void SetCountDownRunning(bool bRunning);

    void HideAllStateBars();
    void HideStateBars(); // until RestoreStateBars: they stay wanted
    void RestoreStateBars();
    bool HasVisibleStateBar() const;

    // In a narrow window the badges lose their texts, in a low one they shrink.
    void AdjustToWindowSize(const QSize& window);
    int GetStateBarsWidth() const; // with all texts
    QSize sizeHint() const override;

protected:
    bool event(QEvent* pEvent) override;

private:
    CCameraStateBaseBar* Find(int iType) const;
    CCameraStateBaseBar* CreateStateBar(int iType); // null for an unknown type
    void FitToStateBars();

    std::map<int, CCameraStateBaseBar*> m_mapStateBars; // children
};
