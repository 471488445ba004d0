/*
 * Animates an object by setting its position, scale, size or rotation once a frame. The Prepare
 * functions turn a target and a Way into parameters; RunMotion queues them, RunStack starts the
 * first if nothing runs, and Run takes the value from where it stands to the target.
 * OnMotionFinished removes the first motion, calls its callback and starts the next. 'isRunning'
 * keeps this to one motion at a time, so it must be cleared before RunStack can go on.
 */
#include "KivTweenTransform.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"

using enum KivTweenMotionType;
using Space = KivTweenMotionSpace;
using Thing = KivTweenMotionTransformType;

COMPONENT(KivTweenObjManager);

// The queue

void KivTweenObjManager::RunMotion(const KivTweenMotionParams& motion) {
    tweenMotionStack.push_back(motion);
    RunStack();
}

void KivTweenObjManager::RunStack() {
    if (tweenMotionStack.empty() || isRunning || !IsAwake()) return;
    isRunning = true;
    _motion = Run(tweenMotionStack.front());
    Start(_motion);
}

void KivTweenObjManager::OnMotionFinished() {
    isRunning = false;
    // Moved out because pop_front destroys its holder, and called after that so that the callback
    // finds the queue without this motion. If A's callback asks for C while B waits, B starts at
    // once and C follows; the RunStack below then has nothing to do.
    const auto onMotionFinished = std::move(tweenMotionStack.front().onMotionFinished);
    tweenMotionStack.pop_front();
    if (onMotionFinished) onMotionFinished();
    RunStack();
}

void KivTweenObjManager::Stop(bool fireOnFinishedEvent) {
    if (tweenMotionStack.empty()) return;
    if (isRunning) _motion.Stop();
    // A copy, so the callback stays with the motion and is called again when that is run anew and
    // ends.
    if (const auto onMotionFinished = tweenMotionStack.front().onMotionFinished; onMotionFinished && fireOnFinishedEvent) onMotionFinished();
    isRunning = false;
}

void KivTweenObjManager::StopCurrent(bool fireOnFinishedEvent) {
    if (tweenMotionStack.empty()) return;
    // Silent, since OnMotionFinished calls the callback and would make it twice.
    Stop(false);
    if (!fireOnFinishedEvent) tweenMotionStack.front().onMotionFinished = nullptr;
    OnMotionFinished();
}

void KivTweenObjManager::StopAll(bool fireOnFinishedEvent) {
    // The size test matters for an empty queue, to which resize would add a motion. The callbacks
    // of those dropped here aren't called.
    if (tweenMotionStack.size() > 1) tweenMotionStack.resize(1);               // first, since who hears of the end may ask for more
    StopCurrent(fireOnFinishedEvent);
}

// A motion

static float From0To360(float angle) { return angle - 360 * std::floor(angle / 360); }

static Vec3 ValueOf(const SceneObject& object, const KivTweenMotionParams& motion) {
    switch (motion.motionType) {
        case SCALE: return motion.transformType == Thing::RECT ? Vec3(object.Extent(), 0) : Vec3(object.scale);
        // -90 becomes 270 and 725 becomes 5. The target isn't changed like this: from 350, a
        // target of 370 turns by 20, one of 10 back by 340.
        case ROTATE: return {From0To360(object.rotation.x), From0To360(object.rotation.y), From0To360(object.rotation.z)};
        default: return motion.motionSpace == Space::LOCAL ? object.position : object.WorldPosition();
    }
}

static void SetValue(SceneObject& object, const KivTweenMotionParams& motion, Vec3 value) {
    const bool isRect = motion.transformType == Thing::RECT;
    // Extent may differ from 'size', so the size changes by the difference: with an extent of 120,
    // a size of 20 and a target of 150 it becomes 50.
    if (motion.motionType == SCALE && isRect) object.size += Vec2(value) - object.Extent();
    else if (motion.motionType == SCALE) object.scale = value;
    else if (motion.motionType == ROTATE) object.rotation = value;
    else if (motion.motionSpace != Space::LOCAL) object.SetWorldPosition(value);
    else object.position = isRect ? Vec3(value.x, value.y, object.position.z) : value;
}

/// Where a shake is when this share of its time is over; 'envelope' is its ease's.
static Vec3 Shaken(Vec3 home, const KivTweenMotionParams& motion, float progress, float envelope) {
    const float damper = std::clamp(progress / motion.duration * 4 - 3, 0.0f, 1.0f);
    // 'home' is a copy of the start, so offsets don't add up over the frames. Horizontal is index
    // 0, x; Vertical is 1, y.
    home[int(motion.axis)] += The<Whim>().Between(-1.0f, 1.0f) * envelope * (1 - damper) * motion.magnitude;
    return home;
}

Routine KivTweenObjManager::Run(KivTweenMotionParams motion) {
    const Vec3 start = ValueOf(Object(), motion);
    for (float progress = 0; progress < 1;) {
        const float before = progress;
        // A share of the duration: 0.1 s of 0.5 s adds 0.2. The cap makes the last pass land on
        // exactly 1, and a duration of 0 gets there in one pass.
        progress = motion.duration > 0 ? std::min(progress + float(World::Get().time.delta) / motion.duration, 1.0f) : 1;
        const auto eased = [&](float time) { return KivTweenEasing::GetEasingFactor(motion.easeType, time, 0, 1, 1); };
        if (motion.motionType == SHAKE) SetValue(Object(), motion, motion.duration > 0 ? Shaken(start, motion, progress, eased(before)) : start);
        else SetValue(Object(), motion, motion.duration > 0 ? Blend(start, motion.targetVector, eased(progress)) : motion.targetVector);
        AWAIT(NextFrame());
    }
    if (motion.motionType == SHAKE) SetValue(Object(), motion, start);
    // Comes last, because it may put the next routine into '_motion'.
    OnMotionFinished();
}

// What callers use

void KivTweenTransform::StopCurrent(SceneObject& object) {
    if (const auto manager = object.Get<KivTweenObjManager>()) manager->StopCurrent(false);
}

void KivTweenTransform::StopAll(SceneObject& object) {
    if (const auto manager = object.Get<KivTweenObjManager>()) manager->StopAll(false);
}

using Tween = KivTweenTransform;
using Motion = KivTweenMotionParams;

// Filled by position, in the order of the fields of KivTweenMotionParams; axis and magnitude keep
// their defaults.
static Motion Prepare(KivTweenMotionType type, Space space, Thing thing, Vec3 target, const Tween::Way& way) {
    return {type, space, thing, target, way.duration, way.ease, way.onFinished};
}

Motion Tween::PrepareGlobalMoveMotion(Vec3 target, const Way& way) { return Prepare(MOVE, Space::GLOBAL, Thing::GENERAL, target, way); }
Motion Tween::PrepareLocalMoveMotion(Vec3 target, const Way& way) { return Prepare(MOVE, Space::LOCAL, Thing::GENERAL, target, way); }
Motion Tween::PrepareScaleMotion(Vec3 target, const Way& way) { return Prepare(SCALE, Space::NONE, Thing::GENERAL, target, way); }
Motion Tween::PrepareRotateMotion(Vec3 target, const Way& way) { return Prepare(ROTATE, Space::NONE, Thing::GENERAL, target, way); }
Motion Tween::PrepareLocalRectMoveMotion(Vec2 target, const Way& way) { return Prepare(MOVE, Space::LOCAL, Thing::RECT, Vec3(target, 0), way); }
Motion Tween::PrepareGlobalRectMoveMotion(Vec2 target, const Way& way) { return Prepare(MOVE, Space::GLOBAL, Thing::RECT, Vec3(target, 0), way); }
Motion Tween::PrepareRectScaleMotion(Vec2 target, const Way& way) { return Prepare(SCALE, Space::NONE, Thing::RECT, Vec3(target, 0), way); }

// Takes three angles, unlike a rectangle's move or scale; RECT makes no difference to how a
// rotation is read or written.
Motion Tween::PrepareRectRotateMotion(Vec3 target, const Way& way) { return Prepare(ROTATE, Space::NONE, Thing::RECT, target, way); }

static Motion PrepareShake(Thing thing, KivTweenAxis axis, float magnitude, const Tween::Way& way) {
    // A shake doesn't read its target, only the position it starts from.
    Motion motion = Prepare(SHAKE, Space::LOCAL, thing, Vec3(0), way);
    motion.axis = axis;
    motion.magnitude = magnitude;
    return motion;
}
Motion Tween::PrepareShakeMotion(KivTweenAxis axis, float magnitude, const Way& way) { return PrepareShake(Thing::GENERAL, axis, magnitude, way); }
// As RECT, it writes x and y and keeps the z that the object has at that moment.
Motion Tween::PrepareRectShakeMotion(KivTweenAxis axis, float magnitude, const Way& way) { return PrepareShake(Thing::RECT, axis, magnitude, way); }
