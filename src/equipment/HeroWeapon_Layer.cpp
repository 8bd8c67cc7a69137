#include "equipment/HeroWeapon_Layer.h"

#include "base/Format.h"
#include "engine/text/Label.h"
#include "equipment/WeaponListLayer.h"
#include "localdb/Texts.h"
#include "model/heroes/EquipmentBonus.h"
#include "model/heroes/EquipmentRules.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/people/EquipmentLook.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroPage.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr float kSlotScale = 0.96f;
/// In pixels below the middle of a slot, and above it.
constexpr float kNameDown = 74;
constexpr float kSlotUp = 18;
/// Of a slot for which he has nothing.
constexpr uint8_t kNothingThere = 165;
/// Of a slot for which something better lies ready.
constexpr Point kBetterSign{0.86f, 0.86f};

}  // namespace

bool HeroWeapon_Layer::init() {
    if (!Layer::init()) return false;
    m_pContent = add(Layer::create());
    observe(this, "event_refresh_equipment", &HeroWeapon_Layer::refresh);
    return true;
}

void HeroWeapon_Layer::showHero(Hero* hero) {
    m_pHero = Ref<Hero>(hero);
    refresh();
}

void HeroWeapon_Layer::refresh() {
    m_pContent->removeAll();
    if (m_pHero == nullptr) return;
    const HeroCard* card = HeroCard::addTo(
        m_pContent, *m_pHero,
        {.height = heroPage::getCardHeight(*this, 0), .top = heroPage::kTop, .mood = HeroLook::Mood::Stern});
    if (card == nullptr) return;
    for (int slot = 1; slot <= kEquipmentSlots; ++slot) addSlot(card->getFront(), slot, card->getSlotPlace(slot));
}

void HeroWeapon_Layer::addSlot(Node* card, int slot, Point place) {
    MenuItem* button =
        uiAddButton(card, makeButton({.normal = getSlotPicture(slot)}, {this, [this, slot] { callClickWeapon(slot); }}),
                    place.x / card->getWidth(), (place.y + BMLayout::toUnits(kSlotUp)) / card->getHeight());
    button->setScale(kSlotScale);
    const Point middle = button->at(0.5f, 0.5f);
    if (m_pHero->getLevel() < getSlotLevel(slot)) {
        button->add(createLock(formatStr("Lv %d", getSlotLevel(slot))), {.at = middle});
    } else if (const Weapon* worn = findWorn(m_pHero->getId(), slot)) {
        button->add(createPiece(*worn), {.at = middle});
        if (canImprove(*m_pHero, slot))
            button->add(Sprite::create("suit/better.png"), {.at = button->at(kBetterSign.x, kBetterSign.y)});
    } else if (!getSpare(slot).empty()) {
        button->add(Sprite::create("uiEffects/weapon/yingxiong_zhuangbei_jiahao.png"),
                    {.at = button->at(0.75f, 0.75f)});
    } else {
        button->setOpacity(kNothingThere);
        button->add(Label::create(TranslateUI(Text::NoneOwned), {.size = 26, .box = {0.9f * button->getWidth(), 0}}),
                    {.at = button->at(0.5f, 0.5f)});
    }
    card->add(NamePlate::create(getSlotName(slot), {.size = 23, .maxWidth = 0.15f * getWidth()}),
              {.at = button->getPosition() - Point{0, BMLayout::toUnits(kNameDown)}});
}

void HeroWeapon_Layer::callClickWeapon(int slot) {
    const auto refuse = [](const std::string& text) { showWarning(text); };
    if (m_pHero->getLevel() < getSlotLevel(slot))
        return refuse(formatStr(TranslateUI(Text::SlotOpensAtLevel), getSlotLevel(slot)));
    const bool isEmpty = findWorn(m_pHero->getId(), slot) == nullptr && getSpare(slot).empty();
    if (isEmpty) return refuse(TranslateUI(Text::NoPieceForSlot));
    openScreen(WeaponListLayer::create(m_pHero, slot), {.covers = true});
}
