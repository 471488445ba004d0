#pragma once
#include "engine/core/Delay.h"
#include "game/core/base/IInitializable.h"
#include "game/core/helpers/TweenAndSequenceExtensions.h"
#include "game/playables/loop/SpriteLibrary.h"

class Picture;
class Sprite;

namespace KivoWorld::Playables {

/// A bubble that swells and shows a picture, and now and then bounces to be noticed.
class Bubble : public Component, public Core::Base::Initializable {
public:
    void Initialize() override;

    void ToggleBubble(bool on, bool bunceAnimation);
    /// The picture of a key; an unknown one takes it away.
    void UpdateAsset(std::string key);
    void ForceScaleBubble(Vec3 scale) { Object().scale = scale; }
    void StartBubbleBounceAnimations();
    void KillAllTweens();

private:
    void OnDestroy() override { KillAllTweens(); }
    void Bounce();

    Ref<Picture> _image;                            // the first of these that is set shows the picture
    Ref<Sprite> _spriteRenderer, _svgRender;
    Ref<SpriteLibrary> _spriteLib;
    Core::Helpers::TweenAttributes _bubbleTweenAttribute;
    std::vector<SpriteEntry> _spriteEnties;
    Tween _scaleTweener, _bounceSequence;
    Delay _bounces;

    BOOST_DESCRIBE_CLASS(Bubble, (Component), (ToggleBubble, UpdateAsset, ForceScaleBubble), (),
                         (_image, _spriteRenderer, _svgRender, _spriteLib, _bubbleTweenAttribute))
};

}
