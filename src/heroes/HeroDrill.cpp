/*
 * Plays a small scene in which a hero lunges at a straw man. init sets up the land, the straw man
 * and a place for the hero; strike moves that place forward and back, and hit, called in the
 * middle of the lunge, shakes the straw man and throws straw. celebrate is a strike with words and
 * rays over it. m_pRest ties them together: it names the pose to which he returns after a blow.
 */
#include "heroes/HeroDrill.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/heroes/Hero.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// Of the ground.
constexpr float kDrillFoot = 0.02f;
constexpr float kDriller = 0.36f;
constexpr float kDrillerHeight = 1.02f;
constexpr float kStrawManX = 0.7f;
/// So tall that every weapon hits its head.
constexpr float kStrawManHeight = 0.94f;
constexpr Point kStrawHead{0.66f, 0.68f};
constexpr float kLungesBy = 0.07f;
/// Beside his name, below what he strikes at: his head and his weapon stay free.
constexpr float kGainsY = 0.095f;
constexpr float kNewLevelY = 0.26f;
/// Straw flies as far as this.
constexpr float kStrawFlies = 0.2f;
constexpr int kStraws = 18;
/// In pixels.
constexpr Size kStrawSize{4, 26};
constexpr ColorAlpha kStrawColor{236, 196, 96, 255};

}  // namespace

bool HeroDrill::init(const Hero& hero, Size size) {
    m_iHero = hero.getNewId();
    setContentSize(size);
    // Land that is scaled to cover the ground and straw that flies far would otherwise show
    // outside of it.
    setClipping(true);
    setDecoration(true);
    addLand();
    const Point foot = at(kStrawManX, kDrillFoot);
    const float height = kStrawManHeight * getHeight();
    add(Sprite::create("battle/shadow.png"), {.at = foot, .width = 0.8f * height});
    m_pStrawMan = add(Sprite::create("training/straw_man.png"), {.at = foot, .anchor = {0.5f, 0}, .height = height});
    // The place moves while the picture in it is changed, so a new pose appears wherever the lunge
    // has come to.
    m_pPlace = add(Node::create(), {.at = at(kDriller, kDrillFoot)});
    hold("crosses");
    return true;
}

void HeroDrill::addLand() {
    Sprite* land = add(Sprite::create(formatStr("map/open_land_%d.png", getLandIdOfMyCity())), {.z = -2});
    if (land == nullptr) return;
    // On a high ground there is more of it, and the sky ends where it does.
    land->setScale(std::max(getWidth() / land->getWidth(), getHeight() / land->getHeight()));
    const float half = land->getBoundingBox().height / 2;
    // Its centre goes to 0.4 of the height unless an edge of the land would then show. With a
    // height of 400 and land 600 high it may lie from 100 to 300, and 160 is taken; land just 400
    // high must sit at 200.
    land->setPosition({getWidth() / 2, std::clamp(0.4f * getHeight(), getHeight() - half, half)});
}

void HeroDrill::hold(const char* pose) {
    m_pPlace->removeAll();
    m_pPlace->add(Sprite::create(getOwnLook(m_iHero).getInDuel(pose)),
                  {.anchor = {0.5f, 0}, .height = kDrillerHeight * getHeight()});
}

void HeroDrill::strike(int blows) {
    // Set back here, or a plain strike after a celebration would end in cheers.
    m_pRest = "crosses";
    // A strike may break off another. Without putting him back on his foot, the moves, which are
    // relative, would start from halfway and leave him there.
    m_pPlace->stopAllActions();
    m_pPlace->setPosition(at(kDriller, kDrillFoot));
    hold("crosses");
    const Point lunge = at(kLungesBy, 0);
    // One blow takes 0.69 seconds: 0.14 forward, 0.3 standing, 0.25 back by the same way. m_pRest
    // is read when the blow ends and not now, so celebrate can still change it after this call.
    m_pPlace->run(repeat(blows, sequence(powerIn(moveBy(0.14f, lunge), 2), call({this, &HeroDrill::hit}), delay(0.3f),
                                         sineOut(moveBy(0.25f, -lunge)), call({this, [this] { hold(m_pRest); }}))));
}

void HeroDrill::hit() {
    hold("smites");
    AudioMgr::sharedInstance().musicSwordCollide();
    if (m_pStrawMan != nullptr) {
        // A blow may come while he still sways. He is put upright first, since the turns of 14,
        // -20 and 6 degrees add up to 0 and would keep any tilt left over.
        m_pStrawMan->stopAllActions();
        m_pStrawMan->setRotation(0);
        m_pStrawMan->run(
            sequence(powerOut(rotateBy(0.08f, 14), 2), sineInOut(rotateBy(0.2f, -20)), sineInOut(rotateBy(0.16f, 6))));
    }
    for (int i = 0; i < kStraws; ++i) {
        // Scattered, but the same each time.
        const float aside = std::sin(2.4f * static_cast<float>(i));
        // From 0.4 to 1.4, so no straw starts downwards; aside lies between -1 and 1.
        const float high = 0.4f + std::abs(std::cos(1.7f * static_cast<float>(i)));
        Node* straw = add(ColorLayer::create(kStrawColor, kStrawSize * BMLayout::toUnits(1)),
                          {.at = at(kStrawHead.x, kStrawHead.y), .z = 2});
        straw->setRotation(150 * aside);
        const float far = kStrawFlies * getHeight();
        // Up for 0.3 seconds, then down for 0.4. The way down takes back the rise and 1.6 more, so
        // each straw ends 1.6 * 0.2 = 0.32 of the height below the head, and removes itself.
        straw->run(sequence(
            together(powerOut(moveBy(0.3f, Point{1.6f * aside, high} * far), 2), rotateBy(0.3f, 200 * aside)),
            together(powerIn(moveBy(0.4f, Point{0.5f * aside, -1.6f - high} * far), 2), rotateBy(0.4f, 160 * aside)),
            removeSelf()));
    }
}

void HeroDrill::celebrate(int level, const std::string& gains) {
    constexpr float kReads = 3.5f;
    // Must come before the next line, as strike sets m_pRest itself.
    strike();
    m_pRest = "cheers";
    // The words of an earlier level may still be there. The weak pointer is empty once they have
    // removed themselves.
    if (m_pWords != nullptr) m_pWords->removeFromParent();
    Node* words = add(Node::create(), {.z = 3});
    m_pWords = words;
    words->setContentSize(getContentSize());
    // Lets the title and the gains fade out together with their parent.
    words->setPassesOpacity(true);
    add(makeRays(getWidth() / BMLayout::toUnits(1), kReads), {.at = m_pPlace->getPosition() + at(0, 0.5f), .z = -1});
    Label* title = words->add(Label::create(formatStr(TranslateUI(Text::LevelOf), level) + "!",
                                            {.font = "Title", .size = 54, .color = kOnCloth.caption}),
                              {.at = at(kStrawManX, kNewLevelY)});
    addOutline(*title);
    // The label may have a scale of its own, so the title swells in shares of it: from 0.3 to 1.2,
    // then back to 1.
    const float size = title->getScale();
    title->setScale(0.3f * size);
    title->run(sequence(powerOut(scaleTo(0.2f, 1.2f * size), 2), sineOut(scaleTo(0.12f, size))));
    if (!gains.empty())
        words->add(NamePlate::create(gains, {.size = 26, .color = kOnBoard.good, .maxWidth = 0.58f * getWidth()}),
                   {.at = at(0.67f, kGainsY)});
    words->run(sequence(delay(kReads), fadeOut(0.4f), removeSelf()));
}
