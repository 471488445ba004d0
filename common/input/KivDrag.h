#pragma once
#include "KivDragAreaController.h"
#include "KivDragMode.h"
#include "KivRaycastReceiver.h"
#include "engine/console/Sketchbook.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SpaceBody.h"

namespace KivCommon {

/// A point of the thing that follows the finger instead of its middle.
struct KivDragCustomPivot {
    bool enabled = false;
    Vec3 pivot{0};                                          ///< turns with the thing, but is not scaled
    float pivotGizmoSize = 0.1f;                            ///< of the mark that developers see, in units
    Color pivotGizmoColor{1, 0, 1};
};
BOOST_DESCRIBE_STRUCT(KivDragCustomPivot, (), (enabled, pivot, pivotGizmoSize, pivotGizmoColor))

struct KivDragSettings {
    static constexpr float constSpeedMultiplier = 10;

    bool fixedZ = false;                                    ///< flat drags only
    KivDragModeType dragModeType = KivDragModeType::MoveTransform;
    std::vector<Ref<KivRaycastReceiver>> raycastReceivers;  ///< where fingers can grab it; else its own
    bool autoStartStop = true;                              ///< begins and ends with the fingers
    bool keepInitialTouchScreenOffset = false;              ///< does not jump under the finger
    KivDragCustomPivot customPivot;
    bool alignWithSurfaceNormals = false;
    Ref<Camera> raycastCamera;                              ///< else the main one
    float startDistanceThreshold = 0;                       ///< centimetres that a finger moves before the drag begins
    float moveSpeed = 1;
    float rotationSpeed = 0.2f;                             ///< from 0 to 1
    float maxReleaseSpeed = 50, maxReleaseAngularSpeed = 30;
    int maxTouches = 4;
};
BOOST_DESCRIBE_STRUCT(KivDragSettings, (), (fixedZ, dragModeType, raycastReceivers, autoStartStop, keepInitialTouchScreenOffset, customPivot, alignWithSurfaceNormals,
                                            raycastCamera, startDistanceThreshold, moveSpeed, rotationSpeed, maxReleaseSpeed, maxReleaseAngularSpeed, maxTouches))

/// Lets fingers pick the object up, and move or turn it. The finger that came last leads.
class KivDrag : public Component, public Sketched {
public:
    using DragHandler = Handler<KivDrag&>;
    enum class DragState { Idle = 0, Dragging = 1 };

    /// Each frame, or each physics step with a physics mode; in the mode Idle never.
    Event<KivDrag&> OnDragStart, OnDragging, OnDragEnd;

    DragState State() const { return dragState; }
    KivDragSettings& Settings() { return settings; }
    const KivDragSettings& Settings() const { return settings; }
    virtual KivDragAreaController& DragAreaController() = 0;
    /// A physics mode needs a body. May change in the middle of a drag.
    void SetMode(KivDragModeType type);
    virtual bool HasRigidbody() const = 0;

    /// As if the finger had touched the thing.
    void ForceStartDragging(const KivRaycastHit& hit) { HandleOnTouch(hit); }
    /// As if all its fingers were lifted.
    void ForceStopDragging();
    void StartDragging();
    /// Fingers that stay down start it again, unless autoStartStop is off.
    void StopDragging();

    bool HasPlane() { return bool(DragAreaController().fallbackPlane); }
    /// Makes a plane where the object stands, for fingers that miss all colliders.
    void InstantiateDragPlane();

protected:
    void OnCreate() override;
    virtual std::unique_ptr<KivDragMode> MakeMode(KivDragModeType type) = 0;

private:
    friend class KivDragManager;
    void HandleOnTouch(KivRaycastHit hit);
    void HandleOnTouchUp(KivTouch& touch);
    void KivUpdate();
    void KivFixedUpdate();
    void DragStartCheck();
    void UpdateTargetPosition();
    void OnSketch(const Sketchbook& book) override;

    KivDragSettings settings;
    DragState dragState = DragState::Idle;
    std::unique_ptr<KivDragMode> dragMode;
    std::vector<Ref<KivTouch>> touches;                     // the oldest first
    Vec2 initialOffset{0};                                  // pixels
    float totalDistance = 0;                                // pixels
    std::optional<Vec3> targetPosition, targetNormal;

    BOOST_DESCRIBE_CLASS(KivDrag, (Component), (ForceStopDragging), (), (settings))
};

/// Over flat colliders, with a flat body if it has one.
class KivDrag2D : public KivDrag {
public:
    KivDragAreaController2D& DragAreaController() override { return dragAreaController; }
    /// Forgets all colliders and the plane.
    void InitializeAreaController() { dragAreaController = {}; }
    Ref<RigidBody> MyRigidbody() const { return Get<RigidBody>(); }
    bool HasRigidbody() const override { return bool(MyRigidbody()); }

private:
    std::unique_ptr<KivDragMode> MakeMode(KivDragModeType type) override;

    KivDragAreaController2D dragAreaController;
    BOOST_DESCRIBE_CLASS(KivDrag2D, (KivDrag), (), (), (dragAreaController))
};

/// Over the sides of meshes.
class KivDrag3D : public KivDrag {
public:
    KivDragAreaController3D& DragAreaController() override { return dragAreaController; }
    Ref<SpaceBody> MyRigidbody() const { return Get<SpaceBody>(); }
    bool HasRigidbody() const override { return bool(MyRigidbody()); }

private:
    std::unique_ptr<KivDragMode> MakeMode(KivDragModeType type) override;

    KivDragAreaController3D dragAreaController;
    BOOST_DESCRIBE_CLASS(KivDrag3D, (KivDrag), (), (), (dragAreaController))
};

/// Drives all drags that fingers hold. One that outlives scenes is made when first asked for.
class KivDragManager : public Component {
public:
    static Ref<KivDragManager> Instance();

    void RegisterKivUpdate(KivDrag& drag) { listKivUpdate.push_back(drag); }
    void UnRegisterKivUpdate(KivDrag& drag) { Remove(listKivUpdate, drag); }
    void RegisterKivFixedUpdate(KivDrag& drag) { listKivFixedUpdate.push_back(drag); }
    void UnRegisterKivFixedUpdate(KivDrag& drag) { Remove(listKivFixedUpdate, drag); }

private:
    void OnUpdate() override { Each(listKivUpdate, &KivDrag::KivUpdate); }
    void OnPhysicsStep() override { Each(listKivFixedUpdate, &KivDrag::KivFixedUpdate); }
    static void Remove(std::vector<Ref<KivDrag>>& list, KivDrag& drag);
    static void Each(std::vector<Ref<KivDrag>>& list, void (KivDrag::*work)());

    std::vector<Ref<KivDrag>> listKivUpdate, listKivFixedUpdate;

    BOOST_DESCRIBE_CLASS(KivDragManager, (Component), (), (), ())
};

}
