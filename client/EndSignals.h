#pragma once
// Leaves the client when the system or the terminal asks the program to end: as by its button, but nobody can
// be asked.

#include <QtCore/QObject>

class MainWindow;

class EndSignals : public QObject
{
    Q_OBJECT

public:
    explicit EndSignals(MainWindow& window); // one at a time
    ~EndSignals() override;

private:
    void Leave();

    MainWindow& m_window;
};
