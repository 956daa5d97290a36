#pragma once
// What the site has beside its cameras: microphones and analysis tasks. Changed on the GUI thread, read from
// any thread.

#include "kestro/Elements.h"

#include <QtCore/QObject>

#include <memory>
#include <mutex>
#include <vector>

namespace host {

struct AudioInput
{
    std::string strGuid;
    std::string strName;
    std::string strCameraGuid; // it hears what this camera sees, and has its area and device
    int iChannel = 1;
};

struct Task
{
    std::string strGuid;
    std::string strName;
    std::string strCameraGuid;       // whose pictures it analyses
    std::string strChannelGuid = {}; // an analysis channel through which it is also reached; may be empty
    std::string strChannelName = {};
};

class Elements : public QObject
{
    Q_OBJECT

public:
    static Elements& Instance();

    // After their camera; they go with it.
    void Add(const AudioInput& input);
    void Add(const Task& task);
    void Remove(const std::string& strGuid); // a task with its channel

    std::vector<std::shared_ptr<kestro::IElement>> All() const;               // in the order of their adding
    std::shared_ptr<kestro::IElement> Find(const std::string& strGuid) const; // a camera too
    // The camera that the element sees or hears; for a camera itself. Empty when the element is not there.
    std::string CameraOf(const std::string& strGuid) const;
    // Whether the element is there and its device online; else the last error says why not.
    bool Reach(const std::string& strGuid) const;

signals:
    // What goes is still there while the signal runs, and is freed only after one more turn of the event
    // loop.
    void added(const QString& strGuid);
    void aboutToBeRemoved(const QString& strGuid);

private:
    struct Entry
    {
        std::shared_ptr<kestro::IElement> pElement;
        std::string strCameraGuid;
        std::string strOwnerGuid; // the camera or task without which it is not
    };

    Elements();
    void Add(Entry entry);
    void RemoveOwnedBy(const std::string& strOwnerGuid);
    Entry EntryOf(const std::string& strGuid) const;

    mutable std::mutex m_mutex;
    std::vector<Entry> m_vecEntries;
};

} // namespace host
