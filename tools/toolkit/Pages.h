#pragma once

#include "tools/toolkit/FieldSheet.h"

// Each fills a screen with some of what the toolkit has.

void addPage(FieldSheet& sheet);
void addWindow(FieldSheet& sheet);
void addList(FieldSheet& sheet);
void addCards(FieldSheet& sheet);
void addTags(FieldSheet& sheet);

void addTexts(FieldSheet& sheet);
void addMessages(FieldSheet& sheet);

void addTown(FieldSheet& sheet);
void addRegion(FieldSheet& sheet);
