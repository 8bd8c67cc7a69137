#pragma once

#include <fmt/format.h>

#include <functional>
#include <string>

/// What the engine has to say. Lines go to standard error until the program sets its own function.
enum class LogLevel { Debug, Info, Warning, Error };

using LogFunction = std::function<void(LogLevel, const std::string&)>;
void setEngineLog(LogFunction function);
void writeEngineLog(LogLevel level, const std::string& line);

template <class... Arguments>
void engineWarning(fmt::format_string<Arguments...> format, Arguments&&... arguments) {
    writeEngineLog(LogLevel::Warning, fmt::format(format, std::forward<Arguments>(arguments)...));
}
template <class... Arguments>
void engineError(fmt::format_string<Arguments...> format, Arguments&&... arguments) {
    writeEngineLog(LogLevel::Error, fmt::format(format, std::forward<Arguments>(arguments)...));
}
