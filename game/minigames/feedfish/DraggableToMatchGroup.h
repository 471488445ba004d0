#pragma once
#include "SlotToMatchLoader.h"
#include "game/actions/InvokableGroup.h"

class Collider;

namespace KivoWorld::Playables::CategoryGames::FeedFish {

/// The fish of a level, which are below it: scatters them over an area, and lets them pop up when the level begins.
class DraggableToMatchGroup : public InvokableGroup {
public:
    static constexpr float TweenDelayRandomMin = 0, TweenDelayRandomMax = 0.5f, TweenDuration = 0.25f, MinSpawnDistance = 3;

    void InvokeAction() override;
    const std::vector<Ref<DraggableToMatchLoader>>& CachedObjects();
    /// The hand shows the way of each fish to its net.
    void ResetHint();

private:
    void OnEnable() override;
    void OnUpdate() override;
    Collider& Area() const;
    /// In the present area, one for each fish.
    std::vector<Vec3> RandomPoints();

    Ref<Collider> _randomArea;                      // else its own
    Ref<Collider> _uprightArea;                     // in a window that is higher than wide, if there is another one for that
    Ref<Collider> _area;                            // the present one
    std::vector<Ref<DraggableToMatchLoader>> _cachedObjects;

    BOOST_DESCRIBE_CLASS(DraggableToMatchGroup, (InvokableGroup), (ResetHint), (), (_randomArea, _uprightArea))
};

}
