#include "Caption.h"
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

void Caption::OnLateUpdate() {
    const auto page = The<Stage>().IsHigh() ? Page() : nullptr;
    const auto text = page ? page->TextInSight() : nullptr;
    _card->SetActive(bool(text));
    if (!text) return;
    _words->language = text->language;
    _words->Set(text->source);
    auto &letters = _words->Letters(), &lit = text->Letters();
    for (std::size_t i = 0; i < std::min(letters.size(), lit.size()); ++i) letters[i].color = lit[i].color;
}

void Caption::OnTouched(KivRaycastHit hit) {
    const auto page = Page();
    const int word = _words->WordAt(_words->Object().FromWorld() * Vec2(hit.worldPosition));
    if (page && word >= 0) page->TouchWord(word);
}

}
