#pragma once

#include <pango/pangocairo.h>

#include <memory>
#include <string>
#include <string_view>

/// Frees what Pango and Cairo hand out.
struct PangoFree {
    void operator()(PangoLayout* layout) const { g_object_unref(layout); }
    void operator()(PangoLayoutIter* iterator) const { pango_layout_iter_free(iterator); }
    void operator()(PangoAttrList* attributes) const { pango_attr_list_unref(attributes); }
    void operator()(PangoFontDescription* font) const { pango_font_description_free(font); }
    void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
    void operator()(cairo_t* context) const { cairo_destroy(context); }
};
template <class T>
using PangoPtr = std::unique_ptr<T, PangoFree>;

/// Texts are measured in units, never in pixels: no hinting of widths, no resolution of a screen.
PangoContext* textContext();

/// What can be drawn of a text from anywhere: a character cut off at the end is left out, other bad bytes show as a
/// replacement, and carriage returns go.
std::string drawableText(std::string_view text);
