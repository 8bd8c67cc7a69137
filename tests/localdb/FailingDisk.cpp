/*
 * Stands in for the C library's calls on files within the test program and lets one chosen call
 * fail with EIO. A FailingDisk sets the shared counter s_iLeft, the wrappers below count it down
 * through isFailing(), and the call that finds it at 0 returns an error without reaching the real
 * function. The others pass on to the real one, found by name with dlsym().
 */
#include "tests/localdb/FailingDisk.h"

#include <dlfcn.h>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdarg>
#include <cstdio>

namespace {

constexpr int kNever = -1;
int s_iLeft = kNever;

/// Whether it is the turn of the one that fails.
bool isFailing() {
    if (s_iLeft == kNever) return false;
    errno = EIO;
    // With 2 set, two calls pass and leave 1 and 0; the third finds 0, fails and leaves -1. That
    // is kNever again, so just one call fails, and hasFailed() can read it from the same counter.
    return s_iLeft-- == 0;
}

/// What the program would call without this file.
template <class Function>
Function* getReal(Function* /*own*/, const char* name) {
    // RTLD_NEXT skips this program's own definition; without it the wrapper would find and call
    // itself.
    return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name));
}

}  // namespace

FailingDisk::FailingDisk(int operations) {
    s_iLeft = operations;
}
FailingDisk::~FailingDisk() {
    s_iLeft = kNever;
}
bool FailingDisk::hasFailed() const {
    return s_iLeft == kNever;
}

// NOLINTBEGIN(bugprone-macro-parentheses): parameters can't stand in further parentheses.
#define MAY_FAIL(Result, name, parameters, arguments)       \
    Result name parameters {                                \
        static auto* const real = getReal(&name, #name);    \
        return isFailing() ? Result{-1} : (*real)arguments; \
    }
// NOLINTEND(bugprone-macro-parentheses)

extern "C" {

MAY_FAIL(ssize_t, read, (int file, void* bytes, size_t count), (file, bytes, count))
MAY_FAIL(ssize_t, write, (int file, const void* bytes, size_t count), (file, bytes, count))
MAY_FAIL(ssize_t, pread64, (int file, void* bytes, size_t count, off64_t start), (file, bytes, count, start))
MAY_FAIL(ssize_t, pwrite64, (int file, const void* bytes, size_t count, off64_t start), (file, bytes, count, start))
MAY_FAIL(int, fsync, (int file), (file))
MAY_FAIL(int, fdatasync, (int file), (file))
MAY_FAIL(int, stat, (const char* path, struct stat* found), (path, found))
MAY_FAIL(int, fstat64, (int file, struct stat64* found), (file, found))

int open64(const char* path, int flags, ...) {
    static auto* const real = getReal(&open64, "open64");
    va_list arguments;
    va_start(arguments, flags);
    const mode_t mode = va_arg(arguments, mode_t);
    va_end(arguments);
    return isFailing() ? -1 : real(path, flags, mode);
}
FILE* fopen64(const char* path, const char* mode) {
    static auto* const real = getReal(&fopen64, "fopen64");
    return isFailing() ? nullptr : real(path, mode);
}

}  // extern "C"
