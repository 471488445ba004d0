/*
 * Keeps two separate switches: touches through KivInput, which blockers drive, and canvases
 * through PointerEvents. A blocker is taken, may block and unblock repeatedly, and is then
 * returned. The lock holds both switches still, though blockers are still handed out and recorded
 * meanwhile.
 */
#include "InputController.h"
#include "common/input/KivInput.h"

namespace KivoWorld::Core::Helpers {

InputController::InputController() { World::Get().opened.Add(this, &InputController::SceneLoaded); }

void InputController::GetAvailableBlockerAndBlockInput(std::uint32_t& blocker, const std::string& systemName, bool blockInput) {
    if (blocker != 0) return;
    InputController& self = The<InputController>();
    // The lowest free bit: with 0b0111 in use the place is 3, and with all in use it is 32, which
    // equals BLOCKERS.
    const auto place = std::size_t(std::countr_one(self._blockersInUse));
    if (place == BLOCKERS) return Log::Error("No availabe input blockers!");
    blocker = 1u << place;
    self._blockersInUse |= blocker;
    self._systemsUsingBlockers[place] = systemName;
    if (blockInput) AllowUserInput(blocker, false);
}

void InputController::AllowUserInput(std::uint32_t blocker, bool allow) {
    InputController& self = The<InputController>();
    if (!(blocker & self._blockersInUse)) return;
    if (allow) {
        self._blockersState &= ~blocker;
        // Touches come back only when the last blocking bit is gone.
        if (self._blockersState == 0) ToggleKivInput(true);
    } else {
        // Tested before the bit is added, so that only the first blocker switches touches off.
        if (self._blockersState == 0) ToggleKivInput(false);
        self._blockersState |= blocker;
    }
}

void InputController::ReturnBlockerAndUnblockInput(std::uint32_t& blocker) {
    if (blocker == 0) return;
    // Must come before the bit leaves _blockersInUse, since AllowUserInput ignores blockers that
    // aren't in use.
    AllowUserInput(blocker, true);
    InputController& self = The<InputController>();
    self._blockersInUse &= ~blocker;
    self._systemsUsingBlockers[std::size_t(std::countr_zero(blocker))].clear();
    blocker = 0;
}

void InputController::ToggleKivInput(bool activate) {
    InputController& self = The<InputController>();
    const auto input = KivInput::Instance();
    if (self._locked || !input) return;
    self._inputEnabled = activate;
    if (activate) input->EnableInput(self);
    else input->DisableInput(self);
}

void InputController::ToggleEventSystems(bool activate) {
    InputController& self = The<InputController>();
    if (self._locked) return;
    self._eventSystemActivated = activate;
    if (!activate) {
        while (const auto current = PointerEvents::Current()) {
            self._switchedOff.push_back(current);
            current->SetEnabled(false);                     // another one may be current now
        }
        return;
    }
    // If a current one exists already, the old ones stay off; the list is emptied either way.
    // Entries may be null by now.
    const bool isNeeded = !PointerEvents::Current();
    for (const Ref<PointerEvents>& one : std::exchange(self._switchedOff, {}))
        if (one && isNeeded) one->SetEnabled(true);
}

void InputController::SceneLoaded(const std::string&, bool) {
    // Repeats the switching off for the scene just opened, adding its PointerEvents to those
    // already remembered.
    if (!_eventSystemActivated) ToggleEventSystems(false);
}

}
