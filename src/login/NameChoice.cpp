#include "login/NameChoice.h"

#include <array>

#include "base/BMClock.h"
#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/role/House.h"
#include "model/role/LordName.h"
#include "net/Request.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TextForm.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/people/LordParts.h"

namespace {

constexpr std::array kSexes{SexType::Female, SexType::Male};

}  // namespace

bool NameChoice::init(const Options& options) {
    if (!Layer::init()) return false;
    m_oOptions = options;
    uiAddPlateBelow(*this, 0.29f);
    m_pQuestion =
        add(Label::create({}, {.font = "Title", .size = 34, .maxWidth = 0.88f * getWidth()}), {.at = at(0.5f, 0.245f)});
    const std::string name = drawLordName(options.sex, static_cast<unsigned>(getMillisClient()));
    ask(name);
    const bool allowsShort = findNameFault(getWhole("A")) == Text::None;
    TextForm::addTo(this, {.text = name,
                           .placeholder = name,
                           .height = 0.175f,
                           .choices = {getOwnHead(kSexes[0], options.house), getOwnHead(kSexes[1], options.house)},
                           .chosen = options.sex == kSexes[0] ? size_t{0} : 1,
                           .draw = [this](size_t choice) { return become(kSexes[choice]); },
                           .changed = {this, &NameChoice::ask},
                           .longest = kLongestName,
                           .shortest = allowsShort ? 1 : kShortestName,
                           .button = TranslateUI(Text::TakeCrown),
                           .buttonHeight = 0.065f,
                           .check = [this](const std::string& name) { return accept(findNameFault(getWhole(name))); },
                           .commit = {this, &NameChoice::callCommit}});
    return true;
}

std::string NameChoice::become(SexType sex) {
    m_oOptions.sex = sex;
    m_oOptions.changed(m_oOptions.sex);
    return drawLordName(m_oOptions.sex, static_cast<unsigned>(getMillisClient()));
}

void NameChoice::callCommit(const std::string& typed) {
    const std::string name = getWhole(typed);
    nameLord(name, m_oOptions.sex, {this, [this, name](int status) { respName(status, name); }});
}

void NameChoice::respName(int status, const std::string& name) {
    if (status == kNameTaken) return void(accept(Text::LordNameTaken));
    // Nobody loses his crown because of a name: then he keeps the one that he came with.
    if (status != kUnanswered) m_oOptions.named(status == iSUCCESS ? name : "");
}

std::string NameChoice::getWhole(const std::string& name) const {
    if (name.empty() || findNameFault(name) != Text::NameTooShort) return name;
    const Text title = m_oOptions.sex == SexType::Male ? Text::LordOfName : Text::LadyOfName;
    const std::string whole = formatStr(TranslateUI(title), name);
    return findNameFault(whole) == Text::None ? whole : name;
}

void NameChoice::ask(const std::string& name) {
    const std::string whole = getWhole(name);
    m_pQuestion->setText(whole == name ? TranslateUI(Text::WhatIsYourName)
                                       : formatStr(TranslateUI(Text::YouAre), whole));
    m_pQuestion->setColor(kOnPanel.value);
}

bool NameChoice::accept(Text fault) {
    if (fault == Text::None) return true;
    m_pQuestion->setText(TranslateUI(fault));
    m_pQuestion->setColor(kOnPanel.bad);
    return false;
}
