#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"

class AudioMgr;

/// Something that a player will remember: a new hero, a star, a wonder.
struct Moment {
    /// What it is about, as a picture; a scene may tell it alone, or stand behind it.
    Ref<Node> thing = {};
    /// What has happened.
    std::string text;
    /// Of the thing.
    std::string name = {};
    void (AudioMgr::*sound)() = nullptr;
    /// Of the thing, in pixels of the widest device.
    float height = 230;
    /// What else there is to know, in lines below the name.
    std::vector<std::string> facts = {};
    /// Small below them, on a place.
    std::string note = {};
    /// A picture that fills the window; its lower third is for the thing and the words.
    std::string scene = {};
    /// As large as the window: what stands there in place of a picture.
    Ref<Node> place = {};
    /// So many seconds go by before its words rise from below.
    float wordsWait = 0;
};

/// Shows it before a burst of light, in front of all screens, for two seconds or until a tap; it takes the place of a
/// toast. One with a place waits for the tap. Of several, each waits until the one before has gone.
///
///     showMoment({picture, TranslateUI(Text::HeroIsYours), hero->getName(), &AudioMgr::musicHeroJoins});
void showMoment(const Moment& moment);
