#include "alliance/AllianceMemberLayer.h"

#include <algorithm>

#include "alliance/MemberInfoLayer.h"
#include "base/Format.h"
#include "base/TimeText.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/alliance/Offices.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/AudioMgr.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/LordParts.h"
#include "uikit/panels/Podium.h"
#include "uikit/panels/RowList.h"

namespace {

struct Sign {
    int office;
    const char* picture;
};
constexpr Sign kSigns[] = {{Office::Leader, "emblem/crown.png"},
                           {Office::ViceLeader, "uiEffects/wangguan_mengzhu.png"},
                           {Office::Elder, "emblem/scroll.png"},
                           {Office::Officer, "emblem/swords.png"}};

constexpr const char* kMemberRow = "di003.png";
constexpr int kOnPodium = 3;
/// Of a row: there begins what tells his office.
constexpr float kOfficeX = 0.745f;

int getOffice(const AllianceMember& member) {
    int office = Office::Leader;
    while (office < Office::Member && getOfficeName(office) != member.getGradeName()) ++office;
    return office;
}

const char* getSign(const AllianceMember& member) {
    const auto* sign = std::ranges::find(kSigns, getOffice(member), &Sign::office);
    return sign != std::end(kSigns) ? sign->picture : "";
}

}  // namespace

bool AllianceMemberLayer::init() {
    if (!Layer::init()) return false;
    const Page page = uiAddPage(this, {.cover = Cover::Friends, .title = TranslateUI(Text::MembersTitle)});
    m_pList = RowList::addTo(page.board, {.hasBar = false,
                                          .fill = {this, &AllianceMemberLayer::fillRow},
                                          .touched = {this,
                                                      [this](int index) {
                                                          if (index >= countLeaders()) callMember(index);
                                                      }},
                                          .picture = kMemberRow,
                                          .height = [this](int index) { return getRowHeight(index); },
                                          .nothing = {.vista = "council"}});
    observe(this, "event_refresh_alliance", &AllianceMemberLayer::reqMemberList);
    keepLoaded(this, &AllianceMemberLayer::reqMemberList);
    return m_pList != nullptr;
}

void AllianceMemberLayer::reqMemberList() {
    request(this, "getAllianceMemberList", {getMyRoleId()}, &AllianceMemberLayer::respMemberList,
            {.wait = m_vecMembers.empty()});
}

void AllianceMemberLayer::respMemberList(const getAllianceMemberList& result) {
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    m_vecMembers.clear();
    for (const auto& entry : result.rolelist()) m_vecMembers.push_back(AllianceMember::create(entry));
    showMembers();
}

void AllianceMemberLayer::showMembers() {
    // Who leads the others comes first; they stay as the server tells of them.
    for (auto next = m_vecMembers.begin(); next != m_vecMembers.begin() + countLeaders(); ++next) {
        const auto highest = std::ranges::min_element(
            next, m_vecMembers.end(), {}, [](const Ref<AllianceMember>& member) { return getOffice(*member); });
        std::rotate(next, highest, highest + 1);
    }
    const auto online = std::ranges::count_if(m_vecMembers, &AllianceMember::getIsOnline);
    m_pList->describe(getMyRole()->getAllianceName(),
                      formatStr(TranslateUI(Text::MembersOnline), online, m_vecMembers.size()));
    m_pList->reload(static_cast<int>(m_vecMembers.size()));
}

int AllianceMemberLayer::countLeaders() const {
    return std::min(static_cast<int>(m_vecMembers.size()), kOnPodium);
}

float AllianceMemberLayer::getRowHeight(int index) const {
    if (index < countLeaders()) return index == 0 ? Podium::getFullHeight() : 0;
    return Sprite::create(kMemberRow)->getHeight();
}

void AllianceMemberLayer::addLeaders(TableCell* row) {
    std::vector<PodiumPlace> places;
    for (int i = 0; i < countLeaders(); ++i) {
        const AllianceMember& member = *m_vecMembers[static_cast<size_t>(i)];
        const bool isOnline = member.getIsOnline();
        const Ref<Sprite> arms = Sprite::create(getArms(member.getName()));
        if (arms != nullptr) uiAddPresenceOn(*arms, isOnline);
        places.push_back({.picture = arms,
                          .sign = getSign(member),
                          .name = member.getName(),
                          .color = isOnline ? kOnBoard.value : kAway,
                          .worth = member.getGradeName(),
                          .note = TranslateUI(Text::LastLogin) + "\n" + getDateFormat(member.getAfterTime(), false),
                          .isOwn = member.getId() == getMyRoleId(),
                          .act = {this, [this, i] { callMember(i); }}});
    }
    Podium::addTo(row, places);
}

void AllianceMemberLayer::fillRow(TableCell* row, int index) {
    if (index < countLeaders()) {
        if (index == 0) addLeaders(row);
        return;
    }
    const AllianceMember& member = *m_vecMembers[static_cast<size_t>(index)];
    if (member.getId() == getMyRoleId()) uiMarkRow(row);
    uiAddPerson(row, {.picture = Sprite::create(getArms(member.getName())),
                      .name = member.getName(),
                      .facts = {{TranslateUI(Text::LastLogin), getDateFormat(member.getAfterTime(), false)}},
                      .right = kOfficeX - 0.02f,
                      .color = member.getIsOnline() ? kOnBoard.value : kAway,
                      .isOnline = member.getIsOnline()});
    addWayOn(row);
    const std::string picture = getSign(member);
    const bool hasSign = !picture.empty();
    if (const Ref<Sprite> sign = hasSign ? Sprite::create(picture) : nullptr)
        row->add(sign, {.at = row->at(kOfficeX + 0.09f, 0.63f), .scale = 0.5f * row->getHeight() / sign->getHeight()});
    row->add(Label::create(member.getGradeName(), {.font = "Title", .size = 26, .maxWidth = 0.2f * row->getWidth()}),
             {.at = row->at(kOfficeX + 0.09f, hasSign ? 0.22f : 0.5f)});
}

void AllianceMemberLayer::callMember(int index) {
    AudioMgr::sharedInstance().musicButtonClick();
    const int64_t id = m_vecMembers[static_cast<size_t>(index)]->getId();
    const auto drop = [this, id] {
        std::erase_if(m_vecMembers, [id](const Ref<AllianceMember>& member) { return member->getId() == id; });
        showMembers();
    };
    openScreen(MemberInfoLayer::create(id, {this, drop}),
               {.in = this, .covers = true, .closed = {this, &AllianceMemberLayer::reqMemberList}});
}
