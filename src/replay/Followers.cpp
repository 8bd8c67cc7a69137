#include "replay/Followers.h"

#include <algorithm>

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "uikit/BMLayout.h"

namespace {

constexpr float kHostSize = 0.84f;
constexpr Point kHost{-150, 396};
/// Until nobody is seen any more.
constexpr float kToTheEdge = 420;

}  // namespace

bool Followers::init(const Options& options) {
    m_fDepth = options.ground.depth;
    addHost(options);
    addBanner(options);
    return true;
}

void Followers::addBanner(const Options& options) {
    constexpr int kMammothRiders = 4;
    const float scale = BMLayout::factor().value;
    if (SoldierKind{options.team.soldierType}.house() == kMammothRiders) {
        // The beast itself comes with them.
        add(Sprite::create("battle/mammoth.png"),
            {.at = {-60, 200}, .z = -200, .anchor = {0.4f, 0.05f}, .scale = scale});
        return;
    }
    // Behind all others, at their edge.
    constexpr Point kPlace{-104, 400};
    m_pBanner =
        add(createFlags("banner", options.colours, options.team), {.at = {kPlace.x, kPlace.y * options.ground.depth},
                                                                   .z = -toInt(kPlace.y),
                                                                   .anchor = {0.1f, 0},
                                                                   .scale = scale});
}

void Followers::addHost(const Options& options) {
    if (options.team.countBefore < kHostOf) return;
    const int looks = getLooks(options.team.roleName, options.team.soldierType, options.colours);
    m_pHost = add(Sprite::create(formatStr("battle/host_%d.png", looks)),
                  {.at = getHostsPlace(options.team.countBefore),
                   .z = -toInt(kHost.y),
                   .anchor = {0.5f, 0},
                   .scale = kHostSize * options.ground.getSize(0) * BMLayout::factor().value});
    if (m_pHost != nullptr) m_pHost->setColor(seenFrom(options.light, kHost.y));
}

Point Followers::getHostsPlace(int men) const {
    constexpr float kMany = 70;
    constexpr float kMostHidden = 170;
    const float missing = 1 - std::min(static_cast<float>(men) / kMany, 1.0f);
    return {kHost.x - kMostHidden * missing, kHost.y * m_fDepth};
}

void Followers::thinOut(int left, float seconds) {
    if (m_pHost != nullptr) m_pHost->run(sineInOut(moveTo(seconds, getHostsPlace(left))));
}

void Followers::moveBy(float way, float seconds) {
    run(::moveBy(seconds, {way * getScaleX(), 0}));
}

void Followers::march(float way, float seconds) {
    setPosition({-way * getScaleX(), 0});
    moveBy(way, seconds);
}

void Followers::pressForward(float seconds) {
    constexpr float kPress = 40;
    moveBy(kPress, seconds);
}

void Followers::stepBack(float seconds) {
    run(moveTo(seconds, {}));
}

void Followers::scatter() {
    if (m_pHost == nullptr) return;
    m_pHost->run(sequence(::moveBy(0.9f, {-kToTheEdge, 0}), removeSelf()));
    m_pHost = nullptr;
}

void Followers::hideBanner(float wait, float seconds) {
    constexpr float kFade = 0.12f;
    if (m_pBanner == nullptr) return;
    // Whatever they do meanwhile.
    run(sequence(delay(wait), on(m_pBanner, fadeOut(kFade)), delay(seconds - 2 * kFade), on(m_pBanner, fadeIn(kFade))));
}

void Followers::goHome(float way, float seconds) {
    for (const Ref<Node>& part : getChildren()) part->setScaleX(-part->getScaleX());
    moveBy(-way, seconds);
}
