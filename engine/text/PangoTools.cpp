/*
 * Holds the Pango context that texts are laid out with and makes text from elsewhere fit for
 * Pango. The context is built on the first call of textContext and then shared, so a change to it
 * reaches whatever else is laid out with it.
 */
#include "engine/text/PangoTools.h"

namespace {

PangoContext* createContext() {
    PangoFontMap* fonts = pango_cairo_font_map_new();
    PangoContext* context = pango_font_map_create_context(fonts);
    // The context keeps its own reference to the font map, so this one can go.
    g_object_unref(fonts);
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_SLIGHT);
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    pango_cairo_context_set_font_options(context, options);
    cairo_font_options_destroy(options);
    pango_context_set_round_glyph_positions(context, FALSE);
    pango_context_set_base_dir(context, PANGO_DIRECTION_LTR);
    pango_context_set_language(context, pango_language_from_string("en"));
    return context;
}

bool isCutCharacter(const char* bytes, size_t length) {
    return g_utf8_get_char_validated(bytes, static_cast<gssize>(length)) == static_cast<gunichar>(-2);
}

}  // namespace

PangoContext* textContext() {
    static PangoContext* context = createContext();
    return context;
}

std::string drawableText(std::string_view text) {
    std::string result(text);
    std::erase(result, '\r');
    const char* bad = nullptr;
    if (g_utf8_validate(result.data(), static_cast<gssize>(result.size()), &bad) != 0) return result;
    const auto good = static_cast<size_t>(bad - result.data());
    // Where only the end of the last character is missing, the rest stays as it is: "a" followed
    // by two bytes of a three-byte character gives "a". With nothing good before the cut, the
    // repair below takes over.
    if (good > 0 && isCutCharacter(bad, result.size() - good)) return result.substr(0, good);
    const std::unique_ptr<char, decltype(&g_free)> repaired(
        g_utf8_make_valid(result.data(), static_cast<gssize>(result.size())), &g_free);
    return repaired.get();
}
