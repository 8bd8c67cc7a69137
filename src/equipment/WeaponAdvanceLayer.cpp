#include "equipment/WeaponAdvanceLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "equipment/ForgeEffect.h"
#include "equipment/ForgePrices.h"
#include "equipment/WeaponList.h"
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
#include "uikit/panels/EquipmentLook.h"
#include "uikit/panels/Frames.h"

namespace {

constexpr Point kPlaces[] = {{0.19f, 0.3f}, {0.5f, 0.8f}, {0.81f, 0.3f}};
constexpr float kAdvanceCircle = 0.715f;
constexpr float kLists = 0.14f;
constexpr float kListHeight = 0.25f;
/// On the button of a place.
constexpr int kContent = 100;

}  // namespace

bool WeaponAdvanceLayer::init(const Ref<Weapon>& weapon) {
    if (!Layer::init() || !isAtHand(*weapon)) return false;
    m_pWeapon = weapon;
    uiAddPage(this, {.title = TranslateUI(Text::AdvancePiece), .help = Text::HelpOnAdvancing});
    addPlaces();
    m_pPrices = ForgePrices::addTo(this, 0.392f, {{Text::AdvancePiece, {this, &WeaponAdvanceLayer::callWeaponAdv}}});
    addLists();
    autoLoad();
    refresh();
    observe(this, "event_refresh_equipment", &WeaponAdvanceLayer::refresh);
    return true;
}

void WeaponAdvanceLayer::addPlaces() {
    m_pCircle = add(Sprite::create("uiEffects/weapon/zhuangbei_jinjie_mofazhen.png"),
                    {.at = at(0.5f, kAdvanceCircle), .scale = BMLayout::choose(1.0f, 1.0f, 0.9f)});
    m_pMark = m_pCircle->add(Sprite::create("uiEffects/weapon/yingxiong_zhuangbei_xuanzhong.png"), {.scale = 0.5f});
    m_pMark->setVisible(false);
    m_pPiece = uiAddButton(m_pCircle, makeButton({}, {this, [] { showWarning(TranslateUI(Text::ThisPieceAdvances)); }}),
                           0.5f, 0.5f);
    const char* picture = getSlotPicture(m_pWeapon->getBaseWeapon()->getType());
    for (size_t i = 0; i < m_arrPlaces.size(); ++i) {
        m_arrPlaces[i].button =
            uiAddButton(m_pCircle, makeButton({.normal = picture}, {this, [this, i] { callAddWeapon(i); }}),
                        kPlaces[i].x, kPlaces[i].y);
    }
    Sprite* plate = add(Sprite::create("SpecialUI/mingzidi.png"), {.at = at(0.5f, 0.545f)});
    m_pNeededLevel = plate->add(Label::create("", {.size = 24, .maxWidth = 0.9f * plate->getWidth()}),
                                {.at = plate->at(0.5f, 0.5f)});
}

void WeaponAdvanceLayer::addLists() {
    const TextStyle style{.font = "Arial", .size = 25, .color = kOnCloth.caption, .box = {0.8f * getWidth(), 0}};
    m_pHint = add(Label::create(TranslateUI(Text::AboutAdvancing), style), {.at = at(0.5f, kLists)});
    const auto addList = [this](Text caption, const Callback<Ref<Weapon>>& call) {
        return add(WeaponList::create({{TranslateUI(caption), call}}, kListHeight * getHeight(),
                                      WeaponList::Order::WeakestFirst),
                   {.at = at(0.5f, kLists), .anchor = {0.5f, 0.5f}});
    };
    m_pCandidates = addList(Text::PutPieceIn, {this, &WeaponAdvanceLayer::callWeaponWear});
    m_pOccupant = addList(Text::TakeOff, {this, [this] { callWeaponWear(nullptr); }});
}

void WeaponAdvanceLayer::autoLoad() {
    const auto candidates = getCandidates();
    for (size_t i = 0; i < std::min(candidates.size(), m_arrPlaces.size()); ++i)
        m_arrPlaces[i].material = candidates[i];
    m_pHint->setVisible(!isFull());
}

void WeaponAdvanceLayer::refresh() {
    if (!isAtHand(*m_pWeapon)) return closeScreen(this);
    for (Place& place : m_arrPlaces) {
        if (place.material != nullptr && !isMaterial(*place.material)) place.material = nullptr;
    }
    const bool isAddable = !getCandidates().empty();
    for (const Place& place : m_arrPlaces) showPlace(place, isAddable);
    m_pPiece->setNormal(createPiece(*m_pWeapon));
    const BaseWeaponQualityImprove* step = m_pWeapon->getBaseWeaponQualityImprove();
    if (step == nullptr) return;
    const bool isReached = m_pWeapon->getLevel() >= step->getImproveLevel();
    m_pNeededLevel->setText(formatStr(TranslateUI(Text::AdvanceNeedsLevel), step->getImproveLevel()));
    m_pNeededLevel->setColor(isReached ? kOnBoard.good : kOnBoard.bad);
    m_pPrices->setPromising(isReached);
    m_pPrices->show(getAdvancePrices(*m_pWeapon));
}

void WeaponAdvanceLayer::showPlace(const Place& place, bool isAddable) {
    MenuItem& button = *place.button;
    button.removeByTag(kContent);
    if (place.material != nullptr) {
        button.add(createPiece(*place.material), {.at = button.at(0.5f, 0.5f), .tag = kContent});
    } else if (isAddable) {
        button.add(Sprite::create("uiEffects/weapon/yingxiong_zhuangbei_jiahao.png"),
                   {.at = button.at(0.5f, 0.5f), .tag = kContent});
    }
}

bool WeaponAdvanceLayer::isMaterial(const Weapon& other) const {
    if (&other == m_pWeapon || other.getHeroId() != 0 || !isAtHand(other)) return false;
    const BaseWeapon& kind = *m_pWeapon->getBaseWeapon();
    const BaseWeapon& otherKind = *other.getBaseWeapon();
    return otherKind.getName() == kind.getName() && otherKind.getQuality() == kind.getQuality() &&
           otherKind.getType() == kind.getType();
}

std::vector<Ref<Weapon>> WeaponAdvanceLayer::getCandidates() const {
    std::vector<Ref<Weapon>> pieces = getSpare(m_pWeapon->getBaseWeapon()->getType());
    std::erase_if(pieces, [this](const Ref<Weapon>& piece) {
        return !isMaterial(*piece) || std::ranges::count(m_arrPlaces, piece, &Place::material) != 0;
    });
    std::ranges::stable_sort(pieces, {}, [](const Ref<Weapon>& piece) { return piece->getLevel(); });
    return pieces;
}

bool WeaponAdvanceLayer::isFull() const {
    return std::ranges::count(m_arrPlaces, nullptr, &Place::material) == 0;
}

void WeaponAdvanceLayer::callAddWeapon(size_t place) {
    m_pChosen = &m_arrPlaces.at(place);
    m_pMark->setPosition(m_pChosen->button->getPosition());
    m_pMark->setVisible(true);
    hideLists();
    if (m_pChosen->material != nullptr) return m_pOccupant->show({m_pChosen->material});
    const auto candidates = getCandidates();
    if (candidates.empty()) showWarning(TranslateUI(Text::NoOtherPieceLikeThis));
    m_pCandidates->show(candidates);
}

void WeaponAdvanceLayer::callWeaponWear(const Ref<Weapon>& material) {
    m_pChosen->material = material;
    hideLists();
    refresh();
}

void WeaponAdvanceLayer::hideLists() {
    for (WeaponList* list : {m_pCandidates, m_pOccupant}) list->show({});
    m_pHint->setVisible(false);
}

void WeaponAdvanceLayer::callWeaponAdv(bool byDiamonds) {
    if (!isReady(byDiamonds)) return;
    hideLists();
    AudioMgr::sharedInstance().musicWeaponAdv();
    playForgeEffect(this, at(0.5f, kAdvanceCircle), "uiEffects/weapon/zhuangbei_texiao_jinjie0%d.png", 11);
    advanceWeapon(m_pWeapon, {m_arrPlaces[0].material, m_arrPlaces[1].material, m_arrPlaces[2].material}, byDiamonds,
                  {this, &WeaponAdvanceLayer::respUpgradeEquipment});
}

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

void WeaponAdvanceLayer::respUpgradeEquipment(int status) {
    if (status != iSUCCESS && status != kForgingFailed) return alertRespInfo(status);
    m_pMark->setVisible(false);
    status == iSUCCESS ? showToast(TranslateUI(Text::PieceHasAdvanced))
                       : showWarning(TranslateUI(Text::AdvancingFailed));
}
