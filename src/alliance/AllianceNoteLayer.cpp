/*
 * Shows a window that lists what an alliance brings: a scene with a caption, four advantages with
 * icon and text, and one button. init lays out everything from a table of pictures and texts, in
 * shares of the panel's size. The button closes the window and, depending on the player's mission
 * and invitations, leads on to the search for an alliance.
 */
#include "alliance/AllianceNoteLayer.h"

#include <iterator>

#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/alliance/WaitingRequests.h"
#include "model/guide/MissionIds.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"

namespace {

struct Advantage {
    const char* picture;
    Text text;
};
// The order gives the places: the first two stand in the upper line, the next two below.
constexpr Advantage kAdvantages[] = {
    {"alliance/brings_goods.png", Text::AllianceBringsResources},
    {"alliance/brings_lore.png", Text::AllianceBringsTechnologies},
    {"alliance/brings_wonders.png", Text::AllianceBringsWonders},
    {"alliance/brings_ores.png", Text::AllianceBringsOres},
};
/// What an ore yields at most.
constexpr int kOreYield = 30;

// Of the panel. They stand two by two on the boards below the scene.
constexpr float kSceneMiddle = 0.4163f;
constexpr float kFriendsY = 0.444f;
constexpr float kFirstAdvantage = 0.335f;
constexpr float kAdvantageStep = 0.139f;
constexpr float kAdvantageIconX = 0.118f;
constexpr float kAdvantageTextX = 0.21f;
constexpr float kAdvantageTextWidth = 0.285f;
// Added to the x of icon and text alike. The texts thus end at 0.21 + 0.285 = 0.495 on the left
// and at 0.96 on the right.
constexpr float kSecondColumn = 0.465f;
/// In the pixels of pictures.
constexpr float kAdvantageIcon = 124;

void addAdvantage(Node* panel, const Advantage& advantage, Point left) {
    // If the picture can't be loaded, the text still appears in its place.
    if (const Ref<Sprite> icon = Sprite::create(advantage.picture)) {
        panel->add(icon,
                   {.at = panel->at(left.x + kAdvantageIconX, left.y), .height = BMLayout::toUnits(kAdvantageIcon)});
    }
    const TextStyle style{.font = "Arial",
                          .size = 26,
                          .color = kOnPanel.value,
                          .box = {kAdvantageTextWidth * panel->getWidth(), 0},
                          .align = Align::Left};
    // Each of the four texts is formatted with the same whole number, so a placeholder in them has
    // to be one for an int.
    panel->add(Label::create(formatStr(TranslateUI(advantage.text), kOreYield), style),
               {.at = panel->at(left.x + kAdvantageTextX, left.y), .anchor = {0, 0.5f}});
}

}  // namespace

bool AllianceNoteLayer::init() {
    if (!Layer::init()) return false;
    Node* window = uiAddWindow(this, {.title = TranslateUI(Text::WhatAllianceBrings),
                                      .emblem = "emblem/handshake.png",
                                      .size = WindowSize::Tall})
                       .panel;
    // What is added to a window later lies over its own buttons.
    Node* panel = window->add(Node::create());
    panel->setContentSize(window->getContentSize());
    panel->add(Sprite::create("alliance/friends.png"), {.at = panel->at(0.5f, kSceneMiddle)});
    panel->add(
        Label::create(TranslateUI(Text::AllianceBringsFriends),
                      {.font = "Title", .size = 32, .color = kOnPanel.value, .maxWidth = 0.9f * panel->getWidth()}),
        {.at = panel->at(0.5f, kFriendsY)});
    // i % 2 picks the column and the whole-number division i / 2 the line. i = 1 gives (0.465,
    // 0.335), and i = 2 gives (0, 0.335 - 0.139 = 0.196).
    for (size_t i = 0; i < std::size(kAdvantages); ++i) {
        addAdvantage(panel, kAdvantages[i],
                     {i % 2 == 0 ? 0 : kSecondColumn, kFirstAdvantage - static_cast<float>(i / 2) * kAdvantageStep});
    }
    uiAddButton(panel, TranslateUI(Text::LetsGo), 0.5f, 0.068f, {this, &AllianceNoteLayer::goOn}, ButtonSize::LLL,
                ButtonRank::Main);
    return true;
}

void AllianceNoteLayer::goOn() {
    // The parent is fetched before closing, as the layer can't be relied on to have one
    // afterwards. Nothing below closeScreen uses this object any more.
    Node* start = getParent();
    closeScreen(this);
    const bool isInvited = WaitingRequests::sharedInstance()->getAllianceRequestCount() > 0;
    // Both conditions are needed: with the mission open but one invitation waiting, the window
    // just closes.
    if (isMissionOpen(kJoinAlliance) && !isInvited) openScreen("AllianceSearchLayer", {.in = start, .covers = true});
}
