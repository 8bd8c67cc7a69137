#include "uikit/outcomes/CasualtyRow.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"

namespace {

struct Share {
    std::string picture;
    int count;
    Text words;
    Color color;
};

// In the pixels of pictures.
constexpr float kFace = 72;
constexpr float kGap = 10;

/// The face, and beside it the number above its words.
Ref<Node> createShare(const Share& share, float width) {
    Ref<Node> group = Node::create();
    group->setPassesOpacity(true);
    const float face = BMLayout::toUnits(kFace);
    const float room = width - face - BMLayout::toUnits(2 * kGap);
    const Ref<Label> count = Label::create(std::to_string(share.count),
                                           {.font = "Title", .size = 42, .color = share.color, .maxWidth = room});
    const Ref<Label> words =
        Label::create(TranslateUI(share.words), {.size = 25, .color = kOnBoard.value, .maxWidth = room});
    const float texts = std::max(count->getWidth(), words->getWidth());
    const float whole = face + BMLayout::toUnits(kGap) + texts;
    group->add(Sprite::create(share.picture), {.at = {(face - whole) / 2, 0}, .width = face});
    const float middle = (whole - texts) / 2;
    group->add(count, {.at = {middle, 0.2f * face}});
    group->add(words, {.at = {middle, -0.3f * face}});
    return group;
}

}  // namespace

Ref<Node> createCasualtyRow(const Casualties& men, int soldier, float width) {
    std::vector<Share> shares{
        {formatStr("victory/home_%d.png", soldier), men.home, Text::ComeHome, kOnBoard.good},
        {formatStr("victory/wounded_%d.png", soldier), men.wounded, Text::AreWounded, kOnBoard.rare[2]},
        {"victory/fallen.png", men.fallen, Text::HaveFallen, kOnBoard.value}};
    std::erase_if(shares, [](const Share& share) { return share.count <= 0; });
    Ref<Node> row = Node::create();
    row->setPassesOpacity(true);
    const float step = width / static_cast<float>(std::max<size_t>(shares.size(), 2));
    float x = -step * (static_cast<float>(shares.size()) - 1) / 2;
    for (const Share& share : shares) {
        row->add(createShare(share, step), {.at = {x, 0}});
        x += step;
    }
    return row;
}
