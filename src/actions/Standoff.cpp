#include "actions/Standoff.h"

#include "base/BMClock.h"
#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/people/TroopScene.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Steps.h"

namespace {

constexpr float kArmyWidth = 0.44f;
constexpr int kHostOf = 200;

constexpr float kBetweenShouts = 1.9f;
constexpr float kShoutSeconds = 1.5f;
constexpr float kLetters = 26;
/// Of a man's height, where all faces stay free.
constexpr float kWordsHeight = 0.16f;
/// In pixels.
constexpr float kLeap = 22;
constexpr float kBeatLeap = 12;
constexpr int64_t kBeatsBefore = 10'000;

/// After the first word of either side, in turn.
constexpr Text kTaunts[] = {Text::IsThatAllOfYou, Text::TheirBootsAreMine, Text::HoldTheLine};

}  // namespace

bool Standoff::init(const Armies& armies, Size size, int64_t begin) {
    setContentSize(size);
    m_lBegin = begin;
    const Size room{kArmyWidth * size.width, size.height};
    for (size_t i = 0; i < armies.size(); ++i) {
        const auto& [looks, soldiers, oath] = armies[i];
        Node* army = add(Node::create(), {.at = {i == 0 ? 0 : size.width, 0}});
        army->setScale(i == 0 ? 1.0f : -1.0f, 1);
        // All others stand behind them.
        if (soldiers >= kHostOf)
            army->add(Sprite::create(formatStr("battle/host_%d.png", looks)),
                      {.at = {0.4f * room.width, 0.2f * room.height}, .anchor = {0.5f, 0}, .width = 1.1f * room.width});
        m_arrMen[i] = army->add(TroopScene::createSoldiers(looks, soldiers, room),
                                {.at = {0.5f * room.width, 0}, .anchor = {0.5f, 0}});
        m_arrOaths[i] = oath;
    }
    schedule({this, &Standoff::shout}, {.every = kBetweenShouts});
    schedule({this, &Standoff::beat}, {.every = 1});
    return Node::init();
}

void Standoff::shout() {
    if (m_lBegin <= getMillisServer()) return;
    const size_t side = m_iTurn % 2;
    const size_t round = m_iTurn++ / 2;
    const auto& men = m_arrMen[side]->getChildren();
    if (men.empty()) return;
    Node& man = *men[men.size() - 1 - round % men.size()];
    man.run(leap(kShoutSeconds / 4, kLeap));
    const Text words = round == 0 ? m_arrOaths[side] : kTaunts[(m_iTurn - 3) % std::size(kTaunts)];
    const Point knees = man.getWorldTransform().apply(Point{man.getWidth() / 2, kWordsHeight * man.getHeight()});
    const Ref<NamePlate> plate = NamePlate::create(TranslateUI(words), {.size = kLetters});
    const Point place = getWorldTransform().inverse().apply(knees);
    const float half = plate->getWidth() / 2;
    add(plate, {.at = {std::clamp(place.x, half, getWidth() - half), place.y}, .z = 1});
    plate->run(sequence(delay(kShoutSeconds), removeSelf()));
}

void Standoff::beat() {
    const int64_t left = m_lBegin - getMillisServer();
    if (left <= 0 || left > kBeatsBefore) return;
    if (left > kBeatsBefore - 1000) AudioMgr::sharedInstance().musicTroopReady();
    for (const Node* men : m_arrMen) {
        for (const Ref<Node>& man : men->getChildren()) man->run(leap(0.3f, kBeatLeap));
    }
}
