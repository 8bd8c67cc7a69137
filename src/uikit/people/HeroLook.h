#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <string>
#include <string_view>

#include "base/NumberText.h"

/// From whose suits a hero's pieces are that are seen on him: the wolf's, the eagle's, the lion's or the dragon's. His
/// own are 0.
struct Outfit {
    int weapon = 0;
    int helmet = 0;
    int armour = 0;
    int cloak = 0;
    int mount = 0;

    /// Each combination has a number. Two suits have the same sword.
    int getNumber() const {
        constexpr int kDragon = 4;
        constexpr int kChoices = 5;
        return (((weapon % kDragon + weapon / kDragon) * kChoices + helmet) * kChoices + armour) * kChoices * kChoices +
               cloak * kChoices + mount;
    }
};

/// What a hero's variant shows: picture × 100 + quality × 10 + stars. He wears the livery of whom he serves; without
/// one, and on his portrait, what he likes. Some stars give him something more to show, and he never loses it again.
struct HeroLook {
    static constexpr int kMostStars = 5;

    explicit HeroLook(int heroId, int ofLivery = 0, const Outfit& worn = {})
        : picture(heroId / 100), quality(heroId / 10 % 10), stars(heroId % 10), livery(ofLivery), outfit(worn) {}
    /// Just out of his bed.
    HeroLook roused() const {
        HeroLook look = *this;
        look.isRoused = true;
        look.outfit = {};
        return look;
    }
    /// The same hero in his livery, with another number of stars.
    HeroLook withStars(int count) const {
        HeroLook look = *this;
        look.stars = count;
        return look;
    }
    /// How much he has been given for his deeds: golden shoulders, a warm fur, a golden medal, golden armour and a
    /// shining weapon.
    int countHonours() const {
        // Quality and stars that bring them.
        constexpr std::array kHonoured{12, 13, 14, 15, 33};
        return static_cast<int>(
            std::ranges::count_if(kHonoured, [this](int reached) { return 10 * quality + stars >= reached; }));
    }
    /// Leofric and Wulfgar fight with their lord's banner, and need no other one beside them.
    bool bearsBanner() const { return picture == 11012 || picture == 11022; }
    bool hasNewHonour() const { return stars > 1 && countHonours() > withStars(stars - 1).countHonours(); }
    /// Of the pictures that show him as he is now: his livery, his honours and what he wears are in it.
    int getNumber() const {
        constexpr int kInNightshirt = 6;
        constexpr int kHonours = 7;
        // The thousands have room for some outfits, and the greatest digits for the others.
        constexpr int kInThousands = 88;
        const int honour = isRoused ? kInNightshirt : livery != 0 ? countHonours() : 0;
        const int worn = outfit.getNumber();
        return picture + 1000 * (worn % kInThousands) + 100'000 * livery +
               10'000'000 * (honour + kHonours * (worn / kInThousands));
    }
    /// Small, for lists and troops.
    std::string getCard() const { return "CardHero/s_" + std::to_string(getNumber()) + ".pvr.ccz"; }
    std::string getPortrait() const { return getBackgroundFile("CardHero/b_" + std::to_string(picture)); }
    enum class Mood : uint8_t { Calm, Fierce, Stern, Triumphant };
    /// His half figure alone, with his weapon.
    std::string getFigure(Mood mood) const { return "battle/hero_" + inMood(getNumber(), mood); }
    /// Down to the belt, as he has won.
    std::string getVictor() const { return "victory/hero_" + std::to_string(getNumber()) + ".png"; }
    /// As large as that, only the light around what his last star has brought him.
    std::string getGain() const { return "gain/hero_" + std::to_string(getNumber()) + ".png"; }
    /// He has won, and rests on his weapon, or has an arm around the smallest of his men.
    std::string getWeary() const { return "victory/weary_" + std::to_string(getNumber()) + ".png"; }
    std::string getWithComrade() const { return "victory/comrade_" + std::to_string(getNumber()) + ".png"; }
    /// He celebrates with his men, in one way or another.
    std::string getInTriumph(std::string_view how) const {
        return std::string("victory/").append(how) + "_" + std::to_string(getNumber()) + ".png";
    }
    /// Bound, and without a weapon.
    std::string getCaptive() const { return "victory/captive_" + std::to_string(getNumber()) + ".png"; }
    /// His head looks out of the gate that has come down on him.
    std::string getBuried() const { return "victory/buried_" + std::to_string(getNumber()) + ".png"; }
    /// As he comes to his new lord, where he comes to, and what flies about then.
    std::string getPoster() const { return "hero/poster_" + std::to_string(getNumber()) + ".png"; }
    std::string getDoorstep() const { return "hero/doorstep_" + std::to_string(picture) + ".png"; }
    std::string getSplinter() const { return "hero/splinter_" + std::to_string(picture) + ".png"; }
    /// Among his men, on his feet.
    std::string getLeader() const { return "figure/captain_" + std::to_string(getNumber()) + ".png"; }
    /// While he speaks.
    std::string getSpeaker() const { return "figure/hero_" + std::to_string(getNumber()) + ".png"; }
    /// From head to foot.
    std::string getWhole() const { return "hero/whole_" + std::to_string(getNumber()) + ".png"; }
    /// His golden image in his lord's town.
    std::string getMonument() const { return "life/monument_" + std::to_string(getNumber()) + ".png"; }
    /// On his horse, among his men.
    std::string getRider() const { return "battle/captain_" + std::to_string(getNumber()) + ".png"; }
    /// The same on his way home: one step of his horse, and the next one.
    std::string getHomecomer() const { return "victory/rider_" + std::to_string(getNumber()) + ".png"; }
    std::string getNextStep() const { return "victory/step_" + std::to_string(getNumber()) + ".png"; }
    /// On the maps: one step of his horse, and the next one.
    std::array<std::string, 2> getMarch(bool toTheLeft) const {
        const std::string picture = (toTheLeft ? "march/left_" : "march/right_") + std::to_string(getNumber());
        return {picture + ".png", picture + "_step.png"};
    }
    /// At a gallop, against his foe.
    std::string getCharge() const { return "battle/charge_" + std::to_string(getNumber()) + ".png"; }
    /// The same before all others, and much larger.
    std::string getGreatCharge() const { return "deed/charge_" + std::to_string(getNumber()) + ".png"; }
    /// He has lost his battle, and kneels: among others, and alone.
    std::string getBeaten() const { return "battle/beaten_" + std::to_string(getNumber()) + ".png"; }
    std::string getLoser() const { return "victory/beaten_" + std::to_string(getNumber()) + ".png"; }
    /// The same where his story plays: calm, stern or triumphant, with much of the place around him.
    std::string getScene(Mood mood) const { return "hero/wide_" + inMood(getNumber(), mood); }
    /// He looks in from the right; the ending tells what he does.
    std::string getAside(const char* deed) const { return "hero/aside_" + std::to_string(getNumber()) + deed + ".png"; }
    /// In a duel: what he does there, or something that he loses.
    std::string getInDuel(const char* what) const {
        return std::string("duel/") + what + "_" + std::to_string(getNumber()) + ".png";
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
    int livery;
    Outfit outfit;
    bool isRoused = false;

private:
    static std::string inMood(int number, Mood mood) {
        constexpr const char* kEndings[] = {"", "_fierce", "_stern", "_triumphant"};
        return std::to_string(number) + kEndings[static_cast<size_t>(mood)] + ".png";
    }
};
