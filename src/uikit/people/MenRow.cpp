#include "uikit/people/MenRow.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Reading.h"

namespace {

/// Of a line's height.
constexpr float kGap = 0.16f;
/// In letters of a line that is as high as a face of so many pixels.
constexpr float kFace = 50;
constexpr float kCountLetters = 36;
constexpr float kWordLetters = 26;
/// Between two of them, and up to both edges: at least so much of a line's height.
constexpr float kApart = 0.36f;

/// The face, the number and its words, one beside the other.
Ref<Node> createShare(const MenShare& share, float height, const ValueLook& look) {
    Ref<Node> group = Node::create();
    group->setPassesOpacity(true);
    const float letters = height / BMLayout::toUnits(kFace);
    float x = 0;
    const auto addNext = [&](const Ref<Node>& part, float width) {
        group->add(part, {.at = {x, height / 2}, .anchor = {0, 0.5f}});
        x += width + kGap * height;
    };
    if (const Ref<Sprite> face = Sprite::create(share.picture)) {
        face->setScale(height / face->getHeight());
        addNext(face, height);
    }
    const std::string number = std::to_string(share.count);
    const Ref<Label> count =
        Label::create(share.before > 0 ? formatStr("%d %s %s", share.before, getArrow(), number) : number,
                      {.font = "Title", .size = letters * kCountLetters, .color = share.color});
    addNext(count, count->getWidth());
    const Ref<Label> words =
        Label::create(TranslateUI(share.words), {.size = letters * kWordLetters, .color = look.value});
    addNext(words, words->getWidth());
    group->setContentSize({x - kGap * height, height});
    return group;
}

}  // namespace

Ref<Node> createMenRow(const std::vector<MenShare>& shares, Size size, const ValueLook& look) {
    std::vector<Ref<Node>> groups;
    float taken = 0;
    for (const MenShare& share : shares) {
        if (share.count <= 0) continue;
        groups.push_back(createShare(share, size.height, look));
        taken += groups.back()->getWidth();
    }
    Ref<Node> row = Node::create();
    row->setPassesOpacity(true);
    row->setContentSize(size);
    if (groups.empty()) return row;
    // The room that they leave is the same between all of them.
    const auto gaps = static_cast<float>(groups.size() + 1);
    const float scale = std::min(1.0f, (size.width - gaps * kApart * size.height) / taken);
    const float gap = (size.width - scale * taken) / gaps;
    float x = gap;
    for (const Ref<Node>& group : groups) {
        row->add(group, {.at = {x, size.height / 2}, .anchor = {0, 0.5f}, .scale = scale});
        x += scale * group->getWidth() + gap;
    }
    return row;
}

std::string describeMen(const std::vector<MenShare>& shares) {
    std::string all;
    for (const MenShare& share : shares) {
        if (share.count > 0)
            all += (all.empty() ? "" : ", ") + std::to_string(share.count) + " " + TranslateUI(share.words);
    }
    return all;
}
