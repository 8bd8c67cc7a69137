#include "reports/ReportScene.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "reports/ReportResult.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/BattleSides.h"
#include "uikit/panels/HeroLook.h"

namespace {

constexpr float kNamesBar = 122;
// Of it, from below.
constexpr float kNamesY = 0.67f;
constexpr float kLeftY = 0.21f;
constexpr float kLeftHeight = 0.31f;
/// Of the larger army, half a bar: room for its numbers.
constexpr float kShortest = 0.4f;
/// What scouts came to.
constexpr float kSignDown = 96;
// Of the width, from each side's own edge.
constexpr float kLeaderX = 0.16f;
/// Whoever has lost.
constexpr Color kInTheShade{136, 136, 156};
/// Behind their leader, rank by rank.
constexpr float kSoldiersX = 0.325f;
constexpr float kSoldiersStep = 0.06f;
constexpr size_t kInRank = 3;
constexpr size_t kMostSoldiers = 9;
// In the pixels of pictures, where there is room.
constexpr float kLeaderHeight = 420;
constexpr float kSoldierHeight = 220;
constexpr float kPlaceX = 0.6f;
/// Where the ground begins on the pictures of battlefields.
constexpr float kHorizon = 0.38f;

struct Headcount {
    int64_t all = 0;
    int64_t lost = 0;
    int64_t getLeft() const { return all - lost; }
};
/// None where the reader can't count them.
Headcount count(const ReportTroops& report, const TroopList& troops) {
    Headcount men;
    for (const Ref<TroopX>& troop : troops) {
        if (report.isHidden(*troop)) return {};
        for (const TeamX& team : troop->getTeamArray()) {
            men.all += team.getOriginCount();
            men.lost += std::clamp(report.getLost(*troop, team), 0, std::max(team.getOriginCount(), 0));
        }
    }
    return men;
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
    for (const BattleSide side : kBothSides) addSide(side, options);
    if (!options.troops.isScouting()) return true;
    const char* sign = !options.result.hasWon ? "SecondUIIcon/icon_shibai.png" : "SecondUIIcon/icon_zhencha.png";
    add(Sprite::create(sign),
        {.at = {size.width / 2, size.height - BMLayout::toUnits(kSignDown)}, .z = 2, .scale = 0.75f});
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
    addSoldiers(side, options, troops);
    addLeader(side, options, getLeading(troops));
    addLosses(side, options, troops);
}

void ReportScene::addLeader(BattleSide side, const Options& options, const TroopX& troop) {
    const float foot = BMLayout::toUnits(kNamesBar);
    const HeroX* hero = troop.getHero().get();
    const auto& teams = troop.getTeamArray();
    const bool hasLost = !options.troops.isScouting() && (side == options.result.getOwnSide()) != options.result.hasWon;
    using Mood = HeroLook::Mood;
    const Mood mood = options.troops.isScouting() ? Mood::Calm : hasLost ? Mood::Beaten : Mood::Triumphant;
    // Where nobody leads them, one of the soldiers stands for all.
    std::string picture;
    if (hero != nullptr) {
        picture = HeroLook(hero->getBaseHeroId()).getFigure(mood);
    } else if (!teams.empty()) {
        picture = formatStr("battle/%s_%d.png", mood == Mood::Triumphant ? "cheer" : "warrior",
                            getLooks(troop.getRoleName(), teams.front().getSoldierType(),
                                     getColours(side, options.result.getOwnSide())));
    }
    Sprite* leader = add(Sprite::create(picture), {.z = 3, .anchor = {0.5f, 0.02f}});
    if (leader == nullptr) return;
    leader->setScale(std::min(0.97f * (getHeight() - foot), BMLayout::toUnits(kLeaderHeight)) / leader->getHeight());
    leader->setPosition({mirror(side, kLeaderX) * getWidth(), foot});
    leader->setFlipX(side == BattleSide::Defence);
    if (hasLost) leader->setColor(kInTheShade);
}

void ReportScene::addLosses(BattleSide side, const Options& options, const TroopList& troops) {
    const Colours colours = getColours(side, options.result.getOwnSide());
    const float height = BMLayout::toUnits(kNamesBar);
    Node* field = add(Node::create(), {.at = {side == BattleSide::Attack ? 0 : getWidth() / 2, 0}});
    field->setContentSize({getWidth() / 2, height});
    Sprite* ground = field->add(createInColours("heading", colours), {.at = field->at(0.5f, 0.5f)});
    ground->setScale(field->getWidth() / ground->getWidth(), height / ground->getHeight());
    const std::string& name = getLeading(troops).getRoleName();
    field->add(Label::create(name.empty() ? TranslateUI(Text::RebelTroops) : name,
                             {.font = "Title", .size = 36, .maxWidth = 0.45f * field->getWidth()}),
               {.at = field->at(mirror(side, 0.04f), kNamesY), .anchor = {mirror(side, 0), 0.5f}});
    const Headcount men = count(options.troops, troops);
    if (men.all == 0) return;
    const int64_t foes = count(options.troops, options.troops.getTroops(other(side))).all;
    addLeft(*field, side, colours, men.getLeft(), men.all, std::max(men.all, foes));
    if (men.lost == 0) return;
    const Label* lost = field->add(Label::create("-" + std::to_string(men.lost),
                                                 {.font = "Title", .size = 56, .maxWidth = 0.36f * field->getWidth()}),
                                   {.at = field->at(mirror(side, 0.96f), kNamesY), .anchor = {mirror(side, 1), 0.5f}});
    Sprite* skull = field->add(Sprite::create("emblem/skull.png"));
    skull->setScale(0.42f * height / skull->getHeight());
    const float aside = lost->getWidth() + 0.65f * skull->getScale() * skull->getWidth();
    skull->setPosition(lost->getPosition() - Point{forward(side, aside), 0});
}

void ReportScene::addLeft(Node& field, BattleSide side, Colours colours, int64_t left, int64_t all, int64_t most) {
    const auto shareOf = [](int64_t part, int64_t whole) {
        return static_cast<float>(part) / static_cast<float>(whole);
    };
    const Size size{0.92f * field.getWidth() * (kShortest + (1 - kShortest) * shareOf(all, most)),
                    kLeftHeight * field.getHeight()};
    // Both begin where the armies meet.
    Sprite* groove = field.add(Sprite::create("vista/gain.png"), {.at = field.at(mirror(side, 0.96f), kLeftY)});
    groove->setPosition(groove->getPosition() - Point{forward(side, size.width / 2), 0});
    groove->setScale(forward(side, -size.width / groove->getWidth()), size.height / groove->getHeight());
    auto* bar = groove->add(ProgressBar::create(colours == Colours::Own ? "vista/odds_own.png" : "vista/odds_foe.png"),
                            {.at = groove->at(0.5f, 0.5f)});
    bar->setPercent(100 * shareOf(left, all));
    field.add(
        Label::create(formatStr("%d / %d", left, all), {.font = "Title", .size = 28, .maxWidth = 0.9f * size.width}),
        {.at = groove->getPosition()});
}

void ReportScene::addSoldiers(BattleSide side, const Options& options, const TroopList& troops) {
    const BattleSide winners =
        options.result.hasWon == options.result.isAttacker ? BattleSide::Attack : BattleSide::Defence;
    const float foot = BMLayout::toUnits(kNamesBar);
    std::vector<int> kinds;
    for (const Ref<TroopX>& troop : troops) {
        for (const TeamX& team : troop->getTeamArray())
            kinds.push_back(
                getLooks(troop->getRoleName(), team.getSoldierType(), getColours(side, options.result.getOwnSide())));
    }
    // Scouts don't know how many there are.
    const size_t men = kinds.empty()                 ? 0
                       : options.troops.isScouting() ? std::min(kinds.size(), kInRank)
                                                     : kMostSoldiers;
    // As many of a hundred sit there as have fallen, the foremost first.
    const Headcount all = count(options.troops, troops);
    const size_t fallen =
        all.all > 0 && !options.troops.isScouting()
            ? men - static_cast<size_t>((static_cast<int64_t>(men) * all.getLeft() + all.all - 1) / all.all)
            : 0;
    const char* standing = side == winners && !options.troops.isScouting() ? "cheer" : "warrior";
    for (size_t i = 0; i < men; ++i) {
        constexpr int kNeighbour = 1'000'000;
        constexpr size_t kLooks = 5;
        const char* pose = i < fallen ? "fallen" : standing;
        const int man = kinds[i % kinds.size()] + kNeighbour * static_cast<int>(i % kLooks);
        Sprite* soldier = add(Sprite::create(formatStr("battle/%s_%d.png", pose, man)), {.anchor = {0.5f, 0}});
        if (soldier == nullptr) continue;
        const auto rank = static_cast<float>(i / kInRank);
        const float x = kSoldiersX + kSoldiersStep * (static_cast<float>(i % kInRank) - 0.5f * rank);
        soldier->setScale((1 - 0.17f * rank) *
                          std::min(0.62f * (getHeight() - foot), BMLayout::toUnits(kSoldierHeight)) /
                          soldier->getHeight());
        soldier->setFlipX(side == BattleSide::Defence);
        soldier->setPosition({mirror(side, x) * getWidth(), foot + (0.02f + 0.13f * rank) * (getHeight() - foot)});
        soldier->setZOrder(2 - static_cast<int>(rank));
    }
}
