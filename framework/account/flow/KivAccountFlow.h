#pragma once
#include "engine/core/World.h"

/// One state of the account's pages: it shows a page, speaks with the server, and ends with a status, from which follows what comes next.
class KivAccountFlowStep : public Tracked {
public:
    Event<int> OnComplete;

    /// May end it at once.
    virtual void Start() = 0;
    virtual void Stop() {}
    /// Whether it covers the game.
    virtual bool IsOnScreen() const { return true; }
};

enum class KivAccountFlowType {
    Unified,                                            ///< from the beginning until it is known which accounts there are
    Global,                                             ///< parents sign in with an e-mail address
    China,                                              ///< with a mobile number
    None                                                ///< no accounts
};

/// What a way may depend on.
struct KivAccountFlowState {
    bool isLoggedIn = false;
    bool isNonSkippable = false;                        ///< the game wants an account
    bool canBind = false;                               ///< to a social app, and is not bound yet
    std::string_view previousStep;
};

/// The step that follows, by its name; empty for none, then nothing is shown. Steps are named like their classes, without what these begin
/// with; of some there are several, whose ways differ.
std::string_view NextAccountStep(KivAccountFlowType flow, std::string_view step, int status, const KivAccountFlowState& state);

/// Leads from step to step.
class KivAccountFlowManager : public Tracked {
public:
    Event<bool> OnScreen;                               ///< the account covers the game, or no longer does

    /// Once all managers are ready.
    void Launch() { Begin(KivAccountFlowType::Unified, "Connect"); }
    KivAccountFlowType Flow() const { return _flow; }
    const std::string& CurrentStep() const { return _current; }

private:
    void Begin(KivAccountFlowType flow, std::string_view step);
    void BeginFor(bool isOnline);
    void StepCompleted(int status);
    void Go();
    KivAccountFlowState State() const;
    KivAccountFlowStep* Step(const std::string& name);

    KivAccountFlowType _flow = KivAccountFlowType::Unified;
    std::string _current, _previous;
    std::optional<std::string> _next;
    bool _isMoving = false, _isOnScreen = false;
    std::map<std::string, std::unique_ptr<KivAccountFlowStep>> _steps;
};
