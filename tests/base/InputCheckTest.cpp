/*
 * Checks which names and codes a player may enter. The rules for names depend on the area, which
 * checkInputText takes from the shared GameConfigs, so each case sets it before the call and the
 * test puts it back to 0.
 */
#include <gtest/gtest.h>

#include "base/GameConfigs.h"
#include "base/InputCheck.h"

TEST(InputCheckTest, Names) {
    struct Case {
        const char* text;
        int area;
        InputCheck result;
    };
    // The highest length comes before the lowest in the call, and both are allowed: 12 letters
    // pass, 13 don't. Length is judged before characters, so "a!" is too short rather than bad. A
    // blank inside is fine in area 1 only, and even there not at the front.
    const Case cases[] = {
        {"", 1, InputCheck::Empty},
        {"城市", 0, InputCheck::Valid},
        {"城", 0, InputCheck::TooShort},
        {"abcdefghijkl", 0, InputCheck::Valid},
        {"abcdefghijklm", 0, InputCheck::TooLong},
        {"a!", 0, InputCheck::TooShort},
        {"ab!cd", 1, InputCheck::BadCharacter},
        {"ab cd", 1, InputCheck::Valid},
        {"ab cd", 0, InputCheck::BadCharacter},
        {"ab!c d", 1, InputCheck::BadCharacter},
        {" abcd", 1, InputCheck::BadCharacter},
        {"Nguyễn", 0, InputCheck::Valid},
        {"abc\xE5", 0, InputCheck::Valid},
    };
    for (const Case& c : cases) {
        GameConfigs::shareConfigs().setToArea(c.area);
        EXPECT_EQ(checkInputText(c.text, 12, 4), c.result) << c.text << " in area " << c.area;
    }
    GameConfigs::shareConfigs().setToArea(0);
}

TEST(InputCheckTest, Codes) {
    EXPECT_EQ(checkCodeText("AB12", 4, 8), InputCheck::Valid);
    EXPECT_EQ(checkCodeText("AB1", 4, 8), InputCheck::TooLong);
    // Four characters are long enough, so the hyphen is what is told.
    EXPECT_EQ(checkCodeText("AB1-", 4, 8), InputCheck::BadCharacter);
    EXPECT_EQ(checkCodeText("", 4, 8), InputCheck::Empty);
}
