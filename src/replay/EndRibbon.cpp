/*
 * Puts the result of a battle over the field: the unrolling animation first, and above it one node
 * with title, reason and a plate of losses for each side. That node starts unseen and fades in as
 * a whole after kUntilWords, so whatever is added to it needs to take on its opacity.
 */
#include "replay/EndRibbon.h"

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/battle/BattleVerdict.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/widgets/Effects.h"

namespace {

constexpr float kUntilWords = 1.2f;
constexpr float kFadeIn = 0.3f;
// Above and below the ribbon's middle.
constexpr float kWinnerY = 22;
constexpr float kReasonY = -30;
/// What it has cost hangs from its foot, side by side.
constexpr float kFallenY = -128;
constexpr float kFallenX = 152;

}  // namespace

// A missing role is allowed for; then only the story's word for the player can match. The reader
// is tested first, and an empty name that is not his stands for rebels.
std::string tellWinner(const std::string& lord) {
    const Role* reader = getMyRole();
    const bool isReader = reader != nullptr && reader->getName() == lord;
    // In the story he has no name yet.
    if (isReader || lord == TranslateUI(Text::You)) return TranslateUI(Text::YouWin);
    return lord.empty() ? TranslateUI(Text::RebelsWin) : formatStr(TranslateUI(Text::Wins), lord);
}

bool EndRibbon::init(const BattleVerdict& verdict, bool isOwn, const OfBoth<FallenMen>& fallen, float roomForWords) {
    add(makeEffect({.animation = isOwn ? "jieshu_own" : "jieshu", .secondsPerFrame = 0.125f, .stays = true}),
        {.scale = 2});
    Node* words = add(Node::create(), {.z = 1});
    words->setPassesOpacity(true);
    words->add(PanelTitle::create(tellWinner(verdict.winner),
                                  {.font = "Helvetica-Bold", .size = 54, .maxWidth = roomForWords}),
               {.at = {0, BMLayout::toUnits(kWinnerY)}});
    words->add(Label::create(verdict.getReason(), {.size = 28, .color = kOnCloth.value, .maxWidth = roomForWords}),
               {.at = {0, BMLayout::toUnits(kReasonY)}});
    // On the side where they have fought.
    for (const BattleSide side : kBothSides) {
        // Colours, lord and count come from the same side as the sign of x, so the plates cannot
        // be swapped.
        const FallenMen& men = getSide(fallen, side);
        Sprite* plate =
            words->add(createInColours("lord", men.colours),
                       {.at = Point{forward(side, -kFallenX), kFallenY} * BMLayout::toUnits(1), .scale = 1.45f});
        // Without its picture this plate is left out, and the loop goes on to the other side.
        if (plate == nullptr) continue;
        // Hands the fade on once more, to the labels and the emblem that hang from the plate.
        plate->setPassesOpacity(true);
        const TextStyle lord{
            .font = "Name", .size = 20, .color = kOnCloth.caption, .maxWidth = 0.8f * plate->getWidth()};
        plate->add(Label::create(cutName(men.lord, lord), lord), {.at = plate->at(0.5f, 0.74f)});
        const TextStyle count{.font = "Title", .size = 32, .maxWidth = 0.5f * plate->getWidth()};
        // Shown as a loss: 120 fallen read as -120, and none as 0.
        plate->add(Label::create(std::to_string(-men.count), count), {.at = plate->at(0.56f, 0.33f)});
        plate->add(Sprite::create("emblem/lost.png"),
                   {.at = plate->at(0.26f, 0.34f), .height = 0.46f * plate->getHeight()});
    }
    words->setOpacity(0);
    // With the delay the words are whole after 1.2 + 0.3 = 1.5 seconds.
    words->run(sequence(delay(kUntilWords), fadeIn(kFadeIn)));
    return true;
}
