#pragma once
#include "ActorBridge.h"
#include "common/sound/SoundInfo.h"
#include "engine/draw/Particles.h"
#include "game/house/characters/decision/ActorState.h"

// Small helpers of a character's body.
namespace KivoWorld::House {

/// Shows another model while the state beside it lasts, and after it.
class ActorModelSwitcher : public Component {
    void OnCreate() override;
    void SwitchModel();

    Ref<ActorBridge> _actorBridge;
    Ref<ModelInfo> _modelInfo;
    Ref<ActorState> _state;

    BOOST_DESCRIBE_CLASS(ActorModelSwitcher, (Component), (), (), (_actorBridge, _modelInfo))
};

/// Eyes that look at the others who live here: at who talks, and now and then. Fingers and what they carry come first.
class Company : public Component {
    void OnUpdate() override;
    Ref<ActorBridge> Friend() const;

    Ref<ActorBridge> _actorBridge;
    double _looksUntil = 0, _looksFrom = 0;
    bool _isLooking = false;

    BOOST_DESCRIBE_CLASS(Company, (Component), (), (), ())
};

/// What clips and timelines of a model switch on and off, by names.
class AnimationEventHandler : public Component {
public:
    void PlaySound(Ref<KivCommon::SoundInfo> sound);
    void SetParticleOn(std::string particle);
    void SetParticleOff(std::string particle);
    void SetObjectOn(std::string object) { Show(object, true); }
    void SetObjectOff(std::string object) { Show(object, false); }
    void HideAllObjects();

private:
    void OnCreate() override { HideAllObjects(); }
    void Show(const std::string& name, bool isOn);

    std::vector<Ref<Particles>> _particles;
    std::vector<Ref<SceneObject>> _objects;

    BOOST_DESCRIBE_CLASS(AnimationEventHandler, (Component), (PlaySound, SetParticleOn, SetParticleOff, SetObjectOn, SetObjectOff, HideAllObjects), (), (_particles, _objects))
};

/// Goes back to its place whenever the game menu closes.
class ResetModelOnClosingUI : public Component {
    void OnCreate() override;
    void ResetModel();

    Vec3 _originalPosition;
    Angles _originalRotation;

    BOOST_DESCRIBE_CLASS(ResetModelOnClosingUI, (Component), (), (), ())
};

/// Stays where something else is.
class CopyPosition : public Component {
    void OnUpdate() override { Object().SetWorldPosition(_positionToFollow->WorldPosition()); }

    Ref<SceneObject> _positionToFollow;

    BOOST_DESCRIBE_CLASS(CopyPosition, (Component), (), (), (_positionToFollow))
};

}
