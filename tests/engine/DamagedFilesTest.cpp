/*
 * Feeds six kinds of loader with files that were cut, had bits flipped or got odd numbers, and
 * passes when the program survives. A table pairs a file name with good bytes and a function that
 * loads that name into the scene. The test loads a name once before writing anything under it,
 * then a hundred times writes a freshly damaged copy, loads it, steps the stage, draws and empties
 * the scene. No expectation looks at what a loader returns, since a refusal is as good an outcome
 * as a picture.
 */
#include <random>

#include "engine/render/Sprite.h"
#include "engine/views/LayoutFile.h"
#include "engine/visuals/Particles.h"
#include "engine/visuals/SkeletalFiles.h"
#include "engine/visuals/TileMap.h"
#include "tests/Places.h"
#include "tests/engine/PictureTest.h"

namespace {

/// Files as a bad disk, a broken download or a careless hand leaves them: cut off, with some bits turned over, or with
/// numbers that make no sense.
class DamagedFilesTest : public PictureTest {
protected:
    static constexpr int kTries = 100;

    // Works on its own copy, so the good bytes in the table serve all rounds. The three kinds of
    // damage are drawn independently: one or several may strike, or none, and then the file comes
    // back whole.
    std::string damage(std::string bytes) {
        // Both ends are included, which is why an index has to be drawn with size() - 1.
        const auto upTo = [this](size_t most) { return std::uniform_int_distribution<size_t>(0, most)(m_oRandom); };
        if (upTo(3) == 0) bytes.resize(upTo(bytes.size()));
        // The cut may have left nothing, and size() - 1 would then wrap around to a huge index.
        for (size_t flips = upTo(4); flips > 0 && !bytes.empty(); --flips) {
            char& byte = bytes[upTo(bytes.size() - 1)];
            byte = static_cast<char>(byte ^ (1 << upTo(7)));
        }
        // The search may start at the very end, where no digit is found and the number stays as it
        // was. Only one digit is exchanged: with "1e30", a width of '10' turns into '1e300'.
        const size_t digit = bytes.find_first_of("0123456789", upTo(bytes.size()));
        static constexpr const char* kNumbers[] = {"-7", "0", "1e30", "-1e30", "nan", "99999999999"};
        if (upTo(1) == 0 && digit != bytes.npos) bytes.replace(digit, 1, kNumbers[upTo(std::size(kNumbers) - 1)]);
        return bytes;
    }

    // Starts from the default seed, so a failing round comes up again in the next run.
    std::minstd_rand m_oRandom;
};

}  // namespace

TEST_F(DamagedFilesTest, NeverStopTheProgram) {
    ASSERT_TRUE(paint({"rg", "bw"}, 10).save(m_oFolder / "whole.png"));
    const auto read = [](const std::string& path) { return files().read(path).value(); };
    const auto add = [this](const Ref<Node>& node) {
        // A loader may refuse a damaged file and give null.
        if (node != nullptr) scene()->add(node);
    };
    const struct {
        const char* name;
        std::string bytes;
        std::function<void(const std::string&)> load;
    } readers[] = {
        {"picture.png", read(m_oFolder / "whole.png"),
         [&](const std::string& name) {
             pictures().dropTexture(name);
             add(Sprite::create(name));
         }},
        {"sheet.plist",
         "<plist><dict><key>frames</key><dict><key>a</key><dict><key>frame</key><string>{{2,3},{10,12}}</string>"
         "<key>offset</key><string>{2,-5}</string><key>rotated</key><true/><key>sourceSize</key>"
         "<string>{24,30}</string></dict></dict></dict></plist>",
         [&](const std::string& name) {
             pictures().dropSheet(name);
             if (pictures().loadSheet(name, "whole.png")) add(Sprite::create("a"));
         }},
        {"layout.json", read(sourceFile("engine/views/sample.json")),
         [&](const std::string& name) { add(loadLayout(name)); }},
        {"land.tmx",
         "<map width='3' height='2' tilewidth='10' tileheight='10'><tileset firstgid='1' tilewidth='10' "
         "tileheight='10' spacing='1' margin='2'><image source='whole.png'/></tileset><layer><data encoding='base64' "
         "compression='zlib'>eNpjZGBgYAJiZiBmYYAARiAGAAC8AAw=</data></layer></map>",
         [&](const std::string& name) { add(TileMap::create(name)); }},
        {"spring.plist",
         "<plist><dict><key>textureFileName</key><string>whole.png</string><key>maxParticles</key><real>60</real>"
         "<key>duration</key><real>-1</real><key>particleLifespan</key><real>1.2</real><key>angleVariance</key>"
         "<real>25</real><key>speed</key><real>110</real><key>startParticleSize</key><real>22</real>"
         "<key>startColorAlpha</key><real>1</real></dict></plist>",
         [&](const std::string& name) { add(Particles::create(name)); }},
        {"title.json", R"({"frames": ["whole.png", "whole.png"]})",
         [&](const std::string& name) {
             skeletalFiles().add(name);
             skeletalFiles().remove(name);
         }},
    };
    for (const auto& reader : readers) {
        // Nothing has been written under this name here yet, so the loader also meets a name
        // without its file.
        reader.load(reader.name);
        for (int i = 0; i < kTries; ++i) {
            write(reader.name, damage(reader.bytes));
            // What the name meant before counts no more.
            files().setPackageRoot(m_oFolder.path());
            reader.load(reader.name);
            stage().step(0.1f);
            takePicture();
            scene()->removeAll();
        }
    }
}
