#pragma once
#include "engine/canvas/Picture.h"
#include "engine/draw/Sprite.h"
#include "game/core/base/IInitializable.h"
#include "game/playables/loop/SpriteLibrary.h"

namespace KivoWorld::Playables {

/// Shows pictures of a library on whatever its object has for them: a picture of a canvas, or else a sprite.
class BcAssetRenderer : public Component, public Core::Base::Initializable {
public:
    void Initialize() override;

    /// Bright or greyed. An entry without a picture switches it off.
    void UpdateAsset(const SpriteEntry& entry, bool isBright);
    void ToggleAssetBrightness(bool isBright);
    void ToggleAsset(bool isOn);
    MaterialUse& GetMaterial() { return _image ? _image->material : _spriteRenderer->material; }

private:
    Ref<Picture> _image;
    Ref<Sprite> _spriteRenderer;

    BOOST_DESCRIBE_CLASS(BcAssetRenderer, (Component), (ToggleAssetBrightness, ToggleAsset), (), ())
};

}
