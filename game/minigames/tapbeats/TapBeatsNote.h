#pragma once
#include "TapBeatsCharacter.h"
#include "TapBeatsSong.h"
#include "common/input/KivRaycastReceiver.h"
#include "engine/motion/Director.h"
#include "engine/physics/Collider.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

/// A note that floats on the river. It opens when its time has come, and sinks under whoever jumps on it.
class TapBeatsNote : public Component {
public:
    using NoteAction = std::function<void(TapBeatsNote& note)>;

    TapBeatsMidiMessage Message;
    bool IsInLife = false;                          ///< shown, and not fading away
    bool IsInCorrectRhythm = false;

    int Stamp() const { return Message.Msg.delta; }
    void Initialize(TapBeatsConfiguration& configuration, const TapBeatsMidiMessage& message, NoteAction tapAction);
    void Uninitialize();
    void PlayFadein();
    /// Shrinks away and then tells it.
    void PlayFadeout(NoteAction action);
    void GetIntoCorrectRhythm();
    void GetOutOfRhythm();
    void PlayCorrect();
    void PlayNoteEffect();
    /// Look, it's me.
    void PlayTouchHint();
    void StartFalldown(NoteAction action);
    void DoLocalMove(const Vec3& target, float seconds);
    bool IsStayWhenRelease() const { return _stayWhenRelease; }
    Ref<Collider> CacheCollider();

    // Who sits on it, and who stands on it.
    void AddAnimal(TapBeatsAnimal& animal);
    Ref<TapBeatsAnimal> GetAnimal() const { return _animal; }
    Ref<TapBeatsAnimal> TakeOffAnimal() { return std::exchange(_animal, nullptr); }
    Ref<TapBeatsAnimal> LeadingRole() const { return _leadingRole; }
    void SetLeadingRole(Ref<TapBeatsAnimal> role) { _leadingRole = role; }

private:
    void OnDestroy() override;
    void HandleOnTouch(KivRaycastHit);
    void Stop();

    static constexpr float SINKS = 3, SUNK = 0.4f, FADES = 0.5f;        // seconds, and how small it is then

    Ref<Sprite> _image;
    VectorImage _normalImage, _arriveImage;
    Ref<SceneObject> _visualNode, _animalNode, _characterNode;
    std::vector<Ref<Invokable>> _onFadein, _onFadeout, _onTap, _onTapOnce, _onInRhythm;
    Ref<Director> _hintTapTimeline;
    bool _stayWhenRelease = false;                  // does not float on while it fades
    Ref<KivRaycastReceiver> _raycastReceiver;
    Ref<Collider> _collider2D;
    Color _highLightColor{1, 1, 1, 1}, _normalColor{0.5f, 0.5f, 0.5f, 1};

    Ref<TapBeatsConfiguration> _configuration;
    NoteAction _onTapAction;
    Ref<TapBeatsAnimal> _animal, _leadingRole;
    bool _hasPlayedGetIntoRhythm = false, _hasPlayedOnTap = false;
    Tween _scaleTweener, _moveTweener;
    TapBeatsCharacter _character;
    Ref<SceneObject> _musicalNoteEffect, _shortLine;

    BOOST_DESCRIBE_CLASS(TapBeatsNote, (Component), (), (), (_image, _normalImage, _arriveImage, _visualNode, _animalNode, _characterNode, _onFadein, _onFadeout, _onTap, _onTapOnce,
        _onInRhythm, _hintTapTimeline, _stayWhenRelease, _raycastReceiver, _collider2D, _highLightColor, _normalColor))
};

}
