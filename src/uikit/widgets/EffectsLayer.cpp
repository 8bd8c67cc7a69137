/*
 * Shows what the player gains as pictures that fly from the middle of the screen to its lower
 * edge, and lets glows and stars rise over an area. Gains share one layer per scene, found by its
 * tag, with a dim cover that lies there while any of them flies. Their running number gives both
 * their depth and the sign by which the last one lifts the cover. The sparkle works on its own:
 * timers add sprites that remove themselves.
 */
#include "uikit/widgets/EffectsLayer.h"

#include <random>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "engine/text/Label.h"
#include "engine/visuals/Animation.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/DataModel.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/widgets/Reading.h"

namespace {

constexpr int kLastEquipment = 10'000;
constexpr int kCoverZOrder = -1'000'000;

float random(float below) {
    static std::minstd_rand generator;
    // The upper end is at least 1, because the distribution must not get an end below its start; a
    // negative width thus gives values from 0 to 1.
    return std::uniform_real_distribution<float>(0, std::max(below, 1.0f))(generator);
}

Ref<Action> makeShine() {
    std::vector<std::string> names;
    for (int i = 1; i <= 5; ++i) names.push_back(formatStr("uiEffects/texiao_daoju0%d.png", i));
    const Ref<Animation> shine = Animation::create(names, 0.04f);
    if (shine == nullptr) return nullptr;
    shine->setTimes(kForever);
    return animate(shine);
}

/// Equipment lies in a frame of its quality, both as wide as a prop. Null when either picture is missing.
Ref<Node> makeEquipment(int itemId, int quality) {
    const BaseWeapon* kind = rowsOf<BaseWeapon>().find(itemId);
    // Equipment with a row of its own is shown with the picture of its base id; an id without a
    // row is used as it is.
    const int picture = kind != nullptr ? kind->getBaseId() : itemId;
    const Ref<Sprite> icon = Sprite::create("uiEffects/equipicon/x_" + std::to_string(picture) + ".png");
    const Ref<Sprite> frame = Sprite::create("uiEffects/weapon/q_" + std::to_string(quality) + ".png");
    const Ref<Sprite> holder = Sprite::create("PropIcon/propsBg_s.png");
    if (icon == nullptr || frame == nullptr || holder == nullptr) return nullptr;
    Ref<Node> equipment = Node::create();
    // The prop's background only lends its size and isn't added. The frame is added after the icon
    // and so lies over it.
    equipment->setContentSize(holder->getContentSize());
    equipment->setAnchor({0.5f, 0.5f});
    const Point middle = holder->at(0.5f, 0.5f);
    equipment->add(icon, {.at = middle, .width = holder->getWidth()});
    equipment->add(frame, {.at = middle, .width = holder->getWidth()});
    return equipment;
}

}  // namespace

bool EffectsLayer::init() {
    if (!Layer::init()) return false;
    // What is gained flies to the bars.
    followReading(this);
    takeTouches(iTOUCH_GAINS);
    m_pCover = add(ColorLayer::create({0, 0, 0, 50}), {.z = kCoverZOrder});
    cover(false);
    return true;
}

// The cover and the layer's touches go on and off together.
void EffectsLayer::cover(bool on) {
    m_pCover->setVisible(on);
    setTouchEnabled(on);
}

void EffectsLayer::showFlyIn(int itemId, int amount, int quality) {
    Scene* scene = stage().getScene();
    if (scene == nullptr) return;
    // The layer belongs to the scene, so a new scene gets a new one with its first gain.
    auto* effects = scene->child<EffectsLayer>(kTag);
    if (effects == nullptr) effects = scene->add(create(), {.z = iZ_GAINS, .tag = kTag});
    effects->setAnimation(itemId, amount, quality);
}

Ref<Node> EffectsLayer::makeGain(const Ref<Node>& icon, int amount) const {
    const Point middle = at(0.5f, 0.5f);
    const Ref<Layer> gain = Layer::create();
    if (Sprite* shine = gain->add(Sprite::create("uiEffects/texiao_daoju01.png"), {.at = middle}))
        shine->run(makeShine());
    gain->add(icon, {.at = middle});
    const std::string text = formatStr("+%d", amount);
    // The amount is a child of the icon, so it shrinks and flies along with it.
    icon->add(Label::create(text, {.font = "Helvetica-Bold", .size = 24, .color = kOnBoard.good}),
              {.at = {icon->getWidth() / 2, icon->getHeight() * 0.2f}, .z = 1});
    return gain;
}

void EffectsLayer::setAnimation(int itemId, int amount, int quality) {
    const Ref<Node> icon =
        itemId <= kLastEquipment ? makeEquipment(itemId, quality) : Ref<Node>(getGoodsIconSP(itemId));
    // Left before anything is counted or covered: no gain would come to finish and lift the cover
    // again.
    if (icon == nullptr) return LOG_WARN("No picture of what was gained: %d", itemId);
    const Ref<Node> gain = makeGain(icon, amount);
    ++m_iFlyIns;
    cover(true);
    // Later ones fly below earlier ones.
    add(gain, {.z = -m_iFlyIns, .tag = m_iFlyIns});
    const float target = itemId < kLastEquipment ? EffectsLayer::sm_fHeroX : EffectsLayer::sm_fBackPackX;
    // The whole layer moves, with the icon in its middle. If it is 768 wide and the target is at
    // 100, it moves by 100 - 384 = -284. In height, the icon ends with its middle half its own
    // height above the bottom edge.
    const Point way{target - getWidth() / 2, (icon->getHeight() - getHeight()) / 2};
    gain->run(sequence(delay(0.5f), together(sineInOut(moveTo(1, way)), sineInOut(scaleTo(1, 0.1f))),
                       call({this, &EffectsLayer::finish})));
}

void EffectsLayer::finish(const Node* gain) {
    // All gains fly for the same 1.5 seconds, so the one started last also ends last. If a second
    // starts while the first flies, the first finds the number at 2, not 1, and leaves the cover
    // to the second.
    if (gain->getTag() == m_iFlyIns) cover(false);
    remove(const_cast<Node*>(gain));
}

bool LevelUpSparkle::init(Size size) {
    if (!Layer::init()) return false;
    setContentSize(size);
    // A glow lives for 1.2 seconds and a star for 3.1, so about a dozen of each kind are there at
    // a time.
    schedule({this, &LevelUpSparkle::addGlow}, {.every = 0.1f});
    schedule({this, &LevelUpSparkle::addStar}, {.every = 0.25f});
    return true;
}

void LevelUpSparkle::addGlow() {
    rise("uiEffects/tuoyuan.png", 5, 1.5f * getHeight(), {5, 5});
    // The line keeps its width and is stretched to twice its height as it rises; the picture
    // before it keeps its size.
    rise("uiEffects/line.png", 3, getHeight(), {3, 6});
}

void LevelUpSparkle::rise(const char* picture, float scale, float height, Point grown) {
    Sprite* glow = add(Sprite::create(picture), {.scale = scale});
    if (glow == nullptr) return;
    glow->setColor(kOnCloth.caption);
    // In a width of 400, a glow 20 wide gets an x up to 390, and whatever falls below 20 becomes
    // 20, which keeps it off the left edge.
    const float x = std::max(random(getWidth() - glow->getWidth() / 2), glow->getWidth());
    glow->setPosition({x, -glow->getHeight()});
    glow->run(sequence(fadeIn(0.2f), together(moveTo(1, {x, height}), scaleTo(1, grown.x, grown.y), fadeOut(1)),
                       removeSelf()));
}

void LevelUpSparkle::addStar() {
    Sprite* star = add(Sprite::create("uiEffects/xing.png"), {.at = {random(getWidth()), 0}, .scale = 0});
    if (star == nullptr) return;
    const Point top{star->getPosition().x, 1.5f * getHeight()};
    // The star shrinks to nothing in 2 of the 3 seconds it rises. By then it has covered two
    // thirds of 1.5 heights, so it vanishes at about the upper edge.
    star->run(
        sequence(scaleTo(0.1f, 3), together(scaleTo(2, 0), rotateTo(2, 90), fadeOut(3), moveTo(3, top)), removeSelf()));
}
