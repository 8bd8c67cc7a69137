/*
 * Places a present and a band of text on a panel, by shares of the panel's size. Both pictures of
 * a present are found by adding _shut or _open to one name.
 */
#include "welfare/GiftBand.h"

#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"

namespace {

// Of the panel.
constexpr Rect kBand{0.03f, 0.79f, 0.94f, 0.11f};
// Of the band.
constexpr float kReachedRow = 0.8f;
constexpr float kAboutTop = 0.56f;

}  // namespace

Sprite* addPresent(Node* panel, const std::string& name, float up) {
    // It grows with the scene.
    constexpr float kPanel = 980;
    // On a panel 490 high this is 0.5, so an offset of 100 becomes 50 and the picture shrinks
    // alike.
    const float pixel = panel->getHeight() / kPanel;
    return panel->add(Sprite::create(name + "_shut.png"),
                      {.at = panel->at(0.5f, 0.5f) + Point{0, up * pixel}, .scale = pixel / BMLayout::toUnits(1)});
}

void openPresent(Sprite* present, const std::string& name, bool isOpen) {
    if (present != nullptr) present->setPicture(name + (isOpen ? "_open.png" : "_shut.png"));
}

GiftBand addGiftBand(Node* panel, std::string_view title, std::string_view about) {
    Node* band = panel->add(Node::create(), {.at = panel->at(kBand.x, kBand.y)});
    band->setContentSize({kBand.width * panel->getWidth(), kBand.height * panel->getHeight()});
    const TextStyle great{.font = "Title", .size = 36, .color = kOnCloth.caption, .maxWidth = band->getWidth()};
    Label* word = band->add(Label::create(title, great), {.at = band->at(0.5f, kReachedRow)});
    const TextStyle plain{.size = 26, .box = {band->getWidth(), 0}, .align = Align::Center};
    Label* text = band->add(Label::create(about, plain), {.at = band->at(0.5f, kAboutTop), .anchor = {0.5f, 1}});
    // The text hangs from kAboutTop, so that share of the band is its room. It shrinks from 26
    // until it fits, and stays at 20 even if that is still too high.
    for (const float size : {24.0f, 22.0f, 20.0f}) {
        if (text->getHeight() > kAboutTop * band->getHeight()) text->setFont(plain.font, size);
    }
    return {band, word};
}
