#pragma once

/// The player is logged in, and the model is filled: the managers of the session come to life, and the first scene
/// opens.
void enterGame();
