#include "equipment/WeaponList.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <tuple>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "equipment/PieceText.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/heroes/EquipmentRules.h"
#include "uikit/panels/EquipmentLook.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/MultiText.h"

namespace {

constexpr float kSlideTime = 0.3f;

// Places on a row, by fractions of its size.
constexpr float kRowPicture = 0.1f;
constexpr Point kRowText{0.2f, 0.1f};
constexpr Size kRowTextRoom{0.53f, 0.8f};
constexpr float kRowButtons = 0.86f;
/// Where the differences to the worn piece end, below the name of the piece.
constexpr float kDifferences = 0.745f;
constexpr float kFirstDifference = 0.57f;
constexpr float kDifferenceStep = 0.26f;
constexpr float kSignX = 0.62f;
constexpr float kSignSize = 0.24f;
/// Tells of a piece that beats the worn one in everything.
constexpr Point kBetter{0.1f, 0.88f};
/// By the attribute.
constexpr std::array kSigns{"emblem/swords.png", "emblem/shield.png", "emblem/banner.png", "emblem/feather.png"};

/// The greater, the better.
auto getWorth(const Weapon& piece) {
    const BaseWeapon& kind = *piece.getBaseWeapon();
    const int suit = kind.getSuitType();
    return std::tuple(kind.getQuality(), piece.getLevel(), suit, suit == 0 ? kind.getBaseId() : 0);
}

}  // namespace

bool WeaponList::init(const std::vector<Act>& acts, float height, Order order) {
    m_vecActs = acts;
    m_eOrder = order;
    loadPanels();
    const Size row = Sprite::create("di004.png")->getContentSize();
    m_fRowHeight = row.height;
    return TableView::init({.size = {row.width, height}, .cellSize = row, .fill = {this, &WeaponList::fillRow}});
}

void WeaponList::show(std::vector<Ref<Weapon>> pieces) {
    const auto heights = getHeights();
    sort(pieces);
    m_vecPieces = std::move(pieces);
    reload(static_cast<int>(m_vecPieces.size()));
    if (!heights.empty()) slideFrom(heights);
}

void WeaponList::sort(std::vector<Ref<Weapon>>& pieces) const {
    std::ranges::stable_sort(pieces, std::greater(), [](const Ref<Weapon>& piece) { return getWorth(*piece); });
    if (m_eOrder == Order::WeakestFirst) std::ranges::reverse(pieces);
    std::map<const Weapon*, int> places;
    for (const Ref<Weapon>& piece : m_vecPieces) places.emplace(piece.get(), static_cast<int>(places.size()) + 1);
    std::ranges::stable_sort(pieces, {}, [&places](const Ref<Weapon>& piece) { return places[piece.get()]; });
}

void WeaponList::fillRow(TableCell* row, int index) {
    const Ref<Weapon> piece = m_vecPieces.at(static_cast<size_t>(index));
    row->add(Sprite::create("di004.png"), {.at = row->at(0.5f, 0.5f)});
    row->add(createPiece(*piece), {.at = row->at(kRowPicture, 0.5f)});
    // Beside a worn piece of the same slot nobody needs to read what such pieces are good for.
    const std::string text = m_eOrder == Order::WeakestFirst ? describeMaterial(*piece)
                             : m_pWorn != nullptr            ? describeBriefly(*piece)
                                                             : describePiece(*piece);
    const Size room{kRowTextRoom.width * row->getWidth(), kRowTextRoom.height * row->getHeight()};
    row->add(MultiText::create(text, {.box = room}), {.at = row->at(kRowText.x, kRowText.y)});
    if (m_pWorn != nullptr) addDifference(row, *piece);
    for (size_t i = 0; i < m_vecActs.size(); ++i) {
        const float height = 1 - (static_cast<float>(i) + 0.5f) / static_cast<float>(m_vecActs.size());
        const bool isGrave = m_vecActs[i].isGrave;
        uiAddButton(row, m_vecActs[i].caption, kRowButtons, height,
                    {m_vecActs[i].call.owner(), [call = m_vecActs[i].call, piece] { call(piece); }},
                    isGrave ? ButtonSize::S : ButtonSize::M, isGrave ? ButtonRank::Grave : ButtonRank::Act);
    }
}

void WeaponList::addDifference(TableCell* row, const Weapon& piece) const {
    const auto worn = getAttributes(*m_pWorn->getBaseWeapon(), m_pWorn->getLevel());
    const auto own = getAttributes(*piece.getBaseWeapon(), piece.getLevel());
    float height = kFirstDifference;
    bool isBetter = true;
    for (size_t i = 0; i < std::min(worn.size(), own.size()); ++i) {
        const double more = own[i].value - worn[i].value;
        isBetter = isBetter && more > 0;
        if (std::abs(more) < 0.05) continue;
        const char* format = own[i].attribute == Attribute::Speed ? "%+.1f" : "%+.0f";
        const TextStyle style{.font = "Helvetica-Bold", .size = 24, .color = more > 0 ? kOnBoard.good : kOnBoard.bad};
        row->add(Label::create(formatStr(format, more), style),
                 {.at = row->at(kDifferences, height), .anchor = {1, 0.5f}});
        if (const auto sign = Sprite::create(kSigns.at(static_cast<size_t>(own[i].attribute))))
            row->add(sign, {.at = row->at(kSignX, height), .scale = kSignSize * row->getHeight() / sign->getHeight()});
        height -= kDifferenceStep;
    }
    if (!isBetter) return;
    if (Sprite* badge = row->add(Sprite::create("troop/status0.png"),
                                 {.at = row->at(kBetter.x, kBetter.y), .z = 2, .scale = 0.68f}))
        badge->add(Label::create(TranslateUI(Text::BetterPiece),
                                 {.font = "Title", .size = 31, .maxWidth = 0.84f * badge->getWidth()}),
                   {.at = badge->at(0.5f, 0.5f)});
}

std::map<const Weapon*, float> WeaponList::getHeights() const {
    std::map<const Weapon*, float> heights;
    for (const Ref<Node>& child : getContainer()->getChildren()) {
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
        child->setPositionY(former != heights.end() ? former->second - getOffset().y : entry);
        child->run(moveTo(kSlideTime, place));
    }
}
