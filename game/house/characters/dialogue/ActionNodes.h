#pragma once
#include "DialogueGraph.h"
#include "common/tools/Pickers.h"
#include "game/core/helpers/Attributes.h"
#include "game/shell/data/ContentTypes.h"

// Nodes that make something happen in the house, and end the way.
namespace KivoWorld::House::Dialogue {

/// Leaves for a game.
class EntryPlayables : public DialogueBaseNode {
    void Trigger() override;

    Data::MinigameType _minigameType{};

    BOOST_DESCRIBE_CLASS(EntryPlayables, (DialogueBaseNode), (), (), (_minigameType))
};

class TriggerBark : public DialogueBaseNode {
    void Trigger() override;

    BarkAttribute() int BarkId = 0;

    BOOST_DESCRIBE_CLASS(TriggerBark, (DialogueBaseNode), (), (), (BarkId))
};

/// One of its events: each comes once before any comes again.
class TriggerEvent : public DialogueBaseNode {
    void Trigger() override;

    /// A list of the event database, and the place in it.
    struct EventSelection {
        PeriodicEventAttribute() int CategoryId = 0;
        int EventId = 0;
        BOOST_DESCRIBE_CLASS(EventSelection, (), (CategoryId, EventId), (), ())
    };
    std::vector<EventSelection> Events;
    std::vector<EventSelection> _cachedEvents;      // left of this round

    BOOST_DESCRIBE_CLASS(TriggerEvent, (DialogueBaseNode), (), (), (Events))
};

/// Plays what an object of the house can play.
class SceneAnimation : public DialogueBaseNode {
    void Trigger() override;

    int PropsId = 0;

    BOOST_DESCRIBE_CLASS(SceneAnimation, (DialogueBaseNode), (), (), (PropsId))
};

/// One of its things falls out of the bubble that the child has tapped.
class SpawnObject : public DialogueBaseNode {
    void Trigger() override;

    std::vector<Ref<SceneObject>> ObjectToSpawn;    // templates

    BOOST_DESCRIBE_CLASS(SpawnObject, (DialogueBaseNode), (), (), (ObjectToSpawn))
};

/// Makes an object known to dialogues, by its entry in the props database.
class SceneProp : public Component {
public:
    const std::vector<std::uint8_t>& Guid() const { return _guid; }

private:
    std::vector<std::uint8_t> _guid;

    BOOST_DESCRIBE_CLASS(SceneProp, (Component), (), (), (_guid))
};

}
