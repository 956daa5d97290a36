#pragma once
// Single badges for an owner who places them itself. They are translucent tool windows until it gives them
// other flags.

#include "playwindow/ui/LiveView/badges/BadgeLook.h"

#include <QtWidgets/QLabel>

// One that shows only while it is active, as an icon or with its text.
class CStreamAlarmBadge : public QLabel
{
    Q_OBJECT
protected:
    CStreamAlarmBadge(const char* szIcon, QWidget* pParent);

    void Resize(int iSize, bool bShowText, int iTextWidth);
    void paintEvent(QPaintEvent* pEvent) override;

    QPixmap m_icon;
    QString m_strText;
    bool m_bActive = false;

private:
    bool m_bTextMode = false;
};

class CStreamAlarmStateBar : public CStreamAlarmBadge
{
    Q_OBJECT
public:
    explicit CStreamAlarmStateBar(QWidget* pParent);

    void SetAlarmInfo(const int& iAlarmType, const QString& strText); // makes it active
    void SetSizeMode(int iSize, bool bShowText);

private:
    QLabel* const m_pLabAlarmState;
    QLabel* const m_pLabAlarmText;
};

// Siren and warning light differ in icon and text alone.
class CStreamSwitchedAlarmBadge : public CStreamAlarmBadge
{
    Q_OBJECT
public:
    void SetAlarmActive(bool bActive) { m_bActive = bActive; }
    void SetSizeMode(int iSize, bool bShowText);

protected:
    CStreamSwitchedAlarmBadge(const char* szIcon, const QString& strText, QWidget* pParent);
};

class CStreamAudioAlarmStateBar : public CStreamSwitchedAlarmBadge
{
    Q_OBJECT
public:
    explicit CStreamAudioAlarmStateBar(QWidget* pParent);
};

class CStreamLightAlarmStateBar : public CStreamSwitchedAlarmBadge
{
    Q_OBJECT
public:
    explicit CStreamLightAlarmStateBar(QWidget* pParent);
};

class CStreamDeviceChannelRecordStateBar : public QLabel
{
    Q_OBJECT
public:
    explicit CStreamDeviceChannelRecordStateBar(QWidget* pParent);

protected:
    void paintEvent(QPaintEvent* pEvent) override;
};
