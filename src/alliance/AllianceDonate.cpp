/*
 * Lets the player choose coins and diamonds and shows what they earn before he gives them. The two
 * pickers alone hold the amounts. Each change of them runs showContribution, which works out the
 * total, the size of the heap and the state of the button from both counts together. The button
 * sends the counts as they stand, and a successful reply closes the window. When a refresh is
 * announced, the pickers are built anew around what the player owns by then.
 */
#include "alliance/AllianceDonate.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/alliance/AllianceFunds.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "uikit/Missing.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/CountPicker.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Crest.h"

namespace {

// Of the panel.
constexpr float kCoinsRow = 0.352f;
constexpr float kDiamondsRow = 0.222f;
constexpr float kVaultMiddle = 0.4163f;
constexpr Point kVaultArms{0.5f, 0.55f};
/// Its coins roll over the vault's edge.
constexpr float kHeapFoot = 0.41f;
/// What it comes to stands on the vault's edge.
constexpr Size kResult{0.66f, 0.062f};
constexpr float kResultY = 0.415f;
constexpr float kDonateY = 0.087f;
constexpr float kVaultNameX = 0.07f;
constexpr float kVaultNameY = 0.782f;
constexpr float kEarningsY = 0.738f;
/// How large the heap is before anything is given, and with all that the player has.
constexpr float kLeastHeap = 0.8f;
// Added to the least heap in full when all is given, which makes 0.8 + 0.36 = 1.16.
constexpr float kMoreHeap = 0.36f;

}  // namespace

bool AllianceDonate::init() {
    if (!Layer::init()) return false;
    Node* window =
        uiAddWindow(this,
                    {.title = TranslateUI(Text::DonateTitle), .emblem = "emblem/coin.png", .size = WindowSize::Tall})
            .panel;
    window->add(Sprite::create("alliance/vault.png"), {.at = window->at(0.5f, kVaultMiddle)});
    // This node has the window's full size, so fractions of the panel mean the same places in it.
    m_pPanel = window->add(Node::create());
    m_pPanel->setContentSize(window->getContentSize());
    addTreasury();
    addPickers(0, 0);
    for (const auto& [icon, height] : {std::pair{IconType::Coin, kCoinsRow}, {IconType::Diamond, kDiamondsRow}}) {
        m_pPanel->add(Sprite::create(getIcon(icon)), {.at = m_pPanel->at(0.08f, height), .anchor = {0.5f, 0.5f}});
    }
    Node* result = m_pPanel->add(NineSlice::create("lord/row.png", {kResult.width * m_pPanel->getWidth(),
                                                                    kResult.height * m_pPanel->getHeight()}),
                                 {.at = m_pPanel->at(0.5f, kResultY)});
    m_pContribution = uiAddValue(result, TranslateUI(Text::DonateContribution), "", 0.06f, 0.5f);
    m_pContribution->setFont("Title", 34);
    m_pDonate = uiAddButton(m_pPanel, TranslateUI(Text::Donate), 0.5f, kDonateY,
                            {this, &AllianceDonate::callAllianceDonate}, ButtonSize::LLL, ButtonRank::Main);
    // Comes after the pickers, the total and the button, because it uses all of them without
    // asking whether they exist.
    showContribution();
    observe(this, "event_refresh_by_force", [this] {
        // Both counts are read as arguments before addPickers removes the pickers they come from,
        // so the player keeps what he had chosen.
        addPickers(m_pCoins->getCount(), m_pDiamonds->getCount());
        showContribution();
    });
    return true;
}

void AllianceDonate::addTreasury() {
    const std::string& alliance = getMyRole()->getAllianceName();
    // Anchored at its foot, the heap grows upwards from the vault's edge when showContribution
    // scales it.
    m_pHeap = m_pPanel->add(Sprite::create("alliance/heap.png"),
                            {.at = m_pPanel->at(0.5f, kHeapFoot), .anchor = {0.5f, 0}, .scale = kLeastHeap});
    // It leans on the heap.
    m_pPanel->add(Sprite::create(getCrest(alliance)), {.at = m_pPanel->at(kVaultArms.x, kVaultArms.y), .scale = 0.66f});
    const float width = (1 - 2 * kVaultNameX) * m_pPanel->getWidth();
    m_pPanel->add(Label::create(asWritten(alliance), {.font = "Title", .size = 36, .maxWidth = width}),
                  {.at = m_pPanel->at(0.5f, kVaultNameY)});
    // The contribution for no coins and a single diamond, as the rate to tell.
    m_pPanel->add(Label::create(formatStr(TranslateUI(Text::WhatDonationsEarn), getContribution(0, 1)),
                                {.size = 25, .color = kOnBoard.caption, .maxWidth = width}),
                  {.at = m_pPanel->at(0.5f, kEarningsY)});
}

void AllianceDonate::addPickers(int64_t coins, int64_t diamonds) {
    // A picker is given its limit when it is made, so a new limit takes a new picker. On the call
    // from init both pointers are still null.
    m_pPanel->remove(m_pCoins);
    m_pPanel->remove(m_pDiamonds);
    m_pCoins = addPicker(Text::DonateCoins, kCoinsRow, getMyRole()->getCoin(), coins);
    m_pDiamonds = addPicker(Text::DonateDiamonds, kDiamondsRow, getMyRole()->getMoney(), diamonds);
}

CountPicker* AllianceDonate::addPicker(Text caption, float height, int64_t most, int64_t count) {
    return CountPicker::addTo(m_pPanel, {.caption = TranslateUI(caption),
                                         .height = height,
                                         .most = most,
                                         .count = count,
                                         .look = kOnPanel,
                                         .changed = {this, &AllianceDonate::showContribution},
                                         .ended = {this, &AllianceDonate::typed}});
}

void AllianceDonate::typed(bool isAccepted) {
    // Zero in one picker is fine as long as the other holds something: 0 coins and 5 diamonds
    // pass, 0 and 0 bring the warning.
    const bool isNothing = m_pCoins->getCount() == 0 && m_pDiamonds->getCount() == 0;
    if (!isAccepted || isNothing) showWarning(TranslateUI(Text::EnterValidNumber));
}

void AllianceDonate::showContribution() {
    const int64_t contribution = getContribution(m_pCoins->getCount(), m_pDiamonds->getCount());
    m_pContribution->setText(num2str(contribution));
    // What everything the player owns would earn, as the measure for a full heap.
    const auto most = static_cast<float>(getContribution(getMyRole()->getCoin(), getMyRole()->getMoney()));
    // The root lets small gifts show: a quarter of the most gives half of the growth, 0.8 + 0.36 *
    // 0.5 = 0.98. The divisor is at least 1, so a player who owns nothing gets 0 / 1 and the least
    // heap instead of a division by zero.
    if (m_pHeap != nullptr)
        m_pHeap->setScale(kLeastHeap + kMoreHeap * std::sqrt(static_cast<float>(contribution) / std::max(most, 1.0f)));
    // An empty text stands for nothing missing. While the amounts earn nothing, the button carries
    // the hint to choose some.
    setMissing(m_pDonate, {.what = contribution > 0 ? "" : TranslateUI(Text::ChooseAmount)}, kOnPanel);
}

void AllianceDonate::callAllianceDonate() {
    donate(m_pCoins->getCount(), m_pDiamonds->getCount(), {this, &AllianceDonate::respAllianceDonate});
}

void AllianceDonate::respAllianceDonate(int status) {
    // After a failure the window stays open with the chosen counts.
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(Text::ThankYouForDonation));
    closeScreen(this);
}
