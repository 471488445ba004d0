/*
 * The new state is stored and shown before changed is raised; setting the same state again does
 * nothing.
 */
#include "Toggle.h"
#include "engine/data/Describe.h"

COMPONENT(Toggle);

void Toggle::Show() {
    if (_mark) _mark->SetActive(_on);
    if (_blank) _blank->SetActive(!_on);
}

void Toggle::SetOn(bool on) {
    if (_on == on) return;
    _on = on;
    Show();
    changed(on);
}

void Toggle::Click() {
    SetOn(!_on);
    Button::Click();
}
