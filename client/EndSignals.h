#pragma once
// Closes a window when the system or the terminal asks the program to end, so that it ends as by its button.

#include <QtCore/QObject>

class QWidget;

class EndSignals : public QObject
{
    Q_OBJECT

public:
    explicit EndSignals(QWidget& window); // one at a time
    ~EndSignals() override;

private:
    void CloseWindow();

    QWidget& m_window;
};
