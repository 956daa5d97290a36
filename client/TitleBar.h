#pragma once
// The window's top line: site, clock, user, and the window's own buttons. The window is moved by it.

#include <QtWidgets/QFrame>

class QLabel;

class TitleBar : public QFrame
{
    Q_OBJECT

public:
    TitleBar(const QString& strSite, const QString& strUser, QWidget* pParent = nullptr);

protected:
    void mousePressEvent(QMouseEvent* pEvent) override;
    void mouseMoveEvent(QMouseEvent* pEvent) override;
    void mouseDoubleClickEvent(QMouseEvent*) override { window()->showMaximized(); }

private:
    void ShowTime();

    QLabel* m_pClock;
    QPoint m_ptGrip; // where the mouse holds the window
};
