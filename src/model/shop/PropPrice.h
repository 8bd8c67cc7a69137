#pragma once

class BaseProperty;

/// The player has used a prop: one that he had, or one that he bought for diamonds at once.
void payProp(const BaseProperty& prop, bool byDiamonds);
