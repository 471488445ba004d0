#pragma once
#include "engine/core/World.h"

/// Lets fingers and keys reach the elements of all canvases. Each scene brings one; the one enabled first is current, and when it is
/// switched off the next one is at once. Without any, canvases hear nothing and no finger is over them.
class PointerEvents : public Component {
public:
    /// Null if there is none.
    static Ref<PointerEvents> Current();

private:
    struct Living { std::vector<Ref<PointerEvents>> all; };
    void OnEnable() override { The<Living>().all.push_back(this); }
    void OnDisable() override { std::erase(The<Living>().all, Ref(this)); }

    BOOST_DESCRIBE_CLASS(PointerEvents, (Component), (), (), ())
};
