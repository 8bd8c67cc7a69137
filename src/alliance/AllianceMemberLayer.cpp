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
#include "uikit/panels/Crest.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/LordParts.h"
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

}  // namespace

bool AllianceMemberLayer::init() {
    if (!Layer::init()) return false;
    const Page page = uiAddPage(this, {.cover = Cover::Friends, .title = TranslateUI(Text::MembersTitle)});
    m_pList = RowList::addTo(page.board, {.columns = {{TranslateUI(Text::MemberNameColumn), kNameX, true},
                                                      {TranslateUI(Text::LastLogin), 0.5f},
                                                      {TranslateUI(Text::Office), 5.0f / 6}},
                                          .fill = {this, &AllianceMemberLayer::fillRow},
                                          .touched = {this, &AllianceMemberLayer::callMember},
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
    const auto online = std::ranges::count_if(m_vecMembers, &AllianceMember::getIsOnline);
    m_pList->describe(getMyRole()->getAllianceName(),
                      formatStr(TranslateUI(Text::MembersOnline), online, m_vecMembers.size()));
    m_pList->reload(static_cast<int>(m_vecMembers.size()));
}

void AllianceMemberLayer::fillRow(TableCell* row, int index) {
    const AllianceMember& member = *m_vecMembers[static_cast<size_t>(index)];
    if (member.getId() == getMyRoleId()) uiMarkRow(row);
    addPresence(row, member.getIsOnline());
    uiAddArms(row, member.getName());
    addWayOn(row);
    const std::string lastLogin = getDateFormat(member.getAfterTime(), false);
    const std::vector<Label*> texts = m_pList->write(row, {member.getName(), lastLogin, member.getGradeName()});
    for (Label* text : texts) {
        if (!member.getIsOnline()) text->setColor(kAway);
    }
    for (const auto& [office, sign] : kSigns) {
        if (member.getGradeName() == getOfficeName(office)) uiAddSign(*texts.back(), sign);
    }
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
