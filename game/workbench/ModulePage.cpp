/*
 * Moves a page between three states, each with a height of its own. Call merely publishes a
 * request; the page comes when a grant with its key is published, and Move serves those who send
 * it aside or bring it back. All of these changes end in Go, which also announces whether the page
 * is on screen.
 */
#include "ModulePage.h"
#include "engine/data/Describe.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/tweens/KivTweenTransform.h"

using namespace Kiv::Base::EventAggregator;

COMPONENT(ModulePage);

// Indexed by State, so the order must stay that of GONE, SHOWN, ASIDE.
static constexpr float HEIGHTS[] = {-760, 10, -575};            // of each state
static constexpr float SECONDS = 0.45f;

Ref<ModulePage> ModulePage::Of(const std::string& key) {
    for (const auto& page : World::Get().All<ModulePage>())
        if (page->_key == key) return page;
    return nullptr;
}

void ModulePage::OnCreate() {
    Object().position.y = HEIGHTS[_state];
    KivBaseEventAggregator::GetEvent<OnModuleScreenGrantedEvent>().Subscribe(this, &ModulePage::Granted);
}

void ModulePage::GetReady() { After(_patience, this, &ModulePage::TellReady); }
void ModulePage::TellReady() { KivBaseEventAggregator::GetEvent<OnModuleInitializedEvent>().Publish(_key); }

void ModulePage::Call() {
    if (_state == SHOWN) Leave();
    else KivBaseEventAggregator::GetEvent<OnModuleScreenRequestEvent>().Publish(_key);
}

void ModulePage::Granted(const std::string& key) { if (key == _key) Go(SHOWN); }

bool ModulePage::Move(State from, State to) {
    if (_state != from) return false;
    Go(to);
    return true;
}

void ModulePage::Go(State state) {
    _state = state;
    // Ends a slide that is still under way, or two would pull the page to different heights.
    KivTweenTransform::StopAll(Object());
    const KivTweenEaseType ease = state == SHOWN ? KivTweenEaseType::BackOut : KivTweenEaseType::CubicInOut;
    KivTweenTransform::KivMoveLocal(Object(), Vec2(Object().position.x, HEIGHTS[state]), SECONDS, ease);
    KivBaseEventAggregator::GetEvent<OnModuleOnScreenEvent>().Publish(_key, state == SHOWN);
}
