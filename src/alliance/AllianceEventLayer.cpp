#include "alliance/AllianceEventLayer.h"

#include "alliance/EventText.h"
#include "base/TimeText.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Crest.h"

namespace {

constexpr int kEventLog = 0;
constexpr int kFounding = 12;

constexpr const char* kEventRow = "lord/row.png";
/// Above the first row of a day, in the pixels of pictures.
constexpr float kDayHeading = 58;

// Of a row.
constexpr float kEventSign = 0.075f;
constexpr float kEventText = 0.14f;
constexpr float kEventWidth = 0.68f;
constexpr float kEventTime = 0.97f;

std::string getDay(int64_t time) {
    const std::string date = getDateFormat(time, false);
    return date.substr(0, date.find(' '));
}

}  // namespace

bool AllianceEventLayer::init() {
    return initLog(TranslateUI(Text::AllianceEvents),
                   {.hasBar = false,
                    .picture = kEventRow,
                    .height = [this](int index) { return getRowHeight(index); },
                    .nothing = {TranslateUI(Text::NoAllianceEvents), TranslateUI(Text::WhatAllianceEventsTell),
                                "emblem/handshake.png", "letter"}});
}

void AllianceEventLayer::reqOlder(int64_t time) {
    request(this, "getAllianceEvent", {getMyRoleId(), time, kEventLog}, &AllianceEventLayer::respGetAllianceEvent);
}

void AllianceEventLayer::respGetAllianceEvent(const getAllianceEvent& log) {
    take(log.operatestatus(), log.allianceeventinfo(), [](const auto& event) { return event.eventtime(); });
}

float AllianceEventLayer::getRowHeight(int index) const {
    const float row = Sprite::create(kEventRow)->getHeight();
    const bool isFirst = index == 0 || getDay(getEntry(index).eventtime()) != getDay(getEntry(index - 1).eventtime());
    return isFirst ? row + BMLayout::toUnits(kDayHeading) : row;
}

void AllianceEventLayer::fillEntry(TableCell* cell, const getAllianceEvent_AllianceEventInfo& event) {
    const Ref<Sprite> ground = Sprite::create(kEventRow);
    if (cell->getHeight() < ground->getHeight() + 1) return fillRow(cell, event);
    // The day stands above its first row.
    const float middle = (cell->getHeight() + ground->getHeight()) / 2;
    cell->add(Label::create(getDay(event.eventtime()), {.font = "Title", .size = 30, .color = kOnCloth.caption}),
              {.at = {0.03f * cell->getWidth(), middle}, .anchor = {0, 0.5f}});
    cell->add(ground, {.at = {cell->getWidth() / 2, ground->getHeight() / 2}});
    fillRow(ground.get(), event);
}

void AllianceEventLayer::fillRow(Node* row, const getAllianceEvent_AllianceEventInfo& event) {
    const EventStory story = describeEvent(event.eventcontent());
    if (story.isMilestone) uiMarkRow(row);
    row->add(Label::create(getTimeFormat(event.eventtime()), {.size = 24, .color = kOnBoard.caption}),
             {.at = row->at(kEventTime, 0.5f), .anchor = {1, 0.5f}});
    uiAddShield(row, story.emblem, kEventSign);
    const bool isFounding = string2int(event.eventcontent()) == kFounding;
    std::vector<RichElement> words;
    for (size_t i = 0; i < story.parts.size(); ++i) {
        const bool isName = i % 2 == 1;
        // Who has done it comes first.
        const bool isActor = i == 1 && story.parts[0].empty();
        words.emplace_back(RichPiece{.text = story.parts[i],
                                     .font = isName || isFounding ? "Title" : "Helvetica",
                                     .size = isActor || isFounding ? 32.0f : 26.0f,
                                     .color = isName || isFounding ? kOnCloth.caption : kOnBoard.value});
    }
    row->add(RichText::create(words, {.box = {kEventWidth * row->getWidth(), 0}, .keepsWords = true}),
             {.at = row->at(kEventText, 0.5f), .anchor = {0, 0.5f}});
}
