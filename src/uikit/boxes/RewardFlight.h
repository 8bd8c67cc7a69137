#pragma once

#include <string>

#include "engine/scene/Node.h"
#include "model/shop/Reward.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/Present.h"

struct FlightOptions {
    /// What it was gained for.
    std::string heading = {};
    /// Small below the heading.
    std::string details = {};
    /// Resources alone only leap out and fly there without a word, while he goes on.
    bool isBrief = false;
    /// He has just read what it is: all of it leaps out and flies there.
    bool isKnown = false;
    /// It lies in this parcel or chest, which is opened first.
    std::string present = {};
    /// It is there to be read until a touch.
    bool stays = false;
    /// Where that stands already; else it comes into the middle of the window.
    Node* stand = nullptr;
    /// Where it comes from without one, in the window.
    Point from = Point{BMLayout::size().width, BMLayout::size().height} * 0.5f;
};

/// What the player has gained is shown side by side, each with its number and name, and flies one after another to
/// where it is counted. A touch sends all of it home at once. Of several, each waits until the one before has gone;
/// those that wait go together.
///
///     showFlight(rewards, {.present = kParcel});
void showFlight(const Rewards& rewards, const FlightOptions& options = {});
/// Heroes don't fly: each enters after the other things, by his variant.
void setHeroEntrance(void (*enter)(int heroId));
/// Whether something flies, or will.
bool isInFlight();
