#pragma once

#include <string>

/// Counts how the game is used. No service stands behind it on a desktop: what it would be told goes to the log.
class Analytics {
public:
    static Analytics& sharedInstance();

    void start(const std::string& appKey, const std::string& channel);
    void enterBackground();
    void enterForeground();
};
