#include "login/NameChoice.h"

#include "base/BMClock.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/role/House.h"
#include "model/role/LordName.h"
#include "net/Request.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TextForm.h"
#include "uikit/panels/WholePicture.h"

bool NameChoice::init(const Options& options) {
    if (!Layer::init()) return false;
    m_oOptions = options;
    uiAddPlateBelow(*this, 0.29f);
    m_pQuestion =
        add(Label::create({}, {.font = "Title", .size = 34, .maxWidth = 0.88f * getWidth()}), {.at = at(0.5f, 0.245f)});
    ask();
    const auto draw = [sex = options.sex] { return drawLordName(sex, static_cast<unsigned>(getMillisClient())); };
    TextForm::addTo(this, {.text = options.name,
                           .placeholder = options.name,
                           .height = 0.175f,
                           .draw = draw,
                           .changed = {this, [this](const std::string&) { ask(); }},
                           .longest = kLongestName,
                           .shortest = kShortestName,
                           .button = TranslateUI(Text::TakeCrown),
                           .buttonHeight = 0.065f,
                           .check = [this](const std::string& name) { return accept(findNameFault(name)); },
                           .commit = {this, &NameChoice::callCommit}});
    return true;
}

void NameChoice::callCommit(const std::string& name) {
    nameLord(name, m_oOptions.sex, {this, [this, name](int status) { respName(status, name); }});
}

void NameChoice::respName(int status, const std::string& name) {
    if (status == kNameTaken) return void(accept(Text::LordNameTaken));
    // Nobody loses his crown because of a name: then he keeps the one that he came with.
    if (status != kUnanswered) m_oOptions.named(status == iSUCCESS ? name : "");
}

void NameChoice::ask() {
    m_pQuestion->setText(TranslateUI(Text::WhatIsYourName));
    m_pQuestion->setColor(kOnPanel.value);
}

bool NameChoice::accept(Text fault) {
    if (fault == Text::None) return true;
    m_pQuestion->setText(TranslateUI(fault));
    m_pQuestion->setColor(kOnPanel.bad);
    return false;
}
