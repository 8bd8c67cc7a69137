/*
 * Builds the tests by which the robot picks nodes, each with a description that ends up in its
 * messages when nothing fits.
 */
#include "robot/Sight.h"

#include <fmt/ranges.h>

#include "engine/render/Pictures.h"
#include "robot/NodeText.h"

namespace {

// Starts at the parent: a node doesn't lie inside itself.
bool liesInside(const Node& node, const std::function<bool(const Node&)>& fits) {
    for (const Node* outer = node.getParent(); outer != nullptr; outer = outer->getParent()) {
        if (fits(*outer)) return true;
    }
    return false;
}

}  // namespace

// An empty text fits nothing; otherwise it would fit every node that shows no text.
Sight::Sight(const std::string& text)
    : Sight("\"" + text + "\"", [text](const Node& node) { return !text.empty() && textOf(node) == text; }) {}

Sight Sight::in(const Sight& other) const {
    return {m_oStrDescription + " in " + other.m_oStrDescription,
            [*this, other](const Node& node) { return fits(node) && liesInside(node, other.m_oFits); }};
}

Sight containing(const std::string& part) {
    return {"a text with \"" + part + "\"",
            [part](const Node& node) { return textOf(node).find(part) != std::string::npos; }};
}

Sight picture(const std::string& name) {
    return {"the picture " + name, [name](const Node& node) { return pictureOf(node) == name; }};
}

// The path runs from outside to inside and must not be empty. {1, 2, 3} becomes tag 3 in tag 2 in
// tag 1, with other nodes allowed between them.
Sight tagged(std::vector<int> path) {
    const auto last = path.back();
    const Sight here(fmt::format("tag {}", last), [last](const Node& node) { return node.getTag() == last; });
    path.pop_back();
    return path.empty() ? here : here.in(tagged(std::move(path)));
}
