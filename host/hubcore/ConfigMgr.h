#pragma once
// The client's own settings.

#include <Fundra/Singleton.h>

namespace hubcore {

class CConfigMgr : public Fundra::CSingleton<CConfigMgr>
{
public:
    int iLanguage = 2; // 1 Chinese; 13 and 34 run from right to left
};

} // namespace hubcore
