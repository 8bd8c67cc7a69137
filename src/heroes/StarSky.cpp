/*
 * Draws a hero's night sky in one of two states: with what the next star brings him, or after a
 * failed attempt, when that star shakes, breaks and comes back. Each state removes all children
 * and builds its own. Both go through addStars, which leaves the star to win in m_pNextStar, where
 * breakStar finds it. A failure takes over the foot that show has stored, so show comes first
 * wherever texts need room below.
 */
#include "heroes/StarSky.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/GradientLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "uikit/BMLayout.h"
#include "uikit/Earning.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/people/Crest.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/HeroScene.h"
#include "uikit/people/Livery.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/Shake.h"

namespace {

/// It sinks into the dusk where the texts begin, in pixels.
constexpr float kFadeUp = 60;
// Of the sky: his stars, and below them he as he is and in what the next one brings.
constexpr float kStarsY = 0.92f;
// Of the sky's width, from the middle of one star to that of the next.
constexpr float kStarStep = 0.115f;
/// Their middle; where he sighs, they stand beside his head.
constexpr float kStarsX = 0.5f;
constexpr float kBesideHim = 0.33f;
constexpr float kStarHeight = 0.115f;
// Times the height of the other stars; the rays in turn are 1.2 times as high as this one.
constexpr float kNextStar = 1.5f;
constexpr float kRays = 1.2f;
constexpr auto kStarToWin = "SpecialUI/yinxingl.png";
/// Of the whole height: where he sighs, it grows pale far below.
constexpr float kSighsDown = -0.55f;

/// Where he stands, how high his picture is, and how much of it lies below the sky. What he is given hangs on his
/// chest.
struct Stand {
    // Of the sky's width; the height is a share of the measure that addHero takes, and sinks is a
    // share of the picture's own height.
    float x;
    float height;
    float sinks;
};
constexpr Stand kNow{0.18f, 0.88f, 0.07f};
constexpr Stand kThen{0.73f, 1.02f, 0.07f};
constexpr Stand kAlone{0.5f, 1.28f, 0.24f};
constexpr float kWidest = 0.6f;
constexpr Point kLeadsOn{0.43f, 0.36f};
constexpr float kArrowHeight = 0.2f;

Sprite* addHero(Node& sky, const HeroLook& look, const Stand& stand) {
    // On a narrow window there is room for both, too.
    const float height = stand.height * std::min(sky.getHeight(), kWidest * sky.getWidth());
    return sky.add(Sprite::create(look.getVictor()),
                   {.at = sky.at(stand.x, 0) - Point{0, stand.sinks * height}, .anchor = {0.5f, 0}, .height = height});
}

void showPrize(Node& sky, const Hero& hero) {
    Node* light = sky.add(Node::create());
    light->setContentSize(sky.getContentSize());
    // The pictures reach below the sky's edge by what they sink; without clipping they would show
    // there.
    light->setClipping(true);
    light->add(Sprite::create("moment/starlight.png"),
               {.at = sky.at(0.5f, 1), .anchor = {0.5f, 1}, .width = sky.getWidth()});
    const HeroLook now = getOwnLook(hero);
    const HeroLook next = now.withStars(now.stars + 1);
    // Whoever rises to a better quality keeps what he wears.
    if (now.stars == HeroLook::kMostStars || !next.hasNewHonour()) {
        addHero(*light, now, kAlone);
        return;
    }
    addHero(*light, now, kNow);
    light->add(Sprite::create("vista/arrow.png"),
               {.at = light->at(kLeadsOn.x, kLeadsOn.y), .height = kArrowHeight * light->getHeight()});
    Sprite* then = addHero(*light, next, kThen);
    if (then == nullptr) return;
    // As a child of the picture and just as wide, the glow stays in line with him wherever he is
    // put; it swells and fades in turns of 0.9 seconds.
    Sprite* glow = then->add(Sprite::create(next.getGain()), {.at = then->at(0.5f, 0.5f), .width = then->getWidth()});
    if (glow != nullptr) glow->run(forever(sequence(fadeTo(0.9f, 90), fadeTo(0.9f, 255))));
}

void tellCost(Node& sky, RsType paid, int price) {
    // Beside him.
    constexpr Rect kTold{0.04f, 0.06f, 0.54f, 0.66f};
    Node* told = sky.add(NineSlice::create("SecondUIBG/tanchukuang04.png",
                                           {kTold.width * sky.getWidth(), kTold.height * sky.getHeight()}),
                         {.at = sky.at(kTold.x, kTold.y), .z = 2, .anchor = {0, 0}});
    const float width = 0.9f * told->getWidth();
    const auto write = [told](const std::string& text, const TextStyle& style, float y) {
        return told->add(Label::create(text, style), {.at = told->at(0.5f, y)});
    };
    const Detour way = earnSouls();
    // Only a wish gets a button. The three texts then stand higher to leave it room at 0.18;
    // otherwise they spread over the whole board.
    const bool canWish = way.errand == Errand::WishForSouls;
    write(TranslateUI(Text::AttemptFailed), {.font = "Title", .size = 34, .color = kOnBoard.value, .maxWidth = width},
          canWish ? 0.86f : 0.76f);
    uiAddSign(*write(formatStr(TranslateUI(Text::AmountSpent), std::to_string(price)),
                     {.size = 30, .color = kOnBoard.value, .maxWidth = 0.8f * width}, canWish ? 0.65f : 0.49f),
              getResourceIcon(paid));
    write(TranslateUI(Text::StarsAreKept), {.size = 30, .color = kOnBoard.good, .maxWidth = width},
          canWish ? 0.46f : 0.24f);
    // The next attempt needn't cost anything.
    if (canWish)
        uiAddButton(told, TranslateUI(Text::FreeWish), 0.5f, 0.18f, {told, [go = getWay(way)] { go(); }}, ButtonSize::L,
                    ButtonRank::Main);
}

}  // namespace

bool StarSky::init(Size size) {
    setContentSize(size);
    return true;
}

void StarSky::show(const Hero& hero, float foot) {
    // This takes away the star that m_pNextStar points to. addStars sets the pointer anew before
    // anything reads it, and has to stay in both states for that reason.
    removeAll();
    m_fFoot = foot;
    Node* sky = add(Node::create(), {.at = {0, foot}});
    sky->setContentSize({getWidth(), getHeight() - foot});
    addDusk();
    showPrize(*sky, hero);
    addStars(*sky, hero, kStarsX);
}

void StarSky::addDusk() {
    // It reaches kFadeUp beyond the foot and lies above the sky, so the sky's lower edge is
    // covered.
    add(NineSlice::create("tavern/dusk.png", {getWidth(), m_fFoot + BMLayout::toUnits(kFadeUp)}),
        {.at = {getWidth() / 2, 0}, .z = 1, .anchor = {0.5f, 0}});
}

void StarSky::showFailure(const Hero& hero, RsType paid, int price) {
    removeAll();
    // The scene wants fractions of this node: a foot of 300 in a height of 1200 gives 0.25, and
    // the sky gets the upper 0.75.
    const float foot = m_fFoot / getHeight();
    Node* sky = addHeroScene(this, hero, {0, foot, 1, 1 - foot}, "_sighs", kSighsDown);
    addDusk();
    sky->setClipping(true);
    addStars(*sky, hero, kBesideHim);
    // Needs the star that addStars has just made, and its place beside his head.
    breakStar(*sky);
    tellCost(*sky, paid, price);
}

void StarSky::addStars(Node& sky, const Hero& hero, float middle) {
    const HeroLook look(hero.getNewId());
    const float height = kStarHeight * sky.getHeight();
    const int next = look.stars + 1;
    // Whoever has all of his quality reaches for one more.
    const int places = std::max(next, HeroLook::kMostStars);
    const auto at = [&](int star) {
        // The row is centred on middle. Among five places star 3 stands right there and star 1 two
        // steps to the left; with a sixth place, star 1 moves to two and a half steps.
        return sky.at(middle + kStarStep * (static_cast<float>(star) - 0.5f * static_cast<float>(places + 1)), kStarsY);
    };
    for (int star = 1; star <= HeroLook::kMostStars; ++star) {
        // Its place is left to the star to win, which is added after the loop. Where he has all of
        // them, next lies beyond the loop and nothing is left out.
        if (star == next) continue;
        sky.add(Sprite::create(look.getLargeStar(star)), {.at = at(star), .height = height});
    }
    // It calls him, and turns to gold when he has it.
    m_pNextStar = sky.add(Sprite::create(kStarToWin), {.at = at(next), .z = 1, .height = kNextStar * height});
    if (m_pNextStar == nullptr) return;
    m_pNextStar->add(Sprite::create("uiEffects/huodongquan.png"),
                     {.at = m_pNextStar->at(0.5f, 0.5f), .z = -1, .height = kRays * m_pNextStar->getHeight()});
    // The height asked for has become a scale. The pulse must swell from that and not from 1, or
    // the star would jump to its picture's own size.
    const float size = m_pNextStar->getScale();
    m_pNextStar->run(forever(sequence(sineInOut(scaleTo(0.7f, 1.1f * size)), sineInOut(scaleTo(0.7f, size)))));
}

void StarSky::breakStar(Node& sky) {
    // In seconds. The halves wait for kTrembles and have faded after 0.36 + 0.55 = 0.91, well
    // before the whole star returns, which is kGone after it was hidden.
    constexpr float kTrembles = 0.36f;
    constexpr float kFalls = 0.55f;
    constexpr float kGone = 1.6f;
    if (m_pNextStar == nullptr) return;
    const Point place = m_pNextStar->getPosition();
    const Size whole = m_pNextStar->getContentSize();
    // The star has only just been added, so this is its scale at rest and not one from the midst
    // of its pulse.
    const float size = m_pNextStar->getScale();
    m_pNextStar->run(sequence(shake(9), hide(), delay(kGone), ::show()));
    for (const float side : {-1.0f, 1.0f}) {
        const Ref<Sprite> half = Sprite::create(kStarToWin);
        // The left half of the picture for side -1, the right one for 1.
        half->setTextureRect({side < 0 ? 0 : whole.width / 2, 0, whole.width / 2, whole.height});
        half->setVisible(false);
        // Each half's middle lies a quarter of the width from the star's: at a width of 100 and a
        // scale of 0.5 that is 12.5 to either side, so together they cover the star exactly.
        sky.add(half, {.at = place + Point{side * size * whole.width / 4, 0}, .z = 1, .scale = size});
        const Point down{side * 0.4f * size * whole.width, -1.1f * size * whole.height};
        // They fall ever faster, turning away from each other. Afterwards they stay in the sky
        // unseen, until the next removeAll takes it away.
        half->run(sequence(delay(kTrembles), ::show(),
                           together(powerIn(moveBy(kFalls, down), 2), rotateBy(kFalls, side * 70), fadeOut(kFalls))));
    }
}
