/*
 * Gives tests fingers that act on the stage's dispatcher, and pictures made in memory. A press,
 * move or lift is passed on without a step of the stage; tests that need time to pass take steps
 * themselves or use tap().
 */
#pragma once

#include "engine/render/Sprite.h"
#include "engine/touch/TouchDispatcher.h"
#include "tests/engine/StageTest.h"

/// A stage with fingers.
class TouchTest : public StageTest {
protected:
    static void down(Point place, int finger = 0) { touches().began(finger, place); }
    static void move(Point place, int finger = 0) { touches().moved(finger, place); }
    static void up(Point place, int finger = 0) { touches().ended(finger, place); }
    // One frame passes with the finger down and one after the lift.
    static void tap(Point place) {
        down(place);
        stage().step(1.0f / 60);
        up(place);
        stage().step(1.0f / 60);
    }
    /// A picture that needs no file.
    static Ref<SpriteFrame> picture(int width, int height) {
        return SpriteFrame::create(Texture::create(Bitmap(width, height), 1));
    }
    static Ref<Sprite> sprite(int width, int height) { return Sprite::create(picture(width, height)); }
};
