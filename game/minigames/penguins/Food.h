#pragma once
#include "common/sound/SoundInfo.h"
#include "engine/draw/Sprite.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Playables::CategoryGames::PuffyPinguin {

class CookieAnimation;

/// Something to eat, with the letter and the colour of the penguins who like it.
class Food : public Component {
public:
    void ApplyLetter(const VectorImage& graphic, Color color);
    void AssignAnimation(Ref<CookieAnimation> animation) { _activeAnimation = animation; }
    /// It has landed: from now on it moves, if it does.
    void PlayAppear(float delay);
    /// Somebody sucks it in.
    void OnDrag();

private:
    void OnContactEnter(const Contact& contact) override;

    Ref<Sprite> _letterSvg, _body;                  // the body takes the colour
    Ref<KivCommon::SoundInfo> _appear;
    Ref<CookieAnimation> _activeAnimation;

    BOOST_DESCRIBE_CLASS(Food, (Component), (), (), (_letterSvg, _body, _appear))
};

}
