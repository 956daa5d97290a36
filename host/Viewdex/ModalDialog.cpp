#include "Viewdex/ModalDialog.h"

namespace Viewdex {

namespace {

int s_iOpenDialogs = 0;

} // namespace

CModalDialogRAII::CModalDialogRAII()
{
    ++s_iOpenDialogs;
}

CModalDialogRAII::~CModalDialogRAII()
{
    --s_iOpenDialogs;
}

bool CModalDialogRAII::IsAnyOpen()
{
    return s_iOpenDialogs > 0;
}

} // namespace Viewdex
