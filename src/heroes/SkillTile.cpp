#include "heroes/SkillTile.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/Skill.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/SkillIcon.h"

namespace {

// In pixels.
constexpr float kTileEdge = 14;
constexpr float kTileIcon = 78;
/// Of a low tile; what opens a skill needs more words than its name.
constexpr float kIconShare = 0.84f;
constexpr float kLockedShare = 0.42f;
constexpr float kBehindIcon = 8;
/// A lower tile names the skill alone.
constexpr float kWithEffect = 130;

}  // namespace

Ref<Node> createSkillTile(const Hero& hero, int slot, Size size) {
    const HeroSkill known = getSkill(hero, slot);
    const Ref<Skill> skill = Skill::createById(known.id);
    const int grade = getGradeOfSkill(slot);
    const bool isLocked = known.id < 1 && HeroLook(hero.getNewId()).quality < grade;
    const Ref<Sprite> icon = known.id < 1 ? createPlainSkillIcon(0) : createSkillIcon(hero, slot);
    if (icon == nullptr) return nullptr;
    const Ref<Node> tile = Node::create();
    tile->setContentSize(size);
    tile->add(NineSlice::create("uiEffects/didis01.png", size), {.at = tile->at(0.5f, 0.5f)});
    const float edge = BMLayout::toUnits(kTileEdge);
    const bool tellsEffect = size.height > BMLayout::toUnits(kWithEffect);
    const float side = std::min(BMLayout::toUnits(kTileIcon), (isLocked ? kLockedShare : kIconShare) * size.height);
    const float left = edge + side + BMLayout::toUnits(kBehindIcon);
    const float width = size.width - left - edge;
    // What there is no effect of has one text, beside the picture.
    const float middle = skill != nullptr && tellsEffect ? size.height - edge - side / 2 : size.height / 2;
    if (isLocked) icon->add(Sprite::create("state/locked.png"), {.at = icon->at(0.5f, 0.5f), .scale = 0.8f});
    tile->add(icon, {.at = {edge + side / 2, middle}, .scale = side / icon->getHeight()});
    const auto write = [&](std::string_view text, const TextStyle& style, Point place) {
        return tile->add(Label::create(text, style), {.at = place, .anchor = {0, 0.5f}});
    };
    if (skill == nullptr) {
        const TextStyle style{.size = 20,
                              .color = isLocked ? kOnBoard.ofQuality(grade) : kOnBoard.caption,
                              .box = {width, 0},
                              .align = Align::Left};
        write(isLocked ? formatStr(TranslateUI(Text::SkillOpensAtGrade), TranslateUI(Text::Common + (grade - 1)))
                       : TranslateUI(Text::FreeSkillPlace),
              style, {left, middle});
        return tile;
    }
    changeSkillColorWithGrade(
        write(skill->getName(), {.font = "Title", .size = 25, .box = {width, 0}, .align = Align::Left}, {left, middle}),
        skill->getGrade());
    if (!tellsEffect) return tile;
    write(describeEffect(*skill, known.level),
          {.size = 24, .color = kOnBoard.value, .box = {size.width - 2.5f * edge, 0}, .align = Align::Left},
          {1.25f * edge, (middle - side / 2) / 2 + edge / 4});
    return tile;
}
