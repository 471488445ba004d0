/*
 * Turns the engine's fingers into KivTouch records and tells the touch events about them. OnUpdate
 * passes each finger to Follow, which begins, updates or ends its record; HandleFakeTouch sends
 * touches kept by others through the same steps. Records come from a pool of fixed size, stay in
 * the touch list while they live, and go back once their end has been told. While an owner blocks
 * input, OnUpdate follows no finger.
 */
#include "KivInput.h"
#include "engine/data/Describe.h"

COMPONENT(KivInput, -200);                                  // before all that reacts to touches

/// The mouse trembles: less than this in a frame is no movement.
static constexpr float MOUSE_REST = 1;

KivTouch& KivTouch::Init(int finger, TouchPhase phase, Vec2 position, Vec2 delta, float time, bool overUI, bool fake) {
    fingerId = finger;
    touchPhase = phase;
    // Follow later moves only touchPosition, so startPosition keeps the place of landing, from
    // which gestures measure.
    touchPosition = startPosition = position;
    deltaPosition = delta;
    deltaTime = time;
    isOverUI = overUI;
    isFake = fake;
    return *this;
}

void KivTouch::Reset() {
    Init(NO_FINGER, TouchPhase::Canceled, Vec2(0), Vec2(0), 0, false, false);
    raycastReceiver = nullptr;
}

std::string KivTouch::ToString() const {
    const auto write = [](Vec2 v) { return "(" + std::to_string(std::lround(v.x)) + ", " + std::to_string(std::lround(v.y)) + ")"; };
    return "finger id : " + std::to_string(fingerId) + "\ntouchPhase : " + ToText(touchPhase) + "\ntouchPosition : " + write(touchPosition) +
           "\ndeltaPosition : " + write(deltaPosition) + "\ndeltaTime : " + std::to_string(deltaTime) + "\nisOverUI : " + (isOverUI ? "True" : "False") +
           "\nisFake : " + (isFake ? "True" : "False");
}

Ref<KivInput> KivInput::Instance() {
    static Ref<KivInput> INSTANCE;
    World& world = World::Get();
    // Made anew if the old one is gone, but not while quitting: then the result may be null, and
    // callers have to check.
    if (!INSTANCE && !world.isQuitting) {
        INSTANCE = world.MakeObject(world.Root(), "KivInput").Add<KivInput>();
        // The pool holds plain pointers into _records, which stay valid because the array is part
        // of the component.
        for (KivTouch& record : INSTANCE->_records) INSTANCE->_touchPool.push_back(&record);
    }
    return INSTANCE;
}

Ref<KivTouch> KivInput::GetTouch(int fingerId) {
    const auto& all = Touches();
    const auto found = std::ranges::find(all, fingerId, [](const auto& touch) { return touch->fingerId; });
    return found == all.end() ? nullptr : *found;
}

/// One that fails holds up neither the others nor the touch.
static void Tell(const AnyHandler& handler, KivTouch& touch) {
    World::Guard([&] { KivInput::KivInputHandler::Run(handler, touch); }, dynamic_cast<const Component*>(handler.Target().Get()));
}

/// A handler may end the touch: those after it have heard of that, and hear no more.
static void Tell(const Event<KivTouch&>& event, KivTouch& touch) {
    // Walks a copy, because a handler may add or remove handlers while the event is being told.
    for (const AnyHandler& handler : std::vector(event.All()))
        if (touch.IsLive()) Tell(handler, touch);
}

void KivInput::OnUpdate() {
    if (!IsEnableInput()) return;
    const std::vector<Touch> fingers(The<Fingers>().Touches().begin(), The<Fingers>().Touches().end());
    for (const Touch& finger : fingers) Follow(finger);
    if (!IsEnableInput()) EndTouches();                          // a handler switched it off, and then another finger landed
}

void KivInput::Follow(const Touch& finger) {
    const bool isOverUI = The<Fingers>().IsOverCanvas(finger.finger);
    const float passed = float(World::Get().time.delta);
    if (finger.phase == TouchPhase::Began) {
        // Touches made by others fill the list without using the pool, hence two checks. A finger
        // turned away here stays unknown: its later phases find no record and are ignored.
        if (_touchList.size() >= MaximumTouchesCount || _touchPool.empty()) return;
        KivTouch& touch = *_touchPool.back();
        _touchPool.pop_back();
        Begin(touch.Init(finger.finger, finger.phase, finger.position, Vec2(0), passed, isOverUI, false));
        return;
    }
    const Ref<KivTouch> touch = GetTouch(finger.finger);
    if (!touch) return;
    touch->touchPhase = finger.phase;
    // Needs the old touchPosition, so it comes before that is overwritten.
    touch->deltaPosition = finger.position - touch->touchPosition;
    // A mouse step of (0.6, 0.6) is about 0.85 long and counts as resting, though its position is
    // still taken over.
    if (finger.finger == MouseFingerId && finger.phase == TouchPhase::Moved && length(touch->deltaPosition) <= MOUSE_REST) touch->touchPhase = TouchPhase::Stationary;
    touch->touchPosition = finger.position;
    touch->deltaTime = passed;
    touch->isOverUI = isOverUI;
    if (finger.phase == TouchPhase::Ended || finger.phase == TouchPhase::Canceled) End(*touch);
    else Tell(OnTouching, *touch);
}

void KivInput::HandleFakeTouch(KivTouch& touch) {
    switch (touch.touchPhase) {
        case TouchPhase::Began: if (_touchList.size() < MaximumTouchesCount) Begin(touch); break;
        case TouchPhase::Moved:
        case TouchPhase::Stationary: Tell(OnTouching, touch); break;
        case TouchPhase::Ended:
        case TouchPhase::Canceled: End(touch); break;
    }
}

void KivInput::Begin(KivTouch& touch) {
    // Live and listed before anybody hears of it: Tell skips touches that are not live, and a
    // handler may already look for this one or end it.
    touch._isLive = true;
    _touchList.push_back(touch);
    Tell(OnTouchDown, touch);
}

void KivInput::End(KivTouch& touch) {
    // Cleared first, so that a Tell still running for this touch stops, and EndTouches called by a
    // handler does not end it twice. The loop below leaves out the live check, so the touch-up
    // handlers all hear of it.
    touch._isLive = false;
    for (const AnyHandler& handler : std::vector(OnTouchUp.All())) Tell(handler, touch);
    std::erase(_touchList, Ref(touch));
    // Touch-up handlers still read the finger and the phase, so this waits for them. The record
    // goes back to the pool last, and no new finger can take it meanwhile.
    touch.Reset();
    if (&touch >= _records.begin() && &touch < _records.end()) _touchPool.push_back(&touch);       // not those of others
}

bool KivInput::IsEnableInput() {
    // Asking also tidies up: a component found asleep or ending loses its block for good and has
    // to call DisableInput again. Owners that are no components keep theirs until they are gone or
    // call EnableInput.
    std::erase_if(_blockers, [](const Ref<Tracked>& owner) {
        const auto component = dynamic_cast<const Component*>(owner.Get());
        return !owner || (component && (!component->IsAwake() || component->IsEnding()));
    });
    return _blockers.empty();
}

void KivInput::DisableInput(const Ref<Tracked>& owner) {
    // The block is entered before the ends are told, so touch-up handlers already find it in
    // place.
    if (std::ranges::find(_blockers, owner) == _blockers.end()) _blockers.push_back(owner);
    EndTouches();
}

void KivInput::EndTouches() {
    // The front is read afresh each time, since handlers may change the list.
    while (!_touchList.empty()) {
        const Ref<KivTouch> touch = _touchList.front();
        if (touch && touch->IsLive()) End(*touch);
        else _touchList.erase(_touchList.begin());          // its end is being told right now
    }
}
