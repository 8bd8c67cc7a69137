#include "empire/HoldingList.h"

#include <algorithm>

#include "engine/views/TableView.h"
#include "localdb/Texts.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr const char* kStrip = "di004.png";
/// Of a button below a strip.
constexpr float kFoot = 1.25f;

constexpr float kHeading = 0.965f;
constexpr float kRows = 0.93f;

constexpr Point kPicture{0.11f, 0.5f};
constexpr float kPictureSize = 0.9f;

}  // namespace

bool HoldingList::init(const Options& options) {
    m_oOptions = options;
    setContentSize(options.size);
    m_pHeading = uiAddLbl(this, "", 0.03f, kHeading, kOnBoard.caption);
    Vista* none = Vista::addTo(this, "vista/outpost.png", 0.72f);
    none->write("", TranslateUI(options.none));
    m_pNone = none;
    m_pNone->setVisible(false);
    const Ref<Sprite> strip = Sprite::create(kStrip);
    const float foot = options.fillButtons ? kFoot * Sprite::create("SecondUIBtn/tongyonganniumn.png")->getHeight() : 0;
    m_iFreeInRow = foot > 0 ? 2 : 1;
    m_pRows = add(TableView::create({.size = {getWidth(), kRows * getHeight()},
                                     .cellSize = {getWidth(), strip->getHeight() + foot},
                                     .fill = {this, &HoldingList::fillRow}}));
    return true;
}

void HoldingList::show(const std::string& heading, size_t count, size_t free) {
    m_iHeld = count;
    m_iFree = free;
    m_pHeading->setText(heading);
    m_pHeading->setVisible(count > 0);
    m_pNone->setVisible(count == 0);
    m_pRows->reload(count > 0 ? static_cast<int>(count + (free + m_iFreeInRow - 1) / m_iFreeInRow) : 0);
}

void HoldingList::fillFree(TableCell* row, size_t first) const {
    for (size_t i = first; i < std::min(first + m_iFreeInRow, m_iFree); ++i) {
        Node* strip = row->add(Sprite::create("vista/free.png"),
                               {.at = row->at(0.5f, i == first ? 0.97f : 0.49f), .anchor = {0.5f, 1}});
        if (i == 0)
            strip->add(Label::create(TranslateUI(Text::HowToHoldMore),
                                     {.size = 24, .color = kOnBoard.caption, .maxWidth = 0.94f * strip->getWidth()}),
                       {.at = strip->at(0.5f, 0.5f)});
    }
}

void HoldingList::fillRow(TableCell* row, int index) {
    const auto place = static_cast<size_t>(index);
    if (place >= m_iHeld) return fillFree(row, m_iFreeInRow * (place - m_iHeld));
    Node* strip = row->add(Sprite::create(kStrip), {.at = row->at(0.5f, 1), .anchor = {0.5f, 1}});
    m_oOptions.fill(strip, index);
    if (!m_oOptions.fillButtons) return;
    Node* foot = row->add(Node::create());
    foot->setContentSize({row->getWidth(), row->getHeight() - strip->getHeight()});
    m_oOptions.fillButtons(foot, index);
}

void HoldingList::addPicture(Node* strip, const Ref<Sprite>& shown) {
    Node* frame =
        strip->add(Sprite::create("SecondUIBG/zhuangbeikuang01.png"), {.at = strip->at(kPicture.x, kPicture.y)});
    if (frame == nullptr || shown == nullptr) return;
    const float largest = std::max(shown->getWidth(), shown->getHeight());
    frame->add(shown, {.at = frame->at(0.5f, 0.5f), .scale = kPictureSize * frame->getWidth() / largest});
}
