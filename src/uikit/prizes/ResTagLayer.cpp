/*
 * Builds an icon with a number beside it and keeps the number's left edge in place as the number
 * changes. The public overloads only choose the icon, from a resource type, a picture's name or a
 * whole reward, and all end in the private create(). That one sets the parts and the fixed middle,
 * and layOut() then derives size and anchor from them, as it does again after each setNumber().
 */
#include "uikit/prizes/ResTagLayer.h"

#include "base/BMLog.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseProperty.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

/// What the tables don't know as a prop is equipment.
Ref<Sprite> makeItemPicture(int id) {
    constexpr int kUsualProp = 15000;
    constexpr int kUsualPiece = 1;
    const auto findPiece = [](int piece) {
        return Sprite::create("uiEffects/equipicon/x_" + std::to_string(piece) + ".png");
    };
    // A bare number may be a prop or a piece of equipment, and a row in the table of props
    // decides. The same decision picks the replacement below, so a piece never gets a prop's
    // picture.
    const bool isProp = rowsOf<BaseProperty>().find(id) != nullptr;
    const Ref<Sprite> picture = isProp ? findGoodsIcon(id) : findPiece(id);
    if (picture != nullptr) return picture;
    LOG_ERROR("Item %d has no picture", id);
    return isProp ? findGoodsIcon(kUsualProp) : findPiece(kUsualPiece);
}

/// What is no resource lies on a small holder.
Ref<Node> makeItemIcon(const Reward& reward) {
    const Ref<Sprite> holder = Sprite::create("SecondUIIcon/daojuxiaodi.png");
    const int* item = std::get_if<int>(&reward.what);
    const Ref<Sprite> icon = item != nullptr ? makeItemPicture(*item) : createRewardPicture(reward);
    // Without a holder the icon goes out bare; without an icon the result is null, which create()
    // replaces by an empty node.
    if (holder == nullptr || icon == nullptr) return icon;
    holder->add(icon, {.at = {holder->getWidth() / 2, holder->getHeight() / 2}, .width = 0.9f * holder->getWidth()});
    return holder;
}

}  // namespace

Ref<ResTagLayer> ResTagLayer::create(RsType type, int64_t amount, float fontSize, bool shortForm) {
    return create(getResourceIcon(type), amount, fontSize, shortForm);
}

Ref<ResTagLayer> ResTagLayer::create(std::string_view icon, int64_t amount, float fontSize, bool shortForm) {
    return create(Ref<Node>(Sprite::create(icon)), "Helvetica-Bold", amount, fontSize, shortForm);
}

Ref<ResTagLayer> ResTagLayer::create(const Reward& reward, float fontSize) {
    const auto* resource = std::get_if<RsType>(&reward.what);
    if (resource != nullptr) return create(*resource, reward.amount, fontSize);
    return create(makeItemIcon(reward), "Helvetica-Bold", reward.amount, fontSize, false);
}

Ref<ResTagLayer> ResTagLayer::create(const Ref<Node>& icon, std::string_view font, int64_t amount, float fontSize,
                                     bool shortForm) {
    const auto tag = make<ResTagLayer>();
    // Must come before getText(), which reads it.
    tag->m_bShortForm = shortForm;
    // layOut() reads the icon's width without a check, so there has to be a node even where the
    // picture failed.
    const Ref<Node> shown = icon != nullptr ? icon : Node::create();
    const float iconWidth = shown->getWidth();
    tag->m_pAmount = tag->Node::add(Label::create(tag->getText(amount), {.font = std::string(font), .size = fontSize}));
    const float height = tag->m_pAmount->getHeight();
    tag->m_pIcon = tag->Node::add(shown, {.at = {iconWidth / 2, height / 2}});
    tag->m_fMiddle = (iconWidth + tag->m_pAmount->getWidth()) / 2;
    tag->setPlacedByAnchor(true);
    tag->layOut();
    return tag;
}

std::string ResTagLayer::getText(int64_t amount) const {
    return " " + (m_bShortForm ? res2str(amount) : num2str(amount));
}

void ResTagLayer::setColor(Color color) {
    m_pAmount->setColor(color);
}

void ResTagLayer::setNumber(int64_t amount) {
    m_pAmount->setText(getText(amount));
    layOut();
}

// The anchor moves so that the left edge doesn't. With an icon of 40 and a text of 60 the middle
// is 50 and the anchor 0.5; if the text grows to 80, the anchor becomes 50 / 120, still 50 from
// the left.
void ResTagLayer::layOut() {
    const float iconWidth = m_pIcon->getWidth();
    const Size size{iconWidth + m_pAmount->getWidth(), m_pAmount->getHeight()};
    m_pAmount->setPosition({iconWidth + m_pAmount->getWidth() / 2, size.height / 2});
    setContentSize(size);
    setAnchor({m_fMiddle / size.width, 0.5f});
}
