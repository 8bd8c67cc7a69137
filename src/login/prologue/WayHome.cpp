#include "login/prologue/WayHome.h"

#include <cmath>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "localdb/Texts.h"
#include "login/prologue/StoryLine.h"
#include "uikit/AudioMgr.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/widgets/Steps.h"

namespace {

constexpr float kSeconds = 4.8f;
/// How much nearer they come in a second.
constexpr float kSpeed = 0.1f;
constexpr float kLordsPlace = 1.88f;
constexpr float kBehindHim = 0.34f;
constexpr float kApart = 0.32f;
/// As their pictures are numbered: three men each, but for one who leans on his friend; then comes the boy.
constexpr int kGroups[] = {3, 4, 2, 5, 6, 1, 7, 3, 5, 4, 0};

// In the pixels of the land's picture, at the village.
constexpr Size kLand{768, 1024};
constexpr Point kFarAway{600, 400};
constexpr float kNearest = 400;
constexpr float kLordsHeight = 290;
constexpr float kMensHeight = 220;
constexpr Point kVillagers{205, 752};
constexpr float kVillagersHeight = 170;

constexpr int kMost = 20;
/// Of all who walk there, in their pictures.
constexpr Point kFeet{0.5f, 0.08f};
constexpr float kStep = 0.3f;
constexpr float kLeap = 4;

/// Where the trail in the snow leads.
Point onTrail(float far) {
    const float bend = 600 / (far * far * far) - 70 * std::sin(1.7f * far) / far * (1 - 1 / far);
    return kFarAway + Point{-bend, kNearest / far};
}

}  // namespace

bool WayHome::init(const Callback<>& over) {
    if (!Layer::init()) return false;
    // They walk to the left in every language.
    setMirrored(*this, false);
    AudioMgr::sharedInstance().musicBgVillage();
    run(sequence(delay(kSeconds), call({this, [over] { over(); }})));
    addStoryLine(*this, Text::LastMenRetreat);
    m_pLand = uiAddWholePicture(*this, "story/way_home.png");
    if (m_pLand == nullptr) return true;
    addVillagers();
    add("story/lord_in_snow.png", kLordsPlace, kLordsHeight);
    float far = kLordsPlace + kBehindHim;
    for (const int group : kGroups) {
        add(formatStr("story/last_men_%d.png", group), far, kMensHeight);
        far += kApart;
    }
    schedule({this, &WayHome::walk});
    walk(0);
    return true;
}

void WayHome::addVillagers() {
    m_pLand->add(Sprite::create("story/villagers.png"),
                 {.at = m_pLand->at(kVillagers.x / kLand.width, 1 - kVillagers.y / kLand.height),
                  .anchor = kFeet,
                  .height = kVillagersHeight / kLand.height * m_pLand->getHeight()});
}

void WayHome::add(const std::string& picture, float far, float high) {
    // Who is nearer hides those behind him.
    Node* walker = m_pLand->add(Node::create(), {.z = kMost - static_cast<int>(m_vecWalkers.size())});
    Sprite* somebody =
        walker->add(Sprite::create(picture), {.anchor = kFeet, .height = high / kLand.height * m_pLand->getHeight()});
    if (somebody != nullptr) somebody->run(forever(takeSteps(1, kStep, kLeap)));
    m_vecWalkers.push_back({walker, far});
}

void WayHome::walk(float seconds) {
    for (Walker& walker : m_vecWalkers) {
        walker.far -= kSpeed * seconds;
        const Point place = onTrail(walker.far);
        walker.node->setPosition(m_pLand->at(place.x / kLand.width, 1 - place.y / kLand.height));
        walker.node->setScale(1 / walker.far);
    }
}
