#pragma once
// Shows notices for some seconds at the window's bottom right, beside whatever is to be clicked. A click
// takes one away, and opens the folder of the file that it tells of.

#include "Viewdex/Information.h"

#include <QtCore/QPointer>
#include <QtCore/QTimer>
#include <QtCore/QVector>
#include <QtWidgets/QFrame>

class QPropertyAnimation;

class NoticePopup : public QFrame
{
    Q_OBJECT

public:
    NoticePopup(const Viewdex::Notice& notice, QWidget* pWindow);

    bool Shows(const Viewdex::Notice& notice) const;
    void Stay(); // its time begins anew
    // While buttons are held: what is dragged is meant for the cell below.
    void LetDragsPass(Qt::MouseButtons held);

protected:
    void mousePressEvent(QMouseEvent* pEvent) override;
    void mouseReleaseEvent(QMouseEvent* pEvent) override;

private:
    const Viewdex::Notice m_notice;
    QTimer* m_pTimer;
    QPropertyAnimation* m_pFade;
};

class NoticePopups : public QObject
{
    Q_OBJECT

public:
    explicit NoticePopups(QWidget* pWindow);

    void Show(const Viewdex::Notice& notice);
    // While this side of the window is shown, notices stand left of it.
    void KeepClear(QWidget* pSide) { m_pSide = pSide; }

protected:
    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;

private:
    void Arrange();

    QWidget* m_pWindow;
    QPointer<QWidget> m_pSide;
    QVector<NoticePopup*> m_vecPopups; // oldest first
    QTimer m_later;
};
