#include "alliance/AllianceDonate.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/alliance/AllianceFunds.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/CountPicker.h"
#include "uikit/panels/Crest.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ResultPlate.h"

namespace {

// Of the panel.
constexpr float kCoinsRow = 0.395f;
constexpr float kDiamondsRow = 0.265f;
constexpr float kVaultMiddle = 0.6315f;
constexpr Point kVaultArms{0.5f, 0.52f};
/// Its coins roll over the vault's edge.
constexpr float kHeapFoot = 0.432f;
constexpr float kVaultNameX = 0.07f;
constexpr float kVaultNameY = 0.782f;
constexpr float kEarningsY = 0.738f;
/// How large the heap is before anything is given, and with all that the player has.
constexpr float kLeastHeap = 0.8f;
constexpr float kMoreHeap = 0.4f;

}  // namespace

bool AllianceDonate::init() {
    if (!Layer::init()) return false;
    m_pPanel =
        uiAddWindow(this,
                    {.title = TranslateUI(Text::DonateTitle), .emblem = "emblem/coin.png", .size = WindowSize::Tall})
            .panel;
    addTreasury();
    addPickers(0, 0);
    for (const auto& [icon, height] : {std::pair{IconType::Coin, kCoinsRow}, {IconType::Diamond, kDiamondsRow}}) {
        m_pPanel->add(Sprite::create(getIcon(icon)), {.at = m_pPanel->at(0.08f, height), .anchor = {0.5f, 0.5f}});
    }
    m_pContribution = uiAddResult(m_pPanel, TranslateUI(Text::DonateContribution), "vista/contribution.png");
    m_pDonate = uiAddButton(m_pPanel, TranslateUI(Text::Donate), 0.77f, 0.1f,
                            {this, &AllianceDonate::callAllianceDonate}, ButtonSize::LL, ButtonRank::Main);
    showContribution();
    observe(this, "event_refresh_by_force", [this] {
        addPickers(m_pCoins->getCount(), m_pDiamonds->getCount());
        showContribution();
    });
    return true;
}

void AllianceDonate::addTreasury() {
    const std::string& alliance = getMyRole()->getAllianceName();
    m_pPanel->add(Sprite::create("alliance/vault.png"), {.at = m_pPanel->at(0.5f, kVaultMiddle)});
    m_pHeap = m_pPanel->add(Sprite::create("alliance/heap.png"),
                            {.at = m_pPanel->at(0.5f, kHeapFoot), .anchor = {0.5f, 0}, .scale = kLeastHeap});
    // It leans on the heap.
    m_pPanel->add(Sprite::create(getCrest(alliance)), {.at = m_pPanel->at(kVaultArms.x, kVaultArms.y), .scale = 0.66f});
    const float width = (1 - 2 * kVaultNameX) * m_pPanel->getWidth();
    m_pPanel->add(Label::create(asWritten(alliance), {.font = "Title", .size = 36, .maxWidth = width}),
                  {.at = m_pPanel->at(0.5f, kVaultNameY)});
    m_pPanel->add(Label::create(formatStr(TranslateUI(Text::WhatDonationsEarn), getContribution(0, 1)),
                                {.size = 25, .color = kOnBoard.caption, .maxWidth = width}),
                  {.at = m_pPanel->at(0.5f, kEarningsY)});
}

void AllianceDonate::addPickers(int64_t coins, int64_t diamonds) {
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
                                         .changed = {this, &AllianceDonate::showContribution},
                                         .ended = {this, &AllianceDonate::typed}});
}

void AllianceDonate::typed(bool isAccepted) {
    const bool isNothing = m_pCoins->getCount() == 0 && m_pDiamonds->getCount() == 0;
    if (!isAccepted || isNothing) showToast(TranslateUI(Text::EnterValidNumber));
}

void AllianceDonate::showContribution() {
    const int64_t contribution = getContribution(m_pCoins->getCount(), m_pDiamonds->getCount());
    m_pContribution->setText(num2str(contribution));
    const auto most = static_cast<float>(getContribution(getMyRole()->getCoin(), getMyRole()->getMoney()));
    m_pHeap->setScale(kLeastHeap + kMoreHeap * std::sqrt(static_cast<float>(contribution) / std::max(most, 1.0f)));
    setMissing(m_pDonate, contribution > 0 ? "" : TranslateUI(Text::ChooseAmount), kOnPanel);
}

void AllianceDonate::callAllianceDonate() {
    donate(m_pCoins->getCount(), m_pDiamonds->getCount(), {this, &AllianceDonate::respAllianceDonate});
}

void AllianceDonate::respAllianceDonate(int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(Text::ThankYouForDonation));
    closeScreen(this);
}
