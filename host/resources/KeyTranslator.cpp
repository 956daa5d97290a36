/*
 * Turns text keys into English. The constructor loads a table from the resources, and translate
 * looks there first under the given context, then under the empty one, before SplitKey makes words
 * out of the key itself. For Qt's own classes it returns a null string, which leaves their source
 * text in use.
 */
#include "KeyTranslator.h"

#include <QtCore/QFile>
#include <QtCore/QRegularExpression>

namespace host {

namespace {

// Qt's own dialogs are English already; only "QObject" also serves the modules.
bool IsQtContext(const QString& strContext)
{
    // The second capital is what tells them apart: "QFileDialog" matches, "Queue" does not.
    return strContext.size() > 1 && strContext[0] == 'Q' && strContext[1].isUpper() &&
           strContext != QLatin1String("QObject");
}

QString Unquoted(const QString& strText)
{
    return strText.size() > 1 && strText.startsWith('"') && strText.endsWith('"')
               ? strText.mid(1, strText.size() - 2)
               : strText;
}

} // namespace

KeyTranslator::KeyTranslator(QObject* pParent) : QTranslator(pParent)
{
    QFile file(QStringLiteral(":/texts.tsv"));
    if (!file.open(QIODevice::ReadOnly))
        return;
    // A line counts if it has exactly three fields: context, key and text. Without the file the
    // table stays empty and keys are merely split.
    for (const QString& strLine : QString::fromUtf8(file.readAll()).split('\n')) {
        const QStringList listFields = strLine.split('\t');
        if (listFields.size() == 3)
            m_hashTexts[listFields[0] + '\t' + listFields[1]] = Unquoted(listFields[2]);
    }
}

QString KeyTranslator::translate(const char* szContext, const char* szKey, const char*, int) const
{
    const QString strContext = QString::fromUtf8(szContext);
    const QString strKey = QString::fromUtf8(szKey);
    if (IsQtContext(strContext))
        return {};
    for (const QString& strPlace : {strContext, QString()}) {
        const auto it = m_hashTexts.constFind(strPlace + '\t' + strKey);
        if (it != m_hashTexts.constEnd())
            return *it;
    }
    return SplitKey(strKey);
}

QString KeyTranslator::SplitKey(const QString& strKey)
{
    if (strKey.contains(' '))
        return strKey;
    // An abbreviation ends before the capital of the next word.
    static const QRegularExpression rxWord(
        QStringLiteral("[A-Z]{2,}(?![a-z])|[A-Z]?[a-z]+(?:-[a-z]+)*|[A-Z]|%\\d|\\d+|[^A-Za-z\\d%]+|%"));
    // "StopLiveView" gives Stop, Live and View, which become "Stop live view". In "PTZControl" the
    // abbreviation gives back its C, because a small letter follows.
    QString strText;
    for (auto it = rxWord.globalMatch(strKey); it.hasNext();) {
        const QString strWord = it.next().captured();
        // Signs join the word before them without a blank, but a placeholder such as %1 counts as
        // a word.
        const bool bSign = !strWord[0].isLetterOrNumber() && strWord[0] != '%';
        if (strText.isEmpty() || bSign) {
            strText += strWord;
        } else {
            const bool bAbbreviation = strWord.size() > 1 && strWord[1].isUpper();
            strText += ' ' + (bAbbreviation ? strWord : strWord.toLower());
        }
    }
    return strText;
}

} // namespace host
