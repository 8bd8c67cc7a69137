#include "uikit/moments/Moment.h"

#include <algorithm>

#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/moments/Announcement.h"
#include "uikit/moments/MomentPlate.h"
#include "uikit/outcomes/VictoryParts.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// Until it fades.
constexpr float kShown = 1.65f;
/// Nobody reads what lies below its words.
constexpr uint8_t kNight = 238;

/// By how much larger than the thing.
constexpr float kRaysShare = 1.7f;
constexpr float kBurstShare = 1.6f;
/// Above the light, and below the thing.
constexpr float kTextGap = 34;
constexpr float kNameGap = 41;
constexpr float kFactStep = 44;
constexpr float kLowFactStep = 35;
constexpr float kFactsGap = 32;
/// Of their plate, as a share of a line.
constexpr float kFactsEdge = 0.3f;
/// Of the window.
constexpr float kWordsWidth = 0.9f;
/// Of words whose plate is wider than they are.
constexpr float kPlateWidth = 0.82f;
/// Of the words that stand alone on a ribbon before a scene, and how much lower its middle lies.
constexpr float kWordsAloneY = 0.15f;
constexpr float kGoOnY = 0.035f;
constexpr float kRibbonWidth = 0.8f;
constexpr float kRibbonDepth = 14;
/// Whoever stands there in front of the scene, his feet behind the ribbon.
constexpr float kInFrontY = 0.19f;
constexpr float kInFrontHeight = 0.46f;

/// What is seen of a moment.
class MomentLayer final : public PassingLayer {
public:
    static Ref<MomentLayer> create(const Moment& moment) { return make<MomentLayer>(moment); }
    bool init(const Moment& moment);
    /// Some still tap what was there before.
    bool touchBegan(const Touch& touch) override { return !m_bHears || PassingLayer::touchBegan(touch); }

private:
    void addScene(const Moment& moment);
    /// The name's middle lies at this height, and the facts follow it.
    void addNameAndFacts(const Moment& moment, float y);

    bool m_bHears = true;
};

bool MomentLayer::init(const Moment& moment) {
    const bool isPlace = !moment.scene.empty() || moment.place != nullptr;
    if (!PassingLayer::init({0.5f, 0.5f}, isPlace ? kLongest : kShown, isPlace ? 255 : kNight)) return false;
    if (isPlace) {
        // It asks for a tap, which presses nothing else.
        setSwallowsTouches(true);
        m_bHears = false;
        run(sequence(delay(kGroundThere), call({this, [this] { m_bHears = true; }})));
        addScene(moment);
        return true;
    }
    Node* group = getGroup();
    group->add(makeRays(kRaysShare * moment.height, kShown + kFade));
    group->add(makeLightBurst(kBurstShare * moment.height));
    if (Node* thing = group->add(moment.thing, {.at = {0, 0}, .anchor = {0.5f, 0.5f}}))
        thing->setScale(BMLayout::toUnits(moment.height) / std::max({thing->getWidth(), thing->getHeight(), 1.0f}));
    const float room = kRibbonWidth * getWidth();
    const float textY = BMLayout::toUnits(kRaysShare * moment.height / 2 + kTextGap);
    group->add(createRibbon(), {.at = Point{0, textY - BMLayout::toUnits(kRibbonDepth)}});
    group->add(PanelTitle::create(moment.text, {.font = "Helvetica-Bold", .size = 54, .maxWidth = room}),
               {.at = {0, textY}});
    addNameAndFacts(moment, BMLayout::toUnits(-moment.height / 2 - kNameGap));
    return true;
}

void MomentLayer::addScene(const Moment& moment) {
    const Ref<Node> ground = moment.place != nullptr ? moment.place : Node::create();
    ground->setContentSize(getContentSize());
    if (moment.place == nullptr) uiAddWholePicture(*ground, moment.scene);
    addGround(ground);
    Node* words = getGroup()->add(Node::create(), {.anchor = {0.5f, 0.5f}});
    words->setContentSize(getContentSize());
    words->setPassesOpacity(true);
    const float wait = std::max(moment.wordsWait, kGroundThere);
    riseFromBelow(*words, wait);
    if (!moment.name.empty())
        return addMomentPlate(*words, {.text = moment.text,
                                       .name = moment.name,
                                       .facts = moment.facts,
                                       .note = moment.note,
                                       .thing = moment.thing,
                                       .height = moment.height,
                                       .wait = wait});
    if (moment.thing != nullptr) {
        ground->add(
            moment.thing,
            {.at = ground->at(0.5f, kInFrontY), .anchor = {0.5f, 0}, .height = kInFrontHeight * ground->getHeight()});
    }
    const Point middle = words->at(0.5f, kWordsAloneY);
    words->add(createRibbon(), {.at = middle - Point{0, BMLayout::toUnits(kRibbonDepth)}});
    words->add(PanelTitle::create(moment.text, {.size = 54, .maxWidth = kRibbonWidth * getWidth()}), {.at = middle});
    words->add(NamePlate::create(TranslateUI(Text::TapToGoOn), {.size = 24}), {.at = words->at(0.5f, kGoOnY)});
}

void MomentLayer::addNameAndFacts(const Moment& moment, float y) {
    const float room = kPlateWidth * getWidth();
    if (!moment.name.empty()) {
        getGroup()->add(NamePlate::create(moment.name, {.font = "Helvetica-Bold", .size = 32, .maxWidth = room}),
                        {.at = {0, y}});
    }
    if (moment.facts.empty()) return;
    // They belong together, and end above what stands at the foot.
    const float step = BMLayout::toUnits(moment.facts.size() > 2 ? kLowFactStep : kFactStep);
    const Size plate{kWordsWidth * getWidth(), step * (static_cast<float>(moment.facts.size()) + kFactsEdge)};
    y -= BMLayout::toUnits(kFactsGap);
    getGroup()->add(NineSlice::create("SpecialUI/tile.png", plate), {.at = {0, y}, .anchor = {0.5f, 1}});
    y -= 0.5f * (1 + kFactsEdge) * step;
    const TextStyle style{.font = "Title", .size = 30, .color = kOnBoard.good, .maxWidth = 0.92f * plate.width};
    for (const std::string& fact : moment.facts) {
        getGroup()->add(Label::create(fact, style), {.at = {0, y}});
        y -= step;
    }
}

}  // namespace

void showMoment(const Moment& moment) {
    announce(Rank::Moment, [moment](Node& popup) -> Node* {
        if (moment.sound != nullptr) (AudioMgr::sharedInstance().*moment.sound)();
        return popup.add(MomentLayer::create(moment), {.z = iZ_BOX + 1});
    });
}
