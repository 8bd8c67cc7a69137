#include "reports/ReportScene.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "reports/ReportResult.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/BattleSides.h"
#include "uikit/panels/ItemCards.h"

namespace {

constexpr float kNamesBar = 48;
// Of the width, from each side's own edge.
constexpr float kLeaderX = 0.02f;
constexpr float kSoldiersStep = 0.08f;
/// Where nobody leads them.
constexpr float kAloneX = 0.13f;
// In the pixels of pictures, where there is room.
constexpr float kLeaderHeight = 200;
constexpr float kSoldierHeight = 225;
constexpr size_t kMostSoldiers = 3;
constexpr float kPlaceX = 0.68f;
/// Where the ground begins on the pictures of battlefields.
constexpr float kHorizon = 0.38f;

bool hasFallen(const ReportTroops& report, const TroopX& troop) {
    const auto& teams = troop.getTeamArray();
    return !report.isHidden(troop) && std::ranges::all_of(teams, [&](const TeamX& team) {
        return report.getLost(troop, team) >= team.getOriginCount();
    });
}

/// Their leader's, or else the first.
const TroopX& getLeading(const TroopList& troops) {
    const auto led = std::ranges::find_if(troops, [](const Ref<TroopX>& troop) { return troop->getHero() != nullptr; });
    return led != troops.end() ? **led : *troops.front();
}

}  // namespace

bool ReportScene::init(const Options& options, Size size) {
    setContentSize(size);
    setMirrored(*this, false);
    for (const BattleSide side : kBothSides) addGround(side, options);
    if (!options.place.empty()) {
        Sprite* place =
            add(Sprite::create(options.place), {.at = {kPlaceX * size.width, BMLayout::toUnits(kNamesBar)}});
        place->setAnchor({0.5f, 0.08f});
        place->setScale(0.9f * (size.height - BMLayout::toUnits(kNamesBar)) / place->getHeight());
    }
    Sprite* names = add(Sprite::create("SecondUIBG/gongjihefangyufang.png"),
                        {.at = {size.width / 2, BMLayout::toUnits(kNamesBar) / 2}});
    names->setScale(size.width / names->getWidth(), BMLayout::toUnits(kNamesBar) / names->getHeight());
    for (const BattleSide side : kBothSides) addSide(side, options);
    const char* sign = !options.result.hasWon        ? "SecondUIIcon/icon_shibai.png"
                       : options.troops.isScouting() ? "SecondUIIcon/icon_zhencha.png"
                                                     : "SecondUIIcon/icon_chenggong.png";
    add(Sprite::create(sign),
        {.at = {size.width / 2, (size.height + BMLayout::toUnits(kNamesBar)) / 2}, .scale = 0.9f});
    return true;
}

void ReportScene::addGround(BattleSide side, const Options& options) {
    const char* picture = side == BattleSide::Attack ? "field_camp" : options.isWalled ? "field_wall" : "field_wilds";
    const Colours colours = getColours(side, options.result.getOwnSide());
    const TroopList troops = options.troops.getTroops(side);
    Sprite* ground =
        add(troops.empty() ? createInColours(picture, colours)
                           : createFlags(picture, colours, getLeading(troops).getRoleName(),
                                         getLeading(troops).getRaceType(), static_cast<int>(options.look)));
    const Size whole = ground->getContentSize();
    const float scale = getWidth() / 2 / whole.width;
    const float height = (getHeight() - BMLayout::toUnits(kNamesBar)) / scale;
    ground->setTextureRect({0, kHorizon * whole.height - 0.62f * height, whole.width, height});
    ground->setScale(scale);
    ground->setPosition({mirror(side, 0.25f) * getWidth(), getHeight() - scale * height / 2});
}

void ReportScene::addSide(BattleSide side, const Options& options) {
    const TroopList troops = options.troops.getTroops(side);
    if (troops.empty()) return;
    const TroopX& first = getLeading(troops);
    const float foot = BMLayout::toUnits(kNamesBar);
    float soldiersX = kAloneX;
    if (const HeroX* hero = first.getHero().get()) {
        Sprite* frame = add(Sprite::create("SecondUIBG/buduiyingxiongkuangs.png"));
        frame->setScale(std::min(0.94f * (getHeight() - foot), BMLayout::toUnits(kLeaderHeight)) / frame->getHeight());
        const float width = frame->getScale() * frame->getWidth() / getWidth();
        frame->setPosition({mirror(side, kLeaderX + width / 2) * getWidth(), (getHeight() + foot) / 2});
        if (const Ref<Sprite> card = getHeroSprite(hero->getBaseHeroId(), hero->getLevel()))
            frame->add(card, {.at = frame->at(0.5f, 0.5f), .scale = 0.9f * frame->getHeight() / card->getHeight()});
        soldiersX = kLeaderX + width + 0.065f;
    }
    addSoldiers(side, options, troops, soldiersX);
    const std::string& name = first.getRoleName();
    const TextStyle style{.font = "Helvetica-Bold", .size = 24, .maxWidth = 0.24f * getWidth()};
    add(Label::create(name.empty() ? TranslateUI(Text::RebelTroops) : name, style),
        {.at = {mirror(side, 0.16f) * getWidth(), foot / 2}});
    int64_t lost = 0;
    for (const Ref<TroopX>& troop : troops) {
        if (options.troops.isHidden(*troop)) return;
        for (const TeamX& team : troop->getTeamArray()) lost += std::max(options.troops.getLost(*troop, team), 0);
    }
    if (lost == 0) return;
    Sprite* plate = add(Sprite::create(getLossPlate(side == options.result.getOwnSide())),
                        {.at = {mirror(side, 0.37f) * getWidth(), foot / 2}});
    plate->add(Label::create("-" + std::to_string(lost),
                             {.font = "Helvetica-Bold", .size = 24, .maxWidth = 0.6f * plate->getWidth()}),
               {.at = plate->at(0.64f, 0.5f)});
}

void ReportScene::addSoldiers(BattleSide side, const Options& options, const TroopList& troops, float start) {
    const BattleSide winners =
        options.result.hasWon == options.result.isAttacker ? BattleSide::Attack : BattleSide::Defence;
    const float foot = BMLayout::toUnits(kNamesBar);
    size_t standing = 0;
    for (const Ref<TroopX>& troop : troops) {
        const bool isDown = hasFallen(options.troops, *troop);
        const char* pose = isDown ? "fallen" : side == winners && !options.troops.isScouting() ? "cheer" : "warrior";
        for (const TeamX& team : troop->getTeamArray()) {
            if (standing == kMostSoldiers) return;
            const int looks =
                getLooks(troop->getRoleName(), team.getSoldierType(), getColours(side, options.result.getOwnSide()));
            Sprite* soldier = add(Sprite::create(formatStr("battle/%s_%d.png", pose, looks)), {.anchor = {0.5f, 0}});
            if (soldier == nullptr) continue;
            const float x = start + kSoldiersStep * static_cast<float>(standing);
            soldier->setScale(std::min(0.84f * (getHeight() - foot), BMLayout::toUnits(kSoldierHeight)) /
                              soldier->getHeight());
            soldier->setFlipX(side == BattleSide::Defence);
            soldier->setPosition(
                {mirror(side, x) * getWidth(), foot + (standing % 2 == 0 ? 0.02f : 0.1f) * getHeight()});
            soldier->setZOrder(standing % 2 == 0 ? 1 : 0);
            ++standing;
        }
    }
}
