#pragma once

#include <string>
#include <string_view>

/// Named in `localdb/Texts.h`.
enum class Text : int;

/// The packaged text files, by their number.
enum class TextFile {
    TranslateUI = 0,
    Activity,
    Gift,
    AllianceShop,
    BurnCity,
    Reward,
    Temple,
    WarGuide,
    Hero,
    SystemSet,
    PubText,
    StrPool,
    CfgConsts,
    Hints,
    BuildCity,
    Title,
    Rank,
};
inline constexpr int kTextFiles = 17;
/// The number of a text tells its file, too.
inline constexpr int kLinesOfFile = 1'000'000;

/// The fixed texts of the interface: numbered entries of text files, each read when it is first asked for.
class TextConfig {
public:
    /// A missing entry reads "no str index={…} , pos={…}".
    static std::string getText(TextFile file, int id);
    static bool hasText(TextFile file, int id);
    /// The files are read anew at their next use.
    static void releaseAll();
};

/// A text with its line breaks.
std::string TranslateUI(Text text);
/// Turns each backslash followed by an n into a line break.
std::string checkStrEnter(std::string_view text);
