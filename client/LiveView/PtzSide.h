#pragma once
// The PTZ panel below one line that says whom it steers, or why it is disabled.

#include <QtCore/QPointer>
#include <QtWidgets/QFrame>

class CLivePlayWindow;
class CPTZControlWnd;
class QLabel;

class PtzSide : public QFrame
{
    Q_OBJECT

public:
    explicit PtzSide(QWidget* pParent = nullptr);

    CPTZControlWnd* GetPanel() const { return m_pPanel; }

    // The selected cell or window, after the panel has been given its camera.
    void Follow(const CLivePlayWindow& selected);
    // Folded away, the panel goes on steering from the pictures but asks the camera for nothing else.
    void Unfold(bool bShow);

private:
    void FollowAgain();
    bool BindPanel(const CLivePlayWindow& selected) const; // false: nothing turns there

    QLabel* m_pLine;
    CPTZControlWnd* m_pPanel;
    QPointer<const CLivePlayWindow> m_pSelected;
};
