#pragma once
// The module's widget as the host knows it: the main view, and the places of the two buttons over it.

#include <agorant/agorant.h>

namespace Trailmark {

class TrailmarkDlg;

// The buttons' places in a view that fills the free area of a screen.
QPoint monitorButtonPlace(const QSize& screen);
QPoint modeButtonPlace(const QSize& screen, int iButtonWidth);

class TrailmarkWid : public agorant::IAIWidget
{
    Q_OBJECT
public:
    explicit TrailmarkWid(QWidget* pParent = nullptr);

    void saveState() override;
    void readState() override;

public slots:
    void onConfigBtnClicked() override;
    void onMinmumBtnClicked() override;
    void onCloseBtnClicked() override;

protected:
    void resizeEvent(QResizeEvent* pEvent) override;

private:
    TrailmarkDlg* const m_pDlg;
};

} // namespace Trailmark
