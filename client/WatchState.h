#pragma once
// Whether the tracking module watches anything, and which devices do not. The module does not tell: this
// reads it from the host's own switch in the module's view, from the saved settings and from the site.

#include <QtCore/QObject>
#include <QtCore/QPointer>
#include <QtCore/QStringList>
#include <QtWidgets/QAbstractButton>

class WatchState : public QObject
{
    Q_OBJECT

public:
    enum State { Closed, Watching, VehiclesOff, NoDevices };

    explicit WatchState(QObject* pParent);

    void Follow(const QWidget& module);
    void Forget(); // before the module goes: its switch is hidden while it is being destroyed
    State Get() const;

    struct Gap
    {
        QStringList lstDevices; // that should watch and do not
        bool bWhole = false;    // no other device does
    };
    Gap GetGap() const;

signals:
    void Changed();

protected:
    bool eventFilter(QObject* pWatched, QEvent* pEvent) override;

private:
    bool IsAboutVehicles() const { return !m_pSwitch->isHidden(); }

    QPointer<QAbstractButton> m_pSwitch; // shown only while the module is about vehicles
};
