/*
 * Shows a running training with a card for each item that shortens it, and spends or buys these
 * items on a tap. The window, the drill and the time bar are built once, while refresh throws the
 * cards away and makes them anew from the backpack and the time that is left. A tap goes through
 * callTraining, which checks that the training still runs and what can be used, and then to hurry,
 * which sends one request after the other. Items used here are remembered in m_setUsed, which
 * keeps a used-up card from turning into an offer to buy. A timer closes the window shortly before
 * the training ends.
 */
#include "soldiers/TrainBuffLayer.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/troops/SoldierKinds.h"
#include "net/Notices.h"
#include "soldiers/SoldierHead.h"
#include "soldiers/TrainingBar.h"
#include "uikit/BuildingStage.h"
#include "uikit/GameTerms.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/prizes/HeldBehindTitle.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

constexpr float kHurriedLeft = 0.065f;
// Of the panel.
constexpr float kHurriedName = 0.715f;
constexpr float kHurriedBar = 0.645f;
constexpr float kHelpersTop = 0.605f;
constexpr float kHelpersFoot = 0.045f;
constexpr float kBetweenHelpers = 0.014f;
// Of a helper's card.
constexpr float kHelperPicture = 0.745f;
constexpr float kHelperSize = 0.34f;
constexpr float kHelperName = 0.505f;
constexpr float kHelperSaves = 0.39f;
constexpr float kHelperPraise = 0.265f;
constexpr float kHelperButton = 0.135f;
constexpr float kWatches = 0.1f;
/// Before they come to him in another way.
constexpr int64_t kJustBefore = 200;
/// What is said when each of them has been used.
constexpr Text kSaved[] = {Text::HalfAnHourSaved, Text::TwoHoursSaved, Text::FourHoursSaved};

}  // namespace

bool TrainBuffLayer::init(const Ref<Training>& training) {
    if (!Layer::init()) return false;
    m_pTraining = training;
    // The title already asks isDefence, which reads m_pTraining, so the training is stored first.
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(isDefence() ? Text::SpeedUpBuilding : Text::SpeedUpCampTraining),
                                  .emblem = nullptr})
                   .panel;
    showHeldBehindTitle(*m_pPanel, RsType::Diamond);
    // This makes the time bar that refresh calls at once, so the two can't change places.
    addTraining();
    refresh();
    observe(this, "event_refresh_military_build_layer", &TrainBuffLayer::refresh);
    schedule({this, &TrainBuffLayer::watch}, {.every = kWatches});
    return true;
}

void TrainBuffLayer::watch() {
    // With an end at 10000 ms the window closes from 9800 on. The look every 100 ms is finer than
    // these 200, so it normally falls into them before the end is reached.
    if (m_pTraining->getMillisEnd() <= getMillisServer() + kJustBefore) closeScreen(this);
}

bool TrainBuffLayer::isDefence() const {
    return SoldierKind{m_pTraining->getSoldierType()}.isWallDefend();
}

void TrainBuffLayer::addTraining() {
    const int type = m_pTraining->getSoldierType();
    m_oDrill = Drill(*OpenStage::addTo(m_pPanel, inSeason(formatStr("raise/%s.png", getTrainingGround(isDefence())))),
                     type, m_pTraining->getQuantity());
    const float width = (1 - 2 * kHurriedLeft) * m_pPanel->getWidth();
    const Label* name =
        m_pPanel->add(Label::create(getSoldierNameByType(type),
                                    {.font = "Title", .size = 40, .color = kOnPanel.value, .maxWidth = 0.55f * width}),
                      {.at = m_pPanel->at(kHurriedLeft, kHurriedName), .anchor = {0, 0.5f}});
    const float left = name->getBoundingBox().right();
    const std::string count =
        TranslateUI(isDefence() ? Text::InBuilding : Text::InTraining) + std::to_string(m_pTraining->getQuantity());
    const float end = (1 - kHurriedLeft) * m_pPanel->getWidth();
    // The count gets what the name leaves. In a panel 1000 wide the name starts at 65 and is at
    // most 478 wide, so some 391 remain up to the right edge at 935, and the count may fill 95
    // percent of them.
    m_pPanel->add(Label::create(count, {.size = 30, .color = kOnPanel.caption, .maxWidth = 0.95f * (end - left)}),
                  {.at = {end, kHurriedName * m_pPanel->getHeight()}, .anchor = {1, 0.5f}});
    m_pTime = TrainingBar::addTo(m_pPanel, m_pTraining, m_pPanel->at(kHurriedLeft, kHurriedBar), width);
}

void TrainBuffLayer::refresh() {
    m_pTime->refresh();
    m_pPanel->remove(m_pRows);
    m_pRows = m_pPanel->add(Node::create());
    // The cards are placed and sized by shares of this node, so it needs the panel's size before
    // they are added.
    m_pRows->setContentSize(m_pPanel->getContentSize());
    const auto savers = getTimeSavers(m_pTraining->getSoldierType());
    const int64_t left = m_pTraining->getMillisEnd() - getMillisServer();
    // What he has comes before what he can buy, also where it takes more than one.
    const std::optional<Haste> haste = findHaste(m_pTraining->getSoldierType(), left);
    // Without a haste from the backpack this is the first item that covers the rest in one use.
    // With 90 minutes left, an item of 30 is passed over and one of 120 is taken. If none is
    // enough, no card is marked.
    const auto* best = std::ranges::find_if(savers, [&](const TimeSaver& saver) {
        return haste ? saver.prop == haste->saver.prop : saver.millis >= left && !isUsedUp(saver);
    });
    for (size_t i = 0; i < savers.size(); ++i) addHelper(savers[i], i, best == savers.begin() + i, left);
}

void TrainBuffLayer::addHelper(const TimeSaver& saver, size_t place, bool isBest, int64_t left) {
    const BaseProperty* prop = rowsOf<BaseProperty>().find(saver.prop);
    // A missing row leaves its place empty, and the other cards don't move, as x comes from the
    // place.
    if (prop == nullptr) return;
    // Three cards and two gaps fill the width between the margins: (1 - 0.13 - 0.028) / 3 is about
    // 0.281, so the cards start at 0.065, 0.360 and 0.654, and the last ends at 0.935.
    const float share = (1 - 2 * kHurriedLeft - 2 * kBetweenHelpers) / 3;
    const Size size{share * m_pRows->getWidth(), (kHelpersTop - kHelpersFoot) * m_pRows->getHeight()};
    const float x = kHurriedLeft + static_cast<float>(place) * (share + kBetweenHelpers);
    Node* card = m_pRows->add(NineSlice::create("uiEffects/didis01.png", size),
                              {.at = m_pRows->at(x, kHelpersFoot), .anchor = {0, 0}});
    const int owned = Backpack::sharedInstance()->getPropertyCount(saver.prop);
    const Ref<RewardIcon> icon = RewardIcon::create({saver.prop, owned}, RewardLook::OnPedestal);
    card->add(icon, {.at = card->at(0.5f, kHelperPicture),
                     .anchor = {0.5f, 0.5f},
                     .scale = std::min(kHelperSize * size.height, 0.86f * size.width) / icon->getHeight()});
    const float width = 0.84f * size.width;
    const auto write = [&](const std::string& text, float letters, Color color, float height, const char* font) {
        card->add(Label::create(text, {.font = font, .size = letters, .color = color, .maxWidth = width}),
                  {.at = card->at(0.5f, height)});
    };
    write(prop->getName(), 28, kOnPanel.value, kHelperName, "Title");
    // Whoever still taps when his last one is gone doesn't buy more by mistake.
    if (isUsedUp(saver)) return write("0", 42, kOnPanel.caption, kHelperSaves, "Title");
    const int uses = countUses(saver);
    // Whoever owns none sees what a single bought one saves. With two items of 30 minutes and 90
    // minutes left, the card says one hour.
    const int64_t saved = std::max(uses, 1) * saver.millis;
    write("-" + getDuration(saved / 1000), 42, kOnPanel.good, kHelperSaves, "Title");
    // The best card may still save less than what is left, and then it doesn't promise to finish
    // at once.
    if (isBest && saved >= left) praise(*card);
    std::string caption = TranslateUI(owned > 0 ? Text::Use : Text::BuyItem);
    if (uses > 1) caption += formatStr(" ×%d", uses);
    // The button remembers whether it was drawn as use or as buy, because the backpack can change
    // before the tap.
    MenuItem* button = uiAddButton(card, caption, 0.5f, kHelperButton,
                                   {this, [this, place, isOwned = owned > 0] { callTraining(place, isOwned); }},
                                   ButtonSize::L, isBest ? ButtonRank::Main : ButtonRank::Act);
    if (owned > 0) return nameThing(*button, Thing::HurrySoldiers);
    setPricedCaption(button, caption, RsType::Diamond, prop->getMoney(), getMyRole()->getMoney() >= prop->getMoney());
}

void TrainBuffLayer::praise(Node& card) {
    card.add(NineSlice::create("uiEffects/huodongselect.png", card.getContentSize()), {.at = card.at(0.5f, 0.5f)});
    Sprite* plate = card.add(Sprite::create("uiEffects/gift/first_waits.png"),
                             {.at = card.at(0.5f, kHelperPraise), .width = 0.88f * card.getWidth()});
    // Without the plate's picture the frame stays and the words are left out.
    if (plate == nullptr) return;
    plate->add(Label::create(TranslateUI(Text::DoneAtOnce),
                             {.font = "Title", .size = 25, .maxWidth = 0.82f * plate->getWidth()}),
               {.at = plate->at(0.5f, 0.5f)});
}

bool TrainBuffLayer::isUsedUp(const TimeSaver& saver) const {
    // Having none isn't enough: an item that was never used in this window stays on sale.
    return m_setUsed.contains(saver.prop) && Backpack::sharedInstance()->getPropertyCount(saver.prop) == 0;
}

int TrainBuffLayer::countUses(const TimeSaver& saver) const {
    const int64_t left = m_pTraining->getMillisEnd() - getMillisServer();
    // Rounds up, so a started stretch takes a whole item: 5400001 ms at 1800000 each need 4. It
    // asks for at least one even when the time has run out, so the result is 0 exactly when the
    // backpack has none. The item's time has to be above zero.
    const int64_t needed = std::max<int64_t>((left + saver.millis - 1) / saver.millis, 1);
    return toInt(std::min<int64_t>(Backpack::sharedInstance()->getPropertyCount(saver.prop), needed));
}

void TrainBuffLayer::callTraining(size_t place, bool isOwned) {
    // The place on the card is the index here, so both have to read the savers of the same soldier
    // type.
    const TimeSaver saver = getTimeSavers(m_pTraining->getSoldierType())[place];
    if (CityHelper::getTrainingByProducingId(m_pTraining->getId()) == nullptr) {
        showWarning(TranslateUI(Text::FinishedAlready));
        return closeScreen(this);
    }
    const int uses = countUses(saver);
    // Marked before the refresh below, so that a card whose last item went meanwhile shows 0 and
    // not a price. A purchase isn't marked, and can be repeated.
    if (isOwned || uses > 0) m_setUsed.insert(saver.prop);
    // His last ones may have gone meanwhile.
    if (isOwned && uses == 0) return refresh();
    // Here no uses means that the button offered to buy, so the diamonds are checked before
    // anything is sent. If items have come in since the card was drawn, they are used instead.
    if (uses == 0 && !checkDiamonds(rowsOf<BaseProperty>().find(saver.prop)->getMoney())) return;
    hurry(place, uses, uses > 1);
}

void TrainBuffLayer::hurry(size_t place, int uses, bool areMany) {
    const TimeSaver saver = getTimeSavers(m_pTraining->getSoldierType())[place];
    // No uses stands for a purchase. Each answer starts the next request, so an error stops the
    // chain and the remaining items are kept.
    hurryTraining(m_pTraining, saver, uses == 0, {this, [=, this](int status) {
                                                      if (status != iSUCCESS) return alertRespInfo(status);
                                                      // Those who are ready come to him.
                                                      if (m_pTraining->getMillisEnd() <= getMillisServer())
                                                          return closeScreen(this);
                                                      // Three uses run as 3, 2 and 1, and the drum follows
                                                      // the last. The end of the training is looked at
                                                      // before each further one, so none is spent on
                                                      // soldiers who are ready.
                                                      if (uses > 1) return hurry(place, uses - 1, true);
                                                      m_oDrill.drum();
                                                      // By now uses is 1 for a chain too, so areMany has
                                                      // to tell it apart: the text names the saving of a
                                                      // single item. kSaved follows the order of the
                                                      // savers.
                                                      if (!areMany) showToast(TranslateUI(kSaved[place]));
                                                  }});
}
