#include "replay/EndRibbon.h"

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "localdb/Texts.h"
#include "model/battle/BattleVerdict.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/BattleSides.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/widgets/Effects.h"

namespace {

constexpr float kUntilWords = 1.2f;
constexpr float kFadeIn = 0.3f;
// Above and below the ribbon's middle.
constexpr float kWinnerY = 22;
constexpr float kReasonY = -30;
/// Below its edge.
constexpr float kFallenY = -96;
constexpr float kFallenX = 76;

std::string getHeadline(const BattleVerdict& verdict) {
    return verdict.winner.empty() ? TranslateUI(Text::RebelsWin) : formatStr(TranslateUI(Text::Wins), verdict.winner);
}

}  // namespace

bool EndRibbon::init(const BattleVerdict& verdict, bool isOwn, const FallenMen& fallen, float roomForWords) {
    add(makeEffect({.animation = isOwn ? "jieshu_own" : "jieshu", .secondsPerFrame = 0.125f, .stays = true}),
        {.scale = 2});
    Node* words = add(Node::create(), {.z = 1});
    words->setPassesOpacity(true);
    words->add(
        PanelTitle::create(getHeadline(verdict), {.font = "Helvetica-Bold", .size = 54, .maxWidth = roomForWords}),
        {.at = {0, BMLayout::toUnits(kWinnerY)}});
    words->add(Label::create(verdict.getReason(), {.size = 28, .color = kOnCloth.value, .maxWidth = roomForWords}),
               {.at = {0, BMLayout::toUnits(kReasonY)}});
    // The player is told of his own first.
    for (const bool areOwn : {true, false}) {
        Sprite* plate =
            words->add(Sprite::create(getLossPlate(areOwn)),
                       {.at = Point{areOwn ? -kFallenX : kFallenX, kFallenY} * BMLayout::toUnits(1), .scale = 1.25f});
        plate->setPassesOpacity(true);
        plate->add(Label::create("-" + std::to_string(areOwn ? fallen.own : fallen.foes),
                                 {.font = "Title", .size = 25, .maxWidth = 0.62f * plate->getWidth()}),
                   {.at = plate->at(0.64f, 0.5f)});
    }
    words->setOpacity(0);
    words->run(sequence(delay(kUntilWords), fadeIn(kFadeIn)));
    return true;
}
