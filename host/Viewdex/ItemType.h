#pragma once
// What a row of the client's trees stands for.

#include <QtCore/QMetaType>

namespace Viewdex {

enum class CItemType { Area = 1, Camera = 2 };

} // namespace Viewdex

Q_DECLARE_METATYPE(Viewdex::CItemType)
