/*
 * Carries one choice from the playback menu as a plain value: the entry says what was chosen, and
 * the other fields matter only for the entries that need them. Declaring it as a metatype lets a
 * QVariant hold it.
 */
#pragma once
// An entry of a cell's playback menu, with the values that come with the user's choice.

#include <QtCore/QDateTime>
#include <QtCore/QMetaType>

namespace KestroPlayWindow {

// An aggregate with defaults, so {PlaybackActionPause} is enough for an entry without values: the
// time is then null and the three numbers are 0.
struct PlaybackMenuParam
{
    // Each number is written out, so that a line put in between does not shift the others. They
    // run from 1 to 34 without a gap.
    enum PlaybackActionType {
        PlaybackActionNone = 0,
        PlaybackActionBackPlay = 1,
        PlaybackActionPlay = 2,
        PlaybackActionPause = 3,
        PlaybackActionStop = 4,
        PlaybackActionFastForward = 5,
        PlaybackActionSlowForward = 6,
        PlaybackActionSingleFrameReverse = 7,
        PlaybackActionSingleFrame = 8,
        PlaybackActionDigitalZoom = 9,
        PlaybackActionTagControl = 10,
        PlaybackActionAddDefaultTag = 11,
        PlaybackActionAddCustomTag = 12,
        PlaybackActionEditTag = 13,
        PlaybackActionTranscodingPlayback = 14,
        PlaybackActionTemperatureInformation = 15,
        PlaybackActionAccuratePositioning = 16,
        PlaybackActionScreenshot = 17,
        PlaybackActionOtherCaptureModes = 18,
        PlaybackActionPrintSnapshot = 19,
        PlaybackActionSendCaptureFileEmail = 20,
        PlaybackActionCustomCapture = 21,
        PlaybackActionRecording = 22,
        PlaybackActionDownload = 23,
        PlaybackActionSound = 24,
        PlaybackActionSwitchCamera = 25,
        PlaybackActionFisheyeExpansion = 26,
        PlaybackActionPanoramicView = 27,
        PlaybackActionSwitchToLiveView = 28,
        PlaybackActionVCASearch = 29,
        PlaybackActionMotionDetection = 30,
        PlaybackActionTraversingPlane = 31,
        PlaybackActionIntrusionDetection = 32,
        PlaybackActionVCAConfig = 33,
        PlaybackActionPrivacy = 34,
    };

    PlaybackActionType enActionType = PlaybackActionNone;
    // Null by default, so isValid() tells whether a time has been set.
    QDateTime dtPrecisePosition; // chosen with PlaybackActionAccuratePositioning
    int iResolution = 0;         // these three with PlaybackActionTranscodingPlayback
    int iBitRate = 0;
    int iFrameRate = 0;
};

} // namespace KestroPlayWindow

// Must stand outside the namespace and after the full definition, because the macro specialises a
// global Qt template for the type.
Q_DECLARE_METATYPE(KestroPlayWindow::PlaybackMenuParam)
