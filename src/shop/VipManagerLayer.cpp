/*
 * Sets a page for each VIP level that has a row side by side in a scroll view, and moves the view
 * from page to page. init builds the pages first and the turn buttons next, then opens the page of
 * the player's own level. Buttons and swipes both end in showPage, which keeps m_iLevel, the
 * scroll offset and the visibility of the two turn buttons in step. The recharge button leads to
 * the shop screen, or back to it if this one was opened from there.
 */
#include "shop/VipManagerLayer.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/touch/Touch.h"
#include "engine/views/ScrollView.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseVip.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "shop/VipPage.h"
#include "shop/VipProgress.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"

namespace {

constexpr float kTurnSeconds = 0.3f;

// Of the window.
constexpr float kPagesHeight = 0.675f;
/// From a page to the next one, of its width.
constexpr float kPageStep = 1.1f;

constexpr float kRechargeScale = 0.82f;
// In the pixels of pictures.
constexpr float kPageWidth = 690;
constexpr float kTurnX = 14;
constexpr float kTurnDown = 190;

}  // namespace

// The order is fixed: addTurns places its buttons by m_pPages, and showPage needs the view and
// both buttons.
bool VipManagerLayer::init() {
    if (!Layer::init() || getMyRole() == nullptr) return false;
    setTag(iTAG_VIP);
    uiAddPage(this, {.title = TranslateUI(Text::VipTitle), .board = Board::None, .ground = "throne/wall.png"});
    const std::string recharge = TranslateUI(Text::RechargeForVip);
    MenuItem* button =
        uiAddButton(this, recharge, 0.77f, 0.85f, {this, &VipManagerLayer::callRecharge}, ButtonSize::LLL);
    button->setScale(kRechargeScale);
    add(VipProgress::create());
    addPages();
    addTurns();
    // A player at level 0 starts on page 1, as the pages begin there.
    showPage(std::clamp(getMyRole()->getVipLevel(), 1, kHighestVip), 0);
    takeTouches();
    return true;
}

void VipManagerLayer::addTurns() {
    // Above the pages, which are above the other buttons.
    Node* sides = add(Node::create());
    sides->setContentSize(getContentSize());
    const Size page = m_pPages->getContentSize();
    const auto addTurn = [&](const char* name, float x, int step) {
        const std::string picture = std::string("SecondUIBtn/") + name;
        // At either end the clamp keeps the step from leaving 1 to kHighestVip.
        const auto turn = [this, step] { showPage(std::clamp(m_iLevel + step, 1, kHighestVip), kTurnSeconds); };
        MenuItem* button = uiAddButton(
            sides, makeButton({.normal = picture + "n.png", .pressed = picture + "p.png"}, {this, turn}), 0, 0);
        button->setPosition(m_pPages->getPosition() + Point{x, page.height - BMLayout::toUnits(kTurnDown)});
        return button;
    };
    const float side = BMLayout::toUnits(kTurnX);
    m_pBack = addTurn("turn_back", side, -1);
    m_pOn = addTurn("turn_on", page.width - side, 1);
}

void VipManagerLayer::addPages() {
    const Size page{BMLayout::toUnits(kPageWidth), kPagesHeight * getHeight()};
    const float width = kPageStep * page.width;
    const auto pages = Node::create();
    pages->setContentSize({width * kHighestVip, page.height});
    for (int level = 1; level <= kHighestVip; ++level) {
        // A level without a row leaves its place empty, so the pages after it keep the offsets
        // that showPage reckons with.
        const BaseVip* vip = rowsOf<BaseVip>().find(level);
        if (vip != nullptr) pages->add(createVipPage(*vip, page), {.at = {static_cast<float>(level - 1) * width, 0}});
    }
    add(Sprite::create("throne/room.png"), {.at = at(0.5f, 0.037f) + Point{0, page.height}, .anchor = {0.5f, 1}});
    m_pPages = add(ScrollView::create({.size = page, .direction = Direction::Horizontal, .container = pages}),
                   {.at = at(0.5f, 0.037f) - Point{page.width / 2, 0}});
    // It never follows a finger: a swipe turns a whole page.
    m_pPages->setTouchEnabled(false);
}

void VipManagerLayer::showPage(int level, float seconds) {
    m_iLevel = level;
    // The container is kHighestVip steps wide, so this gives back the step of addPages, gap
    // included. Page 3 is reached by moving the container two steps to the left, (1 - 3) * width.
    const float width = m_pPages->getContainer()->getWidth() / kHighestVip;
    m_pPages->setOffset({static_cast<float>(1 - level) * width, 0}, seconds);
    m_pBack->setVisible(level > 1);
    m_pOn->setVisible(level < kHighestVip);
}

bool VipManagerLayer::touchBegan(const Touch& /*touch*/) {
    return true;
}

void VipManagerLayer::touchEnded(const Touch& touch) {
    // In a mirrored layout the same movement of a finger counts the other way, so its sign is
    // turned before the direction is chosen.
    const float moved = (isMirrored(*this) ? -1.0f : 1.0f) * touch.movedSinceStart().x;
    if (std::abs(moved) <= Touch::kTapLength) return;
    showPage(std::clamp(m_iLevel + (moved < 0 ? 1 : -1), 1, kHighestVip), kTurnSeconds);
}

void VipManagerLayer::callRecharge() {
    // Either one opens over the other, and leads back to it.
    if (getParent()->getTag() == iTAG_RECHARGE) return closeScreen(this, ExitDirection::Down);
    openScreen("RechargeLayer", {.in = this, .slide = ExitDirection::Down, .covers = true});
}
