/*
 * Ties the general gift page to the number of invited friends: the overrides supply its pictures,
 * goals and progress, while init adds the invitation code.
 */
#pragma once

#include "welfare/GiftPage.h"

/// Gifts for a lord who has invited others.
class GiftFriends final : public GiftPage {
public:
    static Ref<GiftFriends> create() { return make<GiftFriends>(); }
    bool init() override;

protected:
    Ref<Sprite> makePicture(int index) const override;
    std::string getGoal(int index, int demand) const override;
    const char* getEmblem() const override { return "emblem/fans.png"; }
    std::string getScene() const override { return "vista/gifts_friends.png"; }
    std::string getReached(const Gift& progress) const override;
    // The bare number that getReached puts into words.
    int countReached(const Gift& progress) const override { return progress.getInvite(); }
};
