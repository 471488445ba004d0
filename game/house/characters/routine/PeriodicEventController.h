#pragma once
#include "game/core/helpers/Attributes.h"
#include "game/core/helpers/Chance.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/characters/dialogue/Condition.h"
#include "game/house/world/items/DraggableBase.h"

namespace KivoWorld::Data { struct IEntry; }

namespace KivoWorld::House {

/// A list of the event database, and how often its turn comes beside the others.
struct WeightedCategories {
    PeriodicEventAttribute() int CategoryId = 0;
    int Weight = 0;
    Ref<Dialogue::Condition> Condition;             ///< while it says no, the list is left out
    BOOST_DESCRIBE_CLASS(WeightedCategories, (), (CategoryId, Weight, Condition), (), ())
};

/// Makes something happen now and then while the child does nothing in particular and the main character neither. Nobody has to wait for it
/// to end: whoever is asked to talk or play decides that himself.
class PeriodicEventController : public Component {
public:
    std::vector<House::WeightedCategories> WeightedCategories;

    void TriggerEnterHouse() { TriggerFrom(_onEnterHouse); }
    void TriggerIdle();

private:
    void OnStart() override;
    void StartController();
    Routine Idle();
    /// Of those whose turn may come now.
    std::map<int, int> CacheWeightedCategories() const;
    void TriggerFrom(int category) const;
    void PauseTimer(const std::vector<Ref<DraggableBase>>&) { _idleCoroutine.Stop(); }
    void ResetTimer();
    void OnGoToPlayable(std::shared_ptr<Data::IEntry>) { _idleCoroutine.Stop(); }

    Ref<ActorDecision> _kivoActor;
    PeriodicEventAttribute() int _onEnterHouse = 0;
    float _onEnterHouseDelay = 1;
    Core::Helpers::MinMaxRange _idleCheckTime{10, 20};

    float _currentTimer = 0;
    Routine _idleCoroutine;

    BOOST_DESCRIBE_CLASS(PeriodicEventController, (Component), (WeightedCategories, TriggerEnterHouse, TriggerIdle), (), (_kivoActor, _onEnterHouse, _onEnterHouseDelay, _idleCheckTime))
};

}
