/*
 * Registers four screen classes, each under its own class name as text; renaming a class doesn't
 * change that text.
 */
#include "welfare/WelfareScreens.h"

#include "uikit/Screens.h"
#include "welfare/GiftAchivement.h"
#include "welfare/GiftMainLayer.h"
#include "welfare/RegressHintlayer.h"
#include "welfare/RewardLayer.h"

void registerWelfareScreens() {
    registerScreen<GiftMainLayer>("GiftMainLayer");
    registerScreen<GiftAchivement>("GiftAchivement");
    registerScreen<RewardLayer>("RewardLayer");
    registerScreen<RegressHintlayer>("RegressHintlayer");
}
