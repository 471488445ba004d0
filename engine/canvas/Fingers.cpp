#include "Fingers.h"

Fingers::Fingers() {
    World::Get().During(World::INPUT, [this] { Deliver(); });
}

void Fingers::Down(int finger, Vec2 at) { _reports.push_back({TouchPhase::Began, finger, at}); }
void Fingers::Move(int finger, Vec2 at) { _reports.push_back({TouchPhase::Moved, finger, at}); }
void Fingers::Up(int finger, Vec2 at) { _reports.push_back({TouchPhase::Ended, finger, at}); }
void Fingers::Cancel(int finger) { _reports.push_back({TouchPhase::Canceled, finger, {}}); }
void Fingers::Cancel() { for (const Touch& touch : _touches) Cancel(touch.finger); }

void Fingers::Deliver() {
    _touches.remove_if([](const Touch& touch) { return touch.phase >= TouchPhase::Ended; });
    for (Touch& touch : _touches) touch.phase = TouchPhase::Stationary, touch.delta = Vec2(0);
    std::vector<Report> later;                              // a finger that has come down or gone in this frame goes on in the next
    for (const Report& report : std::exchange(_reports, {})) {
        const auto touch = std::ranges::find(_touches, report.finger, &Touch::finger);
        const bool waits = std::ranges::find(later, report.finger, &Report::finger) != later.end();
        if (report.phase == TouchPhase::Began && touch == _touches.end() && !waits) {
            Touch& fresh = _touches.emplace_back();
            fresh.finger = report.finger;
            fresh.start = fresh.position = report.at;
        } else if (waits || (touch != _touches.end() && touch->phase != TouchPhase::Stationary && touch->phase != TouchPhase::Moved)) {
            later.push_back(report);
        } else if (touch != _touches.end()) {
            touch->phase = report.phase;
            if (report.phase == TouchPhase::Canceled) continue;
            touch->delta += report.at - touch->position;
            touch->position = report.at;
        }
    }
    _reports.insert(_reports.begin(), later.begin(), later.end());
}
