#pragma once
// Makes of the file that a preview has just recorded what the user finds again: named after its times, with a
// picture, in the wanted format, in the index of files. Never loses a recording on the way.

#include "playwindow/common/ElementLog.h"

#include <Avlume/Avlume.h>

#include <ctime>
#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <string>

class QWidget;

namespace KestroPlayWindow {

// "Gate_0001.mp4" becomes "Gate_<begin>_<end>_0001.mp4"; only the file's name is looked at.
std::string StampedPath(const std::string& strPath, std::time_t tBegin, std::time_t tEnd);
std::string WithExtension(const std::string& strPath, const std::string& strExtension); // ".jpg"
bool HasContent(const std::string& strPath);

// Everything that finishing needs: the camera may leave the site before its recording is finished.
struct Recording
{
    Recording(const kestro::ICamera& camera, const std::string& strRecordedPath, std::time_t tRecordStart,
              const std::string& strStreamHeader);
    Recording(const kestro::ITask& task, std::time_t tRecordStart);

    std::string strPath;
    std::string strPicturePath;
    std::string strHeader;
    std::string strStreamKey;
    std::string strCameraName;
    kestro::CameraInfoData camera;
    CElementLog log;
    std::time_t tStart; // when the user began, for the log
    std::time_t tBegin = -1;
    std::time_t tEnd = -1;
    bool bOfTask = false; // has no key and is never converted
};

// The recordings of one preview. The file of one may be reported after the next has begun.
class CRecordings
{
public:
    void Begin(const std::string& strElementGuid, Recording recording); // when the user does
    void OnFileStarted(const std::string& strElementGuid); // the first of that recording, or one more
    // Nothing for a recording that was not begun here.
    std::optional<Recording> Finished(const std::string& strElementGuid) const;

private:
    struct OfElement
    {
        std::deque<Recording> deqBegun; // whose files are not reported yet
        std::optional<Recording> current;
    };
    std::map<std::string, OfElement> m_mapElements;
};

class CRecordFinisher
{
public:
    // Called after each recording that is ready for the user.
    CRecordFinisher(QWidget* pParentWnd, std::function<void()> fnReady);
    ~CRecordFinisher(); // what still waits for conversion stays in its first format

    Avlume::CAVIConverter& GetConverter() { return m_converter; }
    void ForgetWindow() { m_pParentWnd = nullptr; }

    // False: the file cannot be opened; the last error tells why.
    bool Finish(Recording recording);
    void OnConversionEnded(const Avlume::CFormatConvertObserver::Param& param);

private:
    void StartConversions();
    void Announce(const Recording& recording);

    QWidget* m_pParentWnd;
    std::function<void()> m_fnReady;
    Avlume::CAVIConverter m_converter; // one conversion at a time: that of the first in the queue
    std::deque<Recording> m_deqConversions;
    bool m_bConverting = false;
};

} // namespace KestroPlayWindow
