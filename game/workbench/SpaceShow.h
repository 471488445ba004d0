#pragma once
#include "common/tools/StopWatch.h"
#include "engine/console/Sketchbook.h"

// What the scene Space needs to show tools that else only code calls.

/// Poses all clips of the player beside it, from 0, their start, to 1.
class PosedClip : public Component {
public:
    void Pose(float share);

    BOOST_DESCRIBE_CLASS(PosedClip, (Component), (Pose), (), ())
};

/// Writes the seconds since its start, or since it was reset, into the text beside it. It runs on while the game's time stands still.
class WristWatch : public Component {
public:
    void Reset() { _watch.Reset(); }

private:
    void OnEnable() override { Start(Run()); }
    Routine Run();

    KivCommon::StopWatch _watch;

    BOOST_DESCRIBE_CLASS(WristWatch, (Component), (Reset), (), ())
};

/// Tells developers where its object is.
class Whereabouts : public Component, public Sketched {
    void OnSketch(const Sketchbook& book) override;

    BOOST_DESCRIBE_CLASS(Whereabouts, (Component), (), (), ())
};
