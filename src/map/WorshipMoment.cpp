/*
 * Celebrates what worship at a wonder brings. showWorship finds the wonder by its node, puts the
 * gifts into words and hands them to showMoment along with a scene from createBlessing. That scene
 * holds the land's picture, the rays, the landmark, the heap of coins and the player's lord, and
 * its parts start after fixed delays, so the timing constants must fit together.
 */
#include "map/WorshipMoment.h"

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWonderDat.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/world/Wonders.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/maps/WildLook.h"
#include "uikit/moments/Moment.h"
#include "uikit/outcomes/VictoryParts.h"
#include "uikit/outcomes/Windfall.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/people/LordParts.h"

namespace {

// Shares of the window.
constexpr float kWonderFoot = 0.44f;
// With its foot at 0.44 the landmark's top is at 0.9 of the window's height, and near 0.94 at the
// peak of its swelling.
constexpr float kWonderHeight = 0.46f;
constexpr Point kShine{0.5f, 0.7f};
constexpr Point kHeap{0.5f, 0.31f};
constexpr Size kHeapRoom{0.8f, 0.22f};
/// The player looks on from in front, and in the end above the words.
constexpr Point kLord{0.17f, 0.22f};
constexpr float kLordHeight = 0.5f;
/// In the pixels of pictures.
constexpr float kRaysWidth = 1300;
constexpr float kRaysTurn = 20;
constexpr float kJump = 14;
/// Nobody sees below his belt, even when he leaps.
constexpr float kHidden = 50;

/// First it shines, then the coins come.
constexpr float kUntilGift = 0.7f;
// Used twice, for the lord's rise and for the words' wait, so that both start together.
constexpr float kUntilWords = 1.7f;
constexpr float kRise = 0.3f;

Ref<Node> createBlessing(int wonder, FieldLook land, const WorshipGain& gain) {
    Ref<Node> place = Node::create();
    place->setContentSize(BMLayout::size());
    uiAddWholePicture(*place, formatStr("victory/won_%d.png", static_cast<int>(land)));
    place->add(makeRays(kRaysWidth, kRaysTurn), {.at = place->at(kShine.x, kShine.y)});
    if (Sprite* landmark = place->add(
            Sprite::create(formatStr("victory/wonder_%d.png", wonder)),
            {.at = place->at(0.5f, kWonderFoot), .anchor = {0.5f, 0}, .height = kWonderHeight * place->getHeight()})) {
        // The swelling multiplies the scale the landmark already has; a bare 1.08 would lose the
        // fitting to the window.
        const float size = landmark->getScale();
        landmark->run(sequence(delay(kGroundThere), sineInOut(scaleTo(0.35f, 1.08f * size)), scaleTo(0.2f, size)));
    }
    // Whoever stands in front makes room for the words.
    Node* front = place->add(Node::create(), {.at = place->at(kLord.x, 0), .z = 2});
    // This node rises from the bottom edge while the lord leaps inside it, so neither movement
    // disturbs the other.
    front->run(sequence(delay(kUntilWords), sineOut(moveTo(kRise, place->at(kLord.x, kLord.y)))));
    if (Sprite* lord = front->add(
            Sprite::create(getFigure(getMyRole()->getName())),
            {.at = {0, -BMLayout::toUnits(kHidden)}, .anchor = {0.5f, 0}, .height = kLordHeight * place->getHeight()}))
        leapForJoy(*lord, 0, kJump);
    const Size window = place->getContentSize();
    // The point is an offset from the heap: 0.7 - 0.31 puts it 0.39 of the window's height higher,
    // at the shine. The heap's z of 1 keeps it behind the lord, whose node has 2.
    place->add(Windfall::create({RsType::Coin, gain.coins},
                                Size{kHeapRoom.width * window.width, kHeapRoom.height * window.height},
                                Point{0, (kShine.y - kHeap.y) * window.height}, kUntilGift),
               {.at = place->at(kHeap.x, kHeap.y), .z = 1});
    return place;
}

}  // namespace

void showWorship(int wonderNode, const WorshipGain& gain) {
    const BaseWonderDat* wonder = getBaseWonderDatByNodeId(wonderNode);
    // A node without a wonder shows nothing at all.
    if (wonder == nullptr) return;
    const auto tell = [](int amount, Text name) { return formatStr("+%d ", amount) + TranslateUI(name); };
    // Coins are listed even when they are 0, diamonds only above 0.
    std::vector<std::string> gifts{tell(gain.coins, Text::Coins)};
    if (gain.diamonds > 0) gifts.push_back(tell(gain.diamonds, Text::Diamonds));
    showMoment({.text = TranslateUI(Text::Blessing),
                .name = wonder->getWonderName(),
                .sound = &AudioMgr::musicGetCoins,
                .facts = gifts,
                .place = createBlessing(wonder->getWonderId(), getWonderLook(getFieldLook(0, wonderNode)), gain),
                .wordsWait = kUntilWords});
}
