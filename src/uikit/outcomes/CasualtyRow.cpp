#include "uikit/outcomes/CasualtyRow.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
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
constexpr float kStrip = 58;
constexpr float kFace = 50;
constexpr float kGap = 8;
/// Of the strip's width, for all that is told on it.
constexpr float kFullest = 0.92f;

/// The face, the number and its words, one beside the other.
Ref<Node> createShare(const Share& share) {
    Ref<Node> group = Node::create();
    group->setPassesOpacity(true);
    const float height = BMLayout::toUnits(kFace);
    const float gap = BMLayout::toUnits(kGap);
    float x = 0;
    const auto addNext = [&](const Ref<Node>& part, float width) {
        group->add(part, {.at = {x, height / 2}, .anchor = {0, 0.5f}});
        x += width + gap;
    };
    if (const Ref<Sprite> face = Sprite::create(share.picture)) {
        face->setScale(height / face->getHeight());
        addNext(face, height);
    }
    const Ref<Label> count =
        Label::create(std::to_string(share.count), {.font = "Title", .size = 36, .color = share.color});
    addNext(count, count->getWidth());
    const Ref<Label> words = Label::create(TranslateUI(share.words), {.size = 26, .color = kOnBoard.value});
    addNext(words, words->getWidth());
    group->setContentSize({x - gap, height});
    return group;
}

}  // namespace

Ref<Node> createCasualtyRow(const Outcome& outcome, float width) {
    const Casualties& men = outcome.men;
    const int soldier = outcome.soldiers.front();
    const std::string home = formatStr("victory/home_%d.png", soldier);
    // Whoever is up again is at home: with all others, unless those guard another place.
    const int apart = men.areGuards && !outcome.isAtOwnGate ? men.healed : 0;
    const Share shares[] = {
        {home, men.home + men.healed - apart, men.areGuards ? Text::StayThere : Text::ComeHome, kOnBoard.good},
        {home, apart, Text::ComeHome, kOnBoard.good},
        {formatStr("victory/wounded_%d.png", soldier), men.healed > 0 ? 0 : men.wounded, Text::AreWounded,
         kOnBoard.rare[2]},
        {"victory/fallen.png", men.fallen, Text::HaveFallen, kOnBoard.value}};
    std::vector<Ref<Node>> groups;
    float taken = 0;
    for (const Share& share : shares) {
        if (share.count <= 0) continue;
        groups.push_back(createShare(share));
        taken += groups.back()->getWidth();
    }
    Ref<Node> row = Node::create();
    row->setPassesOpacity(true);
    row->add(NineSlice::create("SecondUIBG/tanchukuang04.png", Size{width, BMLayout::toUnits(kStrip)}));
    // The room that they leave is the same between all of them.
    const float scale = std::min(1.0f, kFullest * width / taken);
    const float gap = (width - scale * taken) / static_cast<float>(groups.size() + 1);
    float x = gap - width / 2;
    for (const Ref<Node>& group : groups) {
        row->add(group, {.at = {x, 0}, .anchor = {0, 0.5f}, .scale = scale});
        x += scale * group->getWidth() + gap;
    }
    return row;
}
