/*
 * Builds the account page in two parts. init() lays what stays: the page with its title, then the
 * log-out button of a registered player, or two lines and a register button for a guest.
 * showLord() gathers the castle, the lord, the board and the texts under m_pLord, which it
 * replaces whole on each call, and ends with addFacts(). Both parts depend on whether the account
 * is registered, and both buttons ask in a message box before they act.
 */
#include "login/AccountMgrLayer.h"

#include <algorithm>
#include <vector>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "login/RegisterLayer.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/role/Role.h"
#include "model/role/ServerInfo.h"
#include "session/CtrlFunc.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/LordParts.h"

namespace {

// Of the screen.
constexpr float kFactsHeight = 0.126f;
constexpr float kFactsWidth = 0.94f;
/// From their middle up to the edge of the board that covers the lord's hips.
constexpr float kAboveFacts = 0.195f;
constexpr float kBehindFoot = 0.008f;
constexpr float kBoardFoot = 0.03f;
/// In the pixels of pictures.
constexpr float kFactEmblem = 86;

/// Where the strip with the title ends.
constexpr float kPictureTop = 0.912f;
constexpr float kLordHeight = 0.5f;
/// So near that its guards stand outside the picture or behind the board.
constexpr float kCastleNear = 1.36f;
/// What can be pressed lies before his picture, which comes anew when he has loaded.
constexpr int kInFront = 1;

/// Of the facts. A guest has more to read below them.
float getFactsY() {
    // The lord's feet and the top of the board are reckoned from this too, so a change here moves
    // them all.
    return AccountValues::sm_bIsRegistered ? 0.215f : 0.32f;
}

}  // namespace

bool AccountMgrLayer::init() {
    if (!Layer::init()) return false;
    uiAddPage(this, {.title = TranslateUI(Text::Account), .board = Board::None});
    // showLord() isn't called directly here. It is handed over to be run, and may run again, so it
    // must be able to start afresh.
    keepLoaded(this, &AccountMgrLayer::showLord);
    if (AccountValues::sm_bIsRegistered) {
        // The z order is set on the button's parent, since that is what has to lie above the node
        // of showLord() in the layer.
        uiAddButton(this, TranslateUI(Text::LogOut), 0.5f, 0.088f, {this, &AccountMgrLayer::callLogout}, ButtonSize::LL,
                    ButtonRank::Quiet)
            ->getParent()
            ->setZOrder(kInFront);
        return true;
    }
    // Why he should.
    const float width = 0.88f * getWidth();
    add(Label::create(TranslateUI(Text::PlayingAsGuest),
                      {.font = "Title", .size = 32, .color = kOnBoard.ofQuality(5), .maxWidth = width}),
        {.at = at(0.5f, 0.222f), .z = kInFront});
    add(Label::create(TranslateUI(Text::KeepCityAnywhere), {.size = 27, .maxWidth = width}),
        {.at = at(0.5f, 0.178f), .z = kInFront});
    uiAddButton(this, TranslateUI(Text::Register), 0.5f, 0.1f, {this, &AccountMgrLayer::callRegister}, ButtonSize::LLL,
                ButtonRank::Main)
        ->getParent()
        ->setZOrder(kInFront);
    return true;
}

void AccountMgrLayer::showLord() {
    // The old group goes first, or a second call would lay another lord over the first.
    remove(m_pLord);
    m_pLord = add(Node::create());
    m_pLord->setContentSize(getContentSize());
    const Role& lord = *getMyRole();
    // His castle, and he himself before it.
    if (Sprite* castle = m_pLord->add(Sprite::create(formatStr("place/house_%d.png", static_cast<int>(getMyHouse()))),
                                      {.at = at(0.5f, kPictureTop), .anchor = {0.375f, 1}}))
        castle->setScale(kCastleNear *
                         std::max(getWidth() / castle->getWidth(), kPictureTop * getHeight() / castle->getHeight()));
    // 0.41 for a registered player and 0.515 for a guest, as fractions of the screen's height.
    const float foot = getFactsY() + kAboveFacts;
    if (Sprite* figure = m_pLord->add(Sprite::create(getLordPicture(lord)), {.at = at(0, foot), .anchor = {0, 0}}))
        figure->setScale(std::min(kLordHeight, kPictureTop - foot) * getHeight() / figure->getHeight());
    // The board comes after the figure so that it covers his lower edge. It reaches from
    // kBoardFoot to kBehindFoot above his foot, which leaves no gap between them.
    m_pLord->add(NineSlice::create("Loading/uwuqixuanzedi.pvr.ccz",
                                   {kFactsWidth * getWidth(), (foot + kBehindFoot - kBoardFoot) * getHeight()}),
                 {.at = at(0.5f, kBoardFoot), .anchor = {0.5f, 0}});
    const float width = 0.86f * getWidth();
    m_pLord->add(Label::create(lord.getName(), {.font = "Title", .size = 48, .maxWidth = width}),
                 {.at = at(0.5f, foot - 0.032f)});
    m_pLord->add(Label::create(getMyCity()->getName(), {.size = 29, .color = kOnBoard.caption, .maxWidth = width}),
                 {.at = at(0.5f, foot - 0.068f)});
    addFacts(lord);
}

void AccountMgrLayer::addFacts(const Role& lord) {
    struct Fact {
        std::string emblem;
        Text caption;
        std::string value;
    };
    const std::string& alliance = lord.getAllianceName();
    std::vector<Fact> facts{
        {getHouseSign(lord.getRaceType()), Text::MemberHouse, getRaceNameByType(lord.getRaceType())},
        {"emblem/star.png", Text::MemberLevel, std::to_string(lord.getLevel())},
        {"emblem/handshake.png", Text::MemberAlliance, alliance.empty() ? TranslateUI(Text::NoAlliance) : alliance},
        {"emblem/map.png", Text::ServerOfAccount, ServerInfo::sm_serverName}};
    // A fact without a value, such as a server name that isn't set, takes no column. The level
    // always has a text, so at least one fact is left to divide the strip by.
    std::erase_if(facts, [](const Fact& fact) { return fact.value.empty(); });
    Node* strip = m_pLord->add(Node::create(), {.at = at(0.5f, getFactsY()), .anchor = {0.5f, 0.5f}});
    strip->setContentSize({0.94f * kFactsWidth * getWidth(), kFactsHeight * getHeight()});
    const float step = strip->getWidth() / static_cast<float>(facts.size());
    const float room = 0.92f * step;
    // Each fact stands in the middle of its column: four of them at 1/8, 3/8, 5/8 and 7/8 of the
    // strip, three at 1/6, 1/2 and 5/6.
    float x = step / 2;
    for (const Fact& fact : facts) {
        strip->add(Sprite::create(fact.emblem),
                   {.at = {x, 0.98f * strip->getHeight()}, .height = BMLayout::toUnits(kFactEmblem)});
        strip->add(Label::create(TranslateUI(fact.caption), {.size = 25, .color = kOnBoard.caption, .maxWidth = room}),
                   {.at = {x, 0.51f * strip->getHeight()}});
        strip->add(Label::create(fact.value, {.font = "Title", .size = 32, .maxWidth = room}),
                   {.at = {x, 0.24f * strip->getHeight()}});
        x += step;
    }
}

void AccountMgrLayer::callLogout() {
    BMMessageBox::show({.text = TranslateUI(Text::AskLogOut), .ok = {this, [] { logout(true); }}});
}

void AccountMgrLayer::callRegister() {
    // The registration opens only when he has agreed in the box, and lies in this page.
    const auto open = [this] { openScreen(RegisterLayer::create(), {.in = this}); };
    BMMessageBox::show({.text = TranslateUI(Text::BindGuestAccount), .ok = {this, open}});
}
