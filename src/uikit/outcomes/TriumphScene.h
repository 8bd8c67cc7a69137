#pragma once

#include <string>
#include <string_view>

#include "engine/render/Sprite.h"
#include "localdb/TextConfig.h"
#include "uikit/outcomes/Outcome.h"

/// Where a battle was won: who has led it enjoys it among his men, in another way each time. How many are missing, what
/// he has done and whom he has caught tell which. As large as the window.
class TriumphScene final : public Node {
public:
    static Ref<TriumphScene> create(const Outcome& outcome, Size window) { return make<TriumphScene>(outcome, window); }
    bool init(const Outcome& outcome, Size window);
    /// What takes longest to read of it, while something else is seen.
    static void readAhead(const Outcome& outcome);

private:
    enum class Joy : uint8_t;
    static Joy chooseJoy(const Outcome& outcome);
    /// Whoever has led it, and who celebrates with him.
    static std::string getWinner(const Outcome& outcome, Joy joy);

    /// Its foot stands there, and it is so high: all are shares of the window.
    Sprite* addPicture(const std::string& picture, Point foot, float height, int order);
    /// One of the player's soldiers: the number tells which of them, and the picture what he does.
    Sprite* addMan(const Outcome& outcome, const char* picture, int number, Point foot, float height);
    void addHero(const Outcome& outcome, Joy joy, float middle);
    /// The player's own wall, with his town behind it.
    void addOwnGate();
    void addFlag(Point foot, float height);
    void addMenBeside(const Outcome& outcome, float middle);
    /// Behind whoever stands there.
    void addSun(float x);
    /// All who celebrate, in one picture.
    void addCompany(const Outcome& outcome, std::string_view feast);
    /// On Lord Varn's own bed, or on a shield.
    void carryHero(const std::string& picture);
    void addCaptive(const Outcome& outcome);
    /// Whom and what they found there. Most of it needs room on his left hand.
    void addFind(const Outcome& outcome, bool hasRoom);
    /// Whoever has lost there still says three things, one after the other.
    void addWords(Text first);
};
