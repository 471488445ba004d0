#pragma once
#include "HideAndSeekLevel.h"

/// What happens in a hunt, one step after the other.
namespace KivoWorld::Playables::CategoryGames::HideAndSeek::Flow {

/// Everybody is there, and the child can see who plays.
class HideAndSeekStep_Intro : public Core::StepManagement::Step {
public:
    explicit HideAndSeekStep_Intro(HideAndSeekLevel& level) : _level(level) {}

private:
    void StartStepImplementation() override;

    Ref<HideAndSeekLevel> _level;
};

/// Some run by, some hide, and then the child looks for them until all are found.
class HideAndSeekStep_Hide : public Core::StepManagement::Step {
public:
    explicit HideAndSeekStep_Hide(HideAndSeekLevel& level) : _level(level) {}

private:
    using Roles = std::vector<Ref<HideAndSeekRole>>;
    void StartStepImplementation() override;
    void FinishStepImplementation() override;
    void SendRunner(HideAndSeekRole& runner);
    void HideAllRole();
    void HideRole(HideAndSeekRole& role, HideAndSeekShelter& shelter);
    void HandleRoleHideFinished(HideAndSeekRole& role);
    void HandleRoleBeenFind(HideAndSeekRole& role);
    void ResetHint();

    Ref<HideAndSeekLevel> _level;
    Roles _hidingRoles, _hiddenRoles;               // still on the way, and still to be found
};

class HideAndSeekStep_Complete : public Core::StepManagement::Step {
public:
    explicit HideAndSeekStep_Complete(HideAndSeekLevel& level) : _level(level) {}

private:
    void StartStepImplementation() override;

    Ref<HideAndSeekLevel> _level;
};

}
