#pragma once

#include <string_view>

#include "engine/views/Widget.h"

/// The widgets that a packaged layout file describes; null and a log line when it is missing or broken. sample.json
/// beside this file shows all that a layout may say.
///
/// "from" takes a widget in from another file: what several layouts share is written once. What is given beside it,
/// holds, and children come on top of those that it has.
Ref<Widget> loadLayout(std::string_view file);
