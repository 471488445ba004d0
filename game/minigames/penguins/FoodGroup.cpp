/*
 * Brings a penguin its food batch by batch. SetupGroup loads the first batch and, when there is a
 * controller, holds its flight until the level starts. LoadNextBatch makes each food above or
 * below its marker, flies it there and hands the batch to the penguin, who ignores food until the
 * whole flight is done. It needs a batch that is left, which HasNextBatch tells.
 */
#include "FoodGroup.h"
#include "CookieAnimation.h"
#include "Food.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/physics/Collider.h"
#include "game/playables/loop/MinigameController.h"

namespace KivoWorld::Playables::CategoryGames::PuffyPinguin {

COMPONENT(FoodGroup);

static constexpr float OUTSIDE = 10, FOOD_Z = 0.1f;

void FoodGroup::SetupGroup(Food& itemPrefab, Pinguin& penguin, const VectorImage& letter, Color color) {
    _itemPrefab = itemPrefab;
    _asset = letter;
    _color = color;
    penguin.AssignGroup(*this);
    LoadNextBatch(penguin);
    if (const auto game = MinigameController::Instance()) {
        // LoadNextBatch has just begun the flight; without a controller it simply runs on.
        _foodSequence.Pause();
        game->OnStartLevelAction.Add(this, &FoodGroup::BringFood);
    }
    penguin.Object().scale = Vec3(Pinguin::PinguinScale, Pinguin::PinguinScale, 1);
    penguin.Object().SetWorldPosition(_pinguinOrigin->WorldPosition());
}

void FoodGroup::LoadNextBatch(Pinguin& penguin) {
    _foodSequence.Kill();
    penguin.SetIgnoreFood(true);
    Sequence flight(*this);
    std::vector<Ref<Food>> batch;
    for (const auto& marker : _pointBatches[std::size_t(_currentBatch)].BatchList) {
        SceneObject& object = *_itemPrefab->Object().Instantiate(&Object());
        const auto food = object.Get<Food>();
        food->ApplyLetter(_asset, _color);
        if (const auto animation = marker->Get<CookieAnimation>()) {
            food->AssignAnimation(animation);
            animation->Food = food;
        }
        batch.push_back(food);
        // The tween moves the local position, so the marker's place is brought into this group's
        // space, with the food's own depth.
        const Vec3 place = marker->WorldPosition(), home = Object().FromWorld() * Vec3(place.x, place.y, FOOD_Z);
        object.SetWorldPosition(GenerateOriginPosition(place));
        food->Get<Collider>()->SetEnabled(false);               // who is flown through has touched nothing
        // All pieces set off after 0.2 seconds and land at 0.5; one with an animation then waits
        // another 0.3 before it moves.
        flight.Insert(IntroInDelay, To(object, object.position, home, ItemPopupTime).OnDone([food] {
            food->Get<Collider>()->SetEnabled(true);
            food->PlayAppear(ItemPopupTime);
        }));
    }
    _foodSequence = flight.OnDone([penguin = Ref(penguin)] {
        if (!penguin) return;
        penguin->SetIgnoreFood(false);
        penguin->ResetHint();                               // now it is known where all of it lies
    });
    // Counted on before the penguin gets the batch, so that HasNextBatch then speaks of the one
    // after it.
    ++_currentBatch;
    penguin.LoadBatch(std::move(batch));
}

Vec3 FoodGroup::GenerateOriginPosition(const Vec3& destination) {
    const Camera& camera = *Camera::Main();
    // Food for the upper half comes from above: a marker at y 2 there has its food start at y 12.
    // The exact middle counts as below.
    const bool isAbove = camera.ToScreen(destination).y > camera.Frame().Middle().y;
    return destination + Vec3(0, isAbove ? OUTSIDE : -OUTSIDE, 0);
}

std::vector<Vec3> FoodGroup::BuildObstacleList() const {
    std::vector<Vec3> places;
    for (const auto& marker : _obstaclePosition) places.push_back(marker->WorldPosition());
    return places;
}

}
