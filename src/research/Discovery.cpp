/*
 * Celebrates a raised technology on a short-lived plate: a scholar at the left, beside him the
 * name, level and field, and in large type what the step brought. showDiscovery hands announce a
 * builder, which starts the music and adds the layer when it is called. Discovery::init then takes
 * the level of that moment as the new one and the level below it as the old one, so the technology
 * must have been raised before.
 */
#include "research/Discovery.h"

#include <algorithm>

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
/// Each so many levels a technology is celebrated; a single step is told more quietly.
constexpr int kGreatStep = 5;
/// Each of them is one of the three scholars.
constexpr int kScholars = 3;

// In pixels.
constexpr Size kPlate{690, 210};
// Taller than the plate's 210: with his foot on its lower edge he rises 140 above it.
constexpr float kScholar = 350;
constexpr float kScholarX = 128;
constexpr float kTextX = 262;
constexpr float kTextEnd = 670;
constexpr float kBurst = 360;
constexpr float kArrow = 40;
// Of the plate.
constexpr float kTechY = 0.82f;
constexpr float kFieldY = 0.59f;
constexpr float kStepY = 0.27f;

class Discovery final : public PassingLayer {
public:
    static Ref<Discovery> create(int techId, const std::string& worth) { return make<Discovery>(techId, worth); }
    bool init(int techId, const std::string& worth);

private:
    /// As large as it was promised: what it is worth, or else how much more it is now.
    static void addGain(Node& plate, const std::string& before, const std::string& gain);
};

bool Discovery::init(int techId, const std::string& worth) {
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
    // Level 10 gets the light, level 11 doesn't. It shines from four fifths of the scholar's
    // height.
    if (level % kGreatStep == 0)
        plate->add(makeLightBurst(kBurst, kNews), {.at = scholar + Point{0, 0.8f * BMLayout::toUnits(kScholar)}});
    // A technology has the same scholar each time: 14006 leaves 2, which gives scholar_2.png.
    plate->add(Sprite::create(formatStr("research/scholar_%d.png", techId % kScholars)),
               {.at = scholar, .anchor = {0.5f, 0}, .height = BMLayout::toUnits(kScholar)});
    const auto write = [plate](const std::string& text, TextStyle style, float y) {
        style.maxWidth = BMLayout::toUnits(kTextEnd - kTextX);
        return plate->add(Label::create(text, style),
                          {.at = {BMLayout::toUnits(kTextX), y * plate->getHeight()}, .anchor = {0, 0.5f}});
    };
    write(tech->getTechName() + "  " + formatStr(TranslateUI(Text::LevelOf), level),
          {.font = "Title", .size = 36, .color = kOnBoard.value}, kTechY);
    // Cuts spaces and colons at the end, so "Harvest: " becomes "Harvest". If there is nothing
    // else in the text, npos + 1 is 0 and nothing remains.
    std::string field = since.what.substr(0, since.what.find_last_not_of(" :") + 1);
    // With a promised worth in the large line the old and new numbers stand here; without one they
    // fill the large line instead.
    if (!worth.empty()) field += formatStr("  %s %s %s", before.number, getArrow(), since.number);
    write(field, {.size = 28, .color = kOnBoard.caption}, kFieldY);
    worth.empty() ? addGain(*plate, before.number, since.number) : addGain(*plate, "", worth);
    return true;
}

void Discovery::addGain(Node& plate, const std::string& before, const std::string& gain) {
    const float y = kStepY * plate.getHeight();
    const float gap = BMLayout::toUnits(10);
    float x = BMLayout::toUnits(kTextX);
    // Puts a part at x and moves x behind it, so the order of the calls is the order from left to
    // right. A part that couldn't be added leaves x where it was.
    const auto add = [&](const Ref<Node>& part, float height = Place::kAsIs) {
        Node* shown = plate.add(part, {.at = {x, y}, .anchor = {0, 0.5f}, .height = height});
        if (shown != nullptr) x = shown->getBoundingBox().right() + gap;
        return shown;
    };
    if (!before.empty()) {
        add(Label::create(before, {.font = "Title", .size = 40, .color = kOnBoard.value}));
        add(Sprite::create("vista/arrow.png"), BMLayout::toUnits(kArrow));
    }
    const float room = BMLayout::toUnits(kTextEnd) - x;
    Node* news = add(Label::create(gain, {.font = "Title", .size = 62, .color = kOnBoard.good}));
    // A gain that is too wide shrinks to the room that is left, one of 250 in a room of 200 to
    // 0.8; a narrow one isn't enlarged.
    const float scale = std::min(1.0f, room / news->getWidth());
    news->setScale(0);
    // It waits 0.45 s, grows past its final size to 115 % in 0.15 s and settles in 0.12 s, so it
    // stands after 0.72 s, about half of kSeconds.
    news->run(sequence(delay(kNews), sineOut(scaleTo(0.15f, 1.15f * scale)), sineIn(scaleTo(0.12f, scale))));
}

}  // namespace

void showDiscovery(int techId, const std::string& worth) {
    // The worth is captured as a copy, so the builder doesn't need the caller's string to live on.
    announce(Rank::Moment, [techId, worth](Node& popup) -> Node* {
        AudioMgr::sharedInstance().musicResearchDone();
        return popup.add(Discovery::create(techId, worth), {.z = iZ_BOX + 1});
    });
}
