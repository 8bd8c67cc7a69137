#pragma once

#include "uikit/Screens.h"

/// Any screen that a city or its bars open.
class OpenedScreen final : public Layer {
public:
    static Ref<OpenedScreen> create() { return make<OpenedScreen>(); }
};

/// Opens for as long as it lives.
class ScreenThere {
public:
    explicit ScreenThere(const char* name) : m_pName(name) { registerScreen<OpenedScreen>(name); }
    ScreenThere(const ScreenThere&) = delete;
    ScreenThere& operator=(const ScreenThere&) = delete;
    ~ScreenThere() { registerScreen(m_pName, nullptr); }

private:
    const char* m_pName;
};
