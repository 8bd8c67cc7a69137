#pragma once

/// Reads what the window reports: touches, keys, text, and that it was closed, resized or hidden.
void readInput();
