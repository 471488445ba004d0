#pragma once
#include "engine/data/Asset.h"
#include <boost/describe/class.hpp>
#include <vector>

/// A volume that many sources share: { "type": "MixerGroup", "parent": "mixer/game", "volume": 0.8 }.
class MixerGroup : public Asset {
public:
    Ref<MixerGroup> parent;
    float volume = 1;
    bool takesTurns = false;                                ///< voices: here and in the groups below nobody begins while another is heard
    bool TakesTurns() const { return takesTurns || (parent && parent->TakesTurns()); }
    BOOST_DESCRIBE_CLASS(MixerGroup, (), (parent, volume, takesTurns), (), ())
};

/// Volumes that the groups take together; a group that is not listed goes back to its own.
class MixerSnapshot : public Asset {
public:
    struct Level {
        Ref<MixerGroup> group;
        float volume = 1;
        BOOST_DESCRIBE_CLASS(Level, (), (group, volume), (), ())
    };
    std::vector<Level> levels;
    BOOST_DESCRIBE_CLASS(MixerSnapshot, (), (levels), (), ())
};
