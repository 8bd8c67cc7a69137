/*
 * Slides a plate with the news of one finished battle or scouting into the window. A tell() for
 * either kind of report turns it into News, which addNews() lays out as a picture with two lines
 * beside it. init() places the plate and adds the button that watches and the one that dismisses;
 * both just get the callbacks of the BattleCall.
 */
#include "reports/BattleCallLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "base/NodeId.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/battle/BattleType.h"
#include "protocol/VLProtocol.pb.h"
#include "reports/BattleOutcome.h"
#include "reports/ReportTroops.h"
#include "uikit/BMLayout.h"
#include "uikit/BattleCall.h"
#include "uikit/TextLook.h"
#include "uikit/outcomes/Outcome.h"
#include "uikit/outcomes/ReportResult.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/Livery.h"
#include "uikit/people/LordParts.h"
#include "uikit/widgets/Buttons.h"

namespace {

// In the pixels of pictures.
constexpr Size kPlate{478, 100};
constexpr float kBelowBar = 280;
constexpr float kFace = 80;
constexpr float kWords = 90;
constexpr float kWordsWidth = 196;
// In seconds, unlike the pixels around it.
constexpr float kSlide = 0.35f;
/// From the window's edge: the marches are told at the other side.
constexpr float kAside = 6;

/// Who came to the player's walls.
std::string getAttacker(const battleEnd& report) {
    for (const auto& role : report.roleinfo()) {
        const bool attacks = std::ranges::any_of(role.troopinfo(), [](const auto& troop) {
            return isAttacker(static_cast<BattleType>(troop.battletype()));
        });
        // A nameless attacker is passed over; if no other is found, the empty result stands for
        // rebels.
        if (attacks && !role.rolename().empty()) return role.rolename();
    }
    return {};
}

// The tell() for battles fills it by position, so the order of the fields matters; it leaves out
// the way and gets WatchBattle.
struct News {
    std::string words;
    std::string face;
    std::string place;
    /// What the button does.
    Text way = Text::WatchBattle;
};

News tell(const scoutEnd& report) {
    return {.words = TranslateUI(Text::WhatScoutsSaw),
            .face = "SecondUIIcon/icon_zhencha.png",
            .place = withPlace(report.dstcityname(), report.dstnodeid()),
            .way = Text::ShowReport};
}

/// He hasn't seen yet who wins.
News tell(const battleEnd& report) {
    const ReportResult result = judgeBattle(report, getMyRoleId());
    const std::string place = withPlace(report.dstcityname(), report.dstnodeid());
    if (!result.isAttacker) {
        const std::string foe = getAttacker(report);
        // Only the words name the rebels: getArms() gets the empty name.
        return {formatStr(TranslateUI(Text::YouWereAttacked), foe.empty() ? TranslateUI(Text::Rebels) : foe),
                getArms(foe), place};
    }
    // Only the hero is taken from it; hasWon must stay out of the news.
    const Outcome outcome = getOutcome(report, result, ReportTroops(report, getMyRoleId()));
    const HeroLook look = getOwnLook(outcome.hero);
    return {TranslateUI(Text::BattleWaits), outcome.hero != 0 ? look.getCard() : "emblem/swords.png", place};
}

void addNews(Node& plate, const News& news) {
    const float face = BMLayout::toUnits(kFace);
    plate.add(Sprite::create(news.face), {.at = {face / 2, plate.getHeight() / 2}, .width = face, .height = face});
    const float words = BMLayout::toUnits(kWords);
    // The words run from 90 to 286 pixels; the button's middle lies at 0.732 * 478, about 350.
    const float room = BMLayout::toUnits(kWordsWidth);
    plate.add(PanelTitle::create(news.words, {.size = 32, .maxWidth = room}),
              {.at = {words, 0.7f * plate.getHeight()}, .anchor = {0, 0.5f}});
    plate.add(Label::create(news.place, {.size = 22, .color = kOnBoard.value, .maxWidth = room}),
              {.at = {words, 0.25f * plate.getHeight()}, .anchor = {0, 0.5f}});
}

}  // namespace

bool BattleCallLayer::init(const BattleCall& call) {
    if (!Layer::init()) return false;
    const args& report = call.report->getArgs();
    const News news = report.has_scoutend() ? tell(report.scoutend()) : tell(report.battleend());
    const Size size = kPlate * BMLayout::toUnits(1);
    // Where the middle of the top edge comes to rest, as the anchor is {0.5, 1}: 239 + 6 = 245
    // pixels from the right.
    const Point place{getWidth() - size.width / 2 - BMLayout::toUnits(kAside),
                      getHeight() - BMLayout::toUnits(kBelowBar)};
    // Begins one plate's height above its place at the window's top, so its lower edge just
    // touches the window and nothing shows before the slide.
    Node* plate = add(NineSlice::create("SpecialUI/tile.png", size),
                      {.at = {place.x, getHeight() + size.height}, .anchor = {0.5f, 1}});
    plate->run(sineOut(moveTo(kSlide, place)));
    addNews(*plate, news);
    MenuItem* watch =
        uiAddButton(plate, TranslateUI(news.way), 0.732f, 0.5f, call.watch, ButtonSize::S, ButtonRank::Main);
    showMessageCount(watch, call.more);
    uiAddButton(plate,
                makeButton({.normal = "SecondUIBtn/guanbin.png", .pressed = "SecondUIBtn/guanbip.png"}, call.dismiss),
                0.929f, 0.5f);
    return true;
}
