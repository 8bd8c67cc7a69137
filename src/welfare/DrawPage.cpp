/*
 * Shows the wheel of one pool and leads each draw from the button to the prize. A button sets the
 * wheel turning and sends the request; the answer reaches respReward, which either halts the wheel
 * or turns it to the cells won and then shows the prizes. What is visible and what it costs is
 * decided in refresh, from the numbers in TreasureDraw, so it has to run whenever those may have
 * changed. The owner follows the wheel through m_oTurns.
 */
#include "welfare/DrawPage.h"

#include <algorithm>
#include <cmath>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/TimeText.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/Missing.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DialogBoxLayer.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/NewSoldiers.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/ReverseTimeLayer.h"
#include "welfare/PageScene.h"
#include "welfare/TreasureWheel.h"

namespace {

// A status that respReward answers with the same warning as kNoDrawsLeft.
constexpr int kDrawnToday = 10032;
constexpr int kTenDraws = 10;

// Of the page.

constexpr float kWheelRow = 0.61f;
constexpr float kWheelHeight = 0.7f;
constexpr float kWheelWidth = 0.92f;
constexpr float kDrawRow = 0.19f;
constexpr float kOneX = 0.265f;
// Two buttons share this place: ten draws, shown only when nothing is free, and all free draws,
// shown only when the day has several.
constexpr float kTenX = 0.735f;
constexpr float kHintRow = 0.126f;
constexpr float kSavingRow = 0.077f;
/// Of the bar's own size.
constexpr float kSavingScale = 1.1f;
constexpr float kSavingBarHeight = 1.4f;

TreasureDraw& draws() {
    return *TreasureDraw::sharedInstance();
}

// The filled text in what is also the sign for showOffer that the offer can't be had.
Missing getLackOfDraws(int left) {
    return {.what = left > 0 ? formatStr(TranslateUI(Text::TrialAttempts), left) : TranslateUI(Text::NoneLeftToday),
            .why = TranslateUI(Text::NoDrawsLeft)};
}

Missing findLackForTen(Pool pool) {
    const int left = draws().getDrawsLeft(pool);
    // With 7 left the caption names the 7; from 10 on nothing is missing.
    return left >= kTenDraws ? Missing{} : getLackOfDraws(left);
}

/// What can't be had now says why instead of what it costs.
void showOffer(MenuItem* button, Text text, int price, const Missing& missing) {
    // Too few diamonds are no lack in this sense: the button keeps its price and isn't made pale,
    // and only the last argument of the caption tells of them.
    const bool isThere = missing.what.empty();
    setPricedCaption(button, TranslateUI(text), RsType::Diamond, isThere ? price : 0, getMyRole()->getMoney() >= price);
    setMissing(button, missing, kOnCloth);
    setPale(*button, !isThere);
}

/// "Sack of Grain ×5", "Coins: 2000"
std::string describePrize(const Reward& prize) {
    if (const auto* piece = std::get_if<EquipmentReward>(&prize.what)) {
        const BaseWeapon* kind = rowsOf<BaseWeapon>().find(piece->kind);
        return formatStr("%s ×%d", kind != nullptr ? kind->getName() : "", prize.amount);
    }
    // What isn't equipment must hold the number of a property, or std::get throws.
    const int prop = std::get<int>(prize.what);
    // These have sentences of their own that take the amount alone, so they are looked up before
    // the general "name ×amount".
    constexpr std::pair<int, Text> kTreasures[] = {
        {15012, Text::CoinsDrawn}, {15013, Text::DiamondsDrawn}, {15010, Text::SoulsOf}};
    for (const auto& [treasure, text] : kTreasures) {
        if (treasure == prop) return formatStr(TranslateUI(text), prize.amount);
    }
    const BaseProperty* row = rowsOf<BaseProperty>().find(prop);
    return formatStr("%s ×%d", row != nullptr ? row->getName() : "", prize.amount);
}

/// The last paid draw of the kingdom's day stays in the realm.
int getLeastForOne(Pool pool) {
    // With 1 left, a draw for diamonds is still offered for the folk's pool but not for the
    // kingdom's. Free draws aren't held to this.
    return pool == Pool::Kingdom ? 2 : 1;
}

}  // namespace

bool DrawPage::init(Pool pool, Size size, const Callback<bool>& turns) {
    m_ePool = pool;
    m_oTurns = turns;
    setContentSize(size);
    addPageScene(this, pool == Pool::Folk ? "vista/folk_draw.png" : "vista/kingdom_draw.png");
    m_pWheel = add(TreasureWheel::create(pool), {.at = at(0.5f, kWheelRow)});
    // Later methods use the wheel without a check, so there is no page without it.
    if (m_pWheel == nullptr) return false;
    // The smaller factor wins, so the wheel fits both ways. One of 500 by 500 on a page of 600 by
    // 1000 could grow by 1.4 in height but only by 1.104 in width, and gets 1.104.
    m_pWheel->setScale(
        std::min(kWheelHeight * getHeight() / m_pWheel->getHeight(), kWheelWidth * getWidth() / m_pWheel->getWidth()));
    m_pOne = uiAddButton(this, "", kOneX, kDrawRow, {this, &DrawPage::callStartRewardOne}, ButtonSize::LLL);
    m_pAll = uiAddButton(this, "", kTenX, kDrawRow, {this, &DrawPage::drawNextFree}, ButtonSize::LLL);
    m_pTen = uiAddButton(this, "", kTenX, kDrawRow, {this, &DrawPage::callStartRewardTen}, ButtonSize::LLL);
    add(Label::create(TranslateUI(Text::AboutDraws),
                      {.size = 22, .color = kOnCloth.caption, .maxWidth = 0.94f * getWidth()}),
        {.at = at(0.5f, kHintRow)});
    addSaving();
    addWaiting();
    // A new day brings new free draws, and diamonds make others possible.
    observe(this, "event_refresh_gifts", &DrawPage::refresh);
    observe(this, "event_recharge_refresh", &DrawPage::refresh);
    // Comes last, because it uses the buttons, the waiting text and the saving bar made above.
    refresh();
    return true;
}

void DrawPage::addSaving() {
    m_pSaving = add(Sprite::create("SecondUIBG/jindutiaodi04.png"), {.at = at(0.5f, kSavingRow)});
    // The page works without this bar: m_pSaved stays null then, and showSaving leaves early.
    if (m_pSaving == nullptr) return;
    m_pSaved = m_pSaving->add(ProgressBar::create("SecondUIBG/jindutiao04.png"), {.at = m_pSaving->at(0.5f, 0.5f)});
    m_pSaving->setScale(kSavingScale, kSavingBarHeight);
    const TextStyle style{
        .font = "Helvetica-Bold", .size = 25, .maxWidth = 0.92f * kSavingScale * m_pSaving->getWidth()};
    // The text is added to the page and not to the bar, whose uneven scale would distort it. That
    // is why its greatest width has the bar's scale multiplied in.
    m_pSavedText = add(Label::create("", style), {.at = at(0.5f, kSavingRow)});
}

void DrawPage::addWaiting() {
    m_pWaiting = add(Node::create(), {.at = at(0, kDrawRow)});
    m_pWaiting->add(
        Label::create(TranslateUI(Text::FreeDrawsIn),
                      {.font = "Title", .size = 32, .color = kOnCloth.value, .maxWidth = 0.9f * getWidth()}),
        {.at = {getWidth() / 2, BMLayout::toUnits(34)}});
    // The start of the game day that holds this time tomorrow is the end of the current one. If
    // days began at 5, then at 3 on a Tuesday the time in 24 hours would belong to the day that
    // begins on Tuesday at 5.
    m_pWaiting->add(ReverseTimeLayer::createUntil(getStartOfGameDay(getMillisServer() + kMillisOfDay),
                                                  {.font = "Title", .size = 40, .color = kOnCloth.good}),
                    {.at = {getWidth() / 2, -BMLayout::toUnits(8)}});
}

void DrawPage::refresh() {
    const int free = draws().getFreeDraws(m_ePool);
    // Once set, it outlasts later refreshes without a free draw; only callStartRewardOne clears
    // it.
    m_bWasFree |= free > 0;
    const DrawPrice price = getDrawPrice(m_ePool);
    // Several free ones can be drawn in a row. Diamonds are no matter as long as there is one.
    const bool hasMany = draws().getDailyDraws(m_ePool) > 1;
    m_pTen->setVisible(free == 0);
    m_pAll->setVisible(hasMany);
    setCaption(m_pAll, formatStr(TranslateUI(Text::DrawAll), free))->setPosition(m_pAll->at(0.5f, 0.5f));
    setRank(m_pOne, free > 0 ? ButtonRank::Main : ButtonRank::Act, ButtonSize::LLL);
    // A single free draw has no button beside it and moves to the middle.
    m_pOne->setPosition(at(free > 0 && !hasMany ? 0.5f : kOneX, kDrawRow));
    const bool hasOne = free > 0 || draws().getDrawsLeft(m_ePool) >= getLeastForOne(m_ePool);
    showOffer(m_pOne, free > 0 ? Text::FreeDraw : Text::OneDraw, free > 0 ? 0 : price.one,
              hasOne ? Missing{} : getLackOfDraws(0));
    // With several free draws the count stands in the caption of the other button, so this one
    // gets no number.
    showMessageCount(m_pOne, hasMany ? 0 : free);
    nameThing(*m_pOne, free > 0 ? Thing::FreeDraw : Thing::None);
    showOffer(m_pTen, Text::TenDraws, price.ten, findLackForTen(m_ePool));
    showDiscount(draws().getDrawsLeft(m_ePool) >= kTenDraws ? price : DrawPrice{});
    // What he can't have isn't offered.
    const bool waits = free == 0 && draws().getMostDraws(m_ePool) == 0;
    m_pWaiting->setVisible(waits);
    m_pOne->setVisible(!waits);
    // Takes back what was set further up for having no free draw, so it has to come after that.
    if (waits) m_pTen->setVisible(false);
    showSaving();
}

void DrawPage::showSaving() {
    const auto [spent, needed] = draws().getSaving(m_ePool);
    if (m_pSaved == nullptr) return;
    // While a draw is free there is nothing to save for. Otherwise the bar shows if something was
    // spent already or draws can still be had.
    const bool saves = draws().getFreeDraws(m_ePool) == 0 && (spent > 0 || draws().getMostDraws(m_ePool) > 0);
    m_pSaving->setVisible(saves);
    m_pSavedText->setVisible(saves);
    // Rounded down, so that the bar is full only when the sum is reached: 199 of 200 gives 99.
    // Nothing needed gives 0 instead of a division by zero.
    m_pSaved->setPercent(needed > 0 ? std::floor(100.0f * static_cast<float>(spent) / static_cast<float>(needed)) : 0);
    m_pSavedText->setText(formatStr(TranslateUI(Text::NextFreeDraw), spent, needed));
    addOutline(*m_pSavedText);
}

void DrawPage::showDiscount(const DrawPrice& price) {
    constexpr int kDiscountTag = 1;
    // Each refresh comes through here, so the old plate goes first, also when no new one follows.
    m_pTen->removeByTag(kDiscountTag);
    // At 30 for one and 270 for ten this is 100 - 27000 / 300 = 10. The division drops its rest,
    // which rounds the saving up: 280 for ten gives 100 - 93 = 7.
    const int percent = price.one > 0 ? 100 - 100 * price.ten / (kTenDraws * price.one) : 0;
    if (percent <= 0) return;
    Sprite* plate = m_pTen->add(Sprite::create("uiEffects/giftEx/wzdibu.png"),
                                {.at = m_pTen->at(0.88f, 0.98f), .tag = kDiscountTag});
    if (plate == nullptr) return;
    plate->add(Label::create(formatStr("-%d%%", percent), {.font = "Title", .size = 23, .color = kOnBoard.good}),
               {.at = plate->at(0.5f, 0.5f)});
}

void DrawPage::reset() {
    m_pWheel->reset();
    refresh();
}

// If there was a free draw before and none is left now, the draw is handed to offerDiamonds. That
// clears m_bWasFree, so the next tap goes the usual way: draws of the day start at once, others
// only if checkDiamonds agrees.
void DrawPage::callStartRewardOne() {
    const Callback<> draw{this, [this] {
                              startWheel();
                              draws().drawOne(m_ePool, {this, &DrawPage::respReward});
                          }};
    const int price = getDrawPrice(m_ePool).one;
    // Where a free draw was a moment ago nobody pays by mistake.
    if (draws().getFreeDraws(m_ePool) == 0 && std::exchange(m_bWasFree, false))
        return void(offerDiamonds({.price = price, .after = TranslateUI(Text::OnOneDraw)}, draw));
    // Whoever has earned a draw still shows the diamonds for it.
    if (draws().getDailyDraws(m_ePool) > 0 || checkDiamonds(price)) draw();
}

void DrawPage::startWheel() {
    m_pWheel->start();
    // The owner can hear this several times in one turn: at the touch, at each further free draw
    // and again from respReward. A single false ends it, so the calls mustn't be counted in pairs.
    m_oTurns(true);
}

void DrawPage::stopWheel() {
    m_pWheel->halt();
    // The wheel is asked rather than taken to stand still, so the owner hears true if it goes on
    // turning after the halt.
    m_oTurns(m_pWheel->isTurning());
}

// Sends one request at a time; each answer adds its cells to m_vecDrawn and asks for the next,
// until one fails, brings nothing or the day's draws are used up. Three answers with the cells 4,
// 7 and 2 end in one call of respReward with all three.
void DrawPage::drawNextFree() {
    startWheel();
    draws().drawOne(m_ePool, {this, [this](int status, const std::vector<int>& cells) {
                                  m_vecDrawn.insert(m_vecDrawn.end(), cells.begin(), cells.end());
                                  const bool isOver = status != iSUCCESS || cells.empty();
                                  if (!isOver && draws().getDailyDraws(m_ePool) > 0) return drawNextFree();
                                  // What he has won is shown once, whatever has stopped him.
                                  const std::vector<int> won = std::exchange(m_vecDrawn, {});
                                  // If the third of three draws fails, the first two are still
                                  // shown as a success, and the failed status is dropped. It gets
                                  // through only when nothing was won. The list was emptied before
                                  // this, so the next series starts anew.
                                  respReward(won.empty() ? status : iSUCCESS, won);
                              }});
}

void DrawPage::callStartRewardTen() {
    const int price = getDrawPrice(m_ePool).ten;
    if (!checkDiamonds(price)) return;
    const bool isFolk = m_ePool == Pool::Folk;
    // The stored flag means "ask first", the opposite of the isSilent that the dialog hands to
    // remember.
    if (!(isFolk ? draws().getTenFlok() : draws().getTenKing())) return drawTen();
    const auto remember = [isFolk](bool isSilent) {
        isFolk ? draws().setTenFlok(!isSilent) : draws().setTenKing(!isSilent);
    };
    DialogBoxLayer::ask({.before = TranslateUI(Text::SpendOnChance),
                         .amount = price,
                         .after = TranslateUI(isFolk ? Text::OnTenFolkDraws : Text::OnTenKingdomDraws)},
                        {this, &DrawPage::drawTen}, {this, remember});
}

void DrawPage::drawTen() {
    startWheel();
    draws().drawTen(m_ePool, {this, &DrawPage::respRewardTen});
}

void DrawPage::respRewardTen(int status, const std::vector<int>& cells) {
    // Only this status has a warning of its own here. It bypasses respReward, so the wheel has to
    // be halted and the page refreshed on the spot.
    if (status != kNoDrawsLeft) return respReward(status, cells);
    stopWheel();
    refresh();
    showWarning(TranslateUI(Text::NoAttemptsLeftToday));
}

void DrawPage::respReward(int status, const std::vector<int>& cells) {
    refresh();
    // Comes before the returns below, or the wheel would go on turning behind the message. A
    // success without cells ends here without a word.
    if (status != iSUCCESS || cells.empty()) stopWheel();
    if (status == kNoDrawsLeft || status == kDrawnToday) return showWarning(TranslateUI(Text::NoDrawsLeft));
    if (status != iSUCCESS) return alertRespInfo(status);
    if (cells.empty()) return;
    // Soldiers join a hero as soon as the player is back in his city.
    gatherSoldiers();
    startWheel();
    m_pWheel->showPrizes();
    // The cells are copied, because the wheel calls this after the answer's own list is gone.
    const auto finished = [this, cells] {
        m_oTurns(false);
        if (cells.size() > 1) showAll(cells);
    };
    // A single prize is told as a toast when it is won. With several the wheel gets an empty
    // function, and showAll presents them together once it has finished.
    const Callback<int> won = cells.size() == 1 ? Callback<int>(this, &DrawPage::awardToast) : Callback<int>();
    m_pWheel->turn(cells, {.won = won, .finished = {this, finished}});
}

void DrawPage::showAll(const std::vector<int>& cells) const {
    Rewards prizes;
    // Keeps the order of the draws; a cell won twice is listed twice.
    for (const int cell : cells) prizes.push_back(draws().getPrize(m_ePool, cell));
    showFlight(prizes, {.heading = TranslateUI(Text::RewardIsYours), .stays = true});
}

void DrawPage::awardToast(int cell) const {
    showToast(describePrize(draws().getPrize(m_ePool, cell)));
}
