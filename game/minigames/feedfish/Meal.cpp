/*
 * Lays a portion in the net for its fish and has it gobbled up when the fish arrives. OnStart
 * instantiates the portion and subscribes to the events that lead to Touched and Eat.
 */
#include "Meal.h"
#include "SlotToMatchLoader.h"
#include "Swimmer.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"
#include "game/playables/blocks/BcDraggable.h"

namespace KivoWorld::Playables::CategoryGames::FeedFish {

COMPONENT(Meal);

static constexpr Vec2 PLACES[] = {{-0.28f, -0.1f}, {0.28f, 0.02f}, {0, 0.4f}};          // in the net
static constexpr float GULP = 0.25f;                // seconds

void Meal::OnStart() {
    SceneObject& net = Get<DraggableToMatchLoader>()->SlotToMatch()->Object();
    // Counted before this portion is added, so the first gets place 0 and the second place 1; a
    // fourth shares place 0 again. Portions are recognised by the template's name.
    const auto others = std::ranges::count(net.Children(), _food->name, [](const auto& child) { return child->name; });
    _served = _food->Instantiate(&net);
    _served->position = Vec3(PLACES[std::size_t(others) % std::size(PLACES)], 0);
    if (const auto touch = _served->Get<KivRaycastReceiver>()) touch->OnTouch.Add(this, &Meal::Touched);
    Get<BcDraggable>()->OnItemReachedDestinationSlotEvent.Add(this, &Meal::Eat);
}

/// Whose is it?
void Meal::Touched(KivRaycastHit) {
    if (const auto fish = Object().GetBelow<Swimmer>()) fish->LookAtFood();
}

/// What lies nearest: the fish would cover what still waits for another.
void Meal::Eat(BcDraggable&) {
    const Vec3 mouth = Object().WorldPosition();
    // Each swap brings this portion nearer, and the next comparison uses its new place, so it ends
    // up in the nearest one. Local positions can be swapped because all portions have the same
    // parent.
    for (const auto& other : _served->Parent()->Children())
        if (other->name == _food->name && distance(other->WorldPosition(), mouth) < distance(_served->WorldPosition(), mouth))
            std::swap(other->position, _served->position);
    MoveTo(*_served, mouth, GULP);
    To<Vec3>(*_served, _served->scale, Vec3(0), GULP).Ease(Ease::InQuad);
}

}
