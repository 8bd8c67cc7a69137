#include "shop/VipManagerLayer.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "engine/touch/Touch.h"
#include "engine/views/ScrollView.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseVip.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "shop/VipProgress.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ResTagLayer.h"

namespace {

constexpr float kTurnSeconds = 0.3f;

// Of the window.
constexpr float kPagesHeight = 0.675f;
constexpr float kTextLeft = 0.1f;
constexpr float kTextWidth = 0.7f;

constexpr float kRechargeScale = 0.82f;
constexpr int kLines = 12;
/// Above the lines, in the pixels of pictures.
constexpr float kHead = 162;
/// Where the badge stands on a page, and how far away the buttons on its sides.
constexpr float kBadgeX = 0.67f;
constexpr float kBadgeDown = 36;
constexpr float kTurnAway = 0.2f;
/// Of a line.
constexpr float kPlateShare = 0.92f;

/// Of a page.
Point getBadgePlace(Size page) {
    return {kBadgeX * page.width, page.height - BMLayout::toUnits(kBadgeDown)};
}

struct Privilege {
    /// From the bottom.
    int line;
    std::string text;
    /// The levels that bring it, or more of it; on the first page all is new.
    std::vector<int> newAt = {};
};

std::vector<Privilege> listPrivileges(const BaseVip& vip) {
    const auto tell = [](Text text, const auto&... values) { return formatStr(TranslateUI(text), values...); };
    const auto tellIf = [](bool isGranted, Text text) { return isGranted ? TranslateUI(text) : std::string(); };
    const bool growsMore = vip.getIronIncrease() != 0 || vip.getGrainIncrease() != 0;
    return {
        {12, tell(Text::VipAttemptsAndLevies, vip.getCountCopy(), vip.getCountLevy())},
        {11, tell(Text::VipDraws, vip.getCountLottery(), vip.getCountLotteryKing())},
        {10, tell(Text::VipFriendsAndEnemies, vip.getCountFriend(), vip.getCountEnemy())},
        {9, tell(Text::VipHeroes, vip.getCountHero())},
        {8, tell(Text::VipCoinsFromLevies, vip.getAdditionLevy() / 100)},
        {7, tell(Text::VipExploitFromWishes, vip.getAdditionExploit() / 100)},
        {6, tell(Text::VipQueues, vip.getCountQueueBuild(), vip.getCountQueueTech()), {2}},
        {5, tellIf(vip.getAutoChallengeCopy(), Text::VipSweep), {2}},
        {4, tellIf(vip.getAutoDailyMission(), Text::VipFinishDailies), {3}},
        {3, tellIf(vip.getWorship(), Text::VipWorship), {4}},
        {2, tellIf(vip.getNotify(), Text::VipAnnounced), {5}},
        {1,
         growsMore ? tell(Text::VipIronAndGrain, vip.getIronIncrease() / 100, vip.getGrainIncrease() / 100) : "",
         {5, 6}},
    };
}

bool isNew(const Privilege& privilege, int level) {
    return level == 1 || std::ranges::find(privilege.newAt, level) != privilege.newAt.end();
}

/// Its numbers stand out.
Ref<RichText> makeLine(const std::string& text, Color color) {
    constexpr std::string_view kDigits = "0123456789";
    std::vector<RichElement> pieces;
    for (size_t from = 0; from < text.size();) {
        const bool isNumber = kDigits.find(text[from]) != std::string_view::npos;
        const size_t end =
            std::min(isNumber ? text.find_first_not_of(kDigits, from) : text.find_first_of(kDigits, from), text.size());
        pieces.emplace_back(RichPiece{.text = text.substr(from, end - from),
                                      .font = "Arial",
                                      .size = 24,
                                      .color = isNumber ? kOnCloth.caption : color});
        from = end;
    }
    return RichText::create(std::move(pieces));
}

}  // namespace

bool VipManagerLayer::init() {
    if (!Layer::init() || getMyRole() == nullptr) return false;
    setTag(iTAG_VIP);
    uiAddPage(this, {.title = TranslateUI(Text::VipTitle)});
    const std::string recharge = TranslateUI(Text::RechargeForVip);
    MenuItem* button =
        uiAddButton(this, recharge, 0.77f, 0.85f, {this, &VipManagerLayer::callRecharge}, ButtonSize::LLL);
    button->setScale(kRechargeScale);
    add(VipProgress::create());
    addPages();
    addTurns();
    showPage(std::clamp(getMyRole()->getVipLevel(), 1, kHighestVip), 0);
    takeTouches();
    return true;
}

void VipManagerLayer::addTurns() {
    // Above the pages, which are above the other buttons.
    Node* sides = add(Node::create());
    sides->setContentSize(getContentSize());
    const auto addTurn = [this, sides](const char* name, float side, int step) {
        const std::string picture = std::string("SecondUIBtn/") + name;
        const auto turn = [this, step] { showPage(std::clamp(m_iLevel + step, 1, kHighestVip), kTurnSeconds); };
        MenuItem* button = uiAddButton(
            sides, makeButton({.normal = picture + "n.png", .pressed = picture + "p.png"}, {this, turn}), 0, 0);
        const Point badge = m_pPages->getPosition() + getBadgePlace(m_pPages->getContentSize());
        button->setPosition(badge + Point{side * kTurnAway * getWidth(), 0});
        return button;
    };
    m_pBack = addTurn("turn_back", -1, -1);
    m_pOn = addTurn("turn_on", 1, 1);
}

void VipManagerLayer::addPages() {
    const float width = Sprite::create("SecondUIBG/fengexianlan02.png")->getWidth();
    // Between two pages a tenth of their room stays free.
    const Size page{0.9f * width, kPagesHeight * getHeight()};
    const auto pages = Node::create();
    pages->setContentSize({width * kHighestVip, page.height});
    for (int level = 1; level <= kHighestVip; ++level) {
        const BaseVip* vip = rowsOf<BaseVip>().find(level);
        if (vip != nullptr) pages->add(makePage(*vip, page), {.at = {static_cast<float>(level - 1) * width, 0}});
    }
    const Ref<Sprite> banner = Sprite::create("vista/strip_vip.png");
    add(banner, {.at = at(0.5f, 0.037f) + Point{0, page.height}, .anchor = {0.5f, 1}});
    m_pPages = add(ScrollView::create({.size = page, .direction = Direction::Horizontal, .container = pages}),
                   {.at = at(0.5f, 0.037f) - Point{page.width / 2, 0}});
    // It never follows a finger: a swipe turns a whole page.
    m_pPages->setTouchEnabled(false);
}

Ref<Node> VipManagerLayer::makePage(const BaseVip& vip, Size size) const {
    auto page = Node::create();
    page->setContentSize(size);
    addHead(page.get(), vip);
    for (const Privilege& privilege : listPrivileges(vip)) {
        if (privilege.text.empty()) continue;
        page->add(NineSlice::create("vista/setting.png", {page->getWidth(), kPlateShare * getLineHeight(*page)}),
                  {.at = {page->getWidth() / 2, getPlace(*page, 0, privilege.line).y}});
        page->add(Sprite::create(formatStr("privilege/%d.png", privilege.line)),
                  {.at = getPlace(*page, kTextLeft / 2, privilege.line)});
        const Color color = isNew(privilege, vip.getVipLevel()) ? kOnBoard.good : kOnBoard.value;
        const Ref<RichText> text = makeLine(privilege.text, color);
        page->add(text, {.at = getPlace(*page, kTextLeft, privilege.line),
                         .anchor = {0, 0.5f},
                         .scale = std::min(1.0f, kTextWidth * getWidth() / text->getWidth())});
    }
    return page;
}

void VipManagerLayer::addHead(Node* page, const BaseVip& vip) const {
    const Point badge = getBadgePlace(page->getContentSize());
    page->add(Sprite::create(formatStr("SecondUIBG/vip%d.png", vip.getVipLevel())), {.at = badge, .scale = 1.4f});
    const auto addLine = [&](const Ref<Node>& text, float below) {
        page->add(text, {.at = badge - Point{0, BMLayout::toUnits(below)}});
    };
    addLine(Label::create(TranslateUI(Text::Privileges), {.font = "Title", .size = 24, .maxWidth = 0.3f * getWidth()}),
            44);
    const auto sum = ResTagLayer::create(RsType::Diamond, vip.getDiamond(), 26);
    const TextStyle style{.size = 24, .color = kOnBoard.caption, .maxWidth = 0.3f * getWidth()};
    const auto caption = Label::create(TranslateUI(Text::RechargedInAll), style);
    const float gap = BMLayout::toUnits(10);
    const auto line = Node::create();
    line->setContentSize({caption->getWidth() + gap + sum->getWidth(), caption->getHeight()});
    line->setAnchor({0.5f, 0.5f});
    line->add(caption, {.at = line->at(0, 0.5f), .anchor = {0, 0.5f}});
    line->add(sum, {.at = {caption->getWidth() + gap + sum->getAnchor().x * sum->getWidth(), line->getHeight() / 2}});
    addLine(line, 82);
}

float VipManagerLayer::getLineHeight(const Node& page) const {
    return (page.getHeight() - BMLayout::toUnits(kHead)) / kLines;
}

Point VipManagerLayer::getPlace(const Node& page, float x, int line) const {
    return {x * getWidth(), (static_cast<float>(line) - 0.5f) * getLineHeight(page)};
}

void VipManagerLayer::showPage(int level, float seconds) {
    m_iLevel = level;
    const float width = m_pPages->getContainer()->getWidth() / kHighestVip;
    m_pPages->setOffset({static_cast<float>(1 - level) * width, 0}, seconds);
    m_pBack->setVisible(level > 1);
    m_pOn->setVisible(level < kHighestVip);
}

bool VipManagerLayer::touchBegan(const Touch& /*touch*/) {
    return true;
}

void VipManagerLayer::touchEnded(const Touch& touch) {
    const float moved = (isMirrored(*this) ? -1.0f : 1.0f) * touch.movedSinceStart().x;
    if (std::abs(moved) <= Touch::kTapLength) return;
    showPage(std::clamp(m_iLevel + (moved < 0 ? 1 : -1), 1, kHighestVip), kTurnSeconds);
}

void VipManagerLayer::callRecharge() {
    // Either one opens over the other, and leads back to it.
    if (getParent()->getTag() == iTAG_RECHARGE) return closeScreen(this, ExitDirection::Down);
    openScreen("RechargeLayer", {.in = this, .slide = ExitDirection::Down, .covers = true});
}
