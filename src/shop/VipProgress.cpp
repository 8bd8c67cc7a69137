#include "shop/VipProgress.h"

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/ResTagLayer.h"

namespace {

// Of the window.
constexpr float kLineLeft = 0.1f;
constexpr float kLevelHeight = 0.84f;
constexpr float kBarHeight = 0.79f;
constexpr float kNextHeight = 0.745f;
/// Where nothing comes next.
constexpr float kHighestHeight = 0.77f;
/// Between the parts of a line, in the pixels of pictures.
constexpr float kPartGap = 10;

Ref<Node> makeWords(Text text, Color color) {
    return Label::create(TranslateUI(text), {.font = "Arial", .color = color});
}

Ref<Node> makeVipSign(int level, float scale = 1) {
    const Ref<Sprite> sign = Sprite::create(formatStr("SecondUIBG/vip%d.png", level));
    if (sign != nullptr) sign->setScale(scale);
    return sign;
}

}  // namespace

bool VipProgress::init() {
    setContentSize(BMLayout::size());
    refresh();
    observe(this, "event_recharge_refresh", &VipProgress::refresh);
    observe(this, "event_refresh_role_info", &VipProgress::refresh);
    observe(this, "event_refresh_by_force", &VipProgress::refresh);
    return Node::init();
}

void VipProgress::refresh() {
    if (getMyRole() == nullptr) return;
    removeAll();
    addLevel();
    if (getMyRole()->getVipInForce() >= kHighestVip) {
        add(makeWords(Text::HighestVipLevelReached, kOnBoard.good), {.at = at(0.5f, kHighestHeight)});
        return;
    }
    addBar();
    addNextLevel();
}

void VipProgress::addLevel() {
    addLine(kLevelHeight,
            {makeWords(Text::YourVipLevel, kOnBoard.caption), makeVipSign(getMyRole()->getVipInForce(), 1.6f)});
}

void VipProgress::addBar() {
    const RoleInfoMgr& lord = *RoleInfoMgr::sharedInstance();
    Sprite* groove = add(Sprite::create("SecondUIBG/jindutiaodi04.png"), {.at = at(0.5f, kBarHeight)});
    groove->add(ProgressBar::create("SecondUIBG/jindutiao04.png"), {.at = groove->at(0.5f, 0.5f)})
        ->setPercent(static_cast<float>(lord.getVipProgressBarPercentage()));
    addOutline(*groove->add(Label::create(lord.getVipProgressBarInfo(), {.font = "Helvetica-Bold", .size = 27}),
                            {.at = groove->at(0.5f, 0.5f)}));
}

void VipProgress::addNextLevel() {
    const int missing = RoleInfoMgr::sharedInstance()->getRechargeDiamondRemainingToNextVipLevel();
    addLine(kNextHeight,
            {makeWords(Text::RechargeToNextVip, kOnBoard.rare[0]), ResTagLayer::create(RsType::Diamond, missing, 24),
             makeWords(Text::MoreFor, kOnBoard.rare[0]), makeVipSign(getMyRole()->getVipLevel() + 1)});
}

void VipProgress::addLine(float height, const std::vector<Ref<Node>>& parts) {
    float left = kLineLeft * getWidth();
    for (const Ref<Node>& part : parts) {
        if (part == nullptr) continue;
        const float width = part->getScaleX() * part->getWidth();
        // A tag has its middle at its place.
        add(part, {.at = {left + width / 2, height * getHeight()}});
        left += width + BMLayout::toUnits(kPartGap);
    }
}
