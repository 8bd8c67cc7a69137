/*
 * Finds picture, frame, name and description for whatever a reward holds, and builds single icons
 * and rows of them. Visitors with one overload for each kind of reward do the lookups; they return
 * null or an empty string for what they don't find, and the functions around them supply
 * replacements for pictures. RewardIcon::init() stores the reward, takes its size from the frame's
 * picture and then adds the parts for the chosen look. uiAddRewards() puts icons in a row, and
 * uiAddNamedRewards() takes such a row and lays it out anew with names.
 */
#include "uikit/prizes/RewardIcon.h"

#include <algorithm>
#include <string>

#include "base/BMLog.h"
#include "base/NumberText.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/shop/Treasures.h"
#include "uikit/BMLayout.h"
#include "uikit/people/EquipmentLook.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/ItemCards.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/widgets/EvenLetters.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr float kInfoWidth = 220;
/// Of the frame's width.
constexpr float kPictureWidth = 0.88f;
/// The count stands in the lower right corner, beside what matters of the picture.
constexpr float kCountSize = 26;
/// The tile that this size is for.
constexpr float kTile = 104;
constexpr float kCountWidth = 0.78f;
constexpr float kCountEdge = 0.06f;

// A resource that also exists as a prop, where getPropOf() isn't 0, is shown with that prop's
// picture. Null, as for an unknown kind of equipment, is left to createRewardPicture().
struct RewardPicture {
    Ref<Sprite> operator()(int prop) const { return getGoodsIconSP(prop); }
    Ref<Sprite> operator()(RsType resource) const {
        const int treasure = getPropOf(resource);
        return treasure != 0 ? getGoodsIconSP(treasure) : Sprite::create(getResourceIcon(resource));
    }
    Ref<Sprite> operator()(const EquipmentReward& piece) const {
        const BaseWeapon* kind = rowsOf<BaseWeapon>().find(piece.kind);
        return kind != nullptr ? createPieceIcon(*kind) : nullptr;
    }
    Ref<Sprite> operator()(const HeroReward& hero) const {
        return Sprite::create(HeroLook(hero.variant).getStripIcon());
    }
};

// Looks only in its folder and puts no sign in place of a missing picture, so that the caller can
// go on to the next source.
struct PrizePicture {
    /// For each size.
    std::string folder;

    Ref<Sprite> operator()(int prop) const { return Sprite::create(folder + "/P_" + std::to_string(prop) + ".png"); }
    Ref<Sprite> operator()(RsType resource) const {
        const int treasure = getPropOf(resource);
        return treasure != 0 ? (*this)(treasure) : Sprite::create(getResourceEmblem(resource));
    }
    Ref<Sprite> operator()(const EquipmentReward& piece) const {
        const BaseWeapon* kind = rowsOf<BaseWeapon>().find(piece.kind);
        // Named after the base id, not after piece.kind: kinds with the same base share a picture.
        return kind != nullptr ? Sprite::create(folder + "/x_" + std::to_string(kind->getBaseId()) + ".png") : nullptr;
    }
    Ref<Sprite> operator()(const HeroReward& /*hero*/) const { return nullptr; }
};

// What has no row in its table gets an empty name. Four resources have texts of their own; the
// others borrow the name of their prop.
struct RewardName {
    std::string operator()(int prop) const {
        const BaseProperty* row = rowsOf<BaseProperty>().find(prop);
        return row != nullptr ? row->getName() : "";
    }
    std::string operator()(RsType resource) const {
        if (resource == RsType::Grain) return TranslateUI(Text::Grain);
        if (resource == RsType::Iron) return TranslateUI(Text::Iron);
        if (resource == RsType::Experience) return TranslateUI(Text::Experience);
        if (resource == RsType::Exploit) return TranslateUI(Text::Exploit);
        return (*this)(getPropOf(resource));
    }
    std::string operator()(const EquipmentReward& piece) const {
        const BaseWeapon* kind = rowsOf<BaseWeapon>().find(piece.kind);
        return kind != nullptr ? getFullName(*kind) : "";
    }
    std::string operator()(const HeroReward& hero) const {
        // The last two digits of a variant don't belong to the hero's row: variant 10203 looks up
        // row 102.
        const BaseHero* kind = rowsOf<BaseHero>().find(hero.variant / 100);
        return kind != nullptr ? kind->getName() : "";
    }
};

struct RewardDescription {
    std::string operator()(int prop) const {
        const BaseProperty* row = rowsOf<BaseProperty>().find(prop);
        return row != nullptr ? row->getDesc() : "";
    }
    std::string operator()(RsType resource) const {
        return resource == RsType::Exploit ? TranslateUI(Text::AboutExploit) : (*this)(getPropOf(resource));
    }
    std::string operator()(const EquipmentReward& piece) const {
        const BaseWeapon* kind = rowsOf<BaseWeapon>().find(piece.kind);
        return kind != nullptr ? kind->getDesc() : "";
    }
    std::string operator()(const HeroReward& /*hero*/) const { return ""; }
};

}  // namespace

std::string getRewardFrame(const Reward& reward) {
    const auto* piece = std::get_if<EquipmentReward>(&reward.what);
    const BaseWeapon* kind = piece != nullptr ? rowsOf<BaseWeapon>().find(piece->kind) : nullptr;
    const auto* hero = std::get_if<HeroReward>(&reward.what);
    // A piece of an unknown kind ends here too, with the plain frame. Past this line either the
    // kind or the hero is there, so the next one can read its quality without a further check.
    if (kind == nullptr && hero == nullptr) return "SpecialUI/kuang.png";
    const int quality = kind != nullptr ? kind->getQuality() : HeroLook(hero->variant).quality;
    return "uiEffects/weapon/q_" + std::to_string(quality) + ".png";
}

Ref<Sprite> createRewardPicture(const Reward& reward) {
    if (Ref<Sprite> picture = std::visit(RewardPicture{}, reward.what)) return picture;
    LOG_WARN("A reward has no picture");
    // No real prop is meant by -1; it leads to the default image of getGoodsIconSP().
    return getGoodsIconSP(-1);
}

Ref<Sprite> createPrizePicture(const Reward& reward) {
    const Ref<Sprite> picture = std::visit(PrizePicture{"medal"}, reward.what);
    return picture != nullptr ? picture : createRewardPicture(reward);
}

// The search goes from the "victory" folder to "medal" and then to the ordinary picture, so a
// missing large picture costs only size, not the icon.
Ref<Sprite> createLargePrizePicture(const Reward& reward) {
    const Ref<Sprite> picture = std::visit(PrizePicture{"victory"}, reward.what);
    return picture != nullptr ? picture : createPrizePicture(reward);
}

std::string writeRewardAmount(int64_t amount) {
    constexpr int64_t kLongest = 999'999;
    return amount <= kLongest ? num2str(amount) : writeShortly(amount);
}

std::string getRewardName(const Reward& reward) {
    return std::visit(RewardName{}, reward.what);
}

std::string getRewardDescription(const Reward& reward) {
    return std::visit(RewardDescription{}, reward.what);
}

Ref<Node> createRewardHint(const Reward& reward) {
    return GetPropDesc(getRewardName(reward), getRewardDescription(reward), BMLayout::toUnits(kInfoWidth));
}

void showAmount(Node& tile, int64_t amount) {
    if (amount <= 1) return;
    // Letters grow with their tile.
    const float scale = tile.getWidth() / BMLayout::toUnits(kTile);
    // The plate is drawn at the scale, so its greatest width is divided by it first: on a tile of
    // twice the usual size the limit is halved here and doubled again when drawn.
    const Ref<NamePlate> plate = NamePlate::create(
        writeRewardAmount(amount), {.size = kCountSize, .maxWidth = kCountWidth * tile.getWidth() / scale});
    const Point corner = tile.at(1 - kCountEdge, kCountEdge);
    const Point half{plate->getWidth() / 2 * scale, plate->getHeight() / 2 * scale};
    // A long one takes the whole foot.
    const float leftmost = std::min(half.x, tile.getWidth() / 2);
    // On a tile 100 wide a plate of 40 has its right edge at 94 and its centre at 74. One of 98
    // would have its centre at 45 and stick out on the left, so it moves to 49. One wider than the
    // tile is centred on it.
    tile.add(plate, {.at = {std::max(corner.x - half.x, leftmost), corner.y + half.y}, .z = 1, .scale = scale});
}

bool RewardIcon::init(const Reward& reward, RewardLook look) {
    // Only measured, never added: all looks have the size of the frame's picture, also those that
    // show no frame.
    const Ref<Sprite> holder = Sprite::create("SpecialUI/kuang.png");
    if (!Control::init() || holder == nullptr) return false;
    // Reward and size have to be set before the parts are added, as these read both.
    m_oReward = reward;
    setContentSize(holder->getContentSize());
    setAnchor({0.5f, 0.5f});
    // A hero's face needs its frame.
    if (look == RewardLook::Framed || std::holds_alternative<HeroReward>(reward.what)) {
        addFramed();
    } else {
        look == RewardLook::Alone ? addAlone() : addOnPedestal();
    }
    return true;
}

// The order of adding is the order of drawing: ground, picture, frame over the picture's edges,
// and the count on top.
void RewardIcon::addFramed() {
    // The icons of resources have no ground of their own.
    const auto* resource = std::get_if<RsType>(&m_oReward.what);
    if (resource != nullptr)
        add(Sprite::create("SpecialUI/goods_ground.png"), {.at = at(0.5f, 0.5f), .width = 0.92f * getWidth()});
    // A resource without a prop would get its small icon from createRewardPicture(); the emblem is
    // the large one.
    const bool isPlain = resource != nullptr && getPropOf(*resource) == 0;
    const Ref<Sprite> picture = isPlain ? Sprite::create(getResourceEmblem(*resource)) : createRewardPicture(m_oReward);
    const float side = kPictureWidth * getWidth();
    if (picture != nullptr) add(picture, {.at = at(0.5f, 0.5f), .width = side, .height = side});
    add(Sprite::create(getRewardFrame(m_oReward)), {.at = at(0.5f, 0.5f), .width = getWidth()});
    if (!std::holds_alternative<HeroReward>(m_oReward.what)) showAmount(*this, m_oReward.amount);
}

void RewardIcon::addAlone() {
    add(createPrizePicture(m_oReward), {.at = at(0.5f, 0.5f), .width = getWidth()});
    showAmount(*this, m_oReward.amount);
}

void RewardIcon::addOnPedestal() {
    const auto addPart = [this](const Ref<Sprite>& picture, float width, float y) {
        if (picture != nullptr) add(picture, {.at = at(0.5f, y), .width = width * getWidth()});
    };
    // From back to front: light, pedestal, prize. Widths above 1 reach beyond the icon's own size:
    // 1.36 on an icon of 100 sticks out by 18 on each side, which the layout of a row doesn't
    // count.
    addPart(Sprite::create("moment/burst6.png"), 1.36f, 0.68f);
    addPart(Sprite::create("prize/pedestal.png"), 1.12f, 0.2f);
    addPart(createPrizePicture(m_oReward), 0.82f, 0.71f);
    if (m_oReward.amount > 1) writeCount();
}

// Adds a new label at each call, so it may run only once for an icon. addOnPedestal() calls it for
// amounts above 1, uiAddNamedRewards() for exactly 1.
void RewardIcon::writeCount() {
    const float scale = getWidth() / BMLayout::toUnits(kTile);
    const TextStyle style{.font = "Title", .size = 25, .maxWidth = 0.72f * getWidth() / scale};
    add(Label::create(writeRewardAmount(m_oReward.amount), style), {.at = at(0.5f, 0.17f), .scale = scale});
}

Ref<Node> RewardIcon::makeHint() const {
    return createRewardHint(m_oReward);
}

Node* uiAddNamedRewards(Node* panel, const Rewards& rewards, float x, float y, Color color, float largest,
                        float first) {
    constexpr float kGap = 30;
    /// Letters of some scripts rise higher.
    constexpr float kBelowPedestal = 5;
    /// Of the panel.
    constexpr float kRoom = 0.97f;
    Node* row = uiAddRewards(panel, rewards, x, y, kGap, RewardLook::OnPedestal);
    std::vector<Ref<Node>> icons = row->getChildren();
    // The row is empty where no reward could be shown; the lines below need a first icon.
    if (icons.empty()) return row;
    const bool areCounted = std::ranges::any_of(rewards, [](const Reward& reward) { return reward.amount > 1; });
    // The larger icon goes to the middle only if there is one: of 5 icons it gets index 2, of 4 it
    // stays at 0.
    const size_t main = first > 1 && icons.size() % 2 == 1 ? icons.size() / 2 : 0;
    // Moves the first icon to the index main and the ones before that place one to the left: 0 1 2
    // 3 4 becomes 1 2 0 3 4. With main at 0 nothing moves.
    std::rotate(icons.begin(), icons.begin() + 1, icons.begin() + static_cast<std::ptrdiff_t>(main) + 1);
    const float gap = BMLayout::toUnits(kGap);
    const float side = icons.front()->getWidth();
    const auto count = static_cast<float>(icons.size());
    // The larger icon counts as "first" icons of usual size. For a panel of 400, three icons of
    // 100, gaps of 30 and first at 1.5 this is (388 - 90) / 3.5 / 100, about 0.85, unless largest
    // is less.
    const float scale = std::min(largest, (kRoom * panel->getWidth() - count * gap) / (count - 1 + first) / side);
    row->setContentSize({(count - 1 + first) * scale * side + (count - 1) * gap, scale * side});
    float left = 0;
    std::vector<Label*> names;
    for (size_t i = 0; i < icons.size(); ++i) {
        icons[i]->setScale(i == main ? first * scale : scale);
        const float width = icons[i]->getScale() * side;
        // Half the width as height puts the feet of all icons on one line, at 0; the larger one
        // rises above the row's height.
        const Point middle{left + width / 2, width / 2};
        left += width + gap;
        icons[i]->setPosition(middle);
        // Holds because uiAddRewards() adds nothing but RewardIcons, and the list was copied
        // before the names join the row.
        auto& icon = static_cast<RewardIcon&>(*icons[i]);
        const Reward& reward = icon.getReward();
        if (areCounted && reward.amount == 1 && !std::holds_alternative<HeroReward>(reward.what)) icon.writeCount();
        // A name may use its icon's width and the gap, less a little, so that neighbouring names
        // don't touch.
        const TextStyle style{.size = 23, .color = color, .maxWidth = width + gap - BMLayout::toUnits(14)};
        names.push_back(row->add(Label::create(getRewardName(reward), style),
                                 {.at = {middle.x, -BMLayout::toUnits(kBelowPedestal)}, .anchor = {0.5f, 1}}));
    }
    evenLetters(names);
    return row;
}

Node* uiAddRewards(Node* panel, const Rewards& rewards, float x, float y, float gap, RewardLook look) {
    Node* row = panel->add(Node::create(), {.at = panel->at(x, y), .anchor = {0.5f, 0.5f}});
    float right = 0;
    for (const Reward& reward : rewards) {
        const Ref<RewardIcon> icon = isThere(reward) ? RewardIcon::create(reward, look) : nullptr;
        // What is skipped leaves no gap, since the gap is added only before an icon that follows
        // another.
        if (icon == nullptr) continue;
        if (right > 0) right += BMLayout::toUnits(gap);
        // The row is anchored at its centre, so it grows to both sides of its place while the
        // icons count from its left edge. Three icons of 100 with gaps of 30 bring it to 100, 230
        // and 360.
        row->setContentSize({right + icon->getWidth(), icon->getHeight()});
        row->add(icon, {.at = {right + icon->getWidth() / 2, icon->getHeight() / 2}});
        right = row->getWidth();
    }
    return row;
}
