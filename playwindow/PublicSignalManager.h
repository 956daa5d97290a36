#pragma once
// Tells all play windows, by Qt signals, that the client's settings changed.
// Exists while the library is entered.

#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <kestro/kestro.h>

#include <QtCore/QObject>

Q_DECLARE_METATYPE(kestro::ToolbarStruct)

namespace KestroPlayWindow {

using kestro::IToolbarConfigObserver;
using kestro::IVideoSystemConfigObserver;
using kestro::ToolbarStruct;
using KestroGUIToolkit::CObjectSingleton;

class CPublicSignalManager : public QObject,
                             public IVideoSystemConfigObserver,
                             public IToolbarConfigObserver,
                             public CObjectSingleton<CPublicSignalManager>
{
    Q_OBJECT

public:
    explicit CPublicSignalManager(QObject* pParent = nullptr);
    ~CPublicSignalManager() override;

    // Called on any thread.
    void UpdateVideoSystemConfig(const kestro::ConfigChange* pChange) override;
    void UpdateToolbarConfig(const kestro::ConfigChange* pChange) override;

signals:
    void SignalCustomPlayWindowToolBarChanged(ToolbarStruct struToolbar);
    void SignalScaleTypeChanged();
    void SignalEnablePlayWindowToolBarChanged(bool bEnable);
};

} // namespace KestroPlayWindow
