/*
 * Repeats the words of the current page on a card while the window is high. Each late update
 * copies text, language and letter colours from the page, and a tap goes back to it as the number
 * of a word. Both texts must therefore part into the same words.
 */
#include "Caption.h"
#include "MiniBook.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "game/playables/loop/MinigameController.h"

namespace KivoWorld::Books {

COMPONENT(Caption);

void Caption::OnCreate() { _card->Get<KivRaycastReceiver>()->OnTouchAndRelease.Add(this, &Caption::OnTouched); }

Ref<IPageWords> Caption::Page() {
    const auto book = Playables::MinigameController::Instance();
    const auto level = book ? book->CurrentLevelGo() : nullptr;
    return level ? level->GetBelow<IPageWords>() : nullptr;
}

static constexpr char LINE_BREAK = '\n';

bool Caption::HasRoomForLinesOf(::Text& page) const {
    // The caption's width at the page's letter size: 600 wide with letters of 60 gives 200 for a
    // page with letters of 20.
    const float room = _words->Object().Extent().x / _words->size * page.FittedSize();
    return std::ranges::all_of(page.Lines(), [room](const TextLine& line) { return line.area.Size().x <= room; });
}

void Caption::OnLateUpdate() {
    const auto page = The<Stage>().IsHigh() ? Page() : nullptr;
    const auto text = page ? page->TextInSight() : nullptr;
    _card->SetActive(bool(text));
    if (!text) return;
    _words->language = text->language;
    std::string words = text->source;
    if (!HasRoomForLinesOf(*text)) std::erase(words, LINE_BREAK);
    _words->Set(words);
    auto letter = _words->Letters().begin();
    // Both are walked together; a page letter that the caption lacks, such as a removed line
    // break, is passed over.
    for (const Letter& lit : text->Letters())
        if (letter != _words->Letters().end() && lit.character == letter->character) letter++->color = lit.color;
}

void Caption::OnTouched(KivRaycastHit hit) {
    if (std::abs(hit.touch->touchPosition.x - hit.touch->startPosition.x) > MiniBookLeveController::MAX_TOUCH_OFFSET) return;  // turns the page
    const auto page = Page();
    const int word = _words->WordAt(_words->Object().FromWorld() * Vec2(hit.worldPosition));
    if (page && word >= 0) page->TouchWord(word);
}

}
