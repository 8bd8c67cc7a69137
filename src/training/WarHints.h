#pragma once

/// Tells that the lesson wants something else.
void showWarHint();
