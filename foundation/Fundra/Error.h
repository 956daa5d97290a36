#pragma once
// The last error of the host's libraries, as a pair of codes (module, code). A call that succeeds leaves it.

namespace Fundra::Error {

struct ErrorCode
{
    int first = 0;
    int second = 0;

    friend bool operator==(const ErrorCode&, const ErrorCode&) = default;
};

// The GUI thread reads the newest error of the process, for it reports what pool threads failed to do; any
// other thread reads its own.
ErrorCode GetLastError();
void SetLastError(ErrorCode error);
void SetLastError(int first, int second);

// The calling thread's own, also on the GUI thread: for whoever has just seen a call fail.
ErrorCode GetOwnLastError();

// Declares the calling thread to be the GUI thread.
void MarkGuiThread();

} // namespace Fundra::Error
