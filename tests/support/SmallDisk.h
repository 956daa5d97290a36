#pragma once
// While it lives, no file grows beyond the given size: writing fails as on a full disk.

#include <csignal>
#include <sys/resource.h>

class SmallDisk
{
public:
    explicit SmallDisk(rlim_t uBytes)
    {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &m_former);
        const rlimit small{uBytes, m_former.rlim_max};
        setrlimit(RLIMIT_FSIZE, &small);
    }
    ~SmallDisk() { setrlimit(RLIMIT_FSIZE, &m_former); }

private:
    rlimit m_former;
};
