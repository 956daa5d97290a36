#include "KestroGUIToolkit/Tools.h"

#include <Fundra/Fundra.h>

#include <QtCore/QCoreApplication>
#include <QtCore/QDir>
#include <QtCore/QEventLoop>
#include <QtCore/QFile>
#include <QtCore/QFileInfo>
#include <QtCore/QRegularExpression>
#include <QtCore/QTextCodec>
#include <QtCore/QTimer>
#include <QtGui/QScreen>
#include <QtGui/QTextDocument>
#include <QtWidgets/QWidget>

#include <algorithm>

namespace KestroGUIToolkit {

namespace {

bool IsRightToLeft(int iLanguage)
{
    return iLanguage == 13 || iLanguage == 34;
}

// Whole words only: "margin-left", but not the "leftBtn" of a picture's path.
QString Mirrored(QString strQss)
{
    static const QRegularExpression rxLeft(QStringLiteral("\\bleft\\b"));
    static const QRegularExpression rxRight(QStringLiteral("\\bright\\b"));
    const QString strMark(QChar(1));
    return strQss.replace(rxLeft, strMark).replace(rxRight, "left").replace(strMark, "right");
}

} // namespace

QString CFile::ReadAll(const QStringList& listFiles, const QString& strFolder)
{
    QString strAll;
    for (const QString& strFile : listFiles) {
        QFile file(QDir(strFolder).filePath(strFile));
        if (file.open(QIODevice::ReadOnly))
            strAll += QString::fromUtf8(file.readAll());
    }
    return strAll;
}

QString CFile::ReadAllHb(const QStringList& listFiles, const QString& strFolder)
{
    return Mirrored(ReadAll(listFiles, strFolder));
}

QString handleQssByInputParams(const QString& strQss, const QssHandleParams& struParams)
{
    return IsRightToLeft(struParams.iLanguage) ? Mirrored(strQss) : strQss;
}

QWidget* GetIndependentWindow(QWidget* pWidget, QWidget* pOtherwise)
{
    return pWidget ? pWidget->window() : pOtherwise;
}

QWidget* GetParentWindow(QObject* pObject)
{
    for (; pObject; pObject = pObject->parent())
        if (auto* pWidget = qobject_cast<QWidget*>(pObject))
            return pWidget;
    return nullptr;
}

QRect GetAvailableGeometry(const QRect& rcWanted, const QWidget* pWidget)
{
    const QScreen* pScreen = pWidget->screen();
    const QRect rcFree = pScreen->availableGeometry();
    // The top left corner wins where the rectangle is larger than the screen.
    const int iLeft =
        std::max(rcFree.left(), std::min(rcWanted.left(), rcFree.right() + 1 - rcWanted.width()));
    const int iTop =
        std::max(rcFree.top(), std::min(rcWanted.top(), rcFree.bottom() + 1 - rcWanted.height()));
    return {QPoint(iLeft, iTop), rcWanted.size()};
}

QString PlainToolTip(const QString& strText)
{
    return Qt::mightBeRichText(strText)
               ? QStringLiteral("<p style='white-space:pre'>%1</p>").arg(strText.toHtmlEscaped())
               : strText;
}

QString ConvertToUnicode(const std::string& strBytes)
{
    return QString::fromStdString(Fundra::LocalToUTF8(strBytes));
}

std::string ConvertFromUnicode(const QString& strText, QTextCodec* pCodec)
{
    return pCodec ? pCodec->fromUnicode(strText).toStdString() : Fundra::UTF8ToLocal(strText.toStdString());
}

void qWait(int iMilliseconds)
{
    QEventLoop loop;
    QTimer::singleShot(iMilliseconds, &loop, &QEventLoop::quit);
    loop.exec();
}

QString GetTargetPathFile(const QString& strFile)
{
    return QDir(QCoreApplication::applicationDirPath()).filePath(strFile);
}

qint64 GetFileSize(const QString& strPath)
{
    return QFileInfo(strPath).size();
}

QString GetFileSize(quint64 uBytes, const QString& strSuffix, int iDecimals)
{
    constexpr const char* Units[] = {"B", "KB", "MB", "GB", "TB"};
    double dSize = double(uBytes);
    size_t uUnit = 0;
    for (; dSize >= 1024 && uUnit + 1 < std::size(Units); ++uUnit)
        dSize /= 1024;
    return QString::number(dSize, 'f', uUnit ? iDecimals : 0) + Units[uUnit] + strSuffix;
}

} // namespace KestroGUIToolkit
