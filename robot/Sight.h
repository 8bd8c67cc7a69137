#pragma once

#include <functional>
#include <string>
#include <vector>

class Node;

/// What to look for on the screen. A text alone means a text that reads so.
class Sight {
public:
    Sight(const char* text) : Sight(std::string(text)) {}
    Sight(const std::string& text);
    Sight(std::string description, std::function<bool(const Node&)> fits)
        : m_oStrDescription(std::move(description)), m_oFits(std::move(fits)) {}

    bool fits(const Node& node) const { return m_oFits(node); }
    const std::string& getDescription() const { return m_oStrDescription; }
    /// The same, but only inside a node that fits the other one.
    Sight in(const Sight& other) const;

private:
    std::string m_oStrDescription;
    std::function<bool(const Node&)> m_oFits;
};

/// A text with this part in it.
Sight containing(const std::string& part);
/// What shows the picture of this name.
Sight picture(const std::string& name);
/// The node at the end of a path of tags: each one lies, however deep, inside the one before.
Sight tagged(std::vector<int> path);
/// A node of this class.
template <class T>
Sight a(const std::string& description = "a node of the class") {
    return {description, [](const Node& node) { return dynamic_cast<const T*>(&node) != nullptr; }};
}
