#include "replay/Followers.h"

#include <algorithm>
#include <array>

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "uikit/BMLayout.h"

namespace {

/// How their host stands, the nearest ones first.
struct Rank {
    Point place;
    float size;
};
constexpr std::array kRanks{Rank{{-150, 396}, 0.84f}, Rank{{-186, 452}, 0.66f}, Rank{{-160, 498}, 0.5f}};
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
    for (size_t i = 0; i < kRanks.size(); ++i) {
        const Rank& rank = kRanks[i];
        Sprite* men = add(Sprite::create(formatStr("battle/rank_%d.png", looks)),
                          {.at = getRanksPlace(i, options.team.countBefore),
                           .z = -toInt(rank.place.y),
                           .anchor = {0.5f, 0},
                           .scale = rank.size * options.ground.getSize(0) * BMLayout::factor().value});
        if (men == nullptr) return;
        men->setColor(seenFrom(options.light, rank.place.y));
        m_vecRanks.push_back(men);
    }
}

Point Followers::getRanksPlace(size_t rank, int men) const {
    constexpr float kInARank = 24;
    const float here = std::clamp(static_cast<float>(men) / kInARank - static_cast<float>(rank), 0.0f, 1.0f);
    const Point place = kRanks[rank].place;
    return {place.x - kToTheEdge * (1 - here), place.y * m_fDepth};
}

void Followers::thinOut(int left, float seconds) {
    for (size_t i = 0; i < m_vecRanks.size(); ++i)
        m_vecRanks[i]->run(sineInOut(moveTo(seconds, getRanksPlace(i, left))));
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
    for (Sprite* men : m_vecRanks) men->run(sequence(::moveBy(0.9f, {-kToTheEdge, 0}), removeSelf()));
    m_vecRanks.clear();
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
