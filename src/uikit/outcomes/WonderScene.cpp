/*
 * Builds the evening scene after a wonder was taken, from the outcome and the tables of the game.
 * While it is set up, it places the sun, both flags, the landmark, the winner, the beaten lord
 * with his words, and the gifts; what moves is timed by delays from one common start. Once it
 * enters the screen, it marks the mails about these gifts as read and asks the server for the
 * wonders. Only that reply brings the last line, the count of the alliance.
 */
#include "uikit/outcomes/WonderScene.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTechAlliance.h"
#include "localdb/rows/BaseWeapon.h"
#include "localdb/rows/BaseWonderDat.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/ModelTypes.h"
#include "model/role/Role.h"
#include "model/social/MailStore.h"
#include "model/world/Wonders.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/maps/BattleSides.h"
#include "uikit/maps/WonderPicture.h"
#include "uikit/people/EquipmentLook.h"
#include "uikit/people/HeroGain.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"
#include "uikit/people/LordParts.h"
#include "uikit/people/TechIcon.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/PopUp.h"

namespace {

// Places are shares of the window, from its lower left corner; whoever stands there has his feet behind the ribbon.
constexpr float kBehindRibbon = 0.565f;
constexpr Point kSun{0.5f, 0.74f};
/// In the pixels of pictures.
constexpr float kEveningSunWidth = 1100;
constexpr float kEveningSunTurns = 20;
constexpr float kWonderHeight = 0.4f;
constexpr Color kEveningLight{255, 226, 190};
constexpr float kHeroHeight = 0.25f;
constexpr float kLoserX = 0.15f;
constexpr float kLoserHeight = 0.24f;

/// Behind the wonder, where both flags fly one after the other.
constexpr float kMast = 0.67f;
constexpr float kEnsignHeight = 0.37f;
// The times interlock: the old flag falls from 0.7 to 1.3 seconds, the new one rises from 1.0 to
// 1.9, and the loser speaks at 2.6, when both are at rest.
constexpr float kUntilFall = 0.7f;
constexpr float kFalls = 0.6f;
constexpr float kRises = 0.9f;
constexpr float kUntilLoserSpeaks = 2.6f;
constexpr Point kLosersWords{0.2f, 0.84f};
constexpr Size kLosersBubble{0.36f, 0.07f};

constexpr float kGiftsTitle = 0.44f;
constexpr float kGifts = 0.345f;
// Its upper edge lies at 0.323 + 0.225 / 2 = 0.4355, so the title at 0.44 sits right on it. The
// first number isn't read: the plate is put in the middle anyway.
constexpr Rect kGiftsPlate{0.5f, 0.323f, 0.96f, 0.225f};
constexpr float kGiftWidth = 0.29f;
/// In the pixels of pictures.
constexpr float kGiftHeight = 142;
constexpr float kGiftName = 56;
constexpr float kUntilGifts = 0.4f;
constexpr float kCount = 0.168f;

/// Whoever has just seen the gifts needn't read of them in his mailbox.
void markGiftsSeen() {
    // Two minutes, in milliseconds of the server's clock.
    constexpr int64_t kSinceBattle = 120'000;
    std::vector<Ref<Email>> mails = getPersonalEmailArr();
    // What stays in the list is what gets marked: mails with the title for received gifts, no
    // older than that. The title is compared as translated, so both must be in the same language.
    // Gifts of earlier days stay unread.
    std::erase_if(mails, [](const Ref<Email>& mail) {
        return mail->getEmailName() != TranslateUI(Text::GiftsReceivedTitle) ||
               mail->getDate() < getMillisServer() - kSinceBattle;
    });
    markMailsRead(mails);
}

}  // namespace

bool WonderScene::init(const Outcome& outcome, Size window) {
    setPassesOpacity(true);
    setContentSize(window);
    // Only an outcome that holds a wonder may come here.
    const TakenWonder& wonder = *outcome.wonder;
    add(makeRays(kEveningSunWidth, kEveningSunTurns), {.at = at(kSun.x, kSun.y), .z = -2});
    addFlags(wonder);
    // Whoever stands is anchored at the middle of his foot, so different heights still share one
    // ground line behind the ribbon.
    const auto stand = [this](const std::string& picture, float x, float height) {
        return add(Sprite::create(picture),
                   {.at = at(x, kBehindRibbon), .anchor = {0.5f, 0}, .height = height * getHeight()});
    };
    const BaseWonderLoc* place = getBaseWonderLocByNodeId(wonder.nodeId);
    // Chooses the landmark's picture and also the loser's words. A node that isn't in the table is
    // shown as wonder 1.
    const int number = place != nullptr ? int{place->getWonderId()} : 1;
    if (Sprite* landmark = stand(formatStr("victory/wonder_%d.png", number), 0.5f, kWonderHeight))
        landmark->setColor(kEveningLight);
    // Hero 0 means that there is nobody to show.
    if (outcome.hero != 0) stand(getOwnLook(outcome.hero).getVictor(), kHeroX, kHeroHeight);
    // A wonder that no lord held has no one to say farewell.
    if (!wonder.holder.empty()) addLoser(wonder.holder, number);
    if (const BaseWonderDat* gifts = getBaseWonderDatByNodeId(wonder.nodeId)) addGifts(*gifts);
    return true;
}

// Waits until the scene is really shown: a scene that was created but never entered must not mark
// mails as read. The reply comes later to respWonders, and the scene is complete without it.
void WonderScene::onEnter() {
    Node::onEnter();
    markGiftsSeen();
    request(this, "getWorldMapInfo", {getMyRoleId()}, &WonderScene::respWonders, {.wait = false});
}

// Both flags hang on the same mast, anchored near the lower corner of their pole, and behind the
// landmark, which hides their feet.
void WonderScene::addFlags(const TakenWonder& wonder) {
    const auto hoist = [this](const Ref<Sprite>& flag) {
        return add(
            flag,
            {.at = at(kMast, kBehindRibbon), .z = -1, .anchor = {0.1f, 0}, .height = kEnsignHeight * getHeight()});
    };
    // It tips over its foot by a little more than a quarter turn, faster and faster, and vanishes
    // as soon as it lies.
    if (Sprite* old = hoist(createFlags("ensign", Colours::Foe, wonder.holder, wonder.house)))
        old->run(sequence(delay(kUntilFall), powerIn(rotateBy(kFalls, 96), 2), hide()));
    const Role& lord = *getMyRole();
    Sprite* own = hoist(createFlags("ensign", Colours::Own, lord.getName(), lord.getRaceType()));
    if (own == nullptr) return;
    const Point up{0, kEnsignHeight * getHeight()};
    // It starts lower by its own height and climbs by just as much, so it ends exactly where it
    // was hoisted. Change both together. It sets out when the old one is halfway down, at 0.7 +
    // 0.5 * 0.6 = 1.0 seconds.
    own->setPosition(own->getPosition() - up);
    own->run(sequence(delay(kUntilFall + 0.5f * kFalls), sineOut(moveBy(kRises, up))));
}

void WonderScene::addLoser(const std::string& lord, int number) {
    add(Sprite::create(getBeaten(lord)),
        {.at = at(kLoserX, kBehindRibbon), .anchor = {0.5f, 0}, .height = kLoserHeight * getHeight()});
    const Size size{kLosersBubble.width * getWidth(), kLosersBubble.height * getHeight()};
    Node* bubble =
        add(NineSlice::create("speech/bubble.png", size), {.at = at(kLosersWords.x, kLosersWords.y), .z = 1});
    if (bubble == nullptr) return;
    // The farewells must follow one another in Text in the order of the wonders' numbers, which
    // begin at 1: wonder 3 takes the first farewell plus 2. Lord Varn at the Dawn Tower has words
    // of his own.
    const Text words =
        number == kDawnTower && lord == kVarnsName ? Text::CrownIsUpThere : Text::FirstFarewellToWonder + (number - 1);
    bubble->add(
        makeFittingLabel(TranslateUI(words), {.size = 27, .color = kOnPanel.value, .box = {0.88f * size.width, 0}},
                         0.84f * size.height),
        {.at = bubble->at(0.5f, 0.5f)});
    if (const Ref<Sprite> tail = Sprite::create("speech/tail.png")) {
        tail->setRotation(-90);
        bubble->add(tail, {.at = {0.4f * size.width, BMLayout::toUnits(5)}, .anchor = {1, 0.5f}});
    }
    // All parts hang on the bubble, so words and tail appear with it.
    popUp(*bubble, kUntilLoserSpeaks);
}

void WonderScene::addGifts(const BaseWonderDat& wonder) {
    add(NineSlice::create("SpecialUI/tile.png", Size{kGiftsPlate.width * getWidth(), kGiftsPlate.height * getHeight()}),
        {.at = at(0.5f, kGiftsPlate.y)});
    add(NamePlate::create(TranslateUI(Text::WonderPaysDaily), {.size = 30, .color = kOnBoard.good}),
        {.at = at(0.5f, kGiftsTitle)});
    // Each gift is looked up by its id and has its fixed place at 0.2, 0.5 or 0.8 of the width.
    // One that isn't in its table leaves its place empty, and the others don't move up.
    if (const Soldier* soldiers = rowsOf<Soldier>().find(wonder.getSoldierId()))
        addGift(createGiftCard(Sprite::create(formatStr("BattleMap/spec_%d.png", int{soldiers->getType()}))),
                wonder.getCount(), soldiers->getName(), 0.2f);
    if (const BaseWeapon* piece = rowsOf<BaseWeapon>().find(wonder.getEquipId()))
        addGift(createGiftCard(createPieceIcon(*piece)), wonder.getEquipCount(), piece->getName(), 0.5f);
    // Knowledge can't be counted, so 0 keeps the plate with a number away.
    if (const BaseTechAlliance* tech = rowsOf<BaseTechAlliance>().find(wonder.getTechId()))
        addGift(createGiftCard(createTechPicture(tech->getId())), 0, tech->getName(), 0.8f);
}

// Everything is measured from the middle of the picture. With a height of 142, half is 71: the
// number lies about 57 below the middle, over the picture's lower edge, and the name begins about
// 80 below and grows downwards.
void WonderScene::addGift(const Ref<Sprite>& picture, int count, const std::string& name, float x) {
    Node* gift = add(Node::create(), {.at = at(x, kGifts)});
    const float half = BMLayout::toUnits(kGiftHeight) / 2;
    gift->add(picture, {.height = 2 * half});
    if (count > 0) gift->add(NamePlate::create(formatStr("+%d", count), {.size = 28}), {.at = {0, -0.8f * half}});
    const TextStyle style{.font = "Title", .size = 27, .color = kOnBoard.value, .box = {kGiftWidth * getWidth(), 0}};
    gift->add(makeFittingLabel(name, style, BMLayout::toUnits(kGiftName)),
              {.at = {0, -1.12f * half}, .anchor = {0.5f, 1}});
    popUp(*gift, kUntilGifts);
}

void WonderScene::respWonders(const getWorldMapInfo& reply) {
    const std::string& own = getMyRole()->getAllianceName();
    // Wonders are matched by the alliance's name. One without a holder may carry an empty name,
    // which would equal that of a player without an alliance; hence the test for an empty name
    // below.
    const auto held =
        std::ranges::count_if(reply.wonderinfo(), [&own](const auto& wonder) { return wonder.alliancename() == own; });
    if (own.empty() || held == 0) return;
    // The reply tells only how many are held now, so the number before is taken to be one less: 3
    // held reads as a rise from 2 to 3.
    Node* plate = add(NamePlate::create(describeRise(Text::WondersOfAlliance, held - 1, held),
                                        {.size = 32, .maxWidth = 0.9f * getWidth()}),
                      {.at = at(0.5f, kCount)});
    popUp(*plate, 0.3f);
}
