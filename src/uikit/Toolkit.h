#pragma once

/// Lets the lower floors reach the player: they ask, the toolkit shows. Called once at launch.
void setUpToolkit();
