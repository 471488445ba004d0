#pragma once
#include "engine/core/World.h"

/// One state of the account's pages: it shows a page, speaks with the server, and ends with a status, from which follows what comes next.
/// Each run has an object of its own, so that an answer that comes after its end finds nobody.
class KivAccountFlowStep : public Tracked {
public:
    Event<int> OnComplete;

    /// May end it at once.
    virtual void Start() = 0;
    virtual void Stop() {}
    /// Whether it covers the game.
    virtual bool IsOnScreen() const { return true; }
    /// It has done its work, and only a last word is left to read.
    virtual bool IsDone() const { return false; }
    /// From here on neither a call reaches it nor does anybody hear of it.
    void Retire() {
        OnComplete.Clear();
        Forget();
    }
};

/// What a way may depend on.
struct KivAccountFlowState {
    bool isLoggedIn = false;
    bool isNonSkippable = false;                        ///< the game wants an account
    bool canBind = false;                               ///< to a social app, and is not bound yet
    std::string_view previousStep;
};

/// Which step follows which, for one kind of accounts. Steps are named like their classes, without KivAccountFlowStep; of some there are
/// several, whose ways differ.
class KivAccountFlow {
public:
    enum class If { Always, LoggedIn, NonSkippable, CanBind, CanBindLoggedIn, FromSettings };
    /// From a step that ended with one of its own Status to the next.
    struct Way { std::string_view step; int status; std::string_view next; If when = If::Always; const char* log = nullptr; };
    static constexpr int ANY = -1;                      ///< any status that no way before it names

    virtual ~KivAccountFlow() = default;
    /// Once, before it first starts.
    virtual void Initialize() = 0;
    /// The first step, by its name. Empty for none.
    virtual std::string_view Start() = 0;
    /// The step that follows. Empty for none: then nothing is shown.
    std::string_view NextStep(std::string_view step, int status, const KivAccountFlowState& state) const;
    bool HasWays() const { return !Ways().empty(); }

private:
    /// The first that fits counts.
    virtual std::span<const Way> Ways() const { return {}; }
};

/// Leads from step to step.
class KivAccountFlowManager : public Tracked {
public:
    Event<bool> OnScreen;                               ///< the account covers the game, or no longer does

    /// Once all managers are ready.
    void Launch();

private:
    template <class Flow> KivAccountFlow& RegisterFlow();
    void Flow_OnComplete(bool isOnline);
    void StepCompleted(int status);
    void SignedOut();
    void MoveToStep(std::string_view step);
    void TellOfScreen();
    KivAccountFlowState State() const;

    std::vector<std::unique_ptr<KivAccountFlow>> _flows;
    KivAccountFlow* _currentFlow = nullptr;
    std::string _current, _previous;
    std::optional<std::string> _next;
    std::shared_ptr<KivAccountFlowStep> _step;
    bool _isMoving = false, _isOnScreen = false, _beganSignedIn = false;
};
