#pragma once
// What the client lent the play-window library for as long as it is entered.

#include <Fundra/Fundra.h>
#include <kestro/kestro.h>

namespace KestroPlayWindow {

// All getters answer null while the library is not entered.
class CPlayWindowContext : public Fundra::CSingleton<CPlayWindowContext>
{
public:
    kestro::IGroupManager* GetGroupManager() const { return m_pGroupManager; }
    kestro::ILocalDataManager* GetLocalDataManager() const { return m_pLocalDataManager; }
    kestro::IVideoSystemConfig* GetVideoSystemConfig() const;
    kestro::IToolbarConfig* GetToolbarConfig() const;
    kestro::ILocalFile* GetLocalFile() const;

    void SetGroupManager(kestro::IGroupManager* pGroupManager) { m_pGroupManager = pGroupManager; }
    void SetLocalDataManager(kestro::ILocalDataManager* pManager) { m_pLocalDataManager = pManager; }

private:
    kestro::IGroupManager* m_pGroupManager = nullptr;
    kestro::ILocalDataManager* m_pLocalDataManager = nullptr;
};

} // namespace KestroPlayWindow
