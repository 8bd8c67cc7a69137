/*
 * Reads the frames of a sheet out of a property list, in which the value of a key is the element
 * after it. SheetFile::parse walks the keys under "frames" and lets readFrame turn the entries
 * into pixels; a broken one is logged and left out while the others go on. Two spellings of the
 * keys are understood, which is why valueOf takes several names.
 */
#include "engine/render/SheetFile.h"

#include <charconv>
#include <pugixml.hpp>

#include "engine/core/Log.h"

namespace {

/// What follows the key in a dictionary.
pugi::xml_node valueOf(const pugi::xml_node& dictionary, std::initializer_list<const char*> keys) {
    // The key asked for first wins, wherever it stands in the dictionary.
    for (const char* key : keys) {
        for (const pugi::xml_node& child : dictionary.children("key")) {
            if (std::string_view(child.text().get()) == key) return child.next_sibling();
        }
    }
    return {};
}

/// The numbers of a text such as "{{2,2},{30,40}}", whatever the country that the machine is set to.
std::vector<float> numbersOf(const pugi::xml_node& node) {
    const std::string_view text = node.text().get();
    std::vector<float> numbers;
    const char* end = text.data() + text.size();
    for (const char* at = text.data(); at < end;) {
        float number = 0;
        const auto [next, error] = std::from_chars(at, end, number);
        if (error == std::errc()) numbers.push_back(number);
        // Where no number begins, it goes on by one character: braces and commas fall away, and
        // "{{2,2},{30,40}}" gives 2, 2, 30 and 40.
        at = error == std::errc() ? next : at + 1;
    }
    return numbers;
}

bool readFrame(const pugi::xml_node& entry, SpriteFrame::Packed& packed) {
    const auto place = numbersOf(valueOf(entry, {"frame", "textureRect"}));
    if (place.size() != 4 || place[2] <= 0 || place[3] <= 0) return false;
    const Size size{place[2], place[3]};
    const auto source = numbersOf(valueOf(entry, {"sourceSize", "spriteSourceSize"}));
    const auto offset = numbersOf(valueOf(entry, {"offset", "spriteOffset"}));
    // The value is an element called true or false, not a text.
    const std::string_view rotated = valueOf(entry, {"rotated", "textureRotated"}).name();

    packed.rotated = rotated == "true";
    // What is 30 by 40 upright takes 40 by 30 in the sheet when it is turned.
    packed.texels = {place[0], place[1], packed.rotated ? size.height : size.width,
                     packed.rotated ? size.width : size.height};
    packed.source = source.size() == 2 ? Size{source[0], source[1]} : size;
    // The offset is that of the trimmed picture's middle.
    const Point middle = offset.size() == 2 ? Point{offset[0], offset[1]} : Point{0, 0};
    // With a source 100 wide, a size of 60 and an offset of 5 it begins at (100 - 60) / 2 + 5 =
    // 25.
    packed.trimmed = {(packed.source.width - size.width) / 2 + middle.x,
                      (packed.source.height - size.height) / 2 + middle.y, size.width, size.height};
    return true;
}

}  // namespace

std::vector<SheetFile::Frame> SheetFile::parse(std::string_view text, std::string_view name) {
    pugi::xml_document document;
    const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
    std::vector<Frame> frames;
    for (const pugi::xml_node& key : valueOf(document.child("plist").child("dict"), {"frames"}).children("key")) {
        Frame frame{key.text().get(), {}};
        if (readFrame(key.next_sibling(), frame.packed)) {
            frames.push_back(std::move(frame));
        } else {
            engineWarning("The sheet {} has a broken frame {}", name, frame.name);
        }
    }
    if (frames.empty()) engineWarning("{} lists no frames: {}", name, result.description());
    return frames;
}
