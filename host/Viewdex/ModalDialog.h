#pragma once
// Tells the client that a modal dialog is open, for as long as one of these lives.

#include <Fundra/Singleton.h>

namespace Viewdex {

// GUI thread only; dialogs may nest.
class CModalDialogRAII : Fundra::CNoncopyable
{
public:
    CModalDialogRAII();
    ~CModalDialogRAII();

    static bool IsAnyOpen();
};

} // namespace Viewdex
