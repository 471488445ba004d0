#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Presentation {

/// Shows one pop-up at a time. While pop-ups are paused, one can wait.
class UIPopUpController : public Component {
public:
    /// A copy of the template.
    void PopUp(Ref<SceneObject> userData);
    /// From then on pauses count no more.
    void DestroyPopUp();

private:
    void OnCreate() override;
    void Pause() { _isPaused = true; }
    void Resume();

    Ref<SceneObject> popUpRoot;
    Ref<SceneObject> _userData, _contentObject;             // the one that waits, and the one that is shown
    bool _isPaused = false;

    BOOST_DESCRIBE_CLASS(UIPopUpController, (Component), (PopUp, DestroyPopUp), (), (popUpRoot))
};

}
