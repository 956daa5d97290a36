#pragma once
// A table of the setup dialog: the row's number, a text, and icons that do something with the row.

#include <KestroGUIToolkit/KestroGUIToolkit.h>

namespace Trailmark {

class NumberedTableModel : public QStandardItemModel
{
    Q_OBJECT
public:
    enum Column { IndexColumn, TextColumn, OperationColumn };

    QVariant data(const QModelIndex& index, int iRole) const override;
    void clearRows();

protected:
    struct Icon
    {
        KestroGUIToolkit::CItemDataRole role;
        const char* szPath;
        KestroGUIToolkit::CItemDataRole tipRole;
        const char* szTip; // the table view translates it
    };

    NumberedTableModel(const QStringList& listHeaders, QObject* pParent);

    void insertNumberedRow(int iRow, const QString& strText, const std::vector<Icon>& vecIcons);
};

} // namespace Trailmark
