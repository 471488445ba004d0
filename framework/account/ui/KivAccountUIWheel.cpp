#include "KivAccountUIWheel.h"
#include "engine/canvas/Fingers.h"
#include "engine/data/Describe.h"

COMPONENT(KivAccountUIWheel);

static constexpr float SLOW = 60;                       // units a second

void KivAccountUIWheel::SetLines(const std::vector<std::string>& lines) {
    std::string text;
    for (const std::string& line : lines) text += (text.empty() ? "" : "\n") + line;
    _lines->Set(text);
    _count = int(lines.size());
    if (_selected >= _count) Select(_count - 1);
}

void KivAccountUIWheel::Select(int line) {
    _selected = std::clamp(line, 0, std::max(0, _count - 1));
    _list->Stop();
    _list->Content()->position.y = float(_selected) * LINE;
}

void KivAccountUIWheel::OnUpdate() {
    const float place = _list->Content()->position.y / LINE;
    const int nearest = std::clamp(int(std::lround(place)), 0, std::max(0, _count - 1));
    if (!_list->IsDragged() && std::abs(_list->Velocity().y) < SLOW && std::abs(place - float(nearest)) > 0.02f) _list->GlideBy({0, (float(nearest) - place) * LINE});
    if (nearest == std::exchange(_selected, nearest)) return;
    OnStopOnElement();
}

void KivAccountUIWheel::OnPointerClick(Touch& touch) {
    Select(_selected - int(std::lround(touch.In(Object()).y / LINE)));
    OnStopOnElement();
}
