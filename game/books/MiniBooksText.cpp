/*
 * Shows the sentences of a page and colours their letters in step with the voice. Each text keeps
 * the name of its line; a change of language builds the line anew from that name, takes the
 * control marks out of what is shown and resets the colours. The handler awaits the texts one by
 * one, and each walks through the marked text and the shown letters side by side. Routine and
 * voice are stopped separately: the handler holds the one, each text the id of the other.
 */
#include "MiniBooksText.h"
#include "BookTapText.h"
#include "MiniBook.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"
#include "engine/sound/Turns.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/core/text/CurvedText.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/shell/languages/LanguageUtility.h"
#include <glib.h>

namespace KivoWorld::Books {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using Presentation::SoundManagerGame;
COMPONENT(MiniBooksText);
COMPONENT(MiniBooksTextHandler);

static constexpr char32_t PAUSE = '@', SHORTER = '#';
static constexpr std::u32string_view MARKS[] = {U"<size", U"</size>", U"<br>"};      // of translators, which are no letters
static constexpr std::u32string_view PUNCTUATION = U",.，。!！?？'“”:：…、@";

// The search goes on behind what was put in, so a replacement is not searched again. An empty
// `what` must not be passed: it would match at every place.
static std::string Replaced(std::string text, std::string_view what, std::string_view by) {
    for (std::size_t at = 0; (at = text.find(what, at)) != std::string::npos; at += by.size()) text.replace(at, what.size(), by);
    return text;
}

// Goes by characters, not bytes, so that positions fit the time marks: "é" takes two bytes in
// UTF-8 but one place here.
static std::u32string CharactersOf(const std::string& text) {
    std::u32string all;
    for (const char* at = text.c_str(); *at; at = g_utf8_next_char(at)) all += char32_t(g_utf8_get_char(at));
    return all;
}

void MiniBooksText::Initialize() {
    if (!BeginInitialize()) return;
    _originalTextContent = _charTxtMesh->source;
    OnChangeBookLanguage();
    MessageCenter::Instance().AddUniqueEventListener(MessageID::GamePlay_CompleteTransition, this, &MiniBooksText::OnCompleteTransition);
}

void MiniBooksText::OnChangeBookLanguage() {
    StopVoice();
    _line.emplace(_originalTextContent);
    SetReadingContent();
    if (const auto curve = Get<Core::CurveText::TextProOnACurve>()) curve->ForceUpdate();
}

void MiniBooksText::SetReadingContent() {
    // Counted in the marked text, since the shown one has lost its '#'. The count makes the pace
    // in ShowTheText shorter.
    _addTimeCharacterCount = int(std::ranges::count(_line->text, char(SHORTER)));
    _charTxtMesh->language = _line->language;
    const std::string shown = Replaced(Replaced(Replaced(_line->text, "-n", "\n"), "@", ""), "#", "");
    const bool hasLines = shown.find('\n') != shown.npos || shown.find("<br>") != shown.npos;
    // A text that brings its own line breaks keeps them; only one without any is split in two.
    _charTxtMesh->Set(!hasLines ? InTwoLines(shown, EndOfFirstLine(shown)) : shown);
    Reset();
}

void MiniBooksText::Reset() {
    _characterIndex = -1;
    _charTxtMesh->Paint(_defaultColor);
}

void MiniBooksText::StopVoice() {
    // The id is given up as it is used, so a second call does nothing.
    if (_voiceId >= 0 && SoundManagerGame::Instance()) SoundManagerGame::StopSfx(std::exchange(_voiceId, -1), 0);
}

void MiniBooksText::Dispose() {
    StopVoice();                                    // where pages don't move, no message comes
    MessageCenter::Instance().RemoveEventListener(MessageID::GamePlay_CompleteTransition, this, &MiniBooksText::OnCompleteTransition);
}

bool MiniBooksText::IsPunctuation(char32_t character) { return PUNCTUATION.find(character) != PUNCTUATION.npos; }

// Searches on from the last letter found: in "book" the second o gives 2, not 1 again. A miss
// leaves the index alone, so the next character is sought from the same place.
int MiniBooksText::IsInWord(char32_t character) {
    const auto& letters = _charTxtMesh->Letters();
    for (int i = _characterIndex + 1; i < int(letters.size()); ++i)
        if (letters[std::size_t(i)].character == character) return _characterIndex = i;
    return -1;
}

// For -1 the loop does not run: a pause mark is waited for but colours nothing.
void MiniBooksText::LightUp(int letter) {
    auto& letters = _charTxtMesh->Letters();        // all up to here: another size of the window may have laid them out anew
    for (int i = 0; i <= letter; ++i) letters[std::size_t(i)].color = _readColor;
}

Routine MiniBooksText::ShowTheText() {
    AWAIT(Seconds(LIGHT_UPWORDS_DELAY));
    Reset();
    AWAIT(Seconds(LIGHT_UPWORDS_DELAY));
    double length = 0;
    if (_line->voice) {
        _voiceId = SoundManagerGame::PlaySfx(_line->voice);
        if (const auto clip = _line->voice->GetAudioClip()) length = clip->Length();
        AWAIT(Until([] { return !The<Turns>().IsAnybodyWaiting(); }));
    }
    // Taken after the wait for the turns, so the time marks count from here and not from the call
    // that started the voice.
    const double begin = World::Get().time.now;
    const std::vector<float> times = _line->OfCharacters().times;
    const std::u32string scanned = CharactersOf(_line->text);
    // Each '#' counts as one more letter: 2 seconds for 18 letters and two '#' give 0.1 seconds a
    // letter. The 1 keeps an empty text from dividing by zero; without a voice the pace is 0.
    const double pace = length / double(std::max<std::size_t>(1, _charTxtMesh->Letters().size() + std::size_t(_addTimeCharacterCount)));
    for (std::size_t i = 0; i < scanned.size(); ++i) {
        const char32_t character = scanned[i];
        const auto mark = std::ranges::find_if(MARKS, [&](std::u32string_view one) { return scanned.compare(i, one.size(), one) == 0; });
        // Goes to the last character of the mark, and the loop steps over that one: for "<br>" i
        // grows by 3, then by 1.
        if (mark != std::end(MARKS)) i += mark->size() - 1;
        if (character == ' ' || mark != std::end(MARKS)) continue;
        if (character == '-' && i + 1 < scanned.size() && scanned[i + 1] == 'n') {
            ++i;
            continue;
        }
        const int letter = IsInWord(character);
        if (letter < 0 && !IsPunctuation(character)) continue;
        // Without time marks '@' adds 0.1 seconds to the pace. Time marks are all measured from
        // the same begin, so a late frame does not delay the letters after it. They are looked up
        // by the place in the marked text, skipped marks included; a character beyond the last
        // time does not wait.
        if (times.empty()) AWAIT(Seconds(pace + (character == PAUSE ? CHARACTER_INTERVAL_TIME : character == SHORTER ? -CHARACTER_INTERVAL_TIME : 0)));
        else if (i < times.size()) AWAIT(Until([until = begin + times[i]] { return World::Get().time.now >= until; }));
        LightUp(letter);
    }
    AWAIT(Seconds(LIGHT_UPWORDS_DELAY));
}

// A page

void MiniBooksTextHandler::Initialize() {
    if (!BeginInitialize()) return;
    for (const auto& text : _texts) {
        text->Initialize();
        if (const auto receiver = text->Get<KivRaycastReceiver>()) receiver->OnTouchAndRelease.Add(this, &MiniBooksTextHandler::OnTouchedText);
    }
    Core::Localization::LanguageUtility::OnChangeBookLanguage().Add(this, &MiniBooksTextHandler::OnChangeBookLanguage);
}

void MiniBooksTextHandler::Show() {
    _show = true;
    _reading.Stop();
    _reading = Start(Read());
}

Routine MiniBooksTextHandler::Read() {
    for (const auto& text : _texts) AWAIT(text->ShowTheText());
}

void MiniBooksTextHandler::OnTouchedText(KivRaycastHit hit) {
    if (std::abs(hit.touch->touchPosition.x - hit.touch->startPosition.x) > MiniBookLeveController::MAX_TOUCH_OFFSET) return;  // turns the page
    const auto text = hit.raycastReceiver->Get<::Text>();
    const int word = text->WordAt(text->Object().FromWorld() * Vec2(hit.worldPosition));
    if (word >= 0) Say(*text, word);
}

// The routine stops first, or it would go on colouring letters after the reset. _show stays true,
// so a change of language starts the reading again even after a tapped word.
void MiniBooksTextHandler::Say(::Text& text, int wordId) {
    _reading.Stop();
    for (const auto& one : _texts) {
        one->StopVoice();
        one->Reset();
    }
    SayWord(text, wordId, _flashColor);
}

// All texts get their new lines before the reading restarts; a page not yet shown stays silent.
void MiniBooksTextHandler::OnChangeBookLanguage() {
    for (const auto& text : _texts) text->OnChangeBookLanguage();
    if (_show) Show();
}

void MiniBooksTextHandler::Dispose() {
    _reading.Stop();
    for (const auto& text : _texts)
        if (text) text->Dispose();
}

}
