#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>

#include "base/NumberText.h"

/// What a hero's variant shows: picture × 100 + quality × 10 + stars. He wears the livery of whom he serves; without
/// one, and on his portrait, what he likes. Each star after the first one gives him something more to show.
struct HeroLook {
    static constexpr int kMostStars = 5;

    explicit HeroLook(int heroId, int livery = 0)
        : picture(heroId / 100), quality(heroId / 10 % 10), stars(heroId % 10), inLivery(picture) {
        if (livery != 0) inLivery += 100'000 * livery + 10'000'000 * std::max(stars - 1, 0);
    }
    /// Just out of his bed.
    HeroLook roused() const {
        constexpr int kInNightshirt = 5;
        HeroLook look = *this;
        look.inLivery = inLivery % 10'000'000 + 10'000'000 * kInNightshirt;
        return look;
    }
    /// The same hero in his livery, with another number of stars.
    HeroLook withStars(int count) const {
        HeroLook look = *this;
        look.inLivery += 10'000'000 * (count - stars);
        look.stars = count;
        return look;
    }
    /// Small, for lists and troops.
    std::string getCard() const { return "CardHero/s_" + std::to_string(inLivery) + ".pvr.ccz"; }
    std::string getPortrait() const { return getBackgroundFile("CardHero/b_" + std::to_string(picture)); }
    enum class Mood : uint8_t { Calm, Fierce, Stern, Triumphant };
    /// His half figure alone, with his weapon.
    std::string getFigure(Mood mood) const { return "battle/hero_" + inMood(inLivery, mood); }
    /// Down to the belt, as he has won.
    std::string getVictor() const { return "victory/hero_" + std::to_string(inLivery) + ".png"; }
    /// As large as that, only the light around what his last star has brought him.
    std::string getGain() const { return "gain/hero_" + std::to_string(inLivery) + ".png"; }
    /// He has won, and rests on his weapon, or has an arm around the smallest of his men.
    std::string getWeary() const { return "victory/weary_" + std::to_string(inLivery) + ".png"; }
    std::string getWithComrade() const { return "victory/comrade_" + std::to_string(inLivery) + ".png"; }
    /// He celebrates with his men, in one way or another.
    std::string getInTriumph(std::string_view how) const {
        return std::string("victory/").append(how) + "_" + std::to_string(inLivery) + ".png";
    }
    /// Bound, and without a weapon.
    std::string getCaptive() const { return "victory/captive_" + std::to_string(inLivery) + ".png"; }
    /// His head looks out of the gate that has come down on him.
    std::string getBuried() const { return "victory/buried_" + std::to_string(inLivery) + ".png"; }
    /// As he comes to his new lord, where he comes to, and what flies about then.
    std::string getPoster() const { return "hero/poster_" + std::to_string(inLivery) + ".png"; }
    std::string getDoorstep() const { return "hero/doorstep_" + std::to_string(picture) + ".png"; }
    std::string getSplinter() const { return "hero/splinter_" + std::to_string(picture) + ".png"; }
    /// Among his men, on his feet.
    std::string getLeader() const { return "figure/captain_" + std::to_string(inLivery) + ".png"; }
    /// From head to foot.
    std::string getWhole() const { return "hero/whole_" + std::to_string(inLivery) + ".png"; }
    /// On his horse, among his men.
    std::string getRider() const { return "battle/captain_" + std::to_string(inLivery) + ".png"; }
    /// The same on his way home.
    std::string getHomecomer() const { return "victory/rider_" + std::to_string(inLivery) + ".png"; }
    /// At a gallop, against his foe.
    std::string getCharge() const { return "battle/charge_" + std::to_string(inLivery) + ".png"; }
    /// The same before all others, and much larger.
    std::string getGreatCharge() const { return "deed/charge_" + std::to_string(inLivery) + ".png"; }
    /// He has lost his battle, and kneels: among others, and alone.
    std::string getBeaten() const { return "battle/beaten_" + std::to_string(inLivery) + ".png"; }
    std::string getLoser() const { return "victory/beaten_" + std::to_string(inLivery) + ".png"; }
    /// The same where his story plays: calm, stern or triumphant, and in what he wears, as `getOutfit` tells it.
    std::string getScene(Mood mood, const std::string& outfit = {}) const {
        return "hero/wide_" + outfit + inMood(inLivery, mood);
    }
    /// In a duel: what he does there, or something that he loses.
    std::string getInDuel(const char* what) const {
        return std::string("duel/") + what + "_" + std::to_string(inLivery) + ".png";
    }
    std::string getStripIcon() const { return "uiEffects/heroicon/P_" + std::to_string(picture) + ".png"; }
    std::string getFrame() const { return "SpecialUI/pinzhikuang0" + std::to_string(quality) + ".png"; }
    /// A golden one for each star that he has, and silver ones up to the fifth. Places count from 1.
    const char* getStar(int place) const { return place <= stars ? "SpecialUI/jinxing.png" : "SpecialUI/yinxing.png"; }
    const char* getLargeStar(int place) const {
        return place <= stars ? "SpecialUI/jinxingl.png" : "SpecialUI/yinxingl.png";
    }
    /// Of the large card: the name of its sheet, and of the picture on it.
    std::string getCardFrame() const { return "yingxiongkuanggai0" + std::to_string(quality); }

    int picture;
    int quality;
    int stars;
    /// The number of the pictures that show him in his livery.
    int inLivery;

private:
    static std::string inMood(int number, Mood mood) {
        constexpr const char* kEndings[] = {"", "_fierce", "_stern", "_triumphant"};
        return std::to_string(number) + kEndings[static_cast<size_t>(mood)] + ".png";
    }
};
