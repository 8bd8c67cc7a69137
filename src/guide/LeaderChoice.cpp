/*
 * Looks for a hero who could take over a troop with riders, and lets the player pick between him
 * and the present leader on two cards. The way in is offer, which does nothing unless the present
 * leader falls short with horses and findCaptain has somebody better. The window then waits as an
 * announcement, and init builds both cards with addHero, giving each the other hero to compare
 * with. A tap leads to callChoose, which closes at once for the present leader, or else asks for
 * the troop to be formed anew and closes only after success.
 */
#include "guide/LeaderChoice.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/battle/SoldierCard.h"
#include "model/city/City.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/Skill.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopPlan.h"
#include "net/Request.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/Announcement.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Crest.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/Livery.h"
#include "uikit/people/SkillIcon.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/TapBeside.h"

namespace {

constexpr int kCavalry = 3;

// Of the panel.
constexpr float kCardFoot = 0.045f;
constexpr float kCardHeight = 0.71f;
constexpr float kCardWidth = 0.45f;
// The cards' middles lie at 0.265 and 0.735 of the panel's width. With a width of 0.45 they reach
// from 0.04 to 0.49 and from 0.51 to 0.96, so wider cards need a larger distance here.
constexpr float kAside = 0.235f;
// Of a card.
constexpr float kFigureFoot = 0.45f;
// On top of the foot at 0.45 this reaches 0.99, just below the upper edge of the card.
constexpr float kFigureHeight = 0.54f;
constexpr float kNameY = 0.405f;
constexpr float kSkillY = 0.315f;
constexpr float kValuesY = 0.215f;
constexpr float kValues[] = {0.23f, 0.52f, 0.85f};
constexpr float kButtonY = 0.09f;

/// Who is free, knows horses, and can lead them all.
Ref<Hero> findCaptain(const Troop& troop) {
    // The troop's people are counted once, when the lambda is made, and not again for each hero.
    // Who can lead exactly that many still suits.
    const auto suits = [population = getPopulationOfTroop(troop)](const Ref<Hero>& hero) {
        return !hero->getIsGroup() && leadsWell(*hero, kCavalry) && getPopulationLed(*hero) >= population;
    };
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    // The first who suits is taken, not the best: the order of the hero array decides between
    // several.
    const auto found = std::ranges::find_if(heroes, suits);
    return found != heroes.end() ? *found : nullptr;
}

}  // namespace

void LeaderChoice::offer(const Ref<Troop>& troop) {
    const Hero* leader = HeroHelper::getHeroById(troop->getHeroId());
    const Ref<Hero> captain = findCaptain(*troop);
    if (leader == nullptr || captain == nullptr || leadsWell(*leader, kCavalry)) return;
    // Troop and captain are captured as copies of their references, which keeps both alive until
    // the announcement has its turn.
    announce(Rank::Button, [=](Node& /*popup*/) -> Node* { return openScreen(create(troop, captain)); });
}

bool LeaderChoice::init(const Ref<Troop>& troop, const Ref<Hero>& captain) {
    if (!Layer::init()) return false;
    m_pTroop = troop;
    // Looked up again instead of handed over by offer, as the window may open later. Without a
    // leader there is nothing to compare, and init fails.
    const Ref<Hero> leader(HeroHelper::getHeroById(troop->getHeroId()));
    if (leader == nullptr) return false;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::WhoLeadsRiders), .emblem = "emblem/helmet.png"}).panel;
    TapBeside::removeFrom(*this);
    addHero(*panel, leader, *captain, 0.5f - kAside);
    addHero(*panel, captain, *leader, 0.5f + kAside);
    return true;
}

void LeaderChoice::addHero(Node& panel, const Ref<Hero>& hero, const Hero& other, float x) {
    const Size size{kCardWidth * panel.getWidth(), kCardHeight * panel.getHeight()};
    // The card and the button at its foot share this call, so it makes no difference which of them
    // is tapped.
    const MenuItem::Call act{this, [this, hero] { callChoose(hero); }};
    // All of it hears him.
    MenuItem* card =
        uiAddButton(&panel, makeButton({.normal = NineSlice::create("uiEffects/didis01.png", size)}, act), 0, 0);
    card->setAnchor({0.5f, 0});
    card->setPosition(panel.at(x, kCardFoot));
    const float width = 0.9f * size.width;
    card->add(Sprite::create(getOwnLook(*hero).getLeader()), {.at = card->at(0.5f, kFigureFoot),
                                                              .anchor = {0.5f, 0},
                                                              .width = width,
                                                              .height = kFigureHeight * size.height});
    card->add(Label::create(getHeroName(hero->getNewId()),
                            {.font = "Title", .size = 40, .color = kOnPanel.value, .maxWidth = width}),
              {.at = card->at(0.5f, kNameY)});
    // When no skill can be made from the id, the line is left out and its place stays empty.
    if (const Ref<Skill> skill = Skill::createById(getSkill(*hero, 1).id))
        card->add(Label::create(describeEffect(*skill, getSkill(*hero, 1).level),
                                {.size = 25, .color = kOnPanel.good, .box = {width, 0}}),
                  {.at = card->at(0.5f, kSkillY)});
    const auto values = getCardValues(*hero, getWorn(hero->getId()));
    const auto others = getCardValues(other, getWorn(other.getId()));
    constexpr const char* kSigns[] = {"emblem/swords.png", "emblem/shield.png", "emblem/command.png"};
    for (size_t i = 0; i < std::size(kSigns); ++i) {
        // The first card value is passed over, so signs 0 to 2 belong to values 1 to 3. Only a
        // strictly higher value stands out: with 50 against 40 one card shows it, with 40 on both
        // neither does.
        const Color color = values[i + 1] > others[i + 1] ? kOnPanel.good : kOnPanel.value;
        uiAddSign(
            *card->add(Label::create(std::to_string(values[i + 1]), {.font = "Title", .size = 28, .color = color}),
                       {.at = card->at(kValues[i], kValuesY)}),
            kSigns[i]);
    }
    const bool isLeader = m_pTroop->getHeroId() == hero->getId();
    uiAddButton(card, getHeroName(hero->getNewId()), 0.5f, kButtonY, act, ButtonSize::L,
                isLeader ? ButtonRank::Main : ButtonRank::Act);
}

void LeaderChoice::callChoose(const Ref<Hero>& hero) {
    if (m_pTroop->getHeroId() == hero->getId()) return closeScreen(this);
    // Name and soldiers are taken over as they are, so that the hero is all that changes.
    const TroopPlan plan{m_pTroop->getName(), hero->getId(), countByKind(*m_pTroop)};
    // After a failure the window stays open, and the player can choose again.
    const auto answered = [this, hero](int status) {
        if (status != iSUCCESS) return alertRespInfo(status);
        showToast(formatStr(TranslateUI(Text::LeadsRiders), getHeroName(hero->getNewId())));
        closeScreen(this);
    };
    reformTroop(Ref<City>(getMyCity()), m_pTroop, plan, {this, answered});
}
