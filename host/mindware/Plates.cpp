/*
 * Brings both texts to one spelling and compares the results, so "ab-12 c" equals "AB12C".
 */
#include "mindware/Plates.h"

#include <QtCore/QString>

namespace mindware {

namespace {

QString SignsOf(const std::string& strPlate)
{
    return QString::fromStdString(strPlate).toUpper().remove(' ').remove('-');
}

} // namespace

bool IsSamePlate(const std::string& strFirst, const std::string& strSecond)
{
    return SignsOf(strFirst) == SignsOf(strSecond);
}

} // namespace mindware
