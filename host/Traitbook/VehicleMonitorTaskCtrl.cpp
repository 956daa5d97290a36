#include "Traitbook/VehicleMonitorTaskCtrl.h"

#include <QtCore/QJsonArray>
#include <QtCore/QJsonDocument>
#include <QtCore/QJsonObject>

namespace Traitbook {

namespace {

const QString IdKey = QStringLiteral("taskID");
const QString PlatesKey = QStringLiteral("plateList");

} // namespace

VehicleMonitorTaskCtrl::VehicleMonitorTaskCtrl(const std::string& strText)
{
    const QJsonDocument task = QJsonDocument::fromJson(QByteArray::fromStdString(strText));
    strTaskId = task[IdKey].toString(QStringLiteral("1")).toStdString();
    for (const QJsonValue& plate : task[PlatesKey].toArray())
        vecPlates.push_back(plate.toString().toStdString());
}

std::string VehicleMonitorTaskCtrl::Make() const
{
    QJsonArray plates;
    for (const std::string& strPlate : vecPlates)
        plates.append(QString::fromStdString(strPlate));
    const QJsonObject task{{IdKey, QString::fromStdString(strTaskId)}, {PlatesKey, plates}};
    return QJsonDocument(task).toJson(QJsonDocument::Compact).toStdString();
}

} // namespace Traitbook
