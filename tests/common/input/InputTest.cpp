// Touches become events, each with one beginning and one end, whatever happens in between.
#include "Playmat.h"

class TouchInput : public Playmat {
protected:
    // A note is the event's letter, the finger and the letter of the phase: d0B is finger 0 going
    // down with phase Began.
    struct Ears : Diary {
        void Down(KivTouch& touch) { Hear('d', touch); }
        void Touching(KivTouch& touch) { Hear('t', touch); }
        void Up(KivTouch& touch) { Hear('u', touch); }
        void Hear(char what, const KivTouch& touch) {
            // Indexed by the number of the phase, so the letters must stand in the order of
            // TouchPhase.
            static const char PHASES[] = "BMSEC";
            Note(what + std::to_string(touch.fingerId) + PHASES[int(touch.touchPhase)]);
        }
    };
    TouchInput() {
        input->OnTouchDown.Add(&ears, &Ears::Down);
        input->OnTouching.Add(&ears, &Ears::Touching);
        input->OnTouchUp.Add(&ears, &Ears::Up);
    }
    Ref<KivInput> input = KivInput::Instance();
    // Listens to the touches and is also the owner in whose name the first test blocks input.
    Ears ears;
    KivTouch fake;
};

TEST_F(TouchInput, EachTouchBeginsAndEndsOnce) {
    const std::function<void()> disable = [&] { input->DisableInput(ears); };
    struct Case { const char* name; std::function<void()> play; std::string expected; };
    // A touch that ends because input goes off or the app is paused comes up with the phase it
    // last had, so u0S or u0B and not u0E. Fingers that were down at that moment stay unheard
    // until they are lifted, even if input is on again at once. Every d gets its u, also when a
    // handler throws or turns input off in the middle of a frame: two fingers that land together
    // are then still told as d0B u0B d1B u1B.
    for (const Case& c : std::vector<Case>{
        {"a touch", [&] { Down({0, 0}); Move({1, 0}); Frame(); Up({1, 0}); Frame(); }, "d0B t0M t0S u0E"},
        {"a tap between two frames", [&] { The<Fingers>().Down(0, Vec2(0)); The<Fingers>().Up(0, Vec2(0)); Frame(3); }, "d0B u0E"},
        {"taken away by the system", [&] { Down({0, 0}); The<Fingers>().Cancel(0); Frame(); }, "d0B u0C"},
        {"the mouse trembles", [&] { Down({0, 0}, -1); Move({0.01f, 0}, -1); Move({0.03f, 0}, -1); Up({0, 0}, -1); }, "d-1B t-1S t-1M u-1E"},
        {"input off with two fingers, on while they stay", [&] { Down({0, 0}); Down({1, 0}, 1); disable(); input->EnableInput(ears); Move({1, 0}); Up({1, 0}); Up({1, 0}, 1); Down({0, 0}); Up({0, 0}); },
            "d0B t0S d1B u0S u1B d0B u0E"},
        {"nothing while off, but fakes", [&] { disable(); Down({0, 0}); input->HandleFakeTouch(fake.Init(-2, TouchPhase::Began, {}, {}, 0, false, true));
            // The same touch goes in again as Ended. The block holds back finger 0 but not what is
            // given to HandleFakeTouch, which leaves d-2B u-2E.
            fake.touchPhase = TouchPhase::Ended; input->HandleFakeTouch(fake); Up({0, 0}); }, "d-2B u-2E"},
        {"the app is paused and comes back", [&] { Down({0, 0}); world.Pause(true); world.Pause(false); Move({1, 0}); Up({0, 0}); }, "d0B u0B"},
        {"off by a handler while another finger lands", [&] { ears.on["d0B"] = disable; The<Fingers>().Down(0, Vec2(0)); Down({1, 0}, 1); Frame(); }, "d0B u0B d1B u1B"},
        {"handlers that fail", [&] { ears.on["d0B"] = ears.on["u0E"] = [] { throw std::runtime_error("clumsy"); }; The<Fingers>().Down(0, Vec2(0)); Down({0, 0}, 1); Up({0, 0}); Up({0, 0}, 1); },
            "d0B d1B u0E t1S u1E"},
        {"off by the handler of an end", [&] { ears.on["u0E"] = disable; Down({0, 0}); Down({0, 0}, 1); Up({0, 0}); }, "d0B t0S d1B u0E u1B"},
        {"off by the handler of that", [&] { ears.on["u0B"] = disable; Down({0, 0}); disable(); }, "d0B u0B"}}) {
        c.play();
        EXPECT_EQ(c.expected, ears.Take()) << c.name;
        // Counts the touches that input follows, not the fingers on the screen: some cases end
        // with fingers still down while input is off.
        EXPECT_EQ(0, KivInput::TouchCount()) << c.name;
        // The order matters: fingers that a case left down are cancelled, and two frames pass
        // while its block still stands, so nothing of them gets into the next case's diary. Only
        // then is input let on again, which changes nothing for a case that never blocked it.
        The<Fingers>().Cancel();
        Frame(2);
        input->EnableInput(ears);
    }
    for (int finger = 0; finger < 17; ++finger) The<Fingers>().Down(finger, Vec2(0));
    Frame();
    EXPECT_EQ(16, KivInput::TouchCount());
    ears.Take();
    // Finger 0 makes room for another touch, and a frame passes with finger 16 still down. That
    // one must not slip into the free place, so neither its stay nor its lifting may be noted.
    Up({0, 0}, 0);
    Up({0, 0}, 16);
    EXPECT_EQ(std::string::npos, ears.Take().find("16")) << "the 17th is ignored to its end";
}

TEST_F(TouchInput, IsOffWhileAnyOwnerBlocksIt) {
    struct Case { const char* name; std::function<void(SceneObject& first, SceneObject& second)> play; bool isOn; };
    // The owner is the camera component and not its object, so the rows can end either of the two.
    const auto owner = [](SceneObject& object) { return Ref<Tracked>(*object.Get<Camera>()); };
    // Every row begins with a block by first. Blocks are kept per owner and not counted: two by
    // first need one release, while a release by second leaves the one by first standing. An owner
    // that is destroyed, disabled or asleep loses its block, and waking up does not bring it back.
    for (const Case& c : std::vector<Case>{
        {"blocked twice, let go once", [&](auto& first, auto&) { input->DisableInput(owner(first)); input->EnableInput(owner(first)); }, true},
        {"another one lets go", [&](auto&, auto& second) { input->EnableInput(owner(second)); }, false},
        {"one of two lets go", [&](auto& first, auto& second) { input->DisableInput(owner(second)); input->EnableInput(owner(first)); }, false},
        {"destroyed", [&](auto& first, auto&) { first.Destroy(); }, true},
        {"its component destroyed", [&](auto& first, auto&) { first.template Get<Camera>()->Destroy(); }, true},
        {"disabled", [&](auto& first, auto&) { first.template Get<Camera>()->SetEnabled(false); }, true},
        {"asleep for a while", [&](auto& first, auto&) { first.SetActive(false); Frame(); first.SetActive(true); }, true},
        {"blocked by one that sleeps", [&](auto& first, auto& second) { first.Destroy(); second.SetActive(false); input->DisableInput(owner(second)); }, true}}) {
        SceneObject &first = Put("First"), &second = Put("Second");
        const Ref<SceneObject> owners[] = {first, second};
        first.Add<Camera>();
        second.Add<Camera>();
        input->DisableInput(owner(first));
        EXPECT_FALSE(input->IsEnableInput());
        c.play(first, second);
        // Asked before another frame runs, so the answer has to be right at once.
        EXPECT_EQ(c.isOn, input->IsEnableInput()) << c.name;
        Frame();
        Down({0, 0});
        Up({0, 0});
        EXPECT_EQ(ears.Take(), c.isOn ? "d0B u0E" : "") << c.name;
        for (const auto& object : owners)
            if (object) object->Destroy();
        Frame();
    }
}

// ---

class Receivers : public Playmat {
protected:
    struct Ears : Diary {
        std::string name;
        void Touch(KivRaycastHit) { Note(name + ".touch"); }
        void Touching(KivRaycastHit) { Note(name + ".touching"); }
        void Release(KivRaycastHit) { Note(name + ".release"); }
        void Tap(KivRaycastHit) { Note(name + ".tap"); }
    };
    /// All write into the first one's diary.
    KivRaycastReceiver& Hear(SceneObject& object, bool isMesh = false) {
        if (isMesh) object.Add<MeshCollider>();
        else object.Add<BoxCollider>();
        const auto receiver = object.Add<KivRaycastReceiver>();
        // Held by pointer because the receiver's events keep the address of each Ears, which must
        // not change when the vector grows.
        ears.push_back(std::make_unique<Ears>());
        Ears* ear = ears.back().get();
        ear->name = object.name;
        receiver->OnTouch.Add(ear, &Ears::Touch);
        receiver->OnTouching.Add(ear, &Ears::Touching);
        receiver->OnRelease.Add(ear, &Ears::Release);
        receiver->OnTouchAndRelease.Add(ear, &Ears::Tap);
        return *receiver;
    }
    // Joins the diaries in the order of the Hear calls, not in the order of time: if A was made
    // first, its notes come before those of B even when B was touched earlier.
    std::string Take() {
        std::string all;
        for (const auto& ear : ears)
            if (const std::string one = ear->Take(); !one.empty()) all += (all.empty() ? "" : " ") + one;
        return all;
    }
    std::vector<std::unique_ptr<Ears>> ears;
};

TEST_F(Receivers, HearTheTouchesOnThem) {
    for (const KivRaycastMode mode : {KivRaycastMode::Raycast2D, KivRaycastMode::Raycast3D}) {
        const Ref<KivRaycastCamera> eye = AddCamera(mode);
        const bool isMesh = mode == KivRaycastMode::Raycast3D;
        const Ref<KivRaycastReceiver> a = Hear(Put("A"), isMesh), b = Hear(Put("B", {2, 0}), isMesh);
        Frame();
        Down({0, 0}); Move({0.1f, 0}); Up({0, 0});
        EXPECT_EQ("A.touch A.touching A.release A.tap", Take());
        Down({0, 0}); Up({2, 0});
        EXPECT_EQ("A.touch B.release", Take()) << "lifted elsewhere";
        Down({0, 0}); The<Fingers>().Cancel(0); Frame();
        EXPECT_EQ("A.touch A.touching", Take()) << "taken away: never a release";
        // This is the receiver's own switch. Further down the camera goes off instead, and then B,
        // which still listens, hears nothing either.
        a->Enabled = false;
        Down({0, 0}); Up({0, 0});
        EXPECT_EQ("", Take());
        eye->SetEnabled(false);
        Down({2, 0}); Up({2, 0});
        EXPECT_EQ("", Take());
        // Both modes use the same places, so the first round's objects must be gone before the
        // second begins. The diaries go last, since the receivers hold pointers to them.
        for (SceneObject* gone : {&eye->Object(), &a->Object(), &b->Object()}) gone->Destroy();
        Frame();
        ears.clear();
    }
}

TEST_F(Receivers, TheFrontCameraComesFirst) {
    AddCamera(KivRaycastMode::Raycast2D).mask = {1u << 0};
    // Depth 1 puts this camera in front, but its mask shows it layer 4 only. Far and Farther are
    // left to the camera for layer 0.
    AddCamera(KivRaycastMode::Raycast2D, 1).mask = {1u << 4};
    SceneObject &near = Put("Near"), &bare = Put("Bare", {2, 0}), &far = Put("Far"), &farther = Put("Farther", {2, 0});
    near.layer = bare.layer = {4};
    Hear(near);
    Hear(far);
    Hear(farther);
    bare.Add<BoxCollider>();                                // touches go through what has no receiver
    Frame();
    Down({0, 0}); Up({0, 0});
    EXPECT_EQ("Near.touch Near.release Near.tap", Take());
    Down({2, 0}); Up({2, 0});
    EXPECT_EQ("Farther.touch Farther.release Farther.tap", Take());
}

/// Says what it is told.
class Sorted : public Component, public IKivRaycastReceiverSortingProxy {
public:
    int layer = 0, order = 0;
    int GetLayerValue() override { return layer; }
    int GetSortingOrder() override { return order; }
    BOOST_DESCRIBE_CLASS(Sorted, (Component), (layer, order), (), ())
};
#include "engine/data/Describe.h"
COMPONENT(Sorted);

TEST_F(Receivers, TheFrontMostOneIsTouched) {
    AddCamera(KivRaycastMode::Raycast2DSorted);
    const auto place = [&](const char* name, Vec2 at, int layer, int order) {
        SceneObject& object = Put(name, at);
        Hear(object);
        const auto proxy = object.Add<Sorted>();
        proxy->layer = layer;
        proxy->order = order;
        return Ref(object);
    };
    place("Low", {0, 0}, 1, 9);
    const auto high = place("High", {0.2f, 0}, 2, 5), top = place("Top", {-0.2f, 0}, 2, 7), twin = place("Twin", {0.1f, 0}, 2, 7);
    Frame();
    // Gives the name before the first dot, or an empty text if nobody was touched, because substr
    // then gets npos.
    const auto touched = [&](Vec2 at) { Down(at); Up(at); const std::string all = Take(); return all.substr(0, all.find('.')); };
    // The middle of Top is 0.1 away and that of Twin 0.2.
    EXPECT_EQ("Top", touched({-0.1f, 0})) << "same layer and order: the nearer middle";
    EXPECT_EQ("Twin", touched({0.1f, 0}));
    twin->Destroy();
    top->Destroy();
    // Layer goes before order: High with 2 and 5 beats Low with 1 and 9, although the middle of
    // Low is nearer.
    EXPECT_EQ("High", touched({0, 0}));
    high->SetActive(false);
    EXPECT_EQ("Low", touched({0, 0}));
}

/// Hears of a touch before the receivers do.
struct Guard : Tracked {
    std::string log;
    void Down(KivTouch& touch) { log += KivRaycaster::ProcessTouchDown(touch) ? "taken " : "free "; }
};

TEST_F(Receivers, AreToldOnceWhenSomebodyAsksBefore) {
    Guard guard;
    // Guard hands the touch to the raycaster itself, ahead of the regular round. For the finger on
    // A the receiver must still hear one A.touch and not two.
    KivInput::Instance()->OnTouchDown.Add(&guard, &Guard::Down);
    Down({0, 0}); Up({0, 0});
    EXPECT_EQ("free ", std::exchange(guard.log, {})) << "no camera yet";
    AddCamera(KivRaycastMode::Raycast2D);
    Hear(Put("A"));
    Frame();
    Down({0, 0}); Up({0, 0});
    Down({3, 0}); Up({3, 0});
    EXPECT_EQ("taken free ", guard.log);
    EXPECT_EQ("A.touch A.release A.tap", Take());
}
