#pragma once
#include "engine/canvas/PointerEvents.h"

namespace KivoWorld::Core::Helpers {

/// Switches all input on and off. Whoever needs it off takes one of 32 blockers, a bit that is kept in a field and is 0 without one;
/// the game's touches are off while any blocker blocks.
class InputController : public Tracked {
public:
    static constexpr std::size_t BLOCKERS = 32;

    static bool InputEnabled() { return The<InputController>()._inputEnabled; }
    /// Who holds each blocker; "" for those that are free.
    static const std::array<std::string, BLOCKERS>& SystemsUsingBlockers() { return The<InputController>()._systemsUsingBlockers; }

    /// Nothing if there is a blocker in the field already.
    static void GetAvailableBlockerAndBlockInput(std::uint32_t& blocker, const std::string& systemName, bool blockInput);
    static void AllowUserInput(std::uint32_t blocker, bool allow);
    static void ReturnBlockerAndUnblockInput(std::uint32_t& blocker);

    /// While it is locked, touches and canvases stay as they are.
    static void Lock() { The<InputController>()._locked = true; }
    static void Unlock() { The<InputController>()._locked = false; }
    static void ToggleKivInput(bool activate);
    /// The canvases' input, also that of scenes still to come.
    static void ToggleEventSystems(bool activate);

    InputController();

private:
    void SceneLoaded(const std::string&, bool);

    std::vector<Ref<PointerEvents>> _switchedOff;
    std::array<std::string, BLOCKERS> _systemsUsingBlockers;
    std::uint32_t _blockersState = 0, _blockersInUse = 0;   // those that block, and those that are handed out
    bool _locked = false, _inputEnabled = true, _eventSystemActivated = true;
};

}
