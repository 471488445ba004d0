#include "Transposed.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "engine/motion/Tween.h"

namespace KivoWorld::Playables::CategoryGames::PuffyPinguin {

COMPONENT(Transposed, -998);                        // before the drag of who is in the hand

void Transposed::OnUpdate() {
    const bool isHigh = The<Stage>().IsHigh();
    if (isHigh == _isHigh) return;
    _isHigh = isHigh;
    CompleteTweens(Object());                       // who is on the way arrives first, else it would go where it can't be seen any more
    for (const auto& child : Object().Children()) CompleteTweens(*child);
    for (const auto& child : Object().Children()) {
        const Vec3 place = child->position;
        child->position = isHigh ? Vec3(place.y * _stretch.x, -place.x * _stretch.y, place.z) : Vec3(-place.y / _stretch.y, place.x / _stretch.x, place.z);
    }
}

}
