// What a request to add a device must hold, by its add mode.

#include "JSONStruct/Device/DeviceAddReq.h"
#include "Json.h"
#include "support/TestMain.h"

#include <QtCore/QJsonDocument>
#include <QtCore/QJsonObject>

using testsupport::Json;

// The table gives each row as changes to one complete request, so a row names just what matters to
// it. Validates merges the changes, reads the result as a message and compares both the verdict
// and the error text.
class DeviceAddReqTest : public QObject
{
    Q_OBJECT

private slots:
    void Validates_data();
    void Validates();
};

void DeviceAddReqTest::Validates_data()
{
    QTest::addColumn<QByteArray>("changes");
    QTest::addColumn<bool>("valid");
    QTest::addColumn<QByteArray>("error");
    // A passing row expects an empty error, which also proves that Validate clears the text it is
    // handed.
    const auto passes = [](const char* name, const char* changes) {
        QTest::newRow(name) << QByteArray(changes) << true << QByteArray();
    };
    const auto fails = [](const char* name, const char* changes, const char* error) {
        QTest::newRow(name) << QByteArray(changes) << false << QByteArray(error);
    };

    // The basic request has no addMode, so no change is needed here. It is refused without an
    // error text, as some later rows are too.
    fails("no mode", R"({})", "");
    fails("unknown mode", R"({"addMode":1})", "Unknown addMode value.");

    passes("0", R"({"addMode":0})");
    // The same empty alias passes with two addresses and fails in the next row, where the basic
    // request has one.
    passes("0, several addresses need no name", R"({"addMode":0,"alias":"","addressList":["a","b"]})");
    fails("0, no name", R"({"addMode":0,"alias":""})", "alias can't be empty!");
    fails("0, no password", R"({"addMode":0,"password":""})", "password can't be empty!");
    fails("0, no address", R"({"addMode":0,"addressList":[]})", "addressList can't be empty!");
    fails("0, port", R"({"addMode":0,"port":0})", "port is lesser than 1.");
    // 33 is over the limit of 32, but the limit counts only once isOffline is set, as the next row
    // shows.
    passes("0, cameras count offline only", R"({"addMode":0,"offlineCameras":33})");
    fails("0, offline cameras", R"({"addMode":0,"isOffline":true,"offlineCameras":33})",
          "offlineCameras is greater than 32.");
    fails("0, offline alarm inputs", R"({"addMode":0,"isOffline":true,"offlineAlarmInputs":-1})",
          "offlineAlarmInputs is lesser than 0.");

    // The basic port 8000 is refused in this mode, so the valid row and those that test other
    // fields must set 80.
    passes("3", R"({"addMode":3,"port":80})");
    fails("3, port", R"({"addMode":3})", "port is not match.");
    fails("3, two addresses", R"({"addMode":3,"port":80,"addressList":["a","b"]})", "");
    fails("3, no device", R"({"addMode":3,"port":80,"deviceInfo":""})", "deviceInfo can't be empty!");

    // Everything but deviceInfo may be empty here.
    passes("6", R"({"addMode":6,"username":"","password":"","port":0,"addressList":[],"deviceInfo":"x"})");
    fails("9, no device", R"({"addMode":9,"deviceInfo":""})", "deviceInfo can't be empty!");

    // Without enableDDNS, this mode passes with no alias, user, port or deviceInfo.
    passes("7", R"({"addMode":7,"alias":"","username":"","port":0,"deviceInfo":""})");
    fails("7, serial number", R"({"addMode":7,"shortSerialNo":"A123456789"})",
          "shortSerialNo not match format!");
    fails("7, mapping", R"({"addMode":7,"upnpMappingMode":2})", "Unknown upnpMappingMode value.");
    // With enableDDNS, port 0 still passes until upnpMappingMode is 1, as the row for the mapped
    // port shows.
    passes("7, host name", R"({"addMode":7,"enableDDNS":true,"port":0})");
    fails("7, host name needs a user", R"({"addMode":7,"enableDDNS":true,"username":""})",
          "username can't be empty!");
    fails("7, mapped port", R"({"addMode":7,"enableDDNS":true,"upnpMappingMode":1,"port":0})",
          "port is lesser than 1.");
    // "A1" is the basic request's shortSerialNo. A deviceInfo equal to it passes in spite of its
    // capital, which "Gateway" does not.
    passes("7, named by serial number", R"({"addMode":7,"enableDDNS":true,"deviceInfo":"A1"})");
    fails("7, capitals", R"({"addMode":7,"enableDDNS":true,"deviceInfo":"Gateway"})",
          "deviceInfo not match format!");
    fails("7, hyphen last", R"({"addMode":7,"enableDDNS":true,"deviceInfo":"gateway-"})", "");
    // The first character is checked as a number: "1" has the code 49, below the 97 of "a".
    fails("7, digit first", R"({"addMode":7,"enableDDNS":true,"deviceInfo":"1gateway"})",
          "deviceInfo is lesser than 97.");

    passes("8", R"({"addMode":8,"addressList":[],"deviceInfo":""})");
    fails("8, port", R"({"addMode":8,"port":65536})", "port is greater than 65535.");
}

void DeviceAddReqTest::Validates()
{
    QFETCH(QByteArray, changes);
    QFETCH(bool, valid);
    QFETCH(QByteArray, error);
    // A request without addMode that the rows build on. The line breaks inside the raw string fall
    // between JSON tokens and mean nothing.
    QJsonObject request = QJsonDocument::fromJson(R"({"alias":"Gate","username":"guard","password":"secret",
        "addressList":["10.0.0.1"],"port":8000,"deviceInfo":"gateway","shortSerialNo":"A1"})")
                              .object();
    const QJsonObject changed = QJsonDocument::fromJson(changes).object();
    // Assigning by key replaces or adds a field but cannot remove one, so a row makes a field
    // empty rather than absent.
    for (auto field = changed.begin(); field != changed.end(); ++field)
        request[field.key()] = field.value();

    // Starts filled, so that a Validate that leaves the text alone fails the rows with an empty
    // error.
    std::string reason = "left from before";
    const protocol::DeviceAddReq read(Json(QJsonDocument(request).toJson()));
    QCOMPARE(read.Validate(reason), valid);
    QCOMPARE(QByteArray::fromStdString(reason), error);
}

PLAIN_TEST_MAIN(DeviceAddReqTest)
#include "DeviceAddReqTest.moc"
