#include "TitleBar.h"

#include <QtCore/QDateTime>
#include <QtCore/QTimer>
#include <QtGui/QIcon>
#include <QtGui/QMouseEvent>
#include <QtWidgets/QHBoxLayout>
#include <QtWidgets/QLabel>
#include <QtWidgets/QToolButton>

#include <algorithm>

TitleBar::TitleBar(const QString& strSite, const QString& strUser, QWidget* pParent)
    : QFrame(pParent), m_pClock(new QLabel(this))
{
    auto* pSite = new QLabel(strSite, this);
    pSite->setObjectName("SiteName");
    auto* pUser = new QLabel(strUser, this);
    pUser->setObjectName("UserName");
    m_pClock->setObjectName("Clock");

    auto* pMinimise = new QToolButton(this);
    pMinimise->setIcon(QIcon(":/client/icons/minimise.svg"));
    pMinimise->setToolTip("Minimise the client");
    connect(pMinimise, &QToolButton::clicked, this, [this] { window()->showMinimized(); });
    auto* pClose = new QToolButton(this);
    pClose->setIcon(QIcon(":/client/icons/close.svg"));
    pClose->setToolTip("Leave the client");
    connect(pClose, &QToolButton::clicked, this, [this] { window()->close(); });

    auto* pLayout = new QHBoxLayout(this);
    pLayout->setContentsMargins(16, 0, 8, 0);
    pLayout->setSpacing(20);
    pLayout->addWidget(pSite);
    pLayout->addStretch();
    pLayout->addWidget(m_pClock);
    pLayout->addWidget(pUser);
    auto* pButtons = new QHBoxLayout;
    pButtons->setSpacing(4);
    pButtons->addWidget(pMinimise);
    pButtons->addWidget(pClose);
    pLayout->addLayout(pButtons);

    for (auto* pLabel : {pSite, pUser, m_pClock})
        pLabel->setTextFormat(Qt::PlainText);
    ShowTime();
}

void TitleBar::mousePressEvent(QMouseEvent* pEvent)
{
    m_ptGrip = pEvent->globalPos() - window()->pos();
}

// Not by startSystemMove: over a native child, as this is beside live pictures, the window would jump.
void TitleBar::mouseMoveEvent(QMouseEvent* pEvent)
{
    if (pEvent->buttons() == Qt::LeftButton && !window()->isMaximized())
        window()->move(pEvent->globalPos() - m_ptGrip);
}

void TitleBar::ShowTime()
{
    const QDateTime now = QDateTime::currentDateTime();
    m_pClock->setText(now.toString("ddd d MMMM   hh:mm:ss"));
    // narrow digits must not move what stands beside them
    m_pClock->setMinimumWidth(std::max(m_pClock->minimumWidth(), m_pClock->sizeHint().width()));
    QTimer::singleShot(1000 - now.time().msec(), Qt::PreciseTimer, this, &TitleBar::ShowTime);
}
