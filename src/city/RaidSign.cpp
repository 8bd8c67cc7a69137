/*
 * Hangs a camp's name over it and, for a camp that is wanted, a medal with the prize and a word on
 * how a fight would end. Such a sign looks at the player's troops twice a second; judge chooses
 * the word, tell keeps it, and write puts it on the plate and arranges the parts anew. Apart from
 * that, settle finds the sign a free place among the others in the window, or hides it. It works
 * on the size that arrange has left.
 */
#include "city/RaidSign.h"

#include <algorithm>
#include <utility>

#include "base/Format.h"
#include "base/Search.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "model/DataModel.h"
#include "model/battle/BattleValue.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/MissionIds.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/world/Marching.h"
#include "model/world/RebelFight.h"
#include "model/world/WildLand.h"
#include "model/world/WildLoot.h"
#include "model/world/WildNode.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/WindowArea.h"
#include "uikit/maps/BattleProps.h"
#include "uikit/maps/Goers.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/SignRoom.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr float kNameLetters = 17;
constexpr float kOddsLetters = 28;
constexpr float kPrizeSize = 96;
/// Of its medal, whose rim it reaches.
constexpr float kPrize = 0.86f;
/// Its name lies on the medal's lower edge, and reaches a little beyond it.
constexpr float kPrizeName = 1.9f;
/// So much of the medal lies beside the plate.
constexpr float kBesidePlate = 0.82f;
/// Between two signs, in the pixels of pictures.
constexpr float kAir = 5;
// Seconds between two looks at the troops.
constexpr float kLooks = 0.5f;
constexpr float kLeaps = 1.9f;
/// Of the camp that it may cover.
constexpr float kHighestRise = 0.7f;
// For a sign that doesn't call: it keeps closer to its place.
constexpr float kQuietRise = 0.25f;

constexpr std::string_view kQuietPlate = "SpecialUI/mingzidi.png";

/// All who could go to a fight now, with those at home who would join them; empty where nobody can.
std::string describeReady() {
    std::string all;
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) {
        const bool isReady = troop->getType() == TroopType::Formed && !troop->getTeamArray().empty() &&
                             canSetOut(*troop) && !TroopHelper::isTroopAllSpy(*troop);
        // These bytes are only compared, never read back: a change in a troop or its recruits
        // makes another string, and judge goes through the fight again.
        if (isReady) all += describeTroop(*withRecruits(*troop)).SerializeAsString();
    }
    return all;
}

/// The player's men are on their way to a fight around his city, or in it: until they have fought no sign speaks of
/// one.
bool isAnybodyOut() {
    // Troops on their way home don't count, so the signs come back as soon as the fight is over.
    return findFirst(DataModel::sharedInstance()->getMarchingArray(), [](const Marching& march) {
               return isAroundCity(march.getLandId()) && !march.getIsGoingHome();
           }) != nullptr;
}

}  // namespace

bool RaidSign::init(const Ref<WildNode>& wild, bool hasPrizeOnRight) {
    m_pWild = wild;
    m_bHasPrizeOnRight = hasPrizeOnRight;
    // Asked once, here: a sign that doesn't call gets no prize and no schedule, and keeps the bare
    // name.
    m_bCalls = isWanted(wild->getWildId());
    setAnchor({0.5f, 1});
    m_pPlate =
        add(NamePlate::create(getWildName(m_pWild->getWildId()), {.size = kOddsLetters, .color = kOnBoard.value}));
    if (m_bCalls) addPrize();
    // A sign that is never judged gets its size from here alone.
    arrange();
    if (!m_bCalls) return true;
    schedule({this, &RaidSign::judge}, {.every = kLooks});
    judge();
    return true;
}

void RaidSign::addPrize() {
    const Reward prize = getWildPrize(m_pWild->getWildId(), m_pWild->getLevel(), CityHelper::getHallLevel());
    if (!isThere(prize)) return;
    m_pPrize = add(Sprite::create("map/prize.png"), {.z = 1, .height = BMLayout::toUnits(kPrizeSize)});
    if (m_pPrize == nullptr) return;
    Sprite* picture = m_pPrize->add(createPrizePicture(prize),
                                    {.at = m_pPrize->at(0.5f, 0.5f), .width = kPrize * m_pPrize->getWidth()});
    if (picture == nullptr) return;
    const float scale = picture->getScale();
    // Starts from the scale that fitted the picture to the medal and returns to it, so that leaps
    // don't add up: 0.5 grows to 0.57 and shrinks to 0.5 again.
    const auto leap = [picture, scale] {
        picture->run(sequence(sineOut(scaleTo(0.15f, 1.14f * scale)), sineIn(scaleTo(0.2f, scale))));
    };
    schedule({this, "leap", leap}, {.every = kLeaps});
    const TextStyle style{
        .size = kNameLetters, .color = kOnBoard.value, .maxWidth = BMLayout::toUnits(kPrizeName * kPrizeSize)};
    // It reaches towards the plate: the window may end behind the medal.
    const float edge = m_bHasPrizeOnRight ? 1 : 0;
    // A single piece goes without a number; five of them add " ×5".
    const std::string count = prize.amount > 1 ? " ×" + std::to_string(prize.amount) : "";
    m_pPrizeName =
        m_pPrize->add(NamePlate::create(getRewardName(prize) + count, style),
                      {.at = m_pPrize->at(edge, 0.12f), .anchor = {edge, 1}, .scale = 1 / m_pPrize->getScale()});
}

// Places are reckoned for a medal on the left and mirrored for one on the right. With a plate 200
// wide and a medal of 100 the sign is 282 wide: the medal's middle lies at 50 and the plate's at
// 182, or at 232 and 100 when mirrored. The medal's height serves as its width too.
void RaidSign::arrange() {
    const Size plate = m_pPlate->getContentSize();
    const float medal = m_pPrize != nullptr ? m_pPrize->getBoundingBox().height : 0;
    const float height = std::max(plate.height, medal);
    setContentSize({plate.width + kBesidePlate * medal, height});
    const auto place = [&](Node& part, float middle) {
        part.setPosition({m_bHasPrizeOnRight ? getWidth() - middle : middle, height / 2});
    };
    place(*m_pPlate, getWidth() - plate.width / 2);
    if (m_pPrize != nullptr) place(*m_pPrize, medal / 2);
}

void RaidSign::settle(SignRoom& room) {
    // Takes back the last shift first: each search starts from the sign's own place, and shifts
    // don't pile up.
    setPosition(getPosition() - std::exchange(m_oAside, {}));
    const float air = BMLayout::toUnits(kAir);
    Rect sign = getAreaInWindow(*m_pPlate);
    for (const Node* part : {m_pPrize, m_pPrizeName})
        if (part != nullptr) sign = sign.united(getAreaInWindow(*part));
    sign = {sign.x - air, sign.y, sign.width + 2 * air, sign.height};
    // How much of the window one unit of the camp covers. The search reckons in the window, the
    // position in the camp: with a unit of 2, a way of 30 moves the sign by 15.
    const float unit = getParent()->toWorld({1, 0}).x - getParent()->toWorld({0, 0}).x;
    const float rise = m_bCalls ? kHighestRise : kQuietRise;
    // Aside it is given half the sign's width, upwards a share of the camp's height: a camp 100
    // high at a unit of 2 gives 140 to a sign that calls and 50 to a quiet one.
    const std::optional<Point> way = room.findWay(sign, {sign.width / 2, rise * unit * getParent()->getHeight()});
    const bool isSeen = way && !isAnybodyOut();
    setVisible(isSeen);
    if (!isSeen) return;
    setPosition(getPosition() + (m_oAside = *way / unit));
    // Only a sign that is seen takes room, and at the place it has moved to.
    room.take({sign.x + way->x, sign.y + way->y, sign.width, sign.height});
}

bool RaidSign::isRiddle() const {
    return getRebelMission() == kWinThirdBattle && !m_pWild->getIsKnown();
}

void RaidSign::judge() {
    if (isRiddle()) return tell(Text::IsKellHere, kQuietPlate);
    const std::string fighters = describeReady();
    // Nobody is called to a fight that he can't go to.
    if (fighters.empty()) {
        // Forgotten, so that the same troops are judged again when they are ready once more;
        // otherwise they would seem judged already, and the bare name would stay.
        m_oStrJudged.clear();
        return tell(Text::None, kQuietPlate);
    }
    const std::vector<int> props = getTakenAlong(m_pWild->getNodeId());
    // A fight is gone through only for troops or a mission that haven't been judged yet.
    const Ref<Troop> chosen = findChosen(m_pWild->getNodeId());
    const std::string fight = std::to_string(getRebelMission()) + fighters + std::to_string(props.size()) +
                              std::to_string(chosen != nullptr ? chosen->getId() : 0);
    // Stored before the fight is judged: a troop that can't set out isn't tried again either until
    // something in the string changes.
    if (std::exchange(m_oStrJudged, fight) == fight) return;
    const Ref<Troop> troop = findGoer(*m_pWild);
    if (!canSetOut(*troop)) return tell(Text::None, kQuietPlate);
    const OddsBar::Verdict verdict = OddsBar::judge(*troop, *m_pWild, props);
    tell(verdict.word, verdict.plate, verdict.dial);
}

void RaidSign::tell(Text word, std::string_view plate, std::string_view dial) {
    m_oPlate = plate;
    m_oDial = dial;
    // Plate and dial are kept above because write reads them; it runs only for another word.
    if (std::exchange(m_eWord, word) != word) write();
}

void RaidSign::write() {
    const std::string name = getWildName(m_pWild->getWildId());
    const bool isJudged = m_eWord != Text::None;
    m_pPlate->setGround(isJudged ? m_oPlate : kQuietPlate);
    m_pPlate->setSign(isJudged ? m_oDial : std::string_view());
    m_pPlate->setText(isJudged ? TranslateUI(m_eWord) : name);
    // Once judged, the word takes the first line and the name moves below it in small letters.
    // Without a verdict the second line goes.
    m_pPlate->setSecondLine(
        isJudged ? Label::create(name, {.font = "Name", .size = kNameLetters, .color = kOnBoard.caption}) : nullptr);
    // Another text may change the plate's size, and the medal has to follow its edge.
    arrange();
}
