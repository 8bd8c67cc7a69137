/*
 * Ties the general gift page to the day's activity: init passes on the kind and the title, and the
 * overrides supply pictures, texts and progress.
 */
#pragma once

#include "localdb/Texts.h"
#include "welfare/GiftPage.h"

/// The chests of the day: whoever is active opens them.
class GiftActivity final : public GiftPage {
public:
    static Ref<GiftActivity> create() { return make<GiftActivity>(); }
    bool init() override { return GiftPage::init(GiftKind::Liveness, Text::DailyChests); }

protected:
    Ref<Sprite> makePicture(int index) const override;
    std::string getGoal(int index, int demand) const override;
    const char* getEmblem() const override { return "emblem/hourglass.png"; }
    std::string getScene() const override { return "vista/gifts_chests.png"; }
    std::string getIntroduction() const override;
    bool hasChest() const override { return true; }
    std::string getReached(const Gift& progress) const override;
    // The same value that getReached writes out, so number and text agree.
    int countReached(const Gift& progress) const override { return progress.getActivity(); }
};
