/*
 * Fills the page of gifts for invitations and adds the player's own code with a button to copy it.
 * The base class has to be set up first, because the code's row is built on the plate it provides.
 */
#include "welfare/GiftFriends.h"

#include "base/Format.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "engine/touch/Input.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/Toast.h"
#include "uikit/widgets/Buttons.h"
#include "welfare/GiftChests.h"

bool GiftFriends::init() {
    if (!GiftPage::init(GiftKind::Invitations, Text::InviteFriends)) return false;
    constexpr float kCodeRow = 0.3f;
    const float width = getPlate()->getWidth();
    // Anchored at its right end, so the caption grows leftwards from 0.43, while the code starts
    // at 0.46 and may reach 0.73.
    getPlate()->add(Label::create(TranslateUI(Text::YourInvitationCode), {.size = 26, .maxWidth = 0.4f * width}),
                    {.at = getPlate()->at(0.43f, kCodeRow), .anchor = {1, 0.5f}});
    const TextStyle style{.font = "Title", .size = 36, .color = kOnCloth.caption, .maxWidth = 0.27f * width};
    getPlate()->add(Label::create(asWritten(getMyRole()->getInviteNo()), style),
                    {.at = getPlate()->at(0.46f, kCodeRow), .anchor = {0, 0.5f}});
    // Captures nothing: the code is read from the role at the press.
    const auto copy = [] {
        setClipboard(getMyRole()->getInviteNo());
        showToast(TranslateUI(Text::CodeIsCopied));
    };
    uiAddButton(getPlate(), TranslateUI(Text::CopyCode), 0.87f, kCodeRow, {this, copy})->setScale(0.9f);
    return true;
}

Ref<Sprite> GiftFriends::makePicture(int index) const {
    return createGiftChest(index);
}

std::string GiftFriends::getGoal(int /*index*/, int demand) const {
    // The translation is the format itself, so it needs a place for one whole number.
    return formatStr(TranslateUI(Text::FriendsToInvite), demand);
}

std::string GiftFriends::getReached(const Gift& progress) const {
    return formatStr(TranslateUI(Text::FriendsInvited), progress.getInvite());
}
