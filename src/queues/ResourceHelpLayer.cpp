/*
 * Shows who needs resources and lets the player help, ask, or withdraw his own request.
 * reqGetAllResourceHelpInfo asks the server, the answer refills m_vecRequests, and the list draws
 * its rows from there through fillRow. A row's button goes by way of MemberHelp, and after a
 * success the row is taken out here without loading again. PostHelpLayer gets the loading method
 * as its callback, so that a new request shows up once the answer is in.
 */
#include "queues/ResourceHelpLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "queues/Plea.h"
#include "queues/PostHelpLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Missing.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/RowList.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr float kResourceButtonHeight = 0.06f;
constexpr float kResourceListBottom = 0.12f;
// Where somebody needs both, one stands above the other.
constexpr float kGrainY = 0.46f;
constexpr float kIronY = 0.2f;
constexpr float kFontSize = 36;
/// Where members live: a request keeps its place.
constexpr int kPlaces = 3;
constexpr float kFontSizeOfBoth = 32;

}  // namespace

bool ResourceHelpLayer::init(Size size) {
    if (!Layer::init()) return false;
    // Comes first, as the list and the button are placed by fractions of this size.
    setContentSize(size);
    m_pList = RowList::addTo(
        this, {.hasBar = false,
               .fill = {this, &ResourceHelpLayer::fillRow},
               .height = [](int) { return BMLayout::toUnits(kPleaHeight); },
               .below = kResourceListBottom,
               .nothing = {TranslateUI(Text::NobodyNeedsResources), TranslateUI(Text::HowToAskAllianceForResources)}});
    m_pList->describe(TranslateUI(Text::EveryHandCounts), TranslateUI(Text::WhereHelpComesFrom));
    MenuItem* ask = uiAddButton(this, TranslateUI(Text::AskForResources), 0.5f, kResourceButtonHeight,
                                {this, &ResourceHelpLayer::callPostResourceReq}, ButtonSize::LLL, ButtonRank::Main);
    // PostHelpLayer makes the same check again before it sends.
    if (CityHelper::getBuildingByType(iTYPE_TOWN_MARKET) == nullptr)
        refuse(*ask, {.what = TranslateUI(Text::ResourcesNeedMarket)});
    // Comes last, because a good answer ends in m_pList.
    keepLoaded(this, &ResourceHelpLayer::reqGetAllResourceHelpInfo);
    return true;
}

void ResourceHelpLayer::reqGetAllResourceHelpInfo() {
    request(this, "getResourceTransportInfo", {getMyRoleId()}, &ResourceHelpLayer::respGetAllResourceHelpInfo);
}

void ResourceHelpLayer::respGetAllResourceHelpInfo(const getResourceTransportInfo& result) {
    // A failed load leaves the old rows standing.
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    m_vecRequests.clear();
    for (const auto& info : result.transportrequestinfo()) {
        // The values follow the order of the fields in ResourceHelpRequest; grain and iron are
        // both int, so the compiler wouldn't notice if they changed places there. Amounts below 0
        // become 0, or sendResources would add to the player's stock instead of taking from it.
        m_vecRequests.push_back({info.transportrequestid(), info.requesterid(), info.requestername(),
                                 std::max(info.grain(), 0), std::max(info.iron(), 0), info.requesttime()});
    }
    initScrollView();
}

void ResourceHelpLayer::initScrollView() {
    // Has to follow each change of m_vecRequests, as fillRow reads it by row number without a
    // check.
    m_pList->reload(static_cast<int>(m_vecRequests.size()));
}

void ResourceHelpLayer::fillRow(TableCell* row, int index) {
    const ResourceHelpRequest& request = m_vecRequests[static_cast<size_t>(index)];
    // Iron decides the picture where both are needed. Request 7 for iron gets place 1, as 7 % 3 =
    // 1, and still does after a reload.
    uiAddPlea(row, request.requesterName,
              formatStr("vista/plea_%s_%d.png", request.ironSum > 0 ? "iron" : "grain",
                        static_cast<int>(request.requestId % kPlaces)));
    const bool needsBoth = request.grainSum > 0 && request.ironSum > 0;
    const bool isMine = request.requesterId == getMyRoleId();
    // Red is what the player can't give.
    const auto addNeed = [&](RsType type, int amount, int held, float y) {
        // A kind that isn't asked for takes no space, and the other one then stands level with the
        // button.
        if (amount <= 0) return;
        // With 500 asked for and 400 held the number takes the bad colour; a request of the
        // player's own keeps the plain one.
        row->add(ResTagLayer::create(type, amount, needsBoth ? kFontSizeOfBoth : kFontSize),
                 {.at = row->at(kPleaNeed, needsBoth ? y : kPleaLine)})
            ->setColor(isMine || held >= amount ? kOnPanel.value : kOnPanel.bad);
    };
    addNeed(RsType::Grain, request.grainSum, getMyCity()->getTotalGrain(), kGrainY);
    addNeed(RsType::Iron, request.ironSum, getMyCity()->getTotalIron(), kIronY);
    const auto act = isMine ? &ResourceHelpLayer::callRemoveOwerReq : &ResourceHelpLayer::callResourceHelp;
    // The button keeps a copy of the request, since the vector may be refilled while the row
    // stands.
    uiAddButton(row, TranslateUI(isMine ? Text::CancelHelp : Text::HelpMember), kPleaAnswer, kPleaLine,
                {this, [this, act, request] { (this->*act)(request); }}, ButtonSize::L,
                isMine ? ButtonRank::Quiet : ButtonRank::Act);
}

void ResourceHelpLayer::remove(const ResourceHelpRequest& request) {
    // Goes by id, as the row number may have changed while the answer was on its way. The request
    // passed in must be a copy and not an element of the vector, whose elements shift during the
    // erasing.
    std::erase_if(m_vecRequests, [&request](const auto& one) { return one.requestId == request.requestId; });
    initScrollView();
}

void ResourceHelpLayer::callPostResourceReq() {
    openScreen(PostHelpLayer::create({this, &ResourceHelpLayer::reqGetAllResourceHelpInfo}));
}

void ResourceHelpLayer::callResourceHelp(const ResourceHelpRequest& request) {
    // On a failure the row stays, so that the player can try again.
    sendResources(request, {this, [this, request](int status) {
                                if (status != iSUCCESS) return alertRespInfo(status);
                                remove(request);
                                showToast(TranslateUI(Text::ResourcesSent));
                            }});
}

void ResourceHelpLayer::callRemoveOwerReq(const ResourceHelpRequest& request) {
    cancelRequest(request, {this, [this, request](int status) {
                                if (status != iSUCCESS) return alertRespInfo(status);
                                remove(request);
                            }});
}
