/*
 * Builds one row for a troop: the leader's card on the left, whose troop it is in the middle, and
 * a strip of team cards on the right. init keeps the troop, the colours and a pointer to the
 * report, and only then calls addHero, addNames and addTeams, which read them. The strip calls
 * fillTeam and callTeam by index, also after init, so the report has to live as long as the row.
 * What a team lost, and whether the reader may know it, is asked of the report.
 */
#include "reports/ReportTroopInfoLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/views/TableView.h"
#include "localdb/Texts.h"
#include "model/battle/SoldierCard.h"
#include "model/heroes/HeroRules.h"
#include "reports/ReportTroops.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Ground.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/Livery.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// Of the row.
constexpr float kNames = 0.17f;
constexpr float kNamesEnd = 0.5f;
// Begins just past kNamesEnd, which limits the names, so that they leave the strip free.
constexpr float kTeams = 0.505f;

/// Between two teams, and between a caption and its name.
constexpr float kGap = 5;
/// Below a team's card, in its height, there is room for the fallen.
constexpr float kTeamHeight = 1.27f;
/// Of the row's height. Where there are many they are smaller, and smallest where they have to be dragged.
constexpr float kTeamsHeight = 0.98f;
constexpr float kLeastTeams = 0.55f;
/// On their plate, behind the skull.
constexpr float kFallen = 0.64f;
constexpr const char* kFrame = "SecondUIBG/buduibingkuangs.png";

/// What the troop was there for; none for what no troop of a report does.
Text getTask(BattleType type) {
    // None is also a signal: init then warns and leaves out the names and the teams.
    switch (getPurpose(type)) {
        case BattleType::Outside:
        case BattleType::Inside:
        case BattleType::Ungrouped:
            return Text::ReportGarrison;
        case BattleType::Scout:
            return Text::ReportScouts;
        case BattleType::Rob:
        case BattleType::ToRob:
            return Text::ReportPlunder;
        case BattleType::Attack:
        case BattleType::ToAttack:
            return Text::AttackSide;
        case BattleType::Occupy:
        case BattleType::ToOccupy:
            return Text::ReportOccupation;
        default:
            return Text::None;
    }
}

}  // namespace

bool ReportTroopInfoLayer::init(const Ref<TroopX>& troop, Colours colours, const ReportTroops& report) {
    const Ref<Sprite> ground = Sprite::create("SecondUIBG/di004.png");
    if (ground == nullptr) return false;
    m_pTroopX = troop;
    m_eColours = colours;
    m_pReport = &report;
    setContentSize(ground->getContentSize());
    add(ground, {.at = at(0.5f, 0.5f)});
    const Text task = getTask(troop->getBattleType());
    if (task == Text::None) LOG_WARN("Battle type %d has no name", troop->getBattleType());
    // The row counts as made even where the leader can't be shown or the task has no name. It just
    // stays emptier, and whoever creates it still gets a node.
    if (!addHero() || task == Text::None) return true;
    addNames(task);
    addTeams();
    return true;
}

bool ReportTroopInfoLayer::addHero() {
    Sprite* frame = add(Sprite::create("SecondUIBG/buduiyingxiongkuangs.png"));
    if (frame == nullptr) return false;
    frame->setPosition({0.6f * frame->getWidth(), getHeight() / 2});
    const HeroX* hero = m_pTroopX->getHero().get();
    // Having no hero is fine here; only one whom the tables don't know stops the row.
    const bool isKnown = hero == nullptr || getHeroGrowth(hero->getBaseHeroId());
    if (!isKnown) {
        LOG_WARN("The hero has no row");
        return false;
    }
    // Where nobody leads them, one of the soldiers stands for all.
    const auto& teams = m_pTroopX->getTeamArray();
    const std::string& lord = m_pTroopX->getRoleName();
    const Ref<Sprite> card =
        hero != nullptr
            ? getHeroSprite(getLeaderLook(lord, m_pTroopX->getRaceType(), hero->getBaseHeroId(), m_eColours),
                            hero->getLevel())
        : teams.empty() ? Sprite::create("SecondUIBG/kongbaiyingxiong.png")
                        : getSoldierPicture(getLooks(lord, teams.front().getSoldierType(), m_eColours));
    if (card == nullptr) return false;
    frame->add(card, {.at = frame->at(0.5f, 0.5f), .scale = 0.92f * frame->getHeight() / card->getHeight()});
    return true;
}

void ReportTroopInfoLayer::addNames(Text task) {
    const auto write = [this](const std::string& text, Point place, const TextStyle& look) {
        TextStyle style = look;
        // The width depends on where the text begins, so a name behind a long caption gets less of
        // it.
        style.maxWidth = kNamesEnd * getWidth() - place.x;
        return add(Label::create(text, style), {.at = place, .anchor = {0, 0.5f}});
    };
    const std::string title = TranslateUI(task);
    write(title, at(kNames, 0.84f), {.font = "Verdana-Bold", .size = 28, .color = kOnPanel.value});
    float height = 0.6f;
    for (const auto& [caption, name] : {std::pair(Text::ReportLord, getLordName(*m_pTroopX)),
                                        {Text::ReportCity, m_pTroopX->getCityName()},
                                        {Text::ReportTroop, m_pTroopX->getTroopName()}}) {
        // The title says so already.
        if (name.empty() || name == title) continue;
        // Written first, as its measured width tells where the name begins.
        const Label* before =
            write(TranslateUI(caption), at(kNames, height), {.font = "Arial", .size = 24, .color = kOnPanel.caption});
        write(name, before->getPosition() + Point{before->getWidth() + BMLayout::toUnits(kGap), 0},
              {.font = "Arial", .size = 24, .color = kOnPanel.value});
        // Reached only after a line was written, so skipped ones leave no gap: up to three lines
        // stand at 0.6, 0.38 and 0.16.
        height -= 0.22f;
    }
}

void ReportTroopInfoLayer::addTeams() {
    const Ref<Sprite> frame = Sprite::create(kFrame);
    const auto count = static_cast<int>(m_pTroopX->getTeamArray().size());
    if (frame == nullptr || count == 0) return;
    const Size cell{frame->getWidth() + BMLayout::toUnits(kGap), kTeamHeight * frame->getHeight()};
    const float all = static_cast<float>(count) * cell.width;
    const float room = (1 - kTeams) * getWidth() - BMLayout::toUnits(kGap);
    // Fitted to the width, but not below kLeastTeams, then held to the row's height. With 600 of
    // room and cells 150 wide, 6 teams give 600 / 900 = 0.67 if the height allows it; 10 give 0.4,
    // are raised to 0.55 and have to be dragged.
    const float scale = std::min(kTeamsHeight * getHeight() / cell.height, std::max(room / all, kLeastTeams));
    // Measured before scaling, hence the division: at 0.55 the room of 600 shows 1091 of the 1500
    // that 10 teams take. Few teams get no more than they fill.
    const Size size{std::min(room / scale, all), cell.height};
    auto* strip = add(TableView::create({.size = size,
                                         .direction = Direction::Horizontal,
                                         .cellSize = cell,
                                         .fill = {this, &ReportTroopInfoLayer::fillTeam},
                                         .touched = {this, &ReportTroopInfoLayer::callTeam}}),
                      {.at = {kTeams * getWidth(), (getHeight() - scale * size.height) / 2}, .scale = scale});
    strip->reload(count);
}

// The index must lie within the team array; it does as long as the array keeps the size that
// reload was given.
void ReportTroopInfoLayer::fillTeam(TableCell* cell, int index) {
    const TeamX& team = m_pTroopX->getTeamArray()[static_cast<size_t>(index)];
    const bool isHidden = m_pReport->isHidden(*m_pTroopX);
    const int lost = m_pReport->getLost(*m_pTroopX, team);
    Sprite* frame = cell->add(createGround(kFrame));
    frame->setPosition({cell->getWidth() / 2, cell->getHeight() - frame->getHeight() / 2});
    const int looks = getLooks(m_pTroopX->getRoleName(), team.getSoldierType(), m_eColours);
    const Ref<Sprite> soldier = getSoldierPicture(looks);
    if (soldier == nullptr) return;
    frame->add(soldier, {.at = frame->at(0.5f, 0.5f), .scale = 0.92f * frame->getWidth() / soldier->getWidth()});
    frame->add(NamePlate::create(isHidden ? "? ? ?" : std::to_string(team.getOriginCount()),
                                 {.size = 24, .maxWidth = 0.86f * frame->getWidth()}),
               {.at = frame->at(0.5f, 0.13f)});
    // A known team without losses needs no plate. A hidden one gets it regardless, with question
    // marks, so that a missing plate tells nothing.
    if (lost <= 0 && !isHidden) return;
    // Grey means that nobody is left; on a hidden team it would give away what the question marks
    // conceal.
    soldier->setGrey(lost >= team.getOriginCount() && !isHidden);
    Sprite* plate = cell->add(createGround(getLossPlate(m_eColours == Colours::Own)));
    // The skull stays on the left.
    setMirrored(*plate, false);
    plate->setScale(frame->getWidth() / plate->getWidth());
    // The frame hangs from the top of the cell, and the plate takes the room that kTeamHeight
    // leaves at the bottom.
    plate->setPosition({cell->getWidth() / 2, plate->getScale() * plate->getHeight() / 2});
    const TextStyle style{.font = "Helvetica-Bold", .size = 24, .maxWidth = 0.6f * plate->getWidth()};
    plate->add(Label::create(isHidden ? "???" : std::to_string(-lost), style), {.at = plate->at(kFallen, 0.5f)});
}

// Opens the card of the tapped team's kind. A troop without a lord's name counts as rebels. The
// troop itself goes along only for a battle and a named lord; otherwise the card keeps its default
// type.
void ReportTroopInfoLayer::callTeam(int index) {
    const int type = m_pTroopX->getTeamArray()[static_cast<size_t>(index)].getSoldierType();
    SoldierCard card{.soldierType = type,
                     .isRebel = m_pTroopX->getRoleName().empty(),
                     .looks = getLooks(m_pTroopX->getRoleName(), type, m_eColours)};
    // Scouts don't see what strengthens somebody.
    if (!m_pReport->isScouting() && !m_pTroopX->getRoleName().empty()) {
        card.type = SoldierItemType::Troop;
        card.reported = m_pTroopX;
    }
    openScreen("ItemInfoLayer", card);
}
