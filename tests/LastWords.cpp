#include "tests/LastWords.h"

#include <sanitizer/common_interface_defs.h>

#include <algorithm>
#include <csignal>
#include <utility>
#include <vector>

// A build without sanitizers has none.
#pragma weak __sanitizer_set_death_callback

/// Undefined behaviour ends in an abort, or nobody would hear of it.
extern "C" const char* __ubsan_default_options() {
    return "abort_on_error=1:print_stacktrace=1";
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
