/*
 * Lays out the upper part of a report in bands: the scene on top, and below it the note and the
 * goods. Heights are reckoned from the bottom: init settles goods and note first, and the scene
 * takes the rest. What follows depends on whether the place is wild land and whether scouts or a
 * battle are reported, which decides the order of note and goods and what fills the goods.
 * m_pGoods is the shared holder of that band, so it has to be made and sized before the methods
 * that add resources, defences or finds. Constants in pixels go through BMLayout::toUnits, while
 * shares are taken of the real width or height.
 */
#include "reports/ReportPanel.h"

#include <algorithm>
#include <array>
#include <optional>
#include <string>

#include "base/Format.h"
#include "base/NodeId.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/views/TableView.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/social/Email.h"
#include "protocol/VLProtocol.pb.h"
#include "reports/Loot.h"
#include "reports/ReportScene.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/maps/BattleSides.h"
#include "uikit/maps/WildLook.h"
#include "uikit/outcomes/ReportResult.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// The parts of the panel from its top down, in the pixels of pictures. The scene takes what they leave.
constexpr float kLeastScene = 300;
/// It is larger where the note below it is short.
constexpr float kSceneAndNote = 388;
// From the top edge to the middle of the name.
constexpr float kTitleDown = 28;
// For one line alone, be it the note or the reason.
constexpr float kNote = 48;
/// What was found hangs so much lower, clear of the scene.
constexpr float kFindsDrop = 6;
/// In two lines.
constexpr float kLongNote = 74;
/// What scouts have found decides whether to come back.
constexpr float kFinding = 104;
constexpr float kMedal = 38;
constexpr float kGoodsHeight = 148;
/// Where nothing else was gained.
constexpr float kDefencesHeight = 84;
/// They grow by so much of what the panel has to spare.
constexpr float kGoodsShare = 0.15f;
// With 100 pixels to spare the goods grow by 15. From 160 on they have reached this limit, and the
// scene takes the rest.
constexpr float kMostSpare = 24;

// Of the lowest part.
constexpr float kHeadings = 0.03f;
// Heights of the two rows, as shares from the bottom of the goods: the resources stand above the
// defences.
constexpr float kGoods = 0.74f;
constexpr float kDefences = 0.27f;
// Of the panel's width. addRewards widens it if a count needs more.
constexpr float kSlotWidth = 0.265f;
/// Around what was found, in sides of its picture.
constexpr float kMargin = 0.08f;
/// After the headings.
constexpr float kFirstX = 0.235f;

/// Of the wall the level counts.
struct Defence {
    const char* icon;
    Text name;
    int64_t count;
    // Drawn with a minus beside the count, and left out when zero.
    int64_t lost;
};

// Brings the two kinds of report into one form. A report without a wall gives four zeros. The wall
// has to stay first, because findRoofs reads it by its index.
std::array<Defence, 4> getDefences(const args& report) {
    battleEnd::WallDefendInfo wall;
    if (!report.scoutend().walldefendinfo().empty()) {
        // The scouts' message is of another type, so it is copied field by field. The fields for
        // losses stay unset, and nothing shows as lost.
        const auto& seen = report.scoutend().walldefendinfo(0);
        wall.set_walllevel(seen.walllevel());
        wall.set_trapcount(seen.trapcount());
        wall.set_crossbowcount(seen.crossbowcount());
        wall.set_arrowtowercount(seen.arrowtowercount());
    } else if (!report.battleend().walldefendinfo().empty()) {
        wall = report.battleend().walldefendinfo(0);
    }
    // For the wall the second field holds the level that is left, for the others the loss itself:
    // level 12 with 10 left gives 2 lost. An unset field would read as 0 and make the whole wall
    // look lost, hence the check.
    const int64_t levelsLost = wall.has_walllevelex() ? int64_t{wall.walllevel()} - wall.walllevelex() : 0;
    return {
        {{"SecondUIIcon/icon_zychengqiang.png", Text::RoadWall, wall.walllevel(), levelsLost},
         {"SecondUIIcon/icon_zyxianjing.png", Text::Traps, wall.trapcount(), wall.trapcountex()},
         {"SecondUIIcon/icon_zynupao.png", Text::Crossbows, wall.crossbowcount(), wall.crossbowcountex()},
         {"SecondUIIcon/icon_zygongjian.png", Text::ArrowTowers, wall.arrowtowercount(), wall.arrowtowercountex()}}};
}

/// Of the castle whose wall they defended.
std::optional<Colours> findRoofs(const args& report, const ReportResult& result, const ReportTroops& troops) {
    // No wall, no castle, and so no roofs to colour.
    if (getDefences(report)[0].count <= 0) return {};
    const auto& walls = report.battleend().walldefendinfo();
    const TroopList guards = troops.getTroops(BattleSide::Defence);
    // The lord is named by the wall of the battle, or else by the first of the defending troops. A
    // scouting report has no battle, so there the troops decide.
    const std::string lord = !walls.empty()    ? walls.Get(0).rolename()
                             : !guards.empty() ? guards.front()->getRoleName()
                                               : "";
    return getRoofs(lord, getColours(BattleSide::Defence, result.getOwnSide()));
}

bool isInWildLand(const args& report) {
    return getLandId(report.has_scoutend() ? report.scoutend().dstnodeid() : report.battleend().dstnodeid()) >= 5;
}

/// It has its place in the note.
bool isOnlyMerit(const ReportResult& result) {
    // Losses count as well: a negative amount of grain or iron makes this false, and the row of
    // goods is drawn.
    return result.exploit != 0 && result.grain == 0 && result.iron == 0;
}

// Without words the note takes no height at all. Casualties alone get none either, as addNote
// draws them only beside a reason.
float getNoteHeight(const ReportResult& result, bool isFinding) {
    if (result.reason.empty() && result.note.empty()) return 0;
    if (isFinding) return kFinding;
    return result.reason.empty() || result.note.empty() ? kNote : kLongNote;
}

// It starts at 0.03 of the width and may take 0.2, so it ends at 0.23, just before the first entry
// at kFirstX.
Label* addHeading(Node* panel, const std::string& text, float y) {
    const TextStyle style{
        .font = "Verdana-Bold", .size = 27, .color = kOnBoard.caption, .maxWidth = 0.2f * panel->getWidth()};
    return panel->add(Label::create(text, style), {.at = panel->at(kHeadings, y), .anchor = {0, 0.5f}});
}

// The label is handed back so that the caller can place the next thing by its right edge.
Label* addNumber(Node* panel, int64_t number, Point place, float size, Color color = kWhite) {
    return panel->add(Label::create(std::to_string(number), {.font = "Title", .size = size, .color = color}),
                      {.at = place, .anchor = {0, 0.5f}});
}

/// Gives back where the next one begins.
float addResource(Node* panel, IconType type, int64_t count, float x) {
    const float y = panel->at(0, kGoods).y;
    const Sprite* icon = panel->add(Sprite::create(getIcon(type)), {.at = {x, y}, .anchor = {0, 0.5f}, .scale = 1.55f});
    // The picture is drawn at 1.55 of its size, which leaves 0.2 of its width before the number.
    // Without a picture the number moves to where it would have been.
    const float left = icon != nullptr ? x + 1.75f * icon->getWidth() : x;
    const Color color = count > 0 ? kOnBoard.good : count < 0 ? kOnBoard.bad : kWhite;
    const Label* number =
        panel->add(Label::create(std::to_string(count), {.font = "Title", .size = 36, .color = color}),
                   {.at = {left, y}, .anchor = {0, 0.5f}});
    return number->getBoundingBox().right() + 0.035f * panel->getWidth();
}

// Resources are added to a store and get a plus; other finds are counted in pieces.
Ref<Label> createCount(const Reward& find) {
    const char* sign = std::holds_alternative<RsType>(find.what) ? "+" : "×";
    return Label::create(sign + std::to_string(find.amount), {.font = "Title", .size = 30, .color = kOnBoard.good});
}

/// What was found, with its count beside it and its name below.
void addFind(Node* slot, const Reward& find, float side) {
    const std::string frame =
        std::holds_alternative<int>(find.what) ? "SecondUIBG/zhuangbeikuang01.png" : getRewardFrame(find);
    // The picture touches the top of the slot. addRewards relies on this to set its heading level
    // with the pictures.
    const float y = slot->getHeight() - side / 2;
    const float margin = kMargin * side;
    const Point middle{margin + side / 2, y};
    slot->add(Sprite::create(frame), {.at = middle, .height = side});
    // Smaller than the frame, which stays visible around it.
    slot->add(createRewardPicture(find), {.at = middle, .width = 0.86f * side, .height = 0.86f * side});
    // One margin lies before the picture and one after it.
    slot->add(createCount(find), {.at = {side + 2 * margin, y}, .anchor = {0, 0.5f}});
    slot->add(Label::create(getFindName(find), {.size = 24, .maxWidth = 0.94f * slot->getWidth()}),
              {.at = {margin, 0.19f * slot->getHeight()}, .anchor = {0, 0.5f}});
}

}  // namespace

// Static, because the height is needed before there is a panel. A battle with note and reason
// needs 300 + 74 = 374 for scene and note, raised to 388, and with 148 for goods comes to 536
// pixels. For scouts with something to say it is 300 + 104 + 148 = 552.
float ReportPanel::getLeastHeight(const Email& mail, const ReportResult& result) {
    // init makes the same choice for the height of the goods; the two have to change together, or
    // the scene loses room it was promised.
    const float goods = !isInWildLand(mail.getArgs()) && isOnlyMerit(result) ? kDefencesHeight : kGoodsHeight;
    return BMLayout::toUnits(
        std::max(kLeastScene + getNoteHeight(result, mail.getArgs().has_scoutend()), kSceneAndNote) + goods);
}

bool ReportPanel::init(const Email& mail, const ReportResult& result, const ReportTroops& troops, Size size) {
    setContentSize(size);
    add(NineSlice::create("SecondUIBG/zhanbaodiwen.png", size), {.at = at(0.5f, 0.5f)});
    const args& report = mail.getArgs();
    const bool isWild = isInWildLand(report);
    const bool isFinding = report.has_scoutend();
    // The caller does not go below the least height, so this is not negative.
    const float spare = kGoodsShare * (size.height - getLeastHeight(mail, result));
    // The low band for defences alone does not grow.
    const float goods = !isWild && isOnlyMerit(result)
                            ? BMLayout::toUnits(kDefencesHeight)
                            : BMLayout::toUnits(kGoodsHeight) + std::min(spare, BMLayout::toUnits(kMostSpare));
    const float note = BMLayout::toUnits(getNoteHeight(result, isFinding));
    addScene(mail, result, troops, note + goods);
    // What was won comes before all words.
    const bool areFindsFirst = isWild && !isFinding;
    // Only cities have stores that scouts can count.
    const bool hasStores = !isFinding || !report.scoutend().resourceinfo().empty();
    // After a battle in wild land the note lies at the very bottom and the finds above it;
    // elsewhere it is the other way round. Where scouts counted no stores, addGoods is left out
    // and the note sinks to half the height of the goods.
    addNote(result, isFinding, {0, areFindsFirst ? 0 : hasStores ? goods : goods / 2, size.width, note});
    m_pGoods = add(Node::create(), {.at = {0, areFindsFirst ? note - BMLayout::toUnits(kFindsDrop) : 0}});
    // The size is set before anything is added, since the rows below are placed by shares of it.
    m_pGoods->setContentSize({size.width, goods});
    // Nobody knows where that was.
    if (isFinding && !report.scoutend().has_dstnodeid()) return true;
    if (!isWild) {
        // For scouts the finds come from an empty battle, and addGoods does not draw them anyway.
        // Where merit is the only gain this row is dropped, since the medal in the note already
        // tells it.
        if (hasStores && !isOnlyMerit(result)) addGoods(result, getFinds(report.battleend()), isFinding);
        // Without a row of goods above them the defences move to the middle.
        addDefences(report, isOnlyMerit(result) ? 0.5f : kDefences);
    } else if (isFinding) {
        m_pGoods->add(Label::create(TranslateUI(Text::SpiesFoundTroops), {.maxWidth = 0.9f * getWidth()}),
                      {.at = m_pGoods->at(0.5f, 0.5f)});
    } else {
        addRewards(report.battleend());
    }
    return true;
}

void ReportPanel::addScene(const Email& mail, const ReportResult& result, const ReportTroops& troops, float foot) {
    constexpr float kEdge = 0.0075f;
    const battleEnd& battle = mail.getArgs().battleend();
    const scoutEnd& seen = mail.getArgs().scoutend();
    const FieldLook look =
        troops.isScouting() ? getFieldLook(NodeType{seen.dstnodetype()}, seen.dstnodeid()) : getFieldLook(battle);
    // The three digits above the last three of the id are used: 12345678 gives 345678 and then
    // 345. Without an id the place stays empty.
    const std::string place =
        battle.has_basewildid() ? getBattlePlace(battle.basewildid() % 1'000'000 / 1000, look) : "";
    // The edge is left free on both sides and at the top, but not at the foot, where the note or
    // the goods follow.
    ReportScene* scene =
        add(ReportScene::create({troops, result, findRoofs(mail.getArgs(), result, troops), place, look},
                                {(1 - 2 * kEdge) * getWidth(), getHeight() - foot - kEdge * getWidth()}),
            {.at = {getWidth() / 2, foot}, .anchor = {0.5f, 0}});
    if (result.getOwnSide() == BattleSide::Defence) turnAround(*scene);
    // In the sky.
    add(NamePlate::create(mail.getEmailName(), {.size = 24, .maxWidth = 0.74f * getWidth()}),
        {.at = {getWidth() / 2, getHeight() - BMLayout::toUnits(kTitleDown)}});
}

void ReportPanel::addNote(const ReportResult& result, bool isFinding, const Rect& place) {
    const float middle = place.width / 2;
    const float room = 0.94f * place.width;
    const bool areBoth = !result.reason.empty() && !result.note.empty();
    // What scouts have found is what the report is for; merit has its medal.
    const float medal = result.exploit != 0 ? BMLayout::toUnits(kMedal) : 0;
    // Scouts' findings are large and coloured by whether the forecast is favourable. The width
    // leaves room for the medal and a little space beside it.
    const TextStyle main{.font = isFinding ? "Title" : "Arial",
                         .size = isFinding ? 42.0f : 27.0f,
                         .color = !isFinding         ? kOnBoard.value
                                  : result.areWeaker ? kOnBoard.good
                                                     : kOnBoard.bad,
                         .maxWidth = room - 1.4f * medal};
    // What it brought is read first, and then why.
    const Label* words = add(Label::create(result.note, main),
                             {.at = {middle + medal / 2, place.y + place.height * (areBoth ? 0.74f : 0.5f)}});
    // Its middle lies 0.7 of its size left of the words, which leaves a gap of 0.2. The words were
    // moved right by half a medal to keep the pair near the middle.
    if (medal > 0)
        add(Sprite::create(getIcon(IconType::Exploit)),
            {.at = words->getPosition() - Point{words->getWidth() / 2 + 0.7f * medal, 0}, .height = medal});
    // With both lines present the reason goes below the note; alone it takes the middle.
    const float y = place.y + place.height * (areBoth ? 0.24f : 0.5f);
    const Color color = isFinding && result.isWorthIt ? kOnBoard.good : kOnCloth.caption;
    Label* reason =
        add(Label::create(result.reason, {.size = 26, .color = color, .maxWidth = room}), {.at = {middle, y}});
    // From here on the casualties share the line with the reason, so both must be there.
    if (isFinding || result.casualties.empty() || result.reason.empty()) return;
    constexpr float kBetween = 22;
    Label* second =
        add(Label::create(result.casualties, {.size = 26, .color = kOnBoard.rare[2], .maxWidth = 0.5f * room}));
    const float gap = BMLayout::toUnits(kBetween);
    // The reason may use what the casualties leave, so their label has to be made first. Its width
    // is read again below, after this limit may have changed it.
    reason->setMaxWidth(room - gap - second->getWidth());
    const float rest = gap + second->getWidth();
    // The two are centred as one. With a reason of 200, casualties of 100 and a gap of 20, the
    // reason's middle lies 60 to the left and the other's 110 to the right, so together they reach
    // from -160 to 160.
    reason->setPosition({middle - rest / 2, y});
    second->setPosition({middle + (gap + reason->getWidth()) / 2, y});
}

// Continues the row of resources at the same height. Without finds x comes back unchanged, which
// addGoods relies on.
float ReportPanel::addThings(const Rewards& finds, float x) {
    constexpr float kHigh = 52;
    const float side = BMLayout::toUnits(kHigh);
    const float gap = 0.2f * side;
    for (const Reward& find : finds) {
        const Point place{x, m_pGoods->at(0, kGoods).y};
        m_pGoods->add(createRewardPicture(find), {.at = place, .anchor = {0, 0.5f}, .width = side, .height = side});
        const Label* count =
            m_pGoods->add(createCount(find), {.at = place + Point{side + gap, 0}, .anchor = {0, 0.5f}});
        const Label* name =
            m_pGoods->add(Label::create(getFindName(find), {.size = 24, .maxWidth = 0.3f * getWidth()}),
                          {.at = {count->getBoundingBox().right() + gap, place.y}, .anchor = {0, 0.5f}});
        // A double gap parts one find from the next, a single one its own parts.
        x = name->getBoundingBox().right() + 2 * gap;
    }
    return x;
}

void ReportPanel::addGoods(const ReportResult& result, const Rewards& finds, bool isScouting) {
    addHeading(m_pGoods, TranslateUI(Text::ReportGoods) + (isScouting ? TranslateUI(Text::Seen) : ""), kGoods);
    const float first = kFirstX * getWidth();
    float x = first;
    // Zero amounts are skipped, but losses are drawn, with their minus.
    for (const auto& [icon, count] : {std::pair(IconType::Grain, result.grain),
                                      {IconType::Iron, result.iron},
                                      {IconType::Exploit, result.exploit}}) {
        if (count != 0) x = addResource(m_pGoods, icon, count, x);
    }
    // Finds belong to the winner of a battle; a lost battle or a scouting does not list them.
    if (!isScouting && result.hasWon) x = addThings(finds, x);
    // x has moved only if something was drawn, so it also tells whether the row is empty.
    if (x > first) return;
    m_pGoods->add(Label::create(TranslateUI(Text::NoRewards), {.color = kOnCloth.caption}),
                  {.at = m_pGoods->at(kFirstX, kGoods), .anchor = {0, 0.5f}});
}

void ReportPanel::addDefences(const args& report, float y) {
    const std::array<Defence, 4> defences = getDefences(report);
    // Where nothing stood, not even the heading appears.
    if (std::ranges::all_of(defences, [](const Defence& defence) { return defence.count == 0; })) return;
    addHeading(m_pGoods, TranslateUI(Text::ReportDefences), y);
    constexpr float kStood = 30;
    constexpr float kLost = 24;
    const float gap = 0.025f * getWidth();
    float x = kFirstX * getWidth();
    for (const Defence& defence : defences) {
        // Kinds that were not there take no room, and the next one moves up.
        if (defence.count == 0) continue;
        // Its name stands below.
        const float up = BMLayout::toUnits(15);
        const Point foot{x, m_pGoods->at(0, y).y};
        // The number is raised by 15 pixels and the name lowered by 18 from the line of the
        // heading, so the two lie on either side of it.
        const Point place = foot + Point{0, up};
        const Sprite* icon = m_pGoods->add(Sprite::create(defence.icon), {.at = place, .anchor = {0, 0.5f}});
        const float beside = icon != nullptr ? 1.15f * icon->getWidth() : 0;
        const Label* last = addNumber(m_pGoods, defence.count, place + Point{beside, 0}, kStood);
        if (defence.lost != 0)
            last = addNumber(m_pGoods, -defence.lost, {last->getBoundingBox().right() + 0.2f * gap, place.y}, kLost,
                             kOnBoard.bad);
        const Label* name =
            m_pGoods->add(Label::create(TranslateUI(defence.name),
                                        {.size = 24, .color = kOnBoard.caption, .maxWidth = 0.17f * getWidth()}),
                          {.at = foot - Point{0, 1.2f * up}, .anchor = {0, 0.5f}});
        // The wider of numbers and name decides where the next kind begins, so that neither runs
        // into it.
        x = std::max(last->getBoundingBox().right(), name->getBoundingBox().right()) + gap;
    }
}

void ReportPanel::addRewards(const battleEnd& report) {
    const Rewards finds = getFinds(report);
    if (finds.empty()) {
        m_pGoods->add(Label::create(TranslateUI(Text::NoRewards)), {.at = m_pGoods->at(0.5f, 0.5f)});
        return;
    }
    // The heading keeps this column on the left, and the strip of finds begins right after it.
    const float heading = 0.17f * getWidth();
    // In line with the pictures.
    const float pictures = std::min(0.7f * 0.92f * m_pGoods->getHeight(), 0.5f * kSlotWidth * getWidth());
    // The strip reaches from 0.04 to 0.96 of the height and its pictures hang from the top, so
    // half a picture below 0.96 is their middle.
    m_pGoods->add(
        Label::create(TranslateUI(Text::ReportRewards), {.color = kOnBoard.caption, .maxWidth = 0.85f * heading}),
        {.at = {heading / 2, 0.96f * m_pGoods->getHeight() - pictures / 2}});
    // The cells share one size, so the widest count sets it for the whole strip: a picture of 100
    // and a number of 90 need 1.32 * 100 + 90 = 222.
    Size slot{kSlotWidth * getWidth(), 0.92f * m_pGoods->getHeight()};
    // The longest number stays in one line.
    for (const Reward& find : finds)
        slot.width = std::max(slot.width, (1 + 4 * kMargin) * pictures + createCount(find)->getWidth());
    // The finds are captured by value, because the strip keeps this function and may fill cells
    // after addRewards has returned and its own list is gone.
    const auto fill = [finds, pictures](TableCell* cell, int index) {
        addFind(cell, finds[static_cast<size_t>(index)], pictures);
    };
    TableView* strip = m_pGoods->add(TableView::create({.size = {getWidth() - heading, slot.height},
                                                        .direction = Direction::Horizontal,
                                                        .cellSize = slot,
                                                        .fill = {this, fill}}),
                                     {.at = {heading, 0.04f * m_pGoods->getHeight()}});
    // The number of cells is given here and not at creation. The empty case has already returned
    // above.
    strip->reload(static_cast<int>(finds.size()));
}
