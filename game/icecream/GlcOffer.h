#pragma once
#include "Glacimo.h"
#include "engine/core/Random.h"

namespace KivoWorld::IceCream {

/// Hands out what the child may have of a kind, in any order: first what was just won, then what does not stand there yet.
template <class Config> class GlcOffer {
public:
    GlcOffer() : _inTurn(Shuffled()) {}

    const Config& Next(const std::vector<const Config*>& standing, bool& isNewReward) {
        const Config* fresh = Glacimo::Configuration()->GetNew<Config>();
        isNewReward = fresh;
        if (fresh) _inTurn.RemoveFromRemaining(fresh);
        if (fresh) return *fresh;
        for (const Config* one : standing) _inTurn.RemoveFromRemaining(one);
        return static_cast<const Config&>(*_inTurn.GetNext());
    }

private:
    static std::vector<IceCreamConfiguration::Entry> Shuffled() {
        auto all = Glacimo::Configuration()->InTurn(Config::KIND).GetSource();
        The<Random>().Shuffle(std::span(all));
        return all;
    }

    IceCreamConfiguration::Entries _inTurn;
};

}
