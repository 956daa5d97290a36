#pragma once
// Whether the tracking module watches anything. The module does not tell: this reads it from the host's own
// switch in the module's view, and from the saved settings.

#include <QtCore/QObject>
#include <QtCore/QPointer>

class QAbstractButton;

class WatchState : public QObject
{
    Q_OBJECT

public:
    enum State { Closed, Watching, VehiclesOff, NoDevices };

    explicit WatchState(QObject* pParent);

    void Follow(const QWidget& module);
    void Forget(); // before the module goes: its switch is hidden while it is being destroyed
    State Get() const;

signals:
    void Changed();

protected:
    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;

private:
    QPointer<QAbstractButton> m_pSwitch; // shown only while the module is about vehicles
};
