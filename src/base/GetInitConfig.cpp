/*
 * Decodes a configuration text and finds values in it. The constructor reads and decodes the whole
 * file once; getValueByKey works on any text, so a value that holds elements can be searched again
 * for those inside it.
 */
#include "base/GetInitConfig.h"

#include <openssl/evp.h>

#include <algorithm>
#include <array>
#include <cctype>

#include "base/BMLog.h"
#include "base/TextFiles.h"

namespace {

constexpr std::string_view kPlainMarker = "[no_encrypt]";
constexpr size_t kMarkerPlaces = 10;

constexpr size_t kGroup = 4;

bool isBase64(char c) {
    return std::isalnum(static_cast<unsigned char>(c)) != 0 || c == '+' || c == '/';
}

/// Group by group: a character of no meaning counts as the first of the alphabet, and what follows is still read.
std::string decodeBase64(std::string_view content) {
    std::string text;
    while (!content.empty()) {
        // Line breaks are skipped only between groups. One inside a group counts as a character of
        // it, so each line has to hold a multiple of four characters.
        if (content.front() == '\r' || content.front() == '\n') {
            content.remove_prefix(1);
            continue;
        }
        std::string group(content.substr(0, kGroup));
        content.remove_prefix(group.size());
        group.resize(kGroup, '=');
        // Must be known before the padding is replaced below. "QQ==" has length 1: it is decoded
        // as "QQAA" to the bytes 0x41, 0, 0, of which only the first, "A", is kept.
        const size_t length = group[2] == '=' ? 1 : group[3] == '=' ? 2 : 3;
        std::ranges::replace_if(
            group, [](char c) { return !isBase64(c); }, 'A');
        std::array<unsigned char, kGroup> bytes{};
        EVP_DecodeBlock(bytes.data(), reinterpret_cast<const unsigned char*>(group.data()), kGroup);
        text.append(bytes.begin(), bytes.begin() + length);
    }
    return text;
}

}  // namespace

GetInitConfig::GetInitConfig(std::string_view path) : m_oStrText(decode(file2str(path))) {
    LOG_DEBUG("text = %s", m_oStrText);
}

std::string GetInitConfig::decode(const std::string& content) {
    // Without the marker, find gives npos, which is larger than any place, so the content is
    // decoded.
    return content.find(kPlainMarker) < kMarkerPlaces ? content : decodeBase64(content);
}

std::string GetInitConfig::getValueByKey(std::string_view text, std::string_view key) {
    if (text.empty() || key.empty()) {
        LOG_DEBUG("GetInitConfig::getValueByKey error  _res:%s, _key:%s", text, key);
        return {};
    }
    const std::string opening = "<" + std::string(key) + ">";
    const std::string closing = "</" + std::string(key) + ">";
    const size_t start = text.find(opening);
    if (start == text.npos) return {};
    // The nearest closing tag ends the value, so an element can't hold another of its own name.
    const size_t end = text.find(closing, start + opening.size());
    if (end == text.npos) return {};
    return std::string(text.substr(start + opening.size(), end - start - opening.size()));
}
