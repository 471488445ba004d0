#include "Strewn.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(Strewn);

static constexpr float ASTRAY = 0.15f;                      // how far one lies from its place, as a share of their distance
static constexpr float SPREAD = 0.9f;                       // of the width: nothing is cut at its sides

void Strewn::OnUpdate() {
    const auto camera = _camera ? _camera : Camera::Main();
    if (!camera || _things.empty()) return;
    const Box frame = camera->Frame();
    const float halfHeight = (camera->ToWorld(frame.to, 0) - camera->ToWorld(frame.Middle(), 0)).y;
    for (float y; (y = camera->size + _margin + _apart * float(_rows)) < halfHeight - std::max(_edge, _apart * ASTRAY); ++_rows) AddRow(_isAbove ? y : -y, camera->width);
}

void Strewn::AddRow(float y, float halfWidth) {
    const int count = int(2 * halfWidth / _apart);
    for (int i = 0; i < count; ++i) {
        const auto thing = _things[std::size_t(_next++) % _things.size()]->Instantiate(&Object());
        const float column = float(i) + (_rows % 2 ? 0.6f : 0.4f);
        const auto stray = [&] { return ASTRAY * _apart * std::sin(float(++_strays) * 2.4f); };      // the same each time: films go on where others end
        thing->position += Vec3(SPREAD * halfWidth * (2 * column / float(count) - 1) + stray(), y + stray(), 0);
    }
}

}
