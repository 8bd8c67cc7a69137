#include "research/TechItemLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTech.h"
#include "model/city/ResearchCost.h"
#include "uikit/BMLayout.h"
#include "uikit/Things.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Reading.h"

namespace {

// In pixels.
constexpr float kTabletEdge = 9;
constexpr float kTabletArrow = 28;
constexpr float kTabletGap = 7;
// From the foot up to the middle of each line.
constexpr float kWayUp = 40;
constexpr float kTabletGainUp = 94;
constexpr float kTabletWhatUp = 139;
constexpr float kTabletNameUp = 184;
/// To the foot of the picture.
constexpr float kTabletPictureUp = 212;
/// What is told in two lines has smaller letters.
constexpr float kTwoLines = 21;
constexpr float kSmallestPlate = 0.62f;
/// What the first mission in the seminary asks for.
constexpr int kFirstTechnology = 14000;

}  // namespace

bool TechItemLayer::init(int techId, const Building& seminary, Size size, const MenuItem::Call& research) {
    const BaseTech* tech = rowsOf<BaseTech>().find(techId);
    if (tech == nullptr) return false;
    m_iLevel = getTechLevel(techId);
    m_iLimit = seminary.getLevel();
    setContentSize(size);
    followReading(this);
    add(NineSlice::create("SecondUIIcon/danchukuangliebiao.png", size), {.at = at(0.5f, 0.5f)});
    const bool isHighest = m_iLevel >= kHighestTechLevel;
    addPicture(techId);
    addGain(tech->getTechName(), getTechGain(techId, m_iLevel), getTechGain(techId, m_iLevel + (isHighest ? 0 : 1)));
    if (isHighest) {
        const Ref<Sprite> stamp = Sprite::create("SpecialUI/yinzhangyimanji.png");
        add(stamp, {.at = {getWidth() / 2, BMLayout::toUnits(kWayUp)},
                    .anchor = {0.5f, 0.5f},
                    .scale = 1.8f * BMLayout::toUnits(kWayUp) / stamp->getHeight()});
    } else {
        addButton(techId, tech->getUnlockLevel(), research);
    }
    return true;
}

Label* TechItemLayer::write(const std::string& text, TextStyle style, float up) {
    style.maxWidth = getWidth() - 2.4f * BMLayout::toUnits(kTabletEdge);
    return add(Label::create(text, style), {.at = {getWidth() / 2, BMLayout::toUnits(up)}});
}

void TechItemLayer::addPicture(int techId) {
    const float edge = BMLayout::toUnits(kTabletEdge);
    const float foot = BMLayout::toUnits(kTabletPictureUp);
    const Ref<Sprite> picture = Sprite::create(formatStr("tablet/%d.png", techId));
    if (picture == nullptr) return;
    const Size room{getWidth() - 2 * edge, getHeight() - foot - edge};
    const float scale = std::min(room.width / picture->getWidth(), room.height / picture->getHeight());
    add(picture, {.at = {getWidth() / 2, foot + room.height / 2}, .anchor = {0.5f, 0.5f}, .scale = scale});
    const Rect place = picture->getBoundingBox();
    add(NamePlate::create(formatStr(TranslateUI(Text::LevelOf), m_iLevel), {.size = 25}),
        {.at = {getWidth() / 2, place.y + edge}})
        ->fit(std::max(kSmallestPlate * getWidth(), place.width));
}

void TechItemLayer::addGain(const std::string& name, const TechGain& now, const TechGain& next) {
    write(name, {.font = "Title", .size = 29, .color = kOnPanel.value}, kTabletNameUp);
    // The number stands below.
    Label* what = write(next.what.substr(0, next.what.find_last_not_of(" :") + 1),
                        {.size = 25, .color = kOnPanel.caption}, kTabletWhatUp);
    if (what->getLines().size() > 1) what->setFontSize(kTwoLines);
    std::vector<Ref<Node>> parts{Label::create(now.number, {.font = "Title", .size = 26, .color = kOnPanel.value})};
    if (now.number != next.number) {
        const Ref<Sprite> arrow = Sprite::create("vista/arrow.png");
        arrow->setScale(BMLayout::toUnits(kTabletArrow) / arrow->getHeight());
        parts.push_back(arrow);
        parts.push_back(Label::create(next.number, {.font = "Title", .size = 36, .color = kOnPanel.good}));
    }
    const float gap = BMLayout::toUnits(kTabletGap);
    float width = -gap;
    for (const Ref<Node>& part : parts) width += part->getBoundingBox().width + gap;
    const float room = getWidth() - 2.4f * BMLayout::toUnits(kTabletEdge);
    const float scale = std::min(1.0f, room / width);
    float x = (getWidth() - scale * width) / 2;
    for (const Ref<Node>& part : parts) {
        part->setScale(scale * part->getScaleX());
        add(part, {.at = {x, BMLayout::toUnits(kTabletGainUp)}, .anchor = {0, 0.5f}});
        x = part->getBoundingBox().right() + scale * gap;
    }
}

void TechItemLayer::addButton(int techId, int unlockLevel, const MenuItem::Call& research) {
    const int needed = std::max(unlockLevel, m_iLevel + 1);
    if (m_iLimit >= needed) {
        const float height = BMLayout::toUnits(kWayUp) / getHeight();
        MenuItem* button = uiAddButton(this, TranslateUI(Text::Research), 0.5f, height, research, ButtonSize::LL);
        button->setScale(std::min(1.0f, 0.92f * getWidth() / button->getWidth()));
        if (techId == kFirstTechnology) nameThing(*button, Thing::FirstTechnology);
        return;
    }
    // Beyond the seminary's level a technology works only as if it had that.
    if (m_iLevel > m_iLimit) {
        const float height = BMLayout::toUnits(kWayUp + 18);
        const float half = getWidth() / 2 - BMLayout::toUnits(kTabletEdge);
        add(Label::create(TranslateUI(Text::TechInForce), {.size = 24, .color = kOnPanel.caption, .maxWidth = half}),
            {.at = {getWidth() / 2, height}, .anchor = {1, 0.5f}});
        add(Label::create(formatStr(TranslateUI(Text::LevelOf), m_iLimit),
                          {.size = 24, .color = kOnPanel.value, .maxWidth = half}),
            {.at = {getWidth() / 2 + BMLayout::toUnits(kTabletGap), height}, .anchor = {0, 0.5f}});
    }
    const float room = getWidth() - 2.4f * BMLayout::toUnits(kTabletEdge);
    const std::string needs = formatStr(TranslateUI(Text::OpensAtSeminaryLevel), needed);
    if (m_iLevel > m_iLimit) {
        write(needs, {.size = 24, .color = kOnPanel.bad}, kWayUp - 16);
    } else {
        add(Label::create(needs, {.size = 25, .color = kOnPanel.bad, .box = {room, 0}}),
            {.at = {getWidth() / 2, BMLayout::toUnits(kWayUp)}});
    }
}
