#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/SessionSingleton.h"

/// The words that players must not write.
class SensitiveWords : public Object, public SessionSingleton<SensitiveWords> {
public:
    /// Reads the list from the tables.
    SensitiveWords();

    bool hasForbidden(std::string_view text) const;
    /// The text with a star for each character of such a word.
    std::string filterSensitiveWord(std::string text) const;

private:
    std::vector<std::string> m_vecWords;
};
