/*
 * Turns a scrolled column of text into a choice of one line. Each update reads the scroll height
 * back, finds the nearest line, lets a slow column glide onto it and raises the event if the line
 * is another. Select places the column itself and raises nothing, so a click raises the event on
 * its own.
 */
#include "KivAccountUIWheel.h"
#include "engine/canvas/Fingers.h"
#include "engine/data/Describe.h"

COMPONENT(KivAccountUIWheel);

static constexpr float SLOW = 60;                       // units a second

void KivAccountUIWheel::SetLines(const std::vector<std::string>& lines) {
    const int before = std::exchange(_count, int(lines.size()));
    std::string text;
    for (int round = 0; round < (IsEndless() ? 3 : 1); ++round)
        for (const std::string& line : lines) text += (text.empty() ? "" : "\n") + line;
    _lines->Set(text);
    if (_count != before) Show(_chosen);
}

void KivAccountUIWheel::Select(int line) {
    _chosen = std::max(0, line);
    Show(line);
}

void KivAccountUIWheel::Show(int line) {
    _selected = std::clamp(line, 0, std::max(0, _count - 1));
    _list->Stop();
    _list->Content()->position.y = float(_selected + (IsEndless() ? _count : 0)) * LINE;
}

void KivAccountUIWheel::OnUpdate() {
    float& height = _list->Content()->position.y;
    // Wraps the height into the middle copy. With 12 lines a round is 768 units, so heights 0 and
    // 1536 both become 768 and the text looks the same.
    if (const float round = float(_count) * LINE; IsEndless()) height -= round * std::floor((height + LINE / 2) / round - 1);
    const float place = height / LINE;
    const int nearest = std::clamp(int(std::lround(place)), 0, std::max(0, (IsEndless() ? 2 : 1) * _count - 1));
    if (!_list->IsDragged() && std::abs(_list->Velocity().y) < SLOW && std::abs(place - float(nearest)) > 0.02f) _list->GlideBy({0, (float(nearest) - place) * LINE});
    const int line = IsEndless() ? nearest % _count : nearest;
    if (line == _selected) return;
    _chosen = _selected = line;
    OnStopOnElement();
}

void KivAccountUIWheel::OnPointerClick(Touch& touch) {
    // A touch at y = 64 means one line less. Adding _count keeps line -1 from giving a negative
    // remainder: of 12 lines it becomes 11.
    const int line = _selected - int(std::lround(touch.In(Object()).y / LINE));
    Select(IsEndless() ? (line + _count) % _count : line);
    OnStopOnElement();
}
