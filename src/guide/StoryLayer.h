#pragma once

#include <string>

#include "localdb/TextConfig.h"
#include "uikit/boxes/PassingLayer.h"

class Sprite;

/// A picture as large as the window, which stays until it is tapped.
class StoryLayer : public PassingLayer {
public:
    bool touchBegan(const Touch& touch) override;

protected:
    /// It hears nothing until it can be read.
    bool begin(const std::string& scene, Text title, float read);
    Point getPlace(float x, float y) const { return {(x - 0.5f) * getWidth(), (y - 0.5f) * getHeight()}; }
    /// Null where the picture is missing.
    Sprite* getScene() const { return m_pScene; }
    virtual void goOn(Point /*touched*/) {}

private:
    Sprite* m_pScene = nullptr;
    bool m_bHears = false;
};
