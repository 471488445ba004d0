#pragma once
#include "KivInput.h"
#include "KivRaycastReceiver.h"
#include "engine/console/Sketchbook.h"

struct RayHit;

/// In stored scenes these are numbers.
enum class KivRaycastMode { Raycast2D = 20, Raycast2DSorted = 21, Raycast3D = 30 };
BOOST_DESCRIBE_ENUM(KivRaycastMode, Raycast2D, Raycast2DSorted, Raycast3D)

/// Lets touches reach what the camera beside it sees.
class KivRaycastCamera : public Component, public Sketched {
public:
    float rayDistance = 1000;
    Layers mask;
    bool blockedByUI = true;                                ///< touches on a canvas do not go through it
    bool debugRay = true;                                   ///< developers see the rays of all fingers
    Color debugColor;
    KivRaycastMode raycastMode = KivRaycastMode::Raycast3D;

private:
    void OnStart() override;
    void OnDestroy() override;
    void OnSketch(const Sketchbook& book) override;

    BOOST_DESCRIBE_CLASS(KivRaycastCamera, (Component), (rayDistance, mask, blockedByUI, debugRay, debugColor, raycastMode), (), ())
};

/// Sends each touch through the cameras, the front one first, and tells the first receiver that it hits. It listens while there is a camera.
class KivRaycaster : public Tracked {
public:
    static void AddRaycastCamera(KivRaycastCamera& camera);
    static void RemoveRaycastCamera(const KivRaycastCamera& camera);
    static void EnableRaycast() { The<KivRaycaster>().ListenTouchEventSender(); }
    static void DisableRaycast() { The<KivRaycaster>().UnlistenTouchEventSender(); }
    /// Whether a receiver took the landing touch. For those who hear of it before the receivers do: it tells them now, and not again.
    static bool ProcessTouchDown(KivTouch& touch);

private:
    void ListenTouchEventSender();
    void UnlistenTouchEventSender();
    void HandleTouchDown(KivTouch& touch) { ProcessTouchDown(touch); }
    void HandleTouching(KivTouch& touch) { RaycastHitReceiver(touch); }
    void HandleTouchUp(KivTouch& touch);
    bool RaycastHitReceiver(KivTouch& touch);

    std::vector<Ref<KivRaycastCamera>> _raycastCameraList;
    std::map<int, bool> _processedTouchDown;                // by finger: whether a receiver took it
    bool _isListening = false;
};
