/*
 * Shows what the player has of the things he gains, and counts the gains up. init makes a stock
 * for each resource that can be counted, at its number before the gain, and places for the bag and
 * the heroes. findPlace tells which node belongs to a gain, count lets its number grow, and finish
 * sets all numbers to their end at once. findRoom may move the purse to the title, and needs it to
 * have a parent.
 */
#include "uikit/prizes/Purse.h"

#include <algorithm>
#include <optional>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Layer.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/Counters.h"
#include "uikit/boxes/FreePlace.h"
#include "uikit/panels/TitleRoom.h"
#include "uikit/prizes/ResTagLayer.h"

namespace {

// In the pixels of pictures.
constexpr float kPurseHeight = 52;
constexpr float kPurseLetters = 30;
constexpr float kBetweenStocks = 34;

constexpr float kPlaceSign = 60;
constexpr float kBehindSign = 6;

// Ten steps of 0.035 seconds make a count last about 0.35 seconds.
constexpr int kCountSteps = 10;
constexpr float kCountStep = 0.035f;

/// With the gain, which is still in flight. Nothing for what nobody counts.
std::optional<int64_t> countHeld(const Reward& gain) {
    // The number meant is the one after this gain: with 700 held, 200 of it in flight and a gain
    // of 50, it is 550.
    if (getMyRole() == nullptr || getMyCity() == nullptr) return {};
    const auto* resource = std::get_if<RsType>(&gain.what);
    if (resource == nullptr || *resource == RsType::Experience) return {};
    // What follows isn't counted yet.
    return getHeld(*resource) - getInFlight(*resource) + gain.amount;
}

bool isForBag(const Reward& gain) {
    return std::holds_alternative<int>(gain.what);
}
bool isForHeroes(const Reward& gain) {
    return std::holds_alternative<EquipmentReward>(gain.what);
}

}  // namespace

bool Purse::init(const Rewards& gains) {
    const float gap = BMLayout::toUnits(kBetweenStocks);
    float width = gap;
    for (const Reward& gain : gains) {
        const std::optional<int64_t> held = countHeld(gain);
        // A resource that is listed twice gets one stock, made from its first entry.
        if (!held || findPlace(gain) != nullptr) continue;
        // It is as wide as it will be.
        ResTagLayer* tag = add(ResTagLayer::create({gain.what, *held}, kPurseLetters));
        if (tag == nullptr) continue;
        tag->setPosition({width + tag->getWidth() / 2, BMLayout::toUnits(kPurseHeight) / 2});
        width += tag->getWidth() + gap;
        tag->setColor(kOnBoard.value);
        // What he has for the first time isn't counted from nothing.
        const int64_t all = std::max(*held, gain.amount);
        // With 550 held and a gain of 50, the tag starts at 500 and grows by 50. With 50 held and
        // a gain of 50, it would start at 0, so it shows 50 at once and grows by nothing.
        const int64_t grows = all > gain.amount ? gain.amount : 0;
        m_vecStocks.push_back({{gain.what, grows}, tag, all - grows});
        tag->setNumber(m_vecStocks.back().held);
    }
    // The places come behind the stocks, and width has to be moved on after each, as it is where
    // the next one begins.
    if (std::ranges::any_of(gains, isForBag)) m_pBag = addPlace("thornvale/zjmbeibaon.png", Text::Bag, width);
    if (m_pBag != nullptr) width += m_pBag->getWidth() + gap;
    if (std::ranges::any_of(gains, isForHeroes))
        m_pHeroes = addPlace("thornvale/zjmyingxiongn.png", Text::Heroes, width);
    if (m_pHeroes != nullptr) width += m_pHeroes->getWidth() + gap;
    if (m_vecStocks.empty() && m_pBag == nullptr && m_pHeroes == nullptr) return false;
    setContentSize({width, BMLayout::toUnits(kPurseHeight)});
    // The ground can be made only now that the width is known; its z of -1 puts it behind what was
    // added before.
    add(NineSlice::create("SpecialUI/tile.png", getContentSize()), {.at = at(0.5f, 0.5f), .z = -1});
    setAnchor({0.5f, 0});
    setScale(std::min(1.0f, BMLayout::size().width / width));
    setPassesOpacity(true);
    return true;
}

Node* Purse::addPlace(const char* picture, Text name, float x) {
    const float side = BMLayout::toUnits(kPlaceSign);
    Node* place = add(Node::create(), {.at = {x, 0}});
    place->add(Sprite::create(picture), {.at = {side / 2, BMLayout::toUnits(kPurseHeight) / 2}, .height = side});
    const Label* words = place->add(
        Label::create(TranslateUI(name), {.size = kPurseLetters, .color = kOnBoard.value}),
        {.at = {side + BMLayout::toUnits(kBehindSign), BMLayout::toUnits(kPurseHeight) / 2}, .anchor = {0, 0.5f}});
    // init reads this width to go on behind the place, so it must reach to the end of the words.
    place->setContentSize({words->getBoundingBox().right(), BMLayout::toUnits(kPurseHeight)});
    return place;
}

Purse::Stock* Purse::findStock(const Reward& gain) {
    const auto found = std::ranges::find(m_vecStocks, gain.what, [](const Stock& stock) { return stock.gain.what; });
    // Points into m_vecStocks, so it holds only until that vector changes; init alone adds to it.
    return found != m_vecStocks.end() ? &*found : nullptr;
}

bool Purse::findRoom(const TitleRoom& room) {
    // The edge of a card, but no words.
    constexpr float kMostCovered = 0.15f;
    /// In the pixels of pictures: from the title's room to where the page begins.
    constexpr float kBarEdge = 14;
    const Node* screen = room.title->getParent();
    // Climbs from the title to the nearest Layer, or to the root where there is none; the words to
    // keep clear of are sought below that.
    while (dynamic_cast<const Layer*>(screen) == nullptr && screen->getParent() != nullptr)
        screen = screen->getParent();
    const std::vector<Rect> written = findWritten(*screen);
    // Has to be measured before the purse moves, to compare this place with the one at the title.
    const float here = getCovered(written, getAreaInWindow(*this));
    const Point before = getPosition();
    setAnchor({0.5f, 1});
    const Rect& bar = room.place;
    setPosition(getParent()->toNode({bar.x + bar.width / 2, bar.y - BMLayout::toUnits(kBarEdge)}));
    const float atTitle = getCovered(written, getAreaInWindow(*this));
    const Size size = getAreaInWindow(*this).size();
    // With equal cover the purse stays at the title. Going back also needs the anchor that init
    // gave, as the position was taken with that one.
    if (atTitle > here) {
        // Some scenes tell what they are about right there.
        setAnchor({0.5f, 0});
        setPosition(before);
    }
    // Tells whether the better place will do: of an area of 400 by 50, up to 3000 may be covered.
    return std::min(here, atTitle) <= kMostCovered * size.width * size.height;
}

const Node* Purse::findPlace(const Reward& gain) const {
    if (isForHeroes(gain)) return m_pHeroes;
    if (isForBag(gain)) return m_pBag;
    const Stock* stock = const_cast<Purse*>(this)->findStock(gain);
    // Null for a gain that has no stock here, such as experience.
    return stock != nullptr ? stock->tag : nullptr;
}

void Purse::count(const Reward& gain, float wait) {
    const Stock* stock = findStock(gain);
    if (stock == nullptr) return;
    std::vector<Ref<Action>> counting{delay(wait)};
    for (int i = 1; i <= kCountSteps; ++i) {
        // Multiplied before it is divided, so that small gains count too: 25 grows by 2, 5, 7 and
        // so on, and the tenth step gives exactly the whole.
        const int64_t part = stock->held + stock->gain.amount * i / kCountSteps;
        counting.insert(counting.end(),
                        {call({stock->tag, [tag = stock->tag, part] { tag->setNumber(part); }}), delay(kCountStep)});
    }
    // The colour changes at once, while the number waits.
    stock->tag->setColor(kOnBoard.good);
    stock->tag->run(sequence(counting));
}

void Purse::finish() {
    for (const Stock& stock : m_vecStocks) {
        // Comes first, or a count still running would write its smaller numbers over the last one.
        stock.tag->stopAllActions();
        stock.tag->setNumber(stock.held + stock.gain.amount);
    }
}
