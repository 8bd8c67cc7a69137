/*
 * Builds rows for a page of settings: a stretched ground, an emblem, and a caption with a hint
 * under it. The row with a box is built on the plain one, and finds that row again as the parent
 * of the hint it gets back.
 */
#include "uikit/panels/SettingRow.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/panels/Frames.h"

namespace {

// Fractions of the row.
constexpr float kEmblem = 0.055f;
constexpr float kCaption = 0.11f;
constexpr float kEnd = 0.95f;

Node* addRow(Node* page, std::string_view emblem, float height, float tall = 1) {
    const Ref<NineSlice> ground = NineSlice::create("vista/setting.png");
    // Only the height is stretched, the width stays that of the picture.
    ground->setContentSize({ground->getWidth(), tall * ground->getHeight()});
    Node* row = page->add(ground, {.at = page->at(0.5f, height)});
    row->add(Sprite::create(emblem), {.at = row->at(kEmblem, 0.5f), .scale = tall});
    return row;
}

}  // namespace

Label* uiAddSettingRow(Node* page, std::string_view emblem, std::string_view caption, std::string_view hint,
                       float height, float tall) {
    Node* row = addRow(page, emblem, height, tall);
    // A row 1.5 times as tall gets letters larger by 4, and one below 1 doesn't get smaller ones.
    const float larger = 8 * (std::max(tall, 1.0f) - 1);
    const auto write = [row](std::string_view text, float size, Color color, float y) {
        const TextStyle style{.size = size, .color = color, .maxWidth = (kEnd - 0.06f - kCaption) * row->getWidth()};
        return row->add(Label::create(text, style), {.at = row->at(kCaption, y), .anchor = {0, 0.5f}});
    };
    // Alone, the caption is larger and stands in the middle. With a hint it moves up to make room.
    write(caption, (hint.empty() ? 30 : 28) + larger, kOnPanel.value, hint.empty() ? 0.5f : 0.68f);
    // The label is made even for an empty hint, because callers get it back and reach the row
    // through it.
    return write(hint, 23 + larger, kOnPanel.caption, 0.28f);
}

Sprite* uiAddSetting(Node* page, std::string_view emblem, std::string_view caption, float height,
                     const MenuItem::Call& act, std::string_view hint, float tall) {
    Node* row = uiAddSettingRow(page, emblem, caption, hint, height, tall)->getParent();
    MenuItem* box = uiAddButton(row, makeButton({.normal = "SecondUIBtn/duoxuananniun02.png"}, act), kEnd, 0.5f);
    return box->add(Sprite::create("SecondUIBtn/duoxuananniun01.png"), {.at = box->at(0.5f, 0.5f), .z = 1});
}
