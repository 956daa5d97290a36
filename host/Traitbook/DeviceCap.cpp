/*
 * Converts a device's patrol flag to compact JSON and back, and reads it from the site's answers.
 * Make and Parse share one key, so the text of one is readable by the other.
 */
#include "Traitbook/DeviceCap.h"

#include "ArvexSDK/DeviceCall.h"
#include "site/Site.h"

#include <QtCore/QJsonDocument>
#include <QtCore/QJsonObject>

namespace Traitbook {

namespace {

const QString KapletKey = QStringLiteral("isSupportPatrolsOverHttp");

} // namespace

bool DeviceCap::Parse(const std::string& strText)
{
    const QJsonDocument document = QJsonDocument::fromJson(QByteArray::fromStdString(strText));
    // Text that isn't a JSON object yields false here, so a failed parse also clears an earlier
    // flag.
    bKaplet = document[KapletKey].toBool();
    return document.isObject();
}

std::string DeviceCap::Make() const
{
    return QJsonDocument(QJsonObject{{KapletKey, bKaplet}}).toJson(QJsonDocument::Compact).toStdString();
}

bool DeviceCap::GetDeviceCapability(DeviceCap& capability, int iLogin)
{
    capability = DeviceCap();
    // The site's devices give their patrols through the SDK, unless it is told otherwise.
    capability.bKaplet = host::Site::Instance().Answer("PatrolsOverHttp") == "1";
    return host::CallDevice("GetDeviceCapability", iLogin, 0);
}

} // namespace Traitbook
