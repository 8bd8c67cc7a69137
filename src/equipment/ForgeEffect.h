#pragma once

#include "engine/scene/Node.h"

/// Shows numbered pictures, from 1 on, once while a piece is worked on:
/// "uiEffects/weapon/zhuangbei_texiao_jinjie0%d.png".
void playForgeEffect(Node* page, Point place, const char* pictures, int count);
