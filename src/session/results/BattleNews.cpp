#include "session/results/BattleNews.h"

#include "base/NodeId.h"
#include "base/SceneTable.h"
#include "base/SessionSingleton.h"
#include "engine/actions/Actions.h"
#include "engine/controls/MenuItem.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/shop/Gains.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/NodeVisibility.h"
#include "uikit/Openings.h"
#include "uikit/ReplayOrder.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/moments/Moment.h"
#include "uikit/panels/Frames.h"

namespace {

constexpr int kLooksAtMost = 12;
constexpr float kOfferSeconds = 6;
/// The battle's own pictures come first.
constexpr float kUntilPrepared = 3;
/// From the corner of what the bars leave free.
constexpr Point kOffer{44, 44};

/// Where the player could talk to others, nothing is in front of him.
bool isFree() {
    return findThing(Thing::Chat) != nullptr && !isStoryTold() && !isMomentShown();
}

/// Whether he looks at the map where it lies.
bool isInSight(int nodeId) {
    const int land = getLandId(nodeId);
    if (land >= 5) return getTagOfRootLayer() == iTAG_LAYER_OUTER_CITY;
    return getTagOfRootLayer() == iTAG_LAYER_BATTLE_MAP && ShownLand::sm_eLandType == land;
}

class BattleNews final : public Object, public SessionSingleton<BattleNews> {
public:
    void show(const Ref<Email>& report) {
        m_pReport = report;
        m_iLooks = 0;
        timers().schedule({this, &BattleNews::look}, {.every = 0.25f});
        look();
    }
    void offer(const Ref<Email>& report);

private:
    void look();
    void play();
    /// Its pictures are read while he looks at the battle.
    void prepareEnd() { m_pEnd = makeScreen("AftermathLayer", m_pReport); }
    void tell();

    Ref<Email> m_pReport;
    /// What it came to; null where that is told in another way.
    Ref<Layer> m_pEnd;
    int m_iLooks = 0;
    Weak<Node> m_pOffer;
};

void BattleNews::look() {
    const bool isSeen = isFree();
    if (!isSeen && ++m_iLooks < kLooksAtMost) return;
    timers().unschedule({this, &BattleNews::look});
    isSeen ? play() : showSpoils(m_pReport->getArgs().battleend());
}

void BattleNews::offer(const Ref<Email>& report) {
    Node* popup = isFree() && isInSight(report->getArgs().battleend().dstnodeid()) ? getPopupLayer() : nullptr;
    const auto decline = [report] { showSpoils(report->getArgs().battleend()); };
    if (popup == nullptr) return decline();
    m_pReport = report;
    if (m_pOffer != nullptr) m_pOffer->removeFromParent();
    const Rect free = getFreeArea();
    const Size window = BMLayout::size();
    MenuItem* button = uiAddButton(
        popup, makeButton({.normal = "SecondUIBtn/bfbofangn.png"}, {this, &BattleNews::play}),
        (free.x + BMLayout::toUnits(kOffer.x)) / window.width, (free.y + BMLayout::toUnits(kOffer.y)) / window.height);
    m_pOffer = button->getParent();
    m_pOffer->run(sequence(delay(kOfferSeconds), call({this, decline}), removeSelf()));
}

void BattleNews::play() {
    if (m_pOffer != nullptr) m_pOffer->removeFromParent();
    openScreen("BattleRepLayer", ReplayOrder{.battle = m_pReport->getArgs().battleend(), .isReport = false},
               {.closed = {this, &BattleNews::tell}});
    timers().scheduleOnce({this, &BattleNews::prepareEnd}, kUntilPrepared);
}

void BattleNews::tell() {
    // He may have left it at once.
    timers().unschedule({this, &BattleNews::prepareEnd});
    if (m_pEnd == nullptr) prepareEnd();
    if (openScreen(std::exchange(m_pEnd, nullptr)) == nullptr) openReport(m_pReport);
}

}  // namespace

void showSpoils(const battleEnd& result) {
    for (const auto& prop : result.propinfo()) showGain(prop.id(), prop.count(), 0);
    for (const auto& piece : result.equipmentinfo()) {
        const BaseWeapon* kind = rowsOf<BaseWeapon>().find(piece.baseequipmentid());
        showGain(piece.baseequipmentid(), 1, kind != nullptr ? kind->getQuality() : 0);
    }
}

void showBattle(const Ref<Email>& report) {
    BattleNews::createInstance()->show(report);
}

void offerBattle(const Ref<Email>& report) {
    BattleNews::createInstance()->offer(report);
}
