// Plays every sound of the game into a WAV file of its own: SoundMaker FOLDER. Players tell a format by its contents,
// so the files can have the names that the game asks for.
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <numbers>
#include <sstream>
#include <string>
#include <vector>

namespace {

// In samples a second. The highest note of the table, g7, has its third harmonic near 9,408 Hz,
// still below half of this, so no overtone folds back into a wrong pitch.
constexpr int kRate = 22'050;

/// Notes are letters with an octave, "#" a clash; "+" joins what sounds together, "." is a rest.
struct Sound {
    // The name without its ending; "bg_" at its start makes the sound one that goes round.
    const char* file;
    double secondsPerStep;
    /// How long a note rings.
    double ring;
    const char* steps;
};

constexpr Sound kSounds[] = {
    {"bg_view_login", 0.4, 1.6, "d3+a3 d4 f4 a4 c3+g3 c4 e4 g4 b2+f3 b3 d4 f4 a2+e3 a3 c4 e4"},
    {"bg_map_1st", 0.35, 1.2, "c3+g3 e4 g4 c5 a2+e3 c4 e4 a4 f2+c3 a3 c4 f4 g2+d3 b3 d4 g4"},
    {"bg_map_2nd", 0.35, 1.2, "g2+d3 b3 d4 g4 e2+b3 g3 b3 e4 c3+g3 e4 g4 c5 d3+a3 f4 a4 d5"},
    {"bg_map_3rd", 0.3, 0.8, "a2+e3 . a2+e3 c4 f2+c3 . f2+c3 a3 g2+d3 . g2+d3 b3 e2+b2 . e3 e3"},
    {"bg_map_4th", 0.5, 2.2, "f2+c3 a3 c4 e4 d2+a2 f3 a3 c4 b2+f3 d4 f4 a4 c3+g3 e4 g4 b4"},
    {"bg_view_replay", 0.25, 0.6, "d3+d2 # d3 f3 d3+d2 # a3 g3 c3+c2 # c3 e3 a2+a3 # e3 c3"},
    {"bg_view_copy_outline", 0.4, 1.4, "e3+b3 g4 b4 . c3+g3 e4 g4 . a2+e3 c4 e4 . b2+f3 d4 f4 ."},
    {"bg_view_copy_item", 0.3, 0.9, "e3+e2 g3 b3 e4 d3+d2 f3 a3 d4 c3+c2 e3 g3 c4 b2+b3 d4 f4 a4"},
    {"bg_view_village", 0.35, 1.1, "g3+b3 d4 g4 d4 c3+e3 g3 c4 g3 d3+f3 a3 d4 a3 g3+b3 d4 g4 ."},
    {"bg_view_introduce", 0.5, 2.0, "a2+e3 a3 b3 c4 f2+c3 a3 g3 f3 d3+a3 f4 e4 d4 e3+b3 e4 . ."},
    {"bg_view_high_march", 0.3, 0.7, "c3+c4 . c4 c4 g3+g4 . e4 c4 f3+f4 . f4 a4 g3+g4 . g4 b4"},
    {"fg_button_click", 0.03, 0.04, "c6 g6"},
    {"fg_battle_lose", 0.3, 0.7, "a3+c4 g3+b3 f3+a3 d3+f3"},
    {"fg_battle_win", 0.16, 0.6, "c4+e4 e4+g4 g4+c5 . c5+e5+g5"},
    {"fg_upgrade_role", 0.1, 0.6, "c5 e5 g5 c6 e6+g6"},
    {"fg_upgrade_hero", 0.1, 0.6, "g4 b4 d5 g5 b5+d6"},
    {"fg_upgrade_skill", 0.1, 0.5, "e5 a5 e6"},
    {"fg_upgrade_build", 0.12, 0.3, "# # c5+g5 c6"},
    {"fg_more_star_suc", 0.09, 0.6, "e5 g5 b5 e6 g6 b6"},
    {"fg_more_star_fail", 0.18, 0.4, "e4 d4 a3"},
    {"fg_farmland", 0.12, 0.3, "g5 e5 g5 . c6"},
    {"fg_market", 0.08, 0.3, "b6 e6 b6"},
    {"fg_card_collide", 0.05, 0.1, "# c4"},
    {"fg_sword_collide", 0.06, 0.25, "#+c7 #+e7"},
    {"fg_get_coins", 0.06, 0.25, "e6 b6 e6 b6 e7"},
    {"fg_shots", 0.05, 0.07, "# # # # # #"},
    {"fg_fallen", 0.08, 0.3, "# #+d3 a2"},
    {"fg_flight", 0.12, 0.3, "a4 f4 d4"},
    {"fg_cheer", 0.07, 0.2, "c4+e4 e4+g4 g4+c5"},
    {"fg_jeer", 0.09, 0.16, "e3+f3 # c3+d3"},
    {"fg_drum_roll", 0.045, 0.3, "#+c2 # # # # # # # #+c3 . #+c2+g2"},
    {"fg_hero_joins", 0.12, 0.7, "g4 c5+e5 . g5+c6"},
    {"fg_troop_ready", 0.1, 0.35, "# . # # c4+g4 . c5+g5"},
    {"fg_research_done", 0.1, 0.9, "e5 b5 g5 d6 b5+e6"},
    {"fg_wonder_won", 0.18, 0.9, "c4+g4 . c4+g4 e4+c5 . g4+e5+c6"},
    {"fg_laughter", 0.07, 0.06, "e5+a5 . c5+f5 . e5+a5 . c5+f5 a4"},
    {"fg_grumble", 0.06, 0.12, "a2+e3 g2 a2+e3 g2 e2+b2 e2"},
    {"fg_birds", 0.05, 0.05, "e7 b6 e7 . g7 d7 . e7 b6 . d7"},
    {"fg_bleat", 0.035, 0.05, "a4+e5 g4+d5 a4+e5 g4+d5 a4+e5 g4+d5 a4+e5 g4+d5 f4+c5"},
    {"fg_meow", 0.05, 0.09, "a5 c6 d6 c6 a5 g5 e5"},
    {"fg_splash", 0.05, 0.07, "# #+g5 c6 . e6 . g6"},
    {"zhuangbei_yinxiao_jinjie", 0.12, 0.6, "# c5+g5 e5+c6 g5+e6"},
    {"zhuangbei_yinxiao_qianghua", 0.15, 0.3, "#+c6 . #+c6 . #+g6"},
};

// Takes a letter from a to g and one digit, with no sharps or flats. For "a4" the tone is 9, and
// 261.63 times 2 to the power of 9/12 is about 440 Hz; "b3" gives 11 - 12, one half tone below c4.
double frequencyOf(const std::string& note) {
    // From c to b: the white keys, in half tones above c.
    constexpr int kHalfTones[] = {9, 11, 0, 2, 4, 5, 7};
    const int tone = kHalfTones[note[0] - 'a'] + 12 * (note[1] - '4');
    return 261.63 * std::pow(2, tone / 12.0);
}

// Adds to what is there, so notes can overlap. There has to be at least one sample, as the index
// is taken modulo their number.
void play(std::vector<double>& samples, const std::string& note, double start, double ring) {
    const bool isClash = note == "#";
    const double turn = isClash ? 0 : 2 * std::numbers::pi * frequencyOf(note) / kRate;
    uint32_t noise = 1;
    // Music goes round: what rings beyond the end is heard at the beginning.
    const auto first = static_cast<size_t>(start * kRate);
    // The fading below reaches e to the power of -6, about 0.0025, after three times the ring;
    // what is cut off there is hardly heard.
    for (int i = 0; i < static_cast<int>(3 * ring * kRate); ++i) {
        // The product wraps at 32 bits, as unsigned numbers do. Only the upper half is used,
        // because the low bits of such a generator repeat soonest.
        noise = noise * 1'664'525 + 1'013'904'223;
        const double wave = isClash ? static_cast<double>(noise >> 16) / 32'768 - 1
                                    : std::sin(turn * i) + 0.4 * std::sin(2 * turn * i) + 0.15 * std::sin(3 * turn * i);
        // Rising over 60 samples, not quite 3 ms, keeps the start from clicking.
        const double rise = std::min(1.0, i / 60.0);
        samples[(first + static_cast<size_t>(i)) % samples.size()] += wave * rise * std::exp(-i / (ring * kRate / 2));
    }
}

std::vector<double> play(const Sound& sound) {
    const bool isMusic = std::string(sound.file).starts_with("bg_");
    std::istringstream steps(sound.steps);
    const std::vector<std::string> all{std::istream_iterator<std::string>(steps), {}};
    // Music ends with its last step, so that it loops in time: 16 steps of 0.35 s make 5.6 s.
    // Other sounds get room to fade and don't wrap round: "fg_battle_lose" has 4 steps of 0.3 s
    // and 3 * 0.7 s more, 3.3 s in all.
    const double length = static_cast<double>(all.size()) * sound.secondsPerStep + (isMusic ? 0 : 3 * sound.ring);
    std::vector<double> samples(static_cast<size_t>(length * kRate) + 1);
    for (size_t i = 0; i < all.size(); ++i) {
        std::istringstream notes(all[i]);
        for (std::string note; std::getline(notes, note, '+');) {
            if (note != ".") play(samples, note, static_cast<double>(i) * sound.secondsPerStep, sound.ring);
        }
    }
    return samples;
}

// Lowest byte first, as WAV wants it: 22,050 is 0x5622 and goes out as 0x22, 0x56.
void put(std::ofstream& file, uint32_t value, int bytes) {
    for (int i = 0; i < bytes; ++i) file.put(static_cast<char>(value >> (8 * i)));
}

bool write(const std::filesystem::path& path, const std::vector<double>& samples) {
    // Not zero, so that silence doesn't lead to a division by zero.
    double loudest = 1e-9;
    for (const double sample : samples) loudest = std::max(loudest, std::abs(sample));
    const auto size = static_cast<uint32_t>(2 * samples.size());
    std::ofstream file(path, std::ios::binary);
    file << "RIFF";
    // What follows this field: 4 bytes of "WAVE", 24 of the format chunk, 8 of the data chunk's
    // head, and the samples.
    put(file, 36 + size, 4);
    file << "WAVEfmt ";
    put(file, 16, 4);
    put(file, 1, 2);
    put(file, 1, 2);
    put(file, kRate, 4);
    put(file, 2 * kRate, 4);
    put(file, 2, 2);
    put(file, 16, 2);
    file << "data";
    put(file, size, 4);
    // The loudest sample becomes 20,000 of the 32,767 possible, however many notes lie on top of
    // each other. A negative one keeps its two's complement in the low two bytes: -2 is written as
    // 0xFE, 0xFF.
    for (const double sample : samples) put(file, static_cast<uint32_t>(std::lround(sample / loudest * 20'000)), 2);
    // Closing flushes the buffer, so a full disk shows in the state that is asked next.
    file.close();
    return file.good();
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 2) return 2;
    std::filesystem::create_directories(arguments[1]);
    for (const Sound& sound : kSounds) {
        const std::filesystem::path path = std::filesystem::path(arguments[1]) / (std::string(sound.file) + ".mp3");
        if (write(path, play(sound))) continue;
        std::fprintf(stderr, "Can't write %s\n", path.c_str());
        return 1;
    }
}
