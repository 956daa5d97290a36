/*
 * Finds out which locks a camera's device lets the client work, and whether the site has doors to
 * link. LockAbility::Of picks the query by device type and class, and OfWords turns the words of
 * the answer into flags. HasSiteDoors answers at once from a static that a background query
 * renews, and tells those who waited if the value has flipped.
 */
#include "playwindow/ui/LiveView/door/DoorFacts.h"

#include "JSONStruct/Device/DeviceRecords.h"
#include "JSONStruct/Device/ResourceMessages.h"
#include "JSONStruct/HTTP/HTTPCommonJSONStruct.h"
#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/DeviceLine.h"

#include <Traitbook/IntercomAbilities.h>
#include <linkwell/Controls.h>
#include <linkwell/linkwell.h>

#include <algorithm>
#include <utility>

namespace KestroPlayWindow {

namespace {

LockAbility AskGateway(std::string strDeviceGuid)
{
    // A request that fails leaves the list empty, and OfWords then reports one lock.
    std::vector<std::string> vecWords;
    protocol::RemoteControlDoor capability(nullptr);
    if (linkwell::DialLogComm::getKapletControlGatewayCap(capability, strDeviceGuid))
        SplitString(vecWords, capability.cmd.opt, ',');
    return LockAbility::OfWords(vecWords, true);
}

LockAbility AskDoorStation(int iLogin)
{
    using Status = Traitbook::IntercomDeviceWorkStatusAbility;
    using View = Traitbook::IntercomDeviceIpViewAbility;
    unsigned uError = 0;
    Status status;
    const bool bTwoLocks =
        Status::GetIntercomDeviceWorkStatusAbility(status, uError, iLogin, 0) && status.iSecondLock != 0;
    View view;
    const bool bWords = View::GetIntercomDeviceIpViewAbility(view, uError, iLogin, 0) &&
                        view.bRemoteControl && view.bDoorControl && view.bCommands;
    // A second lock outranks the command words, although both abilities have been asked for by
    // now.
    if (bTwoLocks)
        return {LockAbility::TwoLocks};
    return bWords ? LockAbility::OfWords(view.vecCommands, false) : LockAbility{LockAbility::OneLock};
}

} // namespace

LockAbility LockAbility::Of(const kestro::ICamera& camera)
{
    const kestro::CameraDeviceData device = camera.GetDeviceData();
    const bool bHasLocks = device.iDeviceTypeCode == 603 || device.iDeviceTypeCode == 605;
    if (!bHasLocks)
        return {};
    return device.iDeviceClass == AccessControlGateway ? AskGateway(camera.GetDeviceGuid())
                                                       : AskDoorStation(camera.GetLoginHandle());
}

LockAbility LockAbility::OfWords(const std::vector<std::string>& vecWords, bool bGateway)
{
    const auto Has = [&](const char* szWord) {
        return std::ranges::find(vecWords, szWord) != vecWords.end();
    };
    // A door station's "open" and "resume" give Commands with bOpen and bRecovery. From a gateway
    // "resume" sets nothing, as its word for that flag is "alwaysClose". A list of unknown words
    // still gives Commands, with all four flags off.
    return {vecWords.empty() ? OneLock : Commands, Has("open"), Has("close"),
            Has("normalOpen") || Has("alwaysOpen"), Has(bGateway ? "alwaysClose" : "resume")};
}

bool IsDoorLinked(const kestro::LinkedAccessPointData& point)
{
    return !point.strLinkKey.empty() && !point.strPointKey.empty();
}

bool HasSiteDoors(std::function<void()> changed)
{
    static CDeviceLine line;
    static bool bHasDoors = false; // the GUI thread's, like the next
    static std::vector<std::function<void()>> vecWaiting;
    vecWaiting.push_back(std::move(changed));
    // More than one entry means that a query is under way: the caller joins the list and gets the
    // value known so far.
    if (vecWaiting.size() > 1)
        return bHasDoors;
    const auto IsThereADoor = [] {
        protocol::DeviceQueryCondition condition(nullptr);
        condition.deviceCategoryFilterList = {102, 19}; // the devices that carry doors
        protocol::DeviceResponseListData reply(nullptr);
        return linkwell::CGetAllDeviceInfo::request(reply, condition) && !reply.deviceResponseList.empty();
    };
    line.Query(IsThereADoor, [](bool bFound) {
        // The list is emptied before the calls, so a callback that calls HasSiteDoors again starts
        // a new query and doesn't grow the vector being walked.
        const auto vecAsked = std::exchange(vecWaiting, {});
        if (std::exchange(bHasDoors, bFound) != bFound)
            for (const auto& tell : vecAsked)
                tell();
    });
    return bHasDoors;
}

} // namespace KestroPlayWindow
