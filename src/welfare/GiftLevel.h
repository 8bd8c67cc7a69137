/*
 * Ties the general gift page to the lord's level: init passes on the kind and the title, and the
 * overrides supply scene, pictures, texts and progress.
 */
#pragma once

#include "localdb/Texts.h"
#include "welfare/GiftPage.h"

/// A gift each time that the lord has gained ten levels.
class GiftLevel final : public GiftPage {
public:
    static Ref<GiftLevel> create() { return make<GiftLevel>(); }
    bool init() override { return GiftPage::init(GiftKind::Level, Text::LevelGifts); }

protected:
    Ref<Sprite> makePicture(int index) const override;
    std::string getGoal(int index, int demand) const override;
    const char* getEmblem() const override { return "emblem/level.png"; }
    std::string getScene() const override;
    std::string getIntroduction() const override;
    std::string getReached(const Gift& progress) const override;
    // Levels, not gifts: a lord of level 37 counts as 37 here.
    int countReached(const Gift& progress) const override { return progress.getLevel(); }
};
