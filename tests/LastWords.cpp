#include "tests/LastWords.h"

#include <sanitizer/allocator_interface.h>
#include <sanitizer/common_interface_defs.h>
#include <sys/mman.h>

#include <algorithm>
#include <csignal>
#include <utility>
#include <vector>

// A build without sanitizers has none.
#pragma weak __sanitizer_set_death_callback

// How the sanitizers judge each test program, whoever starts it.

/// Undefined behaviour ends in an abort, or nobody would hear of it.
extern "C" const char* __ubsan_default_options() {
    return "abort_on_error=1:print_stacktrace=1";
}
/// What threads keep for themselves needn't be followed. A program may have reasons to say something else.
__attribute__((weak)) const char* getSanitizerOptions() {
    return "intercept_tls_get_addr=0:" SANITIZER_THRIFT;
}
/// Not a weak one: the sanitizer has one of its own, which says nothing.
extern "C" const char* __asan_default_options() {
    return getSanitizerOptions();
}
/// The search for leaks would stumble, now and then, over what threads of the graphics driver keep for themselves.
extern "C" const char* __lsan_default_options() {
    return "print_suppressions=0:use_tls=0";
}
/// What graphics drivers, font libraries and the Java machine keep until the process ends, and what the loader and the
/// cipher library keep for each thread.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libfontconfig\nleak:libpango\nleak:libcairo\nleak:libglib\nleak:libgobject\nleak:libSDL2\n"
           "leak:libEGL\nleak:libGLES\nleak:libGLX\nleak:libglapi\nleak:swrast_dri\nleak:libLLVM\nleak:libdbus\n"
           "leak:libjvm\nleak:libjli\nleak:add_to_global_resize\nleak:_dl_map_object_deps\nleak:_dlerror_run\nleak:"
           "CRYPTO_zalloc\n";
}

/// Large memory is mapped anew each time, which takes fewer steps in large pages and all at once.
extern "C" void __sanitizer_malloc_hook(const volatile void* start, size_t size) {
    constexpr uintptr_t kPage = 4096;
    constexpr size_t kMapped = size_t{1} << 17;
    if (size < kMapped) return;
    const uintptr_t first = reinterpret_cast<uintptr_t>(start) / kPage * kPage;
    const uintptr_t end = (reinterpret_cast<uintptr_t>(start) + size + kPage - 1) / kPage * kPage;
    ::madvise(reinterpret_cast<void*>(first), end - first, MADV_HUGEPAGE);
    ::madvise(reinterpret_cast<void*>(first), end - first, MADV_POPULATE_WRITE);
}
/// Keeps graphics drivers loaded: what they leave behind can be told from our own leaks only by their names.
extern "C" int dlclose(void* /*library*/) {
    return 0;
}

namespace {

std::vector<const std::function<void()>*>& words() {
    // Some are taken back when the program has ended.
    static auto* words = new std::vector<const std::function<void()>*>;
    return *words;
}

void tellAll() {
    // What fails while it is told is not told again.
    for (const auto* tell : std::exchange(words(), {})) (*tell)();
}

void listenToDeath() {
    if (__sanitizer_set_death_callback != nullptr) __sanitizer_set_death_callback(tellAll);
    std::signal(SIGABRT, [](int) {
        std::signal(SIGABRT, SIG_DFL);
        tellAll();
    });
}

}  // namespace

LastWords::LastWords(std::function<void()> tell) : m_oTell(std::move(tell)) {
    listenToDeath();
    words().push_back(&m_oTell);
}

LastWords::~LastWords() {
    std::erase(words(), &m_oTell);
}
