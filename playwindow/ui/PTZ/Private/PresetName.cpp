/*
 * Checks a typed preset name and converts names to and from the fixed field of a device's record.
 * The check for a device runs the name through the same writing and reading that storing it uses,
 * so it refuses what would come back shorter.
 */
#include "playwindow/ui/PTZ/Private/PresetName.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <QtCore/QCoreApplication>

#include <algorithm>
#include <cstring>

namespace KestroPlayWindow {

namespace {

const QString FORBIDDEN = QStringLiteral("/\\:*?\"<>|");

QString Translated(const char* szKey)
{
    return QCoreApplication::translate("CPTZControlWnd", szKey);
}

QString AsKeptByDevice(const QString& strName)
{
    // Needs no initial value: writing fills the whole name field, and reading looks at nothing
    // else.
    ARVEX_DVR_PRESET_NAME record;
    WritePresetName(record, strName);
    return ReadPresetName(record);
}

} // namespace

QString PresetNameError(const QString& strName, const QStringList& listOthers, bool bOnDevice)
{
    const QString strTrimmed = strName.trimmed();
    if (strTrimmed.isEmpty())
        return Translated("NameCanNotBeEmpty");
    const auto isForbidden = [](QChar c) { return FORBIDDEN.contains(c); };
    if (std::any_of(strTrimmed.begin(), strTrimmed.end(), isForbidden)) {
        QString strList;
        for (const QChar c : FORBIDDEN)
            strList += QLatin1Char(' ') + QString(c);
        return Translated("InvalidPresetPointName") +
               Translated("TheInputCannotContainAnyOfTheFollowingCharacters") + strList;
    }
    // The untrimmed name is tried, so leading spaces use up bytes as well. If each character took
    // three bytes, 32 bytes would hold 10 of them, and the message would name 10 as the limit.
    const QString strKept = bOnDevice ? AsKeptByDevice(strName).trimmed() : strTrimmed.left(MAX_PRESET_NAME);
    if (strKept.size() < strTrimmed.size())
        return Translated("InvalidPresetPointName") +
               Translated("NoMoreThan%1CharactersCanBeInput").arg(strKept.size());
    return listOthers.contains(strKept) ? Translated("PresetNameAlreadyExists") : QString();
}

QString ReadPresetName(const ARVEX_DVR_PRESET_NAME& record)
{
    return KestroGUIToolkit::ConvertToUnicode(
        std::string(record.byName, strnlen(record.byName, sizeof(record.byName))));
}

void WritePresetName(ARVEX_DVR_PRESET_NAME& record, QString strName)
{
    std::string strBytes = KestroGUIToolkit::ConvertFromUnicode(strName);
    while (strBytes.size() > sizeof(record.byName)) {
        // A character outside the basic plane takes two units in a QString. Both go together, or
        // half a character would be left.
        strName.chop(strName.size() > 1 && strName.at(strName.size() - 1).isLowSurrogate() ? 2 : 1);
        strBytes = KestroGUIToolkit::ConvertFromUnicode(strName);
    }
    // Clears what an earlier, longer name may have left behind; copy() adds no terminating zero.
    std::fill(std::begin(record.byName), std::end(record.byName), '\0');
    strBytes.copy(record.byName, sizeof(record.byName));
}

} // namespace KestroPlayWindow
