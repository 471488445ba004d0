/*
 * Scatters the fish of a level, lets them grow to their size and points the hints from fish to
 * net. OnEnable places them, InvokeAction grows them from nothing, and OnUpdate gives them new
 * homes when the area changes. All of these go through CachedObjects, whose order ties each random
 * point to one fish.
 */
#include "DraggableToMatchGroup.h"
#include "engine/core/Random.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "engine/physics/Collider.h"
#include "game/playables/blocks/BcCachePosition.h"
#include "game/playables/blocks/BcDraggable.h"
#include "game/playables/blocks/PositioningUtils.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::Playables::CategoryGames::FeedFish {

COMPONENT(DraggableToMatchGroup);

const std::vector<Ref<DraggableToMatchLoader>>& DraggableToMatchGroup::CachedObjects() {
    // An empty result isn't kept: the next call searches again.
    if (_cachedObjects.empty()) _cachedObjects = Object().GetAllBelow<DraggableToMatchLoader>();
    return _cachedObjects;
}

Collider& DraggableToMatchGroup::Area() const {
    // The upright area comes first, but only in a high window; then the random area, and last the
    // group's own collider.
    if (_uprightArea && The<Stage>().IsHigh()) return *_uprightArea;
    return _randomArea ? *_randomArea : *Get<Collider>();
}

std::vector<Vec3> DraggableToMatchGroup::RandomPoints() {
    return PositioningUtils::GetRandomPointsInCollider(*_area, int(CachedObjects().size()), MinSpawnDistance);
}

void DraggableToMatchGroup::OnEnable() {
    _area = Area();
    const auto points = RandomPoints();
    // Goes by the number of points, so if there were fewer of them than fish, the remaining fish
    // would stay where they are.
    for (std::size_t i = 0; i < points.size(); ++i) CachedObjects()[i]->Object().SetWorldPosition(points[i]);
    for (const auto& area : {_randomArea, _uprightArea, Get<Collider>()})
        if (area) area->SetEnabled(false);
}

/// When the window is turned they are scattered anew: who swims above another one in a high area would cover it in a flat one.
void DraggableToMatchGroup::OnUpdate() {
    // Stores the new area and hands back the old one, so the scattering runs once for each change
    // and not in every frame.
    const Ref<Collider> before = std::exchange(_area, Ref(Area()));
    if (before == _area) return;
    const auto points = RandomPoints();
    for (std::size_t i = 0; i < points.size(); ++i) {
        const auto& fish = CachedObjects()[i];
        // The points are in world space but a home is local to the group, hence the conversion.
        // Fish that are gone or have no stored home are passed over.
        if (const auto home = fish ? fish->Get<BcCacheLocalPosition>() : nullptr) home->MoveHome(Object().FromWorld() * Vec2(points[i]));
    }
}

void DraggableToMatchGroup::InvokeAction() {
    InvokableGroup::InvokeAction();
    for (const auto& fish : CachedObjects()) {
        SceneObject& object = fish->Object();
        if (!object.IsActive()) continue;
        if (const auto body = fish->Get<BcDraggable>()) body->SetSize(fish->ChosenScale());     // also for who is taken while it grows
        // The tween may wait up to 0.5 seconds, and without this the fish would stand there at
        // full size until it starts. The last one is grown after at most 0.5 + 0.25 = 0.75
        // seconds.
        object.scale = Vec3(0);
        CachedTweeens.push_back(To<Vec3>(object, object.scale, fish->ChosenScale(), TweenDuration)
                                    .Delay(The<Random>().Between(TweenDelayRandomMin, TweenDelayRandomMax)).Ease(Ease::Linear));
    }
    ResetHint();
}

void DraggableToMatchGroup::ResetHint() {
    const auto hints = HintSystem::Instance();
    if (!hints) return;
    // Cleared first, so that calling this again doesn't pile up hints.
    hints->ClearHints();
    for (const auto& fish : CachedObjects())
        if (const auto collider = fish ? fish->Get<Collider>() : nullptr) hints->AddHintDrag(fish->SlotToMatch()->Object(), *collider, 0);
}

/// The levels' fish and nets say themselves what is wrong with them.
[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const auto& tell) {
    EachTemplate([&](const std::string& place, const SceneObject& level) {
        if (!level.GetBelow<DraggableToMatchGroup>(true)) return;
        const auto check = [&](const auto& all) {
            // Puts the template and the object's path before each fault, so that an author can
            // find the culprit.
            for (const auto& one : all) one->Check([&](const std::string& fault) { tell(place + ": " + one->Object().Path() + ": " + fault); });
        };
        check(level.GetAllBelow<SlotToMatchLoader>(true));
        check(level.GetAllBelow<DraggableToMatchLoader>(true));
    });
});

}
