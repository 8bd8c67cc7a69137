/*
 * Works out which single steps would help a hero at a gate, and offers them as buttons. findAdvice
 * tries each step on a copy of the men, has foresee rate the fight and sorts by the odds.
 * addButton shows one piece of advice in the words of describe, and a tap on it runs follow, which
 * opens the hero's page over the given screen.
 */
#include "copies/Advice.h"

#include <algorithm>
#include <functional>

#include "base/Format.h"
#include "base/ToInt.h"
#include "copies/Forecast.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseSkill.h"
#include "model/DataModel.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/HeroSkills.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/people/HeroBook.h"
#include "uikit/people/TroopScene.h"
#include "uikit/widgets/Buttons.h"

std::vector<Advice> findAdvice(const Ref<Hero>& hero, const Challenger& men, const CopyDataCfg& gate) {
    /// They are about as dear as a star.
    constexpr int kLevels = 5;
    std::vector<Advice> advice;
    // The steps below change the leader without asking again whether there is one.
    if (!men.leader) return advice;
    // Each step starts from the men as they were given, so its odds stand for that one change and
    // not for a sum of several.
    const auto add = [&](Advice step, const std::function<void(Challenger::Leader&)>& improve) {
        Challenger better = men;
        improve(*better.leader);
        step.hero = hero;
        step.odds = foresee(better, gate).odds;
        advice.push_back(step);
    };
    if (!isTopHero(hero->getNewId()))
        add({.kind = Advice::Star}, [](auto& leader) { leader.newId = toInt(getNextHeroId(leader.newId)); });
    // No hero is rated above his lord's level: at 28 under a lord of 30, five more levels count as
    // 30, not 33.
    const int highest = getMyRole()->getLevel();
    if (hero->getLevel() < highest)
        add({.kind = Advice::Level},
            [highest](auto& leader) { leader.level = std::min(leader.level + kLevels, highest); });
    for (size_t slot = 0; slot < men.leader->skills.size(); ++slot) {
        const auto& [id, level] = men.leader->skills[slot];
        const BaseSkill* skill = rowsOf<BaseSkill>().find(id);
        // A skill without a row has no name to show and is passed over. Each slot gives its own
        // advice.
        if (skill != nullptr && level < kHighestSkillLevel)
            add({.kind = Advice::Skill, .skill = skill->getName()},
                [slot](auto& leader) { ++leader.skills[slot].second; });
    }
    // Best odds first; with equal odds the star stays before the levels, and those before the
    // skills in the order of their slots.
    std::ranges::stable_sort(advice, std::greater(), &Advice::odds);
    return advice;
}

std::string Advice::describe() const {
    const std::string name = TroopScene::describe(hero.get()).name;
    if (kind == Skill) return formatStr(TranslateUI(Text::LearnSkillBetter), skill);
    return formatStr(TranslateUI(kind == Star ? Text::StarForHero : Text::HigherLevelForHero), name);
}

MenuItem* Advice::addButton(Node* panel, Point middle, Size size, Node* screen) const {
    // Indexed by Kind, so the pictures must keep the order Star, Skill, Level.
    constexpr const char* kSigns[] = {"vista/star.png", "emblem/book.png", "emblem/swords.png"};
    constexpr float kLetters = 0.48f;
    constexpr float kSign = 0.7f;
    const Ref<Node> look = NineSlice::create("vista/advice.png", size);
    look->add(Sprite::create(kSigns[kind]),
              {.at = {0.65f * size.height, size.height / 2}, .height = kSign * size.height});
    const float left = 1.2f * size.height;
    look->add(Label::create(describe(), {.size = kLetters * size.height / BMLayout::toUnits(1),
                                         .color = kOnBoard.value,
                                         .maxWidth = size.width - left - size.height}),
              {.at = {left, size.height / 2}, .anchor = {0, 0.5f}});
    look->add(Sprite::create("vista/arrow.png"),
              {.at = {size.width - size.height / 2, size.height / 2}, .height = kLetters * size.height});
    // The call keeps its own copy of the advice, as the list it came from may be gone by the time
    // of the tap.
    MenuItem* button = uiAddButton(panel,
                                   makeButton({.normal = look, .pressedOpacity = 178},
                                              {screen, [advice = *this, screen] { advice.follow(screen); }}),
                                   0, 0);
    button->setPosition(middle);
    return button;
}

void Advice::follow(Node* screen) const {
    Node* page = openScreen("HeroMainLayer", {.in = screen, .slide = ExitDirection::Down, .covers = true});
    // If the page is no HeroBook, the cast gives null and the page stays as it opened.
    if (auto* book = dynamic_cast<HeroBook*>(page))
        book->showHero(*hero, kind == Star ? HeroBook::Stars : HeroBook::Information);
}
