#pragma once
// Base of the values in which notices of the client's libraries cross to the GUI thread. They are copied
// through queued signals and never posted as events.

#include <Fundra/Fundra.h>

#include <QtCore/QEvent>

namespace KestroPlayWindow {

class CErrorEvent : public QEvent
{
public:
    int GetErrorModule() const { return m_iErrorModule; }
    int GetErrorCode() const { return m_iErrorCode; }
    Fundra::Error::ErrorCode GetError() const { return {m_iErrorModule, m_iErrorCode}; }

protected:
    explicit CErrorEvent(int iErrorModule = 4, int iErrorCode = 0)
        : QEvent(QEvent::User), m_iErrorModule(iErrorModule), m_iErrorCode(iErrorCode)
    {
    }

private:
    int m_iErrorModule;
    int m_iErrorCode;
};

} // namespace KestroPlayWindow
