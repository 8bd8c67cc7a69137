#pragma once

#include <string>

#include "engine/core/Object.h"

/// Starts the client in a fixed order, and keeps it alive across pauses.
class AppLauncher final : public Object {
public:
    /// The client starts with the first surface. A later one means that the graphics context was lost. Sizes are
    /// pixels.
    static void surfaceCreated(int width, int height);
    /// Makes the screens of all folders known.
    static void registerScreens();

    /// The configuration is read first of all.
    AppLauncher();

    /// Goes through all steps, whatever fails on the way, and shows the first scene.
    void applicationDidFinishLaunching();
    void applicationDidEnterBackground();
    void applicationWillEnterForeground();

private:
    static void setUpLogger();
    static void markFirstRun();
    static void multipleDevices();
    static bool isDownloadNeeded();
    /// All that the logo does without.
    void prepareGame();
    static void openDatabase();
    static void setUpAnalytics();
    void backGameRefresh();
};
