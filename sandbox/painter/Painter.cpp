#include "sandbox/painter/Painter.h"

#include <algorithm>
#include <charconv>
#include <string>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/PictureTable.h"

namespace {

using namespace std::literals;

bool isDigit(char letter) {
    return letter >= '0' && letter <= '9';
}

int lastNumber(std::string_view name) {
    while (!name.empty() && !isDigit(name.back())) name.remove_suffix(1);
    const auto start = std::find_if_not(name.rbegin(), name.rend(), isDigit).base();
    int number = 0;
    std::from_chars(std::to_address(start), name.data() + name.size(), number);
    return number;
}

surface::Press pressOf(std::string_view name, std::string_view pattern) {
    const char last = "*?]"sv.find(pattern.back()) != std::string_view::npos && !name.empty() ? name.back() : 'n';
    return last == 'p' ? surface::Press::Down : last == 'd' ? surface::Press::Off : surface::Press::Up;
}

}  // namespace

Bitmap Painter::paint(std::string_view name) {
    std::string_view stem = withoutEnding(name);
    stem.remove_prefix(stem.rfind('/') + 1);
    const PictureRow& row = rowOf(name);
    Brush brush(row.width, row.height);
    row.kind(brush, {row, lastNumber(stem), pressOf(stem, row.pattern)});
    return brush.take();
}

bool Painter::hasFrame(std::string_view name) {
    return isKnown(name);
}
