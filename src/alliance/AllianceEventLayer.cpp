#include "alliance/AllianceEventLayer.h"

#include <algorithm>

#include "alliance/EventText.h"
#include "base/TimeText.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/GradientLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Crest.h"
#include "uikit/panels/LordParts.h"

namespace {

constexpr int kEventLog = 0;

// In the pixels of pictures.
constexpr float kEventHeight = 94;
constexpr float kBetweenEvents = 6;
constexpr float kCardRim = 7;

// Of a card.
constexpr float kEventSign = 0.16f;
constexpr float kEventText = 0.172f;
constexpr float kEventWidth = 0.663f;

constexpr uint8_t kTint = 70;
constexpr float kEventTime = 0.975f;
constexpr float kDayUp = 0.66f;
constexpr float kTimeUp = 0.34f;

struct ThemeColors {
    EventTheme theme;
    ColorAlpha top;
    ColorAlpha bottom;
};
constexpr ThemeColors kThemes[] = {{EventTheme::Member, {104, 186, 92, 255}, {40, 112, 46, 255}},
                                   {EventTheme::Office, {98, 156, 226, 255}, {34, 80, 156, 255}},
                                   {EventTheme::Progress, {92, 204, 200, 255}, {24, 118, 122, 255}},
                                   {EventTheme::Wealth, {244, 192, 88, 255}, {176, 108, 26, 255}},
                                   {EventTheme::Glory, {184, 124, 226, 255}, {98, 46, 148, 255}},
                                   {EventTheme::Loss, {226, 104, 92, 255}, {144, 26, 24, 255}}};

std::string getDay(int64_t time) {
    const std::string date = getDateFormat(time, false);
    return date.substr(0, date.find(' '));
}

/// The face of who has done it and a sign of what that was, on its colour.
void addTheme(Node* card, const EventStory& story) {
    const float rim = BMLayout::toUnits(kCardRim);
    const Size size{kEventSign * card->getWidth() - rim, card->getHeight() - 2 * rim};
    const auto* colors = std::ranges::find(kThemes, story.theme, &ThemeColors::theme);
    // The card takes some of it.
    ColorAlpha tint = colors->top;
    tint.alpha = kTint;
    card->add(ColorLayer::create(tint, {card->getWidth() - 2 * rim, size.height}), {.at = {rim, rim}});
    Node* ground = card->add(Node::create(), {.at = {rim, rim}});
    ground->setContentSize(size);
    ground->setClipping(true);
    ground->add(GradientLayer::create(colors->top, colors->bottom, size));
    const auto put = [ground](const std::string& picture, Point place, float share) {
        if (const Ref<Sprite> sprite = Sprite::create(picture))
            ground->add(sprite, {.at = ground->at(place.x, place.y),
                                 .scale = share * ground->getHeight() / sprite->getHeight()});
    };
    if (story.lord.empty()) return put(story.emblem, {0.5f, 0.5f}, 0.86f);
    put(getFigure(story.lord), {0.4f, 0.14f}, 2.9f);
    put(story.emblem, {0.82f, 0.27f}, 0.5f);
}

Ref<RichText> tell(const EventStory& story, float width) {
    std::vector<RichElement> words;
    for (size_t i = 0; i < story.parts.size(); ++i) {
        const bool isName = i % 2 == 1 || story.parts.size() == 1;
        words.emplace_back(RichPiece{.text = story.parts[i],
                                     .font = isName ? "Title" : "Helvetica",
                                     .size = 26,
                                     .color = isName ? kOnPanel.value : kOnPanel.caption});
    }
    return RichText::create(words, {.box = {width, 0}, .keepsWords = true});
}

}  // namespace

bool AllianceEventLayer::init() {
    return initLog(TranslateUI(Text::AllianceEvents), "ground/wall.png",
                   {.hasBar = false,
                    .height = [](int /*index*/) { return BMLayout::toUnits(kEventHeight); },
                    .nothing = {TranslateUI(Text::NoAllianceEvents), TranslateUI(Text::WhatAllianceEventsTell)}});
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
    addTheme(card, story);
    const auto write = [card](const std::string& text, float size, float up) {
        card->add(Label::create(text, {.size = size, .color = kOnPanel.caption}),
                  {.at = card->at(kEventTime, up), .anchor = {1, 0.5f}});
    };
    write(getDay(event.eventtime()), 24, kDayUp);
    write(getTimeFormat(event.eventtime()), 20, kTimeUp);
    card->add(tell(story, kEventWidth * card->getWidth()), {.at = card->at(kEventText, 0.5f), .anchor = {0, 0.5f}});
}
