#include "equipment/HeroWeapon_Layer.h"

#include "base/Format.h"
#include "equipment/WeaponListLayer.h"
#include "localdb/Texts.h"
#include "model/heroes/EquipmentRules.h"
#include "net/Notices.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/EquipmentLook.h"
#include "uikit/panels/HeroCard.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr float kColumns[] = {0.7f, 0.886f};
constexpr float kRows[] = {0.752f, 0.549f, 0.346f};
/// Below the middle of a slot.
constexpr float kNameDown = 0.087f;
constexpr float kNoneDown = 0.115f;
constexpr float kSlotScale = 1.18f;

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
    HeroCard::addTo(m_pContent, *m_pHero);
    for (int slot = 1; slot <= kEquipmentSlots; ++slot) addSlot(slot);
}

void HeroWeapon_Layer::addSlot(int slot) {
    MenuItem* button = uiAddButton(
        m_pContent, makeButton({.normal = getSlotPicture(slot)}, {this, [this, slot] { callClickWeapon(slot); }}),
        kColumns[(slot - 1) % 2], kRows[(slot - 1) / 2]);
    button->setScale(kSlotScale);
    const TextStyle style{.size = 27, .color = kOnBoard.caption, .maxWidth = 0.18f * getWidth()};
    m_pContent->add(Label::create(getSlotName(slot), style),
                    {.at = button->getPosition() - Point{0, kNameDown * getHeight()}});
    const Point middle = button->at(0.5f, 0.5f);
    if (m_pHero->getLevel() < getSlotLevel(slot)) {
        button->add(createLock(formatStr("Lv %d", getSlotLevel(slot))), {.at = middle});
    } else if (const Weapon* worn = findWorn(m_pHero->getId(), slot)) {
        button->add(createPiece(*worn), {.at = middle});
    } else if (!getSpare(slot).empty()) {
        button->add(Sprite::create("uiEffects/weapon/yingxiong_zhuangbei_jiahao.png"),
                    {.at = button->at(0.75f, 0.75f)});
    } else {
        const TextStyle none{.size = 22, .color = kOnBoard.bad, .maxWidth = style.maxWidth};
        m_pContent->add(Label::create(TranslateUI(Text::NoneOwned), none),
                        {.at = button->getPosition() - Point{0, kNoneDown * getHeight()}});
    }
}

void HeroWeapon_Layer::callClickWeapon(int slot) {
    const auto refuse = [](const std::string& text) { showWarning(text); };
    if (m_pHero->getLevel() < getSlotLevel(slot))
        return refuse(formatStr(TranslateUI(Text::SlotOpensAtLevel), getSlotLevel(slot)));
    const bool isEmpty = findWorn(m_pHero->getId(), slot) == nullptr && getSpare(slot).empty();
    if (isEmpty) return refuse(TranslateUI(Text::NoPieceForSlot));
    openScreen(WeaponListLayer::create(m_pHero, slot), {.covers = true});
}
