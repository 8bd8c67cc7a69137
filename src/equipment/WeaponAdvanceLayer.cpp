#include "equipment/WeaponAdvanceLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/visuals/ProgressBar.h"
#include "equipment/ForgePrices.h"
#include "equipment/ForgeScene.h"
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
#include "uikit/panels/EquipmentLook.h"
#include "uikit/panels/Frames.h"

namespace {

// On the smithy's plate.
constexpr float kPlaceX[] = {0.18f, 0.5f, 0.82f};
constexpr float kUsedUpY = 0.7f;
constexpr float kPlaceY = 0.42f;
constexpr float kPlaceScale = 0.86f;
constexpr float kFailureY = 0.08f;
// Below the piece, on the smithy.
constexpr Point kLevel{0.225f, 0.09f};
constexpr float kLevelWidth = 0.36f;
// Of the page.
constexpr float kForgeGap = 0.012f;
constexpr float kChangeCaption = 0.05f;
/// In pixels, between a row and what a change brings.
constexpr float kBelowRow = 10;
constexpr float kLeastScale = 0.7f;
/// On the button of a place.
constexpr int kContent = 100;

}  // namespace

bool WeaponAdvanceLayer::init(const Ref<Weapon>& weapon) {
    if (!Layer::init() || !isAtHand(*weapon)) return false;
    m_pWeapon = weapon;
    const Page page = uiAddPage(
        this, {.cover = Cover::Heroes, .title = TranslateUI(Text::AdvancePiece), .help = Text::HelpOnAdvancing});
    m_pScene = ForgeScene::addTo(page.board, "uiEffects/weapon/zhuangbei_jinjie_mofazhen.png",
                                 {this, [] { showWarning(TranslateUI(Text::ThisPieceAdvances)); }});
    addPlaces(m_pScene->getPlate());
    addLevel();
    const float prices = ForgePrices::getShare(1);
    const float top = m_pScene->getFoot(*this) - kForgeGap;
    m_pPrices = ForgePrices::addTo(this, top - prices / 2,
                                   {{TranslateUI(Text::AdvancePiece), {this, &WeaponAdvanceLayer::callWeaponAdv}}});
    addLists(top - prices - kForgeGap);
    autoLoad();
    refresh();
    observe(this, "event_refresh_equipment", &WeaponAdvanceLayer::refresh);
    return true;
}

void WeaponAdvanceLayer::addPlaces(Node* plate) {
    m_pMark = plate->add(Sprite::create("uiEffects/weapon/yingxiong_zhuangbei_xuanzhong.png"),
                         {.z = 1, .scale = kPlaceScale});
    m_pMark->setVisible(false);
    const char* picture = getSlotPicture(m_pWeapon->getBaseWeapon()->getType());
    for (size_t i = 0; i < m_arrPlaces.size(); ++i) {
        m_arrPlaces[i].button = uiAddButton(
            plate, makeButton({.normal = picture}, {this, [this, i] { callAddWeapon(i); }}), kPlaceX[i], kPlaceY);
        m_arrPlaces[i].button->setScale(kPlaceScale);
    }
    const auto write = [plate](Text text, float size, Color color, float y) {
        return plate->add(
            Label::create(TranslateUI(text), {.size = size, .color = color, .box = {0.98f * plate->getWidth(), 0}}),
            {.at = plate->at(0.5f, y)});
    };
    write(Text::UsedUp, 24, kOnBoard.value, kUsedUpY);
    write(Text::FailureCostsTheSame, 23, kOnBoard.rare[2], kFailureY);
}

void WeaponAdvanceLayer::addLevel() {
    Sprite* groove =
        m_pScene->add(Sprite::create("SecondUIBG/jindutiaodi04.png"), {.at = m_pScene->at(kLevel.x, kLevel.y), .z = 1});
    groove->setScaleX(kLevelWidth * m_pScene->getWidth() / groove->getWidth());
    m_pLevelBar = groove->add(ProgressBar::create("SecondUIBG/jindutiao04.png"), {.at = groove->at(0.5f, 0.5f)});
    m_pLevel = m_pScene->add(Label::create("", {.size = 24, .maxWidth = 0.9f * kLevelWidth * m_pScene->getWidth()}),
                             {.at = groove->getPosition(), .z = 1});
}

void WeaponAdvanceLayer::addLists(float top) {
    const float middle = (top + kForgeFoot) / 2;
    const TextStyle style{.font = "Arial", .size = 24, .color = kOnBoard.value, .box = {0.86f * getWidth(), 0}};
    const float change = middle - kChangeCaption / 2;
    m_pHint = add(Label::create(TranslateUI(Text::AboutAdvancing), style),
                  {.at = at(0.5f, change + PieceChange::kHeight / 2 + 0.01f), .anchor = {0.5f, 0}});
    const auto addList = [&](const std::vector<WeaponList::Act>& acts) {
        return add(WeaponList::create(acts, (top - kForgeFoot) * getHeight(), WeaponList::Order::WeakestFirst),
                   {.at = at(0.5f, middle), .anchor = {0.5f, 0.5f}});
    };
    m_pCandidates = addList({{TranslateUI(Text::PutPieceIn), {this, &WeaponAdvanceLayer::callWeaponWear}}});
    m_pOccupant = addList({{TranslateUI(Text::RemoveMaterial), {this, [this] { callWeaponWear(nullptr); }}}});
    m_pChangeCaption =
        add(Label::create("", {.font = "Title", .size = 28, .color = kOnBoard.good, .maxWidth = 0.9f * getWidth()}),
            {.at = at(0.5f, middle + PieceChange::kHeight / 2 + kChangeCaption / 2)});
    m_pChange = PieceChange::addTo(this, change);
    m_fChangeY = m_pChange->getPosition().y;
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
    m_pScene->show(*m_pWeapon);
    showChange();
    const BaseWeaponQualityImprove* step = m_pWeapon->getBaseWeaponQualityImprove();
    if (step == nullptr) return;
    const bool isReached = m_pWeapon->getLevel() >= step->getImproveLevel();
    m_pLevel->setText(formatStr(TranslateUI(Text::LevelOfNeeded), m_pWeapon->getLevel(), step->getImproveLevel()));
    m_pLevelBar->setPercent(std::min(100.0f, 100 * static_cast<float>(m_pWeapon->getLevel()) /
                                                 static_cast<float>(std::max(step->getImproveLevel(), 1))));
    m_pPrices->show(getAdvancePrices(*m_pWeapon));
    m_pPrices->setMissing(!isReached, formatStr(TranslateUI(Text::NeedsLevel), step->getImproveLevel()));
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

void WeaponAdvanceLayer::showChange() {
    const BaseWeapon& kind = *m_pWeapon->getBaseWeapon();
    const BaseWeapon* next = rowsOf<BaseWeapon>().find(kind.getBaseId() + 1);
    const int rows = m_pCandidates->getCount() + m_pOccupant->getCount();
    // Below a single row there is room for it, too.
    const float room =
        m_pOccupant->getHeight() - BMLayout::toUnits(kBelowRow) - (rows > 0 ? m_pOccupant->getRowHeight() : 0);
    const float scale = std::min(1.0f, room / m_pChange->getHeight());
    const bool isFree = rows == 0 || (rows == 1 && scale > kLeastScale);
    m_pChange->setScale(rows == 0 ? 1 : scale);
    m_pChange->setPositionY(rows == 0 ? m_fChangeY : kForgeFoot * getHeight() + room / 2);
    const bool hasNext = next != nullptr && next->getType() == kind.getType();
    const bool isShown = isFree && (m_pBefore != nullptr || hasNext);
    m_pChangeCaption->setVisible(isShown && rows == 0 && !m_pHint->isVisible());
    m_pChange->setVisible(isShown);
    if (!isShown) return;
    m_pChangeCaption->setText(TranslateUI(m_pBefore != nullptr ? Text::PieceHasAdvanced : Text::AfterAdvancing));
    m_pBefore != nullptr ? m_pChange->show(*m_pBefore, *m_pWeapon)
                         : m_pChange->show(*m_pWeapon, *makePiece(next->getBaseId(), m_pWeapon->getLevel()));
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
    const auto candidates = getCandidates();
    if (m_pChosen->material != nullptr) {
        m_pOccupant->show({m_pChosen->material});
    } else {
        if (candidates.empty()) showWarning(TranslateUI(Text::NoOtherPieceLikeThis));
        m_pCandidates->show(candidates);
    }
    showChange();
}

void WeaponAdvanceLayer::callWeaponWear(const Ref<Weapon>& material) {
    m_pChosen->material = material;
    hideLists();
    refresh();
}

void WeaponAdvanceLayer::hideLists() {
    for (WeaponList* list : {m_pCandidates, m_pOccupant}) list->show({});
    m_pHint->setVisible(false);
    m_pBefore = nullptr;
}

void WeaponAdvanceLayer::callWeaponAdv(bool byDiamonds) {
    if (!isReady(byDiamonds)) return;
    hideLists();
    AudioMgr::sharedInstance().musicWeaponAdv();
    m_pScene->play("uiEffects/weapon/zhuangbei_texiao_jinjie0%d.png", 11);
    advanceWeapon(m_pWeapon, {m_arrPlaces[0].material, m_arrPlaces[1].material, m_arrPlaces[2].material}, byDiamonds,
                  {this, [this, before = makePiece(m_pWeapon->getBaseId(), m_pWeapon->getLevel())](int status) {
                       respUpgradeEquipment(status, before);
                   }});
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

void WeaponAdvanceLayer::respUpgradeEquipment(int status, const Ref<Weapon>& before) {
    if (status != iSUCCESS && status != kForgingFailed) return alertRespInfo(status);
    m_pMark->setVisible(false);
    if (status == kForgingFailed) return showWarning(TranslateUI(Text::AdvancingFailed));
    showToast(TranslateUI(Text::PieceHasAdvanced));
    m_pBefore = before;
    showChange();
}
