#pragma once
#include "engine/draw/Sprite.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Playables { class BcDraggable; }

namespace KivoWorld::Playables::CategoryGames::FindConnections {

/// A card. Cards that belong together have the same name.
class MatchedObject : public Component {
public:
    void Setup(std::string matchName, const VectorImage& asset);

private:
    Ref<Sprite> _svg;

    BOOST_DESCRIBE_CLASS(MatchedObject, (Component), (), (), (_svg))
};

/// Lets the child hold one of these at a time, and none once the goal is reached.
class MinigameLimitSingleDrag : public Component {
    void OnEnable() override;
    void OnDisable() override;
    void OnItemDragStart(BcDraggable& held);
    void OnItemDragEnd(BcDraggable& item);
    void OnReachedGoal();

    std::vector<Ref<BcDraggable>> _items;

    BOOST_DESCRIBE_CLASS(MinigameLimitSingleDrag, (Component), (), (), (_items))
};

}
