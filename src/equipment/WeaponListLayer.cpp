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
#include "uikit/widgets/MultiText.h"

namespace {

/// Pieces from this quality on are not sold by mistake.
constexpr int kPrecious = 4;

// Places on the panel above the list, by fractions of its size.
constexpr float kPiecePicture = 0.16f;
constexpr Point kPieceText{0.32f, 0.26f};
constexpr Size kPieceTextRoom{0.64f, 0.61f};
constexpr float kPieceButtons = 0.15f;
constexpr float kPieceSize = 1.6f;
/// In pixels.
constexpr float kSmithyGap = 8;

}  // namespace

bool WeaponListLayer::init(const Ref<Hero>& hero, int slot) {
    if (!Layer::init()) return false;
    m_pHero = hero;
    m_iSlot = slot;
    uiAddPage(this, {.title = getSlotName(slot), .help = Text::HelpOnEquipment});
    // As large as the picture of a panel, which would only put another frame into that of the page.
    m_pInfoPanel =
        add(Node::create(), {.at = at(0.5f, BMLayout::choose(0.76f, 0.785f, 0.76f)), .anchor = {0.5f, 0.5f}});
    m_pInfoPanel->setContentSize(Sprite::create("di005.png")->getContentSize());
    m_pList = add(WeaponList::create({{TranslateUI(Text::WearPiece), {this, &WeaponListLayer::callWeaponWear}},
                                      {TranslateUI(Text::SellPiece), {this, &WeaponListLayer::callWeaponSale}, true}},
                                     BMLayout::choose(0.6f, 0.65f, 0.585f) * getHeight()),
                  {.at = at(0.5f, BMLayout::choose(0.32f, 0.34f, 0.31f)), .anchor = {0.5f, 0.5f}});
    refresh();
    observe(this, "event_refresh_equipment", &WeaponListLayer::refresh);
    observe(this, "event_refresh_heroes", &WeaponListLayer::refresh);
    return true;
}

void WeaponListLayer::refresh() {
    if (HeroHelper::getHeroById(m_pHero->getId()) == nullptr) return closeScreen(this);
    m_pWorn = findWorn(m_pHero->getId(), m_iSlot);
    m_pInfoPanel->removeAll();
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
    m_pInfoPanel->add(Sprite::create(getSlotPicture(m_iSlot)),
                      {.at = m_pInfoPanel->at(kPiecePicture, 0.5f), .scale = kPieceSize});
    const TextStyle style{
        .font = "Title", .size = 30, .box = {kPieceTextRoom.width * m_pInfoPanel->getWidth(), 0}, .align = Align::Left};
    m_pInfoPanel->add(Label::create(formatStr(TranslateUI(Text::ChoosePieceForSlot), getSlotName(m_iSlot)), style),
                      {.at = m_pInfoPanel->at(kPieceText.x, 0.5f), .anchor = {0, 0.5f}});
}

void WeaponListLayer::showWorn(const Weapon& worn) {
    m_pInfoPanel->add(createPiece(worn), {.at = m_pInfoPanel->at(kPiecePicture, 0.6f), .scale = kPieceSize});
    const Size room{kPieceTextRoom.width * m_pInfoPanel->getWidth(), kPieceTextRoom.height * m_pInfoPanel->getHeight()};
    m_pInfoPanel->add(MultiText::create(describeWornPiece(worn), {.box = room}),
                      {.at = m_pInfoPanel->at(kPieceText.x, kPieceText.y)});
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
    return uiAddButton(m_pInfoPanel, TranslateUI(caption), x, kPieceButtons, act, ButtonSize::LL);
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
