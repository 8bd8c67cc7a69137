#include "alliance/Hall.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "model/DataModel.h"
#include "model/alliance/Alliance.h"
#include "model/role/Role.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/people/LordParts.h"

namespace {

// In the pixels of pictures.
/// Where somebody sits, and how large he is.
struct Seat {
    float middle;
    float height;
};
/// The first in the middle, before the fire.
constexpr Seat kSeats[] = {{362, 378}, {138, 328}, {602, 328}};
/// Of one who has come alone.
constexpr float kAudienceX = 206;
/// Of the room above the table, which hides his hips.
constexpr float kAudience = 1.92f;
/// Of his picture, above him.
constexpr float kAboveVisitor = 0.155f;
/// Below the table's top.
constexpr float kHips = 48;
/// What they need above their hips, at full size.
constexpr float kRoom = 312;
/// They are no larger than that, however high the hall is.
constexpr float kLargest = 1.3f;
/// Arms hang on the wall where so much of it is left above them.
constexpr float kLeastArms = 90;
constexpr float kArms = 230;
/// The table's front, and how far its texts stay away from its sides.
constexpr float kFrontTop = 84;
constexpr float kFrontFoot = 8;
constexpr float kFrontSide = 26;

/// He stands large on the left.
void addVisitor(Node* hall, const std::string& picture, float scale, float room) {
    const Ref<Sprite> visitor = Sprite::create(picture);
    if (visitor == nullptr) return;
    const float height = kAudience * room;
    hall->add(visitor, {.at = {scale * BMLayout::toUnits(kAudienceX), hall->getHeight() + kAboveVisitor * height},
                        .anchor = {0.5f, 1},
                        .height = height});
}

/// Their hips are so high.
std::vector<Sprite*> addMembers(Node* hall, const std::vector<std::string>& pictures, float scale, float hips,
                                float size) {
    std::vector<Sprite*> members;
    // Who sits further away comes first.
    for (size_t i = std::min(std::size(kSeats), pictures.size()); i-- > 0;) {
        const Ref<Sprite> member = Sprite::create(pictures[i]);
        if (member == nullptr) continue;
        members.insert(members.begin(), hall->add(member, {.at = {scale * BMLayout::toUnits(kSeats[i].middle), hips},
                                                           .anchor = {0.5f, 0},
                                                           .scale = size * scale * BMLayout::toUnits(kSeats[i].height) /
                                                                    member->getHeight()}));
        // All look at who sits in the middle.
        member->setFlipX(kSeats[i].middle > kSeats[0].middle);
    }
    return members;
}

}  // namespace

void loadFellows(Object* screen, const Callback<std::vector<std::string>>& answered) {
    const auto read = [answered](const getAllianceMemberList& reply) {
        std::vector<std::string> fellows;
        for (const auto& member : reply.rolelist()) fellows.push_back(member.rolename());
        std::ranges::stable_partition(fellows, [](const std::string& name) { return name == getMyRole()->getName(); });
        answered(fellows);
    };
    request(screen, "getAllianceMemberList", {getMyRoleId()}, read, {.wait = false});
}

std::vector<std::string> getPeople(const Alliance& alliance, const std::vector<std::string>& fellows) {
    std::vector<std::string> people{getHost(alliance.getLeaderName())};
    for (const std::string& name : fellows) {
        if (name != alliance.getLeaderName()) people.push_back(getListener(name));
    }
    const int strangers =
        fellows.empty() ? std::min(alliance.getMemberCount(), static_cast<int>(std::size(kSeats))) : 0;
    for (int i = 1; i < strangers; ++i) people.push_back(getListener(alliance.getName(), i));
    return people;
}

Hall uiAddHall(Node* board, const HallOptions& options) {
    const Ref<Sprite> wall = Sprite::create("alliance/hall.png");
    const Ref<Sprite> table = Sprite::create(options.hasLedger    ? "alliance/ledger_table.png"
                                             : options.isAudience ? "alliance/table.png"
                                                                  : "alliance/long_table.png");
    if (wall == nullptr || table == nullptr) return {};
    const Size size{board->getWidth(), options.height * board->getHeight()};
    Node* hall = board->add(Node::create(), {.at = {0, board->getHeight() - size.height}});
    hall->setContentSize(size);
    hall->setClipping(true);
    const float scale = size.width / wall->getWidth();
    const auto units = [scale](float pixels) { return scale * BMLayout::toUnits(pixels); };
    hall->add(wall, {.at = {size.width / 2, 0}, .z = -2, .anchor = {0.5f, 0}, .scale = scale});
    const float hips = scale * table->getHeight() - units(kHips);
    const float room = size.height - hips - units(options.header);
    std::vector<Sprite*> members;
    Sprite* arms = nullptr;
    if (options.isAudience && !options.members.empty()) {
        addVisitor(hall, options.members.front(), scale, room);
    } else {
        const float grown = std::min(room / units(kRoom), kLargest);
        const float above = room - grown * units(kRoom);
        if (above > units(kLeastArms) && !options.arms.empty()) {
            arms = hall->add(Sprite::create(options.arms), {.at = {size.width / 2, hips + room - above / 2},
                                                            .height = std::min(above, units(kArms))});
        }
        members = addMembers(hall, options.members, scale, hips, grown);
    }
    hall->add(table, {.at = {size.width / 2, 0}, .anchor = {0.5f, 0}, .scale = scale});
    Node* front = hall->add(Node::create(), {.at = {units(kFrontSide), units(kFrontFoot)}});
    front->setContentSize(
        {size.width - 2 * units(kFrontSide), scale * table->getHeight() - units(kFrontTop + kFrontFoot)});
    return {hall, front, table.get(), arms, members};
}
