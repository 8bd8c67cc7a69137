#pragma once

#include <functional>

/// What is told, as long as it lives, when a sanitizer or an abort stops the program.
class LastWords {
public:
    explicit LastWords(std::function<void()> tell);
    ~LastWords();
    LastWords(const LastWords&) = delete;
    LastWords& operator=(const LastWords&) = delete;

private:
    std::function<void()> m_oTell;
};

/// What the program says to the address sanitizer.
const char* getSanitizerOptions();
