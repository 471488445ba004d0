#pragma once
#include "engine/motion/Tween.h"

class Camera;

namespace KivoWorld::Playables {

class BcDraggable;
class BcMoveTween;

using ItemTweenerCallback = std::function<void(BcDraggable&)>;
using MoveTweenerCallback = std::function<void(BcMoveTween&)>;

/// The motions that all mini-games share, so that every piece moves with the same feel. They begin at once; the handle ends them early,
/// and then nobody is called.
namespace TweenerHelper {

inline constexpr float MoveSpeed = 30, ScaleSpeed = 7, ScaleUpValue = 1.16f, JumpDistance = 0.8f, BounceFactor = 0.35f, BounceDistance = 1.2f;

// Seconds. Long ways are faster.
float GetMoveTime(Vec2 fromPosition, Vec2 toPosition);
float GetBounceStrength(float fallTime);
float GetScalingTime(Vec2 fromScale, Vec2 toScale);
float GetTimeByDistance(Vec2 fromPos, Vec2 toPos, float targetSpeed);

// For whatever has a place beside its parent's other children.
/// Flies there, and unless it goes smoothly lands with a bounce. Without a time, long ways are faster.
Tween MoveItem(Component& item, Vec2 targetLocalPosition, bool moveSmoothly, std::optional<float> time = {});
/// Hops where it is.
Tween HopItem(Component& item);

/// Flies there, and unless it goes smoothly lands with a bounce.
Tween SnapObjectToSlot(BcDraggable& itemDraggable, const SceneObject& slot, bool moveSmoothly, ItemTweenerCallback callback);
/// The same to a place beside its parent's other children.
Tween MoveItemDraggable(BcDraggable& itemDraggable, Vec2 targetLocalPosition, bool moveSmoothly, ItemTweenerCallback callback);
/// Hops where it is.
Tween PlaceItemDraggable(BcDraggable& itemDraggable, ItemTweenerCallback callback);
Tween ScaleDraggable(BcDraggable& itemDraggable, Vec3 targetScale, ItemTweenerCallback callback);
/// As large as it is while it is held.
Tween ScaleUpItemDraggable(BcDraggable& itemDraggable, ItemTweenerCallback callback);
Tween ScaleDownItemDraggable(BcDraggable& itemDraggable, ItemTweenerCallback callback);

/// Walks there at an even pace, in the walker's own time. The walker hears of its arrival before the caller.
Tween MoveTween(BcMoveTween& animal, Vec2 targetPosition, MoveTweenerCallback callback);

Tween BounceItem(SceneObject& item, float maxScale, int iterations, float scaleTime);
/// All at the same time.
Tween BounceItems(const std::vector<Ref<SceneObject>>& item, float maxScale, int iterations);
Tween ScaleTween(SceneObject& item, Vec3 targetScale, float scaleTime);
Tween ShakeTween(SceneObject& item, float strength, float length);
Tween ShakeRotationTween(SceneObject& item, int strength, float length);
Tween CameraFocus(Camera& cam, float goToValue, float firstTime);

}

}
