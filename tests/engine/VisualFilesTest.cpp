/*
 * Loads maps, frame animations, skeletal animations and particles from small files and checks what
 * they look like on screen. SetUp() paints the pictures, a test writes the file that uses them,
 * then look() draws the scene and seen() reads single pixels, counted from the lower left. After a
 * change to the scene, look() has to come before the next seen().
 */
#include "engine/visuals/AnimationCache.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/Particles.h"
#include "engine/visuals/SkeletalFiles.h"
#include "engine/visuals/SkeletalSprite.h"
#include "engine/visuals/TileMap.h"
#include "tests/engine/VisualTest.h"

namespace {

/// With some packaged pictures.
class VisualFilesTest : public VisualTest {
protected:
    void SetUp() override {
        VisualTest::SetUp();
        // Four squares of 10 pixels, numbered from the upper left: 1 red, 2 green, 3 blue, 4
        // white.
        paint({"rg", "bw"}, 10).save(m_oFolder / "tiles.png");
        paint({"r"}).save(m_oFolder / "red.png");
        paint({"g"}).save(m_oFolder / "green.png");
    }

    /// A map of three by two tiles with one layer.
    void writeMap(const std::string& data) {
        // The data goes in as it stands, so tests can pass other packings or broken ones. The
        // image is looked for from the map's own folder.
        write("maps/land.tmx",
              "<map width='3' height='2' tilewidth='10' tileheight='10'>"
              "<tileset firstgid='1' tilewidth='10' tileheight='10'><image source='../tiles.png'/></tileset>"
              "<layer name='bg' width='3' height='2'>" +
                  data + "</layer></map>");
    }
};

}  // namespace

TEST_F(VisualFilesTest, MapsShowTheirTilesHoweverTheyArePacked) {
    // red green blue / white nothing red
    const char* packed[] = {
        "<data encoding='csv'>1,2,3,\n4,0,1</data>",
        "<data><tile gid='1'/><tile gid='2'/><tile gid='3'/><tile gid='4'/><tile gid='0'/><tile gid='1'/></data>",
        "<data encoding='base64'>AQAAAAIAAAADAAAABAAAAAAAAAABAAAA</data>",
        "<data encoding='base64' compression='zlib'>\n eNpjZGBgYAJiZiBmYYAARiAGAAC8AAw=\n</data>",
        "<data encoding='base64' compression='gzip'>H4sIAAAAAAACA2NkYGBgAmJmIGZhgABGIAYAYzFYehgAAAA=</data>",
    };
    for (const char* data : packed) {
        writeMap(data);
        scene()->removeAll();
        // Moved by 5, the map covers x 5 to 35 and y 5 to 25. Its upper row has its middle at y 20
        // and the lower at 10; x 37 lies beyond it.
        auto* map = scene()->add(TileMap::create("maps/land.tmx"), {.at = {5, 5}});
        ASSERT_NE(map, nullptr);
        EXPECT_EQ(map->getContentSize(), (Size{30, 20}));
        look();
        EXPECT_EQ(seen(10, 20), kRed) << data;
        EXPECT_EQ(seen(20, 20), kGreen);
        EXPECT_EQ(seen(30, 20), kBlue);
        EXPECT_EQ(seen(10, 10), kWhite);
        EXPECT_EQ(seen(20, 10), kBlack);
        EXPECT_EQ(seen(30, 10), kRed);
        EXPECT_EQ(seen(37, 10), kBlack);
    }
    stage().setContentScaleFactor(2);
    EXPECT_EQ(TileMap::create("maps/land.tmx")->getContentSize(), (Size{15, 10}));
}

TEST_F(VisualFilesTest, AMapTakesItsTilesFromAnotherFile) {
    writeMap("<data encoding='csv'>1,2,3,4,0,1</data>");
    auto* map = scene()->add(TileMap::create("maps/land.tmx"));
    writeMap("<data encoding='csv'>4,2,1,1,0,3</data>");
    EXPECT_TRUE(map->read("maps/land.tmx"));
    // A read that fails must leave the tiles of the last good one. The second data differs from
    // the first at all three places looked at below.
    EXPECT_FALSE(map->read("maps/missing.tmx"));
    look();
    EXPECT_EQ(seen(5, 15), kWhite);
    EXPECT_EQ(seen(25, 15), kRed);
    EXPECT_EQ(seen(25, 5), kBlue);
}

TEST_F(VisualFilesTest, AMapTellsWhatItsTilesAre) {
    // Tile ids in a tileset count from 0 and the map's numbers from firstgid, so id 2 is number 3,
    // the ruin. 2147483651 is 2147483648 + 3, the same tile with its highest bit set to mirror it.
    write("map.tmx",
          "<map width='2' height='2' tilewidth='10' tileheight='10'>"
          "<tileset firstgid='1' tilewidth='10' tileheight='10'><image source='tiles.png'/>"
          "<tile id='2' type='ruin'/></tileset>"
          "<layer><data encoding='csv'>3,3,1,2147483651</data></layer><layer><data "
          "encoding='csv'>0,1,0,0</data></layer></map>");
    const Ref<TileMap> map = TileMap::create("map.tmx");
    EXPECT_EQ(map->getTypeAt({5, 15}), "ruin");
    EXPECT_EQ(map->getTypeAt({15, 15}), "") << "something else lies on it";
    EXPECT_EQ(map->getTypeAt({5, 5}), "");
    EXPECT_EQ(map->getTypeAt({15, 5}), "ruin") << "however it is turned";
    // The map is 20 wide, so x 20 is already outside.
    for (const Point outside : {Point{25, 5}, Point{-1, 15}, Point{20, 0}})
        EXPECT_EQ(map->getTypeAt(outside), "") << outside.x;
}

TEST_F(VisualFilesTest, TilesCanBeTurnedAndMirrored) {
    struct Case {
        const char* tile;
        Color upperLeft;
        Color upperRight;
        Color lowerLeft;
    };
    // The three highest bits turn tile 1, here the whole picture: 2147483648 swaps left and right,
    // 1073741824 swaps top and bottom, and 536870912 swaps rows and columns. The last case sets
    // two: rows and columns change places first, giving red blue over green white, and then left
    // and right, giving blue red over white green.
    const Case cases[] = {
        {"1", kRed, kGreen, kBlue},         {"2147483649", kGreen, kRed, kWhite}, {"1073741825", kBlue, kWhite, kRed},
        {"536870913", kRed, kBlue, kGreen}, {"2684354561", kBlue, kRed, kWhite},
    };
    for (const Case& example : cases) {
        write("map.tmx", std::string("<map width='1' height='1' tilewidth='20' tileheight='20'>"
                                     "<tileset tilewidth='20' tileheight='20'><image source='tiles.png'/></tileset>"
                                     "<layer><data encoding='csv'>") +
                             example.tile + "</data></layer></map>");
        scene()->removeAll();
        scene()->add(TileMap::create("map.tmx"));
        look();
        EXPECT_EQ(seen(5, 15), example.upperLeft) << example.tile;
        EXPECT_EQ(seen(15, 15), example.upperRight) << example.tile;
        EXPECT_EQ(seen(5, 5), example.lowerLeft) << example.tile;
    }
}

TEST_F(VisualFilesTest, MapsTakeOtherNodesAndMoveWithThem) {
    writeMap("<data encoding='csv'>1,1,1,1,1,1</data>");
    auto* map = scene()->add(TileMap::create("maps/land.tmx"));
    map->add(ColorLayer::create({0, 255, 0, 255}, {10, 10}), {.at = {10, 0}});
    map->add(ColorLayer::create({0, 0, 255, 255}, {50, 10}), {.z = -1});
    map->setScale(2);
    // The green square starts at 10 in the map, so on the stage at -20 + 2 * 10 = 0, and is 20
    // wide.
    map->setPosition({-20, 0});
    look();
    EXPECT_EQ(seen(5, 5), kGreen);
    EXPECT_EQ(seen(25, 5), kRed) << "tiles hide what lies behind them";
    EXPECT_EQ(seen(35, 35), kRed);
    map->setPosition({-1000, 0});
    look();
    EXPECT_EQ(seen(5, 5), kBlack);
}

TEST_F(VisualFilesTest, BrokenMapsAreRefusedOrShownInPart) {
    EXPECT_EQ(TileMap::create("maps/missing.tmx"), nullptr);
    // Empty and cut-off text, and sizes that are zero, negative, not finite or far too large:
    // 99999999 squared is about ten to the sixteenth tiles.
    for (const char* text : {"", "<map", "<map width='0' height='2' tilewidth='10' tileheight='10'/>",
                             "<map width='-1' height='2' tilewidth='10' tileheight='10'/>",
                             "<map width='99999999' height='99999999' tilewidth='10' tileheight='10'/>",
                             "<map width='2' height='2' tilewidth='nan' tileheight='10'/>",
                             "<map width='2' height='2' tilewidth='10' tileheight='inf'/>"}) {
        write("maps/broken.tmx", text);
        EXPECT_EQ(TileMap::create("maps/broken.tmx"), nullptr) << text;
    }
    // Here the map is sound and its layer is not: no data, two numbers for six places, tiles
    // beyond the four there are, a number over 32 bits, or no proper base64. The map still comes
    // up. Pixel (1, 1) belongs to the fourth number, so one bad number at the start also keeps a
    // good 1 from being shown.
    for (const char* data : {"", "<data encoding='csv'>1,2</data>", "<data encoding='csv'>77,77,77,77,77,77</data>",
                             "<data encoding='csv'>99999999999,1,1,1,1,1</data>",
                             "<data encoding='base64' compression='zlib'>AAAA!!</data>"}) {
        writeMap(data);
        auto* map = scene()->add(TileMap::create("maps/land.tmx"));
        ASSERT_NE(map, nullptr) << data;
        look();
        EXPECT_EQ(seen(1, 1), kBlack) << data;
    }
}

TEST_F(VisualFilesTest, CachedAnimationsKeepTheirOwnSettings) {
    const std::vector<std::string> names{"red.png", "missing.png", "green.png"};
    const auto animation = Animation::create(names, 0.5f);
    ASSERT_NE(animation, nullptr);
    EXPECT_EQ(animation->getFrames().size(), 2u) << "a missing picture is left out";
    EXPECT_EQ(animation->getDuration(), 1);
    animations().add("burning", animation);
    // The animation is stored already, so the 7 must not show up there, and neither must the
    // changes made below to what find() gave.
    animation->setTimes(7);
    const auto copy = animations().find("burning");
    copy->setSecondsPerFrame(3);
    copy->setTimes(kForever);
    EXPECT_EQ(animations().find("burning")->getSecondsPerFrame(), 0.5f);
    EXPECT_EQ(animations().find("burning")->getTimes(), 1);
    EXPECT_EQ(animations().find("unknown"), nullptr);
    animations().remove("burning");
    EXPECT_EQ(animations().find("burning"), nullptr);
    EXPECT_EQ(Animation::create(std::vector<std::string>{"missing.png"}, 0.5f), nullptr);
}

TEST_F(VisualFilesTest, SkeletalAnimationsStayWhileOneRegistrationRemains) {
    write("logo/title.json", R"({"frames": ["../red.png", "../green.png"]})");
    skeletalFiles().add("logo/title.json");
    skeletalFiles().add("logo/title.json");
    skeletalFiles().remove("logo/title.json");
    auto* title = scene()->add(SkeletalSprite::create("title"), {.at = {20.5f, 20.5f}});
    ASSERT_NE(title, nullptr);
    // One registration was left, so this takes it away and the next call finds none. The title in
    // the scene plays on.
    skeletalFiles().remove("logo/title.json");
    skeletalFiles().remove("logo/title.json");
    EXPECT_EQ(SkeletalSprite::create("title"), nullptr);

    std::vector<Color> colors;
    for (int i = 0; i < 4; ++i) {
        look();
        colors.push_back(seen(20, 20));
        stage().step(0.1f);
    }
    EXPECT_EQ(colors, (std::vector<Color>{kRed, kGreen, kRed, kGreen})) << "it goes on for those who show it";
}

TEST_F(VisualFilesTest, ParticlesComeFlyAndFade) {
    write("burst.plist",
          "<plist><dict>"
          "<key>textureFileName</key><string>red.png</string>"
          "<key>maxParticles</key><real>10</real><key>duration</key><real>1</real>"
          "<key>particleLifespan</key><real>1</real><key>angle</key><real>90</real><key>speed</key><real>20</real>"
          "<key>startParticleSize</key><real>4</real><key>finishParticleSize</key><real>-1</real>"
          "<key>startColorRed</key><real>1</real><key>startColorAlpha</key><real>1</real>"
          "<key>finishColorRed</key><real>1</real><key>finishColorAlpha</key><real>1</real>"
          "</dict></plist>");
    auto* particles = scene()->add(Particles::create("burst.plist"), {.at = {20, 10}});
    ASSERT_NE(particles, nullptr);
    // Ten particles that live 1 second come at ten a second, so about nine exist now. At speed 20
    // the first has risen from 10 to nearly 29, which with a size of 4 covers y 27 but not 34.
    stage().pass(0.95f);
    EXPECT_NEAR(static_cast<double>(particles->getCount()), 9, 1);
    look();
    EXPECT_EQ(seen(20, 27), kRed) << "the first ones have flown up";
    EXPECT_EQ(seen(20, 34), kBlack);
    EXPECT_EQ(seen(20, 5), kBlack);
    // After 2.15 seconds in all, the second of emission and the second of life are both over.
    stage().pass(1.2f);
    EXPECT_EQ(particles->getCount(), 0u);
    EXPECT_EQ(Particles::create("missing.plist"), nullptr);
}
