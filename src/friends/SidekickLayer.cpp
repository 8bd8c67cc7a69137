/*
 * Shows the lords of one list as framed portraits in rows, with their count against the room there
 * is. Which list it is comes from the SidekickKind given to init, which has to run before the
 * layer enters, because onEnter asks the server with the kind's id. A good answer replaces
 * m_vecSidekicks and showSidekicks redraws from it; the callbacks of the rows read the same vector
 * while they lay out the frames. A removal changes the vector once the server has agreed, and
 * redraws without asking for the list again.
 */
#include "friends/SidekickLayer.h"

#include <algorithm>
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
#include "uikit/BMLayout.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/RowList.h"
#include "uikit/lists/RowMenu.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Crest.h"
#include "uikit/people/LordParts.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// So many have room on a list without any VIP level.
constexpr int kRoomForAll = 20;

// In the pixels of pictures.
constexpr float kPresence = 50;
constexpr float kCrestOnFrame = 62;

/// Between two lines of frames, for a button below each.
constexpr float kBetweenFrames = 64;
/// Few frames hang in one line, and are so many times larger.
constexpr float kOfFew = 1.3f;
constexpr size_t kFew = 2;

}  // namespace

bool SidekickLayer::init(const SidekickKind& kind) {
    if (!Layer::init()) return false;
    // Only the address is kept, so the kind has to outlive the layer.
    m_pKind = &kind;
    m_pBoard = uiAddPage(this, {.title = TranslateUI(kind.title), .help = kind.help, .ground = kind.wall.ground}).board;
    const Ref<Sprite> frame = Sprite::create(kind.wall.frame);
    const float height = frame != nullptr ? frame->getHeight() + BMLayout::toUnits(kBetweenFrames) : 0;
    // The height is a callback and not a number, because getFrameScale follows the count of lords,
    // which is unknown until the server has answered.
    m_pList = RowList::addTo(m_pBoard, {.hasBar = false,
                                        .fill = {this, &SidekickLayer::fillRow},
                                        .height = [this, height](int) { return getFrameScale() * height; },
                                        .below = kind.below,
                                        .nothing = {TranslateUI(kind.none), TranslateUI(kind.hint)}});
    if (m_pList == nullptr) return false;
    m_pCount = m_pBoard->add(NamePlate::create("", {.size = 26}), {.at = m_pBoard->at(0.5f, kind.count)});
    observe(this, "event_refresh_by_force", &SidekickLayer::refresh);
    return m_pList != nullptr;
}

void SidekickLayer::onEnter() {
    Layer::onEnter();
    reqSidekicks();
}

void SidekickLayer::setTouchEnabled(bool enabled) {
    Layer::setTouchEnabled(enabled);
    // While touch is off the && skips the exchange, so a change noted by refresh isn't lost.
    // Several changes in that time cost one request.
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
    // A failed answer leaves the old lords on show, as the vector is cleared only after this
    // check.
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    m_vecSidekicks.clear();
    for (const auto& info : result.friendinfo()) {
        // Where the kind doesn't tell presence nobody counts as away, so addLord keeps every name
        // in the full colour.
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
    // An open menu belongs to a frame of the old rows and to a lord who may be gone after the
    // reload.
    RowMenu::closeOf(*this);
    const int count = static_cast<int>(m_vecSidekicks.size());
    const BaseVip* vip = getMyBaseVip();
    const int room = kRoomForAll + (vip != nullptr ? m_pKind->getExtraRoom(*vip) : 0);
    m_pCount->setText(formatStr("%s: %d / %d", TranslateUI(m_pKind->title), count, room));
    // Rounds up, so that a line begun gets a row: 5 lords with 3 in line give (5 + 2) / 3 = 2
    // rows, and none give 0.
    m_pList->reload((count + m_pKind->wall.inLine - 1) / m_pKind->wall.inLine);
}

float SidekickLayer::getFrameScale() const {
    // A full line has no room for larger ones.
    const bool areFew = m_vecSidekicks.size() <= kFew && std::ssize(m_vecSidekicks) < m_pKind->wall.inLine;
    // With 3 in line, two lords are shown at 1.3 and three at 1. With 2 in line only a single lord
    // is enlarged, since two fill the line already.
    return areFew ? kOfFew : 1;
}

void SidekickLayer::fillRow(TableCell* row, int index) {
    const int inLine = m_pKind->wall.inLine;
    const int first = index * inLine;
    const int count = std::min(static_cast<int>(m_vecSidekicks.size()) - first, inLine);
    for (int i = 0; i < count; ++i) {
        // Centres a line that isn't full. With 3 in line, the last 2 of 5 lords get -0.5 and 0.5,
        // which puts them at 0.33 and 0.67 of the width. The scale widens the steps too, or
        // enlarged frames would crowd each other.
        const float beside = getFrameScale() * (static_cast<float>(i) - static_cast<float>(count - 1) / 2);
        addLord(row, m_vecSidekicks[static_cast<size_t>(first + i)], 0.5f + beside / static_cast<float>(inLine));
    }
}

void SidekickLayer::addLord(Node* wall, const Sidekick& lord, float x) {
    const SidekickWall& look = m_pKind->wall;
    const Ref<Sprite> frame = Sprite::create(look.frame);
    if (frame == nullptr) return;
    if (const Ref<Sprite> face = Sprite::create(getFigure(lord.name))) {
        const Size size{look.face.width * frame->getWidth(), look.face.height * frame->getHeight()};
        Node* window = frame->add(Node::create(), {.at = frame->at(look.face.x, look.face.y)});
        window->setContentSize(size);
        window->setClipping(true);
        // The face is 1.3 windows wide and its top lies 0.17 of the height above the window, so
        // the clipping trims 0.15 of the window's width on either side and a strip at the top.
        window->add(face, {.at = {size.width / 2, 1.17f * size.height},
                           .anchor = {0.5f, 1},
                           .scale = 1.3f * size.width / face->getWidth()});
    }
    const auto addSign = [&](const std::string& picture, float side, float high, float pixels) {
        if (const Ref<Sprite> sign = Sprite::create(picture))
            frame->add(sign, {.at = frame->at(side, high), .scale = BMLayout::toUnits(pixels) / sign->getHeight()});
    };
    if (m_pKind->tellsPresence)
        addSign(lord.isAway ? "state/away.png" : "state/online.png", look.face.right(), look.face.y, kPresence);
    if (!lord.alliance.empty()) addSign(getCrest(lord.alliance), look.face.x, look.face.y, kCrestOnFrame);
    const float width = 0.84f * frame->getWidth();
    frame->add(Label::create(lord.name, {.font = "Title",
                                         .size = look.letters,
                                         .color = lord.isAway ? kOnPanel.caption : kOnPanel.value,
                                         .maxWidth = width}),
               {.at = frame->at(0.5f, look.name)});
    const std::string level = TranslateUI(Text::LevelColumn) + " " + std::to_string(lord.level);
    const std::string& alliance = lord.alliance.empty() ? TranslateUI(Text::NoAlliance) : lord.alliance;
    frame->add(Label::create(level + "\n" + alliance, {.size = 24, .color = kOnPanel.value, .maxWidth = width}),
               {.at = frame->at(0.5f, look.facts)});
    // The lord is copied, because the reference points into m_vecSidekicks, which the next answer
    // clears while the button may still be there.
    const auto open = [this, node = frame.get(), lord] { openMenu(*node, lord); };
    const float between = getFrameScale() * BMLayout::toUnits(kBetweenFrames);
    MenuItem* portrait = uiAddButton(wall, makeButton({.normal = frame}, {this, open}), x, 0.5f);
    portrait->setScale(getFrameScale());
    // A row is as high as the frame and the gap together. Half a gap upwards from the middle puts
    // the frame at the top edge and leaves the whole gap free below it for the button.
    portrait->setPosition(portrait->getPosition() + Point{0, between / 2});
    const auto meet = [this, lord] { m_pKind->isHostile ? callPosition(lord.nodeId) : callSendEmail(lord.name); };
    uiAddButton(wall, TranslateUI(m_pKind->isHostile ? Text::Locate : Text::Mail), x,
                0.6f * between / wall->getHeight(), {this, meet}, ButtonSize::L);
}

void SidekickLayer::openMenu(const Node& place, const Sidekick& lord) {
    const auto look = [this, id = lord.id] { Responser::reqGetRoleInfo(this, id); };
    const auto write = [this, name = lord.name] { callSendEmail(name); };
    const auto locate = [this, nodeId = lord.nodeId] { callPosition(nodeId); };
    const auto remove = [this, id = lord.id] { reqDelete(id); };
    RowMenu::open(
        this, place,
        {.actions = {{.caption = TranslateUI(Text::Profile), .act = {this, look}, .emblem = "emblem/search.png"},
                     {.caption = TranslateUI(Text::Mail), .act = {this, write}, .emblem = "emblem/letter.png"},
                     {.caption = TranslateUI(Text::Locate), .act = {this, locate}, .emblem = "emblem/map.png"},
                     {.caption = TranslateUI(m_pKind->remove),
                      .act = {this, remove},
                      .isGrave = true,
                      .emblem = "emblem/boots.png"}}});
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
        // Which message removes a lord depends on the kind, so the reply comes in its general form
        // and the route of that message finds the status in it.
        respDelete(roleId, m_pKind->removal.getRoute()->getStatus(reply));
    };
    request(this, m_pKind->removal, {getMyRoleId(), roleId}, respond);
}

void SidekickLayer::respDelete(int64_t roleId, int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    // Erasing by id does no harm if the list was loaded anew in the meantime and the lord is gone
    // from it. The redraw may also enlarge the frames, as when 2 of 3 lords remain.
    std::erase_if(m_vecSidekicks, [roleId](const Sidekick& lord) { return lord.id == roleId; });
    showSidekicks();
    showToast(TranslateUI(m_pKind->removed));
}
