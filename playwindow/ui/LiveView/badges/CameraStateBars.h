#pragma once
// The badges that tell what a camera is doing. Each fixes its own size; CCameraStateParentBar holds them.

#include "playwindow/ui/LiveView/badges/BadgeLook.h"

#include <QtCore/QTimer>
#include <QtWidgets/QWidget>

class CCameraStateBaseBar : public QWidget
{
    Q_OBJECT
public:
    enum DisplayMode { IconAndText = 0, IconOnly = 1, SmallIcon = 2, TextOnly = 3 };

    explicit CCameraStateBaseBar(QWidget* pParent);

    void SetIconAndText(const QPixmap& icon, const QString& strText);
    void SetDisplayMode(int iMode);
    void UpdateFixedSize() { setFixedSize(sizeHint()); }
    int GetContentWidth() const; // with its text, whatever the mode; 0 unless it is wanted
    KestroPlayWindow::BadgeLook GetLook() const;
    QSize sizeHint() const override;

    bool m_bWantedVisible = false; // by the holder

protected:
    void paintEvent(QPaintEvent* pEvent) override;

    QColor m_textColor = KestroPlayWindow::BADGE_TEXT_COLOR;

private:
    int IconWidth() const { return m_icon.isNull() ? 0 : m_iIconSize; }
    int TextWidth() const; // with its margins

    QPixmap m_icon;
    QString m_strText;
    int m_iDisplayMode = IconAndText;
    int m_iIconSize = KestroPlayWindow::BADGE_ICON_SIZE;
};

class CCameraRecordStateBar : public CCameraStateBaseBar
{
    Q_OBJECT
public:
    explicit CCameraRecordStateBar(QWidget* pParent);
};

class CCameraAlarmStateBar : public CCameraStateBaseBar
{
    Q_OBJECT
public:
    using CCameraStateBaseBar::CCameraStateBaseBar;

    void SetAlarm(int iAlarmType, const QString& strText); // the same type keeps its text
    static QPixmap GetAlarmPixmap(int iAlarmType);

private:
    int m_iAlarmType = KestroPlayWindow::NO_BADGE_ALARM;
};

class CCameraAudioAlarmStateBar : public CCameraStateBaseBar
{
    Q_OBJECT
public:
    explicit CCameraAudioAlarmStateBar(QWidget* pParent);
};

class CCameraLightAlarmStateBar : public CCameraStateBaseBar
{
    Q_OBJECT
public:
    explicit CCameraLightAlarmStateBar(QWidget* pParent);
};

// How long the consumer cloud will go on sending.
class CNubraCountDownStateBar : public CCameraStateBaseBar
{
    Q_OBJECT
public:
    explicit CNubraCountDownStateBar(QWidget* pParent = nullptr);

    void StartCountDown();
    void ResetCountDown();
    static QString FormatCountDown(int iSeconds);

public slots:
    void onCountDownTime();

private:
    static constexpr int ALL_SECONDS = 300;

    void ShowRemaining(int iSeconds);

    QTimer m_timer{this};
    int m_iRemaining = ALL_SECONDS;
};
