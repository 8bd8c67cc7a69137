/*
 * Shows what the city wall does at its level, in a strip of up to four signs with numbers, and
 * below it the list of defences for the player's house. init creates the strip first, because the
 * list gets the height that remains under it, and then fills both through eventRefreshUI. The same
 * method answers the notices and new defences, so it clears and rebuilds the strip each time. It
 * closes the screen once the wall is no longer in the city.
 */
#include "soldiers/MilitaryWallLayer.h"

#include <algorithm>
#include <utility>

#include "base/Format.h"
#include "base/NumberText.h"
#include "base/SceneTable.h"
#include "base/ToInt.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/Buildings.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "model/troops/Production.h"
#include "model/troops/SoldierKinds.h"
#include "net/Notices.h"
#include "soldiers/SoldierList.h"
#include "uikit/BMLayout.h"
#include "uikit/Novelties.h"
#include "uikit/Screens.h"
#include "uikit/panels/CompUpgradeLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GainLines.h"

namespace {

/// The title that makes the defences of the wall look faster than they are built.
constexpr int kMasterBuilder = 1;

constexpr float kRowsInSight = 3;
/// Times as high as its picture.
constexpr float kTallestRow = 2.1f;

/// Of each line that describes a level.
constexpr const char* kEffectSigns[] = {"emblem/shield.png", "emblem/wall.png", "emblem/hammer.png",
                                        "emblem/heart.png"};
// Side by side, in four columns.
constexpr float kEffectStep = 0.245f;
constexpr float kEffectSign = 46;

/// The percents of what the tables keep in 1/10000.
std::string getPercents(float share) {
    // A share of 1250 is 12.5 percent.
    return float2string(share / 100) + "%";
}

// One text for all effects, which refreshCurrEffects cuts at its line breaks. Nothing here adds a
// break, so they have to come from the translated texts. The space is told as used of total: of
// 500 with 120 available it reads 380 / 500.
std::string describe(const MilitaryWall& level) {
    return TranslateUI(Text::WallDefence) + getPercents(level.getDefenseIncrease()) +
           TranslateUI(Text::WallDefenceSpace) +
           formatStr("%d / %d", level.getDefenseSpace() - CityHelper::getSpaceAvailable(*getMyCity()),
                     level.getDefenseSpace()) +
           TranslateUI(Text::WallFasterBuilding) + getPercents(level.getBuildIncrease()) +
           TranslateUI(Text::WallDurability) + std::to_string(level.getPersistence());
}

float getRate() {
    // The title takes a tenth off the factor: 0.8 becomes 0.72.
    return getProductionFactor(true) * (getMyRole()->isTitle(kMasterBuilder) ? 1 - 0.1f : 1);
}

}  // namespace

bool MilitaryWallLayer::init(const Ref<Building>& wall) {
    if (!Layer::init()) return false;
    setTag(iTAG_WALL);
    m_pWall = wall;
    Node* board =
        uiAddPage(this, {.title = TranslateUI(Text::CityWall), .help = Text::HelpOnWall, .board = Board::BelowStrip})
            .board;
    add(CompUpgradeLayer::create(wall));
    m_pEffects =
        board->add(Sprite::create("SecondUIBG/di003.png"), {.at = board->at(0.5f, 0.99f), .anchor = {0.5f, 1}});
    const Ref<Sprite> row = Sprite::create("SecondUIBG/di004.png");
    // The list reaches from 0.01 of the board's height up to 0.01 below the lower edge of the
    // strip, hence 0.02 in all.
    const Size size{row->getWidth(), m_pEffects->getBoundingBox().y - 0.02f * board->getHeight()};
    // Three rows fill the list, within limits. With a picture 100 high, a list of 900 would give
    // rows of 300, which are cut to 210; a list of 240 would give 80, which the next line raises
    // to 100.
    const float third = std::min(size.height / kRowsInSight, kTallestRow * row->getHeight());
    m_pSoldiers = board->add(SoldierList::create(wall, size, std::max(third, row->getHeight())),
                             {.at = {(board->getWidth() - size.width) / 2, 0.01f * board->getHeight()}});
    eventRefreshUI();
    observe(this, "event_refresh_military_build_layer", &MilitaryWallLayer::eventRefreshUI);
    observe(this, "event_refresh_building_level", &MilitaryWallLayer::eventRefreshUI);
    return true;
}

void MilitaryWallLayer::refreshCurrEffects() {
    // Without this every refresh would lay new labels over the old ones. Where the level has no
    // row the strip stays empty.
    m_pEffects->removeAll();
    const auto* level = getBuildings<MilitaryWall>(m_pWall.get());
    if (level == nullptr) return;
    size_t place = 0;
    for (const std::string& line : splitStr(describe(*level), "\n")) {
        // There is a sign for each of four lines; further ones are dropped, as they would read
        // past the end of the table.
        if (place == std::size(kEffectSigns)) break;
        const std::string number = getNumberOf(line);
        // Cuts as many characters off the end as the number has, which relies on the number
        // standing last in its line.
        const std::string name = line.substr(0, line.size() - number.size());
        // The four columns lie evenly about the middle: place 0 is at 0.1325 and place 3 at 0.8675
        // of the strip.
        const float x = 0.5f + (static_cast<float>(place) - 1.5f) * kEffectStep;
        const float width = 0.99f * kEffectStep * m_pEffects->getWidth();
        const Ref<Sprite> sign = Sprite::create(kEffectSigns[place]);
        m_pEffects->add(sign,
                        {.at = m_pEffects->at(x, 0.78f), .scale = BMLayout::toUnits(kEffectSign) / sign->getHeight()});
        m_pEffects->add(
            Label::create(number, {.font = "Title", .size = 31, .color = kOnPanel.value, .maxWidth = width}),
            {.at = m_pEffects->at(x, 0.44f)});
        // Takes the colon and the spaces off the end of the name. If nothing else is in it,
        // find_last_not_of gives npos, and npos + 1 is 0, so the label is empty.
        m_pEffects->add(Label::create(name.substr(0, name.find_last_not_of(" :") + 1),
                                      {.size = 22, .color = kOnPanel.caption, .maxWidth = width}),
                        {.at = m_pEffects->at(x, 0.16f)});
        ++place;
    }
}

void MilitaryWallLayer::setTouchEnabled(bool enabled) {
    Layer::setTouchEnabled(enabled);
    if (!enabled || getNovelties(iTYPE_MILITARY_WALL).empty()) return;
    const int newest = toInt(m_pSoldiers->welcome(takeNovelties(iTYPE_MILITARY_WALL)));
    // The list is filled again before it scrolls, so that the newest defence is looked for among
    // the current rows.
    eventRefreshUI();
    m_pSoldiers->scrollTo(newest);
}

void MilitaryWallLayer::eventRefreshUI() {
    if (CityHelper::getBuildingById(*getMyCity(), m_pWall->getId()) == nullptr) return closeScreen(this);
    refreshCurrEffects();
    m_pSoldiers->show(getSoldierArray(static_cast<int>(getMyRole()->getRaceType()), iTYPE_MILITARY_WALL), getRate());
}
