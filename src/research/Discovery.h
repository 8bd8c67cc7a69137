#pragma once

#include <string>

/// A scholar holds up his book: what a technology's last step is worth, as it was promised, or else what it brought
/// before and brings now. It passes by itself, and a touch does what it would do without it.
void showDiscovery(int techId, const std::string& worth);
