#include "Transposed.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Playables::CategoryGames::PuffyPinguin {

COMPONENT(Transposed);

void Transposed::OnUpdate() {
    const bool isHigh = The<Stage>().size.y > The<Stage>().size.x;
    if (isHigh == _isHigh) return;
    _isHigh = isHigh;
    for (const auto& child : Object().Children()) {
        const Vec3 place = child->position;
        child->position = isHigh ? Vec3(place.y * _stretch.x, -place.x * _stretch.y, place.z) : Vec3(-place.y / _stretch.y, place.x / _stretch.x, place.z);
    }
}

}
