/*
 * Keeps the enabled BackKeys in a stack, so each leaves on disabling and a press reaches the
 * newest.
 */
#include "BackKey.h"
#include "engine/data/Describe.h"

COMPONENT(BackKey);

void BackKey::OnEnable() { The<BackKeys>()._open.push_back(this); }
void BackKey::OnDisable() { std::erase(The<BackKeys>()._open, Ref(this)); }

bool BackKeys::Press() {
    if (_open.empty()) return false;
    const Ref<BackKey> taker = _open.back();
    taker->pressed();
    return true;
}
