#pragma once
#include "engine/core/World.h"

class RigidBody;
class SpaceBody;

namespace KivCommon {

class KivDrag;

/// In stored scenes these are numbers.
enum class KivDragModeType { MoveTransform = 0, MovePhysics = 1, RotateTransform = 2, RotatePhysics = 3, Idle = 4 };
BOOST_DESCRIBE_ENUM(KivDragModeType, MoveTransform, MovePhysics, RotateTransform, RotatePhysics, Idle)

/// Turns the point under the finger into a movement of the dragged thing.
class KivDragMode {
public:
    explicit KivDragMode(KivDrag& drag) : drag(drag) {}
    virtual ~KivDragMode() = default;

    bool FixedZ = false;                                    ///< leaves the object's z alone

    virtual bool HasKivUpdate() const { return false; }
    virtual bool HasKivFixedUpdate() const { return false; }
    /// Each frame, or each physics step, while it is dragged. Without a target nothing lies under the finger.
    virtual void KivUpdate(std::optional<Vec3>, std::optional<Vec3>) {}
    virtual void KivFixedUpdate(std::optional<Vec3>, std::optional<Vec3>) {}
    virtual void StartDragging() {}
    virtual void StopDragging() {}

protected:
    /// Units a second; never past the target. Nothing while time stands still.
    Vec3 GetTargetVelocity(const Vec3& targetPosition) const;
    /// Radians a second about the three axes: to face a surface, and to reach a rotation.
    Vec3 GetTargetAngularVelocity(const Vec3& targetNormal) const;
    Vec3 GetTargetAngularVelocity(const Quat& targetRotation) const;

    KivDrag& drag;
};

/// Leaves the thing alone: its owner moves it by the events of the drag.
class KivDragModeIdle : public KivDragMode {
public:
    using KivDragMode::KivDragMode;
};

class KivDragModeMoveTransform : public KivDragMode {
public:
    using KivDragMode::KivDragMode;
    bool HasKivUpdate() const override { return true; }
    void KivUpdate(std::optional<Vec3> targetPosition, std::optional<Vec3> targetNormal) override;
};

/// Turns the thing about its own middle as the finger goes round it.
class KivDragModeRotate : public KivDragMode {
public:
    using KivDragMode::KivDragMode;
    bool HasKivUpdate() const override { return true; }
    void KivUpdate(std::optional<Vec3> targetPosition, std::optional<Vec3> targetNormal) override;
    void StopDragging() override { _turning = {}; }

    /// What the finger has asked for so far.
    struct Turning {
        std::optional<Vec3> lastTargetPosition;
        std::optional<Quat> targetRotation;
        /// False when the finger has not moved over a surface.
        bool Follow(const KivDrag& drag, std::optional<Vec3> targetPosition, std::optional<Vec3> targetNormal);
    };

private:
    Turning _turning;
};

/// What both physics modes share: the body floats while it is held, and flies on from there.
class KivDragModePhysics : public KivDragMode {
public:
    explicit KivDragModePhysics(KivDrag& drag);
    bool HasKivFixedUpdate() const override { return true; }
    void StartDragging() override;
    void StopDragging() override;

protected:
    void SetVelocity(const Vec3& velocity);
    void SetAngularVelocity(const Vec3& velocity);

    Ref<SpaceBody> rigidbody;
    Ref<RigidBody> rigidbody2D;

private:
    float _gravityBeforeDrag = 1;
};

class KivDragModeMovePhysics : public KivDragModePhysics {
public:
    using KivDragModePhysics::KivDragModePhysics;
    void KivFixedUpdate(std::optional<Vec3> targetPosition, std::optional<Vec3> targetNormal) override;
};

class KivDragModeRotatePhysics : public KivDragModePhysics {
public:
    explicit KivDragModeRotatePhysics(KivDrag& drag);
    void KivFixedUpdate(std::optional<Vec3> targetPosition, std::optional<Vec3> targetNormal) override;
    void StopDragging() override;

private:
    KivDragModeRotate::Turning _turning;
};

}
