/*
 * Turns a scene node into words by trying casts to the engine classes that show a text or a
 * picture; other nodes yield an empty string. describe joins these answers with class and tag for
 * the robot's messages. contentsOf gives one step down the tree, which the robot repeats to search
 * the whole scene.
 */
#include "robot/NodeText.h"

#include <cxxabi.h>
#include <fmt/format.h>

#include <cstdlib>
#include <memory>
#include <typeindex>
#include <unordered_map>

#include "engine/controls/MenuItem.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "engine/text/RichText.h"
#include "engine/views/ImageWidget.h"
#include "engine/visuals/NineSlice.h"
#include "engine/visuals/ProgressBar.h"

namespace {

// The frame still belongs to the node. Null also when one of these three has no frame.
const SpriteFrame* frameOf(const Node& node) {
    if (const auto* sprite = dynamic_cast<const Sprite*>(&node)) return sprite->getFrame().get();
    if (const auto* slice = dynamic_cast<const NineSlice*>(&node)) return slice->getFrame().get();
    if (const auto* bar = dynamic_cast<const ProgressBar*>(&node)) return bar->getFrame().get();
    return nullptr;
}

/// A button's picture for another state than the normal one, which stands for all of them.
bool isOtherLook(const Composite& owner, const Node& part) {
    if (const auto* item = dynamic_cast<const MenuItem*>(&owner)) return &part != item->getNormal();
    const auto* image = dynamic_cast<const ImageWidget*>(&owner);
    // Only nine-slices are compared with the widget's picture; its other parts are kept.
    return image != nullptr && dynamic_cast<const NineSlice*>(&part) != nullptr && frameOf(part) != image->getPicture();
}

std::string demangle(const char* type) {
    int status = 0;
    // The demangled name comes from malloc, so free has to release it. If demangling fails, the
    // raw name serves.
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type, nullptr, nullptr, &status), std::free);
    return status == 0 ? name.get() : type;
}

}  // namespace

std::string textOf(const Node& node) {
    if (const auto* label = dynamic_cast<const Label*>(&node)) return withoutMarks(label->getText());
    if (const auto* text = dynamic_cast<const RichText*>(&node)) return withoutMarks(text->getText());
    return {};
}

std::string pictureOf(const Node& node) {
    const SpriteFrame* frame = frameOf(node);
    return frame != nullptr ? pictures().nameOf(*frame) : std::string();
}

const std::string& classOf(const Node& node) {
    // Each node on the screen is asked again and again.
    static auto* names = new std::unordered_map<std::type_index, std::string>;
    // The map is never destroyed, and its entries stay where they are when it grows, so the
    // returned reference remains valid.
    std::string& name = (*names)[typeid(node)];
    if (name.empty()) name = demangle(typeid(node).name());
    return name;
}

// A label that shows OK and has the tag 3 becomes "OK" (Label 3); without text or picture it is
// just Label 3.
std::string describe(const Node& node) {
    std::string shown = textOf(node);
    shown = shown.empty() ? pictureOf(node) : "\"" + shown + "\"";
    std::string name = classOf(node);
    if (node.getTag() != Node::kNoTag) name += fmt::format(" {}", node.getTag());
    return shown.empty() ? name : shown + " (" + name + ")";
}

std::vector<Node*> contentsOf(const Node& node) {
    std::vector<Node*> contents;
    if (const auto* composite = dynamic_cast<const Composite*>(&node)) {
        for (const Ref<Node>& part : composite->getParts()) {
            if (!isOtherLook(*composite, *part)) contents.push_back(part);
        }
    }
    // Children follow the parts, since callers take what comes later to be further in front.
    contents.insert(contents.end(), node.getChildren().begin(), node.getChildren().end());
    return contents;
}
