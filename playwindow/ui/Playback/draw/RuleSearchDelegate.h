#pragma once
// Lays a region or a line over a playback's picture. The user drags its corners or all of it, and a search
// button follows it.

#include "playwindow/ui/Playback/draw/MouseDrawDelegate.h"

#include <QtGui/QPolygonF>

#include <mutex>

class QToolButton;

namespace KestroPlayWindow {

class CRuleSearchDelegate : public CMouseDrawDelegate
{
    Q_OBJECT
public:
    enum RuleType { Region = 0, Line = 1 }; // any other shows nothing

    using CMouseDrawDelegate::CMouseDrawDelegate;
    ~CRuleSearchDelegate() override;

    void SetRuleType(int iType);                        // before the start
    QPolygonF GetRulePolygon() const { return m_rule; } // in fractions of the widget

    int GetDrawType() const override { return RuleSearch; }
    bool StartDraw(QWidget* pWidget) override;
    void ResetDraw() override;
    void DrawOnDC(long nPort, HDC hDC) override;

signals:
    void SignalClickedSearchBtn();

private:
    void Press(const QPointF& ptPress) override;
    void Drag(const QPointF& ptPress, const QPointF& ptNow) override;
    void Release(const QPointF& ptPress, const QPointF& ptRelease) override;
    void Cancel() override;
    void Watch(const QEvent& event) override;

    void CreateButton();
    void PlaceButton(const QPointF& ptFraction, bool bKeepInside);
    void ShowRule(const QPolygonF& rule);

    QPolygonF m_rule;
    Avlume::Sharp m_look; // of the shape that is sent
    QPolygonF m_ruleAtPress;
    int m_iCorner = -1;      // that is dragged
    bool m_bGrabbed = false; // all of it is
    QPointer<QToolButton> m_pSearchBtn;

    std::mutex m_mutex;
    int m_iRuleType = Region;
    std::vector<Avlume::SharpPoint> m_vecPixels;
};

} // namespace KestroPlayWindow
