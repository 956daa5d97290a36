#pragma once
// The rules that the user has put on a thermal picture, each with its temperature beside it.
// The GUI thread sets them; the thread that shows the pictures draws them.

#include <ArvexSDK/Records.h>
#include <Avlume/Sharp.h>
#include <windows/windows.h>

#include <QtCore/QMap>
#include <QtCore/QVector>
#include <QtGui/QPolygon>

#include <mutex>
#include <vector>

class ThermometryMarks
{
public:
    static constexpr unsigned SHAPE_COLOR = 0x0000FF; // 0x00BBGGRR

    // Both hold from the next results on.
    void SetWindowSize(const QSize& window);
    void SetShown(bool bShown) { m_bShown = bShown; }

    void SetResults(std::vector<ARVEX_SDK_MANUAL_THERMOMETRY> vecResults);
    void SetRegions(const QMap<int, QPolygon>& mapRegions); // an empty map changes nothing

    void Draw(HDC hDC) const; // with the selected pen
    QVector<Avlume::Sharp> Shapes() const;

    static void DrawCross(HDC hDC, const QPoint& pt);

private:
    struct Mark
    {
        QPoint ptFirst;
        QPoint ptOpposite;
        bool bFrame = false;
        QString strText;
    };

    struct Marks
    {
        std::vector<Mark> vecMarks;
        QSize window;
    };

    Marks Current() const;
    void AddThermometryRegion(const ARVEX_SDK_MANUAL_THERMOMETRY& struRecord);
    QString GetTemperatureText(int iRuleID) const;
    static QRect FrameLabel(const Mark& mark, const QSize& label, const QSize& window);
    static void DrawTemperatureLabel(HDC hDC, const QRect& rcLabel, const QString& strText);

    bool m_bShown = true;

    mutable std::mutex m_mutex; // guards what follows
    std::vector<ARVEX_SDK_MANUAL_THERMOMETRY> m_vecResults;
    QMap<int, QPolygon> m_mapRegions; // by rule id
    QSize m_window{0, 0};
};
