/*
 * Maps icon numbers to icons drawn from SVG resources, and answers fixed colours and the skin
 * number. A requested number is looked up first among the icons already made, then in a constant
 * table that gives the symbol's name; the icon built from it stays in the manager's map for the
 * next call. Several numbers share one symbol, yet each gets a map entry of its own. The colour
 * methods keep no state and give the same answer for every skin number.
 */
#include "KestroGUIToolkit/Icons.h"

#include <algorithm>
#include <iterator>

namespace KestroGUIToolkit {

namespace {

struct IconEntry
{
    int iType;
    // The resource's file name without folder and suffix.
    const char* szSymbol;
};

// Menu entries 101–166, toolbar buttons 167–206.
constexpr IconEntry IconTable[] = {
    {1, "check"},         {101, "door-open"},   {102, "door"},      {103, "door-open"},  {104, "door"},
    {105, "lock-open"},   {106, "lock"},        {107, "lamp"},      {108, "lamp"},       {109, "stop"},
    {110, "snapshot"},    {111, "snapshot"},    {112, "record"},    {113, "ptz"},        {114, "zoom"},
    {115, "target"},      {116, "replay"},      {117, "fire"},      {118, "region"},     {119, "cloud"},
    {120, "stream"},      {121, "alarm"},       {122, "talk"},      {123, "talk"},       {124, "talk"},
    {125, "speaker"},     {126, "info"},        {127, "settings"},  {128, "refresh"},    {129, "thermometer"},
    {130, "thermometer"}, {131, "thermometer"}, {132, "alarm-off"}, {133, "fisheye"},    {134, "link"},
    {135, "panorama"},    {136, "link"},        {137, "lock-open"}, {138, "lock-open"},  {139, "lock"},
    {140, "door"},        {141, "play-back"},   {142, "play"},      {143, "pause"},      {144, "stop"},
    {145, "fast"},        {146, "slow"},        {147, "frame"},     {148, "frame-back"}, {149, "tag"},
    {150, "tag"},         {151, "tag"},         {152, "edit"},      {153, "stream"},     {154, "clock"},
    {155, "download"},    {156, "camera"},      {157, "fisheye"},   {158, "panorama"},   {159, "live"},
    {160, "search"},      {161, "region"},      {162, "region"},    {163, "region"},     {164, "settings"},
    {165, "region"},      {166, "eye"},         {167, "stop"},      {168, "snapshot"},   {169, "record"},
    {170, "ptz"},         {171, "talk"},        {172, "zoom"},      {173, "replay"},     {174, "fisheye"},
    {175, "fisheye"},     {176, "layout"},      {177, "snapshot"},  {178, "record"},     {180, "download"},
    {184, "stream"},      {185, "target"},      {186, "fire"},      {187, "panorama"},   {188, "thermometer"},
    {189, "alarm-off"},   {190, "link"},        {191, "region"},    {192, "cloud"},      {193, "lock"},
    {194, "alarm"},       {195, "lock-open"},   {198, "play-back"}, {199, "play"},       {200, "pause"},
    {201, "stop"},        {202, "fast"},        {203, "slow"},      {204, "frame"},      {205, "frame-back"},
    {206, "live"},
};

} // namespace

// A first request adds to the map and takes no lock, so calls belong on one thread.
QIcon CIconManager::GetIconCacheByType(int iType)
{
    const auto itCached = m_mapIcons.find(iType);
    if (itCached != m_mapIcons.end())
        return itCached->second;
    // The search compares each number, so the table may have gaps and needs no order: 179 and 181
    // to 183 have no entry and run to its end.
    const auto itEntry = std::find_if(std::begin(IconTable), std::end(IconTable),
                                      [=](const IconEntry& entry) { return entry.iType == iType; });
    // An unknown number is not stored, so the map holds only numbers from the table.
    if (itEntry == std::end(IconTable))
        return {};
    // Number 105 finds "lock-open" and so loads ":/Symbols/lock-open.svg".
    return m_mapIcons[iType] = QIcon(QStringLiteral(":/Symbols/%1.svg").arg(itEntry->szSymbol));
}

QString CColorManager::getModelOnlineColor(int) const
{
    return QStringLiteral("#d7dde5");
}

QString CColorManager::getModelOfflineColor(int) const
{
    return QStringLiteral("#6b7685");
}

QString CColorManager::getHeadBgColor(int) const
{
    return QStringLiteral("#1b212a");
}

QString CColorManager::getTitleTextColor(int) const
{
    return QStringLiteral("#d7dde5");
}

int getSkinType()
{
    return 0;
}

} // namespace KestroGUIToolkit
