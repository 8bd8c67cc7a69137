/*
 * Draws a scrolling column of the player's heroes, with a count below it and an arrow at each end.
 * The table's callbacks look rows up in the model's hero array by index, so refresh has to follow
 * a change of that array before rows are drawn or tapped again. The highlighted hero is kept by id
 * rather than by index, so the mark stays with him when the order changes. A tap moves the mark
 * here and then passes the index on to the owner's callback.
 */
#include "heroes/HeroStrip.h"

#include <iterator>

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/views/TableView.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/Records.h"
#include "model/heroes/HeroRules.h"
#include "uikit/AudioMgr.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/HeroLook.h"

namespace {

// Finds the highlight again among a cell's children, so that a tap can switch it without
// rebuilding the row.
constexpr int kSelectionTag = 111001;

constexpr const char* kDim = "mainBg/zjmyoujiantou01.png";
constexpr const char* kBright = "mainBg/zjmyoujiantou02.png";

// Parts of the strip, as fractions of its size.
constexpr Size kView{0.95f, 0.8f};
// The list covers 0.14 to 0.94 of the height, which leaves the arrows at 0.11 and 0.97 and the
// count at 0.05 outside it.
constexpr float kViewBottom = 0.14f;

const std::vector<Ref<Hero>>& heroes() {
    return all<Hero>(&DataModel::getHeroArray);
}

/// Null for a quality that there isn't.
Ref<Sprite> createFrame(int quality) {
    // Qualities count from 1: quality 1 is white and 6 is red, while 0 and 7 give null.
    constexpr const char* kColors[] = {"white", "green", "blue", "purple", "orange", "red"};
    if (quality < 1 || quality > static_cast<int>(std::size(kColors))) return nullptr;
    return Sprite::create(formatStr("uiEffects/heroInfo/yingxiong_pinzhi_%s.png", kColors[quality - 1]));
}

void addStars(Node* frame, const HeroLook& look) {
    frame->add(Sprite::create("SpecialUI/buduiyingxiongkuangyatiao.png"), {.at = frame->at(0.5f, 0.17f)});
    // Each place gets the picture that the look names for it. Star 1 stands at 0.27 of the width,
    // star 2 at 0.39, and so on.
    for (int i = 1; i <= HeroLook::kMostStars; ++i) {
        frame->add(Sprite::create(look.getStar(i)), {.at = frame->at(0.15f + 0.12f * static_cast<float>(i), 0.17f)});
    }
}

}  // namespace

bool HeroStrip::init(Size size, const Callback<int>& chosen) {
    if (!Node::init()) return false;
    m_oChosen = chosen;
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    add(NineSlice::create("SecondUIBG/hero_column.png", size), {.at = at(0.5f, 0.5f)});
    // Made only to be measured: a cell is 1.2 times as high as a frame, which leaves a gap between
    // heroes.
    const Ref<Sprite> frame = createFrame(1);
    if (frame == nullptr) return false;
    // The arrows come before the list, because a scroll report from the list ends in showArrows,
    // which uses both.
    addArrows();
    const Size view{kView.width * size.width, kView.height * size.height};
    m_pList = add(TableView::create({.size = view,
                                     .cellSize = {view.width, 1.2f * frame->getHeight()},
                                     .fill = {this, &HeroStrip::fillCell},
                                     .touched = {this, &HeroStrip::callClickHero},
                                     .scrolled = {this, [this](ScrollView*) { showArrows(); }}}),
                  {.at = at((1 - kView.width) / 2, kViewBottom)});
    m_pCount =
        add(Label::create("", {.font = "Arial", .size = 30, .maxWidth = 0.8f * size.width}), {.at = at(0.5f, 0.05f)});
    return true;
}

void HeroStrip::addArrows() {
    m_pUp = add(Sprite::create(kDim), {.at = at(0.5f, 0.97f)});
    m_pUp->setRotation(-90);
    m_pDown = add(Sprite::create(kDim), {.at = at(0.5f, 0.11f)});
    m_pDown->setRotation(90);
}

void HeroStrip::refresh(const Hero* current) {
    // Set before the reload, since fillCell compares each hero with it. Without a current hero it
    // becomes 0.
    m_lSelected = current != nullptr ? current->getId() : 0;
    const auto count = static_cast<int>(heroes().size());
    m_pCount->setText(formatStr(TranslateUI(Text::HeroesOutOf), count, getMostHeroes()));
    m_pList->reload(count);
    showArrows();
}

void HeroStrip::fillCell(TableCell* cell, int index) {
    const Hero& hero = *heroes()[static_cast<size_t>(index)];
    // Added before the frame, so that even a row without a frame has this child: callClickHero
    // uses it without a null check.
    cell->add(Sprite::create("uiEffects/heroInfo/yingxiong_xuanzhong.png"),
              {.at = cell->at(0.5f, 0.5f), .z = 1, .tag = kSelectionTag})
        ->setVisible(hero.getId() == m_lSelected);
    const HeroLook look(hero.getNewId());
    Sprite* frame = cell->add(createFrame(look.quality), {.at = cell->at(0.5f, 0.5f)});
    if (frame == nullptr) return LOG_ERROR("Error hero quality number!");
    // Lies behind the frame and fills 0.85 of its width: a frame of 100 and an icon of 200 give a
    // scale of 0.425.
    if (const auto icon = Sprite::create(look.getStripIcon())) {
        frame->add(icon, {.at = frame->at(0.5f, 0.5f), .z = -1, .scale = 0.85f * frame->getWidth() / icon->getWidth()});
    }
    frame->add(
        NamePlate::create(formatStr("Lv %d", hero.getLevel()), {.size = 22, .maxWidth = 0.62f * frame->getWidth()}),
        {.at = frame->at(0.06f, 0.82f), .anchor = {0, 0.5f}});
    addStars(frame, look);
    if (hero.getIsGroup()) {
        frame->add(Sprite::create("uiEffects/heroInfo/yingxiong_touxiang_yibianzu.png"),
                   {.at = frame->at(0.77f, 0.78f), .scale = 0.9f});
    }
}

void HeroStrip::callClickHero(int index) {
    AudioMgr::sharedInstance().musicButtonClick();
    m_lSelected = heroes()[static_cast<size_t>(index)]->getId();
    // Rows without a cell are skipped; they get their mark from m_lSelected when fillCell builds
    // them.
    for (int i = 0; i < m_pList->getCount(); ++i) {
        const TableCell* cell = m_pList->getCell(i);
        if (cell != nullptr) cell->getChildByTag(kSelectionTag)->setVisible(i == index);
    }
    m_oChosen(index);
}

// The offset runs from the top offset, at the first hero, up to 0 at the last. With a top offset
// of -300, -300 lights only the lower arrow, -100 lights both and 0 only the upper one. A list
// that fits its view lights neither.
void HeroStrip::showArrows() {
    if (m_pList == nullptr) return;
    const float offset = m_pList->getOffset().y;
    const float top = m_pList->getTopOffset().y;
    const bool isLonger = top < 0;
    m_pUp->setPicture(isLonger && offset > top ? kBright : kDim);
    m_pDown->setPicture(isLonger && offset < 0 ? kBright : kDim);
}
