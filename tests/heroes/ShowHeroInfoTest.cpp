/*
 * Shows the card of a hero who need not belong to the player. Each test builds a DressedHero in
 * memory and hands it to the screen, so neither the world nor the server is changed.
 */
#include "heroes/HeroScreens.h"
#include "model/heroes/DressedHero.h"
#include "model/heroes/HeroRules.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"

namespace {

constexpr const char* kLock = "state/lock.png";

class ShowHeroInfoTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerHeroScreens();
    }
    /// Somebody's hero with all skills, who wears these pieces.
    static DressedHero makeHero(int level, const std::vector<int>& worn) {
        DressedHero subject{Hero::create(), {}};
        subject.hero->setNewId(1102255);
        subject.hero->setLevel(level);
        subject.hero->setInitialGrowth(1.6f);
        // Gives slot 1 the skill 108 at level 7, slot 2 the 209 at level 6, and so on: ids and
        // levels differ, so mixed-up slots would show.
        for (int slot = 1; slot <= kSkillSlots; ++slot)
            setSkill(*subject.hero, slot, {100 * slot + 7 + slot, 8 - slot});
        for (const int kind : worn) {
            const auto piece = Weapon::create();
            piece->setBaseId(kind);
            piece->setLevel(12);
            subject.worn.push_back(piece);
        }
        return subject;
    }
    static Node* open(const DressedHero& subject) { return openScreen("ShowHeroInfoLayer", subject); }
};

}  // namespace

TEST_F(ShowHeroInfoTest, SlotsOpenWithTheHerosLevel) {
    // The level and the locks still seen: the first of six opens at 40, the last at 65. Nothing is
    // worn, so no piece covers a slot.
    const std::pair<int, size_t> locked[] = {{39, 6}, {40, 5}, {64, 1}, {65, 0}};
    for (const auto& [level, count] : locked) {
        Node* card = open(makeHero(level, {}));
        EXPECT_EQ(m_oRobot.all(picture(kLock)).size(), count) << level;
        closeScreen(card);
    }
    // Without a hero there is no card.
    EXPECT_EQ(open({}), nullptr);
}

TEST_F(ShowHeroInfoTest, AllTextsHaveTheirPlace) {
    // At level 65 no slot is locked, and four pieces leave two slots empty.
    const DressedHero subject = makeHero(65, {3, 103, 202, 301});
    everywhere(m_oRobot, "another-hero", [&subject] { return open(subject); });
}
