#pragma once

/// Whoever has trained soldiers against Lord Varn's riders sees what they are good for: they hold his gate. Nothing
/// when he has none at home.
void showRidersStopped();
