#pragma once
// The gauge of a capture card: a number that counts up to the percentage, in a ring that fills and empties.

#include <QtCore/QTimer>
#include <QtWidgets/QWidget>

#include <memory>

class QLabel;

namespace Ui {
class CSimilarity;
}

namespace Trailmark {

class CSimilarity : public QWidget
{
    Q_OBJECT
public:
    explicit CSimilarity(QWidget* pParent);
    ~CSimilarity() override;

    void setSimilarity(int iPercentage);

protected:
    void resizeEvent(QResizeEvent* pEvent) override;

private slots:
    void onTimeOut();

private:
    void showFrames();

    const std::unique_ptr<Ui::CSimilarity> m_ui;
    QLabel* const m_pNumber;
    QTimer m_timer;
    int m_iTarget = 0;
    int m_iCurrent = 0;
    bool m_bFalling = false;
    int m_iShownRing = -1; // -1: nothing yet
    int m_iShownNumber = -1;
};

} // namespace Trailmark
