#include <algorithm>
#include <filesystem>
#include <random>

#include "engine/render/Pictures.h"

#include <SDL_image.h>
#include <zlib.h>

#include "engine/controls/ControlButton.h"
#include "engine/controls/Menu.h"
#include "engine/controls/Slider.h"
#include "engine/visuals/NineSlice.h"
#include "engine/visuals/ProgressBar.h"
#include "tests/engine/PictureTest.h"

namespace {

using PicturesTest = PictureTest;

/// The picture rg/bw, 20 pixels each way, packed a quarter turn clockwise at (4, 0) and trimmed by 4 pixels on the left
/// and 10 at the top.
constexpr const char* kFrameList = R"(<?xml version="1.0" encoding="UTF-8"?>
<plist version="1.0"><dict>
  <key>frames</key><dict>
    <key>trimmed.png</key><dict>
      <key>frame</key><string>{{4,0},{20,20}}</string>
      <key>offset</key><string>{2,-5}</string>
      <key>rotated</key><true/>
      <key>sourceColorRect</key><string>{{4,10},{20,20}}</string>
      <key>sourceSize</key><string>{24,30}</string>
    </dict>
    <key>outside.png</key><dict><key>frame</key><string>{{20,0},{20,20}}</string></dict>
    <key>broken.png</key><dict><key>frame</key><string>{{a,b}}</string></dict>
  </dict>
  <key>metadata</key><dict><key>textureFileName</key><string>other.png</string></dict>
</dict></plist>)";

// The same picture and place as in kFrameList, with the size in a key of its own and spaces after
// the commas. The offset follows from the margins: the centre of the trimmed part lies at 4 + 10 =
// 14 of 24 across, 2 to the right of the middle, and at 10 + 10 = 20 of 30 down, 5 below it.
constexpr const char* kTextureRectList = R"(<plist><dict>
  <key>frames</key><dict>
    <key>folder/trimmed.png</key><dict>
      <key>spriteOffset</key><string>{2, -5}</string>
      <key>spriteSize</key><string>{20, 20}</string>
      <key>spriteSourceSize</key><string>{24, 30}</string>
      <key>textureRect</key><string>{{4, 0}, {20, 20}}</string>
      <key>textureRotated</key><true/>
    </dict>
  </dict>
</dict></plist>)";

std::string bigEndian(uint32_t number) {
    std::string bytes;
    for (int shift = 24; shift >= 0; shift -= 8) bytes += static_cast<char>(number >> shift);
    return bytes;
}

/// A black square, one bit for each pixel, packed into as few bytes as can be.
std::string blackPng(uint32_t side) {
    // A row is one filter byte and then 8 pixels to a byte: for a side of 20 that makes 20 / 8 + 2
    // = 4 bytes, 3 of them for the 20 bits. Zero stands for no filter as well as for black.
    const std::string rows(static_cast<size_t>(side) * (side / 8 + 2), '\0');
    std::string packed(compressBound(rows.size()), '\0');
    uLongf length = packed.size();
    compress(reinterpret_cast<Bytef*>(packed.data()), &length, reinterpret_cast<const Bytef*>(rows.data()),
             rows.size());
    packed.resize(length);
    std::string file = "\x89PNG\r\n\x1a\n";
    // Each chunk is put together as its four letters and its data. After width and height come 1
    // bit for each pixel, grey, and three zeros; these five bytes need their length given, as the
    // literal would otherwise end at its first zero.
    for (const std::string& chunk : {"IHDR" + bigEndian(side) + bigEndian(side) + std::string("\1\0\0\0\0", 5),
                                     "IDAT" + packed, std::string("IEND")}) {
        const auto* bytes = reinterpret_cast<const Bytef*>(chunk.data());
        const auto sum = crc32(0, bytes, static_cast<uInt>(chunk.size()));
        // The length in front counts the data alone, hence 4 less, while the checksum covers the
        // letters too. IEND has no data and gets the length 0.
        file += bigEndian(static_cast<uint32_t>(chunk.size() - 4)) + chunk + bigEndian(static_cast<uint32_t>(sum));
    }
    return file;
}

/// A small picture that may claim another size.
std::string jpeg(const std::string& path, int claimed) {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 20, 20, 24, SDL_PIXELFORMAT_RGB24);
    IMG_SaveJPG(surface, path.c_str(), 90);
    SDL_FreeSurface(surface);
    std::string file = files().read(path).value();
    // The marker ff c0 opens the header of a baseline JPEG: 2 bytes of marker, 2 of length, 1 of
    // precision, then the height at 5 and the width at 7. Each takes the lower two bytes of the
    // number, so claimed must fit into 16 bits.
    const size_t frame = file.find("\xff\xc0");
    for (const size_t at : {frame + 5, frame + 7}) file.replace(at, 2, bigEndian(static_cast<uint32_t>(claimed)), 2, 2);
    return file;
}

// Gives 76 x 48 pixels for any name but nothing.png and counts how often it is asked, which tells
// a picture that was kept from one that was painted again.
class Painter : public StandInPainter {
public:
    Bitmap paint(std::string_view name) override {
        ++m_iPainted;
        return name == "nothing.png" ? Bitmap() : Bitmap(76, 48);
    }
    float getFineness(std::string_view name) const override { return name == "fine.png" ? 2 : 1; }
    bool hasFrame(std::string_view name) override { return name.starts_with("icon"); }
    std::vector<std::string> listFrames(std::string_view /*sheet*/) override { return {"icon7.png"}; }

    int m_iPainted = 0;
};

}  // namespace

TEST_F(PicturesTest, SheetsHoldTrimmedAndTurnedPictures) {
    // The picture's upper left corner is at the upper right of its place.
    Bitmap sheet(24, 20);
    const Bitmap turned = paint({"br", "wg"}, 10);
    for (int y = 0; y < 20; ++y) std::copy_n(turned.at(0, y), 80, sheet.at(4, y));
    ASSERT_TRUE(sheet.save(m_oFolder / "sheet.pvr.ccz"));
    write("frames.plist", kFrameList);
    write("rects.plist", kTextureRectList);
    ASSERT_TRUE(pictures().loadSheet("frames.plist", "sheet.pvr.ccz"));
    ASSERT_TRUE(pictures().loadSheet("rects.plist", "sheet.pvr.ccz"));
    EXPECT_TRUE(logged("outside.png"));
    EXPECT_TRUE(logged("broken.png"));

    for (const char* name : {"trimmed.png", "folder/trimmed.png"}) {
        const auto frame = pictures().frame(name);
        ASSERT_NE(frame, nullptr) << name;
        EXPECT_EQ(frame->getSize(), (Size{24, 30})) << name;
        EXPECT_EQ(frame->getTrimmedRect(), (Rect{4, 0, 20, 20})) << name;
        auto* sprite = scene()->add(Sprite::create(name), {.at = {0, 0}, .anchor = {0, 0}});
        EXPECT_EQ(look({4, 0, 20, 30}, 10), (Rows{"kk", "rg", "bw"})) << name;
        // Flipping turns over the whole 24 units, margin included, so the trimmed part moves from
        // 4..24 to 0..20.
        sprite->setFlipX(true);
        EXPECT_EQ(look({0, 0, 20, 30}, 10), (Rows{"kk", "gr", "wb"})) << name;
        // The rectangle counts from the top of the untrimmed picture: below the margin of 10, rows
        // 20 to 30 are the lower half, bw. It shows as wb because the sprite is still flipped.
        sprite->setTextureRect({4, 20, 20, 10});
        EXPECT_EQ(look({0, 0, 20, 20}, 10), (Rows{"kk", "wb"})) << name;
        sprite->removeFromParent();
    }
}

TEST_F(PicturesTest, SheetsCanBeLoadedAgainAndDropped) {
    ASSERT_TRUE(paint({"rr"}, 20).save(m_oFolder / "red.png"));
    ASSERT_TRUE(paint({"gg"}, 20).save(m_oFolder / "frames.png"));
    write("frames.plist", kFrameList);
    ASSERT_TRUE(pictures().loadSheet("frames.plist", "red.png"));
    const auto frame = pictures().frame("trimmed.png");
    EXPECT_EQ(frame->getTexture(), pictures().texture("red.png"));
    EXPECT_TRUE(pictures().loadSheet("frames.plist", "red.png"));
    EXPECT_EQ(pictures().frame("trimmed.png"), frame);

    ASSERT_TRUE(Bitmap(5, 5).save(m_oFolder / "trimmed.png"));
    EXPECT_EQ(pictures().find("trimmed.png"), frame) << "frames come before files";

    // Without a picture's name the sheet takes frames.png, called like the list itself, and not
    // the other.png of the metadata.
    EXPECT_TRUE(pictures().loadSheet("frames.plist"));
    EXPECT_EQ(pictures().frame("trimmed.png")->getTexture(), pictures().texture("frames.png"));
    pictures().dropSheet("frames.plist");
    EXPECT_EQ(pictures().frame("trimmed.png"), nullptr);
    // The name now leads to the file of 5 x 5 that the frame had covered, while the frame held
    // here lives on.
    EXPECT_EQ(pictures().find("trimmed.png")->getSize(), (Size{5, 5}));
    EXPECT_EQ(frame->getSize(), (Size{24, 30}));
}

TEST_F(PicturesTest, DroppedTexturesStayWithTheirSprites) {
    ASSERT_TRUE(paint({"r"}, 20).save(m_oFolder / "house.png"));
    auto* sprite = scene()->add(Sprite::create("house.png"), {.at = {10, 10}});
    EXPECT_EQ(Sprite::create("house.png")->getFrame()->getTexture(), sprite->getFrame()->getTexture());
    // Dropping makes only the cache forget the picture. The first sprite keeps its red texture,
    // and the next request reads the file anew.
    pictures().dropTexture("house.png");
    ASSERT_TRUE(paint({"g"}, 20).save(m_oFolder / "house.png"));
    scene()->add(Sprite::create("house.png"), {.at = {30, 10}});
    EXPECT_EQ(look({0, 0, 40, 20}, 20), Rows{"rg"});

    ASSERT_TRUE(paint({"b"}, 20).save(m_oFolder / "house.png"));
    // Textures the cache knows are changed in place, so the second sprite turns blue without being
    // touched. The dropped one stays red, though its file is blue as well.
    pictures().reloadAll();
    EXPECT_EQ(look({0, 0, 40, 20}, 20), Rows{"rb"});
}

TEST_F(PicturesTest, AFolderIsDroppedAsAWhole) {
    std::filesystem::create_directories(m_oFolder / "town");
    for (const char* name : {"town/house.png", "town/well.png", "townsman.png"})
        ASSERT_TRUE(Bitmap(4, 4).save(m_oFolder / name));
    // The references keep the old textures alive, so a new one can't get the address of an old one
    // and the comparison below is certain.
    const Ref<Texture> house = pictures().texture("town/house.png");
    const Ref<Texture> townsman = pictures().texture("townsman.png");
    pictures().readAhead("town/well.png");
    // The slash matters, as townsman.png begins with town too. A picture that was being read ahead
    // when its folder went must still come when asked for.
    pictures().dropFolder("town/");
    EXPECT_NE(pictures().texture("town/house.png"), house);
    EXPECT_EQ(pictures().texture("townsman.png"), townsman);
    EXPECT_NE(pictures().texture("town/well.png"), nullptr);
}

TEST_F(PicturesTest, TransparentMarginsOfFilesAreLeftOutUnseen) {
    const Bitmap bitmap = paint({"....", ".rg.", "..b.", "...."}, 5);
    ASSERT_TRUE(bitmap.save(m_oFolder / "house.png"));
    ASSERT_TRUE(Bitmap(20, 20).save(m_oFolder / "air.png"));
    const auto trimmed = pictures().texture("house.png");
    // The colours fill pixels 5 to 15 each way, and one clear pixel is kept on each side of them,
    // which gives 4 to 16.
    EXPECT_EQ(trimmed->getVisible(), (Rect{4, 4, 12, 12}));
    struct Case {
        const char* what;
        std::function<void(Sprite&)> change;
    };
    // Each case puts the margin where its lack might show. The part of 12 x 13 ends within the
    // visible pixels, the one of 20 x 3 lies wholly in the margin, and without blending clear
    // pixels replace the white behind them.
    const Case cases[] = {
        {"plain", [](Sprite&) {}},
        {"between two pixels",
         [](Sprite& sprite) {
             sprite.setPosition({30.3f, 20.7f});
         }},
        {"flipped and large", [](Sprite& sprite) { sprite.setFlipX(true), sprite.setScale(1.7f); }},
        {"turned and small", [](Sprite& sprite) { sprite.setRotation(30), sprite.setScale(0.6f, -0.8f); }},
        {"a part",
         [](Sprite& sprite) {
             sprite.setTextureRect({0, 0, 12, 13});
         }},
        {"a part of the margin",
         [](Sprite& sprite) {
             sprite.setTextureRect({0, 0, 20, 3});
         }},
        {"punched out", [](Sprite& sprite) { sprite.setBlend(Blend::None); }},
    };
    scene()->add(Sprite::create(texture({"w"}, 40)), {.at = {30, 20}});
    scene()->add(Sprite::create("air.png"), {.at = {30, 20}});
    for (const Case& test : cases) {
        const auto show = [&test, this](const Ref<Texture>& texture) {
            auto* sprite = scene()->add(Sprite::create(texture), {.at = {30, 20}});
            test.change(*sprite);
            const Bitmap picture = takePicture();
            sprite->removeFromParent();
            return picture;
        };
        const Bitmap expected = show(Texture::create(bitmap, 1));
        const Bitmap shown = show(trimmed);
        int widest = 0;
        for (size_t i = 0; i < shown.pixels.size(); ++i) {
            widest = std::max(widest, std::abs(shown.pixels[i] - expected.pixels[i]));
        }
        EXPECT_LE(widest, 1) << test.what;
    }
}

TEST_F(PicturesTest, PixelsOfFilesAreDividedByTheContentScaleFactor) {
    ASSERT_TRUE(Bitmap(120, 60).save(m_oFolder / "panel.png"));
    stage().setContentScaleFactor(1.2f);
    // That is 100 x 50, written as the same division because 1.2f isn't exactly 1.2. Loading again
    // must not divide a second time.
    EXPECT_EQ(Sprite::create("panel.png")->getContentSize(), (Size{120 / 1.2f, 60 / 1.2f}));
    pictures().reloadAll();
    EXPECT_EQ(Sprite::create("panel.png")->getContentSize(), (Size{120 / 1.2f, 60 / 1.2f}));
    // What is made at run time measures what it was made for, in whatever detail it was painted.
    EXPECT_EQ(Sprite::create(Texture::create(Bitmap(77, 31), Size{25.5f, 10.3f}))->getContentSize(),
              (Size{25.5f, 10.3f}));
}

TEST_F(PicturesTest, StandInsHaveASizeOfTheirOwn) {
    Painter painter;
    pictures().setStandIn(&painter);
    EXPECT_EQ(Sprite::create("SecondUIBG/panel.pvr.ccz")->getContentSize(), (Size{76, 48}));
    stage().setContentScaleFactor(2);
    EXPECT_EQ(Sprite::create("SecondUIBG/title.png")->getContentSize(), (Size{38, 24}));
    stage().setContentScaleFactor(1);
    EXPECT_EQ(Sprite::create("fine.png")->getContentSize(), (Size{38, 24}));
    // The three sprites so far took one painting each, so the sheet, for which no list was
    // written, may add just one.
    EXPECT_TRUE(pictures().loadSheet("sheet.plist", "nothing.png"));
    EXPECT_EQ(painter.m_iPainted, 4) << "with the frame that the sheet would have";
    EXPECT_EQ(pictures().frame("icon_1.png")->getSize(), (Size{76, 48}));
    EXPECT_EQ(pictures().frame("battle.png"), nullptr);
    EXPECT_EQ(Sprite::create("nothing.png"), nullptr);

    painter.m_iPainted = 0;
    for (int i = 0; i < 2; ++i) {
        pictures().readAhead("ahead.png");
        EXPECT_EQ(Sprite::create("ahead.png")->getContentSize(), (Size{76, 48}));
    }
    pictures().readAhead("nobody asks.png");
    // The painter lives on this test's stack, so pictures() has to let go of it before the end.
    // Two paintings are due in all, though ahead.png was announced twice and asked for twice.
    pictures().setStandIn(nullptr);
    EXPECT_EQ(painter.m_iPainted, 2);

    EXPECT_EQ(Sprite::create("missing.png"), nullptr);
    EXPECT_TRUE(logged("missing.png"));
    EXPECT_FALSE(pictures().loadSheet("missing.plist", "missing.png"));
}

TEST_F(PicturesTest, MissingPicturesAreLoggedAndLeftOut) {
    ASSERT_TRUE(Bitmap(8, 8).save(m_oFolder / "whole.png"));
    const auto whole = pictures().find("whole.png");
    auto* sprite = scene()->add(Sprite::create(whole));
    auto* bar = scene()->add(ProgressBar::create(whole));
    auto* menu = scene()->add(Menu::create());
    struct Case {
        const char* name;
        std::function<bool(const std::string&)> isLeftOut;
    };
    const Case cases[] = {
        {"frame", [](const std::string& name) { return pictures().frame(name) == nullptr; }},
        {"sheet", [](const std::string& name) { return !pictures().loadSheet(name, "whole.png"); }},
        {"sprite", [](const std::string& name) { return Sprite::create(name) == nullptr; }},
        {"nine-slice", [](const std::string& name) { return NineSlice::create(name) == nullptr; }},
        {"bar", [](const std::string& name) { return ProgressBar::create(name) == nullptr; }},
        {"sprite's next picture",
         [&](const std::string& name) {
             sprite->setFrame(pictures().find(name));
             return sprite->getFrame() == whole;
         }},
        {"bar's next picture",
         [&](const std::string& name) {
             bar->setFrame(pictures().find(name));
             return bar->getFrame() == whole;
         }},
        {"menu item",
         [&](const std::string& name) {
             return menu->add(MenuItem::create({.normal = name}))->getNormal() == nullptr;
         }},
        {"button",
         [&](const std::string& name) {
             return scene()->add(ControlButton::create({.background = name}))->getContentSize() == Size{};
         }},
        {"slider",
         [&](const std::string& name) {
             const SliderOptions options{.background = name, .progress = name, .thumb = name};
             return scene()->add(Slider::create(options))->getContentSize() == Size{};
         }},
    };
    for (const auto& [what, isLeftOut] : cases) {
        const std::string name = "missing/" + std::string(what);
        EXPECT_TRUE(isLeftOut(name)) << what;
        EXPECT_TRUE(logged(name)) << what;
    }
    takePicture();
}

TEST_F(PicturesTest, BrokenFilesAreLoggedAndLeftOut) {
    write("cut.png", "\x89PNG\r\n\x1a\n");
    write("empty.png", "");
    write("cut.plist", "<plist><dict><key>frames</key><dict><key>a.png");
    ASSERT_TRUE(Bitmap(8, 8).save(m_oFolder / "whole.png"));
    auto* sprite = scene()->add(Sprite::create("whole.png"));
    for (const char* name : {"cut.png", "empty.png"}) {
        EXPECT_FALSE(sprite->setPicture(name)) << name;
        EXPECT_TRUE(logged(name)) << name;
    }
    EXPECT_EQ(sprite->getContentSize(), (Size{8, 8}));
    EXPECT_FALSE(pictures().loadSheet("cut.plist", "whole.png"));
    EXPECT_TRUE(logged("cut.plist"));
}

TEST_F(PicturesTest, RefusesFilesThatUnpackToFarMoreThanAScreen) {
    // The small ones prove that files built this way can be read, so the large ones fail by their
    // size alone. 5000 x 5000 makes the 25000000 in the log; the JPEG holds 20 x 20 pixels and
    // merely claims more.
    EXPECT_EQ(Bitmap::decode(blackPng(20)).width, 20);
    EXPECT_EQ(Bitmap::decode(jpeg(m_oFolder / "a.jpg", 20)).height, 20);
    EXPECT_TRUE(Bitmap::decode(blackPng(5000)).isEmpty());
    EXPECT_TRUE(Bitmap::decode(jpeg(m_oFolder / "b.jpg", 5000)).isEmpty());
    EXPECT_TRUE(logged("25000000 pixels"));
}

TEST(BitmapTest, PixelsComeOutTheSameHoweverManyAreTakenAtATime) {
    for (const auto& [width, height] : {std::pair{1, 1}, {3, 5}, {66, 17}, {149, 40}}) {
        Bitmap picture(width, height);
        // Clear, opaque and in between, side by side, but for a clear margin.
        std::minstd_rand random;
        for (int y = height / 3; y < height; ++y) {
            for (int x = width / 4; x < width; ++x) {
                for (int part = 0; part < 4; ++part) picture.at(x, y)[part] = static_cast<uint8_t>(random());
                // Columns 0 to 39 and 80 to 119 are opaque, the others have random alpha. The
                // clear margin ends at width / 4, which is 37 at most, so the first column after
                // it is opaque and findVisible must stop right there.
                if (x / 40 % 2 == 0) picture.at(x, y)[3] = 255;
            }
        }
        const Rect visible = picture.findVisible();
        EXPECT_EQ(visible.origin(), Point(static_cast<float>(width / 4), static_cast<float>(height / 3)));
        Bitmap multiplied = picture;
        multiplied.multiply();
        const Bitmap half = multiplied.halved();
        for (int y = 0; y < height; ++y) {
            for (int x = 0; x < width; ++x) {
                for (int part = 0; part < 3; ++part) {
                    const int product = picture.at(x, y)[part] * picture.at(x, y)[3];
                    // This rounds product / 255 to the nearest whole number: 100 at alpha 128
                    // gives 12800, and (25600 + 255) / 510 is 50, for 50.2. At alpha 255 a colour
                    // stays as it is.
                    ASSERT_EQ(multiplied.at(x, y)[part], (2 * product + 255) / 510) << x << ", " << y;
                }
            }
        }
        for (int y = 0; y < half.height; ++y) {
            for (int x = 0; x < half.width; ++x) {
                const auto get = [&, column = 2 * x, row = 2 * y](int right, int down) {
                    // In an odd width the last column has no neighbour and counts twice: the pair
                    // that starts at 148 of 149 columns would need column 149, which min turns
                    // back into 148. Only the first byte of a pixel is compared.
                    return *multiplied.at(std::min(column + right, width - 1), std::min(row + down, height - 1));
                };
                ASSERT_EQ(*half.at(x, y), (get(0, 0) + get(1, 0) + get(0, 1) + get(1, 1) + 2) / 4) << x << ", " << y;
            }
        }
    }
}
