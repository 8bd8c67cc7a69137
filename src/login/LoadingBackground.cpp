/*
 * Supplies the scenes before the game with their painted picture, title, looping animations and
 * version line. Each function adds its nodes to the screen or background it is given, while a
 * LogoTitle held as a member ties the logo's skeletal file to the life of its scene.
 */
#include "login/LoadingBackground.h"

#include <string>
#include <vector>

#include "base/Format.h"
#include "base/GameConfigs.h"
#include "base/NumberText.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/text/Label.h"
#include "engine/visuals/Animation.h"
#include "engine/visuals/SkeletalFiles.h"
#include "localdb/TextConfig.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/WholePicture.h"

namespace {

constexpr const char* kLogoTitle = "Loading/gameAnimLogoTitle/gameAnimLogoTitle.ExportJson";
constexpr int kLoopPictures = 12;
constexpr float kLoopSeconds = 0.1f;
constexpr int kVersionText = 8;

}  // namespace

// The area is asked once and the result remembered, so the destructor removes the file exactly
// when this constructor has added it.
LogoTitle::LogoTitle() : m_bLoaded(GameConfigs::shareConfigs().getToArea() == 0) {
    if (m_bLoaded) skeletalFiles().add(kLogoTitle);
}

LogoTitle::~LogoTitle() {
    if (m_bLoaded) skeletalFiles().remove(kLogoTitle);
}

Sprite* addTitlePicture(Node& screen) {
    return uiAddWholePicture(screen, "thornvale/bg.png");
}

Sprite* addLoadingBackground(Node& screen) {
    pictures().loadSheet("Loading/res_load_bg.plist", getBackgroundFile("Loading/res_load_bg"));
    Sprite* background = addTitlePicture(screen);
    screen.add(Sprite::create("Loading/title.png"), {.at = screen.at(0.5f, 0.915f)});
    return background;
}

void addLoop(Node& background, std::string_view sheet, const Place& place) {
    const std::string name(sheet);
    pictures().loadSheet("Loading/" + name + ".plist", "Loading/" + name + ".pvr.ccz");
    std::vector<std::string> frames;
    frames.reserve(kLoopPictures);
    // The numbers have two digits and start at zero: a sheet "x" needs "x00.png" to "x11.png". At
    // 0.1 seconds each, one round takes 1.2 seconds.
    for (int i = 0; i < kLoopPictures; ++i) frames.push_back(name + formatStr("%02d.png", i));
    const Ref<Animation> animation = Animation::create(frames, kLoopSeconds);
    // Without an animation there is no first frame to make the sprite from, so the background
    // stays as it is.
    if (animation == nullptr) return;
    Sprite* sprite = background.add(Sprite::create(animation->getFrames().front()), place);
    sprite->run(forever(animate(animation)));
}

void addVersionLabel(Node& screen) {
    const Size size = BMLayout::size();
    // The configured text is itself the format, and the game's version is put into it.
    const std::string text =
        formatStr(TextConfig::getText(TextFile::PubText, kVersionText), GameConfigs::shareConfigs().getGameVersion());
    screen.add(Label::create(text, {.font = "Helvetica-Bold", .size = 24}),
               {.at = {size.width * 0.15f, size.height * 0.04f}});
}
