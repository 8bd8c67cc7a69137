/*
 * Lays out the commands as a row of cards, and keeps for each its texts, its sign and its pose.
 * The functions that tell about a command all read the same table through getLook(). Each card
 * holds a scene of the men carrying it out and a button below; a tap hands the command to the
 * caller's callback.
 */
#include "replay/OrderCards.h"

#include "engine/actions/Actions.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "replay/OrderScene.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// Between two of them, as a share of the window.
constexpr float kGap = 0.015f;
// In the pixels of the widest screen, from a card's lower edge.
constexpr float kRim = 7;
constexpr float kButtonY = 51;
constexpr float kPictureHeight = 194;

// What belongs to one command. The rows of the table stand in the order of the enum's values,
// since getLook() takes the value as index.
struct CommandLook {
    Text order;
    Text missed;
    const char* sign;
    Fighter::Pose pose;
};

const CommandLook& getLook(Command command) {
    static constexpr CommandLook kLooks[] = {
        {Text::ShieldsUp, Text::ShieldsWouldHaveSaved, "SecondUIIcon/icon_fangyu.png", Fighter::kParries},
        {Text::SpearsOut, Text::SpearsWouldHaveSaved, "battle/front.png", Fighter::kStrikes},
        {Text::Forward, Text::ForwardWouldHaveSaved, "emblem/banner.png", Fighter::kRuns}};
    return kLooks[static_cast<size_t>(command)];
}

}  // namespace

Text tellCommand(Command command) {
    return getLook(command).order;
}

Text tellWhatWouldHaveSaved(Command command) {
    return getLook(command).missed;
}

const char* getSign(Command command) {
    return getLook(command).sign;
}

Fighter::Pose getPose(Command command) {
    return getLook(command).pose;
}

bool OrderCards::init(const Options& options) {
    setContentSize(BMLayout::size());
    // Cards are made from value 0 on, so with two of them the last row, Forward, drops out.
    const int cards = options.canRun ? 3 : 2;
    // A card and one gap. With three it is 0.985 / 3 = 0.328, a card is 0.313 wide, and the first
    // one's centre lies at 0.172. That leaves a whole gap at both edges of the window too.
    const float step = (1 - kGap) / static_cast<float>(cards);
    for (int i = 0; i < cards; ++i)
        addCard(options, static_cast<Command>(i), kGap / 2 + (static_cast<float>(i) + 0.5f) * step, step - kGap);
    return true;
}

void OrderCards::addCard(const Options& options, Command command, float x, float width) {
    const Size size{width * getWidth(), BMLayout::toUnits(kHeight)};
    // Tile and button share it, so a tap on the picture counts as well. It keeps its own copy of
    // the callback for later taps.
    const MenuItem::Call act{this, [given = options.given, command] { given(command); }};
    MenuItem* tile =
        uiAddButton(this, makeButton({.normal = NineSlice::create("SpecialUI/tile.png", size)}, act), 0, 0);
    // Held by the middle of its lower edge, so kY is where the card begins.
    tile->setAnchor({0.5f, 0});
    tile->setPosition(at(x, kY));
    const float rim = BMLayout::toUnits(kRim);
    const Size room{size.width - 2 * rim, BMLayout::toUnits(kPictureHeight)};
    tile->add(OrderScene::create(options.looks, getPose(command), options.ground, room),
              {.at = tile->at(0.5f, 1) - Point{0, rim}, .anchor = {0.5f, 1}});
    // Their letters stay large on a narrow one.
    const ButtonSize shape = options.canRun ? ButtonSize::LL : ButtonSize::LLL;
    MenuItem* button = uiAddButton(tile, TranslateUI(tellCommand(command)), 0.5f,
                                   BMLayout::toUnits(kButtonY) / size.height, act, shape, ButtonRank::Main);
    // The button fills 94 percent of the card's width whatever its own shape. At the height of its
    // pulse it reaches 0.94 * 1.04 = 0.98, still within the card.
    const float scale = 0.94f * size.width / button->getWidth();
    button->setScale(scale);
    button->run(forever(sequence(scaleTo(0.4f, 1.04f * scale), scaleTo(0.4f, scale))));
}
