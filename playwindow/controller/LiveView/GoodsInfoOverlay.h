#pragma once
// Labels the goods that a camera has recognised: a dot on each, and a line up to its name. Drawn on the
// decoder's thread, sized on the GUI thread.

#include <Avlume/GoodsInfo.h>
#include <windows/windows.h>

#include <atomic>
#include <vector>

class CGoodsInfoOverlay
{
public:
    void SetSize(int iWidth, int iHeight); // of the video widget
    void Draw(HDC hDC, FRAME_INFO* pFrame, _INTEL_INFO_EX* pBlock);

private:
    struct LabelBox
    {
        float fLeft;
        float fTop;
        float fWidth;
        float fHeight;
    };

    void DrawItem(HDC hDC, const INTEL_ITEM& item, std::vector<LabelBox>& vecPlaced);
    void Place(LabelBox& box, const std::vector<LabelBox>& vecPlaced) const;

    std::atomic<int> m_iWidth = 0;
    std::atomic<int> m_iHeight = 0;
    std::atomic<int> m_iLineStep = 0; // known once the first label is drawn, which needs none
};
