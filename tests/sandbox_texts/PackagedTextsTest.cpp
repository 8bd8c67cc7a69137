/*
 * Reads packaged text files into maps from id to text and holds them against the phrase tables, a
 * list of what callers fill in and the constants in Texts.h. The parameterized checks run once for
 * each file named where the suite is instantiated, so a new file is covered only after its name is
 * added there. Placeholders are reduced to strings of their kinds, which makes texts comparable
 * whatever their widths and precisions. The agreement is checked on its raw characters, and the
 * glossary is applied to the phrases.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cctype>
#include <charconv>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <sstream>
#include <string>
#include <string_view>
#include <vector>

#include "tests/Places.h"

namespace {

using Entries = std::map<int, std::string>;

const std::string kFolder = sourceFile("sandbox/texts/");

class PackagedTexts : public testing::TestWithParam<const char*> {
protected:
    static std::string file() { return kFolder + "text_config/" + GetParam() + ".txt"; }
};

std::string read(const std::string& path) {
    // Binary mode keeps line ends unchanged on every platform; the check of the agreement depends
    // on that.
    std::ifstream stream(path, std::ios::binary);
    EXPECT_TRUE(stream) << path;
    return {std::istreambuf_iterator<char>(stream), {}};
}

/// The entries of a file; a line without id or text, and an id that is not above the one before it, fail the test.
Entries readEntries(const std::string& path) {
    Entries entries;
    std::ifstream stream(path);
    EXPECT_TRUE(stream) << path;
    for (std::string line; std::getline(stream, line);) {
        int id = -1;
        const auto [end, error] = std::from_chars(line.data(), line.data() + line.size(), id);
        const size_t equals = static_cast<size_t>(end - line.data());
        // In "12=Hello" the number ends at offset 2, where the equals sign must stand, with at
        // least one character behind it. The length is tested first, so that line[equals] stays
        // inside the line.
        const bool isEntry = error == std::errc() && id >= 0 && line.size() > equals + 1 && line[equals] == '=';
        EXPECT_TRUE(isEntry) << path << ": " << line;
        if (!isEntry) continue;
        // The last key of the map is the highest id so far, so a repeated id fails here as well.
        EXPECT_TRUE(entries.empty() || id > entries.rbegin()->first) << path << ": " << id << " is out of order";
        entries[id] = line.substr(equals + 1);
    }
    return entries;
}

/// The kinds of the placeholders, such as "sdd"; "?" stands for one that nobody fills.
std::string placeholders(std::string_view text) {
    std::string kinds;
    for (size_t position = text.find('%'); position != text.npos; position = text.find('%', position)) {
        // Skips width and precision: "%d of %5.2f%%" gives "df", as the doubled sign at the end is
        // a plain percent sign and adds nothing.
        const size_t end = text.find_first_not_of("0123456789.", position + 1);
        const char kind = end == text.npos ? '?' : text[end];
        if (kind != '%') kinds += std::string_view("sdf").find(kind) == std::string_view::npos ? '?' : kind;
        // Going on behind the kind keeps the second half of "%%" from starting a placeholder.
        // After a lone "%" at the end of the text, end is npos; without the cap, adding 1 would
        // wrap to 0 and the search would never stop.
        position = std::min(end, text.size() - 1) + 1;
    }
    return kinds;
}

/// What the callers fill in, by entry, from the list beside this test.
std::map<int, std::string> filledByCallers(const std::string& name) {
    std::map<int, std::string> filled;
    std::ifstream stream(sourceFile("tests/sandbox_texts/files/placeholders.txt"));
    EXPECT_TRUE(stream);
    std::string section;
    for (std::string line; std::getline(stream, line);) {
        if (line.starts_with('[')) section = line;
        // Only lines below the heading of the wanted file count. There "7 = %s %d" stores "sd"
        // under 7.
        if (section == "[" + name + ".txt]" && line.find(" = ") != line.npos) {
            filled[std::stoi(line)] = placeholders(line);
        }
    }
    return filled;
}

/// The translations of each text.
std::map<std::string, std::vector<std::string>> readPhrases() {
    std::map<std::string, std::vector<std::string>> phrases;
    for (const auto& file : std::filesystem::directory_iterator(sourceFile("sandbox/database/tables"))) {
        if (!file.path().filename().string().starts_with("phrase_")) continue;
        std::ifstream table(file.path());
        for (std::string line; std::getline(table, line);) {
            std::istringstream cells(line);
            std::string english;
            std::getline(cells, english, '\t');
            // The cells keep their order, which the glossary test relies on. An English text that
            // occurs twice collects the cells of both lines, and the count of languages then
            // fails.
            for (std::string cell; std::getline(cells, cell, '\t');) phrases[english].push_back(cell);
        }
    }
    return phrases;
}

/// Numbers, marks and markup read the same in every language.
bool hasWords(const std::string& text) {
    // Each mark is replaced by a blank, not removed, so that single letters on both sides of it
    // don't join into a word. "%d/%d" has no words, "Level %d" has one.
    static const std::regex marks("<[^>]*>|%[0-9.]*[a-z]|\\\\n");
    static const std::regex word("[A-Za-z]{2}");
    return std::regex_search(std::regex_replace(text, marks, " "), word);
}

// Lets a translation place its placeholders in another order, as long as each kind occurs equally
// often.
std::string sorted(std::string kinds) {
    std::ranges::sort(kinds);
    return kinds;
}

TEST_P(PackagedTexts, AreTranslatedWithAllThatIsFilledIn) {
    static const auto phrases = readPhrases();
    constexpr size_t kLanguages = 4;
    for (const auto& [id, text] : readEntries(file())) {
        if (!hasWords(text)) continue;
        const auto phrase = phrases.find(text);
        if (phrase == phrases.end()) {
            ADD_FAILURE() << "There is no phrase for " << id << ": " << text;
            continue;
        }
        EXPECT_EQ(phrase->second.size(), kLanguages) << id << ": " << text;
        for (const std::string& translation : phrase->second) {
            EXPECT_EQ(sorted(placeholders(translation)), sorted(placeholders(text))) << id << ": " << translation;
        }
    }
}

TEST_P(PackagedTexts, TakeWhatTheirCallersFillIn) {
    const Entries entries = readEntries(file());
    auto filled = filledByCallers(GetParam());
    for (const auto& [id, text] : entries) {
        // Taking the entry out of the list leaves behind, at the end, just those ids that callers
        // fill but the file lacks.
        const auto expected = filled.extract(id);
        if (expected) {
            // Here the order counts, unlike in translations: "sd" does not match "ds".
            EXPECT_EQ(placeholders(text), expected.mapped()) << id << ": " << text;
        } else {
            // An entry outside the list may still hold a bare percent sign, which reads as "?".
            EXPECT_THAT(placeholders(text), testing::Not(testing::ContainsRegex("[sdf]"))) << id << ": " << text;
        }
    }
    EXPECT_THAT(filled, testing::IsEmpty()) << "entries are missing";
}

// A markup text with a missing end shows nothing at all.
TEST_P(PackagedTexts, CloseTheirMarkup) {
    for (const auto& [id, text] : readEntries(file())) {
        int open = 0;
        for (size_t at = text.find('<'); at != text.npos; at = text.find('<', at + 1)) {
            const std::string_view tag = std::string_view(text).substr(at);
            if (tag.starts_with("<T") || tag.starts_with("<I")) ++open;
            if (tag.starts_with("</T>") || tag.starts_with("</I>")) --open;
            // A closing tag has four characters, so only one that ends the text may bring the
            // count to 0. In "<T>Hi</T>" it starts at 5, and 5 + 4 is the length 9. Two pairs side
            // by side fail; they need a pair around both.
            EXPECT_GE(open, at + 4 < text.size() ? 1 : 0) << id << ": " << text;
        }
        EXPECT_EQ(open, 0) << id << ": " << text;
    }
}

/// "SystemSet" and "system_set".
std::string withoutLook(std::string name) {
    std::erase(name, '_');
    std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::tolower(letter); });
    // The constants call this file TranslateUI, while the file itself has a longer name.
    return name == "dbtranslateui" ? "translateui" : name;
}

TEST_P(PackagedTexts, HoldWhatTheCodeNames) {
    const std::string names = read(sourceFile("src/localdb/Texts.h"));
    const Entries entries = readEntries(file());
    // Matches both "Name = in(TextFile::Gift, 12)," and "Name = 12,". In the second form group 2
    // is unmatched, and the entry belongs to TranslateUI.
    const std::regex named(R"((\w+) = (?:in\(TextFile::(\w+), )?(\d+)\)?,)");
    for (std::sregex_iterator found(names.begin(), names.end(), named), end; found != end; ++found) {
        const std::string inFile = (*found)[2].matched ? found->str(2) : "TranslateUI";
        if (withoutLook(inFile) != withoutLook(GetParam()) || found->str(1) == "None") continue;
        EXPECT_TRUE(entries.contains(std::stoi(found->str(3)))) << found->str(1);
    }
}

// The names become part of the test names, so they may hold only letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(All, PackagedTexts,
                         testing::Values("DBTranslateUI", "activity", "gift", "allianceshop", "burncity", "reward",
                                         "temple", "war_guide", "hero", "system_set", "pubtext", "strpool", "cfgconsts",
                                         "hints", "buildcity", "title", "rank"),
                         [](const auto& info) { return std::string(info.param); });

// The agreement is cut into lines at carriage returns; a line feed would leave an empty line.
TEST(UserAgreement, EndsItsLinesWithCarriageReturns) {
    const std::string text = read(kFolder + "data/treaty.txt");
    EXPECT_THAT(text, testing::HasSubstr("\r"));
    EXPECT_THAT(text, testing::Not(testing::HasSubstr("\n")));
}

// Nobody should accept what he can't read.
TEST(UserAgreement, IsTranslated) {
    const auto phrases = readPhrases();
    std::istringstream text(read(kFolder + "data/treaty.txt"));
    for (std::string line; std::getline(text, line, '\r');) EXPECT_TRUE(line.empty() || phrases.contains(line)) << line;
}

/// A cell of the glossary, such as "scout (not spy, spies)".
struct GlossaryWord {
    explicit GlossaryWord(const std::string& cell) : word(cell.substr(0, cell.find(" (not "))) {
        // For "scout (not spy, spies)" the word has 5 characters and " (not " has 6, so the list
        // starts at 11 with "spy". A cell without that part is the word itself and avoids nothing.
        std::istringstream list(cell.size() > word.size() ? cell.substr(word.size() + 6) : "");
        for (std::string one; std::getline(list, one, ',');) {
            one.erase(0, one.find_first_not_of(' '));
            if (one.ends_with(')')) one.pop_back();
            avoided.push_back(one);
        }
    }
    std::string word;
    std::vector<std::string> avoided;
};

/// Finds a whole English word, also for several.
std::regex wholeWord(const std::string& word) {
    return std::regex("\\b" + word + "s?\\b", std::regex::icase);
}

}  // namespace

TEST(Glossary, GivesEachThingOneNameInEachLanguage) {
    const auto phrases = readPhrases();
    std::ifstream glossary(kFolder + "glossary.tsv");
    std::string line;
    std::getline(glossary, line);
    int things = 0;
    for (; std::getline(glossary, line); ++things) {
        std::istringstream cells(line);
        std::vector<GlossaryWord> words;
        for (std::string cell; std::getline(cells, cell, '\t');) words.emplace_back(cell);
        // English and four languages; words[i + 1] goes with translations[i], so the columns of
        // the glossary must follow the order of the phrase tables.
        ASSERT_EQ(words.size(), 5U) << line;
        const std::regex thing = wholeWord(words[0].word);
        for (const std::string& other : words[0].avoided) {
            const std::regex avoided = wholeWord(other);
            for (const auto& [english, translations] : phrases) {
                EXPECT_FALSE(std::regex_search(english, avoided))
                    << words[0].word << ", not " << other << ": " << english;
            }
        }
        for (const auto& [english, translations] : phrases) {
            // A foreign word is wrong only as a name for this thing, so translations are searched
            // only where the English text mentions it.
            if (!std::regex_search(english, thing)) continue;
            for (size_t i = 0; i < std::min<size_t>(translations.size(), 4); ++i) {
                for (const std::string& other : words[i + 1].avoided) {
                    // A plain search, so an avoided word is also found inside a longer one.
                    EXPECT_EQ(translations[i].find(other), std::string::npos)
                        << words[i + 1].word << ", not " << other << ": " << translations[i];
                }
            }
        }
    }
    EXPECT_GT(things, 10);
}
