#pragma once
// The round direction pad of the PTZ panel: eight directions around a centre that switches auto rotation. It
// knows no camera; its colours come from the style sheet.

#include <QtGui/QPainterPath>
#include <QtWidgets/QFrame>
#include <QtWidgets/QGraphicsView>

#include <memory>
#include <unordered_map>
#include <vector>

// One region of the pad. Never shown: a widget only so that a style sheet can colour it by its object name.
class CPathWithStatus : public QWidget
{
    Q_OBJECT
    Q_PROPERTY(QColor m_colorNormal MEMBER m_colorNormal)
    Q_PROPERTY(QColor m_colorHover MEMBER m_colorHover)
    Q_PROPERTY(QColor m_colorPress MEMBER m_colorPress)
    Q_PROPERTY(QColor m_colorCheck MEMBER m_colorCheck)
    Q_PROPERTY(QColor m_colorDisable MEMBER m_colorDisable)
    Q_PROPERTY(QColor m_colorForePress MEMBER m_colorForePress)

public:
    enum PathStatus { Normal, Hover, Press, Check, Disable };

    explicit CPathWithStatus(QWidget* pParent = nullptr, const QString& strName = {});

    QColor GetColor() const;
    // Check and Disable stay whatever the mouse does.
    bool FollowsMouse() const { return m_enStatus != Check && m_enStatus != Disable; }

    QColor m_colorNormal;
    QColor m_colorHover;
    QColor m_colorPress;
    QColor m_colorCheck;
    QColor m_colorDisable;
    QPainterPath m_area;
    QPainterPath m_border; // the outer arc of a direction
    QColor m_colorForePress;
    PathStatus m_enStatus = Normal;
};

class CPTZCloud : public QFrame
{
    Q_OBJECT
    Q_PROPERTY(QColor m_colorCircle2InnerShadow MEMBER m_colorCircle2InnerShadow)
    Q_PROPERTY(QColor m_colorCircle2OuterShadow MEMBER m_colorCircle2OuterShadow)
    Q_PROPERTY(QColor m_colorCircle3InnerShadow MEMBER m_colorCircle3InnerShadow)
    Q_PROPERTY(QColor m_colorCircle3OuterShadow MEMBER m_colorCircle3OuterShadow)
    Q_PROPERTY(QColor m_colorCuttingLine MEMBER m_colorCuttingLine)

public:
    // Like a telephone's keys.
    enum enClickSection {
        TopLeft = 1,
        TopMiddle,
        TopRight,
        MiddleLeft,
        Center,
        MiddleRight,
        BottomLeft,
        BottomMiddle,
        BottomRight
    };
    Q_ENUM(enClickSection)

    explicit CPTZCloud(QWidget* pParent = nullptr);
    ~CPTZCloud() override;

    void setSectionChecked(int iSection, bool bChecked);
    void setSectionsEnabled(const std::vector<int>& vecSections, bool bEnabled);
    void setHoverSection(int iSection);

    // The view that covers the pad hands its mouse events on.
    void onEnter(QEvent* pEvent);
    void onLeave(QEvent* pEvent);
    void onMouseMove(QMouseEvent* pEvent);
    void onMousePress(QMouseEvent* pEvent);
    void onMouseRelease(QMouseEvent* pEvent);

signals:
    // A direction's release carries the direction under the mouse, or the pressed one over none. The centre
    // is pressed by one click and released by the next.
    void signalPressSection(QMouseEvent* pEvent, int iSection);
    void signalReleaseSection(QMouseEvent* pEvent, int iSection);

protected:
    bool event(QEvent* pEvent) override;
    void paintEvent(QPaintEvent* pEvent) override;

private:
    using Section = std::shared_ptr<CPathWithStatus>;

    void initGraphicsView();
    void initPaths();
    void initShadow();
    void AddSection(int iSection, const QString& strName, const QPainterPath& area,
                    const QPainterPath& border);
    int HoverAt(const QPoint& ptPos);
    void LosePress(); // its release has gone elsewhere
    void ShowHover(int iSection);
    void setSectionToolTip(int iSection, bool bChecked);

    QColor m_colorCircle2InnerShadow;
    QColor m_colorCircle2OuterShadow;
    QColor m_colorCircle3InnerShadow;
    QColor m_colorCircle3OuterShadow;
    QColor m_colorCuttingLine;
    std::unordered_map<int, Section> m_mapSections;
    CPathWithStatus m_xorPath;     // the outer ring
    CPathWithStatus m_circle3Path; // the disc inside the directions
    CPathWithStatus m_circle4Path; // below the centre button
    QPainterPath m_cuttingLines;
    std::unique_ptr<QGraphicsScene> m_pScene; // soft shadows
    int m_iPressed = -1;
    int m_nHoverSection = -1;
};

// Covers the pad and shows its shadows.
class CPTZGraphicsView : public QGraphicsView
{
    Q_OBJECT
public:
    CPTZGraphicsView(QGraphicsScene* pScene, QWidget* pParent);

protected:
    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;
    void mouseMoveEvent(QMouseEvent* pEvent) override;
};
