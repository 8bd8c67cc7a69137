#pragma once

#include <string>

#include "localdb/TextConfig.h"
#include "uikit/boxes/PassingLayer.h"

class Sprite;

/// A picture as large as the window, which stays until it is tapped or has been seen for long enough. A finger that
/// rests on it keeps it.
class StoryLayer : public PassingLayer {
public:
    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;

protected:
    /// It hears nothing until all is there.
    bool begin(const std::string& scene, Text title, float there, float seconds = kLongest);
    Point getPlace(float x, float y) const { return {(x - 0.5f) * getWidth(), (y - 0.5f) * getHeight()}; }
    /// Its picture is seen so much nearer at first, with this place of it in the middle.
    void beginNear(Point place, float scale, float stays, float seconds);
    virtual void goOn() {}
    void leave() override;

private:
    Sprite* m_pPicture = nullptr;
    bool m_bHears = false;
    bool m_bIsHeld = false;
};
