/*
 * Turns a JSON file into a tree of widgets. Layouts parses a file and keeps the result by name;
 * LayoutReader walks the parsed values, makes each widget by its type or reads it from another
 * file, lets place apply the common settings, and then adds the children. Errors stay local: a
 * wrong value falls back on a default, an unknown type gives a panel, and a child that can't be
 * built is left out.
 */
#include "engine/views/LayoutFile.h"

#include <json/json.h>

#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/io/Json.h"
#include "engine/scene/Stage.h"
#include "engine/views/ButtonWidget.h"
#include "engine/views/LabelWidget.h"
#include "engine/views/ScrollWidget.h"

namespace {

// A value of another kind than expected counts as not given.

float readNumber(const Json::Value& value, float fallback) {
    // Farther out is nothing that could be seen, or computed with.
    constexpr float kFarthest = 100'000;
    // So 250000 becomes 100000, while a text or a missing value gives the fallback.
    return value.isNumeric() ? std::clamp(value.asFloat(), -kFarthest, kFarthest) : fallback;
}

float readNumber(const Json::Value& widget, const char* key, float fallback) {
    return readNumber(widget[key], fallback);
}

std::string readText(const Json::Value& widget, const char* key) {
    return widget[key].isString() ? widget[key].asString() : std::string();
}

bool readFlag(const Json::Value& widget, const char* key, bool fallback) {
    return widget[key].isBool() ? widget[key].asBool() : fallback;
}

bool hasPair(const Json::Value& widget, const char* key) {
    return widget[key].isArray() && widget[key].size() == 2;
}

Point readPair(const Json::Value& widget, const char* key) {
    // Without a proper pair the result is (0, 0). Callers that must tell this from a given (0, 0)
    // ask hasPair first, as place does.
    if (!hasPair(widget, key)) return {};
    return {readNumber(widget[key][0], 0), readNumber(widget[key][1], 0)};
}

Size readSize(const Json::Value& widget, const char* key) {
    const Point pair = readPair(widget, key);
    return {pair.x, pair.y};
}

uint8_t readShade(const Json::Value& shade) {
    // Clamped before the cast, because a float outside the range of uint8_t has no defined result:
    // 300 becomes 255, -5 becomes 0, and 12.9 is cut to 12.
    return static_cast<uint8_t>(std::clamp(readNumber(shade, 255), 0.0f, 255.0f));
}

Color readColor(const Json::Value& widget, Color fallback) {
    const Json::Value& color = widget["color"];
    // A list of the wrong length drops the whole colour, but a single shade of the wrong kind only
    // counts as 255.
    if (!color.isArray() || color.size() != 3) return fallback;
    return {readShade(color[0]), readShade(color[1]), readShade(color[2])};
}

Direction readDirection(const Json::Value& widget) {
    return readText(widget, "direction") == "horizontal" ? Direction::Horizontal : Direction::Vertical;
}

TextStyle readStyle(const Json::Value& widget) {
    TextStyle style;
    const std::string font = readText(widget, "font");
    if (!font.empty()) style.font = font;
    // A layout counts in units throughout.
    style.size = readNumber(widget, "fontSize", style.size) * stage().getContentScaleFactor();
    style.color = readColor(widget, style.color);
    const std::string align = readText(widget, "align");
    if (align == "left") style.align = Align::Left;
    if (align == "right") style.align = Align::Right;
    style.maxWidth = readNumber(widget, "maxWidth", 0);
    const std::string alignY = readText(widget, "alignY");
    style.alignY = alignY == "top" ? AlignY::Top : (alignY == "bottom" ? AlignY::Bottom : AlignY::Center);
    return style;
}

Ref<Widget> makePanel(const Json::Value& /*value*/) {
    return Widget::create();
}

Ref<Widget> makeImage(const Json::Value& value) {
    auto image = ImageWidget::create();
    // Set before the frame is loaded, so that the picture is built once with the right insets. A
    // "picture" is loaded later, in place.
    image->setNineSlice(readFlag(value, "nineSlice", false));
    if (value.isMember("frame")) image->loadFrame(readText(value, "frame"));
    image->setColor(readColor(value, kWhite));
    return image;
}

Ref<Widget> makeLabel(const Json::Value& value) {
    auto label = LabelWidget::create();
    label->setStyle(readStyle(value));
    label->setText(readText(value, "text"));
    return label;
}

Ref<Widget> makeButton(const Json::Value& value) {
    auto button = ButtonWidget::create();
    button->setNineSlice(readFlag(value, "nineSlice", false));
    const std::string pressed = readText(value, "pressed");
    const std::string dull = readText(value, "dull");
    if (value.isMember("picture")) button->loadFiles(readText(value, "picture"), pressed, dull);
    // When both keys are given the frame comes last and wins, and the pressed and dull names are
    // then looked up as frames too.
    if (value.isMember("frame")) button->loadFrames(readText(value, "frame"), pressed, dull);
    button->setTitleStyle(readStyle(value));
    button->setTitle(readText(value, "title"));
    return button;
}

Ref<Widget> makeScroll(const Json::Value& value) {
    auto scroll = ScrollWidget::create();
    scroll->getScroller().setDirection(readDirection(value));
    scroll->getScroller().setBouncing(readFlag(value, "bounces", true));
    // Without a "content" pair the content is as large as the view, so there is nothing to scroll.
    scroll->getContent()->setContentSize(readSize(value, hasPair(value, "content") ? "content" : "size"));
    return scroll;
}

Ref<Widget> makeList(const Json::Value& value) {
    auto list = ScrollWidget::create();
    list->getScroller().setBouncing(readFlag(value, "bounces", true));
    list->setGap(readNumber(value, "gap", 0));
    list->setList(true, readDirection(value));
    return list;
}

struct Type {
    const char* name;
    Ref<Widget> (*make)(const Json::Value& value);
};

constexpr Type kTypes[] = {
    {"panel", makePanel},   {"image", makeImage},   {"label", makeLabel},
    {"button", makeButton}, {"scroll", makeScroll}, {"list", makeList},
};

/// A panel where the type is unknown, so that what lies in it is there.
Ref<Widget> makeOfType(const Json::Value& value) {
    const std::string name = readText(value, "type");
    // A missing type reads as an empty name, matches no entry and ends in the warning too.
    for (const Type& type : kTypes) {
        if (name == type.name) return type.make(value);
    }
    engineWarning("A layout has a widget of the unknown type \"{}\"", name);
    return makePanel(value);
}

/// What isn't given stays as it is.
void place(Widget& widget, const Json::Value& value) {
    if (value.isMember("name")) widget.setName(readText(value, "name"));
    if (value["tag"].isInt()) widget.setTag(value["tag"].asInt());
    if (hasPair(value, "at")) widget.setPosition(readPair(value, "at"));
    if (hasPair(value, "size")) widget.setContentSize(readSize(value, "size"));
    if (hasPair(value, "anchor")) widget.setAnchor(readPair(value, "anchor"));
    // A pair scales each axis by itself, [2, 1] doubling only the width; a single number scales
    // both. Anything else under this key counts as 1.
    if (hasPair(value, "scale")) {
        const Point scale = readPair(value, "scale");
        widget.setScale(scale.x, scale.y);
    } else if (value.isMember("scale")) {
        widget.setScale(readNumber(value, "scale", 1));
    }
    // The fallback is the widget's present state, so a widget taken in with "from" keeps what its
    // own file said.
    widget.setVisible(readFlag(value, "visible", widget.isVisible()));
    widget.setTouchEnabled(readFlag(value, "touch", widget.isTouchEnabled()));
    // A ButtonWidget is an ImageWidget too, so it has to be tested first. Its pictures are read in
    // makeButton, together.
    if (auto* button = dynamic_cast<ButtonWidget*>(&widget)) {
        button->setBright(readFlag(value, "bright", button->isBright()));
    } else if (auto* image = dynamic_cast<ImageWidget*>(&widget)) {
        // Comes after the size: once that was given, the picture fills it instead of bringing its
        // own.
        if (value.isMember("picture")) image->loadFile(readText(value, "picture"));
    }
}

/// What the files say. Each is read once, as long as its name means the same file.
class Layouts {
public:
    /// Null, with a log line, when there is none or it is broken.
    const Json::Value* find(const std::string& file) {
        if (std::exchange(m_iEdition, files().getEdition()) != m_iEdition) m_mapRead.clear();
        const auto read = m_mapRead.find(file);
        if (read != m_mapRead.end()) return &read->second;
        const std::optional<std::string> bytes = files().read(file);
        if (!bytes) {
            engineWarning("There is no layout {}", file);
            return nullptr;
        }
        std::string error;
        Json::Value layout = parseJson(*bytes, &error);
        // Valid JSON with a list or a plain value at the top counts as broken too, since the
        // readers look up keys.
        if (!layout.isObject()) {
            engineWarning("The layout {} is broken: {}", file, error);
            return nullptr;
        }
        return &m_mapRead.emplace(file, std::move(layout)).first->second;
    }

private:
    // Pointers into a std::map outlast later insertions, so a layout can be walked while those it
    // takes in are being added. They end when the map is cleared. Missing and broken files aren't
    // kept, so they are tried and logged again each time.
    std::map<std::string, Json::Value> m_mapRead;
    int m_iEdition = 0;
};

const Json::Value* findLayout(const std::string& file) {
    static auto* layouts = new Layouts;
    return layouts->find(file);
}

/// Builds what a file describes, and what it takes from other files.
class LayoutReader {
public:
    Ref<Widget> read(const std::string& file) {
        // Only files still being read are in the list: a that takes in b that takes in a stops
        // here, while two children of one layout may both take in the same file.
        if (std::ranges::find(m_vecOpen, file) != m_vecOpen.end()) {
            engineWarning("The layout {} takes in itself", file);
            return nullptr;
        }
        const Json::Value* layout = findLayout(file);
        if (layout == nullptr) return nullptr;
        m_vecOpen.push_back(file);
        Ref<Widget> root = build(*layout);
        m_vecOpen.pop_back();
        return root;
    }

private:
    Ref<Widget> build(const Json::Value& value) {
        // The keyed readers need an object, so a child of another kind is turned away before they
        // see it.
        if (!value.isObject()) return nullptr;
        const Ref<Widget> widget = value.isMember("from") ? read(readText(value, "from")) : makeOfType(value);
        if (widget == nullptr) return nullptr;
        // Runs after the inner file has been built, so what stands beside "from" overrides it: a
        // tag of 1 there and 2 here gives 2.
        place(*widget, value);
        const Json::Value& children = value["children"];
        if (!children.isArray()) return widget;
        for (const Json::Value& child : children) {
            // A null child is skipped, and its siblings are still built.
            if (const Ref<Widget> built = build(child)) widget->getContent()->add(built);
        }
        return widget;
    }

    /// The files that are being read, each taken in by the one before it.
    std::vector<std::string> m_vecOpen;
};

}  // namespace

Ref<Widget> loadLayout(std::string_view file) {
    // A fresh reader starts with no open files; the parsed layouts are shared between calls.
    return LayoutReader().read(std::string(file));
}
