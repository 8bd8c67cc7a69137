#include "welfare/GiftBand.h"

#include "uikit/TextLook.h"

namespace {

// Of the panel.
constexpr Rect kBand{0.022f, 0.805f, 0.956f, 0.09f};

}  // namespace

GiftBand addGiftBand(Node* panel, std::string_view title, std::string_view about) {
    Node* band = panel->add(Node::create(), {.at = panel->at(kBand.x, kBand.y)});
    band->setContentSize({kBand.width * panel->getWidth(), kBand.height * panel->getHeight()});
    const TextStyle great{.font = "Title", .size = 36, .color = kOnCloth.caption, .maxWidth = 0.42f * band->getWidth()};
    Label* word = band->add(Label::create(title, great), {.at = band->at(0.03f, 0.5f), .anchor = {0, 0.5f}});
    const TextStyle plain{.size = 26, .box = {0.5f * band->getWidth(), 0}, .align = Align::Left};
    Label* text = band->add(Label::create(about, plain), {.at = band->at(GiftBand::kHalf, 0.94f), .anchor = {0, 1}});
    for (const float size : {24.0f, 22.0f, 20.0f}) {
        if (text->getHeight() > 0.9f * band->getHeight()) text->setFont(plain.font, size);
    }
    return {band, word};
}
