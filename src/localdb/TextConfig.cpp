/*
 * Serves interface texts from numbered files under text_config, each parsed into a map from id to
 * text at its first use. Lookups go through findText, which loads the file when needed and gives
 * null for an unknown file or id. getText turns that null into a visible placeholder, while
 * hasText only reports it. TranslateUI splits a combined number into file and id, and turns
 * written line breaks into real ones.
 */
#include "localdb/TextConfig.h"

#include <array>
#include <charconv>
#include <cstdlib>
#include <optional>
#include <unordered_map>

#include "base/BMLog.h"
#include "base/TextFiles.h"
#include "engine/core/Missing.h"
#include "engine/text/TextLayout.h"

namespace {

// The order must match TextFile, whose values index this array: Hero is 8 and names[8] is "hero".
constexpr std::array<std::string_view, kTextFiles> kNames = {
    "DBTranslateUI", "activity", "gift",    "allianceshop", "burncity", "reward",    "temple", "war_guide", "hero",
    "system_set",    "pubtext",  "strpool", "cfgconsts",    "hints",    "buildcity", "title",  "rank"};
constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";

using Entries = std::unordered_map<int, std::string>;
// No value means not read yet. An empty map means read without finding entries, and is not read
// again until releaseAll.
std::array<std::optional<Entries>, kTextFiles> s_arrFiles;

/// "12=text"; lines without an id are passed over. Of two lines for one id the first that has a text counts.
void readLine(std::string_view line, Entries& entries) {
    // A blank line finds npos, which min cuts to the line's size, leaving it empty.
    line.remove_prefix(std::min(line.find_first_not_of(" \t"), line.size()));
    // Only the first "=" divides, so "12=a=b" gives the text "a=b" for 12.
    const size_t equals = line.find('=');
    int id = 0;
    if (equals == line.npos || std::from_chars(line.data(), line.data() + equals, id).ec != std::errc()) {
        if (!line.empty()) LOG_WARN("A line without an id: %s", line);
        return;
    }
    std::string& text = entries[id];
    if (text.empty()) text = line.substr(equals + 1);
}

Entries readFile(int index) {
    const std::string content = file2str("text_config/" + std::string(kNames[static_cast<size_t>(index)]) + ".txt");
    std::string_view rest = content;
    // Left in place, the mark would keep the first line's id from being parsed.
    if (rest.starts_with(kByteOrderMark)) rest.remove_prefix(kByteOrderMark.size());
    Entries entries;
    while (!rest.empty()) {
        // Either character ends a line, so "\r\n" yields an extra empty line, which readLine
        // passes over silently.
        const size_t end = std::min(rest.find_first_of("\r\n"), rest.size());
        readLine(rest.substr(0, end), entries);
        rest.remove_prefix(std::min(end + 1, rest.size()));
    }
    return entries;
}

bool isFromRight(const Entries& entries) {
    constexpr int kAnyWord = 56;
    const auto word = entries.find(kAnyWord);
    return word != entries.end() && hasLettersFromRight(word->second);
}

/// Null when the file lacks it.
const std::string* findText(TextFile file, int id) {
    const int index = static_cast<int>(file);
    if (index < 0 || index >= kTextFiles) return nullptr;
    auto& entries = s_arrFiles[static_cast<size_t>(index)];
    if (!entries) {
        entries = readFile(index);
        // The reading direction follows the interface file and is set whenever that file is
        // loaded, also after a release.
        if (file == TextFile::TranslateUI) readFromRight(isFromRight(*entries));
    }
    const auto found = entries->find(id);
    // Points into the map, so it holds only until releaseAll.
    return found != entries->end() ? &found->second : nullptr;
}

}  // namespace

std::string TextConfig::getText(TextFile file, int id) {
    if (const std::string* text = findText(file, id)) return *text;
    const int index = static_cast<int>(file);
    noteMissing(formatStr("text %d of file %d", id, index));
    return formatStr("no str index={%d} , pos={%d}", index, id);
}

bool TextConfig::hasText(TextFile file, int id) {
    return findText(file, id) != nullptr;
}

void TextConfig::releaseAll() {
    s_arrFiles.fill(std::nullopt);
}

std::string TranslateUI(Text text) {
    const auto [file, line] = std::div(static_cast<int>(text), kLinesOfFile);
    return checkStrEnter(TextConfig::getText(static_cast<TextFile>(file), line));
}

std::string checkStrEnter(std::string_view text) {
    std::string result;
    result.reserve(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        // A backslash at the very end has nothing after it and is kept.
        const bool isBreak = text[i] == '\\' && i + 1 < text.size() && text[i + 1] == 'n';
        result += isBreak ? '\n' : text[i];
        if (isBreak) ++i;
    }
    return result;
}
