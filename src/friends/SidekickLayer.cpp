#include "friends/SidekickLayer.h"

#include <utility>

#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseVip.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"
#include "session/Responser.h"
#include "uikit/Addressee.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Crest.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/LordParts.h"
#include "uikit/panels/RowList.h"
#include "uikit/panels/RowMenu.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// So many have room on a list without any VIP level.
constexpr int kRoomForAll = 20;

constexpr int kPostersInLine = 2;
// In the pixels of pictures.
constexpr float kPosterRow = 424;
/// Of a poster: the window for the face, and the texts below it.
constexpr Rect kFace{0.14f, 0.33f, 0.72f, 0.55f};
constexpr float kPosterName = 0.25f;
constexpr float kPosterFacts = 0.14f;

}  // namespace

bool SidekickLayer::init(const SidekickKind& kind) {
    if (!Layer::init()) return false;
    m_pKind = &kind;
    m_pBoard = uiAddPage(this, {.cover = Cover::Friends, .title = TranslateUI(kind.title), .help = kind.help}).board;
    const auto touched = [this](int index) {
        if (m_pKind->hasPosters) return;
        AudioMgr::sharedInstance().musicButtonClick();
        openMenu(*m_pList->getRow(index), index);
    };
    const auto posterHeight = [](int) { return BMLayout::toUnits(kPosterRow); };
    m_pList = RowList::addTo(m_pBoard,
                             {.hasBar = false,
                              .fill = {this, &SidekickLayer::fillRow},
                              .touched = {this, touched},
                              .picture = "di003.png",
                              .height = kind.hasPosters ? posterHeight : std::function<float(int)>(),
                              .below = kind.below,
                              .nothing = {TranslateUI(kind.none), TranslateUI(kind.hint), kind.emblem, kind.vista}});
    m_pList->describe("", TranslateUI(kind.hint));
    m_pCount = m_pBoard->add(Label::create("", {.font = "Title", .size = 26}), {.at = m_pBoard->at(0.5f, kind.count)});
    observe(this, "event_refresh_by_force", &SidekickLayer::refresh);
    return m_pList != nullptr;
}

void SidekickLayer::onEnter() {
    Layer::onEnter();
    reqSidekicks();
}

void SidekickLayer::setTouchEnabled(bool enabled) {
    Layer::setTouchEnabled(enabled);
    if (enabled && std::exchange(m_bIsStale, false)) reqSidekicks();
}

void SidekickLayer::refresh() {
    if (isTouchEnabled()) {
        reqSidekicks();
    } else {
        m_bIsStale = true;
    }
}

void SidekickLayer::reqSidekicks() {
    request(this, "getSidekickList", {getMyRoleId(), m_pKind->id}, &SidekickLayer::respSidekicks);
}

void SidekickLayer::respSidekicks(const getSidekickList& result) {
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    m_vecSidekicks.clear();
    for (const auto& info : result.friendinfo()) {
        m_vecSidekicks.push_back({.id = info.roleid(),
                                  .name = info.rolename(),
                                  .level = info.rolelevel(),
                                  .alliance = info.alliancename(),
                                  .isAway = m_pKind->tellsPresence && !info.online(),
                                  .nodeId = info.nodeid()});
    }
    showSidekicks();
}

void SidekickLayer::showSidekicks() {
    RowMenu::closeOf(*this);
    const int count = static_cast<int>(m_vecSidekicks.size());
    const BaseVip* vip = getMyBaseVip();
    const int room = kRoomForAll + (vip != nullptr ? m_pKind->getExtraRoom(*vip) : 0);
    m_pCount->setText(formatStr("%s: %d / %d", TranslateUI(m_pKind->title), count, room));
    m_pList->reload(m_pKind->hasPosters ? (count + kPostersInLine - 1) / kPostersInLine : count);
}

void SidekickLayer::fillRow(TableCell* row, int index) {
    if (m_pKind->hasPosters) {
        row->add(Sprite::create("enemy/board.png"), {.at = row->at(0.5f, 0.5f)});
        for (int i = 0; i < kPostersInLine; ++i) addPoster(row, kPostersInLine * index + i);
        return;
    }
    const Sidekick& lord = m_vecSidekicks[static_cast<size_t>(index)];
    const bool isAlone = lord.alliance.empty();
    uiAddPerson(row, {.picture = Sprite::create(getArms(lord.name)),
                      .name = lord.name,
                      .facts = {{TranslateUI(Text::LevelColumn), std::to_string(lord.level)},
                                {.value = isAlone ? TranslateUI(Text::NoAlliance) : lord.alliance,
                                 .sign = isAlone ? std::string() : getCrest(lord.alliance)}},
                      .color = lord.isAway ? kAway : kOnBoard.value,
                      .isOnline = m_pKind->tellsPresence ? std::optional(!lord.isAway) : std::nullopt});
    addWayOn(row);
}

void SidekickLayer::addPoster(TableCell* row, int index) {
    const int count = static_cast<int>(m_vecSidekicks.size());
    if (index >= count) return;
    const Sidekick& lord = m_vecSidekicks[static_cast<size_t>(index)];
    const Ref<Sprite> poster = Sprite::create("enemy/poster.png");
    if (poster == nullptr) return;
    if (const Ref<Sprite> face = Sprite::create(getFigure(lord.name))) {
        const Size size{kFace.width * poster->getWidth(), kFace.height * poster->getHeight()};
        Node* window = poster->add(Node::create(), {.at = poster->at(kFace.x, kFace.y)});
        window->setContentSize(size);
        window->setClipping(true);
        window->add(face, {.at = {size.width / 2, 1.17f * size.height},
                           .anchor = {0.5f, 1},
                           .scale = 1.3f * size.width / face->getWidth()});
    }
    const float width = 0.8f * poster->getWidth();
    poster->add(Label::create(lord.name, {.font = "Title", .size = 38, .color = kOnPanel.value, .maxWidth = width}),
                {.at = poster->at(0.5f, kPosterName)});
    const std::string level = TranslateUI(Text::LevelColumn) + " " + std::to_string(lord.level);
    const std::string& alliance = lord.alliance.empty() ? TranslateUI(Text::NoAlliance) : lord.alliance;
    poster->add(Label::create(level + " · " + alliance, {.size = 25, .color = kOnPanel.value, .maxWidth = width}),
                {.at = poster->at(0.5f, kPosterFacts)});
    // The last one may hang alone.
    const bool isAlone = index % kPostersInLine == 0 && index + 1 == count;
    const float x = isAlone ? 0.5f : (static_cast<float>(index % kPostersInLine) + 0.5f) / kPostersInLine;
    uiAddButton(row,
                makeButton({.normal = poster}, {this, [this, node = poster.get(), index] { openMenu(*node, index); }}),
                x, 0.5f);
}

void SidekickLayer::openMenu(const Node& place, int index) {
    const Sidekick& lord = m_vecSidekicks[static_cast<size_t>(index)];
    const auto look = [this, id = lord.id] { Responser::reqGetRoleInfo(this, id); };
    const auto write = [this, name = lord.name] { callSendEmail(name); };
    const auto locate = [this, nodeId = lord.nodeId] { callPosition(nodeId); };
    const auto remove = [this, id = lord.id] { reqDelete(id); };
    RowMenu::open(
        this, place,
        {.actions = {{.caption = TranslateUI(Text::Profile), .act = {this, look}, .emblem = "emblem/banner.png"},
                     {.caption = TranslateUI(Text::Mail), .act = {this, write}, .emblem = "emblem/letter.png"},
                     {.caption = TranslateUI(Text::Locate), .act = {this, locate}, .emblem = "emblem/map.png"},
                     {.caption = TranslateUI(m_pKind->remove),
                      .act = {this, remove},
                      .isGrave = true,
                      .emblem = "emblem/banner.png"}},
         .pointsTo = m_pKind->hasPosters ? 0.5f : 0.25f});
}

void SidekickLayer::callSendEmail(const std::string& name) {
    openScreen("EmailSendlayer", Addressee{name}, {.in = this, .covers = true});
}

void SidekickLayer::callPosition(int64_t nodeId) {
    // Where the map was there already it lies behind this list.
    if (showNode(nodeId)) uncoverRoot(this);
}

void SidekickLayer::reqDelete(int64_t roleId) {
    const auto respond = [this, roleId](const args& reply) {
        respDelete(roleId, m_pKind->removal.getRoute()->getStatus(reply));
    };
    request(this, m_pKind->removal, {getMyRoleId(), roleId}, respond);
}

void SidekickLayer::respDelete(int64_t roleId, int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    std::erase_if(m_vecSidekicks, [roleId](const Sidekick& lord) { return lord.id == roleId; });
    showSidekicks();
    showToast(TranslateUI(m_pKind->removed));
}
