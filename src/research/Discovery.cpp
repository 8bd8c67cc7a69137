#include "research/Discovery.h"

#include "base/Format.h"
#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTech.h"
#include "model/city/ResearchCost.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/moments/Announcement.h"
#include "uikit/people/TechLook.h"
#include "uikit/widgets/Reading.h"

namespace {

constexpr float kSeconds = 1.5f;
constexpr uint8_t kFaintDusk = 110;
/// The new value comes after the old one was read.
constexpr float kNews = 0.45f;
/// Each of them is one of the three scholars.
constexpr int kScholars = 3;

// In pixels.
constexpr Size kPlate{690, 210};
constexpr float kScholar = 350;
constexpr float kScholarX = 128;
constexpr float kTextX = 262;
constexpr float kTextEnd = 670;
constexpr float kBurst = 360;
constexpr float kArrow = 40;
constexpr float kWorthGap = 16;
// Of the plate.
constexpr float kTechY = 0.82f;
constexpr float kFieldY = 0.59f;
constexpr float kStepY = 0.27f;

class Discovery final : public PassingLayer {
public:
    static Ref<Discovery> create(int techId) { return make<Discovery>(techId); }
    bool init(int techId);

private:
    static void addGain(Node& plate, const std::string& now, const std::string& next);
};

bool Discovery::init(int techId) {
    const BaseTech* tech = rowsOf<BaseTech>().find(techId);
    if (tech == nullptr || !PassingLayer::init({0.5f, 0.5f}, kSeconds, kFaintDusk)) return false;
    const int level = getTechLevel(techId);
    const TechGain before = getTechGain(techId, level - 1);
    const TechGain since = getTechGain(techId, level);
    Node* plate = getGroup()->add(
        NineSlice::create("moment/plate.png", {BMLayout::toUnits(kPlate.width), BMLayout::toUnits(kPlate.height)}),
        {.anchor = {0.5f, 0.5f}});
    setCover(plate);
    followReading(plate);
    const Point scholar{BMLayout::toUnits(kScholarX), 0};
    plate->add(makeLightBurst(kBurst, kNews), {.at = scholar + Point{0, 0.8f * BMLayout::toUnits(kScholar)}});
    plate->add(Sprite::create(formatStr("research/scholar_%d.png", techId % kScholars)),
               {.at = scholar, .anchor = {0.5f, 0}, .height = BMLayout::toUnits(kScholar)});
    const auto write = [plate](const std::string& text, TextStyle style, float y) {
        style.maxWidth = BMLayout::toUnits(kTextEnd - kTextX);
        return plate->add(Label::create(text, style),
                          {.at = {BMLayout::toUnits(kTextX), y * plate->getHeight()}, .anchor = {0, 0.5f}});
    };
    write(tech->getTechName() + "  " + formatStr(TranslateUI(Text::LevelOf), level),
          {.font = "Title", .size = 36, .color = kOnBoard.value}, kTechY);
    const Node* field = write(since.what.substr(0, since.what.find_last_not_of(" :") + 1),
                              {.size = 28, .color = kOnBoard.caption}, kFieldY);
    const float behind = field->getBoundingBox().right() + BMLayout::toUnits(kWorthGap);
    plate->add(
        Label::create(
            describeWorth(techId),
            {.font = "Title", .size = 28, .color = kOnBoard.good, .maxWidth = BMLayout::toUnits(kTextEnd) - behind}),
        {.at = {behind, kFieldY * plate->getHeight()}, .anchor = {0, 0.5f}});
    addGain(*plate, before.number, since.number);
    return true;
}

void Discovery::addGain(Node& plate, const std::string& now, const std::string& next) {
    const float y = kStepY * plate.getHeight();
    const float gap = BMLayout::toUnits(10);
    float x = BMLayout::toUnits(kTextX);
    const auto add = [&](const Ref<Node>& part, float height = Place::kAsIs) {
        Node* shown = plate.add(part, {.at = {x, y}, .anchor = {0, 0.5f}, .height = height});
        if (shown != nullptr) x = shown->getBoundingBox().right() + gap;
        return shown;
    };
    add(Label::create(now, {.font = "Title", .size = 40, .color = kOnBoard.value}));
    add(Sprite::create("vista/arrow.png"), BMLayout::toUnits(kArrow));
    Node* news = add(Label::create(next, {.font = "Title", .size = 62, .color = kOnBoard.good}));
    news->setScale(0);
    news->run(sequence(delay(kNews), sineOut(scaleTo(0.15f, 1.3f)), sineIn(scaleTo(0.12f, 1))));
}

}  // namespace

void showDiscovery(int techId) {
    announce(Rank::Moment, [techId](Node& popup) -> Node* {
        AudioMgr::sharedInstance().musicResearchDone();
        return popup.add(Discovery::create(techId), {.z = iZ_BOX + 1});
    });
}
