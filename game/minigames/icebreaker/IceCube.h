#pragma once
#include "engine/core/Delay.h"
#include "engine/draw/Drawable.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Collider.h"
#include "game/minigames/tracing/LetterLibrary.h"

class KivTouch;
class StateMachine;
namespace KivCommon { class SoundInfo; }
namespace KivoWorld::Presentation { class EffectController; }
namespace KivoWorld::Playables { class SingleSequenceAnimator; }

namespace KivoWorld::Playables::CategoryGames::IceBreaker {

class IcebreakerWord;

/// An ice cube with a letter in it. If that is missing in the word, taps crack the ice until the letter is free.
class IceCube : public Component {
public:
    static constexpr int MAX_TAP_COUNT = 4;
    static constexpr float TOUCH_DELAY_TIME = 0.3f;         ///< seconds in which it hears no other touch

    void Initialize(IcebreakerWord& word, const std::string& letter, int maxBreakCount);
    const std::string& Letter() const { return _letter; }
    /// Its letter went into the word.
    bool IsCorrect() const { return _isCorrect; }
    /// Shrinks away.
    void Leave(float seconds);

private:
    void SetLetter(const std::string& letter);
    Routine Arrive();
    void OnTap(KivTouch& touch);
    void BecomeTouchable() { _isTouchable = true; }
    void Crack(Vec2 place);
    void ShowCracks();
    Routine DoBreak();
    void MoveLetterToSpot(int spot);

    Ref<KivCommon::SoundInfo> _splashSound, _breakSound, _wrongCubeSound, _explosionSound, _letterInSound;
    Ref<TracingLetters::LetterLibrary> _letterLibrary;
    Ref<SceneObject> _letterRoot;
    Ref<SingleSequenceAnimator> _enterRippleAnimation, _tapRippleAnimation;
    Ref<Presentation::EffectController> _breakEffect;
    Ref<Collider> _collider;
    Ref<Drawable> _mrIceCube;                               // with a material that draws the cracks
    std::vector<Ref<Drawable>> _ice;                        // all that vanishes when it breaks
    Ref<StateMachine> _anim;

    std::string _letter;
    Ref<IcebreakerWord> _icebreakerWord;
    Ref<TracingLetters::TracingLettersLetter> _frozen;
    bool _isCorrect = false, _isTouchable = true, _isBroken = false;
    int _tapCount = 0, _breakCount = 1;
    Vec2 _tapUV{0};                                         // the first tap: all cracks begin there, each larger than the last
    Vec4 _rotAngles{0};

    BOOST_DESCRIBE_CLASS(IceCube, (Component), (), (), (_splashSound, _breakSound, _wrongCubeSound, _explosionSound, _letterInSound, _letterLibrary, _letterRoot, _enterRippleAnimation,
                         _tapRippleAnimation, _breakEffect, _collider, _mrIceCube, _ice, _anim))
};

}
