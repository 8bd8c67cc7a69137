#include "alliance/AllianceEventLayer.h"

#include "alliance/EventText.h"
#include "base/TimeText.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Crest.h"
#include "uikit/panels/LordParts.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

constexpr int kEventLog = 0;
constexpr int kFounding = 12;

/// In the pixels of pictures.
constexpr float kEventHeight = 108;
constexpr float kBetweenEvents = 8;

// Of a row.
constexpr float kEventSign = 0.075f;
constexpr float kEventText = 0.165f;
constexpr float kEventWidth = 0.65f;
constexpr float kEventTime = 0.97f;

std::string getDay(int64_t time) {
    const std::string date = getDateFormat(time, false);
    return date.substr(0, date.find(' '));
}

/// The face of who has done it, and a sign of what that was.
void addActor(Node* row, const EventStory& story) {
    if (story.lord.empty()) return uiAddShield(row, story.emblem, kEventSign);
    const auto put = [row](const std::string& picture, Point place, float share) {
        if (const Ref<Sprite> sprite = Sprite::create(picture))
            row->add(sprite,
                     {.at = row->at(place.x, place.y), .scale = share * row->getHeight() / sprite->getHeight()});
    };
    put(getArms(story.lord), {kEventSign, 0.5f}, 0.82f);
    put(story.emblem, {kEventSign + 0.05f, 0.27f}, 0.42f);
}

}  // namespace

bool AllianceEventLayer::init() {
    return initLog(
        TranslateUI(Text::AllianceEvents),
        {.hasBar = false,
         .height = [this](int) { return MoreBelow::fitRow(getRows().getHeight(), BMLayout::toUnits(kEventHeight)); },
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
    Node* card = row->add(NineSlice::create("SecondUIIcon/danchukuangliebiao.png",
                                            {row->getWidth(), row->getHeight() - BMLayout::toUnits(kBetweenEvents)}),
                          {.at = row->at(0.5f, 0.5f)});
    if (story.isMilestone) uiMarkRow(card);
    const auto writeTime = [row](const std::string& text, const char* font, float height) {
        row->add(Label::create(text, {.font = font, .size = 24, .color = kOnPanel.caption}),
                 {.at = row->at(kEventTime, height), .anchor = {1, 0.5f}});
    };
    // Each day is named once.
    const bool isFirst = &event == &getEntry(0) || getDay(event.eventtime()) != getDay((&event - 1)->eventtime());
    if (isFirst) writeTime(getDay(event.eventtime()), "Helvetica-Bold", 0.66f);
    writeTime(getTimeFormat(event.eventtime()), "Helvetica", isFirst ? 0.34f : 0.5f);
    addActor(row, story);
    const bool isFounding = string2int(event.eventcontent()) == kFounding;
    std::vector<RichElement> words;
    for (size_t i = 0; i < story.parts.size(); ++i) {
        const bool isName = i % 2 == 1;
        // Who has done it comes first.
        const bool isActor = i == 1 && story.parts[0].empty();
        words.emplace_back(RichPiece{.text = story.parts[i],
                                     .font = isName || isFounding ? "Title" : "Helvetica",
                                     .size = isActor || isFounding ? 32.0f : 26.0f,
                                     .color = isName || isFounding ? kOnPanel.value : kOnPanel.caption});
    }
    row->add(RichText::create(words, {.box = {kEventWidth * row->getWidth(), 0}, .keepsWords = true}),
             {.at = row->at(kEventText, 0.5f), .anchor = {0, 0.5f}});
}
