/*
 * Paints a reported battle or scouting as a scene: grounds, perhaps a place and fires, then
 * people, and along the foot a strip with names and losses. init sets the size first, since the
 * later steps measure from it, and adds the backdrop before the people. For each side addSide
 * decides who appears and hands over to addSoldiers, addLeader and addLosses. Figures go through
 * addFigure, which reads the spot tables; numbers come from count, where a total of zero also
 * stands for a side that can't be counted.
 */
#include "reports/ReportScene.h"

#include <algorithm>
#include <span>

#include "base/ToInt.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/BattleSides.h"
#include "uikit/outcomes/ReportResult.h"
#include "uikit/panels/Ground.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

// Height of the strip for names and losses, before BMLayout::toUnits; the figures' field is what
// remains above it.
constexpr float kNamesBar = 122;
// Of it, from below.
constexpr float kNamesY = 0.67f;
constexpr float kLeftY = 0.21f;
constexpr float kLeftHeight = 0.31f;
/// Of the larger army, half a bar: room for its numbers.
constexpr float kShortest = 0.4f;
/// What scouts came to.
constexpr float kSignDown = 96;
/// Whoever has lost.
constexpr Color kInTheShade{150, 150, 168};
/// Scouts come when it is dark.
constexpr Color kByNight{172, 186, 236};
constexpr Color kInMoonlight{190, 204, 244};
// A leader who has won stands among his men; one who has lost kneels by the edge.
constexpr ReportScene::Spot kWinner{{0.27f, 0}, 1.06f};
constexpr ReportScene::Spot kLoser{{0.14f, 0}, 0.76f};
constexpr ReportScene::Spot kScout{{0.2f, 0}, 0.86f};
// Their men, the nearest first.
constexpr ReportScene::Spot kWinners[] = {{{0.5f, 0.01f}, 0.82f},
                                          {{0.05f, 0.02f}, 0.76f},
                                          {{0.4f, 0.2f}, 0.56f},
                                          {{0.13f, 0.24f}, 0.5f},
                                          {{0.57f, 0.27f}, 0.44f}};
// The order matters here and for the winners: the fallen take the first spots.
constexpr ReportScene::Spot kLosers[] = {
    {{0.3f, 0}, 0.62f}, {{0.42f, 0.14f}, 0.46f}, {{0.2f, 0.2f}, 0.42f}, {{0.34f, 0.3f}, 0.32f}};
constexpr ReportScene::Spot kWatched[] = {{{0.09f, -0.02f}, 0.66f}, {{0.36f, -0.02f}, 0.64f}, {{0.23f, 0.01f}, 0.58f}};
/// In front of all others.
constexpr int kNearest = 100;
constexpr float kPlaceX = 0.6f;

// Soldiers of one side over all its troops. getLeft relies on lost staying within all, which count
// sees to team by team.
struct Headcount {
    int64_t all = 0;
    int64_t lost = 0;
    int64_t getLeft() const { return all - lost; }
};
/// None where the reader can't count them.
Headcount count(const ReportTroops& report, const TroopList& troops) {
    // One hidden troop empties the result for the whole side, so a caller gets either a full total
    // or zeros. Losses are held between zero and the team's size: a team of 10 with 12 reported
    // lost counts as 10.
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

/// Nobody laughs who has lost so many of his men.
bool isDear(BattleSide side, const ReportScene::Options& options) {
    // With 25 lost of 100, 2500 meets 2500 and the victory is dear; with 24 it is not. A side
    // without a count compares 0 with 25, so it never is.
    constexpr int64_t kMany = 25;
    const Headcount men = count(options.troops, options.troops.getTroops(side));
    return 100 * men.lost >= kMany * std::max<int64_t>(men.all, 1);
}

/// Their leader's, or else the first.
const TroopX& getLeading(const TroopList& troops) {
    // The list must not be empty, as front() is taken when no troop has a hero; the callers test
    // for that first.
    const auto led = std::ranges::find_if(troops, [](const Ref<TroopX>& troop) { return troop->getHero() != nullptr; });
    return led != troops.end() ? **led : *troops.front();
}

}  // namespace

bool ReportScene::init(const Options& options, Size size) {
    setContentSize(size);
    setClipping(true);
    // The sides are placed by mirror and forward alone, so the scene itself must not be turned
    // round for a language.
    setMirrored(*this, false);
    for (const BattleSide side : kBothSides) addGround(side, options);
    const float foot = BMLayout::toUnits(kNamesBar);
    if (!options.place.empty())
        add(Sprite::create(options.place),
            {.at = {kPlaceX * size.width, foot}, .anchor = {0.5f, 0.08f}, .height = 0.9f * (size.height - foot)});
    // Fire needs a castle, a battle rather than a scouting, and attackers who have won.
    if (options.roofs && !options.troops.isScouting() && options.result.getWinners() == BattleSide::Attack) burnCity();
    for (const BattleSide side : kBothSides) addSide(side, options);
    if (!options.troops.isScouting()) return true;
    const char* sign = !options.result.hasWon ? "SecondUIIcon/icon_shibai.png" : "SecondUIIcon/icon_zhencha.png";
    add(Sprite::create(sign),
        {.at = {size.width / 2, size.height - BMLayout::toUnits(kSignDown)}, .z = kNearest + 1, .scale = 0.75f});
    return true;
}

void ReportScene::addGround(BattleSide side, const Options& options) {
    const char* picture = side == BattleSide::Attack ? "field_camp" : "field_wilds";
    const Colours colours = getColours(side, options.result.getOwnSide());
    const TroopList troops = options.troops.getTroops(side);
    const int look = static_cast<int>(options.look);
    // The roofs are asked first, since a wall needs no troops. Emptiness comes next, because
    // getLeading can't take an empty list.
    Sprite* ground = add(options.roofs && side == BattleSide::Defence ? createWall(*options.roofs, look)
                         : troops.empty()                             ? createInColours(picture, colours)
                                          : createFlags(picture, colours, getLeading(troops).getRoleName(),
                                                        getLeading(troops).getRaceType(), look));
    if (ground == nullptr) return;
    const float foot = BMLayout::toUnits(kNamesBar);
    fitIntoScene(*ground, side, {0, foot, getWidth(), getHeight() - foot});
    if (options.troops.isScouting()) ground->setColor(kByNight);
}

void ReportScene::burnCity() {
    const float foot = BMLayout::toUnits(kNamesBar);
    // Shares of the width and of the field's height, then a scale. The x values lie between 0.57
    // and 0.96, on the defenders' half.
    for (const auto& [x, y, size] :
         {std::tuple{0.57f, 0.5f, 1.3f}, {0.71f, 0.4f, 1.1f}, {0.84f, 0.44f, 1.3f}, {0.96f, 0.42f, 1.5f}})
        add(createAnimated("city_burning", 0.07f + 0.01f * size),
            {.at = {x * getWidth(), foot + y * (getHeight() - foot)}, .anchor = {0.45f, 0.47f}, .scale = size});
}

// A side without troops gets neither figures nor a strip. In a scouting the attackers show only
// their leader and the defenders only their soldiers, but both get a strip.
void ReportScene::addSide(BattleSide side, const Options& options) {
    const TroopList troops = options.troops.getTroops(side);
    if (troops.empty()) return;
    // Scouts come alone, and see those who don't see them.
    const bool isScouting = options.troops.isScouting();
    if (!isScouting || side == BattleSide::Defence) addSoldiers(side, options, troops);
    if (!isScouting || side == BattleSide::Attack) addLeader(side, options, getLeading(troops));
    addLosses(side, options, troops);
}

Sprite* ReportScene::addFigure(BattleSide side, const std::string& picture, const Spot& spot) {
    Sprite* figure = add(Sprite::create(picture), {.anchor = {0.5f, 0.02f}});
    if (figure == nullptr) return nullptr;
    const float foot = BMLayout::toUnits(kNamesBar);
    const float field = getHeight() - foot;
    // A spot at 0.27 means 0.27 of the width for attackers and 0.73 for defenders, so one table
    // serves both sides.
    figure->setPosition({mirror(side, spot.at.x) * getWidth(), foot + spot.at.y * field});
    // Brings pictures of any size to the spot's height: at 0.5 in a field 600 high, one that is
    // 400 high is scaled by 0.75.
    figure->setScale(spot.height * field / figure->getHeight());
    figure->setFlipX(side == BattleSide::Defence);
    // Whoever stands higher is farther away and goes behind: a spot at 0.2 gets 80, one at the
    // foot 100.
    figure->setZOrder(kNearest - toInt(100 * spot.at.y));
    return figure;
}

void ReportScene::addLeader(BattleSide side, const Options& options, const TroopX& troop) {
    const HeroX* hero = troop.getHero().get();
    const auto& teams = troop.getTeamArray();
    const bool isScout = options.troops.isScouting();
    const bool hasWon = side == options.result.getWinners();
    using Mood = HeroLook::Mood;
    // Matters only for a winner: a quarter of his men lost turns triumph into sternness.
    const Mood victor = isDear(side, options) ? Mood::Stern : Mood::Triumphant;
    // Where nobody leads them, one of the soldiers stands for all.
    const Colours colours = getColours(side, options.result.getOwnSide());
    std::string picture;
    if (hero != nullptr) {
        const HeroLook look = getLeaderLook(troop.getRoleName(), troop.getRaceType(), hero->getBaseHeroId(), colours);
        picture = isScout || hasWon ? look.getFigure(isScout ? Mood::Calm : victor) : look.getBeaten();
    } else if (!teams.empty()) {
        // In the order of the index below: scouting, won, lost.
        constexpr const char* kPoses[] = {"warrior", "cheer", "fallen"};
        picture = formatStr("battle/%s_%d.png",
                            kPoses[isScout  ? 0
                                   : hasWon ? 1
                                            : 2],
                            getLooks(troop.getRoleName(), teams.front().getSoldierType(), colours));
    }
    Sprite* leader = addFigure(side, picture, isScout ? kScout : hasWon ? kWinner : kLoser);
    // A winner keeps the picture's own colours; scouts take moonlight even where they have failed.
    if (leader != nullptr && (isScout || !hasWon)) leader->setColor(isScout ? kInMoonlight : kInTheShade);
}

void ReportScene::addLosses(BattleSide side, const Options& options, const TroopList& troops) {
    const Colours colours = getColours(side, options.result.getOwnSide());
    const float height = BMLayout::toUnits(kNamesBar);
    Node* field = add(Node::create(), {.at = {side == BattleSide::Attack ? 0 : getWidth() / 2, 0}});
    field->setContentSize({getWidth() / 2, height});
    Sprite* ground = field->add(createInColours("heading", colours), {.at = field->at(0.5f, 0.5f)});
    if (ground != nullptr) ground->setScale(field->getWidth() / ground->getWidth(), height / ground->getHeight());
    Label* name = field->add(Label::create(getLordName(getLeading(troops)),
                                           {.font = "Title", .size = 32, .maxWidth = 0.92f * field->getWidth()}),
                             {.at = field->at(mirror(side, 0.04f), kNamesY), .anchor = {mirror(side, 0), 0.5f}});
    const Headcount men = count(options.troops, troops);
    if (men.all == 0) return;
    const int64_t foes = count(options.troops, options.troops.getTroops(other(side))).all;
    // Both sides pass the same last number, so that their bars can be compared. A foe who can't be
    // counted gives 0, and this bar then takes its full length.
    addLeft(*field, side, colours, men.getLeft(), men.all, std::max(men.all, foes));
    if (men.lost == 0) return;
    const Label* lost = field->add(Label::create("-" + std::to_string(men.lost),
                                                 {.font = "Title", .size = 48, .maxWidth = 0.36f * field->getWidth()}),
                                   {.at = field->at(mirror(side, 0.96f), kNamesY), .anchor = {mirror(side, 1), 0.5f}});
    const float helmet = 0.42f * height;
    // Subtracted, this leads from the losses back towards the side's own edge, past the number and
    // a little more than half the emblem.
    const Point aside{forward(side, lost->getWidth() + 0.65f * helmet), 0};
    field->add(Sprite::create("emblem/lost.png"), {.at = lost->getPosition() - aside, .height = helmet});
    // Only now is the width of the losses known. In a half 400 wide, with a number of 80 and an
    // emblem of 40, the name keeps 360 - 80 - 52 = 228.
    name->setMaxWidth(0.9f * field->getWidth() - lost->getWidth() - 1.3f * helmet);
}

// Divides by all and by most, so both must be above zero; addLosses returns earlier when there is
// nobody to count.
void ReportScene::addLeft(Node& field, BattleSide side, Colours colours, int64_t left, int64_t all, int64_t most) {
    const auto shareOf = [](int64_t part, int64_t whole) {
        return static_cast<float>(part) / static_cast<float>(whole);
    };
    // The length follows the army, not its losses: 500 against 1000 gives 0.4 + 0.6 * 0.5 = 0.7 of
    // the longest bar, which takes 0.92 of the half.
    const Size size{0.92f * field.getWidth() * (kShortest + (1 - kShortest) * shareOf(all, most)),
                    kLeftHeight * field.getHeight()};
    // Both begin below their names.
    Sprite* groove = field.add(createGround("vista/gain.png"), {.at = field.at(mirror(side, 0.04f), kLeftY)});
    groove->setPosition(groove->getPosition() + Point{forward(side, size.width / 2), 0});
    // The factor is negative for defenders, which turns the groove and the bar inside it round, so
    // that both run from their own edge.
    groove->setScale(forward(side, size.width / groove->getWidth()), size.height / groove->getHeight());
    auto* bar = groove->add(ProgressBar::create(colours == Colours::Own ? "vista/odds_own.png" : "vista/odds_foe.png"),
                            {.at = groove->at(0.5f, 0.5f)});
    if (bar != nullptr) bar->setPercent(100 * shareOf(left, all));
    // Added to the field and not to the groove, whose stretching and turning would distort the
    // digits.
    field.add(
        Label::create(formatStr("%d / %d", left, all), {.font = "Title", .size = 28, .maxWidth = 0.9f * size.width}),
        {.at = groove->getPosition()});
}

void ReportScene::addSoldiers(BattleSide side, const Options& options, const TroopList& troops) {
    std::vector<int> kinds;
    for (const Ref<TroopX>& troop : troops) {
        for (const TeamX& team : troop->getTeamArray())
            kinds.push_back(
                getLooks(troop->getRoleName(), team.getSoldierType(), getColours(side, options.result.getOwnSide())));
    }
    // The size of this list is a divisor below.
    if (kinds.empty()) return;
    const bool isScouting = options.troops.isScouting();
    const bool haveWon = side == options.result.getWinners();
    const std::span<const Spot> spots = isScouting ? std::span<const Spot>(kWatched)
                                        : haveWon  ? std::span<const Spot>(kWinners)
                                                   : std::span<const Spot>(kLosers);
    // As many of a hundred sit there as have fallen, the foremost first.
    const Headcount all = count(options.troops, troops);
    const auto men = static_cast<int64_t>(spots.size());
    // The standing are rounded up: with 5 spots and 25 of 100 lost, (375 + 99) / 100 = 4 stand and
    // 1 lies; with 19 lost nobody lies. All of them lie only when no soldier is left. Without a
    // count, the test also avoids dividing by zero.
    const int64_t fallen = all.all > 0 && !isScouting ? men - (men * all.getLeft() + all.all - 1) / all.all : 0;
    for (int64_t i = 0; i < men; ++i) {
        const char* pose = i < fallen ? "fallen" : haveWon && !isScouting ? "cheer" : "warrior";
        const auto place = static_cast<size_t>(i);
        // With fewer teams than spots the kinds come round again: two give first, second, first
        // and so on.
        const int man = asNeighbour(kinds[place % kinds.size()], static_cast<int>(i));
        // addFigure turns people towards the middle, so turning one round has to come after it.
        Sprite* soldier = addFigure(side, formatStr("battle/%s_%d.png", pose, man), spots[place]);
        // Whoever is left of the losers runs home.
        if (soldier != nullptr && !isScouting && !haveWon && i >= fallen) soldier->setFlipX(side == BattleSide::Attack);
    }
}
