#pragma once
// The layout of a page that shows a list under its title, or a hint while the list is empty.

#include <QtWidgets/QLabel>
#include <QtWidgets/QVBoxLayout>

inline void LayOutListPage(QWidget& page, QWidget* pTitle, QWidget* pList, QLabel* pEmpty)
{
    pEmpty->setObjectName("MessageText");
    pEmpty->setAlignment(Qt::AlignCenter);

    auto* pLayout = new QVBoxLayout(&page);
    pLayout->setContentsMargins(0, 0, 0, 0);
    pLayout->setSpacing(0);
    pLayout->addWidget(pTitle);
    pLayout->addWidget(pList, 1);
    pLayout->addWidget(pEmpty, 1);
}
