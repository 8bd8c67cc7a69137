#include "guide/NoviceMissionDialogLayer.h"

#include "base/BMLog.h"
#include "model/activities/DailyOffer.h"
#include "uikit/boxes/Moment.h"
#include "uikit/boxes/SpeechBox.h"

bool NoviceMissionDialogLayer::init() {
    if (!Layer::init()) return false;
    m_pBox = add(SpeechBox::create());
    setVisible(false);
    holdMoments(this);
    return m_pBox != nullptr;
}

void NoviceMissionDialogLayer::setPoint(float height) {
    m_pBox->setPositionY(height);
}

void NoviceMissionDialogLayer::setString(std::string_view text, bool isExplanation) {
    m_pBox->say(text, isExplanation);
    if (text.empty()) return;
    LOG_DEBUG("the str : %s", text);
    // The daily recharge would open over her.
    DailyOffer::sm_bNeedOpenMeiRiCZ = false;
    setVisible(true);
}

TalkText* NoviceMissionDialogLayer::getTalkText() const {
    return m_pBox->getText();
}

Rect NoviceMissionDialogLayer::getBox() const {
    return m_pBox->getWorldTransform().apply(Rect{0, 0, m_pBox->getWidth(), m_pBox->getHeight()});
}
