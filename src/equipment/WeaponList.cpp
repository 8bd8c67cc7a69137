/*
 * A scrolling table of equipment with a row of facts and buttons for each piece. show() takes a
 * new set of pieces, puts it in order, reloads the rows and lets them slide from where they stood,
 * while fillRow() draws a row from m_vecPieces. That vector is also the memory of the former
 * order, so getHeights() and sort() both have to read it before it is replaced. compareWith()
 * belongs before show(), since the order of the rows and their look depend on what the hero wears.
 */
#include "equipment/WeaponList.h"

#include <algorithm>
#include <tuple>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "equipment/PieceText.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/heroes/EquipmentBonus.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/people/EquipmentLook.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/MoreBelow.h"
#include "uikit/widgets/Tag.h"

namespace {

constexpr float kSlideTime = 0.3f;

// Places on a row, by fractions of its size.
constexpr float kRowPicture = 0.1f;
constexpr float kRowLeft = 0.2f;
constexpr float kRowRight = 0.73f;
constexpr float kRowButtons = 0.86f;
/// The first button is what one comes for; what gives the piece away is smaller, and apart.
constexpr float kLeadingY = 0.7f;
constexpr float kGraveY = 0.19f;
constexpr float kGraveScale = 0.82f;
/// Tells of a piece that beats the worn one in everything.
constexpr Point kBetter{0.1f, 0.88f};

/// The greater, the better.
auto getWorth(const Weapon& piece) {
    // Tuples compare from left to right, so quality outweighs level: quality 3 at level 1 beats
    // quality 2 at level 50. The base id only parts pieces without a suit; pieces of one suit with
    // equal quality and level tie.
    const BaseWeapon& kind = *piece.getBaseWeapon();
    const int suit = kind.getSuitType();
    return std::tuple(kind.getQuality(), piece.getLevel(), suit, suit == 0 ? kind.getBaseId() : 0);
}

}  // namespace

bool WeaponList::init(const std::vector<Act>& acts, float height, Order order) {
    m_vecActs = acts;
    m_eOrder = order;
    loadPanels();
    // The picture of a row sets the width of the list and the height of its cells, so fillRow()
    // needs no scaling for it.
    const Size row = Sprite::create("di004.png")->getContentSize();
    m_fRowHeight = row.height;
    if (!TableView::init({.size = {row.width, height}, .cellSize = row, .fill = {this, &WeaponList::fillRow}}))
        return false;
    MoreBelow::addTo(*this, MoreBelow::kMist);
    return true;
}

void WeaponList::show(std::vector<Ref<Weapon>> pieces) {
    // Taken first, because the indexes of the rows on screen still refer to the former
    // m_vecPieces.
    const auto heights = getHeights();
    sort(pieces);
    m_vecPieces = std::move(pieces);
    for (const Ref<Weapon>& piece : m_vecPieces) {
        // The flag on the piece is cleared at once, but m_setNew keeps the mark, so the row still
        // has its tag when it is filled again.
        if (piece->getIsNew()) m_setNew.insert(piece.get());
        piece->setIsNew(false);
    }
    reload(static_cast<int>(m_vecPieces.size()));
    if (!heights.empty()) slideFrom(heights);
}

void WeaponList::sort(std::vector<Ref<Weapon>>& pieces) const {
    std::ranges::stable_sort(pieces, std::greater(), [](const Ref<Weapon>& piece) { return getWorth(*piece); });
    if (m_eOrder == Order::WeakestFirst) std::ranges::reverse(pieces);
    // What he should wear comes first, whatever it is made of.
    if (m_pWorn != nullptr)
        std::ranges::stable_partition(pieces,
                                      [this](const Ref<Weapon>& piece) { return isBetterFor(*m_pHero, piece); });
    // Former rows keep their order: they count from 1, while a piece missing from the map gets 0
    // from operator[] and goes first. If A and B were shown before and the order so far is D, A,
    // C, B, the result is D, C, A, B. On the first showing all get 0, and the order by worth
    // stands.
    std::map<const Weapon*, int> places;
    for (const Ref<Weapon>& piece : m_vecPieces) places.emplace(piece.get(), static_cast<int>(places.size()) + 1);
    std::ranges::stable_sort(pieces, {}, [&places](const Ref<Weapon>& piece) { return places[piece.get()]; });
}

void WeaponList::fillRow(TableCell* row, int index) {
    const Ref<Weapon> piece = m_vecPieces.at(static_cast<size_t>(index));
    row->add(Sprite::create("di004.png"), {.at = row->at(0.5f, 0.5f)});
    const bool isBetter = m_pWorn != nullptr && isBetterFor(*m_pHero, piece);
    if (isBetter) uiLightUp(row);
    row->add(createPiece(*piece), {.at = row->at(kRowPicture, 0.5f)});
    uiAddPieceFacts(row, *piece, kRowLeft, kRowRight, m_pWorn.get());
    const bool isNew = m_setNew.contains(piece.get());
    if (isNew || isBetter) uiAddTag(row, isNew ? Text::IsNew : Text::BetterPiece, kBetter);
    // Into an empty slot goes the best one.
    const bool isMain = isBetter || (m_pWorn == nullptr && m_eOrder == Order::BestFirst && index == 0);
    for (const Act& act : m_vecActs) {
        const float height = act.isGrave ? kGraveY : m_vecActs.size() > 1 ? kLeadingY : 0.5f;
        // The call holds the piece itself and not its index, which may mean another piece after
        // the next show().
        MenuItem* button = uiAddButton(row, act.caption, kRowButtons, height,
                                       {act.call.owner(), [call = act.call, piece] { call(piece); }},
                                       act.isGrave ? ButtonSize::S : ButtonSize::M,
                                       act.isGrave ? ButtonRank::Quiet
                                       : isMain    ? ButtonRank::Main
                                                   : ButtonRank::Act);
        if (act.isGrave) button->setScale(kGraveScale);
        // Asked while the row is filled, so a change is seen only once the row is filled again.
        setPale(*button, act.isClosed());
    }
}

std::map<const Weapon*, float> WeaponList::getHeights() const {
    std::map<const Weapon*, float> heights;
    for (const Ref<Node>& child : getContainer()->getChildren()) {
        // The container may hold nothing but rows: this cast throws std::bad_cast for any other
        // node.
        const auto& row = dynamic_cast<const TableCell&>(*child);
        heights[m_vecPieces.at(static_cast<size_t>(row.getIndex()))] = row.getPosition().y + getOffset().y;
    }
    return heights;
}

void WeaponList::slideFrom(const std::map<const Weapon*, float>& heights) {
    for (const Ref<Node>& child : getContainer()->getChildren()) {
        const int index = dynamic_cast<const TableCell&>(*child).getIndex();
        const Point place = child->getPosition();
        const auto former = heights.find(m_vecPieces.at(static_cast<size_t>(index)));
        // What joins comes from above, what follows from below.
        const float entry = place.y + (index == 0 ? child->getHeight() : -child->getHeight());
        // Takes the new offset off again, so that the row starts where the player last saw it. A
        // row at 300 under an offset of -100 stood at 200; if the offset is now -40, it starts at
        // 240.
        child->setPositionY(former != heights.end() ? former->second - getOffset().y : entry);
        child->run(moveTo(kSlideTime, place));
    }
}
