#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"

/// A plate with lines of marked-up text.
class TextPlate final : public Node {
public:
    /// Below the lines stays room for buttons, and above them for a picture: these shares of its height.
    static Ref<TextPlate> create(Size size, float foot = 0, float head = 0) {
        return make<TextPlate>(size, foot, head);
    }
    bool init(Size size, float foot, float head);

    /// The lines share the height that they have.
    void write(const std::vector<std::string>& lines);
    /// The same, with a gain at the end of each.
    void write(const std::vector<std::string>& lines, const std::vector<std::string>& gains);

private:
    Node* m_pLines = nullptr;
    float m_fFoot = 0;
    float m_fHead = 0;
};
