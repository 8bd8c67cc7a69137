/*
 * Fills the window with drifting bits of weather. The field's look and the parity of the day pick
 * one Kind from a table, and addBits() scatters that many sprites by fixed arithmetic instead of
 * chance. Each sprite first finishes what is left of its way, then repeats the whole way for good,
 * so nothing has to drive it afterwards.
 */
#include "replay/Weather.h"

#include <cstdlib>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/BMLayout.h"

struct Weather::Kind {
    const char* picture;
    int count;
    /// Across the whole window, from above, as shares of its height.
    Point way;
    float seconds;
    float turn;
    uint8_t opacity;
    /// Where it is, as shares of the height.
    float low;
    float high;
};

const Weather::Kind& Weather::getKind(FieldLook look, int day) {
    // Names and numbers above it stay free.
    static constexpr float kSkyTop = 0.72f;
    static constexpr Kind kClear{nullptr, 0, {}, 1, 0, 0, 0, 0};
    static constexpr Kind kLeaves{"weather/leaf.png", 12, {0.34f, -0.72f}, 6, 500, 235, 0, kSkyTop};
    static constexpr Kind kRain{"weather/rain.png", 46, {-0.12f, -1}, 0.62f, 0, 150, 0, kSkyTop};
    static constexpr Kind kMist{"weather/mist.png", 5, {0.7f, 0}, 26, 0, 170, 0.2f, 0.58f};
    static constexpr Kind kSparks{"weather/spark.png", 22, {0.16f, 0.6f}, 5, 0, 230, 0, 0.6f};
    static constexpr Kind kFireflies{"weather/firefly.png", 14, {0.12f, 0.08f}, 5, 0, 230, 0.1f, 0.5f};
    static constexpr Kind kSnow{"weather/snow.png", 60, {0.2f, -0.8f}, 7, 0, 235, 0, kSkyTop};
    // Rows follow the numbers of FieldLook and columns the day's parity, so a new look needs its
    // row at the same position.
    static constexpr const Kind* kKinds[][2] = {{&kClear, &kLeaves}, {&kClear, &kMist},    {&kRain, &kFireflies},
                                                {&kLeaves, &kMist},  {&kSparks, &kRain},   {&kClear, &kLeaves},
                                                {&kRain, &kRain},    {&kSparks, &kSparks}, {&kClear, &kMist},
                                                {&kSnow, &kSnow},    {&kClear, &kClear}};
    // In C++ -3 % 2 is -1 and would miss the row; abs() makes it 1.
    return *kKinds[static_cast<size_t>(look)][std::abs(day) % 2];
}

bool Weather::init(FieldLook look, int day) {
    setContentSize(BMLayout::size());
    setDecoration(true);
    addBits(getKind(look, day));
    return true;
}

void Weather::addBits(const Kind& kind) {
    const float height = getHeight();
    for (int i = 0; i < kind.count; ++i) {
        Sprite* bit = add(Sprite::create(kind.picture));
        if (bit == nullptr) return;
        // Scattered, but the same each time.
        const auto share = [i](int factor) { return static_cast<float>(i * factor % 47) / 47; };
        // Smaller bits are slower too: i = 1 gives 29 / 47, so far is about 0.85 and snow takes
        // 8.3 seconds, not 7.
        const float far = 0.6f + 0.4f * share(29);
        const Point way = kind.way * height;
        const float room = getWidth() + std::abs(way.x);
        const Point start{share(17) * room - std::max(way.x, 0.0f),
                          (kind.low + (kind.high - kind.low) * (kind.way.y < 0 ? 1 : share(37))) * height};
        const float seconds = kind.seconds / far;
        // The share of the way already behind it at first sight; without it all that falls would
        // start in one row at the top.
        const float begun = share(11);
        bit->setScale(far);
        bit->setOpacity(kind.opacity);
        bit->setPosition(start + way * begun);
        const auto turn = [&](float part) { return rotateBy(seconds * part, kind.turn * part); };
        // Holds copies, for it runs long after this method has returned.
        const auto back = [bit, start] { bit->setPosition(start); };
        bit->run(sequence(together(moveBy(seconds * (1 - begun), way * (1 - begun)), turn(1 - begun)),
                          forever(sequence(call({bit, back}), together(moveBy(seconds, way), turn(1))))));
    }
}
