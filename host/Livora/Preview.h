#pragma once
// Plays the live pictures of one element into a window: the part that cameras and tasks share.

#include "Livora/PreviewObserver.h"

#include "Avlume/PlayBase.h"
#include "Avlume/Sharp.h"
#include "Avlume/VideoSurface.h"
#include <Fundra/Observers.h>

#include <memory>
#include <string>
#include <vector>

namespace Livora {

// The stream itself, as it comes from the device.
class CRealStreamWrapper
{
public:
    // Copies at most so many bytes of the stream's 40-byte header; gives how many.
    int GetHeader(void* pBuffer, int iLength) const;
};

// Used on the GUI thread. Starts and stops take effect before the call returns; what follows is told to the
// observers. When a stop returns, no callback runs and none comes later.
class CBasePreview : public Avlume::CPlayBase,
                     public CRealStreamWrapper,
                     public Fundra::CObserverableWrap<CBasePreview, CPreviewObserver>
{
public:
    using StreamType = int; // 0 main, 1 sub, 2 third; 10 to 12 the same over the cloud; 100 automatic

    using DrawFun = void (*)(long lPort, HDC hDC, void* pUser);
    using ThermometricDataFun = void (*)(long lPort, Avlume::AdditionDataInfo* pData, void* pUser);
    using GoodsInfoDataFun = void (*)(long lPort, HDC hDC, FRAME_INFO* pFrame, _INTEL_INFO_EX* pInfo,
                                      void* pUser);

    ~CBasePreview() override;

    bool StartPreview(HWND hWnd, StreamType iStreamType, int iPollingType, bool bReserved);
    void StopPreview();
    bool IsPreview() const;
    void SetStreamType(StreamType iStreamType, bool bReserved); // changes a running stream
    StreamType GetLastStreamTypeOfRealStream() const;

    void Display(bool bShow); // hidden, the stream plays on
    void RefreshPlay();
    void ClearAllBuffer();
    long GetPlayPort() const; // -1 when nothing plays
    bool GetPictureSize(int& iWidth, int& iHeight) const;
    bool GetPreviewFlag() const;
    QImage LastFrame() const; // as last shown, with all that was drawn on it

    bool StartRecord();
    bool StopRecord(); // the file is complete on return
    bool IsRecord() const;
    bool Snapshot();
    std::string GetLastSnapshotPath() const;
    void SetLastSnapshotPath(const std::string& strPath);

    bool OpenSound();
    bool CloseSound();
    bool IsOpenSound() const;
    bool SetVolume(unsigned short usVolume);
    unsigned short GetVolume() const;

    // The part of the picture that is shown, in fractions; (1, 1, 0, 0) or four times -1 mean all of it.
    bool SetDisplayRegion(float fLeft, float fTop, float fRight, float fBottom);
    // Replaces the shapes that are drawn over each frame.
    bool SetRegion(const std::vector<Avlume::Sharp>& vecShapes, int iReserved);
    // Called for each shown frame, in pixels of the window's widget; null ends it.
    bool RegisterDrawFun(DrawFun pFun, void* pUser);

    // What the camera's privacy mask hides, for those who may see it.
    bool SetEnableShowShieldedArea(bool bShow, int iReserved);
    // What a thermal camera tells of a fire: 1 its frame, 4 the hottest point, 8 size and distance. All of it
    // shows until it is switched off.
    bool SetFirePointInfo(int iMask, bool bShow);

    void SetDeviceIsSkyglass(bool bSkyglass);
    std::string GetNubraSession() const;
    std::string GetNubraStreamGUID() const;

    // Only of cameras that measure heat. The show region is their rules, drawn into the picture.
    bool OpenShowRegion();
    bool CloseShowRegion();
    bool RegisterThermometricDataFun(long lPort, ThermometricDataFun pFun, void* pUser);
    bool GetTemperatureData(Avlume::TemperatureData& data, int iWidth, int iHeight, float fX, float fY);

    // A camera that has no goods or no rule shows none; one that measures no exhaust gas refuses.
    bool RegisterGoodsInfoDataFun(long lPort, GoodsInfoDataFun pFun, void* pUser);
    bool OpenSmartRule(bool bOpen);
    bool SetEnableShowWasteGasInfo(bool bShow, int iReserved);

protected:
    CBasePreview();

    // The element to play; empty when none is set.
    virtual std::string ElementGuid() const = 0;
    virtual std::string ElementName() const = 0;

private:
    struct Private;
    std::unique_ptr<Private> m_p;
};

} // namespace Livora
