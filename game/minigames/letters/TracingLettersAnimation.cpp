/*
 * Plays the ending of a traced letter: its word is put up letter by letter, then its picture
 * appears. Initialize makes the letters, hidden, and works out their places and scale;
 * PlayCompleteAnimation hides the strokes and starts the routine that brings the letters in. The
 * thing comes last and reports to the level that Setup stored. Two scales are nested: that of the
 * letters keeps the word within MaxWidth, that of the title fits it to the window.
 */
#include "TracingLettersAnimation.h"
#include "TracingLettersEntity.h"
#include "TracingLettersLevel.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Stage.h"
#include "game/playables/loop/SpriteLibrary.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/shell/languages/LanguageUtility.h"
#include <boost/algorithm/string/case_conv.hpp>

namespace KivoWorld::Playables::CategoryGames::TracingLetters {

using Presentation::SoundManagerGame;

COMPONENT(TracingLettersAnimation);

static constexpr double LETTER_SPEAKS = 0.25, BETWEEN_LETTERS = 0.2, WORD_STANDS = 0.1;        // seconds
static constexpr float UPRIGHT_WIDTH = 5.3f, UPRIGHT_SCALE = 1.25f;         // of a word in a high window, at most
static constexpr float WIDTH = 9.6f;                        // in a wide one: more would touch the way home
static constexpr float JUMPS_UP = 0.5f;
static constexpr float HOPS = 0.25f, HALF_HOP = 0.4f, STRETCHED = 1.1f;     // units, seconds

void TracingLettersAnimation::Initialize() {
    if (!BeginInitialize()) return;
    _entityeEffectController->ResetAttachPoint(_entityLocation);
    _title = World::Get().MakeObject(Object(), "Title");
    _title->position.y = _titleOffsetY;
    for (const SpriteEntry& word : Core::Localization::DataOfLanguage<SpriteLibrary>("data/letters/words").Library())
        if (word.KeyName.starts_with(_letter)) {
            _picture = word.Svg;
            // A word that was already set is kept as it is written; the picture comes from the
            // library in either case.
            if (_word.empty()) _word = (_isSmall ? boost::to_lower_copy<std::string> : boost::to_upper_copy<std::string>)(word.KeyName, std::locale::classic());
        }
    for (const char key : _word)
        if (const auto* entry = _letterLibrary->GetEntry({&key, 1})) {
            _letters.push_back(TracingLettersLetter::Make(*entry, *_title, Vec3(0), Vec3(1)));
            _letters.back()->SetActive(false);
        }
    LayOut();
}

void TracingLettersAnimation::LayOut() {
    std::vector<float> widths;
    for (const auto& letter : _letters) widths.push_back(letter->GetBelow<Sprite>(true)->Area().Size().x);
    float width = _horizontalGap * float(std::max(0, int(widths.size()) - 1));
    for (const float one : widths) width += one;
    // Three letters 8 wide with two gaps of 1.2 make 26.4; 10 / 26.4 is about 0.38, so the limit
    // of 0.25 holds. Only words wider than 40 become smaller than that.
    _limitScale = std::clamp(MaxWidth / width, 0.0f, _titleMaxScale);
    _titleWidth = width * _limitScale;
    // Places are reckoned in full size from the left edge and scaled at the end, with the title's
    // origin in the middle: the three letters above land at -2.3, 0 and 2.3.
    float left = -width / 2;
    for (const float one : widths) {
        _lettersTargetLocalPosition.push_back({(left + one / 2) * _limitScale, 0, 0});
        left += one + _horizontalGap;
    }
    if (!widths.empty()) _lettersTargetLocalPosition.front().y = -_hangs * _limitScale;
}

void TracingLettersAnimation::OnUpdate() {
    // Set anew in each frame, so the word follows a window that changes shape. A title width of
    // 6.6 gives about 0.8 in a high window and 1 in a wide one. Before Initialize there is no
    // title to scale.
    if (_title) _title->scale = Vec3(The<Stage>().IsHigh() ? std::min(UPRIGHT_WIDTH / _titleWidth, UPRIGHT_SCALE) : std::min(WIDTH / _titleWidth, 1.0f));
}

void TracingLettersAnimation::Setup(TracingLettersLevel& level) { _tracingLevel = level; }

void TracingLettersAnimation::PlayCompleteAnimation(SceneObject& pointer) {
    _entityeEffectController->Play();
    pointer.SetActive(false);
    _tracingLetter->SetActive(false);
    DoLettersSequence();
}

Routine TracingLettersAnimation::ShowWord() {
    SoundManagerGame::PlayVoSingleMode(_firstLetterPhonic, -1);
    if (!_letters.empty()) {
        SceneObject& first = *_letters.front();
        // Takes over place and size of the strokes in the world, whatever the title's own scale,
        // so the traced letter itself seems to move.
        first.SetWorldPosition(_tracingLetter->WorldPosition());
        first.SetWorldScale(_tracingLetter->WorldScale());
        first.SetActive(true);
    }
    AWAIT(Seconds(LETTER_SPEAKS));
    for (std::size_t i = 0; i < _letters.size(); ++i) {
        SceneObject& letter = *_letters[i];
        if (i == 0) {
            // These tweens are not awaited: a jump takes 0.5 s and a hop 0.8 s, but the next
            // letter follows after 0.2 s, so the movements overlap.
            To(letter, letter.position, _lettersTargetLocalPosition[0], JUMPS_UP);
            To<Vec3>(letter, letter.scale, Vec3(_limitScale), JUMPS_UP).Ease(Ease::OutBack);
        } else {
            letter.position = _lettersTargetLocalPosition[i];
            Hop(letter);
        }
        AWAIT(Seconds(BETWEEN_LETTERS));
    }
    AWAIT(Seconds(WORD_STANDS));
    SoundManagerGame::PlayVoSingleMode("VO_Alphabet_Thing_" + _letter, -1);
    ShowEntity();
}

void TracingLettersAnimation::Hop(SceneObject& letter) {
    // Without height at first, so that the letter shoots up out of the line as it hops.
    letter.scale = Vec3(_limitScale, 0, 1);
    letter.SetActive(true);
    const float ground = letter.position.y;
    Sequence(letter).Append(To(letter, letter.position.y, ground + HOPS, HALF_HOP)).Join(To(letter, letter.scale.y, _limitScale * STRETCHED, HALF_HOP))
        .Call(this, &TracingLettersAnimation::PlayBounceSound)
        .Append(To(letter, letter.position.y, ground, HALF_HOP)).Join(To<Vec3>(letter, letter.scale, Vec3(_limitScale), HALF_HOP).Ease(Ease::OutCirc));
}

void TracingLettersAnimation::PlayBounceSound() { SoundManagerGame::PlaySfx(_letterBounce, Object()); }

void TracingLettersAnimation::ShowEntity() {
    const auto made = _entityPrefab->Instantiate(&Object(), [&](SceneObject& thing) {
        thing.position = _entityLocation->position;
        thing.scale = Vec3(0);
    });
    made->GetBelow<Sprite>()->art = _picture;
    // The level is tested when the thing has finished, not now; if none was set, nothing follows.
    made->Get<TracingLettersEntity>()->Play([level = _tracingLevel] { if (level) level->OnFinishTrace(); });
}

}
