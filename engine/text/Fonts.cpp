#include "engine/text/Fonts.h"

#include <algorithm>
#include <map>
#include <string>

#include "engine/core/Log.h"
#include "engine/scene/Stage.h"
#include "engine/text/PangoTools.h"

namespace {

struct FontName {
    std::string_view name;
    const char* family;
    bool isBold;
};

constexpr const char* kSans = "Liberation Sans";
constexpr FontName kFonts[] = {
    {"Helvetica", kSans, false},
    {"Helvetica-Bold", kSans, true},
    {"Arial", kSans, false},
    {"Arial-BoldMT", kSans, true},
    {"Thonburi", kSans, false},
    {"幼圆", kSans, false},
    {"Verdana", kSans, false},
    {"Verdana-Bold", kSans, true},
    {"AmericanTypewriter", "DejaVu Serif", false},
    {"AmericanTypewriter-Bold", "DejaVu Serif", true},
    {"TimesNewRomanPSMT", "Liberation Serif", false},
    {"TimesNewRomanPS-BoldMT", "Liberation Serif", true},
};
/// What the fonts above lack: Arabic and symbols, then Chinese.
constexpr const char* kFallbacks = ",DejaVu Sans,Droid Sans Fallback";
/// What Helvetica leaves free between two lines of size 1.
constexpr float kLineGap = 0.033f;

Font load(const FontName& wanted) {
    PangoFontDescription* description = pango_font_description_new();
    pango_font_description_set_family(description, (std::string(wanted.family) + kFallbacks).c_str());
    pango_font_description_set_weight(description, wanted.isBold ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_NORMAL);
    constexpr int kMeasuredAt = 1000;
    pango_font_description_set_absolute_size(description, kMeasuredAt * PANGO_SCALE);

    Font result{description, 0.9f, 0.21f};
    PangoFont* font = pango_context_load_font(textContext(), description);
    if (font == nullptr) {
        engineWarning("No font for {}", wanted.name);
        return result;
    }
    PangoFontDescription* found = pango_font_describe(font);
    if (std::string_view(pango_font_description_get_family(found)) != wanted.family) {
        engineWarning("The font {} is not installed: {} stands in", wanted.family,
                      pango_font_description_get_family(found));
    }
    pango_font_description_free(found);

    PangoRectangle line;
    pango_font_get_glyph_extents(font, PANGO_GLYPH_EMPTY, nullptr, &line);
    g_object_unref(font);
    result.ascent = fromPango(-line.y) / kMeasuredAt + kLineGap / 2;
    result.descent = fromPango(line.y + line.height) / kMeasuredAt + kLineGap / 2;
    return result;
}

FontName standInFor(std::string_view name) {
    engineWarning("Unknown font {}", name);
    return {name, kSans, name.find("Bold") != std::string_view::npos};
}

}  // namespace

float fontSizeInUnits(float size) {
    return size / stage().getContentScaleFactor();
}

float usableFontSize(float size) {
    return size > 1 ? std::min(size, 500.0f) : 1;
}

const Font& findFont(std::string_view name) {
    static std::map<std::string, Font, std::less<>> fonts;
    const auto known = fonts.find(name);
    if (known != fonts.end()) return known->second;
    const auto* found =
        std::find_if(std::begin(kFonts), std::end(kFonts), [name](const FontName& font) { return font.name == name; });
    return fonts.emplace(name, load(found != std::end(kFonts) ? *found : standInFor(name))).first->second;
}
