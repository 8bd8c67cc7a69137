/*
 * Reads a particle property list into a ParticleFile. Values first gathers each key with its text,
 * then read picks the entries by name, pairs values with their spreads and fetches the texture.
 * Numbers that are absent or unreadable become 0, so only a missing texture name or texture makes
 * read fail.
 */
#include "engine/visuals/ParticleFile.h"

#include <cmath>
#include <filesystem>
#include <map>
#include <pugixml.hpp>
#include <string>

#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/render/Pictures.h"

namespace {

constexpr int kMostParticles = 2000;
// "One" among the blend factors.
constexpr float kAddEverything = 1;

/// The values of a list, as they are written.
class Values {
public:
    explicit Values(const std::string& text) {
        pugi::xml_document document;
        document.load_buffer(text.data(), text.size());
        // In a property list the value follows its key as the next sibling. Without this structure
        // the loop finds nothing and the map stays empty.
        for (const auto& key : document.child("plist").child("dict").children("key")) {
            // emplace keeps the first value when a key is repeated.
            m_mapValues.emplace(key.text().as_string(), key.next_sibling().text().as_string());
        }
    }

    const std::string& text(const std::string& key) const {
        // Static, because the method returns a reference that must outlive the call.
        static const std::string none;
        const auto found = m_mapValues.find(key);
        return found != m_mapValues.end() ? found->second : none;
    }
    float number(const std::string& key) const {
        const float value = std::strtof(text(key).c_str(), nullptr);
        // strtof also accepts words such as "nan" and "inf", and returns infinity on overflow;
        // these count as 0.
        return std::isfinite(value) ? value : 0;
    }
    Varying varying(const std::string& key, const std::string& spread) const { return {number(key), number(spread)}; }
    Varying varying(const std::string& key) const { return varying(key, key + "Variance"); }
    ParticleLook look(const std::string& when, const std::string& spin) const {
        const auto part = [&](const char* name) {
            // With "start" and "Red" the keys are "startColorRed" and "startColorVarianceRed".
            return varying(when + "Color" + name, when + "ColorVariance" + name);
        };
        return {varying(when + "ParticleSize"), varying(spin), part("Red"), part("Green"), part("Blue"), part("Alpha")};
    }

private:
    std::map<std::string, std::string> m_mapValues;
};

}  // namespace

std::optional<ParticleFile> ParticleFile::read(std::string_view file) {
    // A file that can't be read counts as empty text, so it ends at the warning below.
    const Values values(files().read(file).value_or(""));
    const std::string& name = values.text("textureFileName");
    if (name.empty()) {
        engineWarning("{} describes no particles", file);
        return std::nullopt;
    }
    ParticleFile particles;
    // The picture's name is relative to the file: "fire.png" named in "fx/fire.plist" is looked up
    // as "fx/fire.png".
    particles.texture = pictures().texture((std::filesystem::path(file).parent_path() / name).string());
    if (particles.texture == nullptr) return std::nullopt;
    // Clamped while still a float, because converting one beyond the range of int is undefined.
    particles.count = static_cast<int>(std::clamp(values.number("maxParticles"), 0.0f, float{kMostParticles}));
    particles.duration = values.number("duration");
    particles.life = values.varying("particleLifespan");
    particles.x = values.varying("sourcePositionx", "sourcePositionVariancex");
    particles.y = values.varying("sourcePositiony", "sourcePositionVariancey");
    particles.angle = values.varying("angle");
    particles.speed = values.varying("speed");
    particles.gravity = {values.number("gravityx"), values.number("gravityy")};
    particles.radialAcceleration = values.varying("radialAcceleration", "radialAccelVariance");
    particles.tangentialAcceleration = values.varying("tangentialAcceleration", "tangentialAccelVariance");
    particles.start = values.look("start", "rotationStart");
    particles.end = values.look("finish", "rotationEnd");
    particles.additive = values.number("blendFuncDestination") == kAddEverything;
    return particles;
}
