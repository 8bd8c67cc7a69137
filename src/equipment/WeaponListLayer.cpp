#include "equipment/WeaponListLayer.h"

#include "base/Format.h"
#include "equipment/PieceText.h"
#include "equipment/WeaponList.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/Front.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/WeaponOrders.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/EquipmentLook.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"

namespace {

/// Pieces from this quality on are not sold by mistake.
constexpr int kPrecious = 4;

// Places on the panel above the list, by fractions of its width.
constexpr float kPieceX = 0.105f;
constexpr float kTextLeft = 0.21f;
constexpr float kTextRight = 0.58f;
constexpr float kSuitLeft = 0.62f;
constexpr float kSuitRight = 0.97f;
// In pixels.
constexpr float kWornHeight = 284;
constexpr float kEmptyHeight = 150;
constexpr float kPieceDown = 88;
constexpr float kActsUp = 46;
constexpr float kEdge = 12;
constexpr float kSmithyGap = 8;
constexpr float kPieceSize = 1.15f;

}  // namespace

bool WeaponListLayer::init(const Ref<Hero>& hero, int slot) {
    if (!Layer::init()) return false;
    m_pHero = hero;
    m_iSlot = slot;
    m_pBoard = uiAddPage(this, {.title = getSlotName(slot), .help = Text::HelpOnEquipment}).board;
    m_pInfoPanel = add(Node::create(), {.anchor = {0.5f, 1}});
    m_pList = add(WeaponList::create({{TranslateUI(Text::WearPiece), {this, &WeaponListLayer::callWeaponWear}},
                                      {TranslateUI(Text::SellPiece), {this, &WeaponListLayer::callWeaponSale}, true}},
                                     m_pBoard->getHeight() / 2),
                  {.anchor = {0.5f, 0}});
    refresh();
    observe(this, "event_refresh_equipment", &WeaponListLayer::refresh);
    observe(this, "event_refresh_heroes", &WeaponListLayer::refresh);
    return true;
}

void WeaponListLayer::refresh() {
    if (HeroHelper::getHeroById(m_pHero->getId()) == nullptr) return closeScreen(this);
    m_pWorn = findWorn(m_pHero->getId(), m_iSlot);
    m_pInfoPanel->removeAll();
    // The list has what the slot leaves.
    const Rect board = m_pBoard->getBoundingBox();
    const float edge = BMLayout::toUnits(kEdge);
    const float height = BMLayout::toUnits(m_pWorn != nullptr ? kWornHeight : kEmptyHeight);
    m_pInfoPanel->setContentSize({board.width - 2 * edge, height});
    m_pInfoPanel->setPosition({getWidth() / 2, board.top() - edge});
    m_pList->setContentSize({m_pList->getWidth(), board.height - height - 2 * edge});
    m_pList->setPosition({getWidth() / 2, board.y + edge});
    m_pWorn != nullptr ? showWorn(*m_pWorn) : showEmptySlot();
    m_pList->compareWith(m_pWorn.get());
    m_pList->show(getSpare(m_iSlot));
    showSmithy();
}

void WeaponListLayer::showSmithy() {
    if (m_pSmithy != nullptr) m_pSmithy->removeFromParent();
    m_pSmithy = nullptr;
    const float gap = BMLayout::toUnits(kSmithyGap);
    const Ref<Vista> smithy = Vista::fit("smithy", m_pList->getRoomLeft() - 2 * gap, TranslateUI(Text::FindEquipment),
                                         TranslateUI(Text::WhereEquipmentIs));
    if (smithy != nullptr)
        m_pSmithy = add(smithy, {.at = {getWidth() / 2, m_pList->getBoundingBox().y + gap}, .anchor = {0.5f, 0}});
}

void WeaponListLayer::showEmptySlot() {
    m_pInfoPanel->add(Sprite::create(getSlotPicture(m_iSlot)), {.at = m_pInfoPanel->at(kPieceX, 0.5f)});
    const TextStyle style{.font = "Title",
                          .size = 27,
                          .box = {(kSuitRight - kTextLeft) * m_pInfoPanel->getWidth(), 0},
                          .align = Align::Left};
    const auto spare = getSpare(m_iSlot);
    m_pInfoPanel->add(Label::create(formatStr(TranslateUI(Text::ChoosePieceForSlot), getSlotName(m_iSlot)), style),
                      {.at = m_pInfoPanel->at(kTextLeft, spare.empty() ? 0.5f : 0.7f), .anchor = {0, 0.5f}});
    if (spare.empty()) return;
    // All pieces for a slot are good for the same.
    const TextStyle hint{.size = 25, .color = kOnBoard.caption, .box = style.box, .align = Align::Left};
    m_pInfoPanel->add(Label::create(spare.front()->getBaseWeapon()->getDesc(), hint),
                      {.at = m_pInfoPanel->at(kTextLeft, 0.25f), .anchor = {0, 0.5f}});
}

void WeaponListLayer::showWorn(const Weapon& worn) {
    const Point place{kPieceX * m_pInfoPanel->getWidth(), m_pInfoPanel->getHeight() - BMLayout::toUnits(kPieceDown)};
    m_pInfoPanel->add(createPiece(worn), {.at = place, .scale = kPieceSize});
    const bool hasSuit = worn.getBaseWeapon()->getSuitType() != 0;
    uiAddPieceFacts(m_pInfoPanel, worn, kTextLeft, hasSuit ? kTextRight : kSuitRight);
    if (hasSuit) uiAddSuit(m_pInfoPanel, worn, kSuitLeft, kSuitRight);
    const auto open = [this](ScreenWith<Weapon> screen) { openScreen(screen, m_pWorn, {.covers = true}); };
    MenuItem* advance = addAct(Text::AdvancePiece, 0.2f, {this, [open] { open("WeaponAdvanceLayer"); }});
    MenuItem* reinforce = addAct(Text::Reinforce, 0.5f, {this, [open] { open("WeaponStrengLayer"); }});
    addAct(Text::TakeOff, 0.8f, {this, &WeaponListLayer::callWeaponTakeoff});
    if (worn.getBaseWeapon()->getQuality() >= kHighestQuality) {
        ashing(advance);
        // It can't get any better.
        advance->add(Sprite::create("SecondUIBG/yinzhangyilingqu.png"),
                     {.at = advance->at(0.97f, 0.75f), .scale = 0.45f});
    }
    if (worn.getLevel() < kHighestReinforcement) return;
    ashing(reinforce);
    setCaption(reinforce, TranslateUI(Text::HighestSkillLevel));
}

MenuItem* WeaponListLayer::addAct(Text caption, float x, const MenuItem::Call& act) {
    return uiAddButton(m_pInfoPanel, TranslateUI(caption), x, BMLayout::toUnits(kActsUp) / m_pInfoPanel->getHeight(),
                       act, ButtonSize::LL);
}

void WeaponListLayer::callWeaponTakeoff() {
    if (m_pHero->getIsGroup()) return showWarning(TranslateUI(Text::CantTakeOffInTroop));
    const auto respond = [this](int status) { status == iSUCCESS ? m_pList->scrollToTop() : alertRespInfo(status); };
    takeOffWeapon(m_pWorn, {this, respond});
}

void WeaponListLayer::callWeaponWear(const Ref<Weapon>& piece) {
    if (m_pWorn != nullptr && m_pHero->getIsGroup()) return showWarning(TranslateUI(Text::CantChangeInTroop));
    wearWeapon(piece, m_pHero->getId(), {this, [](int status) { alertRespInfo(status); }});
}

void WeaponListLayer::callWeaponSale(const Ref<Weapon>& piece) {
    const bool isPrecious = piece->getBaseWeapon()->getQuality() >= kPrecious;
    const auto agree = [this, piece, isPrecious] { isPrecious ? callSellGuess(piece) : reqSellEquipment(piece); };
    BMMessageBox::show(
        {.text = formatStr(TranslateUI(Text::AskSellPiece), getSellPrice(piece->getLevel())), .ok = {this, agree}});
}

void WeaponListLayer::callSellGuess(const Ref<Weapon>& piece) {
    BMMessageBox::show(
        {.text = TranslateUI(Text::AskSellPreciousPiece), .ok = {this, [this, piece] { reqSellEquipment(piece); }}});
}

void WeaponListLayer::reqSellEquipment(const Ref<Weapon>& piece) {
    const auto respond = [price = getSellPrice(piece->getLevel())](int status) {
        status == iSUCCESS ? showToast(formatStr(TranslateUI(Text::PieceSold), price)) : alertRespInfo(status);
    };
    sellWeapon(piece, {this, respond});
}
