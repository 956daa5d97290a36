#pragma once
// A mail with pictures. Sending puts it into the outbox folder, from which the site's mail program takes it.

#include "KestroGUIToolkit/Dialogs.h"

#include <QtCore/QStringList>

class QPlainTextEdit;

namespace Viewdex {

class CSendEmailDlg : public KestroGUIToolkit::CBaseDialogWithBottom
{
    Q_OBJECT

public:
    CSendEmailDlg(QWidget* pParent, const QStringList& lstPictures, const QString& strTitle,
                  const QString& strContent);

    static QString GetOutboxFolder();

    void SetListPicture(const QStringList& lstPictures);
    void SetDefultContent(const QString& strContent);
    void SetPicPath(const QString& strPath); // the picture that the dialog shows

private:
    void Send();

    QStringList m_lstPictures;
    QLineEdit* m_pTo;
    QLineEdit* m_pSubject;
    QPlainTextEdit* m_pContent;
    QLabel* m_pPicture;
    QLabel* m_pError;
};

} // namespace Viewdex
