/*
 * Lists the members of the player's alliance, the highest offices first. Each answer of the server
 * replaces m_vecMembers, and showMembers() puts it in order and reloads the list. From then on a
 * row's index is the member's index in that vector, for its height, its content and a tap on it,
 * so whoever changes the vector has to call showMembers() again. A tap opens the member, and
 * closing him asks the server for the list once more.
 */
#include "alliance/AllianceMemberLayer.h"

#include <algorithm>

#include "alliance/MemberInfoLayer.h"
#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/alliance/Offices.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/lists/RowList.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/LordParts.h"
#include "uikit/widgets/Dates.h"

namespace {

struct Sign {
    int office;
    const char* picture;
};
// Offices that are missing here have no sign; getSign() gives an empty path for them, and
// fillRow() then moves the office's name to the left edge.
constexpr Sign kSigns[] = {{Office::Leader, "emblem/crown.png"},
                           {Office::ViceLeader, "uiEffects/wangguan_mengzhu.png"},
                           {Office::Elder, "emblem/scroll.png"},
                           {Office::Officer, "emblem/swords.png"}};

/// So many who lead the others come first.
constexpr int kLeaders = 3;

// In the pixels of pictures.
constexpr float kLeaderHeight = 330;
constexpr float kLeastHeight = 176;
constexpr float kMostHeight = 270;
/// For what is told of all.
constexpr float kBelowMembers = 134;
constexpr float kBetweenMembers = 6;
constexpr float kPresenceSign = 44;
// Of a card.
constexpr float kFigureX = 0.2f;
/// Of its height: his head has room, and his hips have none.
constexpr float kFigureTop = 1.09f;
constexpr float kFigureHeight = 1.4f;
constexpr float kFigureWidth = 0.46f;
constexpr float kMemberText = 0.435f;

// The office is found by its name: the numbers are tried upward from Leader until one has the
// member's grade name. A name that fits none ends at Office::Member. A lower number is a higher
// office, on which the order in showMembers() rests.
int getOffice(const AllianceMember& member) {
    int office = Office::Leader;
    while (office < Office::Member && getOfficeName(office) != member.getGradeName()) ++office;
    return office;
}

const char* getSign(const AllianceMember& member) {
    const auto* sign = std::ranges::find(kSigns, getOffice(member), &Sign::office);
    return sign != std::end(kSigns) ? sign->picture : "";
}

/// He stands where his office has its place in the hall.
void addFigure(Node* card, const AllianceMember& member) {
    Node* window = uiAddHallTo(card, getOffice(member));
    const Size& size = window->getContentSize();
    if (const Ref<Sprite> figure = Sprite::create(getFigure(member.getName()))) {
        // The smaller scale wins, so the figure keeps within both limits. In a window of 1000 by
        // 300, a figure of 400 by 600 could be scaled by 420 / 600 = 0.7 for its height and 460 /
        // 400 = 1.15 for its width, and gets 0.7. Hung from 327, it then reaches down to -93.
        const float scale =
            std::min(kFigureHeight * size.height / figure->getHeight(), kFigureWidth * size.width / figure->getWidth());
        window->add(figure,
                    {.at = {kFigureX * size.width, kFigureTop * size.height}, .anchor = {0.5f, 1}, .scale = scale});
    }
}

}  // namespace

bool AllianceMemberLayer::init() {
    if (!Layer::init()) return false;
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::MembersTitle)});
    m_pList = RowList::addTo(page.board, {.hasBar = false,
                                          .fill = {this, &AllianceMemberLayer::fillRow},
                                          .touched = {this, &AllianceMemberLayer::callMember},
                                          .height = [this](int index) { return getRowHeight(index); }});
    observe(this, "event_refresh_alliance", &AllianceMemberLayer::reqMemberList);
    keepLoaded(this, &AllianceMemberLayer::reqMemberList);
    return m_pList != nullptr;
}

// Waiting is asked for only while there are no members to show; later refreshes leave the list in
// use.
void AllianceMemberLayer::reqMemberList() {
    request(this, "getAllianceMemberList", {getMyRoleId()}, &AllianceMemberLayer::respMemberList,
            {.wait = m_vecMembers.empty()});
}

void AllianceMemberLayer::respMemberList(const getAllianceMemberList& result) {
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    // Cleared only after the status was tested, so a failed refresh keeps the members that are
    // shown.
    m_vecMembers.clear();
    for (const auto& entry : result.rolelist()) m_vecMembers.push_back(AllianceMember::create(entry));
    showMembers();
}

void AllianceMemberLayer::showMembers() {
    // Who leads the others comes first; they stay as the server tells of them.
    for (auto next = m_vecMembers.begin();
         next != m_vecMembers.begin() + std::min<ptrdiff_t>(kLeaders, std::ssize(m_vecMembers)); ++next) {
        // Among equal offices the first one is found, so the server's order decides between them.
        const auto highest = std::ranges::min_element(
            next, m_vecMembers.end(), {}, [](const Ref<AllianceMember>& member) { return getOffice(*member); });
        // Moves the one found to this place and the ones before him back by one, without changing
        // their order. Member, Elder, Member, Leader becomes Leader, Member, Elder, Member, and in
        // the next round Leader, Elder, Member, Member. Swapping would mix up the rest.
        std::rotate(next, highest, highest + 1);
    }
    const auto online = std::ranges::count_if(m_vecMembers, &AllianceMember::getIsOnline);
    m_pList->describe(getMyRole()->getAllianceName(),
                      formatStr(TranslateUI(Text::MembersOnline), online, m_vecMembers.size()));
    m_pList->reload(static_cast<int>(m_vecMembers.size()));
}

float AllianceMemberLayer::getRowHeight(int index) const {
    if (index == 0) return BMLayout::toUnits(kLeaderHeight);
    // Few members share all the room there is.
    const float room = m_pList->getHeight() - BMLayout::toUnits(kLeaderHeight + kBelowMembers);
    // Index 0 has returned above, so there are at least two members here and the divisor isn't 0.
    // In a list 1200 pixels high, 1200 - 330 - 134 = 736 remain: four others get 184 each, two
    // would get 368 and are held to 270, ten would get 73.6 and are raised to 176, so that the
    // list scrolls.
    return std::clamp(room / static_cast<float>(m_vecMembers.size() - 1), BMLayout::toUnits(kLeastHeight),
                      BMLayout::toUnits(kMostHeight));
}

void AllianceMemberLayer::fillRow(TableCell* row, int index) {
    const AllianceMember& member = *m_vecMembers[static_cast<size_t>(index)];
    const Size size{row->getWidth(), row->getHeight() - BMLayout::toUnits(kBetweenMembers)};
    Node* card = row->add(Node::create(), {.at = row->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    card->setContentSize(size);
    addFigure(card, member);
    // Goes by the place, not by the office: showMembers() has put the highest office there, and
    // getRowHeight() gives this row more height.
    const bool isLeader = index == 0;
    const float width = (0.93f - kMemberText) * size.width;
    const float presence = BMLayout::toUnits(kPresenceSign);
    // The name leaves 1.3 times the presence sign free. That sign's middle follows at 0.8 of its
    // size after the name, and half of it comes on top.
    const Label* name = card->add(Label::create(member.getName(), {.font = "Title",
                                                                   .size = isLeader ? 50.0f : 40.0f,
                                                                   .color = kOnPanel.value,
                                                                   .maxWidth = width - 1.3f * presence}),
                                  {.at = card->at(kMemberText, 0.77f), .anchor = {0, 0.5f}});
    card->add(Sprite::create(member.getIsOnline() ? "state/online.png" : "state/away.png"),
              {.at = {name->getBoundingBox().right() + 0.8f * presence, 0.77f * size.height}, .height = presence});
    const std::string picture = getSign(member);
    float left = kMemberText * size.width;
    if (const Ref<Sprite> sign = picture.empty() ? nullptr : Sprite::create(picture)) {
        const float high = BMLayout::toUnits(isLeader ? 66 : 50);
        card->add(sign, {.at = {left + high / 2, 0.5f * size.height}, .scale = high / sign->getHeight()});
        // Only a sign that is really drawn moves the text: by 1.2 * 66 = 79.2 pixels for the first
        // row. The width allowed below shrinks with it, so the right edge stays at 0.93 of the
        // card.
        left += 1.2f * high;
    }
    card->add(Label::create(member.getGradeName(), {.font = "Title",
                                                    .size = isLeader ? 38.0f : 32.0f,
                                                    .color = kOnPanel.caption,
                                                    .maxWidth = 0.93f * size.width - left}),
              {.at = {left, 0.5f * size.height}, .anchor = {0, 0.5f}});
    const Label* age = card->add(Label::create(TranslateUI(Text::LastLogin) + " " + describeAge(member.getAfterTime()),
                                               {.size = 26, .color = kOnPanel.caption, .maxWidth = width}),
                                 {.at = card->at(kMemberText, 0.27f), .anchor = {0, 0.5f}});
    uiAddDate(*age, member.getAfterTime(), DateSide::Below);
    addWayOn(card);
}

void AllianceMemberLayer::callMember(int index) {
    AudioMgr::sharedInstance().musicButtonClick();
    // The id is kept rather than the index, because the list may be loaded and ordered anew while
    // the member is open. If he is gone by then, drop() removes nobody.
    const int64_t id = m_vecMembers[static_cast<size_t>(index)]->getId();
    const auto drop = [this, id] {
        std::erase_if(m_vecMembers, [id](const Ref<AllianceMember>& member) { return member->getId() == id; });
        showMembers();
    };
    openScreen(MemberInfoLayer::create(id, {this, drop}),
               {.in = this, .covers = true, .closed = {this, &AllianceMemberLayer::reqMemberList}});
}
