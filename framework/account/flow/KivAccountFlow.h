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
    void Launch();

private:
    void Begin(KivAccountFlowType flow, std::string_view step);
    void BeginFor(bool isOnline);
    void StepCompleted(int status);
    void SignedOut();
    void Go();
    void TellOfScreen();
    KivAccountFlowState State() const;

    KivAccountFlowType _flow = KivAccountFlowType::Unified;
    std::string _current, _previous;
    std::optional<std::string> _next;
    std::shared_ptr<KivAccountFlowStep> _step;
    bool _isMoving = false, _isOnScreen = false, _beganSignedIn = false;
};
