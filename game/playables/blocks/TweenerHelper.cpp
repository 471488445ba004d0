/*
 * Works out durations and targets from places, sizes and strengths, and chains them into tweens
 * whose handle goes back to the caller. Fly builds the flight with its landing and is given the
 * way of moving as a function, so that local and world moves land alike. For draggables, Tell then
 * hangs the caller's callback on the end of the motion. No state is kept here between calls.
 */
#include "TweenerHelper.h"
#include "BcDraggable.h"
#include "BcMoveTween.h"
#include "engine/draw/Camera.h"

namespace KivoWorld::Playables::TweenerHelper {

static constexpr float RISES = 0.3f, FALLS = 0.7f;                  // shares of a landing bounce
static constexpr float JUMPS = 0.15f, DROPS = 0.1f, PULSES = 0.15f;     // seconds
static constexpr int VIBRATO = 10;
static constexpr float RANDOMNESS = 90;

// The root lets the time grow more slowly than the way: 7.5 units take 0.5 s, and 30 units, four
// times as far, take 1 s.
float GetMoveTime(Vec2 fromPosition, Vec2 toPosition) { return std::sqrt(distance(fromPosition, toPosition) / MoveSpeed); }
// From 0.35 s on a fall has the full strength of 1. The lower bound keeps short falls from landing
// flat: 0.07 s would give 0.2 and is raised to 0.35.
float GetBounceStrength(float fallTime) { return std::clamp(fallTime / BounceFactor, BounceFactor, 1.0f); }
float GetScalingTime(Vec2 fromScale, Vec2 toScale) { return std::sqrt(distance(fromScale, toScale) / ScaleSpeed); }
float GetTimeByDistance(Vec2 fromPos, Vec2 toPos, float targetSpeed) { return distance(fromPos, toPos) / targetSpeed; }

static Tween Tell(Tween tween, BcDraggable& item, ItemTweenerCallback callback) {
    if (callback) tween.OnDone([&item, callback] { callback(item); });          // it ends with the item
    return tween;
}

template <class Move> static Tween Fly(Component& item, float time, Vec3 target, bool moveSmoothly, const Move& move) {
    Sequence flight(item);
    flight.Append(move(target, time).Ease(moveSmoothly ? Ease::InOutSine : Ease::InCubic));
    if (!moveSmoothly) {
        // The strength sets both height and length of the bounce. After a flight of 0.5 s it is 1:
        // up 1.2 units in 0.3 s, back down in 0.7 s, so 1.5 s in all.
        const float strength = GetBounceStrength(time);
        flight.Append(move(Vec3(target.x, target.y + BounceDistance * strength, 0), RISES * strength).Ease(Ease::OutCubic));
        flight.Append(move(target, FALLS * strength).Ease(Ease::OutBounce));
    }
    return flight;
}

Tween MoveItem(Component& item, Vec2 targetLocalPosition, bool moveSmoothly, std::optional<float> time) {
    SceneObject& object = item.Object();
    const auto move = [&](Vec3 to, float seconds) { return To(object, object.position, to, seconds); };
    // A given time also decides the bounce, since Fly takes the strength from it.
    return Fly(item, time.value_or(GetMoveTime(object.position, targetLocalPosition)), Vec3(targetLocalPosition, 0), moveSmoothly, move);
}

Tween HopItem(Component& item) {
    SceneObject& object = item.Object();
    // World up is turned into the parent's space, because the position is local. Under a parent
    // turned by 90 degrees about z it becomes (0.8, 0, 0), and the piece still rises upwards.
    const Vec3 ground = object.position, up = glm::inverse(object.Parent()->WorldRotation()) * Vec3(0, JumpDistance, 0);
    return Sequence(item).Append(To<Vec3>(object, object.position, ground + up, JUMPS).Ease(Ease::OutCubic))
                         .Append(To<Vec3>(object, object.position, ground, DROPS).Ease(Ease::OutBack));
}

Tween SnapObjectToSlot(BcDraggable& itemDraggable, const SceneObject& slot, bool moveSmoothly, ItemTweenerCallback callback) {
    SceneObject& object = itemDraggable.Object();
    // In world space, as slot and piece may have different parents. The place is read once, so a
    // slot that moves later isn't followed.
    const Vec3 target = slot.WorldPosition();
    const auto move = [&](Vec3 to, float seconds) { return GlideTo(object, to, seconds); };
    return Tell(Fly(itemDraggable, GetMoveTime(object.WorldPosition(), target), target, moveSmoothly, move), itemDraggable, std::move(callback));
}

Tween MoveItemDraggable(BcDraggable& itemDraggable, Vec2 targetLocalPosition, bool moveSmoothly, ItemTweenerCallback callback) {
    return Tell(MoveItem(itemDraggable, targetLocalPosition, moveSmoothly), itemDraggable, std::move(callback));
}

Tween PlaceItemDraggable(BcDraggable& itemDraggable, ItemTweenerCallback callback) { return Tell(HopItem(itemDraggable), itemDraggable, std::move(callback)); }

Tween ScaleDraggable(BcDraggable& itemDraggable, Vec3 targetScale, ItemTweenerCallback callback) {
    SceneObject& object = itemDraggable.Object();
    Sequence change(itemDraggable);
    change.Append(ScaleTween(object, targetScale, GetScalingTime(object.scale, targetScale)));
    return Tell(change, itemDraggable, std::move(callback));
}

Tween ScaleUpItemDraggable(BcDraggable& itemDraggable, ItemTweenerCallback callback) {
    // Measured from the original scale and not the present one, so a second call doesn't enlarge
    // it further. From 1 to 1.16 takes about 0.18 s.
    return ScaleDraggable(itemDraggable, itemDraggable.OriginalScale() * ScaleUpValue, std::move(callback));
}

Tween ScaleDownItemDraggable(BcDraggable& itemDraggable, ItemTweenerCallback callback) {
    return ScaleDraggable(itemDraggable, itemDraggable.OriginalScale(), std::move(callback));
}

Tween MoveTween(BcMoveTween& animal, Vec2 targetPosition, MoveTweenerCallback callback) {
    Sequence walk(animal);
    // The arrival hangs on this step and the callback on the whole sequence, which gives the two
    // their order.
    walk.Append(MoveTo(*animal.TransformToMove, Vec3(targetPosition, 0), animal.RandomizedTime()).Ease(Ease::Linear)
                    .OnDone([&animal] { animal.OnReachDestination(animal); }));
    if (callback) walk.OnDone([&animal, callback] { callback(animal); });
    return walk;
}

Tween BounceItem(SceneObject& item, float maxScale, int iterations, float scaleTime) {
    // Each pulse returns to this size, so nothing adds up over the iterations. It is read at the
    // call: begun in the middle of another bounce, the swollen size would become the one to return
    // to.
    const Vec3 rest = item.scale;
    Sequence bounces(item);
    for (int i = 0; i < iterations; ++i) {
        bounces.Append(To<Vec3>(item, item.scale, rest * maxScale, scaleTime).Ease(Ease::OutBack));
        bounces.Append(To<Vec3>(item, item.scale, rest, scaleTime).Ease(Ease::OutSine));
    }
    return bounces;
}

Tween BounceItems(const std::vector<Ref<SceneObject>>& item, float maxScale, int iterations) {
    Sequence bounces(World::Get().Root());                          // no single one of them owns it
    for (const auto& one : item)
        for (int i = 0; i < iterations; ++i) {
            bounces.Insert(0, To<Vec3>(*one, one->scale, one->scale * maxScale, PULSES).Ease(Ease::OutBack));
            bounces.Insert(PULSES, To<Vec3>(*one, one->scale, one->scale, PULSES).Ease(Ease::OutSine));
        }
    return bounces;
}

Tween ScaleTween(SceneObject& item, Vec3 targetScale, float scaleTime) {
    // Only x decides: growing overshoots a little, shrinking or staying equal doesn't.
    return To<Vec3>(item, item.scale, targetScale, scaleTime).Ease(item.scale.x < targetScale.x ? Ease::OutBack : Ease::OutSine);
}

// It is the scale that trembles, by the same strength on all three axes; the place stays.
Tween ShakeTween(SceneObject& item, float strength, float length) { return Shake(item, item.scale, Vec3(strength), length, VIBRATO, RANDOMNESS, false); }

Tween ShakeRotationTween(SceneObject& item, int strength, float length) {
    return Shake(item, item.rotation, {0, 0, float(strength)}, length, VIBRATO, RANDOMNESS, true);
}

Tween CameraFocus(Camera& cam, float goToValue, float firstTime) {
    return Sequence(cam).Append(To(cam, cam.size, goToValue, firstTime));
}

}
