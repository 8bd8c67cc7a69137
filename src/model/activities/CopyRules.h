#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <utility>
#include <vector>

class BaseLansquenet;
class CopyDataCfg;

// What copies cost and bring. The server goes by the same rules.

/// From easy to hard.
inline constexpr int kCopyDifficulties = 3;
inline constexpr int kMostCopyAttempts = 12;
/// Of one more attempt, in diamonds.
inline constexpr int kCopyAttemptPrice = 10;

/// Those on offer for a zone: three kinds for coins, and the last one for diamonds.
struct Mercenaries {
    int soldierType = 0;
    int count = 0;
    int price = 0;
};
inline constexpr size_t kMercenaryKinds = 4;
std::array<Mercenaries, kMercenaryKinds> getMercenaries(const BaseLansquenet& offer);
/// The population of all that are on offer.
int getTroopSize(const BaseLansquenet& offer);

/// Which of them are hired, in one number: 1000 is the first kind alone, 1111 are all.
class Hiring {
public:
    static constexpr int kFirstKind = 1000;

    explicit Hiring(int code = kFirstKind) : m_iCode(code) {}
    int getCode() const { return m_iCode; }
    bool isEmpty() const { return m_iCode == 0; }
    bool has(size_t kind) const { return m_iCode / kDigits[kind] % 10 == 1; }
    void toggle(size_t kind) { m_iCode += has(kind) ? -kDigits[kind] : kDigits[kind]; }

private:
    static constexpr std::array<int, kMercenaryKinds> kDigits{1000, 100, 10, 1};

    int m_iCode;
};

/// Kinds of soldiers, and how many.
std::vector<std::pair<int, int>> listHired(const BaseLansquenet& offer, const Hiring& hired);

struct HiringPrice {
    int coins = 0;
    int diamonds = 0;

    /// With diamonds in the place of the coins.
    HiringPrice inDiamonds() const;
};
HiringPrice getHiringPrice(const BaseLansquenet& offer, const Hiring& hiring);

/// What a fight for a gate brings, won or lost. After the last one the stars count as well.
struct GateGain {
    int64_t coins = 0;
    int64_t experience = 0;
};
GateGain getGateGain(const CopyDataCfg& gate, bool hasWon, int stars);
/// The first victory over a zone brings a treasure of souls besides, as much as so many wishes.
inline constexpr int kWishesOfTreasure = 2;
