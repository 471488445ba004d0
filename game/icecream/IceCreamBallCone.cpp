#include "IceCreamBallCone.h"
#include "engine/data/Describe.h"
#include "engine/draw/SortingGroup.h"

namespace KivoWorld::IceCream {

using House::DraggableBase, House::Interaction::ActionArea;
COMPONENT(IceCreamBallCone);

static constexpr float GROW_TIME = 0.25f, SQUASH = 0.12f, SQUASH_TIME = 0.4f;

bool IceCreamBallCone::CanItemTriggerArea(DraggableBase& item, bool) {
    return item.Get<IceCreamBall>() && (item.Object().Parent() == Ref(Object()) || Balls().size() < _ballNodes.size());
}

Vec2 IceCreamBallCone::GetItemTargetPosition(Vec2, std::optional<Vec2>) { return _ballNodes[std::min(Balls().size(), _ballNodes.size()) - 1]->WorldPosition(); }

void IceCreamBallCone::OnActionTriggered(DraggableBase& item) {
    ActionArea::OnActionTriggered(item);
    item.EnableDraggable(false);
    To<Vec3>(item.Object(), item.Object().scale, Vec3(1), GROW_TIME);
}

void IceCreamBallCone::OnItemPositioned(DraggableBase& item) {
    ActionArea::OnItemPositioned(item);
    const auto balls = Balls();
    item.Get<SortingGroup>()->order = int(balls.size());        // each over the one below
    item.Get<IceCreamBall>()->KeepPlace();
    Punch(item.Object(), item.Object().scale, {SQUASH, -SQUASH, 0}, SQUASH_TIME, 3);
    OnBallCountChanged(int(balls.size()));
}

}
