/*
 * Lays out the hero screen's main page and starts what can be done from it: training, skills,
 * soldiers and dismissal. showHero is the one way to draw: it clears the page, keeps the hero in
 * m_pHero and lets the add methods build the rows from him. Notices about troops and the end of a
 * training call it again for the same hero, so nothing on the page is brought up to date piece by
 * piece. The call methods run when a button is pressed and read m_pHero at that moment.
 */
#include "heroes/HeroInfo_Layer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "heroes/ExperienceBar.h"
#include "heroes/QuickTraining.h"
#include "heroes/SkillTile.h"
#include "heroes/WayCard.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "model/DataModel.h"
#include "model/Experience.h"
#include "model/Front.h"
#include "model/activities/CopyRun.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "model/city/Supply.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Dismissal.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroLessons.h"
#include "model/heroes/HeroSlot.h"
#include "model/heroes/HeroTraining.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopPlan.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/Missing.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/people/Crest.h"
#include "uikit/people/Guards.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroPage.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/NewSoldiers.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

// Places in the window, by fractions of it.
constexpr float kTitleX = 0.035f;
constexpr float kTimeX = 0.09f;
constexpr float kTitleWidth = 0.19f;
constexpr float kExperienceX = 0.43f;
constexpr float kExperienceWidth = 0.37f;
constexpr float kTrainX = 0.805f;
constexpr float kSkillWidth = 0.307f;
// Wider than a tile by 0.0145 of the page, which stays free between two of them.
constexpr float kSkillStep = 0.3215f;
/// In pixels above the lower edge: beside how many heroes there are, away from what is done for him.
constexpr Point kDismissal{0.89f, 217};

/// Asks whether the hero is to go, and tells what he leaves.
Ref<Layer> makeFarewell(const Hero& hero) {
    auto text = Layer::create();
    const auto addLine = [&text](const Ref<Node>& line, float y) {
        text->add(line, {.at = {text->getWidth() / 2, BMLayout::toUnits(y)}});
    };
    const TextStyle style{.font = "Arial", .size = 30, .color = kOnBoard.value, .maxWidth = BMLayout::toUnits(480)};
    addLine(Label::create(TranslateUI(Text::AskDismissHero), style), 75);
    const Reward remains = getRemains(hero.getNewId());
    // When he leaves nothing, the question stands alone.
    if (!isThere(remains)) return text;
    addLine(Label::create(TranslateUI(Text::YouGetBack), style), 25);
    // The remains hold either the number of an item, which is named from its row, or something
    // else, which is shown as souls. An item without a row adds no line.
    const int* prop = std::get_if<int>(&remains.what);
    if (prop == nullptr) {
        const auto fragments = ResTagLayer::create(RsType::Soul, remains.amount, 30);
        fragments->setColor(kOnBoard.value);
        addLine(fragments, -25);
    } else if (const BaseProperty* soul = rowsOf<BaseProperty>().find(*prop)) {
        addLine(Label::create(formatStr("%s ×%lld", soul->getName(), remains.amount), style), -25);
    }
    return text;
}

/// What keeps him from leaving; none when he can go.
Text findDuty(const Hero& hero) {
    // An id of 0 means that no stage is being played. Leading a troop is looked at first, so a
    // hero with both duties is told of his troop.
    const ProfileData& stage = CopyRun::sharedInstance()->getCopyData();
    if (hero.getIsGroup()) return Text::HeroLeadsTroop;
    return stage.id != 0 && stage.heroid == hero.getId() ? Text::HeroIsInStage : Text::None;
}

/// How many march with him when he sets out: his troop, and those at home who join it.
int64_t countFollowing(const Hero& hero) {
    // A hero who leads no troop counts as 0, even if soldiers at home could join him.
    const Ref<Troop> troop = hero.getIsGroup() ? getTroopOf(hero) : nullptr;
    return troop != nullptr ? getPopulationOfTroop(*withRecruits(*troop)) : 0;
}

/// The guide leads whoever begins to his first soldiers.
bool leadsAnybody() {
    return std::ranges::any_of(DataModel::sharedInstance()->getHeroArray(), &Hero::getIsGroup);
}

}  // namespace

bool HeroInfo_Layer::init() {
    // New soldiers join him while he is looked at, or are trained for him.
    for (const Notice notice : {Notice("event_refresh_troops"), Notice("event_refresh_military_build_layer")})
        observe(this, notice, [this] {
            // The notice can come before the first hero is shown.
            if (m_pHero != nullptr) showHero(m_pHero.get());
        });
    return Layer::init();
}

// m_pHero must be set before the add methods, which read it without a check. Null leaves the page
// empty and is logged.
void HeroInfo_Layer::showHero(Hero* hero) {
    removeAll();
    m_pHero = Ref<Hero>(hero);
    if (hero == nullptr) return LOG_ERROR("There is no hero");
    const int64_t led = countFollowing(*hero);
    // For an expert, fewer than half of those he can lead is too few: of 1000, 499 lacks and 500
    // does not. A beginner is told only when the hero has none and some hero already leads a
    // troop, so as not to get ahead of the guide.
    const bool lacksSoldiers = isExpert() ? 2 * led < getPopulationLed(*hero) : led == 0 && leadsAnybody();
    // The row for soldiers takes its room from the card, which is lower by one kTraining when it
    // is shown. This must agree with the height at which addSoldiers puts it.
    HeroCard::addTo(
        this, *hero,
        {.height = heroPage::getCardHeight(*this, heroPage::kSkills + (lacksSoldiers ? 2 : 1) * heroPage::kTraining),
         .top = heroPage::kTop,
         .pieces = HeroCardOptions::Pieces::Worn,
         .wayToPieces = m_oWayToPieces});
    if (lacksSoldiers) addSoldiers(led);
    // Whoever begins needs all of them.
    if (isExpert()) addDismissal();
    addExperience();
    addSkills();
}

void HeroInfo_Layer::addDismissal() {
    // It gives the hero away: nobody shall take it for one of the other buttons.
    MenuItem* dismiss =
        uiAddButton(this, TranslateUI(Text::DismissHero), kDismissal.x, BMLayout::toUnits(kDismissal.y) / getHeight(),
                    {this, &HeroInfo_Layer::callHeroDismissed}, ButtonSize::S, ButtonRank::Grave);
    // Pale, but a press still reaches callHeroDismissed, which then tells what keeps him.
    setPale(*dismiss, findDuty(*m_pHero) != Text::None);
}

void HeroInfo_Layer::addSoldiers(int64_t led) {
    using namespace heroPage;
    const int64_t most = getPopulationLed(*m_pHero);
    // The middle of the second row above the skills. The experience has the first, half a
    // kTraining above them.
    const float height = share(*this, getStripHeight() + kSkills + 3 * kTraining / 2);
    const auto openCamp = [this] {
        // The hero is named before the camp opens, so that the training there is for him.
        trainFor(*m_pHero);
        openBuilding(CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP));
    };
    addCaption(Text::Soldiers, height);
    // With 250 of 1000 the bar stands at 25.
    const Ref<GroovedBar> bar = makeBar(100 * static_cast<float>(led) / static_cast<float>(most));
    // The bar is a button too and does the same as the one beside it.
    uiAddButton(this, makeButton({.normal = bar}, {this, openCamp}), kExperienceX, height);
    writeOnBar(formatStr("%lld/%lld", led, most), height);
    uiAddButton(this, TranslateUI(Text::TrainForHero), kTrainX, height, {this, openCamp}, ButtonSize::LL);
}

void HeroInfo_Layer::addCaption(Text caption, float height) {
    const TextStyle style{.font = "Title", .size = 26, .color = kOnPanel.caption, .maxWidth = kTitleWidth * getWidth()};
    add(Label::create(TranslateUI(caption), style), {.at = at(kTitleX, height), .anchor = {0, 0.5f}});
}

// Returns the bar without adding it, since addSoldiers makes a button of it and addWayToLordLevel
// places it as it is. The look and height of ExperienceBar keep the rows alike.
Ref<GroovedBar> HeroInfo_Layer::makeBar(float percent) const {
    Ref<GroovedBar> bar =
        GroovedBar::create(ExperienceBar::kLook, kExperienceWidth * getWidth(), ExperienceBar::kTaller);
    bar->setPercent(percent);
    return bar;
}

void HeroInfo_Layer::writeOnBar(const std::string& text, float height) {
    constexpr float kRoom = 0.9f;
    add(Label::create(text, {.size = 25, .maxWidth = kRoom * kExperienceWidth * getWidth()}),
        {.at = at(kExperienceX, height)});
}

void HeroInfo_Layer::addWayToLordLevel(float height, const Missing& level) {
    addCaption(Text::HeroExperience, height);
    // This is not the hero's own experience: he cannot go on until the lord's level allows it, so
    // the bar shows how far that has come.
    add(makeBar(getExperiencePercentage()), {.at = at(kExperienceX, height)});
    writeOnBar(level.what, height);
    // The way is copied, because level belongs to addExperience and is gone when the button is
    // pressed.
    const auto goThere = [way = level.way] { way(); };
    nameThing(*uiAddButton(this, TranslateUI(Text::GoThere), kTrainX, height, {this, goThere}, ButtonSize::LL),
              Thing::HeroTraining);
}

// Chooses what the row shows. A hero held back by the lord's level, with no training to his name,
// gets the way to that level. One in training gets the time left in place of the caption.
// Otherwise the caption and the button to train him stand there, or a sign when he is at the
// highest level.
void HeroInfo_Layer::addExperience() {
    using namespace heroPage;
    const float height = share(*this, getStripHeight() + kSkills + kTraining / 2);
    const HeroTraining* training = HeroHelper::getTrainingById(m_pHero->getId());
    // An empty text in it means that the lord's level does not hold him back. At the highest level
    // it no longer matters.
    const Missing level = missLordLevel(*m_pHero);
    // While he trains, or has something to tell of it, the page behind it is for that.
    const bool canLearn = level.what.empty() || m_pHero->getLevel() >= kHighestHeroLevel;
    if (training == nullptr && !canLearn) return addWayToLordLevel(height, level);
    // A training that has ended but is still kept counts as not running: the caption comes back,
    // and the button leads to its outcome.
    const bool isTraining = training != nullptr && !HeroHelper::hasEndedTraining(*m_pHero);
    if (!isTraining) {
        addCaption(Text::HeroExperience, height);
    } else {
        // So long he still trains.
        const TextStyle style{
            .font = "Title", .size = 26, .color = kOnPanel.caption, .maxWidth = kTitleWidth * getWidth()};
        ReverseTimeLayer* left = add(ReverseTimeLayer::createUntil(training->getEndTime(), style),
                                     {.at = at(kTimeX, height), .anchor = {0, 0.5f}});
        // When the time is up the whole page is drawn again, which replaces the countdown and the
        // button.
        left->setCallBack({this, [this] { showHero(m_pHero.get()); }});
        uiAddSign(*left, "emblem/hourglass.png");
    }
    ExperienceBar* bar = add(ExperienceBar::create(kExperienceWidth * getWidth()), {.at = at(kExperienceX, height)});
    bar->showHero(*m_pHero);
    // The sign takes the button's place, except when a training has ended: the button must then
    // stay, as it is the way to that training.
    if (m_pHero->getLevel() >= kHighestHeroLevel && !HeroHelper::hasEndedTraining(*m_pHero))
        return void(add(Sprite::create("state/highest.png"), {.at = at(kTrainX, height), .scale = 0.4f}));
    // Who trains can only learn more at once.
    if (isTraining && !knowsQuickTraining()) return;
    // The same button serves both cases, and callHeroTraining opens the same screen; the words and
    // the rank tell them apart.
    MenuItem* train = uiAddButton(this, TranslateUI(isTraining ? Text::QuickTraining : Text::TrainThisHero), kTrainX,
                                  height, {this, &HeroInfo_Layer::callHeroTraining}, ButtonSize::LL,
                                  isTraining ? ButtonRank::Act : ButtonRank::Main);
    nameThing(*train, Thing::HeroTraining);
    showMessageCount(train, callsToTraining(*m_pHero) ? 1 : 0);
}

void HeroInfo_Layer::addSkills() {
    using namespace heroPage;
    const Size size{kSkillWidth * getWidth(), BMLayout::toUnits(kSkills - 5)};
    for (int slot = 1; slot <= kSkillSlots; ++slot) {
        const auto tile =
            makeButton({.normal = createSkillTile(*m_pHero, slot, size)}, {this, [=, this] { callSkill(slot); }});
        // Slot 2 sits in the middle: slot 1 comes to 0.1785, slot 2 to 0.5 and slot 3 to 0.8215.
        MenuItem* skill = uiAddButton(this, tile, 0.5f + kSkillStep * static_cast<float>(slot - 2),
                                      share(*this, getStripHeight() + kSkills / 2));
        if (slot == 1) nameThing(*skill, Thing::FirstSkill);
    }
}

void HeroInfo_Layer::callHeroTraining() {
    openScreen("HeroTrainingLayer", m_pHero);
}

// A slot with a skill opens its screen. An empty one tells how to come by a skill, except slot 1,
// where nothing happens. Ids below 1 count as empty.
void HeroInfo_Layer::callSkill(int slot) {
    const int skill = getSkill(*m_pHero, slot).id;
    if (skill >= 1) {
        openScreen("HeroSKillLayer", HeroSlot{m_pHero, slot});
    } else if (slot > 1) {
        showWarning(describeWayToSkill(slot));
    }
}

void HeroInfo_Layer::callHeroDismissed() {
    // Asked again at the press: the button can be pressed while pale, and his duty may have
    // changed since the page was drawn.
    if (const Text duty = findDuty(*m_pHero); duty != Text::None) return showWarning(TranslateUI(duty));
    // The box keeps the hero it asks about, so the answer goes to him even if the page shows
    // another one by then.
    BMMessageBox::show({.content = makeFarewell(*m_pHero),
                        .rank = ButtonRank::Grave,
                        .ok = {this, [this, hero = m_pHero] { reqDismissalHero(hero); }}});
}

void HeroInfo_Layer::reqDismissalHero(const Ref<Hero>& hero) {
    // A failure is told by its status and nothing else is done; on success a short message
    // confirms it. The page is not redrawn from here.
    const auto respond = [](int status) {
        if (status != iSUCCESS) return alertRespInfo(status);
        showToast(TranslateUI(Text::HeroHasLeft));
    };
    dismissHero(hero, {this, respond});
}
