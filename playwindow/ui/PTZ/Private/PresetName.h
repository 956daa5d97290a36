#pragma once
// What a preset may be called, and its name in the device's record of 32 bytes.

#include <ArvexSDK/ArvexSDK.h>

#include <QtCore/QStringList>

namespace KestroPlayWindow {

constexpr int MAX_PRESET_NAME = 64;

// Why the name is refused, or nothing. The other presets' names are taken. A device keeps shorter names than
// the client.
QString PresetNameError(const QString& strName, const QStringList& listOthers, bool bOnDevice);

// A full record has no terminating zero.
QString ReadPresetName(const ARVEX_DVR_PRESET_NAME& record);
// Cuts a long name between two characters.
void WritePresetName(ARVEX_DVR_PRESET_NAME& record, QString strName);

} // namespace KestroPlayWindow
