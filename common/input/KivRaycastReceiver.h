#pragma once
#include "KivTouch.h"

class Camera;

/// What a touch hit. Handlers get a copy.
struct KivRaycastHit {
    Ref<KivTouch> touch;
    Vec3 worldPosition{0};
    Ref<Camera> camera;
    Ref<KivRaycastReceiver> raycastReceiver;
};

/// Makes the object touchable, with the collider beside it.
class KivRaycastReceiver : public Component {
public:
    using TouchHandler = Handler<KivRaycastHit>;

    /// A touch lands on it; rests or moves on it in this frame, wherever it began; lifts from it; lifts from it and has also begun on it.
    Event<KivRaycastHit> OnTouch, OnTouching, OnRelease, OnTouchAndRelease;
    bool Enabled = true;                                    ///< off: it still takes touches from what lies behind, but tells nobody

    void OnReceiverTouch(const KivRaycastHit& hit) { if (Enabled) OnTouch(hit); }
    void OnReceiverTouching(const KivRaycastHit& hit) { if (Enabled) OnTouching(hit); }
    void OnReceiverRelease(const KivRaycastHit& hit) { if (Enabled) OnRelease(hit); }
    void OnReceiverTouchAndRelease(const KivRaycastHit& hit) { if (Enabled) OnTouchAndRelease(hit); }

private:
    void OnCreate() override;

    BOOST_DESCRIBE_CLASS(KivRaycastReceiver, (Component), (), (), ())
};

/// Says how far in front its object is drawn, for cameras that look for the front-most one.
class IKivRaycastReceiverSortingProxy {
public:
    virtual ~IKivRaycastReceiverSortingProxy() = default;
    /// The drawing layer's number; higher is nearer.
    virtual int GetLayerValue() = 0;
    /// Within the layer.
    virtual int GetSortingOrder() = 0;
};
