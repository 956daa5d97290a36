/*
 * Stores each error twice, for the thread and for the process; a flag of the calling thread
 * decides which copy GetLastError returns.
 */
#include "Error.h"

#include <atomic>

namespace Fundra::Error {

namespace {

std::atomic<ErrorCode> newestError{ErrorCode{}};
thread_local ErrorCode ownError;
thread_local bool isGuiThread = false;

} // namespace

ErrorCode GetLastError()
{
    return isGuiThread ? newestError.load() : ownError;
}

void SetLastError(ErrorCode error)
{
    ownError = error;
    newestError = error;
}

void SetLastError(int first, int second)
{
    SetLastError(ErrorCode{first, second});
}

ErrorCode GetOwnLastError()
{
    return ownError;
}

void MarkGuiThread()
{
    // Stays set until the thread ends.
    isGuiThread = true;
}

} // namespace Fundra::Error
