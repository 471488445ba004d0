#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Playables {

class ChildUpdater;
class FilterPool;
class PropertyLoader;
class SpriteLibrary;
class SpriteUpdater;

/// Dresses the pieces and slots of a level with one theme, drawn from a pool, and can make goals of them. Since they all get the name of the
/// theme, every piece then fits every slot.
class MatchUpdater : public Component {
public:
    std::vector<Ref<SceneObject>> Objects, Slots;
    std::vector<Ref<SpriteUpdater>> Sprites;
    std::vector<Ref<ChildUpdater>> ChildUpdaters;
    std::vector<Ref<PropertyLoader>> Properties;
    Ref<FilterPool> Filters;
    bool AddGoalOnSlots = false, AddGoalOnObjects = false;

    virtual void ApplyFilters();
    /// Of all that shows pictures on the objects, or on the slots, and below them.
    void ResetObjectSpriteLibrary(Ref<SpriteLibrary> library);
    void ResetSlotSpriteLibrary(Ref<SpriteLibrary> library);
    void ClearListeners();

protected:
    void OnEnable() override;
    void OnDisable() override { ClearListeners(); }

private:
    void AddGoals();

    BOOST_DESCRIBE_CLASS(MatchUpdater, (Component),
                         (Objects, Slots, Sprites, ChildUpdaters, Properties, Filters, AddGoalOnSlots, AddGoalOnObjects, ApplyFilters), (), ())
};

/// A theme of its own for each slot and one object. What is left over takes the themes of slots.
class RandomMultipleMachUpdater : public MatchUpdater {
public:
    void ApplyFilters() override;

    BOOST_DESCRIBE_CLASS(RandomMultipleMachUpdater, (MatchUpdater), (), (), ())
};

}
