#pragma once
#include "engine/motion/Tween.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorState.h"
#include "game/shell/data/HouseTypes.h"

namespace KivoWorld::House {

/// Where a character can rest: on the sofa, in bed, in the bath. Its feet go where the object is, also as near to the camera.
class RestPlace : public Component {
public:
    std::map<std::string, float> Parameters;        ///< of the character's machine
    int Faces = 0;                                  ///< 1: to the right, -1: to the left
    Ref<SceneObject> InHand;                        ///< a template
    Actors For = Actors::ALL;
    float Rim = 0;                                  ///< how far above its place feet must be to come over what stands before it
    bool HatOff = false, ClothesOff = false;

private:
    BOOST_DESCRIBE_CLASS(RestPlace, (Component), (Parameters, Faces, InHand, For, Rim, HatOff, ClothesOff), (), ())
};

/// Rests at a place to which it has walked. It hops up there, and down again in the end. At the top of the hop, above all that stands before
/// the place, it comes behind that, or out.
class RestingState : public ActorStateArgs<Ref<RestPlace>> {
    void OnEnter() override;
    void OnExit() override;
    Routine Settle();
    Tween HopTo(float height, std::optional<float> z);
    void ShowShadow(bool isOn);

    Routine _settling;
    std::map<std::string, float> _parameters;       // that are on
    Ref<SceneObject> _inHand;
    float _rim = 0;                                 // of the world
    bool _isUp = false, _isUndressed = false;

    BOOST_DESCRIBE_CLASS(RestingState, (ActorStateArgs<Ref<RestPlace>>), (), (), ())
};

}
