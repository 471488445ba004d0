#pragma once
#include "engine/canvas/Picture.h"
#include "engine/draw/Camera.h"

namespace KivoWorld::IceCream {

/// A photo of what its own camera sees: taken, shown in a frame, and on demand kept in the device's pictures. It goes on while the game stands still.
class ScreenShotAndSave : public Component {
public:
    void Initialize(const Handler<>& onClose);
    void ScreenShot();

private:
    void OnUpdate() override { if (_currentTexture) ResetPhotoNodeSize(); }
    void ShowButtons();
    void ResetPhotoNodeSize();
    void SavePhotoAndClose();
    void WantClose() { _onClose(); }

    Ref<Camera> _camera;
    Ref<SceneObject> _okButton, _backButton, _visualNode, _rectScaleNode;
    Ref<SceneObject> _photoSignNode;                        // seen in the photo alone
    Ref<Picture> _photoRenderer;
    Event<> _onTakePhoto, _onClose;
    std::unique_ptr<Texture> _currentTexture;

    BOOST_DESCRIBE_CLASS(ScreenShotAndSave, (Component), (SavePhotoAndClose, WantClose), (),
        (_camera, _okButton, _backButton, _visualNode, _rectScaleNode, _photoSignNode, _photoRenderer, _onTakePhoto))
};

}
