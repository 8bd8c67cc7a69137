#include "shop/VipManagerLayer.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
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
constexpr float kPagesHeight = 0.68f;
constexpr float kTextLeft = 0.1f;
constexpr float kTextWidth = 0.7f;

/// A page has so many lines.
constexpr float kLines = 14;
constexpr int kHeadLine = 13;
/// Of a line.
constexpr float kPlateShare = 0.92f;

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

/// Only shows that there is a page on this side.
Node* addArrow(Node* screen, bool pointsRight) {
    const Ref<Sprite> arrow = Sprite::create("mainBg/zjmyoujiantou02.png");
    if (!pointsRight) arrow->setScaleX(-1);
    return screen->add(arrow, {.at = screen->at(pointsRight ? 0.955f : 0.045f, 0.375f)});
}

}  // namespace

bool VipManagerLayer::init() {
    if (!Layer::init() || getMyRole() == nullptr) return false;
    setTag(iTAG_VIP);
    uiAddPage(this, {.title = TranslateUI(Text::VipTitle)});
    for (const float height : {0.71f, 0.05f}) {
        add(Sprite::create("SecondUIBG/fengexianlan02.png"), {.at = at(0.5f, height)});
    }
    const std::string recharge = TranslateUI(Text::RechargeForVip);
    setCaption(uiAddButton(this, recharge, 0.8f, 0.85f, {this, &VipManagerLayer::callRecharge}, ButtonSize::LL),
               recharge, 22);
    add(VipProgress::create());
    addPages();
    // The pages follow one another in the same way whatever is read on them.
    Node* sides = add(Node::create());
    sides->setContentSize(getContentSize());
    m_pLeft = addArrow(sides, false);
    m_pRight = addArrow(sides, true);
    showPage(std::clamp(getMyRole()->getVipLevel(), 1, kHighestVip), 0);
    takeTouches();
    return true;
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
    m_pPages = add(ScrollView::create({.size = page, .direction = Direction::Horizontal, .container = pages}),
                   {.at = at(0.5f, 0.03f) - Point{page.width / 2, 0}});
    // It never follows a finger: a swipe turns a whole page.
    m_pPages->setTouchEnabled(false);
}

Ref<Node> VipManagerLayer::makePage(const BaseVip& vip, Size size) const {
    auto page = Node::create();
    page->setContentSize(size);
    addHead(page.get(), vip);
    for (const Privilege& privilege : listPrivileges(vip)) {
        if (privilege.text.empty()) continue;
        page->add(NineSlice::create("vista/setting.png", {page->getWidth(), kPlateShare * page->getHeight() / kLines}),
                  {.at = {page->getWidth() / 2, getPlace(*page, 0, privilege.line).y}});
        page->add(Sprite::create(formatStr("privilege/%d.png", privilege.line)),
                  {.at = getPlace(*page, kTextLeft / 2, privilege.line)});
        addText(page.get(), privilege.text, getPlace(*page, kTextLeft, privilege.line),
                isNew(privilege, vip.getVipLevel()) ? kOnCloth.caption : kOnBoard.value, kTextWidth);
    }
    return page;
}

void VipManagerLayer::addHead(Node* page, const BaseVip& vip) const {
    const float gap = BMLayout::toUnits(10);
    const Sprite* sign = page->add(Sprite::create(formatStr("SecondUIBG/vip%d.png", vip.getVipLevel())),
                                   {.at = getPlace(*page, kTextLeft, kHeadLine), .anchor = {0, 0.5f}});
    const Point behindSign{sign->getBoundingBox().right() + gap, sign->getPosition().y};
    addText(page, TranslateUI(Text::Privileges), behindSign, kOnBoard.caption, 0.16f);
    const Label* sum =
        addText(page, TranslateUI(Text::RechargedInAll), getPlace(*page, 0.42f, kHeadLine), kOnBoard.value, 0.25f);
    const Ref<ResTagLayer> diamonds = ResTagLayer::create(RsType::Diamond, vip.getDiamond(), 26);
    page->add(diamonds, {.at = {sum->getBoundingBox().right() + gap + diamonds->getWidth() / 2, sum->getPosition().y}});
}

Point VipManagerLayer::getPlace(const Node& page, float x, int line) const {
    return {x * getWidth(), static_cast<float>(line) * page.getHeight() / kLines};
}

Label* VipManagerLayer::addText(Node* page, const std::string& text, Point at, Color color, float width) const {
    const TextStyle style{.font = "Arial", .color = color, .maxWidth = width * getWidth()};
    return page->add(Label::create(text, style), {.at = at, .anchor = {0, 0.5f}});
}

void VipManagerLayer::showPage(int level, float seconds) {
    m_iLevel = level;
    const float width = m_pPages->getContainer()->getWidth() / kHighestVip;
    m_pPages->setOffset({static_cast<float>(1 - level) * width, 0}, seconds);
    m_pLeft->setVisible(level > 1);
    m_pRight->setVisible(level < kHighestVip);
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
