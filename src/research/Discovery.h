#pragma once

/// A scholar holds up his book: what a technology brought before, and what it brings since its last step. It passes by
/// itself, and a touch does what it would do without it.
void showDiscovery(int techId);
