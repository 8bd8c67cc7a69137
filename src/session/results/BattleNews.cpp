#include "session/results/BattleNews.h"

#include "base/NodeId.h"
#include "base/SceneTable.h"
#include "base/SessionSingleton.h"
#include "engine/actions/Actions.h"
#include "engine/controls/MenuItem.h"
#include "localdb/Texts.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/NodeVisibility.h"
#include "uikit/Openings.h"
#include "uikit/ReplayOrder.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/Moment.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/panels/Frames.h"

namespace {

constexpr int kLooksAtMost = 12;
constexpr float kOfferSeconds = 6;
/// Above the banner of the mission.
constexpr float kOfferY = 0.3f;
constexpr float kTitleRise = 52;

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
    void openReport() { ::openReport(m_pReport); }

    Ref<Email> m_pReport;
    int m_iLooks = 0;
    Weak<Node> m_pOffer;
};

void BattleNews::look() {
    const bool isSeen = isFree();
    if (!isSeen && ++m_iLooks < kLooksAtMost) return;
    timers().unschedule({this, &BattleNews::look});
    if (isSeen) play();
}

void BattleNews::offer(const Ref<Email>& report) {
    Node* popup = isFree() && isInSight(report->getArgs().battleend().dstnodeid()) ? getPopupLayer() : nullptr;
    if (popup == nullptr) return;
    m_pReport = report;
    if (m_pOffer != nullptr) m_pOffer->removeFromParent();
    MenuItem* button = uiAddButton(popup, TranslateUI(Text::Replay), 0.5f, kOfferY, {this, &BattleNews::play});
    button->add(NamePlate::create(report->getEmailName(), {.size = 24, .maxWidth = 0.8f * BMLayout::size().width}),
                {.at = button->at(0.5f, 0.5f) + Point{0, BMLayout::toUnits(kTitleRise)}});
    m_pOffer = button->getParent();
    m_pOffer->run(sequence(delay(kOfferSeconds), removeSelf()));
}

void BattleNews::play() {
    if (m_pOffer != nullptr) m_pOffer->removeFromParent();
    openScreen("BattleRepLayer", ReplayOrder{.battle = m_pReport->getArgs().battleend(), .isReport = false},
               {.closed = {this, &BattleNews::openReport}});
}

}  // namespace

void showFirstBattle(const Ref<Email>& report) {
    BattleNews::createInstance()->show(report);
}

void offerBattle(const Ref<Email>& report) {
    BattleNews::createInstance()->offer(report);
}
