/*
 * Draws small scenes and checks either a picture taken of them or what has really arrived in the
 * window. takePicture and look give the scene as it should be, while readWindow and getShownRed
 * read what the frames of stage().step have left behind, so comparing the two finds places that a
 * frame failed to bring up to date. Tests that need the window call openWindow first and add their
 * sprites after it. A unit of the stage is one pixel unless a test sets another frame size; y
 * counts upwards in the stage and downwards in pictures and in the window.
 */
#include <SDL.h>

#include <chrono>
#include <cstdlib>
#include <random>
#include <semaphore>

#include "engine/render/Pictures.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Renderer.h"
#include "engine/render/Window.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "tests/engine/PictureTest.h"

namespace {

// Lets a test choose the video driver through the environment and puts the value back afterwards,
// so that the choice doesn't reach the tests that follow. It also looks into the window itself,
// past the pictures that PictureTest takes.
class RenderTest : public PictureTest {
protected:
    void SetUp() override {
        const char* driver = std::getenv("SDL_VIDEODRIVER");
        // Read before the stage opens. If the variable wasn't set, TearDown leaves it as
        // offscreen.
        m_oStrDriver = driver != nullptr ? driver : "offscreen";
        PictureTest::SetUp();
    }
    void TearDown() override {
        PictureTest::TearDown();
        setenv("SDL_VIDEODRIVER", m_oStrDriver.c_str(), 1);
    }
    /// A stage with a window, as far as the driver has one.
    void openWindow(const char* driver) {
        // SDL looks at the variable when its video part starts, so it has to be set before the
        // stage is opened.
        setenv("SDL_VIDEODRIVER", driver, 1);
        open({});
    }

    static Bitmap readWindow() {
        const Size size = stage().frameSize();
        Bitmap window(static_cast<int>(size.width), static_cast<int>(size.height));
        // No rectangle means the whole window. A row takes width * 4 bytes without a gap, red
        // first, as in a Bitmap, so both can be compared byte by byte.
        SDL_RenderReadPixels(SDL_GetRenderer(stage().window().get()), nullptr, SDL_PIXELFORMAT_RGBA32,
                             window.pixels.data(), window.width * 4);
        return window;
    }

    /// Whether the next frame is painted: then it covers what was smeared over the window.
    static bool paintsFrame() {
        // The window is filled with white behind the stage's back, one frame runs, and the upper
        // left pixel tells whether it was painted. That works only for scenes that don't show
        // opaque white in this corner. After a frame that wasn't painted the window stays white.
        SDL_Renderer* device = SDL_GetRenderer(stage().window().get());
        SDL_RenderSetClipRect(device, nullptr);
        SDL_SetRenderDrawColor(device, 255, 255, 255, 255);
        SDL_RenderClear(device);
        stage().step(0);
        const SDL_Rect corner{0, 0, 1, 1};
        uint32_t pixel = 0;
        SDL_RenderReadPixels(device, &corner, SDL_PIXELFORMAT_RGBA32, &pixel, sizeof pixel);
        return pixel != 0xffffffff;
    }

private:
    std::string m_oStrDriver;
};

/// A white picture whose upper half is half transparent.
Ref<Texture> softPicture() {
    Bitmap bitmap(4, 4);
    // The upper rows keep full white and lose only half their alpha afterwards: colours aren't
    // multiplied by it here.
    std::fill(bitmap.pixels.begin(), bitmap.pixels.end(), 255);
    for (int y = 0; y < 2; ++y) {
        for (int x = 0; x < 4; ++x) bitmap.at(x, y)[3] = 128;
    }
    return Texture::create(bitmap, 1);
}

/// Takes its time for the ground, until it may go on.
class SlowPainter final : public StandInPainter {
public:
    explicit SlowPainter(Bitmap picture) : m_oPicture(std::move(picture)) {}
    Bitmap paint(std::string_view name) override {
        // Who waits for it gets it in the end.
        if (name == "ground.png") static_cast<void>(m_oMayPaint.try_acquire_for(std::chrono::seconds(2)));
        return m_oPicture;
    }
    bool hasFrame(std::string_view /*name*/) override { return true; }
    void goOn() { m_oMayPaint.release(); }

private:
    Bitmap m_oPicture;
    // It begins without a permit, so a painting of ground.png waits for a call of goOn, or for two
    // seconds at most, which keeps a test from hanging. Each goOn lets one painting through.
    std::counting_semaphore<> m_oMayPaint{0};
};

/// Within a second, looking again and again.
bool happens(const std::function<bool()>& isSo) {
    // The pauses alone add up to a second before it gives up. isSo is called up to a thousand
    // times and may step the stage itself, which makes it longer.
    for (int i = 0; i < 1000; ++i) {
        if (isSo()) return true;
        SDL_Delay(1);
    }
    return false;
}

/// Of a pixel of the window.
int getShownRed(int x, int y) {
    const SDL_Rect pixel{x, y, 1, 1};
    uint8_t color[4] = {};
    SDL_RenderReadPixels(SDL_GetRenderer(stage().window().get()), &pixel, SDL_PIXELFORMAT_RGBA32, color, 4);
    return color[0];
}

}  // namespace

TEST_F(RenderTest, SpritesStandTheRightWayRound) {
    struct Case {
        const char* what;
        std::function<void(Sprite&)> change;
        Rows expected;
    };
    const Case cases[] = {
        {"plain", [](Sprite&) {}, {"rg", "by"}},
        {"flipped across", [](Sprite& sprite) { sprite.setFlipX(true); }, {"gr", "yb"}},
        {"flipped upright", [](Sprite& sprite) { sprite.setFlipY(true); }, {"by", "rg"}},
        {"mirrored by its scale", [](Sprite& sprite) { sprite.setScaleX(-1); }, {"gr", "yb"}},
        {"turned clockwise", [](Sprite& sprite) { sprite.setRotation(90); }, {"br", "yg"}},
        {"tinted",
         [](Sprite& sprite) {
             // Tinting multiplies: green and blue have no red in them and turn black, yellow is
             // left with its red.
             sprite.setColor({255, 0, 0});
         },
         {"rk", "kr"}},
        {"hidden", [](Sprite& sprite) { sprite.setVisible(false); }, {"kk", "kk"}},
    };
    for (const Case& test : cases) {
        auto* sprite = scene()->add(Sprite::create(texture({"rg", "by"}, 10)), {.at = {30, 20}});
        test.change(*sprite);
        EXPECT_EQ(look({20, 10, 20, 20}, 10), test.expected) << test.what;
        sprite->removeFromParent();
    }
}

TEST_F(RenderTest, PicturesFromFilesLookLikeAnyOthersWhereTheyAreTransparent) {
    // Four pixels to a unit: large enough to be painted in parts.
    stage().setFrameSize({240, 160});
    const Bitmap spots = paint({"r.......b.", "..........", ".g.....w..", ".gg.......", "y....r...b"}, 17);
    ASSERT_TRUE(spots.save(m_oFolder / "spots.png"));
    const Ref<Sprite> sprites[] = {Sprite::create("spots.png"), Sprite::create(Texture::create(spots, 1))};
    const std::function<void(Sprite&)> changes[] = {
        [](Sprite&) {},
        [](Sprite& sprite) { sprite.setFlipX(true); },
        [](Sprite& sprite) { sprite.setScale(0.17f, -0.23f); },
        [](Sprite& sprite) {
            sprite.setTextureRect({20, 10, 130, 70});
        },
        [](Sprite& sprite) { sprite.setRotation(30); },
    };
    for (size_t i = 0; i < std::size(changes); ++i) {
        std::vector<Bitmap> pictures;
        for (const Ref<Sprite>& sprite : sprites) {
            // Only the scale starts afresh. The flip, the part and the turn stay for the changes
            // that follow, but both sprites go through the same ones, so their pictures still have
            // to match.
            sprite->setScale(0.31f);
            changes[i](*sprite);
            scene()->add(sprite, {.at = {30.3f, 19.6f}});
            pictures.push_back(takePicture());
            sprite->removeFromParent();
        }
        const auto isNear = [](int one, int other) { return std::abs(one - other) <= 2; };
        EXPECT_TRUE(std::ranges::equal(pictures[0].pixels, pictures[1].pixels, isNear)) << "change " << i;
    }
}

TEST_F(RenderTest, WhatIsShownSmallIsLoadedAsAWholeOnceThatIsSeen) {
    stage().setFrameSize({120, 80});
    ASSERT_TRUE(paint({"rg", "by"}, 40).save(m_oFolder / "field.png"));
    // 80 pixels at 0.25 are 20 units, or 40 pixels of the frame at two to a unit. Half the detail
    // will do, so the full pixels are held back.
    auto* small = scene()->add(Sprite::create("field.png"), {.at = {10, 10}, .scale = 0.25f});
    EXPECT_EQ(look({0, 0, 20, 20}, 10), (Rows{"rg", "by"}));
    const Ref<Texture>& texture = small->getFrame()->getTexture();
    EXPECT_FALSE(texture->getBitmap().pixels.empty()) << "they wait for whoever comes nearer";
    // This one takes 80 pixels of the frame, the full size. The picture is loaded as a whole, and
    // the pixels held back are let go.
    scene()->add(Sprite::create("field.png"), {.at = {40, 20}, .scale = 0.5f});
    EXPECT_EQ(look({0, 0, 60, 40}, 10), (Rows{"kkrrgg", "kkrrgg", "rgbbyy", "bybbyy"}));
    EXPECT_TRUE(texture->getBitmap().pixels.empty());
}

TEST_F(RenderTest, WhatIsOnlySeenSmallIsKeptSmallAndReadAgainForWhoeverComesNearer) {
    stage().setFrameSize({120, 80});
    ASSERT_TRUE(paint({"rg", "by"}, 40).save(m_oFolder / "field.png"));
    auto* field = scene()->add(Sprite::create("field.png"), {.at = {10, 10}, .scale = 0.25f});
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(look({0, 0, 20, 20}, 10), (Rows{"rg", "by"}));
        // After two seconds in which nobody came nearer the full pixels are let go. The second
        // round shows that the small version still serves.
        stage().step(2);
        EXPECT_TRUE(field->getFrame()->getTexture()->getBitmap().pixels.empty());
    }
    // 40 units are 80 pixels of the frame, more than the small version has, so the file must be
    // read once more.
    field->setScale(0.5f);
    field->setPosition({20, 20});
    EXPECT_EQ(look({0, 0, 40, 40}, 20), (Rows{"rg", "by"}));
}

TEST_F(RenderTest, ALargePictureIsReadAgainWhenItComesIntoSight) {
    ASSERT_TRUE(paint({"rg", "by"}, 200).save(m_oFolder / "field.png"));
    auto* field = scene()->add(Sprite::create("field.png"), {.at = {900, 20}, .scale = 0.05f});
    stage().step(2);
    EXPECT_TRUE(field->getFrame()->getTexture()->getBitmap().pixels.empty());
    field->setPosition({30, 20});
    EXPECT_EQ(look({20, 10, 20, 20}, 10), (Rows{"rg", "by"}));
}

TEST_F(RenderTest, TheSamePictureIsPaintedInARowWhereNothingLiesBetween) {
    // What is drawn, each by the letter of its picture, and where it lies.
    struct Case {
        std::string drawn;
        std::vector<float> places;
        std::string painted;
    };
    // A piece is 20 wide, so those at 0, 50 and 99 don't touch, while those at 0, 5 and 10 do. In
    // the first case each s joins the one before it, in the second each t waits for the last. In
    // aba the b lies over one a and under the other, so nothing may move. In gaba the second a, at
    // 50, may pass the b, which ends at 25.
    const Case cases[] = {
        {"sasbsc", {0, 0, 50, 50, 99, 99}, "sssabc"},
        {"atbtct", {0, 0, 50, 50, 99, 99}, "abcttt"},
        {"aba", {0, 5, 10}, "aba"},
        {"abab", {0, 50, 5, 55}, "aabb"},
        {"gaba", {0, 0, 5, 50}, "gaab"},
    };
    const Ref<Texture> pictures[] = {texture({"r"}), texture({"g"})};
    for (const Case& test : cases) {
        DrawList list;
        for (size_t i = 0; i < test.drawn.size(); ++i) {
            const float x = test.places[i];
            // The two textures take turns, so no piece joins the batch before it and batches()[i]
            // belongs to piece i. A letter has to keep to even or to odd places in drawn, or its
            // pieces would differ in their texture.
            Triangles& triangles = list.add(pictures[i % 2].get(), Blend::Normal, {0, 0, 200, 200}, false);
            triangles.corners = {{.pixel = {x, 0}}, {.pixel = {x + 20, 0}}, {.pixel = {x, 20}}};
            triangles.indices = {0, 1, 2};
            // With only two textures, the edition is what tells a, b and c apart where they share
            // one.
            list.batches()[i].edition = test.drawn[i];
        }
        std::string painted;
        for (const size_t i : list.findOrder()) painted += test.drawn[i];
        EXPECT_EQ(painted, test.painted) << test.drawn;
    }
}

TEST_F(RenderTest, WhatTellsLeftFromRightIsReversedInAMirror) {
    Node* page = scene()->add(Node::create());
    page->setContentSize({60, 40});
    const auto frame = SpriteFrame::create(texture({"rg", "by"}, 10));
    // In the middle of the 60 units the sprite keeps its place in the mirror, so only the picture
    // itself can change.
    auto* sprite = page->add(Sprite::create(frame), {.at = {30, 20}});
    setMirrored(*page, true);
    EXPECT_EQ(look({20, 10, 20, 20}, 10), (Rows{"rg", "by"})) << "a face stays as it is";
    frame->setHasSides(true);
    EXPECT_EQ(look({20, 10, 20, 20}, 10), (Rows{"gr", "yb"}));
    // Left and right change places in a mirror, up and down don't: the rows are the same as for a
    // clockwise turn without one.
    sprite->setRotation(90);
    EXPECT_EQ(look({20, 10, 20, 20}, 10), (Rows{"br", "yg"})) << "an arrow that points down";
}

TEST_F(RenderTest, PartsOfAPictureAreCutAndTiled) {
    const auto picture = texture({"rg", "by"}, 10);
    auto* sprite = scene()->add(Sprite::create(picture), {.at = {0, 0}, .anchor = {0, 0}});
    sprite->setTextureRect({10, 0, 10, 20});
    EXPECT_EQ(sprite->getContentSize(), (Size{10, 20}));
    EXPECT_EQ(look({0, 0, 20, 20}, 10), (Rows{"gk", "yk"}));

    picture->setRepeating(true);
    // From x = 10 on, the picture of 20 x 20 repeats: g r g r g across, and the third row is the
    // first again.
    sprite->setTextureRect({10, 0, 50, 30});
    EXPECT_EQ(look({0, 0, 60, 40}, 10), (Rows{"kkkkkk", "grgrgk", "ybybyk", "grgrgk"}));
    // Flipped as one strip, r g r stays r g r; flipped tile by tile it would begin with g.
    sprite->setFlipX(true);
    sprite->setTextureRect({0, 0, 30, 10});
    EXPECT_EQ(look({0, 0, 40, 10}, 10), Rows{"rgrk"});
}

TEST_F(RenderTest, TheWholeDesignAreaIsShownBetweenBorders) {
    stage().setDesignSize({20, 20});
    auto* wide = scene()->add(Sprite::create(texture({"r"}, 1)), {.at = {10, 10}, .scale = 100});
    // Twice as large, with 10 pixels of border on each side.
    Bitmap picture = takePicture();
    EXPECT_EQ(letterOf(picture.at(9, 20)), 'k');
    EXPECT_EQ(letterOf(picture.at(10, 20)), 'r');
    EXPECT_EQ(letterOf(picture.at(49, 39)), 'r');
    EXPECT_EQ(letterOf(picture.at(50, 20)), 'k');
    wide->setScale(1);
    wide->setPosition({0.5f, 19.5f});
    picture = takePicture();
    EXPECT_EQ(letterOf(picture.at(10, 0)), 'r');
    EXPECT_EQ(letterOf(picture.at(12, 2)), 'k');
    // Tiles of 2 x 2 units begin at the corner of the design area.
    const auto tile = Sprite::create(texture({"gb", "yw"}, 1));
    tile->setAnchor({0, 0});
    stage().setBorder(tile);
    picture = takePicture();
    // A tile is 4 pixels each way. Pixel 9 is the last of the tile to the left and pixel 50 the
    // first of one to the right, whose upper half shows at row 36. At 12, within the design area,
    // there is no tile.
    EXPECT_EQ(letterOf(picture.at(9, 39)), 'w');
    EXPECT_EQ(letterOf(picture.at(50, 39)), 'y');
    EXPECT_EQ(letterOf(picture.at(50, 36)), 'g');
    EXPECT_EQ(letterOf(picture.at(12, 39)), 'k');
}

TEST_F(RenderTest, ClipsNest) {
    class Clips : public Node {
    protected:
        void draw(Renderer& renderer, const Affine& toWorld, float) override {
            renderer.pushClip({0, 0, 40, 20});
            // Only what both clips share is left for the red: x from 20 to 40 and y from 0 to 20.
            renderer.pushClip({20, 0, 40, 40});
            renderer.fill({0, 0, 60, 40}, toWorld, {255, 0, 0, 255});
            renderer.popClip();
            // With the inner clip gone the outer one counts again and cuts the green off at y =
            // 20.
            renderer.fill({0, 0, 10, 40}, toWorld, {0, 255, 0, 255});
            // The outer clip ends at x = 40 and this one begins at 45. They share nothing, so the
            // blue must not show at all, rather than show everywhere.
            renderer.pushClip({45, 0, 10, 10});
            renderer.fill({0, 0, 60, 40}, toWorld, {0, 0, 255, 255});
            renderer.popClip();
            renderer.popClip();
            renderer.fill({50, 30, 10, 10}, toWorld, {255, 255, 0, 255});
        }
    };
    scene()->add(make<Clips>());
    EXPECT_EQ(look({0, 0, 60, 40}, 10), (Rows{"kkkkky", "kkkkkk", "gkrrkk", "gkrrkk"}));
}

TEST_F(RenderTest, GreySpritesKeepTheirLight) {
    scene()->add(Sprite::create(texture({"y"}, 20)), {.at = {30, 20}})->setGrey(true);
    const Bitmap picture = takePicture();
    const uint8_t* pixel = picture.at(30, 20);
    // Red makes up 0.299 of a colour's light and green 0.587, so yellow is left with 0.886 * 255,
    // about 226.
    EXPECT_NEAR(pixel[0], 227, 3);
    EXPECT_EQ(pixel[0], pixel[1]);
    EXPECT_EQ(pixel[0], pixel[2]);
}

TEST_F(RenderTest, RenderTextureHoldsItsPictureUpsideDown) {
    // That is for pictures from files only.
    stage().setContentScaleFactor(2);
    const auto picture = RenderTexture::create({20, 20});
    // Empty references, be it for a picture that doesn't exist or a plain null, are passed over.
    picture->draw({Sprite::create("missing"), nullptr, Sprite::create(texture({"rg", "by"}, 10))},
                  {255, 255, 255, 255});
    // The sprite sits by its centre, so the lower left corner shows its upper right quarter.
    const Rows upright{"ww", "gw"};
    scene()->add(picture->getSprite(), {.at = {10, 10}});
    EXPECT_EQ(look({0, 0, 20, 20}, 10), upright);
    scene()->add(Sprite::create(picture->getTexture()), {.at = {40, 10}});
    EXPECT_EQ(look({30, 0, 20, 20}, 10), (Rows{"gw", "ww"}));

    auto banner = Sprite::create(texture({"b"}, 20));
    banner->setPosition({10, 20});
    // Without a colour, drawing begins with a clear picture, so nothing is left of the white. The
    // banner, 20 high around y = 20, covers the upper half.
    picture->draw({banner});
    EXPECT_EQ(look({0, 0, 20, 20}, 10), (Rows{"bb", "kk"}));
}

TEST_F(RenderTest, PicturesCanBePaintedWhileAFrameIsDrawn) {
    class Painter : public Node {
    protected:
        void draw(Renderer& renderer, const Affine& toWorld, float) override {
            renderer.pushClip({10, 0, 30, 40});
            renderer.fill({0, 0, 20, 20}, toWorld, {255, 0, 0, 255});
            const auto picture = RenderTexture::create({20, 20});
            // This paints into another picture in the middle of the frame. The frame's own target
            // and its clip, from x = 10 to 40, have to be back in place for the quad.
            picture->draw({Sprite::create(texture({"g"}, 40))});
            renderer.quad(*picture->getTexture(), {0, 0, 20, 20}, {20, 0, 40, 20}, toWorld, {});
            renderer.popClip();
        }
    };
    scene()->add(make<Painter>());
    EXPECT_EQ(look({0, 0, 60, 20}, 10), (Rows{"krggkk", "krggkk"}));
}

TEST_F(RenderTest, SoftEdgesLookTheSameThroughARenderTexture) {
    // Two pixels to a unit.
    stage().setFrameSize({120, 80});
    const auto background = scene()->add(Sprite::create(texture({"b"}, 20)), {.at = {30, 20}});
    auto soft = Sprite::create(softPicture());
    soft->setColor({255, 128, 0});
    soft->setOpacity(200);
    soft->setPosition({10, 10});
    soft->setScale(4);
    background->add(soft);
    const Bitmap direct = takePicture();

    soft->removeFromParent();
    const auto picture = RenderTexture::create({20, 20});
    picture->draw({soft});
    // The render texture is as large as the background and lies right over it, so the soft picture
    // ends up where it was. This time it is blended twice, into the texture and then onto the
    // blue, and must look the same.
    background->add(picture->getSprite(), {.at = {10, 10}});
    const Bitmap through = takePicture();
    int widest = 0;
    for (size_t i = 0; i < direct.pixels.size(); ++i) {
        widest = std::max(widest, std::abs(direct.pixels[i] - through.pixels[i]));
    }
    EXPECT_LE(widest, 3);
    // Row 48 is y = 16, in the opaque lower half, where red 255 at an opacity of 200 gives 200.
    // Row 32 is y = 24, where an alpha of 128 halves that to 100.
    EXPECT_NEAR(direct.at(60, 48)[0], 200, 3);
    EXPECT_NEAR(direct.at(60, 32)[0], 100, 3);
}

TEST_F(RenderTest, BlendFactorsWorkOnWhatIsThere) {
    const auto picture = RenderTexture::create({20, 10});
    auto banner = Sprite::create(texture({"b"}, 10));
    banner->setPosition({5, 5});
    auto light = Sprite::create(texture({"rr"}, 10));
    light->setPosition({10, 5});
    // Both colours are multiplied by the alpha that is already there. Over the banner it is full,
    // so red and blue add up to 255, 0, 255; to the right the picture is still clear, so nothing
    // is added and the alpha stays 0.
    light->setBlend({BlendFactor::DestinationAlpha, BlendFactor::DestinationAlpha});
    picture->draw({banner, light});
    const Bitmap& bitmap = picture->getTexture()->getBitmap();
    EXPECT_EQ((std::vector<uint8_t>(bitmap.at(5, 5), bitmap.at(5, 5) + 4)), (std::vector<uint8_t>{255, 0, 255, 255}));
    EXPECT_EQ(bitmap.at(15, 5)[3], 0);
}

TEST_F(RenderTest, PicturesComeBackAfterTheContextWasLost) {
    openWindow("offscreen");
    ASSERT_TRUE(paint({"rb"}, 10).save(m_oFolder / "house.png"));
    ASSERT_TRUE(paint({"r"}, 10).save(m_oFolder / "short.png"));
    scene()->add(Sprite::create(texture({"rg", "by"}, 10)), {.at = {10, 30}});
    auto* house = scene()->add(Sprite::create("house.png"), {.at = {10, 10}});
    scene()->add(Sprite::create("house.png"), {.at = {30, 10}})->setGrey(true);
    auto* gone = scene()->add(Sprite::create("short.png"), {.at = {45, 30}});
    const Bitmap before = takePicture();
    EXPECT_EQ(look({0, 0, 20, 40}, 10), (Rows{"rg", "by", "rb", "kk"}));
    // What a file holds isn't kept beside the graphics memory.
    EXPECT_TRUE(house->getFrame()->getTexture()->getBitmap().pixels.empty());

    // Posts the message with which SDL reports that its textures are gone; the step takes it from
    // the queue.
    const auto loseContext = [] {
        SDL_Event event{};
        event.type = SDL_RENDER_DEVICE_RESET;
        SDL_PushEvent(&event);
        stage().step(0);
    };
    loseContext();
    EXPECT_TRUE(logged("context was lost"));
    EXPECT_EQ(takePicture().pixels, before.pixels);
    files().remove(m_oFolder / "short.png");
    loseContext();
    EXPECT_TRUE(logged("can't be loaded again"));
    // What this sprite shows without its file isn't looked at. The others have to be back although
    // one picture failed.
    gone->setVisible(false);
    EXPECT_EQ(look({0, 0, 20, 40}, 10), (Rows{"rg", "by", "rb", "kk"}));
}

TEST_F(RenderTest, FramesThatShowNothingNewAreNotPainted) {
    openWindow("offscreen");
    const auto picture = texture({"rg", "by"}, 10);
    auto* sprite = scene()->add(Sprite::create(picture), {.at = {30, 20}});
    auto* smoke = scene()->add(Sprite::create(texture({"w"}, 4)), {.at = {30, 20}});
    smoke->setDecoration(true);
    auto* text = scene()->add(Label::create("1", {.size = 10}), {.at = {50, 30}});
    const auto tell = [](Uint8 what) {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = what;
        event.window.windowID = SDL_GetWindowID(stage().window().get());
        SDL_PushEvent(&event);
    };
    struct Case {
        const char* what;
        std::function<void()> change;
        // Whether the renderer still calls the scene still although a frame was painted, as it
        // does when only a decoration moved or the window had to be filled again.
        bool isStill;
    };
    // The changes add up, so their order counts: the label at x = 50 has to change its text before
    // the scene is clipped to 30 x 30, while the smoke moves to 20, where it can still be seen.
    const Case cases[] = {
        {"moved", [&] { sprite->setPositionX(31); }, false},
        {"tinted", [&] { sprite->setColor(kRed); }, false},
        {"another picture of the same size",
         [&] {
             sprite->setTexture(texture({"by", "rg"}, 10));
         },
         false},
        {"other pixels",
         [&] {
             // An earlier case gave the sprite another texture, so it has to get this one back for
             // the changed pixel to show.
             picture->changePart({0, 0, 1, 1}).at(0, 0)[0] = 0;
             sprite->setTexture(picture);
         },
         false},
        {"another text", [&] { text->setText("2"); }, false},
        {"clipped",
         [&] {
             scene()->setClipping(true);
             scene()->setContentSize({30, 30});
         },
         false},
        {"a decoration moved", [&] { smoke->setPositionX(20); }, true},
        {"the window was covered", [&] { tell(SDL_WINDOWEVENT_EXPOSED); }, true},
        {"the surface is a new one",
         [] {
             stage().setFrameSize({60, 40});
         },
         true},
    };
    for (const Case& test : cases) {
        // A few frames without a change bring the scene to rest. Without them a painted frame
        // would say nothing about the change under test.
        for (int i = 0; i < 4; ++i) stage().step(0);
        EXPECT_FALSE(paintsFrame()) << "before it was " << test.what;
        EXPECT_TRUE(stage().renderer().isStill());
        test.change();
        EXPECT_TRUE(paintsFrame()) << test.what;
        EXPECT_EQ(stage().renderer().isStill(), test.isStill) << test.what;
    }
}

TEST_F(RenderTest, SmallChangesLeaveTheWindowAsIfAllWerePainted) {
    openWindow("offscreen");
    scene()->add(Sprite::create(texture({"rg", "by"}, 30)), {.at = {30, 20}});
    auto* bird = scene()->add(Sprite::create(texture({"w"}, 6)), {.at = {5, 30}});
    // As it lets the ground through, it would grow lighter wherever a frame painted it over itself
    // without clearing first.
    bird->setOpacity(100);
    // It lies in the bird's way with its edges half-way through pixels, and it is hidden from
    // frame 20 to 29, so it has to vanish and come back without a trace.
    auto* cloud = scene()->add(Sprite::create(texture({"k"}, 12)), {.at = {25, 26.5f}});
    cloud->setOpacity(150);
    auto* text = scene()->add(Label::create("7", {.size = 10}), {.at = {50, 10}});
    for (int i = 0; i < 40; ++i) {
        bird->setPositionX(5 + static_cast<float>(i));
        if (i % 10 == 0) text->setText(std::to_string(i));
        if (i == 20) cloud->setVisible(false);
        if (i == 30) cloud->setVisible(true);
        // Half-way everything moves for once.
        if (i == 25) scene()->setPositionX(2);
        stage().step(0);
        const Bitmap window = readWindow();
        const Bitmap picture = takePicture();
        for (size_t at = 0; at < picture.pixels.size(); ++at) {
            ASSERT_NEAR(window.pixels[at], picture.pixels[at], 1) << "frame " << i << ", byte " << at;
        }
    }
}

TEST_F(RenderTest, PicturesThatGrowLookAsIfTheyHadNeverBeenSmaller) {
    const auto grow = [this](bool wasSmaller) {
        auto* sprite = scene()->add(Sprite::create(texture({"rw", "yb"}, 4)), {.at = {30, 20}});
        // Draws the picture at its own size first. Whatever is kept from that must not simply be
        // stretched when the sprite grows.
        if (wasSmaller) takePicture();
        sprite->setScale(1.7f);
        const Bitmap picture = takePicture();
        sprite->removeFromParent();
        return picture;
    };
    EXPECT_EQ(grow(true).pixels, grow(false).pixels);
}

TEST_F(RenderTest, PicturesThatComeToRestLeaveOthersAsTheyAre) {
    openWindow("offscreen");
    auto* moving = scene()->add(Sprite::create(texture({"r"}, 10)), {.at = {15, 20}});
    moving->setScale(1.5f);
    scene()->add(Sprite::create(texture({"b"}, 20)), {.at = {40, 20}});
    stage().step(0);
    moving->setScale(1);
    // In one and the same frame it is back at its own size and drawn after the blue one.
    moving->setZOrder(1);
    stage().renderer().repaint();
    stage().step(0);
    EXPECT_EQ(readWindow().pixels, takePicture().pixels);
}

TEST_F(RenderTest, WhoGrowsLeavesTheSamePictureBesideHimAsSharpAsItIs) {
    openWindow("offscreen");
    Bitmap noise(30, 30);
    std::mt19937 random(1);
    // The highest bit keeps each byte at 128 or more, alpha included, so no pixel is clear.
    for (uint8_t& part : noise.pixels) part = static_cast<uint8_t>(random() | 128);
    const Ref<Texture> picture = Texture::create(noise, 1, {[noise] { return noise; }});
    scene()->add(Sprite::create(picture), {.at = {12, 20}, .scale = 0.4f});
    auto* growing = scene()->add(Sprite::create(picture), {.at = {42, 20}, .scale = 0.4f});
    for (int i = 0; i < 8; ++i) {
        // It grows from 0.4 to 0.61 while its neighbour with the same texture stays at 0.4. What
        // is prepared for the larger one must not change how the smaller one looks.
        growing->setScale(0.4f + 0.03f * static_cast<float>(i));
        stage().step(0);
        const Bitmap window = readWindow();
        const Bitmap whole = takePicture();
        for (size_t at = 0; at < whole.pixels.size(); ++at)
            ASSERT_NEAR(window.pixels[at], whole.pixels[at], 1) << "frame " << i << ", byte " << at;
    }
}

TEST_F(RenderTest, RandomChangesLeaveTheWindowExactlyAsIfAllWerePainted) {
    // The seed is fixed, so a round that fails can be repeated.
    std::mt19937 random(1);
    const auto pick = [&random](int count) { return static_cast<int>(random() % static_cast<unsigned>(count)); };
    const auto pickPlace = [&pick] {
        return Point{static_cast<float>(pick(440)) / 2, static_cast<float>(pick(440)) / 2};
    };
    // Every pixel differs from those beside it, and the picture reaches far beyond the window.
    Bitmap noise(1200, 90);
    for (uint8_t& part : noise.pixels) part = static_cast<uint8_t>(random());
    // Only pictures from files are known to hide what is behind them.
    Bitmap wall(130, 110);
    for (uint8_t& part : wall.pixels) part = static_cast<uint8_t>(random());
    for (size_t i = 3; i < wall.pixels.size(); i += 4) wall.pixels[i] = 255;
    const Ref<Texture> others[] = {Texture::create(noise, 1), Texture::create(wall, 1, {[wall] { return wall; }})};
    const auto change = [&](Node& node) {
        // Scales go from 0.1 to 3 across and from 1.5 down to -1.4 upright, so pictures also stand
        // on their heads, and at 0 they have no height at all.
        const std::function<void()> changes[] = {
            [&] { node.setPosition(pickPlace()); },
            [&] {
                node.setPosition(node.getPosition() + Point{0.3f, 0.1f});
            },
            [&] { node.setRotation(static_cast<float>(pick(24) * 15)); },
            [&] { node.setScale(0.1f + static_cast<float>(pick(30)) / 10, 1.5f - static_cast<float>(pick(30)) / 10); },
            [&] { node.setOpacity(static_cast<uint8_t>(pick(256))); },
            [&] { node.setVisible(pick(3) > 0); },
            [&] { node.setClipping(!node.isClipping()); },
            [&] { node.setZOrder(pick(5) - 2); },
        };
        changes[static_cast<size_t>(pick(std::size(changes)))]();
    };
    for (int round = 0; round < 20; ++round) {
        openWindow("offscreen");
        const Size size{static_cast<float>(100 + pick(150)), static_cast<float>(80 + pick(200))};
        stage().renderer().open(stage().window(), {.frame = size});
        stage().setFrameSize(size);
        stage().setDesignSize({200, 200});
        std::vector<Node*> nodes{scene()};
        for (int i = 0; i < 12; ++i) {
            const auto picture = pick(3) > 0 ? texture({"rw", "yb"}, 7) : others[pick(2)];
            // nodes has i + 1 entries by now, so any of them can become the parent. Trees come
            // about in which one change moves, clips or hides what hangs below.
            nodes.push_back(nodes[static_cast<size_t>(pick(i + 1))]->add(Sprite::create(picture), {.at = pickPlace()}));
        }
        for (int frame = 0; frame < 20; ++frame) {
            change(*nodes[static_cast<size_t>(1 + pick(12))]);
            stage().step(0);
        }
        // Read before repaint, which makes the next draw paint everything. The frames so far may
        // have painted only parts and must still have left the same bytes.
        const Bitmap shown = readWindow();
        stage().renderer().repaint();
        stage().draw();
        ASSERT_EQ(shown.pixels, readWindow().pixels) << "round " << round;
    }
}

TEST_F(RenderTest, WhatPicturesHideIsMissedByNobody) {
    constexpr int kWidth = 300;
    constexpr int kHeight = 240;
    constexpr int kFrame = 12;
    std::mt19937 noise(1);
    Bitmap bitmap(kWidth, kHeight);
    // The lowest bit is set in each byte, so alpha is at least 1 and no pixel is quite clear.
    // Outside the opaque middle, the frame of 12 pixels lets through what lies behind.
    for (uint8_t& part : bitmap.pixels) part = static_cast<uint8_t>(noise() | 1);
    for (int y = kFrame; y < kHeight - kFrame; ++y) {
        for (int x = kFrame; x < kWidth - kFrame; ++x) bitmap.at(x, y)[3] = 255;
    }
    // Only pictures from files are known to hide what is behind them.
    const auto makeHiding = [&bitmap] { return Texture::create(bitmap, 1, {[bitmap] { return bitmap; }}); };
    const auto makePlain = [&bitmap] { return Texture::create(bitmap, 1); };
    // If nothing counted as opaque, both kinds of texture would be treated alike and the test
    // would prove nothing. The opaque part measures 276 of 300 pixels across, or 0.92.
    ASSERT_GT(makeHiding()->getOpaque().width, 0.8f);
    const auto show = [this](unsigned round, const std::function<Ref<Texture>()>& makeTexture) {
        // Seeded by the round, so both calls for one round build the same scene and only the kind
        // of texture differs.
        std::mt19937 random(round);
        const auto pick = [&random](int count) { return static_cast<float>(random() % static_cast<unsigned>(count)); };
        openWindow("offscreen");
        const Size size{400, 400};
        stage().renderer().open(stage().window(), {.frame = size});
        stage().setFrameSize(size);
        stage().setDesignSize(size);
        Sprite* top = nullptr;
        for (int i = 0; i < 6; ++i) {
            auto* sprite = scene()->add(Sprite::create(makeTexture()), {.at = {pick(1600) / 4, pick(1600) / 4}});
            sprite->setScale(0.5f + pick(16) / 10, (pick(2) * 2 - 1) * (0.5f + pick(16) / 10));
            if (pick(2) == 0) sprite->setRotation(pick(72) * 5);
            if (pick(4) == 0) sprite->setOpacity(200);
            top = sprite;
        }
        stage().step(0);
        const Bitmap first = readWindow();
        // What it has hidden so far comes to light.
        top->removeFromParent();
        stage().step(0);
        return std::pair(first.pixels, readWindow().pixels);
    };
    for (unsigned round = 0; round < 40; ++round)
        ASSERT_EQ(show(round, makeHiding), show(round, makePlain)) << "round " << round;
}

TEST_F(RenderTest, HiddenPicturesStayOutOfGraphicsMemoryUntilTheyComeToLight) {
    openWindow("offscreen");
    stage().renderer().open(stage().window(), {.frame = {200, 200}});
    stage().setFrameSize({200, 200});
    stage().setDesignSize({200, 200});
    const Bitmap red = paint({"r"}, 180);
    const auto show = [&] {
        return scene()->add(Sprite::create(Texture::create(red, 1, {[red] { return red; }})), {.at = {100, 100}});
    };
    Sprite* hidden = show();
    // 162 units wide under a cover of 180 around the same point, so nothing of it is seen.
    hidden->setScale(0.9f);
    Sprite* cover = show();
    // Once there, the pixels aren't kept a second time.
    const auto isThere = [](const Sprite* sprite) {
        return sprite->getFrame()->getTexture()->getBitmap().pixels.empty();
    };
    stage().step(0);
    EXPECT_TRUE(isThere(cover));
    EXPECT_FALSE(isThere(hidden));
    // The cover now begins at x = 40 and the hidden one at 19, so a strip comes to light and its
    // pixels have to be loaded.
    cover->setPosition({130, 100});
    stage().step(0);
    EXPECT_TRUE(isThere(hidden));
}

TEST_F(RenderTest, NothingIsPaintedForWhatMovesBehindAPicture) {
    openWindow("offscreen");
    stage().renderer().open(stage().window(), {.frame = {200, 200}});
    stage().setFrameSize({200, 200});
    stage().setDesignSize({200, 200});
    auto* moving = scene()->add(Sprite::create(texture({"b"}, 20)), {.at = {90, 100}});
    const Bitmap red = paint({"r"}, 150);
    auto* cover = scene()->add(Sprite::create(Texture::create(red, 1, {[red] { return red; }})), {.at = {100, 100}});
    for (int i = 0; i < 4; ++i) stage().step(0);
    // The cover reaches from 25 to 175. At 110 the moving one lies between 100 and 120, behind it;
    // at 180 it ends at 190 and sticks out.
    moving->setPositionX(110);
    EXPECT_FALSE(paintsFrame());
    moving->setPositionX(180);
    EXPECT_TRUE(paintsFrame());
    // The same behind a slanted one.
    cover->setScale(4, 1);
    cover->setRotation(-5);
    stage().step(0);
    moving->setPositionX(110);
    EXPECT_FALSE(paintsFrame());
    moving->setPosition({110, 30});
    EXPECT_TRUE(paintsFrame());
    // And behind one that is kept less fine than it was drawn.
    const Bitmap fine = paint({"r"}, 300);
    const Ref<Texture> coarse = Texture::create(fine, 1, {[fine] { return fine; }});
    coarse->keepAsShown();
    cover->removeFromParent();
    // 300 pixels at half their size cover the same 25 to 175 as the first cover did.
    scene()->add(Sprite::create(coarse), {.at = {100, 100}, .scale = 0.5f});
    moving->setPosition({90, 100});
    for (int i = 0; i < 4; ++i) stage().step(0);
    moving->setPositionX(110);
    EXPECT_FALSE(paintsFrame());
}

TEST_F(RenderTest, OfSomePicturesThereAreSeveral) {
    const std::pair<const char*, const char*> files[] = {{"road.png", "r"}, {"road~2.png", "g"}, {"house~2.png", "g"}};
    for (const auto& [file, color] : files) ASSERT_TRUE(paint({color}, 4).save(m_oFolder / file));
    int variant = 1;
    // A name in the list is looked up with its number, road~2.png for 2. Where there is no such
    // file, as for 1, road.png itself serves.
    pictures().setVaried({"road"}, [&variant] { return variant; });
    const auto isRed = [] { return pictures().find("road.png")->getTexture()->getBitmap().pixels[0] == 255; };
    EXPECT_TRUE(isRed()) << "nobody has drawn this one";
    variant = 2;
    EXPECT_FALSE(isRed());
    EXPECT_EQ(pictures().nameOf(*pictures().find("road.png")), "road.png");
    EXPECT_EQ(Sprite::create("house.png"), nullptr) << "there is only one of all others";
    // The function refers to variant on this test's stack, so it has to be taken away before the
    // end.
    pictures().setVaried({}, {});
}

TEST_F(RenderTest, LargePicturesGetTheirDetailsOnceTheyRest) {
    openWindow("offscreen");
    std::string stripes;
    while (stripes.size() < 512) stripes += "rg";
    SlowPainter painter(paint({stripes}, 4));
    pictures().setStandIn(&painter);
    // One permit, for the first painting. The next one waits for goOn further down, or for two
    // seconds.
    painter.goOn();
    auto* ground = scene()->add(Sprite::create("ground.png"), {.at = {0, 0}, .anchor = {0, 0}, .scale = 0.25f});
    /// How red the window's pixel beside the first stripe's left edge is; details tell it from the green one.
    const auto showAt = [ground](float scale) {
        ground->setScale(scale);
        stage().step(0);
        // A stripe is 4 * scale pixels wide, so this is the last pixel of the first red one: 1 at
        // a scale of 0.5, 2 at 0.75. In a coarse picture the green beside it is mixed in, which
        // lowers its red.
        return getShownRed(static_cast<int>(4 * scale) - 1, 39);
    };
    EXPECT_EQ(showAt(0.25f), 255);
    EXPECT_LT(showAt(0.5f), 220) << "still coarse as it comes nearer";
    for (int i = 0; i < 5; ++i) EXPECT_LT(showAt(0.75f), 220) << "no frame waits for the details";
    EXPECT_NE(Sprite::create("house.png"), nullptr);
    EXPECT_LT(showAt(0.75f), 220) << "nor does another picture";
    painter.goOn();
    EXPECT_TRUE(happens([&] { return showAt(0.75f) == 255; }));
    pictures().setStandIn(nullptr);
    EXPECT_EQ(showAt(0.5f), 255);
    // A row that is drawn out asks for no more of them.
    ASSERT_TRUE(paint({stripes}, 4).save(m_oFolder / "sky.png"));
    ground->setPicture("sky.png");
    Sprite* sky = scene()->add(Sprite::create("sky.png"), {.at = {0, 30}, .anchor = {0, 0}});
    sky->setTextureRect({0, 0, sky->getWidth(), 1});
    sky->setScaleX(0.25f);
    // One row of pixels at a quarter of its width but 20 times its height. If the height counted,
    // details would be fetched, and the ground, which shows the same picture, would have them too.
    sky->setScaleY(20);
    // Leaves time for details to arrive, so that their absence afterwards means something.
    for (int i = 0; i < 20; ++i) {
        showAt(0.25f);
        SDL_Delay(1);
    }
    EXPECT_LT(showAt(0.5f), 220);
    sky->removeFromParent();
    ground->setPicture("ground.png");

    // Pictures that are taken wait for nothing.
    ground->setScale(1);
    EXPECT_EQ(look({0, 0, 16, 4}, 1).front(), "rrrrggggrrrrgggg");

    ASSERT_TRUE(paint({stripes}, 4).save(m_oFolder / "gone.png"));
    ground->setPicture("gone.png");
    EXPECT_EQ(showAt(0.25f), 255);
    files().remove(m_oFolder / "gone.png");
    // At full size the details are asked for, but the file is gone. The coarse picture has to
    // stay, a mix of red and green.
    for (int i = 0; i < 3; ++i) showAt(1);
    look({0, 0, 16, 4}, 1);
    EXPECT_TRUE(logged("show its details"));
    EXPECT_GT(showAt(1), 100) << "coarse is better than gone";
}

TEST_F(RenderTest, WhatIsKeptAsShownIsAsFineAsItsLargestSpriteNeeds) {
    openWindow("offscreen");
    ASSERT_TRUE(paint({"rgrgrgrg"}, 4).save(m_oFolder / "hut.png"));
    const Place corner{.at = {0, 0}, .anchor = {0, 0}};
    Sprite* hut = scene()->add(Sprite::create("hut.png"), corner);
    hut->getFrame()->getTexture()->keepAsShown();
    hut->setScale(0.25f);
    stage().step(0);
    Sprite* near = scene()->add(Sprite::create("hut.png"), corner);
    EXPECT_TRUE(happens([] {
        stage().step(0);
        // Pixel 3 is the last of the first red stripe and pixel 4 the first green one. Full red
        // right beside none at all takes the full detail.
        return getShownRed(3, 39) == 255 && getShownRed(4, 39) == 0;
    })) << "the small one beside it doesn't keep it coarse";
    near->removeFromParent();
}

TEST_F(RenderTest, ARowThatIsDrawnOutNeedsNoFinerPicture) {
    const Size picture{256, 512};
    // One row of 512 is drawn 200 pixels high, while 256 columns share 128 pixels. The denser
    // direction decides: 128 / 256 = 0.5, not 200.
    const float rowHeight = 1 / picture.height;
    const Triangles row{{{{0, 0}, {}, {0, 0}},
                         {{128, 0}, {}, {1, 0}},
                         {{128, 200}, {}, {1, rowHeight}},
                         {{0, 200}, {}, {0, rowHeight}}},
                        {0, 1, 2, 0, 2, 3}};
    EXPECT_FLOAT_EQ(getTexelSize(row, picture), 0.5f);
}

TEST_F(RenderTest, PicturesAreSmoothAtEverySize) {
    std::string stripes;
    while (stripes.size() < 64) stripes += "wk";
    // The stripes are one pixel wide, so at any scale below 1 white and black have to mix to an
    // even grey near 128. Leaving out pixels instead would show as bands.
    ASSERT_TRUE(paint(Rows(64, stripes)).save(m_oFolder / "stripes.png"));
    ASSERT_TRUE(paint({"....", ".ww.", ".ww.", "...."}, 4).save(m_oFolder / "white.png"));
    for (const bool software : {false, true}) {
        SCOPED_TRACE(software ? "software" : "card");
        open({.offscreen = true, .software = software});
        auto* stripes = scene()->add(Sprite::create("stripes.png"), {.at = {0, 0}, .anchor = {0, 0}});
        // Once small from the beginning, once after it was seen in full.
        for (const float scale : {0.15f, 1.0f, 0.4f}) {
            stripes->setScale(scale);
            const Bitmap grey = takePicture();
            // At 0.15 the picture is 9.6 pixels each way, so columns 1 to 7 of row 35, the fifth
            // from below, lie within it. At a scale of 1 the stripes show as they are and aren't
            // checked.
            for (int x = 1; x < 8 && scale < 1; ++x) EXPECT_NEAR(grey.at(x, 35)[0], 128, 20) << scale << ' ' << x;
        }
        stripes->removeFromParent();

        scene()->add(Sprite::create(texture({"w"}, 60)), {.at = {30, 20}});
        // White on white with a clear margin: if the colour of clear pixels were mixed into the
        // edges, they would show as grey.
        scene()->add(Sprite::create("white.png"), {.at = {30.3f, 20.4f}, .scale = 1.7f});
        const Bitmap white = takePicture();
        for (int y = 0; y < white.height; ++y) {
            for (int x = 0; x < white.width; ++x) ASSERT_GT(white.at(x, y)[0], 250) << x << ' ' << y;
        }
    }
}

TEST_F(RenderTest, HalfTheFramesDoWhileOnlyDecorationsMove) {
    openWindow("offscreen");
    auto* sprite = scene()->add(Sprite::create(texture({"r"}, 4)), {.at = {30, 20}});
    auto* smoke = scene()->add(Sprite::create(texture({"w"}, 4)), {.at = {10, 20}});
    smoke->setDecoration(true);
    int64_t now = 1'000'000;
    int64_t last = now;
    // The clock counts microseconds and stands still unless frame or rest moves it on.
    stage().setClock([&now] { return now; });
    float passed = 0;
    // The timer tells how much time the stage says has passed, and it moves the smoke so that a
    // decoration changes in each frame.
    timers().schedule({smoke, "drift", [&](float seconds) {
                           passed = seconds;
                           smoke->setPositionX(smoke->getPosition().x + 1);
                       }});
    /// Sixtieths of a second until the next frame; everything was done at once.
    const auto frame = [&] {
        stage().frame();
        last += std::llround(passed * 1e6f);
        now = std::max(now, last);
        return std::lround(passed * 60);
    };
    const auto tell = [](Uint32 type, Uint8 what = 0) {
        SDL_Event event{};
        event.type = type;
        event.window.event = what;
        event.window.windowID = SDL_GetWindowID(stage().window().get());
        SDL_PushEvent(&event);
    };
    // Four seconds in which nothing else happens, then two frames to fall into step.
    const auto rest = [&] {
        now += 4'000'000;
        frame();
        frame();
    };
    rest();
    EXPECT_EQ(frame(), 2);
    // The time measured is that before the frame, so the change shortens the wait for the next one
    // and not for this.
    sprite->setPositionX(20);
    EXPECT_EQ(frame(), 2);
    EXPECT_EQ(frame(), 1) << "something else moved";
    EXPECT_EQ(frame(), 2);
    tell(SDL_KEYUP);
    EXPECT_EQ(frame(), 1) << "the player did something meanwhile";
    EXPECT_EQ(frame(), 1) << "he may look closely";
    tell(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_LOST);
    frame();
    EXPECT_EQ(frame(), 2) << "another program has the focus";
    // Without the focus and after a further rest, one frame in four is enough. Once the focus is
    // back, the very next frame comes after a sixtieth again.
    rest();
    EXPECT_EQ(frame(), 4);
    tell(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_GAINED);
    EXPECT_EQ(frame(), 1);
    // The clock refers to now on this test's stack and must not outlive it.
    stage().setClock(nullptr);
}

TEST_F(RenderTest, GoesOnWithoutAWindow) {
    openWindow("offscreen");
    const auto picture = texture({"rg", "by"}, 10);
    scene()->add(Sprite::create(picture), {.at = {30, 20}});
    stage().step(0);
    // The stage isn't told. It has to notice in its next step, and pictures can be taken as
    // before.
    SDL_DestroyWindow(stage().window().get());
    stage().step(0);
    EXPECT_TRUE(logged("window was destroyed"));
    EXPECT_EQ(look({20, 10, 20, 20}, 10), (Rows{"rg", "by"}));

    openWindow("no such driver");
    EXPECT_TRUE(logged("No window"));
    scene()->add(Sprite::create(picture), {.at = {30, 20}});
    stage().step(0);
    EXPECT_EQ(look({20, 10, 20, 20}, 10), (Rows{"rg", "by"}));
}

TEST_F(RenderTest, SoftwareShowsTheSamePicture) {
    const auto show = [this] {
        auto* sprite = scene()->add(Sprite::create(texture({"rg", "by"}, 10)), {.at = {30, 20}});
        sprite->setRotation(90);
        sprite->add(Sprite::create(softPicture()), {.at = {10, 10}, .scale = 2})->setOpacity(128);
        return takePicture();
    };
    const Bitmap card = show();
    open({.offscreen = true, .software = true});
    const Bitmap software = show();
    int different = 0;
    // A byte counts when it is more than 8 off. The picture has 60 x 40 x 4 = 9600 bytes, so about
    // 2 in 100 may differ.
    for (size_t i = 0; i < card.pixels.size(); ++i) different += std::abs(card.pixels[i] - software.pixels[i]) > 8;
    // Smooth edges may fall a little differently.
    EXPECT_LT(different, 200);
    EXPECT_EQ(look({20, 10, 20, 20}, 10), (Rows{"br", "yg"}));
}

TEST_F(RenderTest, SoftwareShowsPicturesMuchLargerThanTheWindow) {
    struct Case {
        const char* what;
        float scaleX;
        float scaleY;
        float rotation;
        Rows expected;
    };
    // The texture is 1024 pixels wide, which a scale of 6 makes 6144 and one of 500 over half a
    // million. Turned by 45 degrees around the middle, the four colours point left, up, right and
    // down, so the cells read brg above byg.
    const Case cases[] = {
        {"pinched", 6, 6, 0, {"rrg", "bby"}},
        {"flipped", -6, 6, 0, {"ggr", "yyb"}},
        {"turned", 6, 6, 45, {"brg", "byg"}},
        {"stretched and turned", 0.1f, 50, 90, {"bbr", "yyg"}},
        {"far too large", 500, 500, 45, {"brg", "byg"}},
    };
    open({.offscreen = true, .software = true});
    auto* sprite = scene()->add(Sprite::create(texture({"rg", "by"}, 512)));
    for (const Case& test : cases) {
        // An upright one a little to the right, so that the middle column shows its left half.
        sprite->setPosition({test.rotation == 45 ? 30.0f : 35.0f, 20});
        sprite->setScale(test.scaleX, test.scaleY);
        sprite->setRotation(test.rotation);
        EXPECT_EQ(look({0, 0, 60, 40}, 20), test.expected) << test.what;
    }
}

TEST_F(RenderTest, SoftwareLeavesNoGapsBesideWhatMoves) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    open({.software = true});
    // Their common edge lies within a pixel.
    for (const float left : {5.3f, 25.9f}) {
        // Each is 20.6 units wide: the first ends at 5.3 + 20.6 = 25.9, where the second begins,
        // so both cover pixel 25 only in part.
        scene()->add(Sprite::create(texture({"r"}, 20)), {.at = {left, 2}, .anchor = {0, 0}, .scale = 1.03f});
    }
    auto* bird = scene()->add(Sprite::create(texture({"w"}, 6)), {.at = {0, 12}});
    for (int i = 0; i < 60; ++i) {
        bird->setPositionX(0.7f * static_cast<float>(i));
        stage().step(0);
        const SDL_Rect inside{7, 20, 38, 16};
        Bitmap shown(inside.w, inside.h);
        SDL_RenderReadPixels(SDL_GetRenderer(stage().window().get()), &inside, SDL_PIXELFORMAT_RGBA32,
                             shown.pixels.data(), inside.w * 4);
        for (size_t at = 0; at < shown.pixels.size(); at += 4) {
            // The white bird has as much red as the ground, so it passes without disturbing the
            // check; black shining through would lower the value.
            ASSERT_GT(shown.pixels[at], 200) << "frame " << i << ", pixel " << at / 4;
        }
    }
}

TEST_F(RenderTest, SoftwareFollowsWhatAPictureTurnsInto) {
    open({.offscreen = true, .software = true});
    const Ref<Texture> picture = texture({"wr"}, 10);
    auto* sprite = scene()->add(Sprite::create(picture), {.at = {20, 10}, .scale = 2});
    // Each case goes on from the one before: the mirrored sprite is still at 40.3, and the turned
    // one is still mirrored, which puts r above w.
    const struct {
        const char* what;
        std::function<void()> change;
        Rows expected;
    } cases[] = {
        {"as it is", [] {}, {"kkk", "wrk"}},
        {"moved",
         [&] {
             sprite->setPosition({40.3f, 10});
         },
         {"kkk", "kwr"}},
        {"dyed",
         [&] {
             sprite->setColor({0, 0, 255});
         },
         {"kkk", "kbk"}},
        {"in its own colours again",
         [&] {
             sprite->setColor({255, 255, 255});
         },
         {"kkk", "kwr"}},
        {"mirrored", [&] { sprite->setFlipX(true); }, {"kkk", "krw"}},
        {"turned",
         [&] {
             sprite->setPosition({30, 20}), sprite->setRotation(90);
         },
         {"krk", "kwk"}},
        {"painted over",
         [&] {
             // All pixels of the texture change while the sprite isn't touched, so nothing kept of
             // the old ones may be shown any more.
             picture->changePart({0, 0, 20, 10}) = paint({"gg"}, 10);
         },
         {"kgk", "kgk"}},
    };
    for (const auto& test : cases) {
        test.change();
        // What shows again and again is kept as it shows.
        for (int i = 0; i < 5; ++i) EXPECT_EQ(look({0, 0, 60, 40}, 20), test.expected) << test.what;
    }
}

TEST_F(RenderTest, PictureThatCannotBeSavedIsLogged) {
    EXPECT_FALSE(savePicture(m_oFolder / "missing/frame.png"));
    EXPECT_TRUE(logged("missing/frame.png"));
    ASSERT_TRUE(savePicture(m_oFolder / "frame.png"));
    // Saved and read again, the picture has the same bytes as a fresh one, so nothing is lost on
    // the way through the file.
    EXPECT_EQ(Bitmap::decode(files().read("frame.png").value()).pixels, takePicture().pixels);
}
