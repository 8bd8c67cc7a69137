/*
 * The screen for one slot of a hero: the worn piece or a hint above, the spare pieces in a list,
 * and below them the suit, if the worn piece has one. showSlot() builds the lasting nodes once for
 * a slot, and refresh() fills and measures them anew from the model. Wearing, taking off and
 * selling send an order and only react to its status; the redrawing is left to the two events that
 * init() observes. m_pWorn and m_pPiece belong to the latest refresh(), and the buttons and
 * effects rely on them.
 */
#include "equipment/WeaponListLayer.h"

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/visuals/NineSlice.h"
#include "equipment/PieceText.h"
#include "equipment/Suit.h"
#include "equipment/WeaponList.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseWeapon.h"
#include "localdb/rows/BaseWeaponQualityImprove.h"
#include "model/Front.h"
#include "model/heroes/EquipmentBonus.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/WeaponOrders.h"
#include "model/troops/Outfit.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Missing.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"
#include "uikit/people/EquipmentLook.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroGain.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/HeroScene.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// Pieces from this quality on are not sold by mistake.
constexpr int kPrecious = 4;

// Of the scene above the list, where the piece lies before the hero.
constexpr Point kPiece{0.135f, 0.5f};
// Of the height of the scene, whatever the size of the picture: in a scene 270 high, a picture of
// 216 is scaled by 0.64 * 270 / 216 = 0.8.
constexpr float kPieceShare = 0.64f;
constexpr Rect kFacts{0.26f, 0.14f, 0.312f, 0.74f};
// These two, like kHintRight, are fractions of the facts' own width and not of the scene's.
constexpr float kFactsLeft = 0;
constexpr float kFactsRight = 1;
/// Lines of an empty slot reach farther.
constexpr float kHintRight = 1.075f;
constexpr Point kGained{0.61f, 0.11f};
constexpr float kGainedWidth = 0.42f;
/// Why he keeps it on.
constexpr Point kDuty{0.67f, 0.11f};
constexpr float kDutyWidth = 0.38f;

// In pixels.
constexpr float kSceneHeight = 270;
constexpr float kSuitStrip = 152;
// The strip for the buttons under the scene. The panel has it only when something is worn.
constexpr float kActsHeight = 76;
constexpr float kEdge = 12;
constexpr float kSmithyGap = 8;
/// Beside the smithy's title, an arrow to where more pieces are.
constexpr Point kWay{0.92f, 0.74f};
constexpr float kSceneCorner = 40;

}  // namespace

bool WeaponListLayer::init(const Ref<Hero>& hero, int slot) {
    if (!Layer::init()) return false;
    m_pHero = hero;
    showSlot(slot);
    // Observed only after showSlot(), as refresh() uses the nodes that are built there.
    observe(this, "event_refresh_equipment", &WeaponListLayer::refresh);
    observe(this, "event_refresh_heroes", &WeaponListLayer::refresh);
    return true;
}

void WeaponListLayer::showSlot(int slot) {
    m_iSlot = slot;
    // removeAll() takes this button away too; a pointer left over would mislead showSmithy(),
    // which removes the former button first.
    m_pSmithy = nullptr;
    removeAll();
    m_pBoard = uiAddPage(this, {.title = getSlotName(slot), .help = Text::HelpOnEquipment}).board;
    m_pInfoPanel = add(Node::create(), {.anchor = {0.5f, 1}});
    m_pSuit = add(Node::create(), {.anchor = {0.5f, 0}});
    // The height given here is provisional, as refresh() sets the real one. Wearing is grey only
    // when a piece would have to come off a hero who can't change his outfit; an empty slot can be
    // filled even then.
    m_pList = add(WeaponList::create({{.caption = TranslateUI(Text::WearPiece),
                                       .call = {this, &WeaponListLayer::callWeaponWear},
                                       .isClosed = [this] { return m_pWorn != nullptr && !canChangeOutfit(*m_pHero); }},
                                      {TranslateUI(Text::SellPiece), {this, &WeaponListLayer::callWeaponSale}, true}},
                                     m_pBoard->getHeight() / 2),
                  {.anchor = {0.5f, 0}});
    refresh();
}

void WeaponListLayer::refresh() {
    // m_pHero stays set even when the hero has left the player's heroes, so only a lookup by id
    // tells that the screen has lost its subject.
    if (HeroHelper::getHeroById(m_pHero->getId()) == nullptr) return closeScreen(this);
    m_pWorn = findWorn(m_pHero->getId(), m_iSlot);
    m_pInfoPanel->removeAll();
    m_pSuit->removeAll();
    // The list has what the slot leaves above it, and the suit below.
    const Rect board = m_pBoard->getBoundingBox();
    const float edge = BMLayout::toUnits(kEdge);
    const bool hasSuit = m_pWorn != nullptr && m_pWorn->getBaseWeapon()->getSuitType() != 0;
    // Comes to 270 + 76 = 346 pixels with a worn piece, and 270 + 6 = 276 with an empty slot.
    const float height = BMLayout::toUnits(kSceneHeight + (m_pWorn != nullptr ? kActsHeight : kEdge / 2));
    const float foot = hasSuit ? BMLayout::toUnits(kSuitStrip) : 0;
    m_pInfoPanel->setContentSize({board.width - 2 * edge, height});
    m_pInfoPanel->setPosition({getWidth() / 2, board.top() - edge});
    m_pSuit->setContentSize({board.width - 2 * edge, foot});
    m_pSuit->setPosition({getWidth() / 2, board.y + edge});
    // The list gets the rest. On a board of 1000 pixels, a worn piece of a suit leaves 1000 - 346
    // - 152 - 24 = 478, an empty slot 1000 - 276 - 24 = 700.
    m_pList->setContentSize({m_pList->getWidth(), board.height - height - foot - 2 * edge});
    m_pList->setPosition({getWidth() / 2, board.y + edge + foot});
    m_pWorn != nullptr ? showWorn(*m_pWorn) : showEmptySlot();
    // Has to precede show(), which sorts and fills the rows by this comparison.
    m_pList->compareWith(m_pHero, m_pWorn.get());
    m_pList->show(getSpare(m_iSlot));
    // Comes last, because the room left depends on both the new height of the list and its new
    // count of rows.
    showSmithy();
}

void WeaponListLayer::showSmithy() {
    if (m_pSmithy != nullptr) m_pSmithy->removeFromParent();
    m_pSmithy = nullptr;
    const float gap = BMLayout::toUnits(kSmithyGap);
    // Asks for a picture that leaves a gap above and below: a list 700 high with 520 taken by rows
    // leaves 180, and with gaps of 8 the picture may have 164. If null comes back, there is no
    // button.
    const Ref<Vista> smithy = Vista::fit("smithy", m_pList->getRoomLeft() - 2 * gap, TranslateUI(Text::FindEquipment),
                                         TranslateUI(Text::WhereEquipmentIs));
    if (smithy == nullptr) return;
    const Node* plate = smithy->getPlate();
    smithy->getPlate()->add(Sprite::create("vista/arrow.png"), {.at = plate->at(kWay.x, kWay.y)});
    m_pSmithy = uiAddButton(
        this, makeButton({.normal = smithy}, {this, [] { openScreen("RewardLayer", {.covers = true}); }}), 0.5f, 0);
    // Set afterwards, since the height of the button is known only now. It rests one gap above the
    // lower edge of the list.
    m_pSmithy->setPositionY(m_pList->getBoundingBox().y + gap + m_pSmithy->getHeight() / 2);
}

Node* WeaponListLayer::addHero(const Ref<Sprite>& piece) {
    // The scene's share of the panel, measured from the top: with a worn piece 270 / 346, about
    // 0.78, which leaves the lower 0.22 to the buttons.
    const float height = BMLayout::toUnits(kSceneHeight) / m_pInfoPanel->getHeight();
    Node* scene = addHeroScene(m_pInfoPanel, *m_pHero, {0, 1 - height, 1, height});
    scene->add(NineSlice::create(HeroLook(m_pHero->getNewId()).getFrame(), scene->getContentSize(),
                                 Insets::all(BMLayout::toUnits(kSceneCorner))),
               {.at = scene->at(0.5f, 0.5f)});
    // Kept for showPutOn() and for the plate in showWorn(). It becomes null if there is no
    // picture, and is renewed with each refresh().
    m_pPiece = piece.get();
    if (piece != nullptr)
        scene->add(piece, {.at = scene->at(kPiece.x, kPiece.y),
                           .z = 1,
                           .scale = kPieceShare * scene->getHeight() / piece->getHeight()});
    Node* facts = scene->add(Node::create(), {.at = scene->at(kFacts.x, kFacts.y)});
    facts->setContentSize({kFacts.width * scene->getWidth(), kFacts.height * scene->getHeight()});
    return facts;
}

void WeaponListLayer::showEmptySlot() {
    Node* plate = addHero(Sprite::create(getSlotPicture(m_iSlot)));
    const float width = (kHintRight - kFactsLeft) * plate->getWidth();
    const auto spare = getSpare(m_iSlot);
    // Alone, the title stands in the middle; with spare pieces it moves to the top and makes room
    // for the hint below it.
    const Label* title = plate->add(
        Label::create(formatStr(TranslateUI(Text::ChoosePieceForSlot), getSlotName(m_iSlot)),
                      {.font = "Title", .size = 26, .color = kOnPanel.value, .box = {width, 0}, .align = Align::Left}),
        {.at = plate->at(kFactsLeft, spare.empty() ? 0.5f : 1), .anchor = {0, spare.empty() ? 0.5f : 1.0f}});
    if (spare.empty()) return;
    // All pieces for a slot are good for the same.
    const TextStyle hint{.size = 23, .color = kOnPanel.caption, .box = {width, 0}, .align = Align::Left};
    plate->add(
        Label::create(spare.front()->getBaseWeapon()->getDesc(), hint),
        {.at = {title->getPosition().x, title->getBoundingBox().y - BMLayout::toUnits(kEdge / 2)}, .anchor = {0, 1}});
}

void WeaponListLayer::showWorn(const Weapon& worn) {
    // A fully grown piece has no more use for reinforcing, so that button is left out, the other
    // two spread out, and advancing becomes the main one.
    const bool isGrown = worn.getLevel() >= kHighestReinforcement;
    Node* facts = addHero(createPiece(worn));
    uiAddPieceFacts(facts, worn, kFactsLeft, kFactsRight);
    if (isGrown)
        facts->add(
            Label::create(TranslateUI(Text::HighestSkillLevel),
                          {.font = "Title", .size = 24, .color = kOnPanel.caption, .maxWidth = facts->getWidth()}),
            {.at = facts->at(kFactsLeft, 0), .anchor = {0, 0.5f}});
    if (!canChangeOutfit(*m_pHero)) {
        Node* scene = m_pPiece->getParent();
        NamePlate* duty =
            scene->add(NamePlate::create(tellAway(), {.size = 26}), {.at = scene->at(kDuty.x, kDuty.y), .z = 2});
        duty->setSign("state/locked.png");
        duty->fit(kDutyWidth * scene->getWidth());
    }
    if (worn.getBaseWeapon()->getSuitType() != 0) uiAddSuit(m_pSuit, worn, 0.5f);
    // Reads m_pWorn at the tap and doesn't hold on to the worn reference, which is only good
    // during this call.
    const auto open = [this](ScreenWith<Weapon> screen) { openScreen(screen, m_pWorn, {.covers = true}); };
    MenuItem* advance =
        addAct(Text::AdvancePiece, isGrown ? 0.27f : 0.5f, {this, [open] { open("WeaponAdvanceLayer"); }},
               isGrown ? ButtonRank::Main : ButtonRank::Act);
    // Null if there is no further step for this piece; then no level is asked for.
    const BaseWeaponQualityImprove* step = worn.getBaseWeaponQualityImprove();
    if (step != nullptr && worn.getLevel() < step->getImproveLevel())
        setMissing(advance,
                   {.what = formatStr(TranslateUI(Text::NeedsLevel), step->getImproveLevel()), .hasAnswer = true},
                   kOnPanel);
    setPale(*addAct(Text::TakeOff, isGrown ? 0.73f : 0.8f, {this, &WeaponListLayer::callWeaponTakeoff}),
            !canChangeOutfit(*m_pHero));
    if (worn.getBaseWeapon()->getQuality() >= kHighestQuality) {
        ashing(advance);
        // It can't get any better.
        advance->add(Sprite::create("SecondUIBG/yinzhangyilingqu.png"),
                     {.at = advance->at(0.97f, 0.75f), .scale = 0.45f});
    }
    // Whoever has a better one wears that first.
    if (!isGrown)
        addAct(Text::Reinforce, 0.2f, {this, [open] { open("WeaponStrengLayer"); }},
               canImprove(*m_pHero, m_iSlot) ? ButtonRank::Act : ButtonRank::Main);
}

MenuItem* WeaponListLayer::addAct(Text caption, float x, const MenuItem::Call& act, ButtonRank rank) {
    // In the middle of the button strip: 38 of 346 pixels, about 0.11 of the panel.
    return uiAddButton(m_pInfoPanel, TranslateUI(caption), x,
                       BMLayout::toUnits(kActsHeight / 2) / m_pInfoPanel->getHeight(), act, ButtonSize::LL, rank);
}

void WeaponListLayer::callWeaponTakeoff() {
    // The grey button still takes taps, so the check is repeated here and the player learns the
    // reason.
    if (!canChangeOutfit(*m_pHero)) return showWarning(tellAway());
    // A piece that has just joined the list is sorted to its top, so scrolling there brings it
    // into view.
    const auto respond = [this](int status) { status == iSUCCESS ? m_pList->scrollToTop() : alertRespInfo(status); };
    takeOff(m_pHero, m_pWorn, {this, respond});
}

void WeaponListLayer::callWeaponWear(const Ref<Weapon>& piece) {
    if (m_pWorn != nullptr && !canChangeOutfit(*m_pHero)) return showWarning(tellAway());
    // Pairs and values are taken before the order is sent; the answer compares them with the state
    // after it, so the model must have changed by then.
    const size_t pairs = getPairBonuses(getWorn(m_pHero->getId())).size();
    const auto respond = [this, pairs, before = getValues()](int status) {
        if (status != iSUCCESS) return alertRespInfo(status);
        m_pList->scrollToTop();
        showPutOn(before);
        celebratePairs(*m_pHero, pairs);
    };
    putOn(m_pHero, piece, {this, respond});
}

std::string WeaponListLayer::tellAway() const {
    return formatStr(TranslateUI(Text::IsAway), getHeroName(m_pHero->getNewId()));
}

std::array<int64_t, 4> WeaponListLayer::getValues() const {
    return getCardValues(*m_pHero, getWorn(m_pHero->getId()));
}

void WeaponListLayer::showPutOn(const std::array<int64_t, 4>& before) {
    constexpr float kLands = 0.35f;
    constexpr float kFrom = 2.2f;
    constexpr float kReads = 2.5f;
    if (m_pPiece == nullptr) return;
    AudioMgr::sharedInstance().musicWeaponStreng();
    // The scale that addHero() gave is where the fall has to end; the piece starts at 2.2 times
    // that.
    const float size = m_pPiece->getScale();
    m_pPiece->setScale(kFrom * size);
    m_pPiece->run(powerIn(scaleTo(kLands, size), 2));
    // What he has gained by it stands below his face.
    const std::string gains = describeGains(before, getValues());
    // The piece still lands when nothing has been gained; only the plate is left out.
    if (gains.empty()) return;
    Node* scene = m_pPiece->getParent();
    const TextStyle style{.size = 28, .color = kOnBoard.good, .maxWidth = kGainedWidth * scene->getWidth()};
    NamePlate* plate = scene->add(NamePlate::create(gains, style), {.at = scene->at(kGained.x, kGained.y), .z = 2});
    plate->setScale(0);
    // Waits until the piece has landed, grows, stays and shrinks: 0.35 + 0.35 + 2.5 + 0.35 = 3.55
    // seconds, after which the plate removes itself.
    plate->run(sequence(delay(kLands), sineOut(scaleTo(kLands, 1)), delay(kReads), scaleTo(kLands, 0), removeSelf()));
}

void WeaponListLayer::callWeaponSale(const Ref<Weapon>& piece) {
    const bool isPrecious = piece->getBaseWeapon()->getQuality() >= kPrecious;
    // Quality 3 is sold after one question; from quality 4 on, agreeing only leads to a second
    // one.
    const auto agree = [this, piece, isPrecious] { isPrecious ? callSellGuess(piece) : reqSellEquipment(piece); };
    BMMessageBox::show({.text = formatStr(TranslateUI(Text::AskSellPiece), getSellPrice(piece->getLevel())),
                        .rank = ButtonRank::Grave,
                        .ok = {this, agree}});
}

void WeaponListLayer::callSellGuess(const Ref<Weapon>& piece) {
    BMMessageBox::show({.text = TranslateUI(Text::AskSellPreciousPiece),
                        .rank = ButtonRank::Grave,
                        .ok = {this, [this, piece] { reqSellEquipment(piece); }}});
}

void WeaponListLayer::reqSellEquipment(const Ref<Weapon>& piece) {
    // The price is worked out before the sale and kept in the answer, so the toast names the same
    // sum as the question did, provided the level hasn't changed in between.
    const auto respond = [price = getSellPrice(piece->getLevel())](int status) {
        status == iSUCCESS ? showToast(formatStr(TranslateUI(Text::PieceSold), price)) : alertRespInfo(status);
    };
    sellWeapon(piece, {this, respond});
}
