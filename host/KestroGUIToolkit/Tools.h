#pragma once
// The toolkit's free functions: style-sheet files, windows and screens, code pages, connections.

#include <QtCore/QObject>
#include <QtCore/QRect>
#include <QtCore/QStringList>

#include <string>

class QTextCodec;
class QWidget;

namespace KestroGUIToolkit {

// What a client language changes in a style sheet.
struct QssHandleParams
{
    int iLanguage = 2;
};

class CFile
{
public:
    // The files' texts one after another; a missing file counts as empty.
    static QString ReadAll(const QStringList& listFiles, const QString& strFolder);
    // The same, mirrored for languages written from right to left.
    static QString ReadAllHb(const QStringList& listFiles, const QString& strFolder);
};

// A style sheet with its left and right swapped where the language asks for it.
QString handleQssByInputParams(const QString& strQss, const QssHandleParams& struParams);

// The top-level window that holds the widget; the second widget answers when there is none.
QWidget* GetIndependentWindow(QWidget* pWidget, QWidget* pOtherwise = nullptr);
// The nearest widget above an object, itself included; null without one.
QWidget* GetParentWindow(QObject* pObject);
// The rectangle moved into the free area of the widget's screen.
QRect GetAvailableGeometry(const QRect& rcWanted, const QWidget* pWidget);

// A tip that shows the text as it stands, though it may look like markup.
QString PlainToolTip(const QString& strText);

// Bytes in the machine's code page, or in the codec's, from and to text.
QString ConvertToUnicode(const std::string& strBytes);
std::string ConvertFromUnicode(const QString& strText, QTextCodec* pCodec = nullptr);

// Waits while events go on.
void qWait(int iMilliseconds);

// A file that lies beside the program.
QString GetTargetPathFile(const QString& strFile);
qint64 GetFileSize(const QString& strPath);
// A size as people read it, such as "1.50MB", followed by the suffix.
QString GetFileSize(quint64 uBytes, const QString& strSuffix, int iDecimals);

// Connects a signal that then reaches this receiver only.
template <class Sender, class Signal, class Receiver, class Slot>
void ReConnect(Sender* pSender, Signal signal, Receiver* pReceiver, Slot slot)
{
    QObject::disconnect(pSender, signal, nullptr, nullptr);
    QObject::connect(pSender, signal, pReceiver, slot);
}

} // namespace KestroGUIToolkit
