/*
 * Lets the player reinforce one piece of equipment, by a single attempt or by a run of them up to
 * a limit, paid in coins or diamonds. updateLabel derives what is shown from the piece, the lord's
 * level and the chosen purse; it runs near the end of init, after a change of purse and on two
 * refresh events. The buttons pass through isReady, then a payment or a question, then the
 * request, whose status comes back to respWeaponStreng or leads to the hammering display. A piece
 * at the highest level gets a closing display instead of the prices.
 */
#include "equipment/WeaponStrengLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "equipment/ForgePrices.h"
#include "equipment/Hammering.h"
#include "equipment/PieceChange.h"
#include "equipment/PieceText.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/ResourceChange.h"
#include "model/heroes/EquipmentRules.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Triumph.h"
#include "uikit/people/EquipmentLook.h"
#include "uikit/prizes/PriceButton.h"

namespace {

// In pixels, from the foot up: what there is to know of it, and the prices.
constexpr float kNoteLine = 34;
// Lies between the two note lines and the prices: 34 * 2 + 12 puts the prices 80 pixels above the
// foot of the notes.
constexpr float kNoteGap = 12;
// Of the room that the prices have.
constexpr Point kToLimit{0.73f, 0.25f};
constexpr Point kOtherPurse{0.21f, 0.25f};
/// Of the board.
constexpr Rect kTriumph{0.02f, 0.012f, 0.96f, 0.976f};

/// No piece outgrows its lord.
int getLimit() {
    // The lower of two caps. If the highest reinforcement were 50, a lord of level 30 would give
    // 30 and one of level 60 would give 50.
    return std::min(getMyRole()->getLevel(), kHighestReinforcement);
}

}  // namespace

bool WeaponStrengLayer::init(const Ref<Weapon>& weapon) {
    // A piece that is not at hand gets no screen. updateLabel repeats this check later and closes
    // the screen.
    if (!Layer::init() || !isAtHand(*weapon)) return false;
    m_pWeapon = weapon;
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::Reinforce)});
    Node* board = page.board;
    const float notes = BMLayout::toUnits(kForgeFoot);
    const float prices = notes + BMLayout::toUnits(kNoteLine * 2 + kNoteGap);
    // The page is laid out from the foot up: notes, then prices. The comparison of levels takes
    // the height that these two leave.
    m_pLevels = PieceChange::addTo(board, board->getHeight() - prices - ForgePrices::getNeededHeight(), 3);
    m_pPrices =
        ForgePrices::addTo(board, prices, TranslateUI(Text::ReinforceOnce), {this, &WeaponStrengLayer::callOnce});
    const auto write = [board, notes](std::string_view text, float line) {
        const TextStyle style{.size = 24, .color = kOnPanel.caption, .maxWidth = 0.93f * board->getWidth()};
        return board->add(Label::create(text, style),
                          {.at = {board->getWidth() / 2, notes + BMLayout::toUnits(kNoteLine * (line + 0.5f))}});
    };
    m_pAboutFailure = write(TranslateUI(Text::FailureCostsItsPrice), 0);
    m_pNeedsLord = write("", 1);
    m_pNeedsLord->setColor(kOnPanel.bad);
    addWayToLimit();
    // As large as the board, so that the fractions of kTriumph are taken of the board. It stays
    // empty until showHighest fills it.
    m_pHighest = page.board->add(Node::create(), {.z = 1});
    m_pHighest->setContentSize(page.board->getContentSize());
    // Has to follow the making of the parts above, because updateLabel writes to them without a
    // check for null.
    updateLabel();
    observe(this, "event_refresh_equipment", &WeaponStrengLayer::updateLabel);
    observe(this, "event_refresh_role_info", &WeaponStrengLayer::updateLabel);
    return true;
}

void WeaponStrengLayer::addWayToLimit() {
    // Takes its place and size from the prices, so m_pPrices must exist by now. With a parent of
    // their own, both buttons are shown or hidden together.
    m_pFurther = m_pPrices->getParent()->add(Node::create(), {.at = m_pPrices->getPosition()});
    m_pFurther->setContentSize(m_pPrices->getContentSize());
    m_pToLimit =
        uiAddButton(m_pFurther, "", kToLimit.x, kToLimit.y, {this, &WeaponStrengLayer::callToLimit}, ButtonSize::LLL);
    m_pOtherPurse = uiAddButton(m_pFurther, " ", kOtherPurse.x, kOtherPurse.y,
                                {this, &WeaponStrengLayer::callOtherPurse}, ButtonSize::LL, ButtonRank::Quiet);
}

void WeaponStrengLayer::callOtherPurse() {
    m_bByDiamonds = !m_bByDiamonds;
    updateLabel();
}

void WeaponStrengLayer::updateLabel() {
    // Comes first because a refresh event may follow a change after which the piece is gone.
    if (!isAtHand(*m_pWeapon)) return closeScreen(this);
    const int level = m_pWeapon->getLevel();
    const bool isHighest = level >= kHighestReinforcement;
    for (Node* way : std::initializer_list<Node*>{m_pLevels, m_pPrices, m_pNeedsLord, m_pAboutFailure, m_pFurther})
        way->setVisible(!isHighest);
    // Returns here so that the rest can count on a next level: makePiece is asked for level + 1.
    if (isHighest) return showHighest();
    m_pLevels->show(*m_pWeapon, *makePiece(m_pWeapon->getBaseId(), level + 1));
    // The piece must still be below its lord. With a lord of level 30, a piece of 29 may go to 30,
    // while a piece of 30 is told that level 31 is needed.
    const bool isPossible = level < getMyRole()->getLevel();
    m_pNeedsLord->setText(isPossible ? "" : formatStr(TranslateUI(Text::NeedsLordLevel), level + 1));
    const AttemptPrices prices = getReinforcePrices(*m_pWeapon);
    m_pPrices->show(prices);
    m_pPrices->showOnly(m_bByDiamonds);
    m_pPrices->setMissing(!isPossible);
    const ReinforceForecast forecast = foreseeReinforcing(*m_pWeapon, m_bByDiamonds, getLimit());
    // Should the forecast end at the present level, the caption still names the next one: a piece
    // of 12 with a forecast of 12 shows 13.
    setPricedCaption(m_pToLimit, formatStr(TranslateUI(Text::ReinforceToLevel), std::max(forecast.level, level + 1)),
                     m_bByDiamonds ? RsType::Diamond : RsType::Coin, forecast.spent);
    setPale(*m_pToLimit, !isPossible);
    // Names the purse that is not chosen, with its chance, so that the two can be compared before
    // switching.
    setCaption(m_pOtherPurse, formatStr("%s: %d%%", TranslateUI(m_bByDiamonds ? Text::ForgeCoins : Text::ForgeDiamonds),
                                        prices.get(!m_bByDiamonds).chance));
}

void WeaponStrengLayer::showHighest() {
    // By the attribute.
    constexpr const char* kSigns[] = {"emblem/swords.png", "emblem/shield.png", "emblem/command.png",
                                      "emblem/hourglass.png"};
    const BaseWeapon& kind = *m_pWeapon->getBaseWeapon();
    std::vector<Triumph::Worth> worths;
    for (const AttributeValue& one : getShownAttributes(*m_pWeapon)) {
        const auto index = static_cast<int>(one.attribute);
        // The texts follow CardGrowth in the order of the attributes, so index 0 takes the first
        // one after it. Speed has a text of its own. kSigns goes by the same index, so a change in
        // the order of the attributes must be made there, too.
        const Text text = one.attribute == Attribute::Speed ? Text::SpeedOf : Text::CardGrowth + (index + 1);
        worths.push_back({kSigns[index], formatStr(TranslateUI(text), one.value)});
    }
    // Refresh events can lead here again, so the earlier triumph goes before a new one is added.
    m_pHighest->removeAll();
    uiAddTriumph(m_pHighest,
                 {.thing = Sprite::create(formatStr("forge/piece_%d.png", kind.getBaseId())),
                  .text = formatStr("%s: %d", TranslateUI(Text::HighestSkillLevel), m_pWeapon->getLevel()),
                  .worths = worths,
                  .worthSize = 36,
                  .name = getFullName(kind)},
                 kTriumph);
}

bool WeaponStrengLayer::isReady(bool byDiamonds) {
    // The purse is checked first, so the warning about the lord's level comes only when the purse
    // has passed.
    if (!m_pPrices->checkPurse(byDiamonds)) return false;
    const bool isPossible = m_pWeapon->getLevel() < getMyRole()->getLevel();
    if (!isPossible) showWarning(TranslateUI(Text::PieceCantOutgrowLord));
    return isPossible;
}

void WeaponStrengLayer::callOnce(bool byDiamonds) {
    if (!isReady(byDiamonds)) return;
    m_pPrices->pay(byDiamonds,
                   {this, [this, byDiamonds] {
                        // Sound and effect begin before the outcome is known. respWeaponStreng
                        // tells it afterwards.
                        AudioMgr::sharedInstance().musicWeaponStreng();
                        m_pLevels->play("uiEffects/weapon/zhuangbei_texiao_qianghua0%d.png", 9);
                        reinforceWeapon(m_pWeapon, byDiamonds, {this, &WeaponStrengLayer::respWeaponStreng});
                    }});
}

void WeaponStrengLayer::callToLimit() {
    if (!isReady(m_bByDiamonds)) return;
    // Reckoned anew at the press, from the piece and the limit as they are now. Its least and most
    // give the range of the price in the question, since failed attempts cost as well.
    const ReinforceForecast forecast = foreseeReinforcing(*m_pWeapon, m_bByDiamonds, getLimit());
    const PriceText price{.before = TranslateUI(Text::ReinforcingTakesAbout),
                          .type = m_bByDiamonds ? RsType::Diamond : RsType::Coin,
                          .amount = forecast.most,
                          .least = forecast.least};
    // The run starts only when the player agrees. If emptiesPurse holds for the price, the button
    // gets the grave rank instead of the main one.
    BMMessageBox::show({.title = formatStr(TranslateUI(Text::ReinforceToLevel), forecast.level),
                        .price = price,
                        .rank = emptiesPurse(price) ? ButtonRank::Grave : ButtonRank::Main,
                        .ok = {this, [this] { reinforceToLimit(m_bByDiamonds); }}});
}

void WeaponStrengLayer::reinforceToLimit(bool byDiamonds) {
    const RsType type = byDiamonds ? RsType::Diamond : RsType::Coin;
    // Level and held amount are captured before the request, while getHeld inside the lambda reads
    // the purse after the answer. Held 1000 before and 400 after thus shows that 600 went. The
    // call below needs its leading colons, because the member of the same name hides the free
    // function.
    const auto respond = [=, this, level = m_pWeapon->getLevel(), held = getHeld(type)](int status) {
        if (status != iSUCCESS) return respWeaponStreng(status);
        showHammering({m_pWeapon, level, type, held, getHeld(type)});
    };
    ::reinforceToLimit(m_pWeapon, byDiamonds, {this, respond});
}

void WeaponStrengLayer::respWeaponStreng(int status) {
    // A failed attempt is an outcome of its own, so it gets a plain warning and does not go to
    // alertRespInfo like other statuses.
    if (status == kForgingFailed) return showWarning(TranslateUI(Text::ReinforcingFailed));
    status == iSUCCESS ? showToast(TranslateUI(Text::Reinforced)) : alertRespInfo(status);
}
