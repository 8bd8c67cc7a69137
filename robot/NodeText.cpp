#include "robot/NodeText.h"

#include <cxxabi.h>
#include <fmt/format.h>

#include <cstdlib>
#include <memory>

#include "engine/controls/MenuItem.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "engine/visuals/NineSlice.h"
#include "engine/visuals/ProgressBar.h"

namespace {

const SpriteFrame* frameOf(const Node& node) {
    if (const auto* sprite = dynamic_cast<const Sprite*>(&node)) return sprite->getFrame().get();
    if (const auto* slice = dynamic_cast<const NineSlice*>(&node)) return slice->getFrame().get();
    if (const auto* bar = dynamic_cast<const ProgressBar*>(&node)) return bar->getFrame().get();
    return nullptr;
}

}  // namespace

std::string textOf(const Node& node) {
    if (const auto* label = dynamic_cast<const Label*>(&node)) return label->getText();
    if (const auto* text = dynamic_cast<const RichText*>(&node)) return text->getText();
    return {};
}

std::string pictureOf(const Node& node) {
    const SpriteFrame* frame = frameOf(node);
    return frame != nullptr ? pictures().nameOf(*frame) : std::string();
}

std::string classOf(const Node& node) {
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> name(
        abi::__cxa_demangle(typeid(node).name(), nullptr, nullptr, &status), std::free);
    return status == 0 ? name.get() : typeid(node).name();
}

std::string describe(const Node& node) {
    std::string shown = textOf(node);
    shown = shown.empty() ? pictureOf(node) : "\"" + shown + "\"";
    std::string name = classOf(node);
    if (node.getTag() != Node::kNoTag) name += fmt::format(" {}", node.getTag());
    return shown.empty() ? name : shown + " (" + name + ")";
}

std::vector<Node*> contentsOf(const Node& node) {
    std::vector<Node*> contents;
    if (const auto* item = dynamic_cast<const MenuItem*>(&node)) {
        // Its other looks show the same thing in another state.
        contents.push_back(item->getNormal());
    } else if (const auto* composite = dynamic_cast<const Composite*>(&node)) {
        contents.assign(composite->getParts().begin(), composite->getParts().end());
    }
    contents.insert(contents.end(), node.getChildren().begin(), node.getChildren().end());
    return contents;
}
