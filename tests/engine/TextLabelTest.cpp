/*
 * Checks how labels measure, break, align and draw text. Many tests need no picture: sizeOf() lays
 * out a text and gives its size, which is compared with other sizes rather than fixed numbers, as
 * glyphs depend on the fonts. Others put a label into the scene and look at the ink, through lit()
 * for its bounds or takePicture() for the pixels. Sizes are in units of the stage, while bitmaps
 * are in pixels with rows counted from the top, so tests that mix them have to convert.
 */
#include <cmath>
#include <optional>

#include "engine/text/Fonts.h"
#include "engine/text/Marks.h"
#include "engine/text/RichText.h"
#include "engine/text/TextCache.h"
#include "tests/engine/TextTest.h"

TEST_F(TextTest, SizesAreThereAtOnceAndDoNotDependOnTheWindow) {
    const auto label = Label::create("Upgrade the barracks", {.size = 20.5f});
    const Size before = label->getContentSize();
    EXPECT_GT(before.width, 150);
    stage().setFrameSize({333, 417});
    // Another alignment, as texts that were laid out before are kept.
    EXPECT_EQ(sizeOf("Upgrade the barracks", {.size = 20.5f, .align = Align::Right}), before);
    // Measuring has to work without an open stage too. 41 is twice 20.5, so the width doubles.
    stage().close();
    EXPECT_NEAR(sizeOf("Upgrade the barracks", {.size = 41}).width, 2 * before.width, 0.1f);

    label->setText("Upgrade");
    EXPECT_LT(label->getWidth(), before.width / 2);
    label->setFontSize(41);
    EXPECT_NEAR(label->getHeight(), 2 * before.height, 0.01f);
    label->setFont("Helvetica-Bold", 41);
    EXPECT_GT(label->getWidth(), sizeOf("Upgrade", {.size = 41}).width);
    const float line = label->getHeight();
    // A height of 0 leaves the height free. The single word is wider than 50 and is broken inside,
    // into more than two lines.
    label->setBox({50, 0});
    EXPECT_EQ(label->getWidth(), 50);
    EXPECT_GT(label->getHeight(), 2 * line);
}

TEST_F(TextTest, TextsGrowWithEachLetter) {
    std::string text;
    float width = 0;
    for (const char letter : std::string("Lv 12 of the wall")) {
        text += letter;
        const float wider = sizeOf(text).width;
        // This includes the blanks: a blank at the end counts towards the width until the next
        // letter follows.
        EXPECT_GT(wider, width + 3) << text;
        width = wider;
    }
}

TEST_F(TextTest, EveryLineIsAsHighInAllLanguages) {
    const float line = sizeOf("").height;
    EXPECT_GT(line, 24);
    // A lone "\r" starts no line, and "\r\n" starts just one. Stacked accents and scripts from
    // other fonts must not make a line higher either, or rows of names would jump.
    for (const char* text : {"gjpqy", "Nâng cấp ẨẪ", "升级兵营", "ترقية الثكنة", "a\r", "12:34"}) {
        EXPECT_EQ(sizeOf(text).height, line) << text;
    }
    EXPECT_EQ(sizeOf("a\nb").height, 2 * line);
    EXPECT_EQ(sizeOf("a\r\n升").height, 2 * line);
}

TEST_F(TextTest, NamesCanBeReadInTheScriptsOfAllPlayers) {
    const PangoPtr<PangoLayout> layout(pango_layout_new(textContext()));
    // Only a Latin font is asked for, so the other scripts have to come from fallback fonts. Pango
    // counts the characters for which none has a glyph.
    pango_layout_set_font_description(layout.get(), findFont("Arial", 20, Script::Latin).get());
    for (const char* name : {"สวัสดีชาวโลก", "សួស្តី", "မင်္ဂလာပါ", "ສະບາຍດີ", "नमस्ते", "ওহে বিশ্ব", "வணக்கம்", "안녕하세요",
                             "こんにちは", "城市龘", "مرحبا", "שלום", "Nguyễn", "Привет", "Γειά", "😀🐉👑★"}) {
        pango_layout_set_text(layout.get(), name, -1);
        EXPECT_EQ(pango_layout_get_unknown_glyphs_count(layout.get()), 0) << name;
    }
}

TEST_F(TextTest, DigitsAreEquallyWideAndThoseOfLargeAmountsStandInGroups) {
    EXPECT_EQ(sizeOf("1111").width, sizeOf("4000").width);
    EXPECT_EQ(sizeOf("11:11", {.font = "Title"}).width, sizeOf("00:00", {.font = "Title"}).width);
    const float digit = sizeOf("1").width;
    // What "57516" takes beyond five digits is the gap between its groups, the measure for the
    // cases below.
    const float gap = sizeOf("57516").width - 5 * digit;
    EXPECT_GT(gap, 1);
    struct Case {
        const char* text;
        int digits;
        int gaps;
    };
    for (const Case& c :
         {Case{"4006", 4, 0}, {"57516", 5, 1}, {"1234567", 7, 2}, {"01234567", 8, 0}, {"1234567890123456", 16, 0}}) {
        const float gaps = sizeOf(c.text).width - static_cast<float>(c.digits) * digit;
        EXPECT_EQ(std::lround(gaps / gap), c.gaps) << c.text;
    }
    // The gaps are for the eye only: the label still returns the text as it was given.
    EXPECT_EQ(Label::create("57516")->getLines(), std::vector<std::string>{"57516"});
    // Digits stay together when they touch Latin letters or a "#", or follow a decimal point.
    for (const char* name : {"Lord12345", "12345th", "#12345", "1.23456"}) {
        EXPECT_EQ(groupDigits(name), name);
    }
    // U+202F is a narrow blank at which no line breaks. A Chinese character right after the number
    // does not prevent the grouping.
    EXPECT_EQ(groupDigits("57516/60000, 12345人"), "57\u202F516/60\u202F000, 12\u202F345人");
    // keepDigits() exempts a part of the text, and nothing of its marking is left in the result.
    EXPECT_EQ(groupDigits("[" + keepDigits("Lord 12345") + "] 12345"), "[Lord 12345] 12\u202F345");
}

TEST_F(TextTest, NumbersAndForeignWordsKeepTheirDirectionInArabic) {
    readFromRight(true);
    // Returns the pixels, so two texts are equal if they look the same, whatever marks they
    // contain.
    const auto show = [this](const std::string& text) {
        auto* label = scene()->add(Label::create(text), {.at = {150, 100}});
        const Bitmap picture = takePicture();
        label->removeFromParent();
        return picture.pixels;
    };
    // With marks that leave no doubt.
    EXPECT_EQ(show("حبوب +6.0%"), show("حبوب \u202A+6.0%\u202C"));
    EXPECT_EQ(show("حبوب 6.5%"), show("حبوب \u202A6.5%\u202C"));
    EXPECT_EQ(show("حبوب " + asWritten("Hello you.")), show("حبوب \u202AHello you.\u202C"));
    // Numbers that belong together, and signs without any word.
    EXPECT_EQ(show("حبوب 5 / 12"), show("حبوب \u202A5 / 12\u202C"));
    EXPECT_EQ(show("مدينة (9, 58)"), show("مدينة (\u202A9, 58\u202C)"));
    EXPECT_EQ(show("23-11-14 22:13:20"), show("\u202A23-11-14 22:13:20\u202C"));
    EXPECT_EQ(show("(12"), show("\u202B(12\u202C"));
    EXPECT_EQ(show("12 ← 40"), show("\u202B12 ← 40\u202C"));
    EXPECT_EQ(show("3."), show("\u202B3.\u202C"));
    EXPECT_EQ(show("VIP:"), show("\u202BVIP:\u202C"));
    // The counterproof: read from the left, the colon lands on the other side. If both looked
    // alike, the check above would prove nothing.
    EXPECT_NE(show("VIP:"), show("\u202AVIP:\u202C"));
    // Without asWritten() the full stop of the sentence goes astray.
    EXPECT_NE(show("حبوب Hello you."), show("حبوب \u202AHello you.\u202C"));
    readFromRight(false);
    // When reading from the left the text comes back unchanged, without marks.
    EXPECT_EQ(asWritten("Hello you."), "Hello you.");
}

TEST_F(TextTest, LinesBreakBetweenWordsAndBetweenChineseCharacters) {
    const float line = sizeOf("").height;
    const TextStyle style{.size = 24, .box = {100, 0}, .align = Align::Left};
    struct Case {
        const char* text;
        int lines;
    };
    // A Chinese character is about as wide as the font size, so four take some 96 of the 100
    // units. Nine make lines of 4, 4 and 1 without a single blank.
    for (const Case& example :
         {Case{"Tower Tower", 2}, {"升级兵营", 1}, {"升级兵营升级兵营升", 3}, {"升级兵营 Tower", 2}}) {
        EXPECT_EQ(std::lround(sizeOf(example.text, style).height / line), example.lines) << example.text;
    }
}

TEST_F(TextTest, BlanksAtTheStartIndentALine) {
    const float blank = sizeOf(" ").width;
    // In Helvetica and fonts of the same widths a blank is 0.278 of the font size, about 6.7 units
    // at 24, so ten of them indent by about 67.
    EXPECT_NEAR(blank, 0.278f * 24, 0.1f);
    const TextStyle style{.box = {200, 0}, .align = Align::Left};
    // Held by its upper left corner at x = 0, the label has its ink begin just where the indent
    // ends.
    auto* label = scene()->add(Label::create("          |", style), {.at = {0, 200}, .anchor = {0, 1}});
    EXPECT_NEAR(lit().x, 10 * blank, 4);
    EXPECT_EQ(label->getHeight(), sizeOf("").height);
    label->setText("\n          |");
    EXPECT_NEAR(lit().x, 10 * blank, 4) << "in a later line";

    // The word finds no room behind them and starts the next line, at its left end.
    label->setText("                         Tower");
    EXPECT_EQ(label->getHeight(), 2 * sizeOf("").height);
    EXPECT_LT(lit().x, 3);
    // Words that are read from the right keep to it.
    label->setText("          ترقية");
    // Here, too, the blanks stand to the left of the word; their width is the difference between
    // the two sizes.
    EXPECT_NEAR(lit().x, sizeOf("          ترقية").width - sizeOf("ترقية").width, 2);
}

TEST_F(TextTest, TextsCutInsideACharacterShowTheRest) {
    const std::string whole = "Tower 升";
    // The last character takes three bytes in UTF-8. Cutting one or two leaves a fragment at the
    // end, which is dropped without taking the blank before it.
    for (const size_t cut : {1, 2}) {
        const auto label = Label::create(std::string_view(whole).substr(0, whole.size() - cut), {});
        EXPECT_EQ(label->getWidth(), sizeOf("Tower ").width);
    }
    // A text that is nothing but a fragment still shows something, and so do invalid bytes in the
    // middle.
    EXPECT_GT(sizeOf("\xe5\x8d").width, 0);
    EXPECT_GT(sizeOf("a\xff\xfe z").width, sizeOf("a z").width);
}

TEST_F(TextTest, LettersStandWhereTheAlignmentPutsThem) {
    auto* label = scene()->add(Label::create("H", {.size = 20, .box = {100, 60}}), {.at = {150, 100}});
    EXPECT_EQ(label->getContentSize(), (Size{100, 60}));
    struct Case {
        /// None: as the label was made.
        std::optional<Align> align;
        AlignY alignY;
        Point middle;
    };
    // The box spans 100 to 200 across and 70 to 130 upwards, which explains the expected middles.
    // The case without an alignment has to come first, since the later ones change the same label.
    for (const Case& example : {Case{std::nullopt, AlignY::Top, {150, 118}},
                                {Align::Left, AlignY::Top, {107, 118}},
                                {Align::Center, AlignY::Center, {150, 100}},
                                {Align::Right, AlignY::Bottom, {193, 81}}}) {
        if (example.align) label->setAlign(*example.align, example.alignY);
        const Rect ink = lit();
        EXPECT_NEAR(ink.x + ink.width / 2, example.middle.x, 2);
        EXPECT_NEAR(ink.y + ink.height / 2, example.middle.y, 2);
    }
}

TEST_F(TextTest, WhatDoesNotFitTheBoxIsCutAtItsBottom) {
    for (const AlignY align : {AlignY::Top, AlignY::Center, AlignY::Bottom}) {
        auto* label = scene()->add(
            Label::create("HHH\nHHH\nHHH", {.size = 20, .box = {100, 35}, .align = Align::Left, .alignY = align}),
            {.at = {0, 200}, .anchor = {0, 1}});
        const Rect ink = lit();
        // The box reaches from 200 down to 165. Three lines need more than its 35 units, so the
        // ink runs to the lower edge, and the first line stays whole even where the text is
        // aligned to the bottom.
        EXPECT_NEAR(ink.y, 165, 1);
        EXPECT_NEAR(ink.top(), 196, 2) << "the first line is whole";
        label->removeFromParent();
    }
}

TEST_F(TextTest, ShadowsLieBehindTheText) {
    auto* label = scene()->add(Label::create("H", {.size = 60, .color = kRed}), {.at = {150, 100}});
    // Black shows on white only.
    scene()->add(Sprite::create(texture({"w"}, 300)), {.at = {150, 100}, .z = -1});
    const auto darkness = [](Point shift) {
        const Bitmap picture = takePicture();
        // Reads the green channel, which is 255 on white and falls with the shadow. Rows count
        // from the top, so an upward shift is subtracted.
        return 255 - picture.at(150 + static_cast<int>(shift.x), 100 - static_cast<int>(shift.y))[1];
    };
    const float side = label->getWidth() / 2;
    EXPECT_EQ(darkness({-side, 0}), 0);
    label->setShadow({-8, 0}, 0, 0.5f);
    // Half of 255: a shadow without blur at half opacity. The blurred one below has soft edges, so
    // only a range can be expected, and nothing may reach the right side.
    EXPECT_NEAR(darkness({-side, 0}), 128, 3);
    label->setShadow({-8, 0}, 6, 1);
    EXPECT_GT(darkness({-side, 0}), 40);
    EXPECT_LT(darkness({-side, 0}), 230);
    EXPECT_EQ(darkness({side + 10, 0}), 0);
}

TEST_F(TextTest, TextsThatAreTooWideGetSmallerLettersAndThenMoreLines) {
    const auto label = Label::create("Barracks", {.size = 40, .maxWidth = 200});
    const Size free = sizeOf("Barracks", {.size = 40});
    EXPECT_EQ(label->getContentSize(), free);
    label->setText("The barracks");
    // Letters shrink first, so the text stays on one line and just fills the width.
    EXPECT_NEAR(label->getWidth(), 200, 1);
    EXPECT_EQ(label->getLines().size(), 1U);
    EXPECT_LT(label->getHeight(), free.height);
    label->setText("Upgrade the barracks of the alliance");
    EXPECT_EQ(label->getWidth(), 200);
    EXPECT_GT(label->getLines().size(), 1U);
    // Once lines have to break, the letters are no smaller than 0.75 of the size, here 30 instead
    // of 40.
    EXPECT_NEAR(label->getHeight(), label->getLines().size() * 0.75f * free.height, 1);
    label->setText("Barracks");
    // Shrinking starts from the size that was set, not from the last result, so a short text gets
    // its full size back.
    EXPECT_EQ(label->getContentSize(), free);
    // One long word stays whole as long as it can be read.
    label->setText("Wwwwwwwwww");
    EXPECT_EQ(label->getLines().size(), 1U);
    EXPECT_NEAR(label->getWidth(), 200, 1);
    label->setText("Wwwwwwwwwwwwwwwwwwwwww");
    EXPECT_GT(label->getLines().size(), 1U);
    // The word is broken only when it would need letters smaller than kPlainLetters; its lines are
    // then set at that size.
    EXPECT_NEAR(label->getHeight() / label->getLines().size(), free.height * kPlainLetters / 40, 0.1f);
    // So do small letters.
    EXPECT_EQ(sizeOf("Barracks", {.size = 9}), sizeOf("Barracks", {.size = 16}));
    // Only to fit a width they shrink once more.
    const float tight = 0.9f * sizeOf("Barracks", {.size = 16}).width;
    EXPECT_NEAR(sizeOf("Barracks", {.size = 16, .maxWidth = tight}).width, tight, 1);
}

TEST_F(TextTest, BrokenLinesStandWhereTheTextIsHeld) {
    struct Case {
        const char* text;
        float anchor;
        float side;
    };
    // The same text is held at the left edge, the middle and the right edge, and its shorter line
    // has to go to that side.
    for (const Case& c : {Case{"HHHHHHHHH HHHHH", 0, 0}, {"HHHHHHHHH HHHHH", 0.5f, 0.5f}, {"HHHHHHHHH HHHHH", 1, 1}}) {
        auto* label = scene()->add(Label::create(c.text, {.size = 30, .maxWidth = 170}),
                                   {.at = {c.anchor * 300, 100}, .anchor = {c.anchor, 0.5f}});
        ASSERT_EQ(label->getLines().size(), 2U);
        const Bitmap picture = takePicture();
        // Where the short second line is.
        int left = picture.width;
        int right = 0;
        for (int x = 0; x < picture.width; ++x) {
            // Row 113 lies below the label's middle at 100 and so crosses the second line. Its
            // outermost bright pixels give the extent of that line.
            if (picture.at(x, 113)[0] < 128) continue;
            left = std::min(left, x);
            right = std::max(right, x);
        }
        const Rect box = label->getBoundingBox();
        const float free = box.width - static_cast<float>(right - left);
        // Of the room that the short line leaves free, none, half or all has to lie to its left.
        EXPECT_NEAR(static_cast<float>(left) - box.x, c.side * free, 6) << c.anchor;
        label->removeFromParent();
    }
}

TEST_F(TextTest, TextsKeepTheirSizeToThePicturesAroundThem) {
    const Size size = sizeOf("Barracks", {.size = 60});
    const float rich = RichText::create({RichPiece{"Barracks", "Helvetica", 60}})->getWidth();
    stage().setContentScaleFactor(1.2f);
    // The sizes shrink as the factor grows: 120 units would become 120 / 1.2 = 100. Rich text has
    // to follow in the same way.
    EXPECT_NEAR(sizeOf("Barracks", {.size = 60}).width, size.width / 1.2f, 0.5f);
    EXPECT_NEAR(RichText::create({RichPiece{"Barracks", "Helvetica", 60}})->getWidth(), rich / 1.2f, 0.5f);
}

TEST_F(TextTest, PicturesOfALabelStayWhenItsTextChanges) {
    stage().setContentScaleFactor(1.2f);
    const auto label = Label::create("HHHH", {.size = 30, .color = kRed});
    auto* copy = scene()->add(Sprite::create(label->getPicture()), {.at = {150, 100}});
    EXPECT_FLOAT_EQ(copy->getWidth(), label->getWidth());
    EXPECT_FLOAT_EQ(copy->getHeight(), label->getHeight());
    // The picture has to come without the label's red, as red tinted with green would be black and
    // not 'g'.
    copy->setColor(kGreen);
    const Rect before = lit();
    EXPECT_NEAR(before.width, label->getWidth(), 8);
    label->setText("i");
    EXPECT_EQ(lit(), before);
    // One unit inside the first letter's left edge is ink. With a scale factor of 1.2 units are
    // not pixels, so the point is converted first.
    const Point inside = stage().toPixels({before.x + 1, 100});
    EXPECT_EQ(letterOf(takePicture().at(static_cast<int>(inside.x), static_cast<int>(inside.y))), 'g');
    // An empty text has a picture too, so callers need not treat it apart.
    EXPECT_NE(Sprite::create(Label::create("")->getPicture()), nullptr);

    stage().setFrameSize({450, 300});
    EXPECT_FLOAT_EQ(Sprite::create(label->getPicture())->getWidth(), label->getWidth()) << "in a larger window";
}

TEST_F(TextTest, PicturesOutliveManyOtherTexts) {
    auto* old = scene()->add(Label::create("Tower", {.size = 30}), {.at = {150, 100}});
    const Bitmap before = takePicture();
    for (int i = 0; i < 2000; ++i) {
        const auto label = Label::create("Text of many letters " + std::to_string(i), {.size = 40});
        // Asking for the picture has it drawn, so this fills the cache and not only the layouts.
        label->getPicture();
    }
    EXPECT_EQ(takePicture().pixels, before.pixels);
    // Of more than 2000 texts, those no longer in use have to be dropped, but not the one that is
    // still on the screen.
    EXPECT_LT(textCache().getCount(), 1000);
    EXPECT_EQ(old->getText(), "Tower");
}

TEST_F(TextTest, NothingOfOldTextsIsLeftBesideNewOnes) {
    const auto countBelow = [](const std::string& text, float size) {
        const Ref<SpriteFrame> picture = Label::create(text, {.size = size})->getPicture();
        const Bitmap& sheet = picture->getTexture()->getBitmap();
        const Rect texels = picture->getTexels();
        // The row right after the text's own texels. Anything visible there would be drawn along
        // its edge when the sheet is filtered.
        const auto below = static_cast<int>(texels.top());
        int count = 0;
        for (auto x = static_cast<int>(texels.x); x < static_cast<int>(texels.right()) && below < sheet.height; ++x) {
            count += sheet.at(x, below)[3] > 0;
        }
        return count;
    };
    int left = 0;
    for (int i = 0; i < 2000; ++i) {
        // The sizes run from 20 to 42, so a low text can come to stand where a higher one was, and
        // the remains would show below it.
        left += countBelow("Text of many letters " + std::to_string(i), static_cast<float>(20 + i % 23));
    }
    EXPECT_EQ(left, 0);
}

TEST_F(TextTest, ScaledTextsAreAsSharpAsLargeOnes) {
    const auto large = Label::create("Tower", {.size = 60});
    scene()->add(large, {.at = {150, 100}});
    const Bitmap wanted = takePicture();
    large->removeFromParent();
    const auto countBlurred = [&wanted](const Bitmap& seen) {
        int difference = 0;
        // Compares the first channel of each pixel. Small differences at the edges are let
        // through; only those above half of the range count.
        for (size_t i = 0; i < seen.pixels.size(); i += 4)
            difference += std::abs(seen.pixels[i] - wanted.pixels[i]) > 128;
        return difference;
    };
    Label* scaled = scene()->add(Label::create("Tower", {.size = 20}), {.at = {150, 100}, .scale = 3});
    // The label learns of its scale while it is drawn, so the first picture may still be coarse;
    // the second has to be sharp.
    takePicture();
    EXPECT_LT(countBlurred(takePicture()), 20);
    // As what waits until it pops up.
    scaled->setScale(0.01f);
    takePicture();
    takePicture();
    scaled->setScale(3);
    EXPECT_LT(countBlurred(takePicture()), 20) << "from its first picture on";
}

TEST_F(TextTest, UnknownFontsGiveTheDefaultOne) {
    EXPECT_EQ(sizeOf("Tower", {.font = "Nobody's"}), sizeOf("Tower"));
    // The "-Bold" ending still holds for a name that is not known.
    EXPECT_EQ(sizeOf("Tower", {.font = "Nobody's-Bold"}), sizeOf("Tower", {.font = "Helvetica-Bold"}));
    EXPECT_TRUE(logged("Nobody's"));
    EXPECT_EQ(sizeOf("Tower", {.font = "Arial"}), sizeOf("Tower", {.font = "Helvetica"}));
    // Zero, negative, NaN and huge sizes must all lead to a layout with some height.
    for (const float size : {0.0f, -5.0f, std::nanf(""), 1e9f}) {
        EXPECT_GT(sizeOf("Tower", {.size = size}).height, 0) << size;
    }
}
