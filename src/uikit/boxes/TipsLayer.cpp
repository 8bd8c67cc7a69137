#include "uikit/boxes/TipsLayer.h"

#include <cmath>

#include "base/SceneTable.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/touch/Touch.h"
#include "localdb/Texts.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Reading.h"
#include "uikit/widgets/GuideSigns.h"
#include "uikit/widgets/TalkText.h"

namespace {

constexpr float kTapLength = 20;
/// How much of the portrait the box leaves free.
constexpr float kPortrait = 0.9f;
constexpr float kBoxScale = 1.25f;
// Where the words begin in the box.
constexpr float kTextLeft = 0.066f;
constexpr float kTop = 0.89f;
constexpr int kCharactersAtOnce = 3;

}  // namespace

bool TipsLayer::init() {
    if (!Layer::init()) return false;
    setTag(kTag);
    followReading(this);
    return true;
}

void TipsLayer::show(float bottom, std::string_view text, bool forward) {
    m_bForward = forward;
    Sprite* portrait = add(Sprite::create("AdrMain/merissexiao.pvr.ccz"), {.at = {0, bottom}, .anchor = {0, 0}});
    const Ref<Sprite> picture = Sprite::create("AdrMain/duihuakuang.pvr.ccz");
    if (portrait == nullptr || picture == nullptr) return;
    const float free = kPortrait * portrait->getWidth();
    Sprite* box = portrait->add(picture, {.at = {free, 0}, .anchor = {0, 0}, .scale = kBoxScale});
    portrait->setScale(BMLayout::size().width / (free + kBoxScale * box->getWidth()));

    const Size size = box->getContentSize();
    const auto name =
        Label::create(TranslateUI(Text::AdvisersName), {.font = "Arial", .size = 22, .color = kOnPanel.caption});
    const float start = name->isReadFromRight() ? 1 - kTextLeft : kTextLeft;
    box->add(name, {.at = {start * size.width, kTop * size.height}, .anchor = {start < 0.5f ? 0.0f : 1.0f, 1}});
    // The last line leaves room for the sign to go on.
    const Size area{0.868f * size.width, 0.7f * size.height - 1.2f * name->getHeight()};
    m_pText = box->add(TalkText::create({.text = std::string(text),
                                         .area = area,
                                         .color = kOnPanel.value,
                                         .charactersAtOnce = kCharactersAtOnce,
                                         .pageByPage = true}),
                       {.at = {size.width / 2, kTop * size.height - 1.2f * name->getHeight()}, .anchor = {0.5f, 1}});
    m_pText->startPrint();
    box->add(createContinueSign(), {.at = {0.95f * size.width, 0.05f * size.height}, .anchor = {1, 0}, .scale = 0.5f});
    takeTouches(iTOUCH_TIPS);
}

void TipsLayer::touchEnded(const Touch& touch) {
    const Point moved = touch.movedSinceStart();
    if (std::hypot(moved.x, moved.y) >= kTapLength) return;
    const bool isAsked = m_oIsAsked && m_oIsAsked(touch.location);
    if (!isAsked && !m_pText->getIsTalkFinish()) return m_pText->goNextPage();
    if (m_bForward) post("event_move_forward");
    removeFromParent();
}
