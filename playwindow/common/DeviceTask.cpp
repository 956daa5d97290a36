#include "playwindow/common/DeviceTask.h"

#include <Fundra/Fundra.h>

#include <utility>

namespace KestroPlayWindow {

namespace {

class CDeviceTask : public Fundra::CTask
{
public:
    explicit CDeviceTask(std::function<void()> work) : m_work(std::move(work)) {}
    void Run() override { m_work(); }

private:
    const std::function<void()> m_work;
};

} // namespace

bool PostDeviceTask(std::function<void()> work)
{
    return Fundra::CThreadPoolDevCfg::Instance().PostTask(new CDeviceTask(std::move(work)));
}

} // namespace KestroPlayWindow
