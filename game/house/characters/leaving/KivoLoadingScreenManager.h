#pragma once
#include "engine/canvas/Picture.h"
#include "game/house/world/camera/CameraController.h"
#include "game/shell/catalogue/AccessibleContent.h"

class KivRaycastCamera;

namespace KivoWorld::House {

class ActorBridge;

/// The way out of the house into a game: Kivo sets out, the camera goes with him, and all but him turns white.
class KivoLoadingScreenManager : public Component {
public:
    static constexpr float TIME_TO_FINISH_TIMELINE = 2, TIME_TO_CENTER_CAMERA_BEFORE_TIMELINE = 0.5f;
    using Ready = std::function<void()>;

    /// Ready begins the switch to the other scene. Kivo may go on walking until that covers him; else he turns white with the rest.
    void StartLoadingAnimation(Ready ready, bool keepsWalking);
    /// He plays something first, if he knows it.
    void StartLoadingTimeline(std::string timeline, Ready ready);
    /// From now on only this moves him.
    void DisableStateKivo();

private:
    void OnCreate() override;
    void OnLateUpdate() override;
    void GotoPlayables(Data::MinigameEntry entry);
    Routine Walk(Ready ready, bool keepsWalking);
    Routine Play(std::string timeline, Ready ready);
    void Prepare();
    Routine Leave(Ready ready);
    /// While he walks on the spot, where he goes comes to him.
    Routine Follow(float side);
    void StayAtHome();

    Ref<SceneObject> _uiSections;
    Ref<CameraController> _cameraController;
    Ref<KivRaycastCamera> _kivRaycastCamera;
    Ref<Camera> _loadingCamera;                     // draws Kivo over the white
    Ref<Picture> _whiteBackground;
    std::map<StageCategory, std::string> _timelines;        // what he plays before he leaves for one of these
    float _percentageToWalk = 0.1f;                 // of the screen's width

    Ref<ActorBridge> _kivo;
    Routine _following;
    bool _isLeaving = false;

    BOOST_DESCRIBE_CLASS(KivoLoadingScreenManager, (Component), (DisableStateKivo), (),
        (_uiSections, _cameraController, _kivRaycastCamera, _loadingCamera, _whiteBackground, _timelines, _percentageToWalk))
};

}
