#pragma once
// Offers a snapshot for printing or mailing. Each dialog is made when it is first needed, belongs to the
// window, and is filled anew for the next picture. Names and paths are UTF-8.

#include <QtCore/QPointer>

#include <ctime>
#include <string>

class QWidget;

namespace KestroGUIToolkit {
class CPrintCaptureDialog;
}
namespace Viewdex {
class CSendEmailDlg;
}

namespace KestroPlayWindow {

// Without the right the client shows its own notice, if one is wanted.
bool MaySendMails(QWidget* pParent, bool bShowRefusal);

class CSnapshotDialogs
{
public:
    // The texts are translated in the given context.
    CSnapshotDialogs(QWidget* pWindow, const char* szContext) : m_pWindow(pWindow), m_szContext(szContext) {}

    // A time of -1 means now.
    void Print(const std::string& strCameraName, const std::string& strPath, std::time_t tTaken = -1);
    // Does nothing without an index of files, and refuses a picture that is too large.
    void Mail(const std::string& strCameraName, const std::string& strPath);

private:
    QString Tr(const char* szKey) const;

    QWidget* m_pWindow;
    const char* m_szContext;
    QPointer<KestroGUIToolkit::CPrintCaptureDialog> m_pPrintCaptureDlg;
    QPointer<Viewdex::CSendEmailDlg> m_pSendEmailDlg;
};

} // namespace KestroPlayWindow
