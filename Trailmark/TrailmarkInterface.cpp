#include "Trailmark/TrailmarkInterface.h"

#include "Trailmark/TrailmarkWid.h"

#include <new>

namespace {

Trailmark::TrailmarkInterface* currentDescriptor = nullptr;

} // namespace

namespace Trailmark {

TrailmarkInterface::~TrailmarkInterface()
{
    if (currentDescriptor == this)
        currentDescriptor = nullptr;
}

QString TrailmarkInterface::getObjectName() const
{
    return "m_TrailmarkBtn";
}

QString TrailmarkInterface::getAIName() const
{
    return QObject::tr("SetUpControlToTrackTlqYojHCX");
}

QString TrailmarkInterface::getAIIconUrl() const
{
    return ":/Images/Images/Sightdeck/Trailmark.png";
}

agorant::IAIWidget* TrailmarkInterface::getAIWidget(QWidget* pParent)
{
    if (!m_pWidget)
        m_pWidget = new TrailmarkWid(pParent);
    return m_pWidget;
}

QString TrailmarkInterface::getAIDllName() const
{
    return "Trailmark";
}

} // namespace Trailmark

agorant::IAIInterface* getAIInterface()
{
    currentDescriptor = new (std::nothrow) Trailmark::TrailmarkInterface;
    return currentDescriptor;
}

agorant::IAIWidget* getAIWidget(QWidget* pParent)
{
    return currentDescriptor ? currentDescriptor->getAIWidget(pParent) : nullptr;
}
