#include "empire/HoldingList.h"

#include <algorithm>

#include "engine/views/TableView.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr const char* kStrip = "di004.png";
/// Of a button below a strip.
constexpr float kFoot = 1.25f;

constexpr float kHeading = 0.965f;
constexpr float kRows = 0.93f;

/// Above the vista, in pixels.
constexpr float kVistaGap = 12;

constexpr Point kPicture{0.11f, 0.5f};
constexpr float kPictureSize = 0.9f;

}  // namespace

bool HoldingList::init(const Options& options) {
    m_oOptions = options;
    setContentSize(options.size);
    m_pHeading = uiAddLbl(this, "", 0.03f, kHeading, kOnBoard.caption);
    const Ref<Sprite> strip = Sprite::create(kStrip);
    const float foot = options.fillButtons ? kFoot * Sprite::create("SecondUIBtn/tongyonganniumn.png")->getHeight() : 0;
    m_fRowHeight = strip->getHeight() + foot;
    m_pRows = add(TableView::create({.size = {getWidth(), kRows * getHeight()},
                                     .cellSize = {getWidth(), m_fRowHeight},
                                     .fill = {this, &HoldingList::fillRow}}));
    return true;
}

void HoldingList::show(const std::string& heading, size_t count, bool mayGrow) {
    m_pHeading->setText(heading);
    m_pHeading->setVisible(count > 0);
    m_pRows->reload(static_cast<int>(count));
    if (m_pVista != nullptr) m_pVista->removeFromParent();
    m_pVista = nullptr;
    if (count > 0 && !mayGrow) return;
    const float room = m_pRows->getHeight() - static_cast<float>(count) * m_fRowHeight - BMLayout::toUnits(kVistaGap);
    const Text hint = count > 0 ? Text::HowToHoldMore : m_oOptions.none;
    if (const Ref<Vista> vista = Vista::fit("outpost", room, "", TranslateUI(hint)))
        m_pVista = add(vista, {.at = {getWidth() / 2, 0}, .z = -1, .anchor = {0.5f, 0}});
}

void HoldingList::fillRow(TableCell* row, int index) {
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
