#pragma once

#include <gtest/gtest.h>

#include "engine/scene/Stage.h"

/// Gives each test a stage of its own, off screen, with an empty scene that runs.
class StageTest : public testing::Test {
protected:
    void SetUp() override {
        stage().open({.frame = {768, 1024}, .offscreen = true});
        stage().replaceScene(Scene::create());
        stage().step(0);
    }
    void TearDown() override { stage().close(); }

    Scene* scene() const { return stage().getScene(); }
};
