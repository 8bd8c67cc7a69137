#include "alliance/AllianceEventLayer.h"

#include "alliance/EventText.h"
#include "base/TimeText.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "net/Request.h"
#include "uikit/panels/Crest.h"

namespace {

constexpr int kEventLog = 0;
constexpr int kFounding = 12;

constexpr float kEventSign = 0.075f;
constexpr float kEventText = 0.13f;
constexpr float kEventWidth = 0.7f;
constexpr float kEventDate = 0.915f;

}  // namespace

bool AllianceEventLayer::init() {
    return initLog(TranslateUI(Text::AllianceEvents),
                   {.hasBar = false,
                    .nothing = {TranslateUI(Text::NoAllianceEvents), TranslateUI(Text::WhatAllianceEventsTell),
                                "emblem/handshake.png", "letter"}});
}

void AllianceEventLayer::reqOlder(int64_t time) {
    request(this, "getAllianceEvent", {getMyRoleId(), time, kEventLog}, &AllianceEventLayer::respGetAllianceEvent);
}

void AllianceEventLayer::respGetAllianceEvent(const getAllianceEvent& log) {
    take(log.operatestatus(), log.allianceeventinfo(), [](const auto& event) { return event.eventtime(); });
}

void AllianceEventLayer::fillEntry(TableCell* row, const getAllianceEvent_AllianceEventInfo& event) {
    const EventStory story = describeEvent(event.eventcontent());
    if (story.isMilestone) uiMarkRow(row);
    row->add(Label::create(getDateFormatOfTwoLine(event.eventtime()), {.size = 20, .color = kAway}),
             {.at = row->at(kEventDate, 0.5f)});
    uiAddShield(row, story.emblem, kEventSign);
    const bool isFounding = string2int(event.eventcontent()) == kFounding;
    std::vector<RichElement> words;
    for (size_t i = 0; i < story.parts.size(); ++i) {
        const bool isGolden = isFounding || i % 2 == 1;
        words.emplace_back(
            RichPiece{.text = story.parts[i], .size = 24, .color = isGolden ? kOnBoard.ofQuality(5) : kOnBoard.value});
    }
    row->add(RichText::create(words, {.box = {kEventWidth * row->getWidth(), 0}, .keepsWords = true}),
             {.at = row->at(kEventText, 0.5f), .anchor = {0, 0.5f}});
}
