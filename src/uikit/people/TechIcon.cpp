#include "uikit/people/TechIcon.h"

#include <algorithm>

#include "base/Format.h"
#include "uikit/outcomes/Windfall.h"

Ref<Sprite> createTechPicture(int techId) {
    return Sprite::create(formatStr("techIcon/%d.pvr.ccz", techId));
}

Ref<Sprite> createTechIcon(int techId) {
    const Ref<Sprite> frame = Sprite::create("SecondUIBG/buduibingkuang.png");
    if (frame != nullptr) {
        frame->add(createTechPicture(techId), {.at = frame->at(0.5f, 0.5f)});
    }
    return frame;
}

Ref<Node> createTechFruits(int techId, float height) {
    constexpr std::pair<int, RsType> kFruits[] = {{14000, RsType::Grain}, {14001, RsType::Iron}, {14003, RsType::Coin}};
    constexpr int64_t kMany = 3000;
    constexpr float kWait = 0.45f;
    const auto whole = Node::create();
    whole->setContentSize({height, height});
    whole->add(createTechIcon(techId), {.at = whole->at(0.5f, 0.5f), .height = height});
    const auto* fruits = std::ranges::find(kFruits, techId, &std::pair<int, RsType>::first);
    if (fruits != std::end(kFruits)) {
        const Size room{2.4f * height, 0.5f * height};
        whole->add(Windfall::create({fruits->second, kMany}, room, {0, 0.5f * height}, kWait),
                   {.at = whole->at(0.5f, 0), .z = 1});
    }
    return whole;
}
