#include "heroes/StarSky.h"

#include <algorithm>

#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/GradientLayer.h"
#include "engine/visuals/NineSlice.h"
#include "heroes/HeroMoment.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/heroes/HeroRules.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/people/Crest.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/HeroScene.h"
#include "uikit/people/Livery.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/widgets/Shake.h"

namespace {

/// In pixels, what is offered below it.
constexpr float kFoot = 286;
// Of the sky: his stars, and below them he stands in what the next one brings.
constexpr float kStarsY = 0.9f;
constexpr float kStarStep = 0.115f;
constexpr float kStarHeight = 0.115f;
constexpr float kNextStar = 1.5f;
constexpr float kRays = 1.2f;
constexpr auto kStarToWin = "SpecialUI/yinxingl.png";
constexpr float kPrizeHeight = 0.82f;
constexpr float kPrizeY = 0.05f;
constexpr float kPrizeWidth = 0.8f;
/// Of the whole height: where he sighs, it grows pale far below.
constexpr float kSighsDown = -0.55f;
/// In pixels: that it is only promised.
constexpr float kAbovePrize = 38;

/// It goes on below the sky, behind all that is offered.
void addNight(Node& sky, float below) {
    constexpr Color kNight{30, 27, 66};
    constexpr float kFalls = 0.42f;
    const ColorAlpha dark{kNight.red, kNight.green, kNight.blue, 255};
    sky.add(ColorLayer::create(dark, {sky.getWidth(), below}))->setPosition({0, -below});
    sky.add(GradientLayer::create({kNight.red, kNight.green, kNight.blue, 0}, dark,
                                  {sky.getWidth(), kFalls * sky.getHeight()}));
}

void showPrize(Node& sky, const Hero& now) {
    Node* light = sky.add(Node::create());
    light->setContentSize(sky.getContentSize());
    light->setClipping(true);
    light->add(Sprite::create("moment/starlight.png"),
               {.at = sky.at(0.5f, 1), .anchor = {0.5f, 1}, .width = sky.getWidth()});
    const HeroLook next(toInt(getNextHeroId(now.getNewId())), getOwnLivery());
    Sprite* hero = sky.add(Sprite::create(next.getVictor()),
                           {.at = sky.at(0.5f, 0), .anchor = {0.5f, 0}, .height = kPrizeHeight * sky.getHeight()});
    if (hero == nullptr || next.stars == 1) return;
    Sprite* glow = hero->add(Sprite::create(next.getGain()), {.at = hero->at(0.5f, 0.5f), .width = hero->getWidth()});
    if (glow != nullptr) glow->run(forever(sequence(fadeTo(0.9f, 90), fadeTo(0.9f, 255))));
}

void namePrize(Node& sky, const Hero& hero) {
    const HeroLook next(toInt(getNextHeroId(hero.getNewId())));
    const BaseHeroEx* variant = hero.getBaseHeroEx();
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    const std::string words =
        next.stars == 1
            ? formatStr(TranslateUI(Text::NextStarMakes), TranslateUI(Text::QualityCommon + (next.quality - 1)))
            : formatStr(TranslateUI(getHonour(next.stars)), kind != nullptr ? kind->getName() : "");
    sky.add(Label::create(words, {.font = "Title",
                                  .size = 38,
                                  .color = kOnBoard.ofQuality(next.quality),
                                  .maxWidth = kPrizeWidth * sky.getWidth()}),
            {.at = sky.at(0.5f, kPrizeY), .z = 1});
    if (next.stars == 1) return;
    sky.add(Label::create(TranslateUI(Text::NextStarBrings), {.size = 26, .color = kOnBoard.caption}),
            {.at = sky.at(0.5f, kPrizeY) + Point{0, BMLayout::toUnits(kAbovePrize)}, .z = 1});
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
    write(TranslateUI(Text::AttemptFailed), {.font = "Title", .size = 46, .color = kOnBoard.value, .box = {width, 0}},
          0.7f);
    uiAddSign(*write(formatStr(TranslateUI(Text::AmountSpent), std::to_string(price)),
                     {.size = 30, .color = kOnBoard.value, .maxWidth = 0.8f * width}, 0.34f),
              getResourceIcon(paid));
    write(TranslateUI(Text::StarsAreKept), {.size = 30, .color = kOnBoard.good, .maxWidth = width}, 0.14f);
}

}  // namespace

bool StarSky::init(Size size) {
    setContentSize(size);
    return true;
}

void StarSky::show(const Hero& hero) {
    removeAll();
    const float foot = BMLayout::toUnits(kFoot);
    Node* sky = add(Node::create(), {.at = {0, foot}});
    sky->setContentSize({getWidth(), getHeight() - foot});
    showPrize(*sky, hero);
    addNight(*sky, foot);
    namePrize(*sky, hero);
    addStars(*sky, hero);
}

void StarSky::showFailure(const Hero& hero, RsType paid, int price) {
    removeAll();
    const float foot = BMLayout::toUnits(kFoot);
    Node* sky = addHeroScene(this, hero, {0, foot / getHeight(), 1, 1 - foot / getHeight()}, "_sighs", kSighsDown);
    addNight(*sky, foot);
    addStars(*sky, hero);
    breakStar(*sky);
    tellCost(*sky, paid, price);
}

void StarSky::addStars(Node& sky, const Hero& hero) {
    const HeroLook look(hero.getNewId());
    const float height = kStarHeight * sky.getHeight();
    const int next = look.stars + 1;
    // Whoever has all of his quality reaches for one more.
    const int places = std::max(next, HeroLook::kMostStars);
    const auto at = [&](int star) {
        return sky.at(0.5f + kStarStep * (static_cast<float>(star) - 0.5f * static_cast<float>(places + 1)), kStarsY);
    };
    for (int star = 1; star <= HeroLook::kMostStars; ++star)
        if (star != next) sky.add(Sprite::create(look.getLargeStar(star)), {.at = at(star), .height = height});
    // It calls him, and turns to gold when he has it.
    m_pNextStar = sky.add(Sprite::create(kStarToWin), {.at = at(next), .z = 1, .height = kNextStar * height});
    if (m_pNextStar == nullptr) return;
    m_pNextStar->add(Sprite::create("uiEffects/huodongquan.png"),
                     {.at = m_pNextStar->at(0.5f, 0.5f), .z = -1, .height = kRays * m_pNextStar->getHeight()});
    const float size = m_pNextStar->getScale();
    m_pNextStar->run(forever(sequence(sineInOut(scaleTo(0.7f, 1.1f * size)), sineInOut(scaleTo(0.7f, size)))));
}

void StarSky::breakStar(Node& sky) {
    constexpr float kTrembles = 0.36f;
    constexpr float kFalls = 0.55f;
    constexpr float kGone = 1.6f;
    if (m_pNextStar == nullptr) return;
    const Point place = m_pNextStar->getPosition();
    const Size whole = m_pNextStar->getContentSize();
    const float size = m_pNextStar->getScale();
    m_pNextStar->run(sequence(shake(9), hide(), delay(kGone), ::show()));
    for (const float side : {-1.0f, 1.0f}) {
        const Ref<Sprite> half = Sprite::create(kStarToWin);
        half->setTextureRect({side < 0 ? 0 : whole.width / 2, 0, whole.width / 2, whole.height});
        half->setVisible(false);
        sky.add(half, {.at = place + Point{side * size * whole.width / 4, 0}, .z = 1, .scale = size});
        const Point down{side * 0.4f * size * whole.width, -1.1f * size * whole.height};
        half->run(sequence(delay(kTrembles), ::show(),
                           together(powerIn(moveBy(kFalls, down), 2), rotateBy(kFalls, side * 70), fadeOut(kFalls))));
    }
}
