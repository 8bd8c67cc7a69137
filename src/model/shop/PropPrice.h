#pragma once

class BaseProperty;

/// The player has used so many props that he had, or one that he bought for diamonds at once.
void payProp(const BaseProperty& prop, bool byDiamonds, int count = 1);
