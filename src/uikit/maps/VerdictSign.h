#pragma once

#include <string_view>

#include "engine/core/Color.h"
#include "engine/text/Label.h"

class Sprite;

/// One line that tells how a fight would end: a dial, and the word for it.
class VerdictSign final : public Node {
public:
    static Ref<VerdictSign> create(const TextStyle& style) { return make<VerdictSign>(style); }
    bool init(const TextStyle& style);

    /// Without a picture the word stands alone.
    void show(std::string_view word, Color color, std::string_view dial = {});

private:
    Sprite* m_pDial = nullptr;
    Label* m_pWord = nullptr;
    float m_fRoom = 0;
};
