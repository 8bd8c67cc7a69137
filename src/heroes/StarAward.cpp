/*
 * Composes two animated scenes of a hero, one for a new star and one for a rise to another
 * variant. Every part gets its own sequence when it is built, and nothing signals from one part to
 * the next: they meet because their delays are reckoned from the same constants, kTouches for the
 * star and kRiseSeconds for the rise. A change to one duration must therefore keep those sums
 * intact. Parts added later are drawn over earlier ones, so the order of the calls decides what
 * passes behind the hero. Both scenes end with cheerOn, which keeps him moving.
 */
#include "heroes/StarAward.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/NineSlice.h"
#include "model/heroes/HeroRules.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"

namespace {

/// He has risen into the picture by then.
constexpr float kWaits = kCastThere + 0.05f;
constexpr float kFalls = 0.25f;
// The moment when the falling star reaches him; the burst and the change of portraits wait for it
// too.
constexpr float kTouches = kWaits + kFalls;
/// What he has won is seen from close by before all of him.
constexpr float kLooksClose = 0.35f;
constexpr float kStepsBack = 0.3f;
constexpr float kCloser = 1.45f;
/// In the pixels of pictures.
constexpr float kBurst = 760;
// Of the window. A ribbon hides his belt.
constexpr float kHeroFoot = 0.3f;
constexpr float kHeroHeight = 0.67f;
constexpr float kStarY = 0.91f;
constexpr float kFallingStar = 0.12f;
// Of his picture.
constexpr float kShoulders = 0.37f;

// Of the window, where the five stars stand before they melt together.
constexpr float kArcStep = 0.165f;
constexpr float kArcY = 0.9f;
constexpr float kArcSinks = 0.016f;
constexpr float kMeltY = 0.84f;
constexpr float kArcStar = 0.075f;
constexpr float kMoltenStar = 0.17f;
constexpr float kMelt = 0.95f;
constexpr float kGather = 0.4f;
constexpr float kGreatBurst = 1200;
/// Of a card's frame, by how much its edge is thicker here.
constexpr float kThickFrame = 2.4f;
constexpr float kFrameCorner = 40;

/// What comes from below together with the words that hide where he ends.
Node* addCast(Node& place) {
    // The cast is as large as the place, so fractions mean the same in both, and whoever is added
    // to it rises along with it.
    Node* cast = place.add(Node::create());
    cast->setContentSize(place.getContentSize());
    cast->setPassesOpacity(true);
    riseFromBelow(*cast);
    return cast;
}

/// Down to his belt, held by his shoulders.
Sprite* addHero(Node& place, const HeroLook& look) {
    // The anchor and the position name the same point of him, at 0.3 + 0.37 * 0.67 = 0.548 of the
    // height. Scaling thus leaves his shoulders where they are, and his picture reaches from 0.3
    // to 0.97.
    return place.add(Sprite::create(look.getVictor()), {.at = place.at(0.5f, kHeroFoot + kShoulders * kHeroHeight),
                                                        .anchor = {0.5f, kShoulders},
                                                        .height = kHeroHeight * place.getHeight()});
}

void addBurst(Node& place, Point middle, float width, float wait = kTouches) {
    Sprite* burst = place.add(makeLightBurst(width, wait), {.at = middle});
    if (burst == nullptr) return;
    // Hidden until its moment, or the burst would stand in the picture during the wait.
    burst->setVisible(false);
    burst->run(sequence(delay(wait), show()));
}

/// Around him in what he has been given.
void addGlow(Node& hero, const HeroLook& look) {
    constexpr float kShines = 1.6f;
    Sprite* glow = hero.add(Sprite::create(look.getGain()), {.at = hero.at(0.5f, 0.5f), .width = hero.getWidth()});
    if (glow == nullptr) return;
    // It is there as soon as he is, and starts to pulse only when he has stepped back to his full
    // figure: 0.4 seconds down, 0.4 up and 0.8 to fade away.
    glow->run(sequence(delay(kTouches + kLooksClose + kStepsBack), fadeTo(kShines / 4, 110), fadeTo(kShines / 4, 255),
                       fadeOut(kShines / 2), removeSelf()));
}

/// It goes back to where it shone.
void addStar(Node& place) {
    Sprite* star = place.add(Sprite::create("emblem/star.png"),
                             {.at = place.at(0.5f, kStarY), .height = kFallingStar * place.getHeight()});
    if (star == nullptr) return;
    // The requested height has become a scale, so the swelling at the end must be relative to it.
    const float size = star->getScale();
    // The fall lasts kFalls after kWaits and so ends exactly at kTouches. It speeds up on the way
    // down and slows on the way back, as if it bounced off him.
    star->run(sequence(delay(kWaits), powerIn(moveTo(kFalls, place.at(0.5f, kHeroFoot + kShoulders * kHeroHeight)), 2),
                       powerOut(moveTo(kFalls, place.at(0.5f, kStarY)), 2), scaleTo(0.12f, 1.3f * size),
                       scaleTo(0.2f, size)));
}

void addGatheringStar(Node& place, int index) {
    // Counted from the middle star, so five stars get -2 to 2. The square bends the row into an
    // arc: the outer ones stand at 0.9 - 0.016 * 4 = 0.836 of the height, the middle one at 0.9.
    const auto aside = static_cast<float>(index - HeroLook::kMostStars / 2);
    Sprite* star = place.add(Sprite::create("emblem/star.png"),
                             {.at = place.at(0.5f + kArcStep * aside, kArcY - kArcSinks * aside * aside),
                              .height = kArcStar * place.getHeight()});
    if (star == nullptr) return;
    // They set out at 0.95 - 0.4 = 0.55 seconds and vanish together at kMelt, just when the molten
    // star appears in the same spot.
    star->run(sequence(delay(kMelt - kGather),
                       together(powerIn(moveTo(kGather, place.at(0.5f, kMeltY)), 2), rotateBy(kGather, 360)),
                       removeSelf()));
}

/// What the five have become sinks into his chest.
void addMoltenStar(Node& place, Point chest) {
    Sprite* star = place.add(Sprite::create("emblem/star.png"),
                             {.at = place.at(0.5f, kMeltY), .height = kMoltenStar * place.getHeight()});
    if (star == nullptr) return;
    const float size = star->getScale();
    star->setVisible(false);
    star->setScale(0.3f * size);
    // Growing takes 0.2 seconds and resting 0.1, which is the 0.3 taken off below, so that it
    // reaches the chest at kRiseSeconds. That constant must stay above kMelt + 0.3, or no time is
    // left for the flight.
    star->run(sequence(delay(kMelt), show(), powerOut(scaleTo(0.2f, size), 2), delay(0.1f),
                       together(powerIn(moveTo(kRiseSeconds - kMelt - 0.3f, chest), 2),
                                scaleTo(kRiseSeconds - kMelt - 0.3f, 0.2f * size)),
                       removeSelf()));
}

// The slice is made 2.4 times too small and then enlarged by as much. It still covers the place,
// but a corner of 40 pixels looks like 96.
Node* addFrame(Node& place, int heroId) {
    return place.add(NineSlice::create(HeroLook(heroId).getFrame(), place.getContentSize() / kThickFrame,
                                       Insets::all(BMLayout::toUnits(kFrameCorner))),
                     {.at = place.at(0.5f, 0.5f), .scale = kThickFrame});
}

}  // namespace

// Must be called when his scale has settled, because the present one becomes the measure for the
// endless loop. What he loses in height he gains in width: a share of 0.97 makes him 1.03 wide.
// One round moves for 0.66 seconds and then rests for 2.4.
void cheerOn(Node& hero) {
    constexpr float kRests = 2.4f;
    constexpr float kStretch = 1.03f;
    constexpr float kSquash = 0.97f;
    const float size = hero.getScaleY();
    const auto high = [size](float seconds, float share) {
        return sineInOut(scaleTo(seconds, size * (2 - share), size * share));
    };
    hero.run(forever(sequence(high(0.14f, kSquash), high(0.12f, kStretch), high(0.12f, 0.985f), high(0.12f, kStretch),
                              high(0.16f, 1), delay(kRests))));
}

Ref<Node> createRise(int heroId) {
    const int before = getVariantBefore(heroId);
    Ref<Node> place = Node::create();
    place->setContentSize(BMLayout::size());
    uiAddWholePicture(*place, "moment/starlight.png");
    // He stands on the window's foot until his words lift him.
    const Point lifted = place->at(0.5f, kHeroFoot + kShoulders * kHeroHeight);
    // Lower by kHeroFoot alone, since the subtracted point has no x. That puts the lower end of
    // his picture on the window's edge.
    const Point chest = lifted - place->at(0, kHeroFoot);
    if (Sprite* rays = place->add(makeRays(kGreatBurst, 2 * kRiseSeconds), {.at = lifted})) {
        rays->setColor(kOnBoard.ofQuality(HeroLook(heroId).quality));
        rays->setVisible(false);
        rays->run(sequence(delay(kRiseSeconds), show()));
    }
    // Added before the hero, so it sinks away behind him.
    addMoltenStar(*place, chest);
    if (Sprite* hero = addHero(*place, getOwnLook(heroId))) {
        // He starts lower than addHero placed him, and goes up to that place once the star has
        // reached him.
        hero->setPosition(chest);
        hero->run(
            sequence(delay(kRiseSeconds), powerOut(moveTo(0.3f, lifted), 2), call({hero, [hero] { cheerOn(*hero); }})));
    }
    for (int i = 0; i < HeroLook::kMostStars; ++i) addGatheringStar(*place, i);
    addBurst(*place, place->at(0.5f, kMeltY), kBurst, kMelt);
    addBurst(*place, chest, kGreatBurst, kRiseSeconds);
    // The old frame goes at the same moment as the new one appears, which then closes in from 1.3
    // times its size within 0.2 seconds.
    if (Node* frame = addFrame(*place, before)) frame->run(sequence(delay(kRiseSeconds), removeSelf()));
    if (Node* frame = addFrame(*place, heroId)) {
        frame->setVisible(false);
        frame->setScale(1.3f * kThickFrame);
        frame->run(sequence(delay(kRiseSeconds), show(), powerIn(scaleTo(0.2f, kThickFrame), 2)));
    }
    return place;
}

Ref<Node> createStarAward(int heroId) {
    Ref<Node> place = Node::create();
    place->setContentSize(BMLayout::size());
    uiAddWholePicture(*place, "moment/starlight.png");
    const Point chest = place->at(0.5f, kHeroFoot + kShoulders * kHeroHeight);
    addBurst(*place, chest, kBurst);
    // Behind him, or it would fly across his face.
    addStar(*place);
    Node* cast = addCast(*place);
    const HeroLook look = getOwnLook(heroId);
    // Two portraits stand in the same spot, the first with one star fewer. At kTouches one hides
    // and the other shows, so the change falls together with the star's touch and the burst.
    if (Sprite* before = addHero(*cast, look.withStars(look.stars - 1))) before->run(sequence(delay(kTouches), hide()));
    if (Sprite* after = addHero(*cast, look)) {
        // Kept before he is enlarged, because it is the size to which he steps back.
        const float size = after->getScale();
        after->setVisible(false);
        after->setScale(kCloser * size);
        if (look.hasNewHonour()) addGlow(*after, look);
        // cheerOn comes last, when the step back has ended; any earlier it would take the enlarged
        // figure for his normal size.
        after->run(sequence(delay(kTouches), show(), delay(kLooksClose), sineInOut(scaleTo(kStepsBack, size)),
                            call({after, [after] { cheerOn(*after); }})));
    }
    return place;
}
