/*
 * Prepares the ring of hats and the wheel of years, then answers a line of the wheel with cakes
 * and a language with a spoken hello.
 */
#include "Party.h"
#include "engine/data/Describe.h"
#include "framework/core/languages/KivBaseLanguage.h"

COMPONENT(Party);

void Party::OnStart() {
    _hats->Initialize(-1);
    _hats->Reset(true);
    const auto snap = _hats->Get<KivoWorld::Presentation::ScrollViewSnap>();
    snap->Initialize(true, false);
    snap->Reset(true, _hats->Items(), 0);
    _years->Initialize();
    _years->SetElementToCenterOnStart("4");
}

void Party::Bake(int line) {
    const int years = std::stoi(_years->ArrayScrollItemsText()[std::size_t(line)]->source);
    // Children count from 0, so a wheel at 4 shows cakes 0 to 3 and hides the rest.
    for (int cake = 0; const auto& one : _cakes->Children()) one->SetActive(cake++ < years);
}

void Party::Greet(int language) { _host->Say(World::Get().TryLoad<AudioClip>("speech/" + ToText(KivBaseLanguage(language)) + "/house/kivo/hello")); }
