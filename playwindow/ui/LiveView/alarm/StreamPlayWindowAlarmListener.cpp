#include "playwindow/ui/LiveView/alarm/StreamPlayWindowAlarmListener.h"

#include <algorithm>
#include <optional>
#include <vector>

namespace KestroPlayWindow {

namespace {

using kestro::Alarm::AlarmType;

// The first groups are listed with a camera's alarms, in this order; the others are only kept.
constexpr int LISTED_GROUPS = 72;
// clang-format off
const std::vector<int> GROUPS[] = {
    {3}, {2}, {6}, {0}, {801}, {802}, {803}, {1201}, {1202}, {1203}, {1101}, {1001}, {901}, {904}, {1102},
    {100002, 209501}, {100003, 209502}, {100005, 209504}, {100006}, {100007}, {100008, 209508},
    {100009, 209509}, {100010}, {100011}, {100012}, {100013, 209505}, {100014, 209506}, {100015, 209507},
    {100043}, {100016}, {100017}, {100018}, {100020, 209511}, {100021}, {100022}, {100023}, {100024},
    {100025}, {100029}, {100030}, {100031}, {100032}, {100033}, {100034}, {100035}, {100036},
    {100037, 100191, 209510}, {100038}, {100201}, {100202}, {100301}, {100302}, {100303}, {100401},
    {100402}, {100403}, {100404}, {100405}, {100406}, {100407}, {100409}, {100410}, {100411},
    {100001, 209500}, {100004, 209503}, {100101}, {100102}, {100104}, {100103}, {209000, 209001, 209002,
    209003, 209004, 209005, 209006, 209007, 209008, 209009, 209010, 209011, 209012, 209013, 209014, 209015,
    209016, 209017, 209018, 209019, 209020, 209021, 209022, 209023, 209024, 209025, 209026, 209027, 209028,
    209029, 209030, 209031, 209038}, {100529}, {100550},

    {1103}, {1104}, {1105}, {1106}, {1107}, {1108}, {1109}, {1110}, {100039}, {100041}, {100042}, {100044},
    {100045}, {100047}, {100106}, {100107}, {100108}, {100115}, {100116}, {100501}, {100502}, {100903},
    {101001, 101002, 101004, 101005, 101006, 101007, 101008, 101009}, {101051, 101052, 101053, 101054,
    101055, 101056, 101057, 101059, 101062, 101063, 101064}, {18}, {100040}, {100188, 209514}, {100503},
    {100504}, {100505}, {100506}, {100700}, {100801}, {100802}, {100803}, {100901}, {100902},
};
// clang-format on

bool IsOneOf(AlarmType enType, std::initializer_list<int> codes)
{
    return std::ranges::find(codes, static_cast<int>(enType)) != codes.end();
}

std::optional<int> GroupOf(AlarmType enType)
{
    const auto* pGroup = std::ranges::find_if(GROUPS, [=](const std::vector<int>& vecCodes) {
        return std::ranges::find(vecCodes, static_cast<int>(enType)) != vecCodes.end();
    });
    return pGroup == std::end(GROUPS) ? std::nullopt : std::optional(static_cast<int>(pGroup - GROUPS));
}

bool IsKnown(const kestro::ICamera* pCamera)
{
    return pCamera && !pCamera->GetGuid().empty();
}

} // namespace

CStreamPlayWindowAlarmListener::CStreamPlayWindowAlarmListener()
{
    qRegisterMetaType<AlarmParam>("KestroPlayWindow::AlarmParam");
    qRegisterMetaType<AlarmType>("Alarm::AlarmType");
}

bool CStreamPlayWindowAlarmListener::IsStateBarAlarm(const AlarmType& enumAlarmType)
{
    return GroupOf(enumAlarmType).has_value();
}

void CStreamPlayWindowAlarmListener::UpdateAlarmState(const kestro::StrGUID& guidAlarmChannel,
                                                      AlarmType enumAlarmType, bool bStart,
                                                      const QString& strAlarmName)
{
    const std::optional<int> iGroup = GroupOf(enumAlarmType);
    const bool bNeedsChannel = IsOneOf(enumAlarmType, {0, 802, 803});
    if (!iGroup || (bNeedsChannel && guidAlarmChannel.empty()))
        return;
    if (bStart)
        m_mapAlarms[{guidAlarmChannel, *iGroup}] = {enumAlarmType, strAlarmName};
    else
        m_mapAlarms.erase({guidAlarmChannel, *iGroup});
}

bool CStreamPlayWindowAlarmListener::GetCameraAlarms(kestro::ICamera* pCamera,
                                                     QList<QVariant>& listAlarms) const
{
    listAlarms.clear();
    if (!IsKnown(pCamera))
        return false;
    const kestro::StrGUID guidChannel = pCamera->GetAlarmChannelGuid();
    const auto end = m_mapAlarms.lower_bound({guidChannel, LISTED_GROUPS});
    for (auto it = m_mapAlarms.lower_bound({guidChannel, 0}); it != end; ++it)
        listAlarms.append(QVariant::fromValue(it->second));
    return true;
}

bool CStreamPlayWindowAlarmListener::HasCameraAlarm(kestro::ICamera* pCamera, AlarmType enumAlarmType) const
{
    const std::optional<int> iGroup = GroupOf(enumAlarmType);
    const bool bAskedByGroupOnly = IsOneOf(enumAlarmType, {101063, 101064});
    return IsKnown(pCamera) && iGroup && !bAskedByGroupOnly &&
           m_mapAlarms.contains({pCamera->GetAlarmChannelGuid(), *iGroup});
}

} // namespace KestroPlayWindow
