#pragma once
// What the devices have recorded, and the tags on it. Nothing is stored: a recording is the scene at an
// earlier time, and its files are a function of time. Tasks and microphones have their camera's. From any
// thread.

#include <ctime>
#include <string>
#include <vector>

namespace host {

enum RecordType { RecordedByClock = 0, RecordedOnMotion = 1, RecordedOnAlarm = 2 };

struct Recording
{
    std::time_t tBegin = 0;
    std::time_t tEnd = 0;
    int iRecordType = RecordedByClock;
};

struct Tag
{
    int iId = 0;
    std::time_t tTime = 0;
    std::string strName;
};

namespace Recordings {

// In order, cut to the span and to the present. There is one gap, some fifty minutes before the scene began.
std::vector<Recording> Between(const std::string& strElementGuid, std::time_t tBegin, std::time_t tEnd);
// From now on the camera has these and no others.
void Set(const std::string& strCameraGuid, std::vector<Recording> vecRecordings);

std::vector<Tag> Tags(const std::string& strCameraGuid); // in the order of their times
int AddTag(const std::string& strCameraGuid, std::time_t tTime, const std::string& strName); // gives its id
bool RenameTag(const std::string& strCameraGuid, int iId, const std::string& strName);
bool RemoveTag(const std::string& strCameraGuid, int iId);

} // namespace Recordings

} // namespace host
