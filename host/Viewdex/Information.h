#pragma once
// The notices at the bottom right of the screen. They never block, and the latest ones can be read again.

#include <Fundra/BoundedList.h>

#include <QtCore/QDateTime>
#include <QtCore/QObject>

#include <vector>

class QWidget;

namespace Viewdex {

struct Notice
{
    enum class Kind { Information, Error, Event, File, Picture };

    QDateTime time;
    Kind kind = Kind::Information;
    QString strTitle; // what the notice is about; may be empty
    QString strText;  // plain text
    QString strPath;  // of a file or picture
};

// A KestroGUIToolkit::CUiSingleton. Any thread may show a notice; the client hears of it on the GUI thread.
class CInformationMgr : public QObject
{
    Q_OBJECT

public:
    CInformationMgr();

    // bFile: the text is the path of a recording that has been written.
    void ShowInformationAtScreenRightBottom(const QString& strText, QWidget* pParent, bool bFile = false,
                                            bool bReserved1 = false, bool bReserved2 = false);
    void ShowInfoAtRightBottomANDAddEvent(const QString& strText, QWidget* pParent);
    void ShowLastErrorInfo(const QString& strError, const QString& strObject, const QString& strMessage,
                           QWidget* pParent);
    void ShowSnapshotAtScreenRightBottom(const QString& strPath, QWidget* pParent);
    void ShowExportInfoAtScreenRightBottom(const QString& strPath, QWidget* pParent, int iKind);
    void ShowMessageInfo(const QString& strTitle, const QString& strText);
    void ShowEventInformation(const QString& strText); // only for the list
    // For the host's own notices.
    void Add(Notice::Kind kind, const QString& strTitle, const QString& strText, const QString& strPath = {});

    std::vector<Notice> Notices() const { return m_notices.Entries(); } // oldest first
    void ClearNotices() { m_notices.Clear(); }

signals:
    void SignalNotice(const Viewdex::Notice& notice);

private:
    Fundra::CBoundedList<Notice> m_notices{500};
};

} // namespace Viewdex

Q_DECLARE_METATYPE(Viewdex::Notice)
