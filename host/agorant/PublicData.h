#pragma once
// The data that the client prepares for all plug-ins.

#include <Fundra/Singleton.h>

namespace agorant {

class PublicDataMgr : public Fundra::CSingleton<PublicDataMgr>
{
public:
    void init(); // may be called again
};

} // namespace agorant
