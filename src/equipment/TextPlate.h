#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"

/// A plate with lines of marked-up text.
class TextPlate final : public Node {
public:
    static Ref<TextPlate> create(Size size) { return make<TextPlate>(size); }
    bool init(Size size);

    /// The lines share its height.
    void write(const std::vector<std::string>& lines);

private:
    Node* m_pLines = nullptr;
};
