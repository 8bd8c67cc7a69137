/*
 * Shows the alliance's events as a log of coloured cards. reqOlder asks for events by a time, and
 * the reply's entries are handed to the base class together with a way to read the time of each.
 * fillEntry turns the content of one event into an EventStory and draws from it: the theme picks
 * the colours, the lord and the emblem fill the sign at the left, and the parts become the
 * sentence beside it, with the event's age below.
 */
#include "alliance/AllianceEventLayer.h"

#include <algorithm>

#include "alliance/EventText.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "engine/visuals/GradientLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/people/LordParts.h"
#include "uikit/widgets/Dates.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

constexpr int kEventLog = 0;

// In the pixels of pictures.
constexpr float kEventHeight = 132;
// Split in halves above and below a card, so neighbouring cards lie the full 6 apart.
constexpr float kBetweenEvents = 6;
/// The rim lies around a card's colours.
constexpr float kRim = 4;

// Of a card.
constexpr float kEventSign = 0.23f;
constexpr float kEventText = 0.255f;
constexpr float kEventWidth = 0.725f;
constexpr float kToldUp = 0.6f;
constexpr float kTimeUp = 0.19f;
/// Below its texts a card is paper with so much of its colour, in hundredths.
constexpr ColorAlpha kPaper{255, 247, 226, 255};
constexpr int kTint = 24;

struct ThemeColors {
    EventTheme theme;
    ColorAlpha top;
    ColorAlpha bottom;
};
// Each theme that a story can have needs its row here, because addTheme uses the row it finds at
// once. The top colour also tints the paper.
constexpr ThemeColors kThemes[] = {{EventTheme::Member, {104, 186, 92, 255}, {40, 112, 46, 255}},
                                   {EventTheme::Office, {98, 156, 226, 255}, {34, 80, 156, 255}},
                                   {EventTheme::Progress, {92, 204, 200, 255}, {24, 118, 122, 255}},
                                   {EventTheme::Wealth, {244, 192, 88, 255}, {176, 108, 26, 255}},
                                   {EventTheme::Glory, {184, 124, 226, 255}, {98, 46, 148, 255}},
                                   {EventTheme::Loss, {226, 104, 92, 255}, {144, 26, 24, 255}}};

// The weights add up to 100, so a mixed channel stays within 0 to 255, and the products are
// reckoned as int. For the top colour of Member, red is (255 * 76 + 104 * 24) / 100 = 218, green
// 232 and blue 193.
ColorAlpha tintPaper(const ColorAlpha& color) {
    const auto mix = [](uint8_t paper, uint8_t tint) {
        return static_cast<uint8_t>((paper * (100 - kTint) + tint * kTint) / 100);
    };
    return {mix(kPaper.red, color.red), mix(kPaper.green, color.green), mix(kPaper.blue, color.blue), color.alpha};
}

/// On its colour: who has done it, and a sign of what that was.
void addTheme(Node* card, const EventStory& story) {
    const auto* colors = std::ranges::find(kThemes, story.theme, &ThemeColors::theme);
    card->add(GradientLayer::create(kPaper, tintPaper(colors->top), card->getContentSize()));
    const Size size{kEventSign * card->getWidth(), card->getHeight()};
    Node* ground = card->add(Node::create());
    ground->setContentSize(size);
    // A lord's figure is drawn 2.5 times as high as this ground, so what stands out has to be cut
    // off.
    ground->setClipping(true);
    ground->add(GradientLayer::create(colors->top, colors->bottom, size));
    // The share is the picture's height measured by the ground's, whatever size the file has. A
    // picture that can't be made is left out.
    const auto put = [ground](const std::string& picture, Point place, float share) {
        if (const Ref<Sprite> sprite = Sprite::create(picture))
            ground->add(sprite, {.at = ground->at(place.x, place.y),
                                 .scale = share * ground->getHeight() / sprite->getHeight()});
    };
    // Without a lord the emblem has the ground to itself at 0.86 of its height. With one it
    // shrinks to 0.46 and is added after the figure, to lie over it.
    if (story.lord.empty()) return put(story.emblem, {0.5f, 0.5f}, 0.86f);
    put(getFigure(story.lord), {0.42f, 0.1f}, 2.5f);
    put(story.emblem, {0.82f, 0.26f}, 0.46f);
}

Ref<RichText> tell(const EventStory& story, float width) {
    std::vector<RichElement> words;
    for (size_t i = 0; i < story.parts.size(); ++i) {
        // Parts take turns: of three, the first and last are plain words and the middle one is a
        // name. A part that stands alone is set like a name.
        const bool isName = i % 2 == 1 || story.parts.size() == 1;
        words.emplace_back(RichPiece{.text = story.parts[i],
                                     .font = isName ? "Title" : "Helvetica",
                                     .size = 28,
                                     .color = isName ? kOnPanel.value : kOnPanel.caption});
    }
    return RichText::create(words, {.box = {width, 0}, .keepsWords = true});
}

}  // namespace

bool AllianceEventLayer::init() {
    return initLog(TranslateUI(Text::AllianceEvents), kPaperGround,
                   {.hasBar = false,
                    .height =
                        [this](int /*index*/) {
                            // The index plays no part, so all rows get the same height. The 132
                            // pixels are what fitRow starts from, along with the height of the
                            // list.
                            return MoreBelow::fitRow(getRows().getHeight(), BMLayout::toUnits(kEventHeight));
                        },
                    .below = 0.01f,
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
    const float rim = BMLayout::toUnits(kRim);
    // In a row of 132 pixels the frame takes 126 and the card 118. The card begins 3 + 4 = 7 above
    // the row's foot and leaves 7 at the top.
    const Size framed{row->getWidth(), row->getHeight() - BMLayout::toUnits(kBetweenEvents)};
    Node* card = row->add(Node::create(), {.at = {rim, BMLayout::toUnits(kBetweenEvents) / 2 + rim}});
    card->setContentSize({framed.width - 2 * rim, framed.height - 2 * rim});
    addTheme(card, story);
    if (story.isMilestone) uiMarkRow(card);
    // The frame is larger than the card by the rim on each side and shares its middle. It is added
    // after the colours and the milestone's mark, so it covers their edges.
    card->add(NineSlice::create("alliance/place_rim.png", framed), {.at = card->at(0.5f, 0.5f)});
    card->add(tell(story, kEventWidth * card->getWidth()), {.at = card->at(kEventText, kToldUp), .anchor = {0, 0.5f}});
    const Label* age = card->add(Label::create(describeAge(event.eventtime()), {.size = 22, .color = kOnPanel.caption}),
                                 {.at = card->at(kEventText, kTimeUp), .anchor = {0, 0.5f}});
    uiAddDate(*age, event.eventtime(), DateSide::Right);
}
