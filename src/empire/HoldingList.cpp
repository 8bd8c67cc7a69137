#include "empire/HoldingList.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/views/TableView.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

constexpr const char* kStrip = "di004.png";
/// Larger, for cards with buttons.
constexpr const char* kCard = "di00401.png";
/// Of a button below the facts.
constexpr float kFoot = 1.3f;
/// Between two cards, in pixels.
constexpr float kBetweenCards = 8;

constexpr float kHeading = 0.965f;
constexpr float kRows = 0.93f;

/// Above the vista, in pixels.
constexpr float kVistaGap = 12;
/// Below rows, it takes no more.
constexpr float kBannerHeight = 440;

// Of the vista's plate, the middle of its button.
constexpr float kBesideTitle = 0.74f;
constexpr float kBelowWords = 0.15f;

constexpr Point kPicture{0.12f, 0.5f};
constexpr float kPictureSize = 0.94f;
constexpr float kFrameHeight = 0.86f;
constexpr float kLargestFrame = 1.45f;

}  // namespace

bool HoldingList::init(const Options& options) {
    m_oOptions = options;
    setContentSize(options.size);
    m_pHeading = uiAddLbl(this, "", 0.045f, kHeading, kOnBoard.caption);
    const Ref<Sprite> strip = Sprite::create(kStrip);
    const float foot = options.fillButtons ? kFoot * Sprite::create("SecondUIBtn/tongyonganniumn.png")->getHeight() : 0;
    m_fRowHeight = strip->getHeight() + foot + BMLayout::toUnits(kBetweenCards);
    m_pRows = add(TableView::create({.size = {getWidth(), kRows * getHeight()},
                                     .cellSize = {getWidth(), m_fRowHeight},
                                     .fill = {this, &HoldingList::fillRow}}));
    MoreBelow::addTo(*m_pRows);
    return true;
}

void HoldingList::show(const std::string& heading, size_t count, int free) {
    m_pHeading->setText(heading);
    m_pHeading->setVisible(count > 0);
    m_pRows->reload(static_cast<int>(count));
    if (m_pVista != nullptr) m_pVista->removeFromParent();
    m_pVista = nullptr;
    if (count > 0 && free == 0) return;
    const float all = m_pRows->getHeight() - static_cast<float>(count) * m_fRowHeight - BMLayout::toUnits(kVistaGap);
    const float room = count > 0 ? std::min(all, BMLayout::toUnits(kBannerHeight)) : all;
    const Text hint = count > 0 ? Text::HowToHoldMore : m_oOptions.none;
    const std::string title = count > 0 && free > 0 ? formatStr(TranslateUI(Text::FreePlaces), free) : "";
    if (const Ref<Vista> vista = Vista::fit("outpost", room, title, TranslateUI(hint)))
        m_pVista = add(vista, {.at = {getWidth() / 2, all - room / 2}, .anchor = {0.5f, 0.5f}});
    if (m_pVista == nullptr) return;
    // Below the words, or beside the title where they are as wide as the vista; always at the right edge.
    const Rect plate = m_pVista->getPlate()->getBoundingBox();
    const bool isWide = plate.width > 0.6f * m_pVista->getWidth();
    MenuItem* button = uiAddButton(m_pVista, TranslateUI(Text::ToTheMap), 0, 0, m_oOptions.goOut);
    button->setPosition(
        {plate.right() - button->getWidth() / 2, plate.y + (isWide ? kBesideTitle : kBelowWords) * plate.height});
}

void HoldingList::fillRow(TableCell* row, int index) {
    const Size strip = Sprite::create(kStrip)->getContentSize();
    const Size size{strip.width, row->getHeight() - BMLayout::toUnits(kBetweenCards)};
    Node* card =
        row->add(NineSlice::create(m_oOptions.fillButtons ? kCard : kStrip, size), {.at = row->at(0.5f, 0.5f)});
    const auto addPart = [card](float bottom, float height) {
        Node* part = card->add(Node::create(), {.at = {0, bottom}});
        part->setContentSize({card->getWidth(), height});
        return part;
    };
    const float foot = size.height - strip.height;
    m_oOptions.fill(addPart(foot, strip.height), index);
    if (m_oOptions.fillButtons) m_oOptions.fillButtons(addPart(0.12f * foot, foot), index);
}

Label* HoldingList::addName(Node* strip, std::string_view name) {
    Label* text = uiAddLbl(strip, name, kTextX, getLine(0), kOnBoard.value);
    text->setFont("Title", 24);
    return text;
}

void HoldingList::addPicture(Node* strip, const Ref<Sprite>& shown) {
    // As high as the whole card, with its buttons.
    Node* card = strip->getParent();
    Node* frame =
        card->add(Sprite::create("SecondUIBG/zhuangbeikuang01.png"), {.at = card->at(kPicture.x, kPicture.y)});
    if (frame == nullptr || shown == nullptr) return;
    frame->setScale(std::min(kLargestFrame, kFrameHeight * card->getHeight() / frame->getHeight()));
    const float largest = std::max(shown->getWidth(), shown->getHeight());
    frame->add(shown, {.at = frame->at(0.5f, 0.5f), .scale = kPictureSize * frame->getWidth() / largest});
}
