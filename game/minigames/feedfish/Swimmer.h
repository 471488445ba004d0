#pragma once
#include "common/input/KivRaycastReceiver.h"
#include "engine/draw/Sprite.h"

namespace KivoWorld::Playables { class BcDraggable; class SingleSequenceAnimator; }

namespace KivoWorld::Playables::CategoryGames::FeedFish {

/// The body of a fish: drifts and wags, leans into its way, and its face shows how it feels in the hand and in its net.
class Swimmer : public Component {
public:
    void LookAtFood();

private:
    void OnStart() override;
    void OnUpdate() override;
    void Wonder(BcDraggable& fish);
    void Calm(BcDraggable& fish);
    void Enjoy(BcDraggable& fish);
    /// It is ticklish.
    void Giggle(KivRaycastHit touch);
    void Show(const std::string& mood);
    /// Blinks only when nothing else is in its face, and then looks where its food is.
    void Blink();
    const char* Longing() const;

    std::vector<Ref<SceneObject>> _tails;           // wag about their own place
    Ref<Sprite> _face;
    std::string _faces;                             // "feedfish/face" with "-wow", "-yum", "-blink" or "-hungry-left" behind it
    bool _turns = true;                             // looks where it goes

    Ref<SingleSequenceAnimator> _glances;           // at its nets, when it was in a wrong one
    std::string _mood;
    Vec3 _last{0};
    Vec2 _speed{0};
    float _phase = 0, _wag = 0, _reach = 1;
    double _nextBlink = 0, _giggles = 0;            // when it blinks, and until when it giggles

    BOOST_DESCRIBE_CLASS(Swimmer, (Component), (), (), (_tails, _face, _faces, _turns))
};

}
