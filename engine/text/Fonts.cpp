/*
 * Turns the font names of the screens into Pango font descriptions. getFont() loads each name once
 * and keeps it for the rest of the run; findFont() hands out a copy in the size wanted, scaled for
 * the script of the text. getRise() and getLeading() read the same entry, so they fit the typeface
 * that findFont() chose.
 */
#include "engine/text/Fonts.h"

#include <algorithm>
#include <array>
#include <map>
#include <string>

#include "engine/core/Log.h"
#include "engine/scene/Stage.h"

namespace {

/// The typefaces of one role: the first for Latin letters, the others for what it lacks.
struct Typeface {
    // Separated by commas, in order of preference. The descriptions keep this pointer and no copy,
    // so it has to stay valid for the whole run, as a literal does.
    const char* families;
    PangoWeight weight;
    /// For texts of each script, to look as large as Helvetica.
    std::array<float, 3> scales;
    /// Of Arabic letters, see getRise and getLeading.
    float rise = 0;
    float leading = 0;
    PangoStyle style = PANGO_STYLE_NORMAL;
};

constexpr const char* kPlainFamilies = "Linux Biolinum O,DejaVu Sans,Noto Sans CJK SC";
constexpr const char* kStrongFamilies = "Vollkorn,Amiri,Noto Serif CJK SC,DejaVu Sans";
// The three scales follow the order of Script: Latin, Arabic, Chinese.
constexpr Typeface kPlain{kPlainFamilies, PANGO_WEIGHT_NORMAL, {1.12f, 1, 1}};
constexpr Typeface kBold{kPlainFamilies, PANGO_WEIGHT_BOLD, {1.1f, 1, 1}};
constexpr Typeface kTitle{kStrongFamilies, PANGO_WEIGHT_HEAVY, {1.04f, 1.25f, 1}, 0.08f, 0.25f};
constexpr Typeface kName{kStrongFamilies, PANGO_WEIGHT_BOLD, {1.04f, 1.25f, 1}, 0.08f, 0.25f};
/// As a quill writes.
constexpr Typeface kHand{kStrongFamilies, PANGO_WEIGHT_BOLD, {1.04f, 1.25f, 1}, 0.08f, 0.25f, PANGO_STYLE_ITALIC};
constexpr Typeface kBook{kStrongFamilies, PANGO_WEIGHT_NORMAL, {1.04f, 1.25f, 1}, 0.08f, 0.25f};

struct FontName {
    std::string_view name;
    const Typeface& typeface;
};
constexpr FontName kFonts[] = {
    {"Title", kTitle},
    {"Name", kName},
    {"Hand", kHand},
    {"Helvetica", kPlain},
    {"Helvetica-Bold", kBold},
    {"Arial", kPlain},
    {"Arial-BoldMT", kBold},
    {"Thonburi", kPlain},
    {"幼圆", kPlain},
    {"Verdana", kPlain},
    {"Verdana-Bold", kBold},
    {"AmericanTypewriter", kBook},
    {"AmericanTypewriter-Bold", kName},
    {"TimesNewRomanPSMT", kBook},
    {"TimesNewRomanPS-BoldMT", kName},
};

struct Font {
    const Typeface& typeface;
    PangoFontDescription* description;
};

// Absolute sizes don't depend on the resolution of the Pango context. They count in parts of
// PANGO_SCALE, 1024, so 20 becomes 20480.
void setSize(PangoFontDescription* description, float size) {
    pango_font_description_set_absolute_size(description, static_cast<double>(size) * PANGO_SCALE);
}

const Typeface& standInFor(std::string_view name) {
    engineWarning("Unknown font {}", name);
    return name.find("Bold") != std::string_view::npos ? kBold : kPlain;
}

Font load(std::string_view name) {
    const auto* known =
        std::find_if(std::begin(kFonts), std::end(kFonts), [name](const FontName& font) { return font.name == name; });
    const Typeface& typeface = known != std::end(kFonts) ? known->typeface : standInFor(name);
    const Font result{typeface, pango_font_description_new()};
    pango_font_description_set_family_static(result.description, typeface.families);
    pango_font_description_set_weight(result.description, typeface.weight);
    pango_font_description_set_style(result.description, typeface.style);

    // Pango quietly substitutes another font for a missing one, so one is loaded just to compare
    // its family with the start of the list. The size serves only this test; findFont() sets its
    // own.
    setSize(result.description, 24);
    PangoFont* font = pango_context_load_font(textContext(), result.description);
    PangoFontDescription* found = font != nullptr ? pango_font_describe(font) : pango_font_description_new();
    const char* family = pango_font_description_get_family(found);
    if (family == nullptr || !std::string_view(typeface.families).starts_with(family)) {
        engineWarning("The first of the fonts {} is not installed", typeface.families);
    }
    pango_font_description_free(found);
    g_clear_object(&font);
    return result;
}

const Font& getFont(std::string_view name) {
    // References into a std::map stay valid when more fonts are added, so getFont() can return
    // them.
    static std::map<std::string, Font, std::less<>> fonts;
    const auto found = fonts.find(name);
    return found != fonts.end() ? found->second : fonts.emplace(name, load(name)).first->second;
}

}  // namespace

float fontSizeInUnits(float size, float smallest) {
    constexpr float kLargestLetters = 500;
    const float units = size / stage().getContentScaleFactor();
    // With a factor of 2 and the default minimum, a size of 60 gives 30, and 30 gives 20 instead
    // of 15. This way round, the comparison also turns NaN into the smallest size.
    return units > smallest ? std::min(units, kLargestLetters) : smallest;
}

PangoPtr<PangoFontDescription> findFont(std::string_view name, float size, Script script) {
    const Font& font = getFont(name);
    PangoPtr<PangoFontDescription> result(pango_font_description_copy_static(font.description));
    // A "Title" of size 20 is set at 20.8 for Latin and at 25 for Arabic.
    setSize(result.get(), size * font.typeface.scales[static_cast<size_t>(script)]);
    return result;
}

float getRise(std::string_view name, Script script) {
    return script == Script::Arabic ? getFont(name).typeface.rise : 0;
}

float getLeading(std::string_view name, Script script) {
    return script == Script::Arabic ? getFont(name).typeface.leading : 0;
}
