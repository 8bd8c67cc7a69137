/*
 * Shows the hero and the coins that come with the first recharge, and leads the player from the
 * recharge to the claim. The server's answer updates the stored hero, coins and state, and the
 * card, the texts and the button are drawn from these. While the state is Locked the button opens
 * the recharge, which gets reqGetInfo as its callback so that the state can be asked for anew. A
 * successful claim sets the state to Done on the spot.
 */
#include "activities/ActivityShouChong.h"

#include "activities/HeroCardWidgets.h"
#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/activities/FirstRecharge.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/GameTerms.h"
#include "uikit/Recharge.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroLook.h"

bool ActivityShouChong::init() {
    if (!ActivityCSUILayer::init("cstudioui/activity_sclb.json", Text::FirstPurchase)) return false;
    onTap(getRootLayout(), "ok_btn", {this, &ActivityShouChong::callOk});
    Widget* front = findWidget(getRootLayout(), "Panel_heroF");
    Widget* back = findWidget(getRootLayout(), "Panel_heroB");
    // The button is already wired, so a layout without both sides of the card still opens; it just
    // can't be turned.
    if (front == nullptr || back == nullptr) return true;
    onTap(*front, {this, [front, back] { turnCard(*front, *back); }});
    onTap(*back, {this, [front, back] { turnCard(*back, *front); }});
    return true;
}

void ActivityShouChong::reqGetInfo() {
    request(this, "getFirstRechargeInfo", {getMyRoleId()}, &ActivityShouChong::respGetInfo, {.wait = false});
}

void ActivityShouChong::respGetInfo(const getFirstRechargeInfo& gift) {
    if (gift.operatestatus() != iSUCCESS) return alertRespInfo(gift.operatestatus());
    // What the answer leaves out stays as it was.
    const HeroReward before = m_oHero;
    // A getter returns the default for a field that wasn't sent. Without these checks, an answer
    // without coins would set a known amount to 0.
    if (gift.has_baseheroid()) m_oHero.variant = gift.baseheroid();
    if (gift.has_heroinitgrowth()) m_oHero.growth = gift.heroinitgrowth();
    if (gift.has_awardcoin()) m_iCoins = gift.awardcoin();
    if (gift.has_status()) m_eState = toTargetState(gift.status());
    // Where no hero is promised, there is nothing to recharge for or to claim.
    if (m_oHero.variant == 0) return;
    // A card that is shown already may have been turned.
    if (m_oHero != before) initHeroInfo();
    describeGift();
    if (Widget* coins = findWidget(getRootLayout(), "item_wp")) {
        showReward(*coins, {RsType::Coin, m_iCoins});
        coins->setVisible(m_iCoins > 0);
    }
    // Ready and Done share the second text, since the purchase has been made in both.
    setText(getRootLayout(), "alert_lb",
            TranslateUI(m_eState == TargetState::Locked ? Text::OnlyForFirstPurchase : Text::FirstPurchaseMade));
    showClaim(m_eState);
}

void ActivityShouChong::initHeroInfo() {
    Widget* front = findWidget(getRootLayout(), "Panel_heroF");
    // The story on the back is filled in only once the front could be shown, so the two sides
    // don't tell of different heroes.
    if (front == nullptr || !showHeroCard(*front, m_oHero)) return;
    if (Widget* back = findWidget(getRootLayout(), "Panel_heroB")) showHeroStory(*back, m_oHero);
}

void ActivityShouChong::describeGift() {
    const Ref<BaseHeroEx> variant = rowsOf<BaseHeroEx>().find(m_oHero.variant);
    // Without the hero's rows there is no name to put in, and the description stays as it is.
    if (variant == nullptr || variant->getBaseHero() == nullptr) return;
    setMarkup(getRootLayout(), "act_desc",
              formatStr(TranslateUI(Text::AboutFirstPurchase), getHeroColorHexStr(HeroLook(m_oHero.variant).quality),
                        variant->getBaseHero()->getName(), m_iCoins));
}

void ActivityShouChong::callOk() {
    if (m_eState == TargetState::Locked) openRecharge({this, &ActivityShouChong::reqGetInfo});
    // Locked has opened the recharge and ends here, and so does Done; only Ready goes on to the
    // claim.
    if (m_eState != TargetState::Ready) return;
    beginClaim();
    claimFirstRechargeHero(m_oHero.variant, {this, &ActivityShouChong::respGetReward});
}

void ActivityShouChong::respGetReward(int status) {
    // Comes before the status check, so that a failed claim is ended as well.
    endClaim(status);
    if (status != iSUCCESS) return alertRespInfo(status);
    showFlight({{.what = m_oHero}}, {.heading = TranslateUI(Text::NewHeroJoined), .present = kParcel});
    m_eState = TargetState::Done;
    showClaim(m_eState);
}
