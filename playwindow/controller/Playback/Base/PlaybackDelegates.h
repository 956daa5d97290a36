#pragma once
// A playback's delegate hears of every notice after the controller, and adds the messages of its kind of
// playback.

#include <QtCore/QObject>

namespace KestroPlayWindow {

class CPlaybackRemoteEvent;

class CAbstractCameraPlaybackDelegate : public QObject
{
    Q_OBJECT

public:
    using QObject::QObject;

    virtual void OnPlaybackEvent(const CPlaybackRemoteEvent& eventPlayback) = 0;
};

// Tells the user that the recordings are played to their end.
class CCameraPlaybackDelegate : public CAbstractCameraPlaybackDelegate
{
    Q_OBJECT

public:
    using CAbstractCameraPlaybackDelegate::CAbstractCameraPlaybackDelegate;

    void OnPlaybackEvent(const CPlaybackRemoteEvent& eventPlayback) override;
};

// The few seconds around an event end without a word.
class CEventPlaybackDelegate : public CAbstractCameraPlaybackDelegate
{
    Q_OBJECT

public:
    using CAbstractCameraPlaybackDelegate::CAbstractCameraPlaybackDelegate;

    void OnPlaybackEvent(const CPlaybackRemoteEvent&) override {}
};

} // namespace KestroPlayWindow
