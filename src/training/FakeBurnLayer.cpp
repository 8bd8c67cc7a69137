#include "training/FakeBurnLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "base/NumberText.h"
#include "base/TimeText.h"
#include "engine/controls/EditBox.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "training/WarHints.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Parchment.h"

namespace {

// The real window has them at the same places.
constexpr float kTextLeft = 0.13f;
constexpr float kBoxLeft = 0.35f;
constexpr float kPotsHeight = 0.39f;
constexpr float kExtinguishersHeight = 0.245f;
constexpr float kButtonsHeight = 0.09f;

}  // namespace

bool FakeBurnLayer::init(WgStage stage, const Callback<>& done) {
    static constexpr Fire kFires[] = {
        {1, false, 0, 10000, 10000, 1, 10}, {3, false, 10, 5000, 10000, 9, 9}, {5, true, 10, 5000, 10000, 100, 100}};

    if (!Layer::init()) return false;
    const auto* fire = std::ranges::find(kFires, stage, &Fire::stage);
    if (fire != std::end(kFires)) m_oFire = *fire;
    m_oDone = done;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::LessonBurn)}).panel;
    addFire();
    uiAddSpSpliter(m_pPanel, 0.425f);
    EditBox* pots = addCount(Text::LessonFirePots, Text::LessonUseFirePots, kPotsHeight, !m_oFire.isPutOut);
    uiAddSpSpliter(m_pPanel, 0.28f);
    EditBox* extinguishers =
        addCount(Text::LessonWaterBuckets, Text::LessonUseWaterBuckets, kExtinguishersHeight, m_oFire.isPutOut);
    nameThing(m_oFire.isPutOut ? *extinguishers : *pots, Thing::Lesson);
    m_pConfirm = uiAddButton(m_pPanel, TranslateUI(Text::LessonConfirmFire), 0.3f, kButtonsHeight,
                             {this, &FakeBurnLayer::callConfirm});
    uiAddButton(m_pPanel, TranslateUI(Text::LessonCancelFire), 0.7f, kButtonsHeight, {this, showWarHint});
    showLeft();
    if (m_oFire.perSecond > 0) schedule({this, &FakeBurnLayer::burn}, {.every = 1});
    return true;
}

void FakeBurnLayer::addFire() {
    const Size size{0.76f * m_pPanel->getWidth(), 0.1f * m_pPanel->getHeight()};
    Node* board = m_pPanel->add(createParchment(size), {.at = m_pPanel->at(0.5f, 0.715f)});
    const TextStyle style{.size = 19, .color = kOnPanel.value, .box = {0.88f * size.width, 0}, .align = Align::Left};
    board->add(Label::create(TranslateUI(Text::AboutFires), style), {.at = board->at(0.5f, 0.5f)});
    m_pPanel->add(Label::create(TranslateUI(Text::CityIsBurning),
                                {.font = "Helvetica-Bold", .color = kOnPanel.bad, .maxWidth = size.width}),
                  {.at = m_pPanel->at(0.5f, 0.635f)});
    uiAddValue(m_pPanel, TranslateUI(Text::LessonFirePower), std::to_string(m_oFire.perSecond), kTextLeft, 0.59f);
    m_pTimeLeft = m_pPanel->add(Label::create("", {.font = "Helvetica-Bold", .size = 24, .color = kOnPanel.value}),
                                {.at = m_pPanel->at(0.5f, 0.55f)});
    m_pDurability = uiAddValue(m_pPanel, TranslateUI(Text::LessonDurability), "", kTextLeft, 0.51f);
    Node* groove = m_pPanel->add(Sprite::create("SecondUIBG/jindutiaodi04.png"),
                                 {.at = m_pPanel->at(0.5f, 0.465f), .scale = 0.95f});
    m_pBar = groove->add(ProgressBar::create("SecondUIBG/jindutiao04.png"), {.at = groove->at(0.5f, 0.5f)});
}

EditBox* FakeBurnLayer::addCount(Text heading, Text caption, float height, bool isLive) {
    uiAddCaption(m_pPanel, TranslateUI(heading), kTextLeft, height);
    const float line = height - 0.055f;
    uiAddPlainText(m_pPanel, TranslateUI(caption), kTextLeft, line)
        ->setMaxWidth((kBoxLeft - kTextLeft) * m_pPanel->getWidth());
    auto* box = m_pPanel->add(EditBox::create({.background = "SecondUIBG/shurukuang01.png",
                                               .placeholder = "0",
                                               .mode = InputMode::Number,
                                               .changed = {this, &FakeBurnLayer::callChanged},
                                               .ended = {this, &FakeBurnLayer::callEnded}}),
                              {.at = m_pPanel->at(kBoxLeft, line), .anchor = {0, 0.5f}});
    box->setTouchEnabled(isLive);
    const int limit = isLive ? m_oFire.limit : 0;
    const float behindBox = box->getBoundingBox().right() / m_pPanel->getWidth() + 0.02f;
    uiAddPlainText(m_pPanel, "/ " + num2str(limit), behindBox, line);
    return box;
}

void FakeBurnLayer::burn() {
    m_oFire.left = std::max(0, m_oFire.left - m_oFire.perSecond);
    showLeft();
}

void FakeBurnLayer::showLeft() {
    m_pDurability->setText(formatStr("%d / %d", m_oFire.left, m_oFire.most));
    m_pBar->setPercent(m_oFire.most > 0 ? 100.0f * static_cast<float>(m_oFire.left) / static_cast<float>(m_oFire.most)
                                        : 0);
    m_pTimeLeft->setText(formatSecondEx(m_oFire.perSecond > 0 ? m_oFire.left / m_oFire.perSecond : 0));
}

void FakeBurnLayer::callChanged(EditBox* box) {
    if (box->getText().empty()) return;
    const int count = std::min(string2int(box->getText()), m_oFire.limit);
    box->setText(count > 0 ? std::to_string(count) : "");
}

void FakeBurnLayer::callEnded(EditBox* box) {
    if (string2int(box->getText()) != m_oFire.wanted)
        return showToast(formatStr(TranslateUI(Text::EnterThisNumber), m_oFire.wanted));
    m_bTyped = true;
    box->setTouchEnabled(false);
    nameThing(*m_pConfirm, Thing::Lesson);
}

void FakeBurnLayer::callConfirm() {
    m_bTyped ? (void)m_oDone() : showWarHint();
}
