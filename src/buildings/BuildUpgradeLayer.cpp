/*
 * Shows a building beside what its next level makes of it, with levels, gains, news and costs, and
 * celebrates when that level is reached. turnTo builds the screen for one building, and refreshUI
 * then decides what to show by comparing the building's level with m_iLevel, the level last shown.
 * A level gained goes through takeRaised to celebrate and, after a wait, finish; when the same
 * building goes on after a first celebration, goOn takes the short way. m_pRaising is set while
 * the raising plays and holds back showLevel.
 */
#include "buildings/BuildUpgradeLayer.h"

#include <algorithm>
#include <utility>

#include "buildings/LevelGains.h"
#include "buildings/NewsCard.h"
#include "buildings/UpgradeCosts.h"
#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/DataModel.h"
#include "model/city/Buildings.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/maps/Raising.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Reading.h"

namespace {

// The margin on both sides of the panel: gains and news are 1 - 2 × 0.065 = 0.87 of its width.
constexpr float kUpgradeLeft = 0.065f;
// Of the stage. What the building becomes stands large before the light, and what it is now farther away, in the shade.
constexpr float kNameY = 0.87f;
constexpr float kPresent = 0.64f;
constexpr float kPresentX = 0.175f;
constexpr float kPresentLift = 0.17f;
constexpr Color kShade{178, 186, 214};
constexpr float kArrow = 0.2f;
constexpr float kArrowX = 0.385f;
constexpr float kArrowLift = 0.34f;
constexpr float kFuture = 1.16f;
constexpr float kFutureX = 0.69f;
constexpr float kRaysLift = 0.5f;
/// The light around what is new, when it is faintest.
constexpr uint8_t kWaned = 120;
/// In pixels.
constexpr float kRays = 620;
constexpr float kBurst = 460;
/// So long the player sees the new one before he is back where he came from.
constexpr float kLooked = 1;

// On the panel.
constexpr float kLevels = 0.714f;
// Gains hang from this height down to one of the three feet, which addGains chooses by the news
// and the number of gains.
constexpr float kGainsTop = 0.664f;
constexpr float kOneGainsFoot = 0.575f;
constexpr float kGainsFoot = 0.467f;
constexpr float kNewsFoot = 0.33f;
// Kept free between gains and cards. With several gains the cards reach from 0.33 up to 0.467 -
// 0.012 = 0.455 of the height, with a single one up to 0.563.
constexpr float kAboveNews = 0.012f;
constexpr float kPrices = 0.278f;
constexpr float kUpgradeButton = 0.083f;
constexpr float kUpgradeScale = 1.18f;
/// Once it stands, there is no price: what it brings takes that room, too.
constexpr float kRaisedScale = 1.1f;
constexpr float kRaisedSinks = 0.1f;
/// Without news there is room for what the building is for.
constexpr float kLoneGainsFoot = 0.435f;
constexpr float kWhatFor = 0.383f;
constexpr float kWhatForHeight = 0.09f;
// Of the line of levels, in pixels.
constexpr float kLevelGap = 14;
constexpr float kLevelArrow = 46;
/// Between cards of news, in pixels.
constexpr float kNewsGap = 10;

// Three leaps of 0.3 seconds each. Every one ends at scale 1, so the number keeps its size
// afterwards.
void leap(Label& number) {
    number.run(repeat(3, sequence(sineOut(scaleTo(0.15f, 1.35f)), sineIn(scaleTo(0.15f, 1)))));
}

}  // namespace

bool BuildUpgradeLayer::init(const Ref<Building>& building) {
    if (!Layer::init()) return false;
    setTag(iTAG_UPGRADE);
    turnTo(building);
    observe(this, "event_refresh_building_level", &BuildUpgradeLayer::refreshUI);
    return true;
}

// Builds everything anew for a building, at the start and when the costs lead on to another one.
// m_bHasWatched is left as it is, so the long celebration isn't repeated for the next building.
void BuildUpgradeLayer::turnTo(const Ref<Building>& building) {
    m_pBuilding = building;
    unscheduleAll();
    removeAll();
    // removeAll has taken these nodes away. A raising still set here would keep refreshUI from
    // showing the level, and showLevel would try to remove the old facts.
    m_pRaising = nullptr;
    m_pFacts = nullptr;
    // 0 means that no level has been shown yet, so the first refreshUI doesn't take the building's
    // level for one just gained.
    m_iLevel = 0;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::UpgradeBuilding), .emblem = nullptr}).panel;
    m_pStage = OpenStage::addTo(m_pPanel, getLandOf(m_pBuilding->getType()));
    // Its name stands in the sky, above the smaller of the two.
    if (const BaseBuilding* kind = rowsOf<BaseBuilding>().find(m_pBuilding->getType())) {
        // The plate hangs on the panel but is placed by the stage, so the stage's own position is
        // added.
        const float height = m_pStage->getPosition().y + kNameY * m_pStage->getHeight();
        m_pPanel->add(NamePlate::create(kind->getBuildingName(), {.font = "Title", .size = 36}),
                      {.at = {0, height}, .z = 1, .anchor = {0, 0.5f}});
    }
    m_pCosts = UpgradeCosts::addTo(m_pPanel, m_pBuilding, {kUpgradeLeft, kPrices});
    m_pFlow = UpgradeFlow::create(
        m_pBuilding, m_pPanel,
        {.heedsEvents = true, .keepsFreeOffer = true, .closesOfferToRecharge = true, .leadsElsewhere = true});
    MenuItem* upgrade = uiAddButton(m_pPanel, TranslateUI(Text::Upgrade), 0.5f, kUpgradeButton,
                                    {m_pFlow.get(), &UpgradeFlow::callUpgrade}, ButtonSize::LLL, ButtonRank::Main);
    upgrade->setScale(kUpgradeScale);
    nameThing(*upgrade, Thing::ConfirmUpgrade);
    m_pCosts->setButton(upgrade);
    // Comes last, because showLevel needs the panel, the stage and the costs made above.
    refreshUI();
}

void BuildUpgradeLayer::refreshUI() {
    // Looked up by id, since the building may have left the city while the screen was open.
    if (CityHelper::getBuildingById(*getMyCity(), m_pBuilding->getId()) == nullptr) return closeScreen(this);
    // Exactly one level more counts as raised: from 4 to 5 is celebrated, while a jump from 4 to 6
    // is simply shown.
    const bool isRaised = m_iLevel > 0 && m_pBuilding->getLevel() == m_iLevel + 1;
    if (isRaised) return takeRaised();
    // Nothing else is shown until it stands, and then the next one comes.
    if (m_pRaising == nullptr && !m_pCosts->leadsOn()) showLevel();
}

// Decides how a gained level is met. The same building again, after a first celebration, goes on
// at once; otherwise the costs give way to the celebration, and to the way to another building if
// the flow finds one.
void BuildUpgradeLayer::takeRaised() {
    const Ref<Building> next(m_pFlow->findNext());
    const bool isSame = next == m_pBuilding;
    if (m_bHasWatched && isSame) return goOn();
    m_pCosts->show(false);
    if (next != nullptr && !isSame) m_pCosts->leadTo(next, {this, &BuildUpgradeLayer::turnTo});
    celebrate();
}

void BuildUpgradeLayer::showLevel() {
    m_pCosts->show(true);
    // From now on refreshUI measures a gain against this level.
    m_iLevel = m_pBuilding->getLevel();
    writeTitle(Text::UpgradeBuilding);
    showBuilding();
    if (m_pFacts != nullptr) m_pFacts->removeFromParent();
    // Made anew each time, which also undoes the scale and position that celebrate gave the old
    // facts.
    m_pFacts = m_pPanel->add(Node::create());
    m_pFacts->setContentSize(m_pPanel->getContentSize());
    followReading(m_pFacts);
    const int next = m_pBuilding->getNextLevel();
    addLevels(m_pBuilding->getLevel(), next);
    addGains(m_pBuilding->getLevel(), next);
}

void BuildUpgradeLayer::writeTitle(Text text) {
    if (auto* title = m_pPanel->child<Label>(PanelTitle::kTag)) title->setText(TranslateUI(text));
}

// Plays the raising on the stage and leaves the rest to finish. Where the building has no row or
// no picture, the new level is shown without it.
void BuildUpgradeLayer::celebrate() {
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(m_pBuilding->getType());
    // The new level is stored before any refreshUI below; otherwise that call would see the same
    // gain again and come back here without end.
    const int before = std::exchange(m_iLevel, m_pBuilding->getLevel());
    if (kind == nullptr) return refreshUI();
    const Raising::Plan plan{
        .before = getFrontOf(kind->getModelName(), before),
        .after = getFrontOf(kind->getModelName(), m_iLevel),
        .isField = m_pBuilding->getType() == iTYPE_RES_FARM || m_pBuilding->getType() == iTYPE_RES_SMELT};
    const bool isNew = plan.before != plan.after;
    // Drops a finish or a closing still waiting from an earlier raising. An old finish would find
    // m_pRaising already cleared.
    unscheduleAll();
    m_pStage->clear();
    m_pRaising = nullptr;
    // A new picture stands where showBuilding put the future one, an unchanged one in the middle
    // at its plain size.
    m_pRaised = m_pStage->stand(plan.after, isNew ? kFuture : 1, isNew ? kFutureX : 0.5f);
    if (m_pRaised == nullptr) return refreshUI();
    // Hidden until finish, but already in place, because the raising takes its size and position
    // from it.
    m_pRaised->setVisible(false);
    const Rect place = m_pRaised->getBoundingBox();
    // The area is given from the middle of the building's foot: for a width of 200 it runs from
    // -100 to 100, and upwards from 0.
    m_pRaising = m_pRaised->getParent()->add(Raising::create(plan, {-place.width / 2, 0, place.width, place.height}),
                                             {.at = m_pRaised->getPosition()});
    writeTitle(Text::UpgradeSuccessful);
    m_pFacts->setScale(kRaisedScale);
    // Growing to 1.1 is made up for by (1 - 1.1) / 2 = -0.05 of the panel in both directions. The
    // height sinks by 0.1 more, to -0.15, into the room of the hidden price.
    m_pFacts->setPosition(m_pPanel->at((1 - kRaisedScale) / 2, (1 - kRaisedScale) / 2 - kRaisedSinks));
    leap(*m_pNext);
    // The first raising on this screen plays for its full time; later ones are finished without
    // that wait.
    scheduleOnce({this, &BuildUpgradeLayer::finish}, std::exchange(m_bHasWatched, true) ? 0 : Raising::kSeconds);
}

void BuildUpgradeLayer::goOn() {
    // Must come before refreshUI, which would otherwise find the level still raised and call goOn
    // again through takeRaised.
    m_iLevel = m_pBuilding->getLevel();
    tellRaised();
    refreshUI();
    // showLevel has replaced the label by now, so the leap comes after the refresh.
    leap(*m_pNext);
}

void BuildUpgradeLayer::tellRaised() const {
    AudioMgr::sharedInstance().musicBuildLevelUp();
    // The whole town grows with its hall.
    if (m_pBuilding->getType() != iTYPE_TOWN_HALL) post("event_building_was_raised", m_pBuilding->getId());
}

// Ends the raising: the real building takes its place with a burst of light behind it, and the
// gain is told. Clearing m_pRaising lets refreshUI show levels again.
void BuildUpgradeLayer::finish() {
    std::exchange(m_pRaising, nullptr)->uncover();
    m_pRaised->setVisible(true);
    m_pRaised->getParent()->add(
        makeLightBurst(kBurst),
        {.at = m_pRaised->getPosition() + Point{0, m_pRaised->getBoundingBox().height / 2}, .z = -1});
    tellRaised();
    // The way to another building stays open until the player takes it, so the screen neither
    // closes nor goes on by itself.
    if (m_pCosts->leadsOn()) return;
    // The flow is asked when the wait is over, not before: with nothing left to upgrade the screen
    // closes, else the next level is shown.
    scheduleOnce({this, [this](float) { m_pFlow->findNext() == nullptr ? closeScreen(this) : refreshUI(); }}, kLooked);
}

void BuildUpgradeLayer::showBuilding() {
    m_pStage->clear();
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(m_pBuilding->getType());
    if (kind == nullptr) return;
    const std::string now = getFrontOf(kind->getModelName(), m_pBuilding->getLevel());
    const std::string next = getFrontOf(kind->getModelName(), m_pBuilding->getNextLevel());
    // When the level changes nothing in the picture, one building stands alone, without light,
    // shade or arrow.
    if (next == now) {
        m_pStage->stand(next);
        return;
    }
    if (Sprite* present = m_pStage->stand(now, kPresent, kPresentX, kPresentLift)) present->setColor(kShade);
    m_pStage->shine(kRays, {kFutureX, kRaysLift});
    m_pStage->stand(next, kFuture, kFutureX);
    // It waxes and wanes.
    const std::string gain = getGainOf(kind->getModelName(), m_pBuilding->getNextLevel());
    // Same scale and place as the building itself, so that the light fits its outline. It fades to
    // 120 and back to 255, 0.9 seconds each way.
    if (Sprite* light = m_pStage->stand(gain, kFuture, kFutureX))
        light->run(forever(sequence(sineInOut(fadeTo(0.9f, kWaned)), sineInOut(fadeTo(0.9f, 255)))));
    m_pStage->stand("vista/arrow.png", kArrow, kArrowX, kArrowLift);
}

// Lays out the present level, an arrow and the next level as one centred line. The parts are
// measured first, as their widths depend on the text.
void BuildUpgradeLayer::addLevels(int now, int next) {
    std::vector<Ref<Node>> parts;
    parts.push_back(Label::create(TranslateUI(Text::LevelColumn) + std::to_string(now),
                                  {.font = "Title", .size = 44, .color = kOnPanel.value}));
    const Ref<Sprite> arrow = Sprite::create("vista/arrow.png");
    // Scaled before the widths are added up, because getBoundingBox takes the scale into account.
    arrow->setScale(BMLayout::toUnits(kLevelArrow) / arrow->getHeight());
    parts.push_back(arrow);
    parts.push_back(Label::create(std::to_string(next), {.font = "Title", .size = 66, .color = kOnPanel.good}));
    // The cast relies on the next level's label being the last part. celebrate and goOn make this
    // number leap.
    m_pNext = static_cast<Label*>(parts.back().get());
    const float gap = BMLayout::toUnits(kLevelGap);
    // Starts one gap below zero, since every part adds one: widths of 100, 46 and 60 with gaps of
    // 14 make 234, not 248. On facts 634 wide the parts then begin at 200, 314 and 374.
    float width = -gap;
    for (const Ref<Node>& part : parts) width += part->getBoundingBox().width + gap;
    float x = (m_pFacts->getWidth() - width) / 2;
    for (const Ref<Node>& part : parts) {
        m_pFacts->add(part, {.at = {x, kLevels * m_pFacts->getHeight()}, .anchor = {0, 0.5f}});
        x += part->getBoundingBox().width + gap;
    }
}

// Fills the room under the levels: gains above, and below them either cards of news or, without
// any, the building's description. Without a row for the next level nothing is added.
void BuildUpgradeLayer::addGains(int now, int next) {
    const Buildings* level = getBuildings(m_pBuilding->getType(), now);
    const Buildings* nextLevel = getBuildings(m_pBuilding->getType(), next);
    if (nextLevel == nullptr) return;
    std::vector<LevelNews> news = getNews(*nextLevel);
    // If the next level itself brings no news, that of getNewsAfter takes its place.
    if (news.empty()) news = getNewsAfter(*nextLevel);
    const std::vector<LevelEffect> gains = describeLevel(*nextLevel);
    const float foot = news.empty() ? kLoneGainsFoot : gains.size() == 1 ? kOneGainsFoot : kGainsFoot;
    const float width = (1 - 2 * kUpgradeLeft) * m_pFacts->getWidth();
    // A present level without a row counts as one without effects, so the gains can still be
    // shown.
    m_pFacts->add(LevelGains::create({width, (kGainsTop - foot) * m_pFacts->getHeight()},
                                     level != nullptr ? describeLevel(*level) : std::vector<LevelEffect>(), gains),
                  {.at = m_pFacts->at(kUpgradeLeft, foot)});
    if (!news.empty()) return addNews(news, foot - kAboveNews);
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(m_pBuilding->getType());
    Label* text = m_pFacts->add(Label::create(kind != nullptr ? kind->getBuildingDesc() : "",
                                              {.size = 27, .color = kOnPanel.caption, .box = {width, 0}}),
                                {.at = m_pFacts->at(0.5f, kWhatFor)});
    // Shrinks a long description but never enlarges a short one: a text twice as high as its room
    // gets scale 0.5.
    text->setScale(std::min(1.0f, kWhatForHeight * m_pFacts->getHeight() / text->getHeight()));
}

// Sets the cards side by side, all of one size. The list must not be empty, as the width is
// divided by its length; addGains sees to that.
void BuildUpgradeLayer::addNews(const std::vector<LevelNews>& news, float top) {
    const float gap = BMLayout::toUnits(kNewsGap);
    const auto count = static_cast<float>(news.size());
    const float whole = (1 - 2 * kUpgradeLeft) * m_pFacts->getWidth();
    // Gaps lie only between cards: three cards on a width of 620 with gaps of 10 get (620 - 20) /
    // 3 = 200 each and begin 210 apart.
    const Size size{(whole - gap * (count - 1)) / count, (top - kNewsFoot) * m_pFacts->getHeight()};
    Point corner = m_pFacts->at(kUpgradeLeft, kNewsFoot);
    for (const LevelNews& one : news) {
        m_pFacts->add(NewsCard::create(one, size), {.at = corner, .anchor = {0, 0}});
        corner.x += size.width + gap;
    }
}
