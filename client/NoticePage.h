#pragma once
// The latest notices, to be read again. A click on one that tells of a file opens its folder.

#include "Viewdex/Information.h"

#include <QtWidgets/QWidget>

class QLabel;
class QTreeWidget;

class NoticePage : public QWidget
{
    Q_OBJECT

public:
    explicit NoticePage(QWidget* pParent = nullptr);

    void Add(const Viewdex::Notice& notice);

private:
    // Two cells may show one camera, and an event follows most notices: once a second is enough.
    bool IsSaid(const Viewdex::Notice& notice, const QStringList& lstRow) const;

    QTreeWidget* m_pList;
    QLabel* m_pEmpty;
};
