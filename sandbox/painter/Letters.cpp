/*
 * Turns a text into the outline of its letters and keeps the result for as long as the program
 * runs. lettersOf looks in a map under a lock and calls findLetters for a text it has not met;
 * that lays the text out with Pango and has Cairo turn the layout into a path.
 */
#include "sandbox/painter/Letters.h"

#include <map>
#include <mutex>

#include "engine/text/PangoTools.h"

namespace {

Letters findLetters(const std::string& text) {
    static PangoContext* context = pango_font_map_create_context(pango_cairo_font_map_new());
    const PangoPtr<PangoLayout> layout(pango_layout_new(context));
    const PangoPtr<PangoFontDescription> font(pango_font_description_from_string("Vollkorn Heavy"));
    pango_font_description_set_absolute_size(font.get(), kLetterHeight * PANGO_SCALE);
    pango_layout_set_font_description(layout.get(), font.get());
    // Digits as high as capitals.
    const PangoPtr<PangoAttrList> attributes(pango_attr_list_new());
    pango_attr_list_insert(attributes.get(), pango_attr_font_features_new("lnum"));
    pango_layout_set_attributes(layout.get(), attributes.get());
    pango_layout_set_text(layout.get(), text.data(), static_cast<int>(text.size()));
    PangoRectangle size;
    // The ink rectangle is asked for, not the logical one, so `place` fits the drawn shapes
    // tightly.
    pango_layout_get_extents(layout.get(), &size, nullptr);
    const auto units = [](int value) { return static_cast<float>(pango_units_to_double(value)); };
    // Only a path is wanted, so one pixel is surface enough.
    const PangoPtr<cairo_surface_t> surface(cairo_image_surface_create(CAIRO_FORMAT_A8, 1, 1));
    const PangoPtr<cairo_t> pen(cairo_create(surface.get()));
    pango_cairo_layout_path(pen.get(), layout.get());
    return {cairo_copy_path(pen.get()), {units(size.x), units(size.y), units(size.width), units(size.height)}};
}

}  // namespace

const Letters& lettersOf(const std::string& text) {
    static std::mutex lock;
    static auto* known = new std::map<std::string, Letters>;
    const std::lock_guard guard(lock);
    const auto found = known->find(text);
    // Nodes of a map stay put when others are added, so the reference still holds after the lock
    // is released.
    return found != known->end() ? found->second : known->emplace(text, findLetters(text)).first->second;
}
