/*
 * Builds the board for one skill slot and finds the texts that belong to it. createSkillTile first
 * settles whether the slot is filled, locked or free, then picks a layout by the tile's height: a
 * high tile puts picture, name and explanation below each other, a low one sets a single text
 * beside the picture. A low locked tile also asks getComingSkill what the hero will learn there,
 * and adds that name if there is room. Lengths given in pixels pass through BMLayout::toUnits
 * before they meet the tile's own size.
 */
#include "heroes/SkillTile.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseSkill.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/Skill.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/SkillIcon.h"

namespace {

// In pixels.
constexpr float kTileEdge = 14;
constexpr float kTileIcon = 78;
/// Of a low tile, and of a high one.
constexpr float kIconShare = 0.84f;
constexpr float kHighIconShare = 0.37f;
constexpr float kBehindIcon = 8;
/// A lower tile names the skill alone.
constexpr float kWithEffect = 130;

/// Its picture stands above all that is told of it.
void fillHighTile(Node& tile, const Ref<Sprite>& icon, const Skill* skill, std::string_view told,
                  const TextStyle& style) {
    const float edge = BMLayout::toUnits(kTileEdge);
    const float width = tile.getWidth() - 2 * edge;
    const float side = kHighIconShare * tile.getHeight();
    tile.add(icon,
             {.at = {tile.getWidth() / 2, tile.getHeight() - edge - side / 2}, .scale = side / icon->getHeight()});
    // From here on, top is the lower end of what has been placed. In a tile 400 high with an edge
    // of 14, the icon takes 148 and ends at 238; a name 30 high then hangs from 231 and leaves top
    // at 201.
    float top = tile.getHeight() - edge - side;
    if (skill != nullptr) {
        Label* name = tile.add(
            Label::create(skill->getName(), {.font = "Title", .size = 27, .color = kOnPanel.value, .maxWidth = width}),
            {.at = {tile.getWidth() / 2, top - edge / 2}, .anchor = {0.5f, 1}});
        changeSkillColorWithGrade(name, skill->getGrade(), kOnPanel);
        top -= edge / 2 + name->getHeight();
    }
    TextStyle lines = style;
    lines.size = 22;
    lines.box = {width, 0};
    // Halfway between top and the lower edge, so the text moves up when there is no name: in the
    // example above it stands at (201 + 14) / 2 = 107.5.
    tile.add(Label::create(told, lines), {.at = {tile.getWidth() / 2, (top + edge) / 2}});
}

// Measures each word in a label of its own at the style's present size. Starting at 1 keeps
// fillLowTile from dividing by zero when there are no words.
float getWidestWord(const std::string& words, const TextStyle& style) {
    float widest = 1;
    std::istringstream rest(words);
    for (std::string word; rest >> word;) widest = std::max(widest, Label::create(word, style)->getWidth());
    return widest;
}

/// Its name alone stands beside its picture. Gives that back.
Label* fillLowTile(Node& tile, const Ref<Sprite>& icon, const Skill* skill, std::string_view told,
                   const TextStyle& style) {
    const float edge = BMLayout::toUnits(kTileEdge);
    // In a flat tile the height sets the limit, so the icon doesn't reach beyond the board.
    const float side = std::min(BMLayout::toUnits(kTileIcon), kIconShare * tile.getHeight());
    const float left = edge + side + BMLayout::toUnits(kBehindIcon);
    const float width = tile.getWidth() - left - edge;
    tile.add(icon, {.at = {edge + side / 2, tile.getHeight() / 2}, .scale = side / icon->getHeight()});
    const std::string words = skill != nullptr ? skill->getName() : std::string(told);
    TextStyle beside = style;
    beside.align = Align::Left;
    // No word is parted.
    const bool isOneWord = words.find(' ') == std::string::npos;
    // Breaking lines can't help a word that is wider than the column, so the size shrinks until
    // the widest one fits: 125 units in a column of 100 turn size 25 into 20. Rounding down keeps
    // it from ending slightly too wide.
    if (!isOneWord) beside.size = std::floor(beside.size * std::min(1.0f, width / getWidestWord(words, beside)));
    isOneWord ? beside.maxWidth = width : beside.box.width = width;
    Label* text = tile.add(Label::create(words, beside), {.at = {left, tile.getHeight() / 2}, .anchor = {0, 0.5f}});
    if (skill != nullptr) changeSkillColorWithGrade(text, skill->getGrade(), kOnPanel);
    return text;
}

}  // namespace

std::string describeWayToSkill(int slot) {
    // Grades count from 1 and their names follow Text::Common, hence the step back by one.
    return formatStr(TranslateUI(Text::SkillOpensAtQuality), TranslateUI(Text::Common + (getGradeOfSkill(slot) - 1)));
}

const BaseSkill* getComingSkill(const Hero& hero, int slot) {
    // Climbs from variant to variant until the quality opens the slot. The test for the top hero
    // ends the climb where no variant follows, and a hero who has the quality already is looked up
    // under his own id.
    int id = hero.getNewId();
    while (HeroLook(id).quality < getGradeOfSkill(slot) && !isTopHero(id)) id = toInt(getNextHeroId(id));
    const Ref<BaseHeroEx> variant = rowsOf<BaseHeroEx>().find(id);
    if (variant == nullptr) return nullptr;
    // Slot 2 reads the second initial skill and any other slot the third, so this is meant for
    // slots 2 and 3.
    return rowsOf<BaseSkill>().find(slot == 2 ? variant->getInitSkill2() : variant->getInitSkill3());
}

Ref<Node> createSkillTile(const Hero& hero, int slot, Size size) {
    const HeroSkill known = getSkill(hero, slot);
    const Ref<Skill> skill = Skill::createById(known.id);
    const int grade = getGradeOfSkill(slot);
    // An empty slot is locked only while his quality is too low: if it needs grade 3, a hero of
    // quality 2 sees the padlock, and one of quality 3 sees a free place.
    const bool isLocked = known.id < 1 && HeroLook(hero.getNewId()).quality < grade;
    const Ref<Sprite> icon = known.id < 1 ? createPlainSkillIcon(0) : createSkillIcon(hero, slot);
    if (icon == nullptr) return nullptr;
    // As a child of the icon, the padlock follows when the layouts below move and scale it.
    if (isLocked) icon->add(Sprite::create("state/locked.png"), {.at = icon->at(0.5f, 0.5f), .scale = 0.8f});
    const Ref<Node> tile = Node::create();
    tile->setContentSize(size);
    tile->add(NineSlice::create("uiEffects/didis01.png", size), {.at = tile->at(0.5f, 0.5f)});
    const std::string& gradeName = TranslateUI(Text::Common + (grade - 1));
    if (size.height > BMLayout::toUnits(kWithEffect)) {
        fillHighTile(*tile, icon, skill.get(),
                     skill != nullptr ? describeEffect(*skill, known.level, hero)
                     : isLocked       ? describeWayToSkill(slot)
                                      : TranslateUI(Text::FreeSkillPlace),
                     {.color = skill != nullptr ? kOnPanel.value
                               : isLocked       ? kOnPanel.ofQuality(grade)
                                                : kOnPanel.caption});
    } else if (isLocked) {
        // The padlock says the rest.
        Label* quality = fillLowTile(*tile, icon, nullptr, gradeName,
                                     {.font = "Title", .size = 25, .color = kOnPanel.ofQuality(grade)});
        const BaseSkill* coming = getComingSkill(hero, slot);
        if (coming == nullptr) return tile;
        // The quality's label is anchored at the middle of its left side, so middle.x is where
        // both texts begin and the rest of the width is theirs.
        const Point middle = quality->getPosition();
        const float width = size.width - middle.x - BMLayout::toUnits(kTileEdge);
        // Added without a position, since its place depends on how high both labels turn out to
        // be.
        Label* name =
            tile->add(Label::create(coming->getName(), {.size = 24, .color = kOnPanel.value, .maxWidth = width}),
                      {.anchor = {0, 0.5f}});
        // In some languages each has two lines, and the quality matters more.
        if (name->getHeight() + quality->getHeight() > 0.85f * size.height) {
            tile->remove(name);
            return tile;
        }
        // Each label moves by a little over half of the other's height, so the pair stays about
        // centred and doesn't touch. With a quality 30 high and a name 20 high, the name goes up
        // 15.6 and the quality down 10.4, which leaves a gap of 1.
        name->setPosition(middle + Point{0, 0.52f * quality->getHeight()});
        quality->setPosition(middle - Point{0, 0.52f * name->getHeight()});
    } else {
        fillLowTile(*tile, icon, skill.get(), TranslateUI(Text::FreeSkillPlace),
                    skill != nullptr ? TextStyle{.font = "Title", .size = 25, .color = kOnPanel.value}
                                     : TextStyle{.size = 23, .color = kOnPanel.caption});
    }
    return tile;
}
