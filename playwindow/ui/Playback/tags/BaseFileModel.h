#pragma once
// A list of recordings or tags whose columns the owner chooses. The first column counts the rows.

#include <KestroGUIToolkit/ItemData.h>

namespace KestroPlayWindow {

class CBaseFileModel : public KestroGUIToolkit::CStandardItemModel
{
    Q_OBJECT
public:
    enum ColumnKey {
        KeyCheckableIndex = 1,
        KeyIndex,
        KeyCamera,
        KeyTagName,
        KeyTime,
        KeyStartTime,
        KeyEndTime,
        KeySize,
        KeyStatus,
        KeyEdit,
        KeyRemove,
        KeyLocation
    };
    enum Role { RoleSize = 1256, RoleStartTime = 1264 };

    CBaseFileModel(QList<int> listColumnKeys, QObject* pParent);

    int GetColumnByKey(uint uKey) const; // -1: there is none
    void SetIndexCheckable(bool bCheckable);
    QModelIndex GetFirstCheckedIndex() const;

protected:
    int KeyOf(int iColumn) const;

private slots:
    void OnUpdateIndex();
};

} // namespace KestroPlayWindow
