/*
 * Shows what the alliance's level allows and what the next one brings and costs, and orders the
 * upgrade. refresh clears m_pContents and builds it anew from the rows of AllianceCfg for both
 * levels, first in init and then whenever the alliance changes. addCurrent draws the hall and the
 * seats, and addNext adds the price and the button, which are left out if there is no next level.
 * The button leads through callUpgrade to respAllianceUpgrade, which celebrates and closes the
 * window.
 */
#include "alliance/AllianceUpgrade.h"

#include <algorithm>
#include <string>
#include <vector>

#include "alliance/Membership.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/text/Marks.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/AllianceCfg.h"
#include "model/Front.h"
#include "model/alliance/AllianceOrders.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Missing.h"
#include "uikit/Screens.h"
#include "uikit/moments/Moment.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Crest.h"
#include "uikit/prizes/PriceRow.h"

namespace {

/// What a level allows, and how much of it the alliance has.
struct Limit {
    Text caption;
    const char* emblem;
    // Reads the limit from the row of whichever level is given, so one entry serves both this
    // level and the next.
    int (*getMost)(const AllianceCfg& limits);
    // Called on the alliance for the number of places already taken.
    int (Alliance::*getCount)() const;
};
// The order here is the order of the seats and of the line below them. A further limit needs only
// an entry, but more seats than four would not fit at kSeatStep: five take 5 * 0.235 = 1.175 of
// the width.
const Limit kLimits[] = {
    {Text::MembersOfAlliance, "emblem/people.png", [](const AllianceCfg& limits) { return int{limits.getMemberMax()}; },
     &Alliance::getMemberCount},
    {Text::ViceLeaders, "uiEffects/wangguan_mengzhu.png",
     [](const AllianceCfg& limits) { return int{limits.getSecondLeaderMax()}; }, &Alliance::getViceLeaderCount},
    {Text::Elders, "emblem/scroll.png", [](const AllianceCfg& limits) { return int{limits.getThirdLeaderMax()}; },
     &Alliance::getOldLeaderCount},
    {Text::Officers, "emblem/swords.png", [](const AllianceCfg& limits) { return int{limits.getFourthLeaderMax()}; },
     &Alliance::getEliteCount},
};

// Of the panel.
constexpr float kHallMiddle = 0.4163f;
constexpr Point kHallArms{0.5f, 0.719f};
constexpr float kHallLevelX = 0.19f;
constexpr float kLevelCaptionY = 0.775f;
constexpr float kHallLevelY = 0.707f;
constexpr float kHallNameY = 0.6015f;
constexpr float kFundsY = 0.569f;
// Of each seat, with what is told of it below.
constexpr float kSeatY = 0.45f;
constexpr float kSeatSignY = 0.487f;
constexpr float kSeatCaptionY = 0.326f;
constexpr float kSeatCountY = 0.283f;
constexpr float kSeatStep = 0.235f;
/// Few of them stand further apart.
constexpr float kSeatsRoom = 0.72f;
constexpr float kOthersY = 0.24f;
constexpr float kCostX = 0.1f;
constexpr float kCostCaptionY = 0.197f;
constexpr float kCostY = 0.149f;
constexpr float kConfirmY = 0.082f;
/// In the pixels of pictures.
constexpr float kSeatSign = 74;
constexpr float kGrowth = 30;

// Width is a share of the panel and bounds the text. The label is returned so that callers can
// move or measure it.
Label* addInMiddle(Node* panel, std::string_view text, Point place, float size, Color color, float width,
                   std::string_view font = "Title") {
    const TextStyle style{
        .font = std::string(font), .size = size, .color = color, .maxWidth = width * panel->getWidth()};
    return panel->add(Label::create(text, style), {.at = panel->at(place.x, place.y)});
}

/// What comes, behind an arrow that leads there; both together stand about the place.
void addNextNumber(Node* panel, int number, Point place, float size, Color color) {
    Label* text = addInMiddle(panel, std::to_string(number), place, size, color, 0.2f);
    const Ref<Sprite> arrow = Sprite::create("vista/arrow.png");
    // Without the picture the number simply stays at its place.
    if (arrow == nullptr) return;
    const float length = BMLayout::toUnits(kGrowth);
    // With an arrow of length L, the number moves right by 0.6 L and the arrow ends 0.2 L before
    // it. Arrow and gap take 1.2 L, half of which is the shift, so the pair stays centred. The
    // number must be moved before its box is read for the arrow.
    text->setPosition(text->getPosition() + Point{0.6f * length, 0});
    panel->add(arrow, {.at = {text->getBoundingBox().x - 0.2f * length, text->getPosition().y},
                       .anchor = {1, 0.5f},
                       .scale = length / arrow->getWidth()});
}

}  // namespace

bool AllianceUpgrade::init() {
    if (!Layer::init()) return false;
    Node* panel =
        uiAddWindow(
            this, {.title = TranslateUI(Text::AllianceUpgrade), .emblem = "emblem/star.png", .size = WindowSize::Tall})
            .panel;
    // What depends on the alliance lies on this node, so refresh can remove it all and leave the
    // window's frame alone.
    m_pContents = panel->add(Node::create());
    m_pContents->setContentSize(panel->getContentSize());
    refresh();
    observe(this, "event_alliance_changed", &AllianceUpgrade::refresh);
    return true;
}

void AllianceUpgrade::refresh() {
    m_pContents->removeAll();
    const Alliance* alliance = getMyAlliance();
    const Ref<AllianceCfg> limits = alliance != nullptr ? rowsOf<AllianceCfg>().find(alliance->getLevel()) : nullptr;
    // Without an alliance, or a row for its level, the panel stays empty and has no button.
    if (limits == nullptr) return LOG_ERROR("Nothing is known of the alliance's level");
    // Null at the highest level, which addCurrent must be able to take.
    const Ref<AllianceCfg> next = rowsOf<AllianceCfg>().find(alliance->getLevel() + 1);
    addCurrent(*alliance, *limits, next.get());
    if (next != nullptr) addNext(*alliance, *next);
}

void AllianceUpgrade::addCurrent(const Alliance& alliance, const AllianceCfg& limits, const AllianceCfg* next) {
    m_pContents->add(Sprite::create("alliance/throne_hall.png"), {.at = m_pContents->at(0.5f, kHallMiddle)});
    m_pContents->add(Sprite::create(getCrest(alliance.getName())),
                     {.at = m_pContents->at(kHallArms.x, kHallArms.y), .scale = 0.85f});
    addInMiddle(m_pContents, TranslateUI(Text::AllianceLevelOf), {kHallLevelX, kLevelCaptionY}, 25, kOnBoard.caption,
                0.3f, "Arial");
    addInMiddle(m_pContents, std::to_string(alliance.getLevel()), {kHallLevelX, kHallLevelY}, 84, kOnBoard.value, 0.2f);
    addInMiddle(m_pContents, asWritten(alliance.getName()), {0.5f, kHallNameY}, 32, kOnBoard.value, 0.8f);
    const auto addFund = [this](IconType icon, int held, float x) {
        uiAddSpIconText(m_pContents, icon, writeShortly(held), x, kFundsY)->setColor(kOnBoard.value);
    };
    addFund(IconType::Diamond, alliance.getDiamond(), 0.28f);
    addFund(IconType::Coin, alliance.getCoin(), 0.55f);
    std::vector<const Limit*> growing;
    std::string others;
    for (const Limit& limit : kLimits) {
        // Limits that the next level raises get a seat, and the rest share one line of text. At
        // the highest level nothing can grow, so all of them get seats and that line stays empty.
        if (next == nullptr || limit.getMost(*next) > limit.getMost(limits)) {
            growing.push_back(&limit);
        } else {
            others += formatStr("%s%s %d/%d", others.empty() ? "" : "    ", TranslateUI(limit.caption),
                                (alliance.*limit.getCount)(), limit.getMost(limits));
        }
    }
    // Four seats keep to the step of 0.235, as 0.72 / 4 = 0.18 would be too narrow. Two stand 0.72
    // / 2 = 0.36 apart.
    const float step = std::max(kSeatStep, kSeatsRoom / static_cast<float>(std::max<size_t>(growing.size(), 1)));
    // Centres the row: two seats with a step of 0.36 stand at 0.32 and 0.68, four with 0.235 begin
    // at 0.1475.
    float x = 0.5f - step * static_cast<float>(growing.size() - 1) / 2;
    for (const Limit* limit : growing) {
        const int most = limit->getMost(limits);
        addSeat(limit->emblem, TranslateUI(limit->caption),
                {(alliance.*limit->getCount)(), most, next != nullptr ? limit->getMost(*next) : most}, x, step);
        x += step;
    }
    addInMiddle(m_pContents, others, {0.5f, kOthersY}, 24, kOnPanel.caption, 0.9f, "Arial");
}

void AllianceUpgrade::addSeat(const char* emblem, std::string_view caption, const Seats& seats, float x, float step) {
    const bool isGrowing = seats.next > seats.most;
    m_pContents->add(Sprite::create(isGrowing ? "alliance/seat_new.png" : "alliance/seat.png"),
                     {.at = m_pContents->at(x, kSeatY)});
    if (const Ref<Sprite> sign = Sprite::create(emblem)) {
        // Scaled by its longer side, so wide and tall pictures alike keep within kSeatSign.
        m_pContents->add(sign, {.at = m_pContents->at(x, kSeatSignY),
                                .scale = BMLayout::toUnits(kSeatSign) / std::max(sign->getWidth(), sign->getHeight())});
    }
    const float width = 0.95f * step;
    addInMiddle(m_pContents, caption, {x, kSeatCaptionY}, 26, kOnPanel.caption, width, "Arial");
    // Given half the seat's width, since a second number may come beside it. It starts in the
    // middle and stays there if the limit doesn't grow.
    Label* count = addInMiddle(m_pContents, formatStr("%d/%d", seats.taken, seats.most), {x, kSeatCountY}, 32,
                               kOnPanel.value, 0.5f * width);
    if (!isGrowing) return;
    // Both numbers stand about the seat's middle.
    const float aside = 0.24f * std::min(step, 1.3f * kSeatStep);
    count->setPosition(m_pContents->at(x - aside, kSeatCountY));
    addNextNumber(m_pContents, seats.next, {x + aside, kSeatCountY}, 44, kOnPanel.good);
}

void AllianceUpgrade::addNext(const Alliance& alliance, const AllianceCfg& next) {
    addInMiddle(m_pContents, TranslateUI(Text::AllianceNextLevel), {1 - kHallLevelX, kLevelCaptionY}, 25,
                kOnBoard.caption, 0.3f, "Arial");
    // Stands opposite the present level, as 1 - kHallLevelX mirrors its place on the panel.
    addNextNumber(m_pContents, alliance.getLevel() + 1, {1 - kHallLevelX, kHallLevelY}, 84, kOnBoard.good);
    addInMiddle(m_pContents, TranslateUI(Text::AllianceUpgradeCost), {0.5f, kCostCaptionY}, 26, kOnPanel.caption, 0.8f,
                "Arial");
    PriceRow* prices = PriceRow::addTo(m_pContents, {IconType::Diamond, IconType::Coin}, {kCostX, kCostY});
    // The indices follow the order of the icons above: 0 is diamonds, 1 is coins.
    prices->show(0, next.getDiamondNeed(), alliance.getDiamond());
    prices->show(1, next.getCoinNeed(), alliance.getCoin());
    MenuItem* confirm = uiAddButton(m_pContents, TranslateUI(Text::Upgrade), 0.5f, kConfirmY,
                                    {this, &AllianceUpgrade::callUpgrade}, ButtonSize::LLL, ButtonRank::Main);
    // Both funds are needed. If both fall short, only the diamonds are named, and the coins come
    // up once there are enough of those.
    if (alliance.getDiamond() < next.getDiamondNeed()) {
        setMissing(confirm, missFunds(this, Text::AllianceLacksDiamonds), kOnPanel);
    } else if (alliance.getCoin() < next.getCoinNeed()) {
        setMissing(confirm, missFunds(this, Text::AllianceLacksCoins), kOnPanel);
    }
}

void AllianceUpgrade::callUpgrade() {
    const Alliance* alliance = getMyAlliance();
    if (alliance == nullptr) return;
    // The new level is fixed before the order goes out. By the time of the reply the alliance may
    // have been updated, and adding 1 then would announce level 6 after a rise from 4 to 5.
    const auto respond = [this, level = alliance->getLevel() + 1](int status) { respAllianceUpgrade(level, status); };
    upgradeMyAlliance({this, respond});
}

void AllianceUpgrade::respAllianceUpgrade(int level, int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    // If the alliance is gone by now, the celebration is skipped, but the window closes all the
    // same.
    if (const Alliance* alliance = getMyAlliance()) {
        showMoment({.thing = Sprite::create(getCrest(alliance->getName())),
                    .text = TranslateUI(Text::UpgradeSuccessful),
                    .name = alliance->getName(),
                    .sound = &AudioMgr::musicWonderWon,
                    .facts = {formatStr("%s %d", TranslateUI(Text::AllianceLevelOf), level)}});
    }
    closeScreen(this);
}
