/*
 * Makes a tapped word glow and speak. BookWordMapper turns a tap on the book into the number of a
 * word, or takes the number from TouchWord, and raises OnTouchedWord; BookTapText hears it, ends
 * the reading of the page and calls SayWord. DisableInput cuts that link.
 */
#include "BookTapText.h"
#include "BookHandler.h"
#include "BookModelController.h"
#include "BookTextMeshController.h"
#include "engine/data/Describe.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include <glib.h>

namespace KivoWorld::Books {

using Presentation::SoundManagerGame;
COMPONENT(BookWordMapper);
COMPONENT(BookTapText);

static constexpr float FADE = 0.2f;

void BookWordMapper::OnCreate() {
    _bookHandler = Get<BookHandler>();
    _model = Get<BookModelController>();
    const auto receiver = Object().GetOrAdd<KivRaycastReceiver>();
    receiver->OnTouchAndRelease.Add(this, &BookWordMapper::OnReceivedTouchAndRelease);
    receiver->OnTouch.Add(this, &BookWordMapper::OnTouch);
}

Ref<Text> BookWordMapper::TextInSight() const { return _bookHandler->IsOpen() ? _model->TextInSight() : nullptr; }

void BookWordMapper::TouchWord(int wordId) {
    if (!_bookHandler->IsFlipingBook()) OnTouchedWord(wordId);
}

// Remembers whether the book was untouched when this touch began. The release uses the answer up,
// so one touch gives at most one word.
void BookWordMapper::OnTouch(KivRaycastHit) { _canTouch = !_bookHandler->IsTouching(); }

void BookWordMapper::OnReceivedTouchAndRelease(KivRaycastHit hit) {
    if (!std::exchange(_canTouch, false) || _bookHandler->IsTouching() || _bookHandler->IsFlipingBook()) return;
    const auto text = _model->TextInSight();
    // Bounds and words are measured in the text's own space, so the point has to be brought there
    // first.
    const Vec2 point = text->Object().FromWorld() * Vec2(hit.worldPosition);
    if (text->Object().Bounds().Has(point)) OnTouchedWord(text->WordAt(point));
}

void BookTapText::OnCreate() {
    _mapper = Get<BookWordMapper>();
    _mapper->OnTouchedWord.Add(this, &BookTapText::OnTouchedWord);
}

void BookTapText::DisableInput() {
    if (_mapper) _mapper->OnTouchedWord.Remove(this, &BookTapText::OnTouchedWord);
}

void BookTapText::OnTouchedWord(int wordId) {
    if (wordId < 0) return;
    const auto text = Get<BookModelController>()->TextInSight();
    // Has to come before SayWord: it stops the lighting up and paints the whole text, which would
    // cover the glow.
    Get<BookTextMeshController>()->SetTextMeshColor(text, true);                    // the word speaks in place of the page
    SayWord(*text, wordId, _flashColor);
}

// 'wordId' must be a valid index into the words; OnTouchedWord drops negative ones before it
// calls.
void SayWord(Text& text, int wordId, const Color& flashColor) {
    const TextWord word = text.Words()[std::size_t(wordId)];
    for (int i = word.first; i < word.first + word.count; ++i) text.Letters()[std::size_t(i)].color = flashColor;
    char* const small = g_utf8_strdown(word.text.c_str(), -1);                      // as it is recorded
    const auto voices = SoundManagerGame::SpecificSoundList();
    SoundManagerGame::PlayVoSingleMode(voices ? voices->GetSoundInfo(small) : nullptr, FADE);
    // GLib allocated the copy, so it is freed here, after the lookup that reads it.
    g_free(small);
}

}
