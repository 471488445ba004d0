#pragma once
#include "engine/core/World.h"

/// A page that is a module of the framework: it takes a while to get ready, asks for the screen before it comes, steps down a little for
/// another one, and comes back when that has gone.
class ModulePage : public Component {
public:
    enum State { GONE, SHOWN, ASIDE };

    /// The page of a module, by its key; null if this scene has none.
    static Ref<ModulePage> Of(const std::string& key);
    void GetReady();
    /// Asks for the screen; if it has it already, it leaves.
    void Call();
    void Leave() { Go(GONE); }
    /// False when it is not in the place that it should leave.
    bool Move(State from, State to);
    State Where() const { return _state; }

private:
    void OnCreate() override;
    void TellReady();
    void Granted(const std::string& key);
    void Go(State state);

    std::string _key;
    float _patience = 0.5f;                         // seconds until it is ready
    State _state = GONE;

    BOOST_DESCRIBE_CLASS(ModulePage, (Component), (Call, Leave), (), (_key, _patience))
};
