#pragma once
// Shows the level curve of a recording that has sound and no picture.

#include "playwindow/common/LevelCurve.h"
#include "playwindow/ui/Playback/draw/AbstractDrawDelegate.h"

#include <QtCore/QTimer>

namespace KestroPlayWindow {

class CAudioDBDataDelegate : public CAbstractDrawDelegate
{
    Q_OBJECT
public:
    explicit CAudioDBDataDelegate(QObject* pParent);

    int GetDrawType() const override { return AudioLevel; }
    bool StartDraw(QWidget* pWidget) override;
    void StopDraw() override;
    bool IsActive() const override { return m_curve.Widget(); }
    void ResetDraw() override { m_curve.Clear(); }
    void InputAudioDB(float fDB) override { m_curve.Add(fDB); }

    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;

private slots:
    void OnDrawTimeOut() { m_curve.Paint(); }

private:
    LevelCurve m_curve;
    QTimer m_timer;
};

} // namespace KestroPlayWindow
