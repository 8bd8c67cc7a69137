#include "uikit/panels/Crest.h"

#include "base/Format.h"
#include "engine/render/Sprite.h"

std::string getCrest(std::string_view alliance) {
    constexpr unsigned kCrests = 35;
    unsigned number = 0;
    for (const char letter : alliance) number = (31 * number + static_cast<unsigned char>(letter)) % kCrests;
    return formatStr("alliance/crest_%d.png", static_cast<int>(number));
}

void uiAddCrest(Node* row, std::string_view alliance, float x) {
    constexpr float kHigh = 0.8f;
    if (const Ref<Sprite> crest = Sprite::create(getCrest(alliance)))
        row->add(crest, {.at = row->at(x, 0.5f), .scale = kHigh * row->getHeight() / crest->getHeight()});
}
