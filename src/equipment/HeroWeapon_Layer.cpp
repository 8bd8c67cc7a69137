/*
 * Shows a hero's card with his equipment slots, and below it the one thing most worth doing next.
 * Everything visible is rebuilt by refresh, whether another hero is shown, the equipment event
 * arrives, or a request to wear the best pieces succeeds. The texts of what he gained last outlive
 * these rebuilds in m_oStrGains, until another hero comes or a slot is opened. A tap on a slot
 * either opens the list of pieces for it or tells why there is none.
 */
#include "equipment/HeroWeapon_Layer.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/text/Label.h"
#include "equipment/Suit.h"
#include "equipment/WeaponListLayer.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/Front.h"
#include "model/heroes/EquipmentBonus.h"
#include "model/heroes/EquipmentRules.h"
#include "model/troops/Outfit.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/people/EquipmentLook.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroGain.h"
#include "uikit/people/HeroPage.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Tag.h"

namespace {

constexpr float kSlotScale = 0.96f;
/// In pixels.
constexpr float kBetweenSlots = 14;
/// Below it stands what the slot is for, or how good its piece is.
constexpr float kSlotPlateY = 0.1f;
/// Of a slot for which he has nothing.
constexpr uint8_t kNothingThere = 165;
/// Of a slot for which something better lies ready.
constexpr Point kBetterSign{0.86f, 0.86f};
constexpr Point kNewPiece{0.3f, 0.96f};
/// What can be done for him, or what comes next, in pixels below his card.
constexpr float kBelow = 84;
constexpr float kComingX = 0.05f;
constexpr float kComingWidth = 0.5f;
constexpr float kTrainToWearX = 0.78f;

/// What he can look forward to.
const BaseWeapon* findFinePiece(int slot) {
    // The first kind in the table with this slot and quality is taken; without one the result is
    // null, and the slot shows only its lock.
    constexpr int kFine = 4;
    const auto& kinds = rowsOf<BaseWeapon>().getRows();
    const auto found = std::ranges::find_if(
        kinds, [=](const Ref<BaseWeapon>& one) { return one->getType() == slot && one->getQuality() == kFine; });
    return found != kinds.end() ? found->get() : nullptr;
}

}  // namespace

bool HeroWeapon_Layer::init() {
    if (!Layer::init()) return false;
    // A layer of its own, so that refresh can clear all of it and leave this screen itself alone.
    m_pContent = add(Layer::create());
    observe(this, "event_refresh_equipment", &HeroWeapon_Layer::refresh);
    return true;
}

void HeroWeapon_Layer::showHero(Hero* hero) {
    // A refresh for the same hero keeps the gains, but they must not appear below another one.
    if (m_pHero.get() != hero) m_oStrGains.clear();
    m_pHero = Ref<Hero>(hero);
    refresh();
}

void HeroWeapon_Layer::refresh() {
    m_pContent->removeAll();
    if (m_pHero == nullptr) return;
    const HeroCard* card = HeroCard::addTo(
        m_pContent, *m_pHero,
        {.height = heroPage::getCardHeight(*this, kBelow), .top = heroPage::kTop, .mood = HeroLook::Mood::Stern});
    if (card == nullptr) return;
    int next = 0;
    // Runs downwards so that the lowest closed slot is written last. If slot 3 and those above are
    // closed, next ends as 3, and slots 1 to 3 are drawn. It stays 0 when all are open.
    for (int slot = kEquipmentSlots; slot >= 1; --slot) {
        if (m_pHero->getLevel() < getSlotLevel(slot)) next = slot;
    }
    // Of those that are still closed he sees the next one.
    for (int slot = 1; slot <= (next != 0 ? next : kEquipmentSlots); ++slot)
        addSlot(card->getFront(), slot, card->getSlotPlace(slot),
                card->getSlotPlace(1).y - card->getSlotPlace(3).y - BMLayout::toUnits(kBetweenSlots));
    addFoot(next);
}

void HeroWeapon_Layer::addFoot(int next) {
    const float height = heroPage::share(*this, heroPage::getStripHeight() + kBelow / 2);
    // The foot has room for one thing, in this order: a button while something can be improved,
    // then the gains of the last change, then the next slot to come. With all slots open and
    // nothing gained it stays empty.
    if (countImprovable(*m_pHero) > 0)
        return void(uiAddButton(m_pContent, TranslateUI(Text::WearTheBest), 0.5f, height,
                                {this, &HeroWeapon_Layer::callWearBest}, ButtonSize::LLL, ButtonRank::Main));
    // His face and his pieces are to be seen now.
    if (!m_oStrGains.empty())
        return void(m_pContent->add(
            Label::create(m_oStrGains,
                          {.font = "Title", .size = 34, .color = kOnPanel.good, .maxWidth = 0.94f * getWidth()}),
            {.at = at(0.5f, height)}));
    if (next == 0) return;
    const std::string coming = formatStr(TranslateUI(Text::AtLevel), getSlotLevel(next)) + " " + getSlotName(next);
    m_pContent->add(
        Label::create(coming,
                      {.font = "Title", .size = 30, .color = kOnPanel.value, .maxWidth = kComingWidth * getWidth()}),
        {.at = at(kComingX, height), .anchor = {0, 0.5f}});
    // Training is offered beside the coming slot, because a higher level is what opens it.
    uiAddButton(m_pContent, TranslateUI(Text::TrainThisHero), kTrainToWearX, height,
                {this, [this] { openScreen("HeroTrainingLayer", m_pHero); }}, ButtonSize::LL, ButtonRank::Main);
}

void HeroWeapon_Layer::addSlot(Node* card, int slot, Point place, float height) {
    const bool isClosed = m_pHero->getLevel() < getSlotLevel(slot);
    MenuItem* button =
        uiAddButton(card, makeButton({.normal = getSlotPicture(slot)}, {this, [this, slot] { callClickWeapon(slot); }}),
                    place.x / card->getWidth(), place.y / card->getHeight());
    // Shrinks to the height given, which refresh takes from the distance between two slots of the
    // card, less a gap. It is never made larger than kSlotScale.
    button->setScale(std::min(kSlotScale, height / button->getHeight()));
    const Point middle = button->at(0.5f, 0.5f);
    const auto spare = getSpare(slot);
    // A closed slot shows a fine piece to look forward to and the level that opens it. A filled
    // one shows its piece, with a sign if a better one is there. An empty one shows its name.
    if (isClosed) {
        if (const BaseWeapon* coming = findFinePiece(slot)) button->add(createPiece(*coming), {.at = middle});
        button->add(createLock(formatStr("Lv %d", getSlotLevel(slot))), {.at = button->at(0.5f, 0.14f), .scale = 0.8f});
    } else if (const Weapon* worn = findWorn(m_pHero->getId(), slot)) {
        button->add(createPiece(*worn), {.at = middle});
        if (canImprove(*m_pHero, slot))
            button->add(Sprite::create("suit/better.png"), {.at = button->at(kBetterSign.x, kBetterSign.y)});
    } else {
        // Pale when he has nothing to put in, and with a plus sign when a spare piece is waiting.
        if (spare.empty()) {
            button->setOpacity(kNothingThere);
        } else {
            button->add(Sprite::create("uiEffects/weapon/yingxiong_zhuangbei_jiahao.png"),
                        {.at = button->at(0.75f, 0.75f)});
        }
        button->add(NamePlate::create(getSlotName(slot), {.size = 26, .maxWidth = button->getWidth()}),
                    {.at = button->at(0.5f, kSlotPlateY)});
    }
    // Checked for each slot that is drawn, whether closed, filled or empty.
    if (std::ranges::any_of(spare, &Weapon::getIsNew)) uiAddTag(button, Text::IsNew, kNewPiece);
}

void HeroWeapon_Layer::callWearBest() {
    // What he wears now is read before the request, since afterwards the old values could no
    // longer be compared. The callback keeps the values and the number of pair bonuses from that
    // moment.
    const auto worn = getWorn(m_pHero->getId());
    const auto respond = [=, this, before = getCardValues(*m_pHero, worn),
                          pairs = getPairBonuses(worn).size()](int status) {
        if (status != iSUCCESS) return alertRespInfo(status);
        AudioMgr::sharedInstance().musicWeaponStreng();
        // Set before refresh, because addFoot reads it there.
        m_oStrGains = describeGains(before, getCardValues(*m_pHero, getWorn(m_pHero->getId())));
        refresh();
        // Gets the earlier number of pairs, to compare with what he wears now.
        celebratePairs(*m_pHero, pairs);
    };
    putOnBest(m_pHero, {this, respond});
}

void HeroWeapon_Layer::callClickWeapon(int slot) {
    const auto refuse = [](const std::string& text) { showWarning(text); };
    // The level is checked first, so a closed slot names its level even when no piece for it is
    // there either.
    if (m_pHero->getLevel() < getSlotLevel(slot))
        return refuse(formatStr(TranslateUI(Text::SlotOpensAtLevel), getSlotLevel(slot)));
    // A worn piece is enough to open the list, even without a spare one.
    const bool isEmpty = findWorn(m_pHero->getId(), slot) == nullptr && getSpare(slot).empty();
    if (isEmpty) return refuse(TranslateUI(Text::NoPieceForSlot));
    // The gains belong to the last change; once he chooses by hand, the foot makes room for what
    // comes next.
    m_oStrGains.clear();
    openScreen(WeaponListLayer::create(m_pHero, slot), {.covers = true});
}
