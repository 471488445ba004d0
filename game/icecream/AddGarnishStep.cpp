/*
 * Fills a shelf with garnish bottles and passes what they squirt on to the cone. Each parent has a
 * slot with the same index, and a bottle's events lead back here: picking it up moves it out of
 * the shelf, and its release puts a new one in its slot. The next step button comes through a
 * callback given to the role.
 */
#include "AddGarnishStep.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(AddGarnishStep);

static constexpr Vec2 HINT_OFFSET{0.7f, 1.1f};
static constexpr float AIM = 2;                             // the share of its way to the cone that a piece goes in a second, besides its own speed

void AddGarnishStep::OnStepReady() {
    _garnishConfigRandomList.emplace();
    // The slots must exist before the loop, because CreateGarnishBottle writes to them by index.
    _garnishBottles.resize(_bottleParents.size());
    for (std::size_t i = 0; i < _bottleParents.size(); ++i) CreateGarnishBottleByIndex(i);
    if (const auto ball = InReach(_cone->Balls())) ShowHint(_garnishBottles.front()->Get<Collider>(), ball->Object().WorldPosition() + Vec3(HINT_OFFSET, 0));
    _customRole->PlayChangeStep(Handler<>(this, &AddGarnishStep::ShowNextStepButton));
}

void AddGarnishStep::CreateGarnishBottleByIndex(std::size_t index) {
    if (index < _bottleParents.size()) Grow(CreateGarnishBottle(*_bottleParents[index], index).Object(), 0);
}

/// None that stands there now comes once more.
GarnishBottle& AddGarnishStep::CreateGarnishBottle(SceneObject& parent, std::size_t index) {
    bool isNewReward = false;
    std::vector<const IceCreamGarnishConfig*> standing;
    // A bottle that is being replaced still fills its slot here, so its garnish counts as standing
    // too.
    for (const auto& bottle : _garnishBottles)
        if (bottle) standing.push_back(&bottle->GetGarnishConfig());
    const auto& garnish = _garnishConfigRandomList->Next(standing, isNewReward);
    const auto bottle = garnish.BottlePrefab->Instantiate(&parent)->Get<GarnishBottle>();
    bottle->SetGarnishConfig(garnish, isNewReward);
    bottle->OnCreateGarnish.Add(this, &AddGarnishStep::HandleCreateGarnish);
    bottle->OnStartRelease.Add(this, &AddGarnishStep::HandleOnRelease);
    bottle->OnItemDragStart.Add(this, &AddGarnishStep::HandlePick);
    bottle->OnItemDragEnd.Add(this, &AddGarnishStep::HandlePutDown);
    _garnishBottles[index] = bottle;
    return *bottle;
}

/// One that stands on the shelf squirts as far as the ice cream is, wherever that is.
void AddGarnishStep::HandleCreateGarnish(GarnishBottle& bottle, const Vec3& place, const Vec3& velocity) {
    // The whole way to the cone times 2 is added as speed: from 1.5 units away, 3 units a second.
    // In the hand nothing is added, and the child has to aim.
    const Vec3 aim = bottle.IsBeingDragged() ? Vec3(0) : (_cone->Object().WorldPosition() - place) * AIM;
    _cone->AddGarnish(bottle.GetGarnishConfig(), Glacimo::Configuration()->BallConfig.GarnishBottleDropCount, place, velocity + aim);
}

void AddGarnishStep::HandlePick(House::DraggableBase& bottle) {
    _customRole->SetWatchTarget(bottle.Object());
    // Keeping its world place stops the bottle from jumping when its parent changes.
    bottle.Object().SetParent(*_dropBottleParent, Keep::WorldPlace);
}

void AddGarnishStep::HandleOnRelease(GarnishBottle& bottle) {
    HintAtArrow(*_nextStepButton);
    // A bottle that was replaced before is not found. The index is then the number of slots, say 3
    // of 3, which CreateGarnishBottleByIndex ignores, so one bottle brings no second successor.
    const auto index = std::ranges::find(_garnishBottles, Ref(bottle)) - _garnishBottles.begin();
    CreateGarnishBottleByIndex(std::size_t(index));
}

void AddGarnishStep::OnBeforeStepFinish() {
    _nextStepButton->SetActive(false);
    // The role may still be watching a bottle in the hand when the step ends.
    _customRole->WatchNothing();
    IceCreamConeStep::OnBeforeStepFinish();
}

}
