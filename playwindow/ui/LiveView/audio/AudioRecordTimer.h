#pragma once
// The clock of a sound recording, which lasts an hour at most.

#include <QtCore/QTimer>
#include <QtWidgets/QWidget>

#include <memory>

namespace Ui {
class AudioRecordTimer;
}

namespace KestroPlayWindow {

class AudioRecordTimer : public QWidget
{
    Q_OBJECT
public:
    explicit AudioRecordTimer(QWidget* pParent);
    ~AudioRecordTimer() override;

    void Start(); // from 00:00, and shows it
    void Stop();

signals:
    void timeout();

private:
    void ShowElapsed(int iSeconds);

    const std::unique_ptr<Ui::AudioRecordTimer> m_pUi;
    QTimer m_timer{this};
    int m_iElapsed = 0;
};

} // namespace KestroPlayWindow
