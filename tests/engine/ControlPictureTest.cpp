/*
 * Draws controls and compares what is seen with rows of letters, one letter for each square of the
 * given size. The tests build controls from plain one-colour textures, change their state and call
 * look() again, so a wrong layer, size or opacity shows as another letter. The label test measures
 * the lit area instead, because glyphs have no plain colour squares.
 */
#include "engine/controls/ControlButton.h"
#include "engine/controls/EditBox.h"
#include "engine/controls/Menu.h"
#include "engine/controls/Slider.h"
#include "tests/engine/TextTest.h"

namespace {

class ControlPictureTest : public PictureTest {
protected:
    static Ref<SpriteFrame> plain(const char* letter, int size = 10) {
        return SpriteFrame::create(texture({letter}, size));
    }
};

}  // namespace

TEST_F(ControlPictureTest, ItemsShowTheLookOfTheirState) {
    auto* menu = scene()->add(Menu::create());
    auto* item = menu->add(MenuItem::create({.normal = plain("r"), .pressed = plain("g"), .disabled = plain("b")}),
                           {.at = {5, 5}});
    const Rect place{0, 0, 10, 10};
    EXPECT_EQ(look(place, 10), Rows{"r"});
    item->select();
    EXPECT_EQ(look(place, 10), Rows{"g"});
    // The item is still selected here, so the disabled look has to win over the pressed one.
    item->setEnabled(false);
    EXPECT_EQ(look(place, 10), Rows{"b"});
    item->setDisabled({});
    EXPECT_EQ(look(place, 10), Rows{"r"});
    // What isn't given is the normal look at another opacity.
    item->setDisabled({}, 50);
    EXPECT_EQ(look(place, 10), Rows{"k"});
    // Takes the dimmed look away again, so that the next "k" can come from the menu's opacity
    // alone.
    item->setDisabled({});
    menu->setOpacity(50);
    EXPECT_EQ(look(place, 10), Rows{"k"});
    item->setEnabled(true);
    item->unselect();
    item->setNormal("missing.png");
    EXPECT_EQ(look(place, 10), Rows{"k"});
}

TEST_F(ControlPictureTest, AnItemCanBeMadeOfANodeWithMoreOnIt) {
    auto card = Sprite::create(plain("r", 20));
    // Centred at (15, 5) it covers the lower right quarter, which is the last letter of the second
    // row.
    card->add(Sprite::create(plain("g")), {.at = {15, 5}});
    auto* menu = scene()->add(Menu::create());
    auto* item = menu->add(MenuItem::create({.normal = card, .pressedOpacity = 50}), {.at = {10, 10}});
    EXPECT_EQ(item->getContentSize(), (Size{20, 20}));
    EXPECT_EQ(look({0, 0, 20, 20}, 10), (Rows{"rr", "rg"}));
    // The opacity of the pressed look must reach the card's child too; otherwise its quarter would
    // stay "g".
    item->select();
    EXPECT_EQ(look({0, 0, 20, 20}, 10), (Rows{"kk", "kk"}));
}

TEST_F(TextTest, ALabelThatIsAnItemZoomsWhileItIsPressed) {
    auto* menu = scene()->add(Menu::create());
    auto* item = menu->add(MenuItem::create({.normal = Label::create("HHH", {.size = 40})}), {.at = {150, 100}});
    const float width = lit().width;
    item->select();
    EXPECT_GT(lit().width, width * 1.1f);
    // The item is still selected, so the usual width comes back through this call and not through
    // a release.
    item->closeAutoMoveLabel();
    EXPECT_NEAR(lit().width, width, 1);
}

TEST_F(ControlPictureTest, ASliderFillsUpToItsThumb) {
    const auto track = [](const char* letters) { return SpriteFrame::create(texture({letters}, 10)); };
    auto* slider =
        scene()->add(Slider::create({.background = track("rrrrr"), .progress = track("ggggg"), .thumb = plain("w")}),
                     {.at = {30, 20}});
    // The track reaches from x = 5 to 55. At one half the thumb, 10 wide, is centred on 30 and
    // covers the third square. At 0 it is centred on 5, which is why the later looks begin at x =
    // 0.
    slider->setValue(0.5f);
    EXPECT_EQ(look({5, 15, 50, 10}, 10), Rows{"ggwrr"});
    slider->setValue(0);
    EXPECT_EQ(look({0, 15, 50, 10}, 10), Rows{"wrrrr"});
    // Both limits are 0 now. The thumb's share of the way can't come from dividing by their
    // distance, and it stays at the left end.
    slider->setMaximum(0);
    EXPECT_EQ(look({0, 15, 50, 10}, 10), Rows{"wrrrr"}) << "between limits that meet";
}

TEST_F(ControlPictureTest, AButtonStretchesItsBackground) {
    // A 9 by 9 picture has to fill 60 by 40, so a background left at its own size would miss most
    // of the squares.
    scene()->add(ControlButton::create({.size = {60, 40}, .background = plain("y", 9)}), {.at = {30, 20}});
    EXPECT_EQ(look({0, 0, 60, 40}, 20), (Rows{"yyy", "yyy"}));
}

TEST_F(ControlPictureTest, ALongTextShowsItsEndOnlyWhileItIsEdited) {
    // Strokes first and blanks last tell the two ends of the text apart: white in the middle of
    // the box means the beginning is shown, none means the end.
    auto* box = scene()->add(EditBox::create({.size = {60, 40}, .text = "||||||||||||||||||||      ", .fontSize = 30}),
                             {.at = {30, 20}});
    const Rect middle{20, 18, 20, 4};
    const std::vector<std::string> beginning = look(middle, 1);
    EXPECT_NE(beginning.front().find('w'), std::string::npos);
    box->startEditing();
    EXPECT_EQ(look(middle, 1).front().find('w'), std::string::npos);
    EditBox::endEditing();
    EXPECT_EQ(look(middle, 1), beginning);
}
