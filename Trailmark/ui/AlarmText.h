#pragma once
// A text that came with an alarm, fit for a label: devices send what they like.

#include <QtCore/QString>

#include <algorithm>
#include <string>

namespace Trailmark {

// On one line, and no longer than a name or a plate can be.
inline QString AlarmText(const std::string& strText)
{
    constexpr int maxLength = 128;
    constexpr std::size_t maxBytes = 4 * maxLength;
    QString strLine =
        QString::fromUtf8(strText.data(), int(std::min(strText.size(), maxBytes))).left(maxLength);
    for (QChar& letter : strLine)
        if (letter.isSpace() && letter.category() != QChar::Separator_Space)
            letter = ' ';
    return strLine;
}

} // namespace Trailmark
