#include "engine/render/Window.h"

#include "engine/scene/Stage.h"

void Window::open(const StageOptions&) {}
void Window::close() {}
