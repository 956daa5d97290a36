#pragma once
// Waiting for work on another thread while the windows stay alive and the user's input is held back.

#include "KestroGUIToolkit/Singletons.h"

#include <QtWidgets/QDialog>

#include <functional>
#include <optional>
#include <type_traits>

namespace KestroGUIToolkit {

// A modal dialog with a turning ring; it closes by its slot only, not by Escape or its window's close button.
class CChaseDialog : public QDialog
{
    Q_OBJECT
public:
    // The ring is drawn, so the picture and the last flag are accepted for the callers' sake only.
    CChaseDialog(QWidget* pParent, const QString& strGif, const QString& strText, bool bFlag = false);

public slots:
    void OnImmediatelyStopChase();

protected:
    void reject() override {}
    void closeEvent(QCloseEvent* pEvent) override;
};

class CWaitWatcher
{
public:
    // Runs the function on the global thread pool and returns its result once it has ended, whatever closes
    // the dialog or destroys its parent. A short run shows no dialog.
    template <class Function>
    auto Run(Function function, QWidget* pParent) -> std::invoke_result_t<Function>
    {
        using Result = std::invoke_result_t<Function>;
        if constexpr (std::is_void_v<Result>) {
            RunAndWait(function, pParent);
        } else {
            std::optional<Result> result;
            RunAndWait([&] { result.emplace(function()); }, pParent);
            return std::move(*result);
        }
    }

private:
    void RunAndWait(const std::function<void()>& function, QWidget* pParent);
};

} // namespace KestroGUIToolkit
