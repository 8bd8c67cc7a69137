/*
 * Simulates and draws the particles that a ParticleFile describes. init reads the file and
 * schedules advance, which moves the living particles, removes the old ones and emits new ones at
 * a steady rate. Random values are picked once, in emit, so each particle keeps its own course.
 * draw changes nothing and works out each look from the particle's age.
 */
#include "engine/visuals/Particles.h"

#include <numbers>

#include "engine/render/Renderer.h"

namespace {

constexpr float kRadians = std::numbers::pi_v<float> / 180;

Point direction(float degrees) {
    return {std::cos(degrees * kRadians), std::sin(degrees * kRadians)};
}

uint8_t toByte(float part) {
    // Spreads can push a part outside 0 to 1, and without the clamp it would wrap round in a byte.
    return static_cast<uint8_t>(std::lround(std::clamp(part, 0.0f, 1.0f) * 255));
}

}  // namespace

Ref<Particles> Particles::create(std::string_view file) {
    return make<Particles>(file);
}

bool Particles::init(std::string_view file) {
    auto described = ParticleFile::read(file);
    if (!described) return false;
    m_oFile = std::move(*described);
    if (m_oFile.additive) setBlend(Blend::Add);
    schedule({this, &Particles::advance});
    return Node::init();
}

float Particles::pick(const Varying& varying) {
    // A value of 10 with a spread of 3 gives 7 to 13.
    return varying.value + varying.spread * std::uniform_real_distribution<float>(-1, 1)(m_oRandom);
}

Particles::Look Particles::pick(const ParticleLook& look) {
    return {pick(look.size), pick(look.spin), pick(look.red), pick(look.green), pick(look.blue), pick(look.alpha)};
}

Particles::Look Particles::Look::between(const Look& start, const Look& end, float share) {
    const auto mix = [&](float Look::*part) { return start.*part + (end.*part - start.*part) * share; };
    return {mix(&Look::size),  mix(&Look::spin), mix(&Look::red),
            mix(&Look::green), mix(&Look::blue), mix(&Look::alpha)};
}

ColorAlpha Particles::Look::color() const {
    return {toByte(red), toByte(green), toByte(blue), toByte(alpha)};
}

Particles::Particle Particles::emit() {
    Particle particle;
    particle.place = {pick(m_oFile.x), pick(m_oFile.y)};
    particle.speed = direction(pick(m_oFile.angle)) * pick(m_oFile.speed);
    particle.radial = pick(m_oFile.radialAcceleration);
    particle.tangential = pick(m_oFile.tangentialAcceleration);
    particle.life = pick(m_oFile.life);
    particle.start = pick(m_oFile.start);
    particle.end = pick(m_oFile.end);
    // Asks the file's value, not the picked one, which a spread alone may bring below 0. The
    // picked start size is taken over, so the particle stays exactly as large as it began.
    if (m_oFile.end.size.value < 0) particle.end.size = particle.start.size;
    return particle;
}

void Particles::advance(float seconds) {
    // Moving and removing come before emitting, so the old make room under the count and new
    // particles are first drawn where they began.
    for (Particle& particle : m_vecParticles) move(particle, seconds);
    std::erase_if(m_vecParticles, [](const Particle& particle) { return particle.age >= particle.life; });

    m_fAge += seconds;
    const bool emits = m_oFile.duration < 0 || m_fAge <= m_oFile.duration;
    // When the time is over the remaining particles still move and age above. A life of 0 would
    // divide by zero below.
    if (!emits || m_oFile.life.value <= 0) return;
    // A full set is spread over the life of one particle.
    m_fDue += seconds * static_cast<float>(m_oFile.count) / m_oFile.life.value;
    // The fraction left over waits for the next call: 100 particles with a life of 2 seconds make
    // 0.8 due in 0.016 seconds. When the set is full the due ones are dropped, not saved up for a
    // later burst.
    for (; m_fDue >= 1; --m_fDue) {
        if (m_vecParticles.size() < static_cast<size_t>(m_oFile.count)) m_vecParticles.push_back(emit());
    }
}

void Particles::move(Particle& particle, float seconds) const {
    const float distance = particle.place.length();
    // At the very centre there is no outward direction, so only gravity pulls.
    const Point outward = distance > 0 ? particle.place / distance : Point{};
    const Point pull = m_oFile.gravity + outward * particle.radial + Point{-outward.y, outward.x} * particle.tangential;
    // The speed changes first, and the place then uses the new speed.
    particle.speed += pull * seconds;
    particle.place += particle.speed * seconds;
    particle.age += seconds;
}

void Particles::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    Texture& texture = *m_oFile.texture;
    const Rect whole{0, 0, static_cast<float>(texture.getPixelsWide()), static_cast<float>(texture.getPixelsHigh())};
    for (const Particle& particle : m_vecParticles) {
        const Look look = Look::between(particle.start, particle.end, particle.age / particle.life);
        // The minus sign makes a positive spin turn clockwise.
        const Point along = direction(-look.spin);
        const Affine place{along.x, along.y, -along.y, along.x, particle.place.x, particle.place.y};
        const float size = std::max(look.size, 0.0f);
        renderer.quad(texture, whole, {-size / 2, -size / 2, size, size}, toWorld.around(place),
                      faded(look.color(), opacity), getBlend());
    }
}
