#pragma once
#include "engine/core/World.h"

/// Whatever can be closed has one. A press of the back key goes to the one that was enabled last, and to no other.
class BackKey : public Component {
public:
    Event<> pressed;

private:
    void OnEnable() override;
    void OnDisable() override;

    BOOST_DESCRIBE_CLASS(BackKey, (Component), (pressed), (), ())
};

/// The open things, the top-most last: The<BackKeys>(). The back key does its work when it is let go.
class BackKeys {
public:
    /// As if the key had been pressed; false when there was nobody to take it.
    bool Press();

private:
    friend class BackKey;
    std::vector<Ref<BackKey>> _open;
};
