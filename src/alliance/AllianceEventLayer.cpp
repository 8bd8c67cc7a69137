#include "alliance/AllianceEventLayer.h"

#include "alliance/EventText.h"
#include "base/TimeText.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "net/Request.h"

namespace {

constexpr int kEventLog = 0;
constexpr int kFounding = 12;

constexpr float kEventDate = 0.03f;
constexpr float kEventText = 0.29f;
constexpr float kEventWidth = 0.68f;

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
    row->add(
        Label::create(
            getDateFormat(event.eventtime(), false),
            {.size = 22, .color = kOnBoard.caption, .maxWidth = (kEventText - kEventDate - 0.02f) * row->getWidth()}),
        {.at = row->at(kEventDate, 0.5f), .anchor = {0, 0.5f}});
    const bool isFounding = string2int(event.eventcontent()) == kFounding;
    row->add(Label::create(describeEvent(event.eventcontent()),
                           {.size = 22,
                            .color = isFounding ? kOnBoard.ofQuality(5) : kOnBoard.value,
                            .box = {kEventWidth * row->getWidth(), 0},
                            .align = Align::Left}),
             {.at = row->at(kEventText, 0.5f), .anchor = {0, 0.5f}});
}
