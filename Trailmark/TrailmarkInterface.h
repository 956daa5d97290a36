#pragma once
// Describes the module to the host and makes its widget.

#include <agorant/agorant.h>

#include <QtCore/QPointer>

namespace Trailmark {

class TrailmarkInterface : public agorant::IAIInterface
{
public:
    ~TrailmarkInterface() override;

    QString getObjectName() const override;
    QString getAIName() const override;
    QString getAIIconUrl() const override;
    // Always the same widget, until the host destroys it. It belongs to the first parent.
    agorant::IAIWidget* getAIWidget(QWidget* pParent) override;
    QString getAIDllName() const override;

private:
    QPointer<agorant::IAIWidget> m_pWidget;
};

} // namespace Trailmark

extern "C" {
// A new descriptor, owned by the host; the newest one answers getAIWidget.
Q_DECL_EXPORT agorant::IAIInterface* getAIInterface();
// Null without a descriptor.
Q_DECL_EXPORT agorant::IAIWidget* getAIWidget(QWidget* pParent);
}
