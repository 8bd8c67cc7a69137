#pragma once

#include <random>
#include <string_view>
#include <vector>

#include "engine/scene/Node.h"
#include "engine/visuals/ParticleFile.h"

/// Many small pictures that fly from the node's place and fade. They move with the node.
class Particles : public Node {
public:
    /// Null and a log line when the .plist or its picture is missing.
    static Ref<Particles> create(std::string_view file);
    bool init(std::string_view file);

    size_t getCount() const { return m_vecParticles.size(); }

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    struct Look {
        float size = 0;
        float spin = 0;
        float red = 0;
        float green = 0;
        float blue = 0;
        float alpha = 0;

        /// What lies so far between the two, from 0 to 1.
        static Look between(const Look& start, const Look& end, float share);
        ColorAlpha color() const;
    };
    struct Particle {
        Point place;
        Point speed;
        float radial = 0;
        float tangential = 0;
        float age = 0;
        float life = 0;
        Look start;
        Look end;
    };

    void advance(float seconds);
    void move(Particle& particle, float seconds) const;
    Particle emit();
    Look pick(const ParticleLook& look);
    float pick(const Varying& varying);

    ParticleFile m_oFile;
    std::vector<Particle> m_vecParticles;
    std::minstd_rand m_oRandom;
    float m_fAge = 0;
    float m_fDue = 0;
};
