/*
 * Raises a piece to its next quality by using up three others of its kind. The three places are
 * the state that matters: autoLoad() fills them at the start, the lists change them through
 * callWeaponWear(), and refresh() clears what no longer fits and redraws from them. An attempt
 * runs from callWeaponAdv() through isReady() and the payment to advance(), and its answer arrives
 * in respUpgradeEquipment(). m_pBefore holds the piece as it was after a success, and while it is
 * set, the comparison looks back instead of ahead.
 */
#include "equipment/WeaponAdvanceLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "equipment/ForgePrices.h"
#include "equipment/PieceChange.h"
#include "equipment/WeaponList.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWeapon.h"
#include "localdb/rows/BaseWeaponQualityImprove.h"
#include "model/Front.h"
#include "model/heroes/EquipmentRules.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/people/EquipmentLook.h"
#include "uikit/prizes/PriceButton.h"

namespace {

// In pixels: what is used up, between the piece and its prices.
constexpr float kPlacesHeight = 146;
constexpr float kNoteHeight = 64;
constexpr float kBoardsEdge = 12;
// Of the board.
constexpr float kPlaceX[] = {0.48f, 0.68f, 0.88f};
constexpr float kPlaceScale = 1.1f;
/// Its frame lies behind the place, and is seen around it.
constexpr float kMarkScale = 1.16f;
constexpr float kUsedUpX = 0.21f;
constexpr float kUsedUpWidth = 0.32f;
// Where the level is too low, of the height that the prices have.
constexpr float kWayOnY = 0.78f;
constexpr float kNeededY = 0.88f;
constexpr float kLevelY = 0.655f;
constexpr float kLaterChanceY = 0.45f;
constexpr float kLaterY = 0.17f;
constexpr float kLaterChance = 0.8f;
constexpr float kWhyX = 0.05f;
constexpr float kWayOnX = 0.73f;
constexpr float kWhyWidth = 0.4f;
/// Of a place: the sign that something lies there.
constexpr Point kReady{0.88f, 0.88f};
/// On the button of a place.
constexpr int kContent = 100;

}  // namespace

bool WeaponAdvanceLayer::init(const Ref<Weapon>& weapon) {
    // A piece that is no longer at hand gets no screen.
    if (!Layer::init() || !isAtHand(*weapon)) return false;
    m_pWeapon = weapon;
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::AdvancePiece), .help = Text::HelpOnAdvancing});
    Node* board = page.board;
    // The board is stacked from below: prices, a line of notes, the three places, and the smithy
    // with all the height that is left. Each sum is the foot of the next part.
    const float foot = BMLayout::toUnits(kForgeFoot);
    const float notes = foot + ForgePrices::getNeededHeight();
    const float places = notes + BMLayout::toUnits(kNoteHeight);
    const float piece = places + BMLayout::toUnits(kPlacesHeight);
    m_pChange = PieceChange::addTo(board, board->getHeight() - piece, 2,
                                   {this, [] { showWarning(TranslateUI(Text::ThisPieceAdvances)); }});
    addLists(board, piece);
    addPlaces(board, places);
    addNotes(board, notes + BMLayout::toUnits(kNoteHeight / 2));
    // Has to come before addWayOn(), which takes over its position and size.
    m_pPrices =
        ForgePrices::addTo(board, foot, TranslateUI(Text::AdvancePiece), {this, &WeaponAdvanceLayer::callWeaponAdv});
    addWayOn(board);
    // Before the first refresh(), which draws the places with what lies in them.
    autoLoad();
    refresh();
    observe(this, "event_refresh_equipment", &WeaponAdvanceLayer::refresh);
    return true;
}

// Both notes are written at the same spot; showChange() makes one of them visible at a time.
void WeaponAdvanceLayer::addNotes(Node* board, float middle) {
    const auto write = [=](Text text, Color color) {
        return board->add(
            Label::create(TranslateUI(text), {.size = 24, .color = color, .box = {0.93f * board->getWidth(), 0}}),
            {.at = {board->getWidth() / 2, middle}});
    };
    m_pHint = write(Text::AboutAdvancing, kOnPanel.value);
    m_pAboutFailure = write(Text::FailureCostsTheSame, kOnPanel.rare[2]);
}

void WeaponAdvanceLayer::addPlaces(Node* board, float foot) {
    Node* strip = board->add(Node::create(), {.at = {0, foot}});
    strip->setContentSize({board->getWidth(), BMLayout::toUnits(kPlacesHeight)});
    // Added before the places, so that it is drawn behind them.
    m_pMark = strip->add(Sprite::create("uiEffects/weapon/yingxiong_zhuangbei_xuanzhong.png"), {.scale = kMarkScale});
    m_pMark->setVisible(false);
    const char* picture = getSlotPicture(m_pWeapon->getBaseWeapon()->getType());
    for (size_t i = 0; i < m_arrPlaces.size(); ++i) {
        // Each button keeps its own index, by which callAddWeapon() finds the place.
        m_arrPlaces[i].button = uiAddButton(
            strip, makeButton({.normal = picture}, {this, [this, i] { callAddWeapon(i); }}), kPlaceX[i], 0.5f);
        m_arrPlaces[i].button->setScale(kPlaceScale);
    }
    strip->add(
        Label::create(
            TranslateUI(Text::UsedUp),
            {.font = "Title", .size = 30, .color = kOnPanel.value, .maxWidth = kUsedUpWidth * strip->getWidth()}),
        {.at = strip->at(kUsedUpX, 0.5f)});
}

// Fills the same area as the prices. refresh() shows it while the piece's level is too low, and
// the prices otherwise.
void WeaponAdvanceLayer::addWayOn(Node* board) {
    m_pWayOn = board->add(Node::create(), {.at = m_pPrices->getPosition()});
    m_pWayOn->setContentSize(m_pPrices->getContentSize());
    const float width = kWhyWidth * m_pWayOn->getWidth();
    m_pNeeded =
        m_pWayOn->add(Label::create("", {.font = "Title", .size = 34, .color = kOnPanel.value, .maxWidth = width}),
                      {.at = m_pWayOn->at(kWhyX, kNeededY), .anchor = {0, 0.5f}});
    // The middle of the text above it, which begins at 0.05 and may be 0.4 wide: 0.25.
    const Point level = m_pWayOn->at(kWhyX + kWhyWidth / 2, kLevelY);
    m_pLevelBar = m_pWayOn->add(GroovedBar::create(kPlainBar, width), {.at = level});
    m_pLevel = m_pWayOn->add(Label::create("", {.size = 25, .maxWidth = 0.9f * width}), {.at = level});
    uiAddButton(m_pWayOn, TranslateUI(Text::Reinforce), kWayOnX, kWayOnY,
                {this, [this] { openScreen("WeaponStrengLayer", m_pWeapon, {.covers = true}); }}, ButtonSize::LLL,
                ButtonRank::Main);
    // On a node of their own, so that showLater() can replace the chances and leave the buttons.
    m_pLaterChances = m_pWayOn->add(Node::create());
    m_arrLater = uiAddForgeButtons(m_pWayOn, kLaterY, {this, &WeaponAdvanceLayer::callWeaponAdv});
}

void WeaponAdvanceLayer::addLists(Node* board, float foot) {
    const auto addList = [&](const WeaponList::Act& act, float height) {
        return board->add(WeaponList::create({act}, height, WeaponList::Order::WeakestFirst),
                          {.at = {board->getWidth() / 2, foot}, .z = 1, .anchor = {0.5f, 0}});
    };
    // Reaches from the places almost to the board's top, over the smithy. The other list is a
    // single row high, since it holds the one piece of a place, and asks this one for that height,
    // so it is made second.
    m_pCandidates = addList({TranslateUI(Text::PutPieceIn), {this, &WeaponAdvanceLayer::callWeaponWear}},
                            board->getHeight() - BMLayout::toUnits(kBoardsEdge) - foot);
    m_pOccupant = addList({TranslateUI(Text::RemoveMaterial), {this, [this] { callWeaponWear(nullptr); }}},
                          m_pCandidates->getRowHeight());
}

// The weakest pieces come first in the candidates, so the stronger ones are spared. With two
// candidates the third place stays empty, and the hint is shown.
void WeaponAdvanceLayer::autoLoad() {
    const auto candidates = getCandidates();
    for (size_t i = 0; i < std::min(candidates.size(), m_arrPlaces.size()); ++i)
        m_arrPlaces[i].material = candidates[i];
    m_bNeedsHint = !isFull();
}

void WeaponAdvanceLayer::refresh() {
    // The piece itself may be gone by the time equipment changes; nothing below could be drawn
    // then.
    if (!isAtHand(*m_pWeapon)) return closeScreen(this);
    // Pieces that were used up, put on a hero or no longer match leave their places first, because
    // the drawing and isFull() below rely on them.
    for (Place& place : m_arrPlaces) {
        if (place.material != nullptr && !isMaterial(*place.material)) place.material = nullptr;
    }
    const bool isAddable = !getCandidates().empty();
    for (const Place& place : m_arrPlaces) showPlace(place, isAddable);
    showChange();
    const BaseWeaponQualityImprove* step = m_pWeapon->getBaseWeaponQualityImprove();
    // Without a further step nothing is needed, so the prices stay visible and isReady() explains
    // why nothing happens.
    const int needed = step != nullptr ? step->getImproveLevel() : 0;
    const int level = m_pWeapon->getLevel();
    m_pPrices->setVisible(level >= needed);
    m_pWayOn->setVisible(level < needed);
    if (step == nullptr) return;
    m_pLevel->setText(formatStr(TranslateUI(Text::LevelOfNeeded), level, needed));
    // Level 30 of 40 fills 75 percent, and a level above the needed one stops at 100. A needed
    // level of 0 counts as 1, to avoid dividing by it.
    m_pLevelBar->setPercent(
        std::min(100.0f, 100 * static_cast<float>(level) / static_cast<float>(std::max(needed, 1))));
    const AttemptPrices prices = getAdvancePrices(*m_pWeapon);
    m_pPrices->show(prices);
    m_pPrices->setMissing(!isFull());
    m_pNeeded->setText(formatStr(TranslateUI(Text::NeedsLevel), needed));
    showLater(prices);
}

// Shows what an attempt will cost and its chance while the level is still too low. The buttons
// stay and get new captions; the chances are made anew.
void WeaponAdvanceLayer::showLater(const AttemptPrices& prices) {
    m_pLaterChances->removeAll();
    for (const bool byDiamonds : {false, true}) {
        MenuItem* later = m_arrLater.at(byDiamonds ? 1 : 0);
        const AttemptPrice& price = prices.get(byDiamonds);
        setPricedCaption(later, TranslateUI(Text::AdvancePiece), price.type, price.amount);
        setPale(*later, true);
        m_pLaterChances->add(createChance(price),
                             {.at = {later->getPosition().x, kLaterChanceY * m_pWayOn->getHeight()},
                              .anchor = {0.5f, 0.5f},
                              .scale = kLaterChance});
    }
}

void WeaponAdvanceLayer::showPlace(const Place& place, bool isAddable) {
    MenuItem& button = *place.button;
    // The old content goes first, or each refresh would lay another picture on top.
    button.removeByTag(kContent);
    if (place.material != nullptr) {
        Node* piece = button.add(createPiece(*place.material), {.at = button.at(0.5f, 0.5f), .tag = kContent});
        piece->add(Sprite::create("forge/ready.png"), {.at = piece->at(kReady.x, kReady.y), .z = 1});
    } else if (isAddable) {
        button.add(Sprite::create("uiEffects/weapon/yingxiong_zhuangbei_jiahao.png"),
                   {.at = button.at(0.5f, 0.5f), .tag = kContent});
    }
}

void WeaponAdvanceLayer::showChange() {
    // What could be put in takes the place of the piece; the prices stay.
    m_pChange->setVisible(m_pCandidates->getCount() == 0);
    // The list with the one occupant covers only the lines, so the piece above them stays in
    // sight.
    m_pChange->setTold(m_pOccupant->getCount() == 0);
    m_pMark->setVisible(m_pCandidates->getCount() + m_pOccupant->getCount() > 0);
    m_pHint->setVisible(m_bNeedsHint);
    m_pAboutFailure->setVisible(!m_bNeedsHint);
    // Kept until hideLists() clears it, so a refresh() after a success does not lose the
    // comparison.
    if (m_pBefore != nullptr) return m_pChange->show(*m_pBefore, *m_pWeapon, TranslateUI(Text::PieceHasAdvanced));
    const BaseWeapon& kind = *m_pWeapon->getBaseWeapon();
    // The next quality of a kind has the following id, 13 after 12. If that id belongs to another
    // type, there is none to show.
    const BaseWeapon* next = rowsOf<BaseWeapon>().find(kind.getBaseId() + 1);
    const bool hasNext = next != nullptr && next->getType() == kind.getType();
    if (!hasNext || m_pWeapon->getBaseWeaponQualityImprove() == nullptr) return m_pChange->show(*m_pWeapon);
    // The piece made here lives until the call ends, which is enough, as show() only reads it.
    m_pChange->show(*m_pWeapon, *makePiece(next->getBaseId(), m_pWeapon->getLevel()),
                    TranslateUI(Text::AfterAdvancing));
}

// Another piece of the same name, quality and type that no hero wears and that is still at hand.
bool WeaponAdvanceLayer::isMaterial(const Weapon& other) const {
    if (&other == m_pWeapon || other.getHeroId() != 0 || !isAtHand(other)) return false;
    const BaseWeapon& kind = *m_pWeapon->getBaseWeapon();
    const BaseWeapon& otherKind = *other.getBaseWeapon();
    return otherKind.getName() == kind.getName() && otherKind.getQuality() == kind.getQuality() &&
           otherKind.getType() == kind.getType();
}

std::vector<Ref<Weapon>> WeaponAdvanceLayer::getCandidates() const {
    std::vector<Ref<Weapon>> pieces = getSpare(m_pWeapon->getBaseWeapon()->getType());
    // What lies in a place already is left out, so no piece can fill two of them.
    std::erase_if(pieces, [this](const Ref<Weapon>& piece) {
        return !isMaterial(*piece) || std::ranges::count(m_arrPlaces, piece, &Place::material) != 0;
    });
    // Stable, so pieces of one level keep the order in which getSpare() gives them.
    std::ranges::stable_sort(pieces, {}, [](const Ref<Weapon>& piece) { return piece->getLevel(); });
    return pieces;
}

bool WeaponAdvanceLayer::isFull() const {
    return std::ranges::count(m_arrPlaces, nullptr, &Place::material) == 0;
}

void WeaponAdvanceLayer::callAddWeapon(size_t place) {
    m_pChosen = &m_arrPlaces.at(place);
    m_pMark->setPosition(m_pChosen->button->getPosition());
    // Both lists are emptied before one is filled, so never more than one is open. This also ends
    // the hint and the look back at the last success.
    hideLists();
    const auto candidates = getCandidates();
    // A filled place offers to take its piece out; an empty one offers the candidates. If there
    // are none, the list stays empty and the smithy remains visible.
    if (m_pChosen->material != nullptr) {
        m_pOccupant->show({m_pChosen->material});
    } else {
        if (candidates.empty()) showWarning(TranslateUI(Text::NoOtherPieceLikeThis));
        m_pCandidates->show(candidates);
    }
    // After the lists are set, because it goes by how many pieces they hold.
    showChange();
}

// A null piece empties the chosen place. It is stored before the lists are emptied, as the
// reference may come from one of them. callAddWeapon() must have chosen the place.
void WeaponAdvanceLayer::callWeaponWear(const Ref<Weapon>& material) {
    m_pChosen->material = material;
    hideLists();
    refresh();
}

void WeaponAdvanceLayer::hideLists() {
    for (WeaponList* list : {m_pCandidates, m_pOccupant}) list->show({});
    m_bNeedsHint = false;
    m_pBefore = nullptr;
}

// Conditions are checked before the payment, and advance() is handed on as what follows it.
void WeaponAdvanceLayer::callWeaponAdv(bool byDiamonds) {
    if (isReady(byDiamonds)) m_pPrices->pay(byDiamonds, {this, [this, byDiamonds] { advance(byDiamonds); }});
}

void WeaponAdvanceLayer::advance(bool byDiamonds) {
    hideLists();
    AudioMgr::sharedInstance().musicWeaponAdv();
    m_pChange->play("uiEffects/weapon/zhuangbei_texiao_jinjie0%d.png", 11);
    // The old state is copied now, while the request is sent. By the time of the answer m_pWeapon
    // itself may have changed, and there would be nothing left to compare it with.
    advanceWeapon(m_pWeapon, {m_arrPlaces[0].material, m_arrPlaces[1].material, m_arrPlaces[2].material}, byDiamonds,
                  {this, [this, before = makePiece(m_pWeapon->getBaseId(), m_pWeapon->getLevel())](int status) {
                       respUpgradeEquipment(status, before);
                   }});
}

// The first condition that fails is the one the player hears about. Without diamonds the purse is
// checked before the level, with diamonds after it, so nobody is sent for diamonds while the level
// is too low.
bool WeaponAdvanceLayer::isReady(bool byDiamonds) {
    const BaseWeaponQualityImprove* step = m_pWeapon->getBaseWeaponQualityImprove();
    const auto refuse = [](Text text) {
        showWarning(TranslateUI(text));
        return false;
    };
    if (step == nullptr) return refuse(Text::PieceAtHighestQuality);
    if (!isFull()) return refuse(Text::FillSlotsFirst);
    if (!byDiamonds && !m_pPrices->checkPurse(false)) return false;
    if (m_pWeapon->getLevel() < step->getImproveLevel()) return refuse(Text::PieceLevelTooLow);
    return !byDiamonds || m_pPrices->checkPurse(true);
}

void WeaponAdvanceLayer::respUpgradeEquipment(int status, const Ref<Weapon>& before) {
    // A failed attempt is a regular outcome with a message of its own; any other status but
    // success goes to the general one.
    if (status != iSUCCESS && status != kForgingFailed) return alertRespInfo(status);
    if (status == kForgingFailed) return showWarning(TranslateUI(Text::AdvancingFailed));
    showToast(TranslateUI(Text::PieceHasAdvanced));
    // Set before showChange(), which then compares the old piece with the advanced one.
    m_pBefore = before;
    showChange();
}
