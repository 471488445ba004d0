#pragma once
#include "common/sound/SoundInfo.h"
#include "game/core/base/IInitializable.h"
#include "game/minigames/tracing/LetterLibrary.h"
#include "game/presentation/effects/EffectController.h"

namespace KivoWorld::Playables::CategoryGames::TracingLetters {

class TracingLettersEntity;
class TracingLettersLevel;

/// The traced letter opens its eyes and jumps up; the others of its word come after it, and then the thing itself. In a window that is
/// higher than wide the word is as wide as that.
class TracingLettersAnimation : public Component, public Core::Base::Initializable {
public:
    static constexpr float MaxWidth = 10;                   ///< units that a word may span

    void Initialize() override;
    void Setup(TracingLettersLevel& level);
    void PlayCompleteAnimation(SceneObject& pointer);
    void DoLettersSequence() { Start(ShowWord()); }

private:
    void OnUpdate() override;
    Routine ShowWord();
    void PlayBounceSound();
    void LayOut();
    void Hop(SceneObject& letter);
    void ShowEntity();

    std::string _letter;                                    // whose word of "data/letters/words/LANGUAGE" this is
    std::string _word;                                      // what is written instead, if it is not empty
    bool _isSmall = false;                                  // written in small letters
    VectorImage _picture;
    Ref<LetterLibrary> _letterLibrary;
    Ref<KivCommon::SoundInfo> _letterBounce, _firstLetterPhonic;
    Ref<SceneObject> _tracingLetter;                        // the strokes, where the first letter comes from
    float _hangs = 0;                                       // so far below the line stands the first letter, in full size
    float _horizontalGap = 1.2f;                            // between letters of full size
    float _titleMaxScale = 0.25f;
    float _titleOffsetY = 2.5f;
    Ref<SceneObject> _entityLocation, _entityPrefab;
    Ref<Presentation::EffectController> _entityeEffectController;

    Ref<TracingLettersLevel> _tracingLevel;
    Ref<SceneObject> _title;                                // holds the letters
    std::vector<Ref<SceneObject>> _letters;
    std::vector<Vec3> _lettersTargetLocalPosition;
    float _limitScale = 0, _titleWidth = 0;

    BOOST_DESCRIBE_CLASS(TracingLettersAnimation, (Component), (), (),
                         (_letter, _word, _isSmall, _letterLibrary, _letterBounce, _firstLetterPhonic, _tracingLetter, _hangs, _horizontalGap, _titleMaxScale, _titleOffsetY, _entityLocation,
                          _entityPrefab, _entityeEffectController))
};

}
