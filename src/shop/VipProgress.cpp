/*
 * Shows the VIP level in force and, until the highest is reached, a bar and a line telling how
 * many diamonds are missing to the next one. init observes three notices, and each of them runs
 * refresh, which throws away the children and builds them anew from the player's role and
 * RoleInfoMgr. So no part is kept in a member, and a child added from outside is lost at the next
 * refresh.
 */
#include "shop/VipProgress.h"

#include <algorithm>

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
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// Of the window.
constexpr float kSignX = 0.2f;
constexpr float kSignHeight = 0.79f;
constexpr float kLevelHeight = 0.857f;
constexpr float kBarX = 0.655f;
constexpr float kBarHeight = 0.793f;
constexpr float kNextHeight = 0.742f;
/// Where nothing comes next.
constexpr float kHighestHeight = 0.78f;
constexpr float kSideWidth = 0.56f;
constexpr float kSignWidth = 0.3f;
/// Between the parts of a line, in the pixels of pictures.
constexpr float kPartGap = 10;
/// Of the groove's picture.
constexpr float kBarWidth = 0.76f;
constexpr float kBarThickness = 1.25f;

Ref<Node> makeWords(Text text, Color color) {
    return Label::create(TranslateUI(text), {.font = "Arial", .color = color});
}

}  // namespace

bool VipProgress::init() {
    // Comes before refresh, since the parts are placed and measured by the size of this node.
    setContentSize(BMLayout::size());
    refresh();
    observe(this, "event_recharge_refresh", &VipProgress::refresh);
    observe(this, "event_refresh_role_info", &VipProgress::refresh);
    observe(this, "event_refresh_by_force", &VipProgress::refresh);
    return Node::init();
}

void VipProgress::refresh() {
    // Without a role the parts already shown stay as they are.
    if (getMyRole() == nullptr) return;
    removeAll();
    addLevel();
    if (getMyRole()->getVipInForce() >= kHighestVip) {
        add(Label::create(TranslateUI(Text::HighestVipLevelReached),
                          {.font = "Title", .size = 28, .color = kOnPanel.good, .box = {kSideWidth * getWidth(), 0}}),
            {.at = at(kBarX, kHighestHeight)});
        return;
    }
    addBar();
    addNextLevel();
}

void VipProgress::addLevel() {
    add(Label::create(TranslateUI(Text::YourVipLevel),
                      {.font = "Arial", .color = kOnPanel.caption, .maxWidth = kSignWidth * getWidth()}),
        {.at = at(kSignX, kLevelHeight)});
    add(Sprite::create(formatStr("badge/vip%d.png", getMyRole()->getVipInForce())), {.at = at(kSignX, kSignHeight)});
}

void VipProgress::addBar() {
    const RoleInfoMgr& lord = *RoleInfoMgr::sharedInstance();
    const Point middle = at(kBarX, kBarHeight);
    if (const Ref<Sprite> groove = Sprite::create("SecondUIBG/jindutiaodi04.png")) {
        // The bar is a child of the groove, so the scale set below stretches both alike. The words
        // are added apart from them: they keep their shape, and appear even if there is no groove.
        groove->add(ProgressBar::create("SecondUIBG/jindutiao04.png"), {.at = groove->at(0.5f, 0.5f)})
            ->setPercent(static_cast<float>(lord.getVipProgressBarPercentage()));
        add(groove, {.at = middle})->setScale(kBarWidth, kBarThickness);
    }
    addOutline(
        *add(Label::create(lord.getVipProgressBarInfo(), {.font = "Helvetica-Bold", .size = 30}), {.at = middle}));
}

void VipProgress::addNextLevel() {
    const int missing = RoleInfoMgr::sharedInstance()->getRechargeDiamondRemainingToNextVipLevel();
    const Ref<ResTagLayer> price = ResTagLayer::create(RsType::Diamond, missing, 28);
    price->setColor(kOnPanel.value);
    const Ref<Node> parts[] = {makeWords(Text::RechargeToNextVip, kOnPanel.value), price,
                               makeWords(Text::MoreFor, kOnPanel.value),
                               Sprite::create(formatStr("SecondUIBG/vip%d.png", getMyRole()->getVipLevel() + 1))};
    auto line = Node::create();
    float right = 0;
    for (const Ref<Node>& part : parts) {
        // Parts that could not be made are passed over, and a gap is added only once something
        // stands to the left, so none is doubled.
        if (part == nullptr) continue;
        if (right > 0) right += BMLayout::toUnits(kPartGap);
        // A tag has its middle at its place.
        line->add(part, {.at = {right + part->getWidth() / 2, 0}});
        right += part->getWidth();
    }
    // Shrinks a line that is too long and never enlarges a short one. With 560 units free, a line
    // of 700 gets 0.8 and starts 0.8 * 700 / 2 = 280 to the left of kBarX.
    const float scale = std::min(1.0f, kSideWidth * getWidth() / right);
    add(line, {.at = at(kBarX, kNextHeight) - Point{scale * right / 2, 0}, .scale = scale});
}
