/*
 * Turns a message of the server into a MessageInfo that is ready to show and files it under the
 * world or the union. Names and titles are looked up at that moment, so the lists hold finished
 * texts. Observers are told last, because they fetch the message from here.
 */
#include "model/social/MessageSequenceMgr.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/NumberText.h"
#include "base/TimeText.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr size_t kMost = 200;

bool isAny(int type, std::initializer_list<int> types) {
    return std::find(types.begin(), types.end(), type) != types.end();
}

/// The server names a hero by his kind, but for one type of message.
std::string getHeroName(const systemMessage& message) {
    constexpr int kByName = 7;
    if (message.msgtype() == kByName) return message.heroname();
    // Here the hero's name field holds a number as text. If no row has that number, the text
    // itself is shown.
    const Ref<BaseHero> hero = rowsOf<BaseHero>().find(string2int64(message.heroname()));
    return hero != nullptr ? hero->getName() : message.heroname();
}

/// These stand on one line.
std::string getContent(const systemMessage& message) {
    std::string text = message.content();
    if (isAny(message.msgtype(), {4, 5, 8})) std::replace(text.begin(), text.end(), '\n', ' ');
    return text;
}

/// The lord of a land is called so; others have the first of their titles.
std::string getTitle(const systemMessage& message) {
    if (message.maptype() >= 1 && message.maptype() <= 3) {
        // The three texts follow each other, so map type 1 takes the first and 3 the one two
        // places on.
        return TranslateUI(Text::FirstLordOfLand + (message.maptype() - 1));
    }
    return !message.titles().empty() ? TextConfig::getText(TextFile::Title, message.titles(0)) : "";
}

Ref<MessageInfo> toInfo(const systemMessage& message) {
    auto info = MessageInfo::create();
    info->setType(message.msgtype());
    info->setRoleID(message.roleid());
    info->setRoleName(message.rolename());
    // Without a level in the message the field keeps its default of -1, which differs from a real
    // level 0.
    if (message.has_viplevel()) info->setVipLevel(message.viplevel());
    info->setHeroName(getHeroName(message));
    info->setHeroGrade(message.herograde());
    info->setCityName(message.cityname());
    info->setMsgContent(getContent(message));
    info->setMsgTime(getTimeFormat(message.has_sendtime() ? message.sendtime() : getMillisServer()));
    info->setMsgTitle(getTitle(message));
    info->getVecBossNodeId().assign(message.bossnodeid().begin(), message.bossnodeid().end());
    return info;
}

}  // namespace

void MessageSequenceMgr::setMsgFromServer(const systemMessage& message) {
    LOG_DEBUG("Recived msg:type[%d]", message.msgtype());
    m_pCurrent = toInfo(message);
    // Types 5, 10 and 12 go to the union, and any other type to the world.
    Sequence& sequence = isAny(message.msgtype(), {5, 10, 12}) ? m_vecUnion : m_vecWorld;
    sequence.push_back(m_pCurrent);
    // One message comes in at a time, so dropping the oldest one is enough to stay at 200.
    if (sequence.size() > kMost) sequence.erase(sequence.begin());
    post("event_message_taken");
}
