#include "replay/OrderCards.h"

#include "engine/actions/Actions.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "replay/OrderScene.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// On both sides of the middle.
constexpr float kAside = 0.245f;
constexpr float kWidth = 0.47f;
// In the pixels of the widest screen, from a card's lower edge.
constexpr float kRim = 7;
constexpr float kButtonY = 51;
constexpr float kPictureHeight = 194;

struct CommandLook {
    Text order;
    const char* sign;
    Fighter::Pose pose;
};

const CommandLook& getLook(Command command) {
    static constexpr CommandLook kLooks[] = {{Text::ShieldsUp, "SecondUIIcon/icon_fangyu.png", Fighter::kParries},
                                             {Text::SpearsOut, "battle/front.png", Fighter::kStrikes}};
    return kLooks[static_cast<size_t>(command)];
}

}  // namespace

Text tellCommand(Command command) {
    return getLook(command).order;
}

const char* getSign(Command command) {
    return getLook(command).sign;
}

Fighter::Pose getPose(Command command) {
    return getLook(command).pose;
}

bool OrderCards::init(const Options& options) {
    setContentSize(BMLayout::size());
    addCard(options, Command::Shields, 0.5f - kAside);
    addCard(options, Command::Spears, 0.5f + kAside);
    return true;
}

void OrderCards::addCard(const Options& options, Command command, float x) {
    const Size size{kWidth * getWidth(), BMLayout::toUnits(kHeight)};
    const MenuItem::Call act{this, [given = options.given, command] { given(command); }};
    MenuItem* tile =
        uiAddButton(this, makeButton({.normal = NineSlice::create("SpecialUI/tile.png", size)}, act), 0, 0);
    tile->setAnchor({0.5f, 0});
    tile->setPosition(at(x, kY));
    const float rim = BMLayout::toUnits(kRim);
    const Size room{size.width - 2 * rim, BMLayout::toUnits(kPictureHeight)};
    tile->add(OrderScene::create(options.looks, getPose(command), options.ground, room),
              {.at = tile->at(0.5f, 1) - Point{0, rim}, .anchor = {0.5f, 1}});
    MenuItem* button = uiAddButton(tile, TranslateUI(tellCommand(command)), 0.5f,
                                   BMLayout::toUnits(kButtonY) / size.height, act, ButtonSize::LLL, ButtonRank::Main);
    const float scale = 0.94f * size.width / button->getWidth();
    button->setScale(scale);
    button->run(forever(sequence(scaleTo(0.4f, 1.04f * scale), scaleTo(0.4f, scale))));
}
