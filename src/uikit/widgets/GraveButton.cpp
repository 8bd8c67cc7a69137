/*
 * Changes both pictures on the button itself and returns that same pointer.
 */
#include "uikit/widgets/GraveButton.h"

#include "engine/controls/MenuItem.h"

MenuItem* makeGrave(MenuItem* button) {
    button->setNormal("SecondUIBtn/qiansananniun_m.png");
    button->setPressed("SecondUIBtn/qiansananniup_m.png");
    return button;
}
