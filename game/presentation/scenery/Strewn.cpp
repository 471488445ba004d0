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
    const float room = halfHeight - camera->size - _margin - std::max(_edge, _apart / 3);
    const int count = room < 0 ? 0 : 1 + int(room / _apart);
    const float share = (room - _apart * float(count - 1)) / float(count + 1);          // what is left lies around them
    while (int(_rows.size()) < count) _rows.push_back(MakeRow(camera->width));
    for (int i = 0; i < int(_rows.size()); ++i) {
        const float y = camera->size + _margin + share + (_apart + share) * float(i);
        _rows[std::size_t(i)]->SetActive(i < count);
        _rows[std::size_t(i)]->position.y = _isAbove ? y : -y;
    }
}

Ref<SceneObject> Strewn::MakeRow(float halfWidth) {
    SceneObject& row = World::Get().MakeObject(Object(), "Row");
    const int count = int(2 * halfWidth / _apart);
    for (int i = 0; i < count; ++i) {
        const auto thing = _things[std::size_t(_next++) % _things.size()]->Instantiate(&row);
        const float column = float(i) + (_rows.size() % 2 ? 0.6f : 0.4f);
        const auto stray = [&] { return ASTRAY * _apart * std::sin(float(++_strays) * 2.4f); };      // the same each time: films go on where others end
        thing->position += Vec3(SPREAD * halfWidth * (2 * column / float(count) - 1) + stray(), stray(), 0);
    }
    return row;
}

}
