#pragma once
// How a tag's time reads, and how the dialog that asks for its name is run.

#include <Viewdex/ModalDialog.h>

#include <QtCore/QDateTime>
#include <QtCore/QPointer>
#include <QtWidgets/QDialog>

#include <ctime>

namespace KestroPlayWindow {

constexpr char TAG_TIME_FORMAT[] = "yyyy-MM-dd hh:mm:ss";

inline QString TagTimeText(std::time_t tmTime)
{
    return QDateTime::fromSecsSinceEpoch(tmTime).toString(TAG_TIME_FORMAT);
}

// The dialog's parent may have gone when this returns.
inline void RunAndDelete(const QPointer<QDialog>& pDialog)
{
    const Viewdex::CModalDialogRAII modal;
    pDialog->exec();
    delete pDialog;
}

} // namespace KestroPlayWindow
