#pragma once

class FieldSheet;

// Pages of boxes, toasts and what else comes up before a screen.

void addQuestion(FieldSheet& sheet);
void addLongText(FieldSheet& sheet);
void addPrice(FieldSheet& sheet);
void addAlert(FieldSheet& sheet);
void addSpending(FieldSheet& sheet);
void addToasts(FieldSheet& sheet);
void addHelp(FieldSheet& sheet);
void addTip(FieldSheet& sheet);
void addBanner(FieldSheet& sheet);
void addPointers(FieldSheet& sheet);
