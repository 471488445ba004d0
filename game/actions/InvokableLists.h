#pragma once
#include "Invokable.h"

namespace KivoWorld::Playables {

/// Fires all, but not those whose own object is switched off.
class ListInvokable : public Invokable {
public:
    void InvokeAction() override;
    /// Fired after the others.
    void AddonInvokable(Ref<Invokable> invokable) { _addonInvokables.push_back(invokable); }
    void AddonArray(std::vector<Ref<Invokable>> invokables);
    void ClearAddon() { _addonInvokables.clear(); }
    static void TryInvoke(const Ref<Invokable>& invokable);

private:
    std::vector<Ref<Invokable>> _invokables, _addonInvokables;

    BOOST_DESCRIBE_CLASS(ListInvokable, (Invokable), (AddonInvokable, AddonArray, ClearAddon), (), (_invokables))
};

/// Fires one of them, drawn anew each time.
class RandomInvokableList : public Invokable {
public:
    void InvokeAction() override;

private:
    std::vector<Ref<Invokable>> _invokables;

    BOOST_DESCRIBE_CLASS(RandomInvokableList, (Invokable), (), (), (_invokables))
};

/// Fires all, and is dead for a while after that, as in the first seconds of the game.
class CooldownInvokable : public Invokable {
public:
    void InvokeAction() override;

private:
    float _cooldown = 0;
    std::vector<Ref<Invokable>> _invokables;
    double _lastInvokeTime = 0;

    BOOST_DESCRIBE_CLASS(CooldownInvokable, (Invokable), (), (), (_cooldown, _invokables))
};

}
