#pragma once
// Saves what the screen shows some seconds after the window was first painted, and ends the client. Where
// cameras play, it waits for a first frame.

#include <QtCore/QDeadlineTimer>
#include <QtCore/QTimer>

class MainWindow;

class PictureRun : public QObject
{
    Q_OBJECT

public:
    PictureRun(const QString& strFile, int iSeconds, MainWindow& window);

    QString GetFailure() const { return m_strFailure; } // empty once the picture is saved

protected:
    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;

private:
    void Look();
    void Save();
    void End(const QString& strFailure);

    const QString m_strFile;
    const int m_iSeconds;
    MainWindow& m_window;
    QTimer m_timer;
    QDeadlineTimer m_patience;
    bool m_bPainted = false;
    QString m_strFailure = "The client was left before the picture was taken.";
};
