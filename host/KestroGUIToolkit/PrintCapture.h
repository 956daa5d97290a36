#pragma once
// Shows a picture of a camera on the page that it will be printed on, and prints it into a PDF file.

#include "KestroGUIToolkit/Dialogs.h"

#include <QtGui/QImage>

namespace KestroGUIToolkit {

class CPrintCaptureDialog : public CBaseDialogWithBottom
{
    Q_OBJECT

public:
    explicit CPrintCaptureDialog(QWidget* pParent = nullptr);

    void SetName(const QString& strName) { m_strName = strName; }
    void SetPixmapPath(const QString& strPath) { m_strPicturePath = strPath; }
    void SetTime(const QString& strTime) { m_strTime = strTime; }
    void LoadPrint(); // shows the page anew

private:
    void Print();
    QString FilePath() const;
    void DrawPage(QPaintDevice& device) const;

    QString m_strName;
    QString m_strPicturePath;
    QString m_strTime;
    QImage m_picture;
    QLabel* m_pPage;
    QLabel* m_pResult;
};

} // namespace KestroGUIToolkit
