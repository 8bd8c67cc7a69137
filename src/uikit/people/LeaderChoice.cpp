/*
 * Shows the newcomers on a stage and below it a card for each of up to three heroes, with what he
 * leads now and would lead with them. A tap on a card or on its button ends in callChoose, which
 * closes the window and hands all newcomers to that hero. Closing the window gives them to nobody
 * and only shows a message. The newcomers are kept in m_mapNewcomers before the window is built,
 * since both the stage and the cards read them from there.
 */
#include "uikit/people/LeaderChoice.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/Soldier.h"
#include "model/city/Supply.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/Skill.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopPlan.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/people/Guards.h"
#include "uikit/people/Livery.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/people/TroopScene.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Reading.h"
#include "uikit/widgets/TapBeside.h"

namespace {

constexpr size_t kMostHeroes = 3;
// Figures on the stage, shared among the kinds.
constexpr int kMostShown = 5;

// Of the panel.
constexpr float kOfferFoot = 0.045f;
constexpr float kOfferHeight = 0.64f;
constexpr float kOffersWidth = 0.94f;
// Taken off each card's width, so half of it is left free at either side.
constexpr float kBetweenOffers = 0.02f;
// Of a card.
constexpr float kFigureFoot = 0.49f;
constexpr float kFigureHeight = 0.48f;
// From here down, the heights at which the lines and the button stand, as shares of the card's
// height.
constexpr float kGrowthY = 0.43f;
constexpr float kLedY = 0.34f;
constexpr float kSkillY = 0.24f;
constexpr float kButtonY = 0.09f;

}  // namespace

bool LeaderChoice::init(const SoldierCounts& newcomers, const std::vector<Ref<Hero>>& heroes) {
    if (!Layer::init()) return false;
    m_mapNewcomers = newcomers;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::WhoLeadsThem),
                                     .emblem = nullptr,
                                     .close = {this, &LeaderChoice::callClose},
                                     .size = WindowSize::Low})
                      .panel;
    TapBeside::removeFrom(*this);
    addNewcomers(*panel);
    const size_t count = std::min(heroes.size(), kMostHeroes);
    // Cut before it is sorted: the caller's order decides who is offered, and the id only decides
    // where he stands. Sorting first would offer the lowest ids instead.
    std::vector<Ref<Hero>> offered(heroes.begin(), heroes.begin() + static_cast<ptrdiff_t>(count));
    // Each stands at the same side of another as the last time.
    std::ranges::sort(offered, {}, [](const Ref<Hero>& hero) { return hero->getId(); });
    // Cards share the width evenly around the middle. Three get about 0.313 each, with centres at
    // 0.187, 0.5 and 0.813, and a single one stands at 0.5.
    const float width = kOffersWidth / static_cast<float>(count);
    for (size_t i = 0; i < count; ++i)
        addHero(*panel, offered[i], 0.5f + (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * width,
                width - kBetweenOffers);
    return true;
}

/// They stand above the window, with their names and how many they are.
void LeaderChoice::addNewcomers(Node& panel) {
    OpenStage* stage = OpenStage::addTo(&panel, "raise/dawn.png");
    constexpr float kTall = 0.62f;
    constexpr float kStep = 0.15f;
    std::vector<int> shown;
    std::string names;
    for (const auto& [type, count] : m_mapNewcomers) {
        // Two kinds show up to 2 figures each. With six kinds the division gives 0, so the lower
        // limit of 1 keeps each of them visible, and the stage then holds more than kMostShown.
        const int most = std::max(1, kMostShown / static_cast<int>(m_mapNewcomers.size()));
        // No more figures than there are men, so a single soldier stands alone.
        for (int i = 0; i < std::min(count, most); ++i) shown.push_back(asNeighbour(type, i));
        names += formatStr("%s%s +%d", names.empty() ? "" : "   ", getSoldierNameByType(type), count);
    }
    for (size_t i = 0; i < shown.size(); ++i) {
        // Counted from the middle of the row: three figures get -1, 0 and 1 and stand at 0.35, 0.5
        // and 0.65 of the stage.
        const float x = static_cast<float>(i) - static_cast<float>(shown.size() - 1) / 2;
        stage->stand(TroopScene::getSoldierPicture(shown[i]), kTall, 0.5f + kStep * x);
    }
    // The line grows with the number of kinds, so it is fitted into the stage's width.
    stage->add(NamePlate::create(names, {.size = 40}), {.at = stage->at(0.5f, 0.84f)})->fit(0.9f * stage->getWidth());
}

void LeaderChoice::addHero(Node& panel, const Ref<Hero>& hero, float x, float part) {
    // A difference of two places gives the height as a length, wherever the panel's own zero lies.
    const Size size{part * panel.getWidth(), panel.at(0, kOfferHeight).y - panel.at(0, 0).y};
    // Used for the card and for the button on it, so both do the same. The hero is captured as a
    // Ref, which keeps him alive as long as they can be tapped.
    const MenuItem::Call act{this, [this, hero] { callChoose(hero); }};
    // All of it hears him.
    MenuItem* card =
        uiAddButton(&panel, makeButton({.normal = NineSlice::create("uiEffects/didis01.png", size)}, act), 0, 0);
    // Placed by the middle of its foot, so all cards stand on one line.
    card->setAnchor({0.5f, 0});
    card->setPosition(panel.at(x, kOfferFoot));
    const float width = 0.9f * size.width;
    card->add(Sprite::create(getOwnLook(*hero).getLeader()), {.at = card->at(0.5f, kFigureFoot),
                                                              .anchor = {0.5f, 0},
                                                              .width = width,
                                                              .height = kFigureHeight * size.height});
    // A hero without a troop starts from 0, and his card still shows what he would lead.
    const Ref<Troop> troop = getTroopOf(*hero);
    const int before = troop != nullptr ? countSoldiers(*troop) : 0;
    // Counts heads: 120 men and 30 newcomers show 120 and 150.
    const std::string growth = formatStr("%d %s %d", before, getArrow(), before + countSoldiers(m_mapNewcomers));
    card->add(Label::create(growth, {.font = "Title", .size = 40, .color = kOnPanel.good, .maxWidth = width}),
              {.at = card->at(0.5f, kGrowthY)});
    // Counts population and not heads, because that is what limits a hero. Kinds that take more
    // than one place make it differ from the line above.
    const int64_t people = getPopulationOf(m_mapNewcomers) + (troop != nullptr ? getPopulationOfTroop(*troop) : 0);
    card->add(Label::create(formatStr(TranslateUI(Text::LeadsOf), people, getPopulationLed(*hero)),
                            {.size = 26, .color = kOnPanel.caption, .maxWidth = width}),
              {.at = card->at(0.5f, kLedY)});
    // Looks for a skill that suits the main class of the newcomers. Slot 0 means that he has none,
    // and the card then goes without this line.
    const int slot = findSkillFor(*hero, getMainClass(m_mapNewcomers));
    if (const Ref<Skill> skill = slot != 0 ? Skill::createById(getSkill(*hero, slot).id) : nullptr)
        card->add(Label::create(describeEffect(*skill, getSkill(*hero, slot).level),
                                {.size = 25, .color = kOnPanel.good, .box = {width, 0}}),
                  {.at = card->at(0.5f, kSkillY)});
    uiAddButton(card, getHeroName(hero->getNewId()), 0.5f, kButtonY, act, ButtonSize::L, ButtonRank::Act);
}

void LeaderChoice::callChoose(const Ref<Hero>& hero) {
    closeScreen(this);
    follow(hero, m_mapNewcomers);
}

void LeaderChoice::callClose() {
    // No hero is told to take them here, so the message is all that the player gets.
    showToast(TranslateUI(Text::TheyHoldGate));
    closeScreen(this);
}
