#include "guide/NoviceMissionDialogLayer.h"

#include "base/BMLog.h"
#include "base/GameConfigs.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/activities/DailyOffer.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/Moment.h"
#include "uikit/panels/Reading.h"
#include "uikit/widgets/GuideSigns.h"
#include "uikit/widgets/TalkText.h"

bool NoviceMissionDialogLayer::init() {
    if (!Layer::init()) return false;
    followReading(this);
    const Ref<Sprite> panel = Sprite::create("AdrMain/registerBg.pvr.ccz");
    const Ref<Sprite> portrait = Sprite::create("AdrMain/merissexiao.pvr.ccz");
    if (panel == nullptr || portrait == nullptr) return false;
    // All stands on it, so that it moves as one.
    m_pPanel = add(Node::create());
    m_pPanel->setContentSize({getWidth(), panel->getHeight()});
    m_pPanel->add(panel, {.at = m_pPanel->at(0.5f, 0.5f)});
    panel->setScaleX(getWidth() / panel->getWidth());
    m_pPanel->add(portrait, {.at = {0, 0}, .z = 1, .anchor = {0, 0}});
    m_fTextLeft = portrait->getWidth();
    m_pPanel->add(Label::create(TranslateUI(Text::AdviserName),
                                {.font = "Helvetica-Bold", .size = 28, .color = kOnPanel.caption}),
                  {.at = {m_fTextLeft, 0.75f * panel->getHeight()}, .z = 3, .anchor = {0, 0.5f}});
    m_pSign = m_pPanel->add(createContinueSign(), {.at = m_pPanel->at(0.94f, 0.12f), .z = 5, .scale = 0.4f});
    setVisible(false);
    holdMoments(this);
    return true;
}

void NoviceMissionDialogLayer::setPoint(float height) {
    m_pPanel->setPositionY(height);
}

void NoviceMissionDialogLayer::setString(std::string_view text, bool isExplanation) {
    if (m_pText != nullptr) std::exchange(m_pText, nullptr)->removeFromParent();
    if (text.empty()) return;
    LOG_DEBUG("the str : %s", text);
    // The daily recharge would open over her.
    DailyOffer::sm_bNeedOpenMeiRiCZ = false;
    setVisible(true);
    m_pSign->setVisible(isExplanation);
    const Size area{0.94f * getWidth() - m_fTextLeft, 0.55f * m_pPanel->getHeight()};
    m_pText = m_pPanel->add(TalkText::create({.text = std::string(text),
                                              .area = area,
                                              .size = 24,
                                              .color = kOnPanel.value,
                                              .charactersAtOnce = GameConfigs::shareConfigs().isEnglish() ? 3 : 6,
                                              .pageByPage = true}),
                            {.at = {m_fTextLeft, 0.08f * m_pPanel->getHeight()}, .z = 3});
    m_pText->startPrint();
}

Rect NoviceMissionDialogLayer::getBox() const {
    return m_pPanel->getWorldTransform().apply(Rect{0, 0, m_pPanel->getWidth(), m_pPanel->getHeight()});
}
