#pragma once
// The time bar of a play window: a scale, one track of recording segments and a mark at the play time. Its
// scale modes are fixed spans: 9 shows twenty minutes, 13 two hours, every other one a day.

#include <QtCore/QDateTime>
#include <QtGui/QBrush>
#include <QtWidgets/QFrame>
#include <QtWidgets/QToolButton>

#include <ctime>
#include <optional>
#include <vector>

namespace KestroGUIToolkit {

namespace struTimeSliderData {
struct TimeSegmentParam
{
    QDateTime dtBegin;
    QDateTime dtEnd;
    QBrush brush;
    int iKind = 0;
};
} // namespace struTimeSliderData

class CMultiTimeSlider : public QFrame
{
    Q_OBJECT
public:
    using Segment = struTimeSliderData::TimeSegmentParam;

    explicit CMultiTimeSlider(QWidget* pParent = nullptr, bool bSimple = true);

    // The slider has only its simple form and no synchronised time; callers ask for both all the same.
    void SetShowSimplifyMode() {}
    void CloseSynTime() {}

    int GetHintHeight() const { return 24; }
    void setZoomBtnVisible(bool bVisible);

    void SetSpanType(int iMode);
    void SetTimeRange(const QDate& dateBegin, const QDate& dateEnd); // goes to their middle; the span stays
    void SetCurrentTime(const QDateTime& dtCentre);
    // The one track is number 0.
    void SetPlayTime(int iTrack, time_t tmPlay, bool bCentre);
    void AddTime(const std::vector<Segment>& vecSegments, int iTrack);
    void ClearTime(int iTrack);
    void Reset();
    void ResetSpanMode(int iMode) { SetSpanType(iMode); }
    void ResetByMode(int iMode); // empties it and takes that span
    // Marks a clip; a press with Shift then moves its nearer end.
    void AddCutTime(const QDateTime& dtBegin, const QDateTime& dtEnd);

public slots:
    void OnSlotZoomIn();
    void OnSlotZoomOut();
    void OnUpdateTimeSlider() { update(); }

signals:
    void SignalMouseClick(time_t tmClicked);
    void SignalCutTimeChanged(time_t tmBegin, time_t tmEnd);

protected:
    void paintEvent(QPaintEvent* pEvent) override;
    void mousePressEvent(QMouseEvent* pEvent) override;
    void wheelEvent(QWheelEvent* pEvent) override;
    void resizeEvent(QResizeEvent* pEvent) override;

private:
    void Zoom(double dFactor);
    int ScaleWidth() const;
    double PixelOf(qint64 iSecond) const;
    void PaintScale(QPainter& painter) const;

    std::vector<Segment> m_vecSegments;
    qint64 m_iCentre; // seconds since 1970
    qint64 m_iSpan;   // seconds that the scale shows
    qint64 m_iPlayTime = -1;
    std::optional<std::pair<qint64, qint64>> m_cut;
    QToolButton* m_pZoomInBtn;
    QToolButton* m_pZoomOutBtn;
};

} // namespace KestroGUIToolkit
