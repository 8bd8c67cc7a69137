/*
 * Checks how rich texts are measured, broken into lines and drawn. Widths and heights are mainly
 * compared with labels of the same words in the same font, which keeps font metrics out of those
 * expectations. Where order, colour or place matters, the text is put on the black stage, a
 * picture is taken, and single pixels or the rectangle of lit ones are looked at.
 */
#include "engine/text/RichText.h"

#include "engine/text/TextLayout.h"
#include "tests/engine/TextTest.h"

namespace {

const RichElement kTower = RichPiece{"Tower ", "Helvetica", 20, kRed};

}  // namespace

TEST_F(TextTest, RichTextsMeasureTheirPieces) {
    const float tower = sizeOf("Tower ", {.size = 20}).width;
    const auto text = RichText::create({kTower, RichPiece{"Tower", "Helvetica-Bold", 40}});
    EXPECT_NEAR(text->getWidth(), tower + sizeOf("Tower", {.font = "Helvetica-Bold", .size = 40}).width, 0.1f);
    EXPECT_FLOAT_EQ(text->getHeight(), sizeOf("", {.size = 40}).height);

    const float line = sizeOf("", {.size = 20}).height;
    // Two breaks in a row leave an empty line between them that still has the height of size 20.
    // That makes three lines, the first being the widest with two pieces.
    text->setElements({kTower, kTower, RichBreak{}, RichBreak{}, kTower});
    EXPECT_NEAR(text->getRealLineWidth(), 2 * tower, 0.1f);
    EXPECT_FLOAT_EQ(text->getHeight(), 3 * line);
    text->setLineSpacing(4);
    // Spacing stands between lines only, so three lines have two gaps: 2 * 4 = 8.
    EXPECT_FLOAT_EQ(text->getHeight(), 3 * line + 8);
    EXPECT_EQ(text->getText(), "Tower Tower \n\nTower ");
    text->setBox({200, 100});
    EXPECT_EQ(text->getContentSize(), (Size{200, 100}));
    EXPECT_NEAR(text->getRealLineWidth(), 2 * tower, 0.1f);
    EXPECT_EQ(RichText::create({})->getHeight(), 0);
}

TEST_F(TextTest, RichTextsKeepWordsWholeWhenAsked) {
    const auto text = RichText::create({RichPiece{"Tower Tower", "Helvetica", 20}}, {.box = {80, 0}});
    // Broken inside the second word, the first line fills the box.
    EXPECT_GT(text->getRealLineWidth(), 70);
    text->setCheckNewLineWords(true);
    EXPECT_LT(text->getRealLineWidth(), 65);
    EXPECT_EQ(text->getHeight(), 2 * sizeOf("", {.size = 20}).height);
}

TEST_F(TextTest, RichTextsShowColoursAndPicturesInTheLine) {
    write("square.png", "");
    ASSERT_TRUE(paint({"g"}, 10).save(m_oFolder / "square.png"));
    auto* text =
        scene()->add(RichText::create({RichPiece{"HH", "Helvetica", 40, kRed}, RichPicture{"square.png", 2, 3},
                                       RichPicture{"missing.png"}, RichPiece{"HH", "Helvetica", 40, kBlue, 0}}),
                     {.at = {0, 0}, .anchor = {0, 0}});
    const float letters = sizeOf("HH", {.size = 40}).width;
    // The square of 10 pixels, scaled by 2 across, adds 20. The missing picture adds nothing, and
    // the piece with opacity 0 keeps its width though it lights no pixel.
    EXPECT_NEAR(text->getWidth(), 2 * letters + 20, 0.1f);
    const Rect ink = lit();
    EXPECT_NEAR(ink.right(), letters + 20, 1) << "the last letters are transparent";
    const Bitmap picture = takePicture();
    const auto seen = [&](float x, float y) {
        // Rows of the picture count from the top, units from the bottom: y = 20 is row 179.
        return letterOf(picture.at(static_cast<int>(x), 199 - static_cast<int>(y)));
    };
    EXPECT_EQ(seen(ink.x + 2, 20), 'r');
    EXPECT_EQ(seen(letters + 10, ink.y + 2), 'g');
    // Scaled by 3 upwards, the square is 30 high and its foot is the lowest lit row, so 28 above
    // that is still green and 31 is black.
    EXPECT_EQ(seen(letters + 10, ink.y + 28), 'g');
    EXPECT_EQ(seen(letters + 10, ink.y + 31), 'k');
    EXPECT_TRUE(text->getChildren().empty());
}

TEST_F(TextTest, RichTextsPutPicturesWhereTheyAreRead) {
    write("square.png", "");
    ASSERT_TRUE(paint({"g"}, 10).save(m_oFolder / "square.png"));
    const RichPiece first{"سلام", "Helvetica", 40, kRed};
    const RichPiece second{"ab", "Helvetica", 40, kRed};
    auto* text = scene()->add(RichText::create({first, RichPicture{.name = "square.png"}, second}),
                              {.at = {0, 0}, .anchor = {0, 0}});
    // Read from the right: the picture stands to the left of the first word.
    const Bitmap picture = takePicture();
    // The first word takes the right end and the square the 10 units before it; 5 further left is
    // its middle.
    const int behind = static_cast<int>(text->getWidth() - sizeOf("سلام", {.size = 40}).width) - 5;
    EXPECT_EQ(letterOf(picture.at(behind, 199 - static_cast<int>(text->getHeight() / 2))), 'g');
}

TEST_F(TextTest, WhateverNameATextBeginsWithItIsReadAsTheInterfaceIs) {
    const auto isReadFromRight = [](const char* text) { return Label::create(text)->isReadFromRight(); };
    EXPECT_FALSE(isReadFromRight("ab سلام"));
    readFromRight(true);
    EXPECT_TRUE(isReadFromRight("ab سلام"));
    EXPECT_FALSE(isReadFromRight("ab 12"));
    write("square.png", "");
    ASSERT_TRUE(paint({"g"}, 10).save(m_oFolder / "square.png"));
    const auto text = RichText::create({RichPicture{.name = "square.png"}, RichPiece{"ab ", "Helvetica", 40, kRed},
                                        RichPiece{"سلام", "Helvetica", 40, kRed}});
    scene()->add(text, {.at = {0, 0}, .anchor = {0, 0}});
    // Turning the interface back before the picture is taken must not turn a text that was made
    // while it read from the right.
    readFromRight(false);
    const Bitmap picture = takePicture();
    const int end = static_cast<int>(text->getWidth()) - 5;
    int green = 0;
    // The column 5 units from the right end runs through the square if it stands there, which
    // gives exactly its 10 rows of green.
    for (int y = 0; y < 200; ++y) green += letterOf(picture.at(end, y)) == 'g';
    EXPECT_EQ(green, 10) << "the first thing stands at the right end";
}

TEST_F(TextTest, RichTextsPutTheMiddleOfPicturesBesideThatOfTheLetters) {
    write("square.png", "");
    ASSERT_TRUE(paint({"g"}, 10).save(m_oFolder / "square.png"));
    for (const float scale : {0.5f, 2.0f, 8.0f}) {
        auto* text =
            scene()->add(RichText::create({RichPiece{"HH", "Helvetica", 60, kRed}}), {.at = {0, 0}, .anchor = {0, 0}});
        const Rect letters = lit();
        // Black letters vanish on the black stage but keep their room, so lit() finds the square
        // alone.
        text->setElements({RichPiece{"HH", "Helvetica", 60, kBlack}, RichPicture{"square.png", scale, scale}});
        const Rect square = lit();
        // Now the square keeps its room unseen. The letters are looked up again because a tall
        // picture, 80 units at scale 8, can shift them within the line.
        text->setElements({RichPiece{"HH", "Helvetica", 60, kRed}, RichPicture{"square.png", scale, scale, 0}});
        EXPECT_NEAR(square.y + square.height / 2, lit().y + letters.height / 2, 2) << scale;
        text->removeFromParent();
    }
}

TEST_F(TextTest, TextsThatHangOutOfTheirBoxAreSeenBelowIt) {
    // The box reaches from 205 to 215, wholly above the 200 units of the stage, so only lines that
    // hang below it can be lit.
    scene()->add(RichText::create({RichPiece{"one", "Helvetica", 40}, RichBreak{}, RichPiece{"two", "Helvetica", 40}},
                                  {.box = {100, 10}}),
                 {.at = {0, 205}, .anchor = {0, 0}});
    EXPECT_GT(lit().height, 30);
}
