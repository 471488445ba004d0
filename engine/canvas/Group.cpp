/*
 * Passes fading and touchability down through the view, while locks are looked up by climbing from
 * the object.
 */
#include "Group.h"
#include "engine/data/Describe.h"
#include "engine/draw/View.h"

COMPONENT(Group);

bool Group::Allows(const SceneObject& object) {
    for (auto group = object.GetAbove<Group>(); group; group = group->Object().Parent() ? group->Object().Parent()->GetAbove<Group>() : nullptr)
        if (group->IsEnabled() && !group->interactable) return false;
    return true;
}

void Group::OnShade(View& view) {
    if (asOne && alpha < 1) view.Fade(alpha);
    else view.alpha *= alpha;
    // Only ever narrows: a touchable group can't undo a parent that isn't.
    view.isTouchable &= touchable;
}
