#pragma once
// The tags that a tag search has found, following its changes row by row.

#include "playwindow/ui/Playback/tags/BaseFileModel.h"

#include <QtCore/QPointer>

#include <string>

namespace Replora {
class CPlaybackFile;
}

namespace KestroPlayWindow {

class CSearchLabelFileController;

class CBaseTagFileModel : public CBaseFileModel
{
    Q_OBJECT
public:
    // The size source, a search of recordings, may be null. Both may go before the model.
    CBaseTagFileModel(QList<int> listColumnKeys, QObject* pTagSearchController, QObject* pSizeSource,
                      QObject* pParent);

protected:
    CSearchLabelFileController* TagSearch() const;

private slots:
    void OnInsertLabelFile(uint uIndex);
    void OnDeleteLabelFile(uint uIndex);
    void OnModifyLabelName(uint uIndex, const std::string& strName);
    void OnReLoadFileModel();

private:
    std::vector<Replora::CPlaybackFile*> Tags() const;
    void InsertTag(int iRow, const Replora::CPlaybackFile& tag);

    QPointer<QObject> m_pTagSearchController;
    QPointer<QObject> m_pSizeSource;
};

// With buttons to rename, remove and locate each tag.
class CEditTagFileModel : public CBaseTagFileModel
{
    Q_OBJECT
public:
    CEditTagFileModel(QObject* pTagSearchController, QObject* pParent);

    bool DeleteLabelFile(uint uRow);
    bool ModifyLabelName(uint uRow, const std::string& strName);
};

} // namespace KestroPlayWindow
