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
        float m_fSize = 0;
        float m_fSpin = 0;
        float m_fRed = 0;
        float m_fGreen = 0;
        float m_fBlue = 0;
        float m_fAlpha = 0;

        /// What lies so far between the two, from 0 to 1.
        static Look between(const Look& start, const Look& end, float share);
        ColorAlpha color() const;
    };
    struct Particle {
        Point m_oPlace;
        Point m_oSpeed;
        float m_fRadial = 0;
        float m_fTangential = 0;
        float m_fAge = 0;
        float m_fLife = 0;
        Look m_oStart;
        Look m_oEnd;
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
