#pragma once
// The PTZ panel below one line that says whom it steers, or why it is disabled.

#include <QtWidgets/QFrame>

class CPTZControlWnd;
class QLabel;

namespace kestro {
class ICamera;
}

class PtzSide : public QFrame
{
    Q_OBJECT

public:
    explicit PtzSide(QWidget* pParent = nullptr);

    CPTZControlWnd* GetPanel() const { return m_pPanel; }

    // After the panel has been given the camera; null when the selected cell shows none.
    void Follow(const kestro::ICamera* pCamera);
    // Folded away, the panel goes on steering from the pictures but asks the camera for nothing else.
    void Unfold(bool bShow);

private:
    QLabel* m_pLine;
    CPTZControlWnd* m_pPanel;
};
