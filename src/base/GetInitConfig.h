#pragma once

#include <string>
#include <string_view>

/// Reads the configuration file's format: plain text when "[no_encrypt]" begins within its first ten characters, base64
/// of the whole text otherwise; each value stands between <key> and </key>.
class GetInitConfig {
public:
    /// Reads a packaged file; a missing one gives an empty text.
    explicit GetInitConfig(std::string_view path);

    const std::string& getConfigText() const { return m_oStrText; }
    /// The text of the first element of this name; empty when there is none.
    static std::string getValueByKey(std::string_view text, std::string_view key);
    static std::string decode(const std::string& content);

private:
    std::string m_oStrText;
};
