#pragma once

class MenuItem;

/// Makes a button of middle size red: it ends something, or gives it away. Gives it back.
MenuItem* makeGrave(MenuItem* button);
