// The hard rules of the core as tables: what is done, and the hooks and calls that must follow. '|' begins a frame.
#include "Probe.h"
#include "engine/core/Workers.h"
#include "engine/data/Ahead.h"
#include "engine/data/Check.h"
#include "engine/data/RawFile.h"
#include "engine/data/Value.h"
#include "engine/data/Writer.h"
#include <gmock/gmock.h>

/// A file that scenes and templates can be made of.
struct Sketches {
    // Writes the text under scenes/ and templates/ alike, so FILES["s.json"] = text can be opened
    // as scene s or loaded as template s. It goes into the memory of the current world, so a world
    // must exist.
    struct File { std::string name; void operator=(const std::string& text) { for (const char* folder : {"scenes/", "templates/"}) World::Get().resources.memory[folder + name] = text; } };
    File operator[](const std::string& name) { return {name}; }
};
static Sketches FILES;
static const std::map<std::string, std::string> COMMON = {
    {"scene.json", R"({ "name": "Top", "children": [   // comments are fine
        { "name": "A", "Probe": {}, "children": [ { "name": "Kid", "Probe": {} } ] },
        { "name": "B", "Probe": {} },
        { "name": "Sleeper", "active": false, "Probe": {} } ] })"},
    {"inner.json", R"({ "name": "Inner", "Probe": { "target": "Core", "speaker": "Core", "others": [ "Core", "." ], "poked": [ { "target": "Core", "call": "Say" } ] },
        "children": [ { "name": "Core", "Probe": { "number": 1, "secret": ".." } } ] })"},
    {"outer.json", R"({ "name": "Outer", "Probe": {}, "children": [
        { "template": "inner", "set": { "*/Probe.number": 2 } },
        { "name": "Twin", "template": "inner", "set": { "Core/Probe.target": "../../Leaf", "Core/position": [1, 2, 3] } },
        { "name": "Leaf", "Probe": {} } ] })"},
};

static World* WORLD;
// Actions by hook, such as "A.start". In the rows below updates show up just for objects with an
// entry, so ON["A.update"] = {} asks for the word alone, with nothing more to do.
static auto& ON = Probe::ON;
static Ref<SceneObject> Find(const char* path) { return WORLD->Scene().Find(path); }
static Ref<Probe> At(const char* path) { return Find(path)->Get<Probe>(); }
// The bar comes before the frame, so what follows it happened in that frame or in calls made after
// it. Code that wants no bars calls WORLD->Frame() itself.
static void Frames(int count) { while (count--) { Probe::Note("|"); WORLD->Frame(); } }
static void Note(const std::string& text) { Probe::Note(text); }
// Open merely asks: the old scene lives through the frame and the new one wakes at its end, so the
// new scene's OnStart hooks need a further frame.
static void Load(const char* scene) { WORLD->Open(scene); Frames(1); }

// Takes the name by value, since the routine goes on in later frames, when the string it was
// called with is gone.
static Routine WaitForScene(std::string scene) {
    AWAIT(WORLD->Open(scene));
    // After a failed open the world still has its former scene, so the asked name is written
    // instead of that scene's.
    Note((scene == "none" ? scene : WORLD->Scene().name) + "!");
}

/// Hears what happens to scenes.
struct Ears : Tracked {
    void Opened(const std::string& scene, bool isBeside) { Note("opened:" + scene + (isBeside ? "+" : "")); }
    void Closed(const std::string& scene) { Note("closed:" + scene); }
    void Stumble(const std::string&) { throw std::runtime_error("stumbled"); }
};
static Ears EARS;

// run is a plain function pointer, so a case's lambda can capture nothing. What its hooks must
// share is therefore static inside the case, and static Routine and Delay handles are set to {} at
// the end, so they don't carry over from one world to the next.
struct Case { const char* name; void (*run)(); const char* expected; };
static const Case CASES[] = {
    // Objects. The common scene is loaded, its first frame has not begun.
    {"start comes once, before the first update", [] { ON["A.update"] = {}; Frames(2); }, "| A.start Kid.start B.start A.update | A.update"},
    {"updates go by execution order, then by creation", [] { ON["A.update"] = ON["B.update"] = {}; Find("B")->Add<Early>(); At("A")->SetEnabled(false); Frames(1); At("A")->SetEnabled(true); Frames(1); },
        "first A.disable | starter Kid.start B.start early B.update A.enable | A.start early A.update B.update"},
    {"OnCreate and OnStart go by execution order too, down the whole tree", [] { Find("B")->Add<Early>(); Note("-"); Find("B")->Instantiate(Find("A").Get()); Frames(1); },
        "first - first B.create B.enable | starter starter A.start Kid.start B.start B.start early early"},
    {"a broken hook is reported and holds nobody up", [] { ON["A.start"] = [](Probe& p) { p.target->Destroy(); }; Frames(1); },
        "| A.start (Top/A/Probe: used a null) Kid.start B.start"},
    {"what breaks again and again is reported once, until it has worked for a while; a step of the physics needn't come in each frame", [] {
        // Starts from the present real time, so time doesn't jump, and gives a frame a third of a
        // step, so there are frames without a physics step that must not pass for a success. The
        // hook throws until 0.2, works until 1 and throws again: two reports, one for each stretch
        // of failures.
        WORLD->clock = [now = WORLD->time.real]() mutable { return now += World::STEP / 3; }; WORLD->During(World::PHYSICS, [] { if (WORLD->time.now < 0.2 || WORLD->time.now > 1) throw std::runtime_error("stuck"); });
        Frames(1); for (int i = 0; i < 200; ++i) WORLD->Frame(); }, "| A.start Kid.start B.start (: stuck) (: stuck)"},
    {"a component whose OnCreate broke stays disabled", [] { ON["Sleeper.create"] = [](Probe& p) { p.target->Destroy(); }; ON["Sleeper.update"] = {}; Find("Sleeper")->SetActive(true);
        // Sleeper.update has an entry, yet no such word follows: a component that failed in
        // OnCreate gets neither enable, start nor update.
        Frames(1); Note(At("Sleeper")->IsEnabled() ? "enabled" : "disabled"); }, "Sleeper.create (Top/Sleeper/Probe: used a null) | A.start Kid.start B.start disabled"},
    {"inactive: plain methods work, hooks wait for the first activation", [] {
        // A plain method runs, but Start refuses a routine whose owner is inactive: Running() is
        // false and walk1 is not written.
        At("Sleeper")->Say(); Note(At("Sleeper")->Start(At("Sleeper")->Walk()).Running() ? "runs" : "refused");
        Find("Sleeper")->SetActive(true); Find("Sleeper")->SetActive(false); Find("Sleeper")->SetActive(true); },
        "Sleeper.say refused Sleeper.create Sleeper.enable Sleeper.disable Sleeper.enable"},
    {"disabled on an active object: created, not enabled", [] { WORLD->Scene().Instantiate(&WORLD->Scene(), [](SceneObject& copy) {
        // This function changes the copy before its hooks run. B is disabled in time to get create
        // without enable, while A, though destroyed here, still wakes, as a destroyed object works
        // until the end of the frame.
        copy.name = "Copy"; copy.Find("A")->Destroy(); copy.Find("B")->Get<Probe>()->SetEnabled(false); }); }, "A.create A.enable Kid.create Kid.enable B.create"},
    {"deactivated by its own OnCreate", [] { ON["Sleeper.create"] = [](Probe& p) { p.Object().SetActive(false); }; Find("Sleeper")->SetActive(true); Frames(1); },
        "Sleeper.create | A.start Kid.start B.start"},
    {"a parent's OnCreate wakes, moves and adds", [] {
        // The Probe added here sits on the same object and so runs this action again. By then Leaf
        // has moved away, Find gives null, and the condition keeps it from adding yet another.
        // Leaf wakes at the move, inside Outer.create, and is not woken a second time with the
        // rest of the tree.
        ON["Outer.create"] = [](Probe& p) { if (auto leaf = p.Object().Find("Leaf")) { leaf->SetParent(WORLD->Scene()); p.Object().Add<Probe>(); } };
        WORLD->Template("outer").Instantiate(); },
        "Outer.create Leaf.create Leaf.enable Outer.create Outer.enable Outer.enable Inner.create Inner.enable Core.create Core.enable Twin.create Twin.enable Core.create Core.enable"},
    {"Instantiate inside OnCreate: whole and awake before it returns", [] {
        // The new copy wakes within the call, which is why its four words stand before "made" and
        // before Outer.enable. The next four Inner and Core words belong to the template's own
        // child.
        ON["Outer.create"] = [](Probe& p) { WORLD->Template("inner").Instantiate(&p.Object()); Note("made"); };
        WORLD->Template("outer").Instantiate()->Find("Twin")->Destroy(); },
        "Outer.create Inner.create Inner.enable Core.create Core.enable made Outer.enable Inner.create Inner.enable Core.create Core.enable "
        "Twin.create Twin.enable Core.create Core.enable Leaf.create Leaf.enable"},
    {"destroyed: searches miss it, it works to the end of the frame, then Refs are null", [] {
        static Ref<Probe> kid; static Ref<SceneObject> a; kid = At("A/Kid"); a = Find("A");
        // Destroy hides A from Find at once, yet kid->Say() works and A.update still comes in this
        // frame; disable and destroy wait for its end.
        ON["B.start"] = [](Probe&) { a->Destroy(); Note(Find("A") ? "found" : "missed"); kid->Say(); };
        // While it is being destroyed, Kid can still be reached through its Ref, but neither the
        // routine nor the copy made under it leaves a word: the log goes straight from Kid.destroy
        // to alive.
        ON["A.update"] = {}; ON["Kid.destroy"] = [](Probe& p) { Note(a && kid ? "alive" : "dead"); p.Start(p.Walk()); WORLD->Template("inner").Instantiate(&p.Object()); };
        Frames(1); Note(a || kid ? "alive" : "dead"); },
        "| A.start Kid.start B.start missed Kid.say A.update A.disable Kid.disable A.destroy Kid.destroy alive dead"},
    {"a child moved out of a destroyed parent survives", [] { Find("A")->Destroy(); Find("B")->SetParent(WORLD->Scene());
        WORLD->Scene().Instantiate(); Note("-"); Frames(1); }, "B.create B.enable - | A.start Kid.start B.start B.start A.disable Kid.disable A.destroy Kid.destroy"},
    {"what an ending object hands on when it goes to sleep, or at its very end, lives on", [] {
        // A.disable moves Kid to B before A's children are put to sleep, so Kid has neither
        // disable nor destroy in the log and updates on in the next frame.
        static Ref<SceneObject> kid, b; kid = Find("A/Kid"); b = Find("B"); Frames(1); ON["Kid.update"] = {}; ON["A.disable"] = [](Probe&) { kid->SetParent(*b); }; Find("A")->Destroy(); Frames(2);
        // Here the move comes later, in B.destroy: Kid has already been disabled with B, and going
        // to the living scene enables it again.
        Note(Find("B/Kid")->Get<Probe>() ? "-" : "lost"); ON["B.destroy"] = [](Probe&) { kid->SetParent(WORLD->Scene()); }; b->Destroy(); Frames(2); Note(Find("Kid")->Get<Probe>() ? "-" : "lost"); },
        "| A.start Kid.start B.start | Kid.update A.disable A.destroy | Kid.update - | Kid.update B.disable Kid.disable B.destroy Kid.enable | Kid.update -"},
    {"destroys asked for while others are destroyed", [] { ON["A.destroy"] = [](Probe&) { Find("B")->Destroy(); At("Sleeper")->Destroy(); }; Find("A")->Destroy(); Frames(1); },
        "| A.start Kid.start B.start A.disable Kid.disable A.destroy Kid.destroy B.disable B.destroy"},
    {"another scene opened inside a callback", [] { ON["A.update"] = [](Probe& p) { WORLD->Open("inner"); p.Say(); }; ON["B.update"] = {}; Frames(2); },
        "| A.start Kid.start B.start A.update A.say B.update A.disable Kid.disable B.disable A.destroy Kid.destroy B.destroy "
        "Inner.create Inner.enable Core.create Core.enable | Inner.start Core.start"},

    {"moved with its place in the world, also out of a turned and stretched parent", [] {
        auto a = Find("A"), kid = Find("A/Kid"), b = Find("B");
        // Kid's world place is (1,2) plus its own (1,0), stretched by 2 and turned by 90 degrees
        // to (0,2): hence 1,4,90,2 below.
        a->position = {1, 2, 0}; a->rotation = 90; a->scale = Vec3(2); kid->position = {1, 0, 0}; b->scale = Vec3(0);
        const auto say = [](const SceneObject& o) { Note(Writer::ToText(std::round(o.position.x * 10) / 10) + "," + Writer::ToText(std::round(o.position.y * 10) / 10) + "," +
            Writer::ToText(std::round(o.rotation.z)) + "," + Writer::ToText(std::round(o.scale.x))); };
        // Going back to a with its place kept restores 1,0,0,1. The move to the root asks for no
        // such thing, so the local numbers stay as they are.
        kid->SetParent(WORLD->Scene(), Keep::WorldPlace); say(*kid); kid->SetParent(*a, Keep::WorldPlace); say(*kid); kid->SetParent(WORLD->Root()); say(*kid);
        // b has scale 0, which no division can undo: the local values become 0 instead of infinite
        // or undefined numbers.
        kid->SetParent(*b, Keep::WorldPlace); say(*kid); Note(kid->Top().name); }, "1,4,90,2 1,0,0,1 1,0,0,1 0,0,0,0 Top"},
    {"the place among its siblings leaves out what was destroyed", [] {
        const auto say = [] { std::string all; for (const auto& child : WORLD->Scene().Children()) all += child->name[0] + std::to_string(child->Index()); Note(all); };
        // A drops out of the count at once, before the frame that ends it. Index 0 puts Sleeper
        // first, -1 puts it last, and 99 is cut to the last place: B0C1S2 becomes C0S1B2.
        auto sleeper = Find("Sleeper"), b = Find("B"); Find("A")->Destroy(); say(); sleeper->SetIndex(0); say(); sleeper->SetIndex(-1); say(); WORLD->MakeObject(WORLD->Scene(), "C").SetIndex(1); say(); b->SetIndex(99); say(); },
        "B0S1 S0B1 B0S1 B0C1S2 C0S1B2"},

    {"order of a frame; time scale 0 stops steps and updates' time, not the frame", [] {
        // Must follow the order of World::Phase and have a name for each value below
        // World::PHASES, as the loop uses the phase number as index.
        static const char* NAMES[] = {"input", "sound", "physics", "exits", "pointer", "tweens", "motion", "render", "shown", "saved"};
        for (int i = 0; i < World::PHASES; ++i) WORLD->During(World::Phase(i), [i] { Note(NAMES[i] + std::string(WORLD->time.delta > 0 ? "" : "0")); });
        // At scale 0 the physics phase is missing from the second frame, and the other phases that
        // come write a 0 after their name. A's routine goes on regardless with late2, between
        // render and shown; B.out shows that ordinary waits end after the updates and before the
        // tweens.
        ON["A.update"] = {}; At("A")->Start(At("A")->Late()); At("B")->Start(At("B")->Inner(1)); Frames(1); WORLD->time.scale = 0; Frames(1); },
        "B.in | input sound A.start Kid.start B.start physics pointer A.update B.out tweens motion render A.late1 shown saved | input0 sound0 pointer0 A.update tweens0 motion0 render0 A.late2 shown0 saved0"},

    {"a broken scene leaves the old one running; a template can't be destroyed", [] { FILES["s.json"] = "{ \"x\": "; WORLD->Template("inner").Destroy();
        // The text ends after seven characters, so the parser complains at column 8. The update in
        // the next frame shows the old scene still at work, and Core shows that Destroy left the
        // template as it was.
        Load("s"); ON["A.update"] = {}; Frames(1); Note(WORLD->Template("inner").Find("Core") ? "there" : "gone"); },
        "| A.start Kid.start B.start (scene 's': scenes/s.json: [json.exception.parse_error.101] parse error at line 1, column 8: syntax error while parsing value - unexpected end of input; expected '[', '{', or a literal) | A.update there"},
    {"a scene comes with all that is whole, and names the rest", [] { FILES["s.json"] = R"({ "x": 1, "children": [ { "name": "A", "template": "lost", "Probe": { "nomber": 1, "number": 7, "card": "cards/lost" } },
            { "name": "B", "Probe": { "target": "../A" } } ] })"; Load("s");
        // Number 7 is read beside the misspelt field. The card whose file is lost is a blank Card
        // and not null, and "../A" finds A although A's own template is lost.
        Note(std::to_string(At("A")->number) + (At("A")->card && At("A")->card->text.empty() ? " blank " : " none ") + (At("B")->target == Find("A") ? "found" : "lost")); },
        "| A.start Kid.start B.start (: templates/lost.json: no such file) (: scenes/s.json: x: 'SceneObject' has no such field) (: scenes/s.json: A/Probe/nomber: 'Probe' has no such field (number?)) "
        "(: cards/lost.json: no such file) A.disable Kid.disable B.disable A.destroy Kid.destroy B.destroy A.create A.enable B.create B.enable 7 blank found"},

    // Scenes beside each other
    {"a scene beside another comes awake at the end of the frame, and goes alone", [] {
        WORLD->opened.Add(&EARS, &Ears::Opened); WORLD->closed.Add(&EARS, &Ears::Closed);
        // Both closes are asked for while inner wakes. The one for scene is carried out at the end
        // of the next frame, which is why the following note still counts two scenes with Top as
        // the main one; the unknown name has no effect.
        ON["Inner.create"] = [](Probe&) { WORLD->Close("scene"); WORLD->Close("nothing"); }; WORLD->OpenBeside("inner"); Note("asked"); Frames(1);
        Note(WORLD->Scene().name + std::to_string(WORLD->Scenes().size()) + WORLD->Scene("inner")->name); ON["Core.start"] = {}; Frames(1); Note(WORLD->Scene().name); Frames(1); },
        "asked | A.start Kid.start B.start Inner.create Inner.enable Core.create Core.enable opened:inner+ Top2Inner | Inner.start Core.start "
        "A.disable Kid.disable B.disable A.destroy Kid.destroy B.destroy closed:scene Inner |"},
    {"a single one ends all others before it wakes; what was moved to the root stays", [] { WORLD->OpenBeside("inner"); Frames(1); Probe::LOG.clear(); Find("B")->SetParent(WORLD->Root());
        // The 4 are the new A, Kid and B, and the old B, which hangs on the root and so belongs to
        // none of the ended scenes. The inactive Sleeper is not counted.
        Load("scene"); Note(std::to_string(WORLD->All<Probe>().size())); },
        "| Inner.start Core.start Inner.disable Core.disable Inner.destroy Core.destroy A.disable Kid.disable A.destroy Kid.destroy "
        "A.create A.enable Kid.create Kid.enable B.create B.enable 4"},
    {"who waits for a scene goes on when its OnCreate hooks have run", [] { WORLD->Start(WaitForScene("inner")); WORLD->Start(WaitForScene("none")); Frames(2); },
        "| A.start Kid.start B.start A.disable Kid.disable B.disable A.destroy Kid.destroy B.destroy Inner.create Inner.enable Core.create Core.enable "
        "(scene 'none': scenes/none.json: no such file) | Inner.start Core.start Inner! none!"},
    {"a broken listener of a scene's end holds nothing up", [] { WORLD->closed.Add(&EARS, &Ears::Stumble); WORLD->OpenBeside("inner"); Frames(1); Probe::LOG.clear(); WORLD->Close("inner"); Frames(2); },
        "| Inner.start Core.start Inner.disable Core.disable Inner.destroy Core.destroy (: stumbled) |"},

    // Delayed calls
    {"once, in its order, never in the same frame", [] { auto a = At("A"); Frames(1); After(2 * World::STEP, a.Get(), &Probe::Say); After(0, At("B").Get(), &Probe::Say); After(0, [] { Note("free"); }); Note("-"); Frames(3); },
        "| A.start Kid.start B.start - | B.say free | A.say |"},
    {"again and again until cancelled; on while inactive, over with the owner", [] { static Delay d; Frames(1); d = Every(2 * World::STEP, World::STEP, At("A").Get(), &Probe::Say); Every(0, 0, At("B").Get(), &Probe::Say);
        // Every takes the interval first and the wait before the first call second: A speaks after
        // one step and again two steps later, in the first and third of these frames, though
        // inactive. B, with 0 and 0, speaks once and is gone at the end of that frame.
        Find("A")->SetActive(false); Find("B")->Destroy(); Frames(4); d.Cancel(); Note(d.IsWaiting() ? "waits" : "over"); Frames(2); d = {}; },
        "| A.start Kid.start B.start A.disable Kid.disable | B.say A.say B.disable B.destroy | | A.say | over | |"},
    {"on real time while the game's stands still; cancelled by an earlier one", [] { static Delay d; Frames(1); WORLD->time.scale = 0; After(World::STEP, At("A").Get(), &Probe::Say);
        // Falls due at the same moment as the delay stored in d after it, but was asked for
        // earlier and so runs first and cancels it. The lambda reads d when called, so d may be
        // assigned afterwards. A's delay counts game time, which stands still, and does not come.
        After(World::STEP, At("B").Get(), [] { d.Cancel(); Note("real"); }, Clock::Real); d = After(World::STEP, At("B").Get(), &Probe::Say, Clock::Real); Frames(2); d = {}; },
        "| A.start Kid.start B.start | real |"},

    {"what a sleep has missed on real time is not made up for", [] { Frames(1); static double now; now = WORLD->time.real; WORLD->clock = [] { return now += World::STEP; };
        // The wait of 0 gives the first call in the next frame. After the jump of 3600 seconds one
        // call comes, not one for each missed interval, and the rhythm of every second frame
        // starts anew.
        Every(2 * World::STEP, 0, At("A").Get(), &Probe::Say, Clock::Real); Frames(1); now += 3600; Frames(4); }, "| A.start Kid.start B.start | A.say | A.say | | A.say |"},

    // Routines
    {"first step at once, then frame by frame", [] { Frames(1); At("A")->Start(At("A")->Walk()); Frames(4); }, "| A.start Kid.start B.start A.walk1 | A.walk2 | | A.walk3 |"},
    {"inner routines cost no frame of their own", [] { At("A")->Start(At("A")->Outer()); Frames(3); },
        "A.outer1 A.in A.out A.outer2 A.in | A.start Kid.start B.start | A.out A.outer3 |"},
    {"end of frame", [] { Frames(1); ON["A.update"] = {}; At("A")->Start(At("A")->Late()); Frames(3); }, "| A.start Kid.start B.start | A.update A.late1 | A.update A.late2 | A.update A.next"},
    {"owner deactivated while it waits", [] { static Routine r = At("A/Kid")->Start(At("A/Kid")->Walk()); Find("A")->SetActive(false); Find("A")->SetActive(true); Frames(2);
        // Activating A again does not revive the routine: deactivation ended it for good, and
        // Kid.walk2 is missing.
        Note(r.Running() ? "runs" : "ended"); r = {}; }, "Kid.walk1 A.disable Kid.disable A.enable Kid.enable | A.start Kid.start B.start | ended"},
    {"owner destroyed while it waits", [] { At("A")->Start(At("A")->Late()); Find("A")->Destroy(); Frames(2); }, "| A.start Kid.start B.start A.late1 A.disable Kid.disable A.destroy Kid.destroy |"},
    {"its object destroyed while the world runs it", [] { Frames(1); WORLD->Start(At("A")->Walk()); Find("A")->Destroy(); Frames(3); }, "| A.start Kid.start B.start A.walk1 | A.walk2 A.disable Kid.disable A.destroy Kid.destroy | |"},
    {"stops itself: runs on to its next wait", [] { static Routine r; ON["A.walk2"] = [](Probe&) { r.Stop(); Note("stopped"); }; Frames(1); r = At("A")->Start(At("A")->Walk()); Frames(4);
        // Stop does not cut the routine off at once: "stopped" is still written, but walk3, due
        // two frames later, does not come.
        Note(r.Running() ? "runs" : "ended"); r = {}; }, "| A.start Kid.start B.start A.walk1 | A.walk2 stopped | | | ended"},
    {"stopped with its owner by a callback while on the stack, in an inner routine", [] { ON["A.out"] = [](Probe& p) { p.Object().SetActive(false); }; At("A")->Start(At("A")->Outer()); Frames(2); },
        "A.outer1 A.in A.out A.disable Kid.disable | B.start |"},
    {"stopped with its owner by an inner routine resumed later", [] { ON["A.out"] = [](Probe& p) { p.Object().SetActive(WORLD->time.frame < 3); }; At("A")->Start(At("A")->Outer()); Frames(3); },
        "A.outer1 A.in A.out A.outer2 A.in | A.start Kid.start B.start | A.out A.disable Kid.disable |"},
    {"stopped by the condition it waits for", [] { At("B")->Start(At("B")->Doubt()); Frames(2); }, "| A.start Kid.start B.start B.disable |"},
    {"stopped by its condition while a wrapper steps it", [] { auto b = At("B"); static Routine inner; inner = b->Doubt(); At("A")->Start(At("A")->Pausable(inner));
        ON["B.disable"] = [](Probe&) { inner.Stop(); }; Frames(3); Note(inner.Running() ? "runs" : "ended"); inner = {}; }, "| A.start Kid.start B.start B.disable | | ended"},
    {"paused by a wrapper", [] { Frames(1); auto a = At("A"); a->Start(At("B")->Pausable(a->Walk())); At("B")->SetEnabled(false); Frames(3); At("B")->SetEnabled(true); Frames(4); }, "| A.start Kid.start B.start A.walk1 B.disable | | | B.enable | A.walk2 | | A.walk3 |"},
    {"what a routine or a delayed call held may begin others as it goes", [] { Frames(1);
        // A shared_ptr made from nullptr with a deleter still calls that deleter when its last
        // owner goes. So dropping this routine, ended by the destruction of A, starts three new
        // ones while the world is busy removing it.
        WORLD->Start(At("A")->Hold({nullptr, [](void*) { for (int i = 0; i < 3; ++i) WORLD->Start(At("B")->Inner(1)); }}));
        // The nine seconds do not pass here; the call is dropped with A, and its capture asks for
        // three new calls at that moment, which must not disturb the removal under way.
        After(9, At("A").Get(), [held = std::shared_ptr<void>(nullptr, [](void*) { for (int i = 0; i < 3; ++i) After(0, At("B").Get(), &Probe::Say); })] {}); Find("A")->Destroy(); Frames(3); },
        "| A.start Kid.start B.start | A.disable Kid.disable A.destroy Kid.destroy | B.in B.in B.in | B.out B.out B.out B.say B.say B.say"},
    {"a condition that breaks ends its own routine, also one that another steps, and nothing else", [] { At("A")->Start(At("A")->Rely()); At("A")->Start(At("A")->Pausable(At("B")->Rely())); At("B")->Start(At("B")->Inner(1)); Frames(2); },
        "B.in | A.start Kid.start B.start (Top/A/Probe: used a null) B.out |"},
    {"a failure goes to the outer routine, else to the report", [] { Frames(1); At("A")->Start(At("A")->Catch()); Frames(3); }, "| A.start Kid.start B.start | A.lost | (Top/A/Probe: lost) |"},
    {"waiting for a started routine; stopping it frees the waiter", [] { Frames(1); auto a = At("A"); Routine walk = a->Start(a->Walk()); At("B")->Start(At("B")->WaitFor(walk)); Frames(1); walk.Stop(); Frames(2); },
        "| A.start Kid.start B.start A.walk1 | A.walk2 | B.done |"},

    // Events
    {"changes during a raise count from the next one", [] {
        auto a = At("A"), b = At("B");
        // Adding the same handler twice counts twice, and Remove takes one of the two away, so B
        // speaks once.
        a->poked.Add(a.Get(), &Probe::Say); a->poked.Add(b.Get(), &Probe::Say); a->poked.Add(b.Get(), &Probe::Say); a->poked.Remove(b.Get(), &Probe::Say);
        // Changes the event from inside its own raise: B, removed here, is still called, and Kid,
        // added here, waits for the next raise.
        ON["A.say"] = [](Probe& p) { p.poked.Remove(At("B").Get(), &Probe::Say); p.poked.Add(At("A/Kid").Get(), &Probe::Say); };
        a->poked(); Note("-"); ON.clear(); a->poked(); Note("-");
        ON["A.say"] = [](Probe& p) { p.poked.Clear(); }; a->poked(); Note("-"); a->poked(); }, "A.say B.say - A.say Kid.say - A.say Kid.say -"},
    {"raised again inside a raise", [] { auto a = At("A"); a->counted.Add(a.Get(), &Probe::Count); a->counted.Add(At("B").Get(), &Probe::Count);
        // The inner raise runs to its end within A's turn, so both count2 words come before
        // B.count1.
        ON["A.count1"] = [](Probe& p) { p.counted(2); }; a->counted(1); }, "A.count1 A.count2 B.count2 B.count1"},
    {"handlers destroyed: called to the end of the frame, then gone", [] { static Ref<Probe> a; a = At("A"); At("B")->poked.Add(a.Get(), &Probe::Say); a->Object().Destroy(); At("B")->poked(); Frames(1); At("B")->poked(); },
        "A.say | A.start Kid.start B.start A.disable Kid.disable A.destroy Kid.destroy"},

    // Data
    {"create order in nested templates", [] { Probe::LOG.clear(); FILES["s.json"] = R"({ "children": [ { "name": "X", "template": "outer" }, { "name": "Y", "Probe": {} } ] })";
        Load("s"); Frames(1); },
        "| A.start Kid.start B.start A.disable Kid.disable B.disable A.destroy Kid.destroy B.destroy X.create X.enable Inner.create Inner.enable Core.create Core.enable "
        "Twin.create Twin.enable Core.create Core.enable Leaf.create Leaf.enable Y.create Y.enable | X.start Inner.start Core.start Twin.start Core.start Leaf.start Y.start"},
    {"references and overrides stay inside each copy", [] {
        // again is a copy of a copy: its references have to be moved over from outer's objects to
        // its own, which the loop checks for both.
        auto outer = WORLD->Template("outer").Instantiate(); auto again = outer->Instantiate(); Probe::LOG.clear();
        for (auto top : {outer, again}) {
            auto inner = top->Find("Inner"), twin = top->Find("Twin");
            auto probe = inner->Get<Probe>();
            Note(probe->target == inner->Find("Core") && probe->others[0] == inner->Find("Core")->Get<Probe>() && probe->others[1] == probe ? "inside" : "astray");
            Note(std::to_string(inner->Find("Core")->Get<Probe>()->number) + std::to_string(twin->Find("Core")->Get<Probe>()->number));
            Note(twin->Find("Core")->Get<Probe>()->target == top->Find("Leaf") && twin->Find("Core")->position == Vec3{1, 2, 3} ? "set" : "unset");
            probe->poked();
            probe->speaker->Say();
        } }, "inside 21 set Core.say Core.say inside 21 set Core.say Core.say"},
    {"events of the scene: constants, the event's argument, routines, object operations", [] {
        // The first Count has no "with" and gets the raised 3, the second its constant 7. Walk
        // returns a routine, which the event starts. "/K" is looked up from the top, and K carries
        // two Probes, so one SetActive gives two disables.
        FILES["s.json"] = R"({ "name": "S", "Probe": { "mood": "Wild", "range": { "from": 2 }, "counted": [ { "target": ".", "call": "Count" }, { "target": ".", "call": "Count", "with": 7 },
            { "target": ".", "call": "Probe.Name", "with": "joe" }, { "target": ".", "call": "Walk" }, { "target": "/K", "call": "SetActive", "with": false } ] },
            "children": [ { "name": "K", "Probe#2": {}, "Probe": {} } ] })";
        Load("s"); Probe::LOG.clear(); auto s = WORLD->Scene().Get<Probe>(); Note(s->mood == Mood::Wild && s->range.from == 2 ? "read" : "unread"); s->counted(3); Frames(1); },
        "read S.count3 S.count7 S.joe S.walk1 K.disable K.disable | S.start S.walk2"},
    {"two arguments, a reference among them; constants that name objects belong to each copy", [] {
        FILES["t.json"] = R"({ "name": "T", "Probe": { "met": [ { "call": "Meet" }, { "call": "PointAt", "with": "K" }, { "call": "Meet", "with": [ "K", 5 ] }, { "target": "K", "call": "Probe#2.Say" } ] },
            "children": [ { "name": "K", "Probe": {}, "Probe#2": {} } ] })";
        auto one = WORLD->Template("t").Instantiate(); auto two = one->Instantiate(); two->name = "U"; Frames(1); Probe::LOG.clear();
        // Meet without "with" takes the raised pair, K and 2; the constant pair gives K5. Once K
        // is destroyed, the constants that named it arrive as null and read "nobody5" and
        // "nothing", and the call whose target was K is left out in silence.
        two->Get<Probe>()->met(two->Find("K")->Get<Probe>(), 2); two->Find("K")->Destroy(); Frames(1); two->Get<Probe>()->met(Ref<Component>(), 4); },
        "U.met K2 U.at:Top/U/K U.met K5 K.say | K.disable K.disable K.destroy K.destroy U.met nobody4 U.at:nothing U.met nobody5"},
    {"parts in lists are each copy's own; assets are shared", [] {
        WORLD->resources.memory["cards/a.json"] = R"({ "type": "Card", "text": "hi", "next": "cards/b" })"; WORLD->resources.memory["cards/b.json"] = R"({ "type": "Card" })";
        FILES["t.json"] = R"({ "name": "T", "Probe": { "card": "cards/a", "shapes": [ { "type": "Chain", "size": 2, "holder": "K", "inner": [ { "type": "Bead", "size": 3 }, { "type": "Chain" } ] }, null ] }, "children": [ { "name": "K" } ] })";
        auto one = WORLD->Template("t").Instantiate(); auto two = one->Instantiate(); two->name = "U";
        const auto chain = [](const Ref<SceneObject>& o) { return std::static_pointer_cast<Chain>(o->Get<Probe>()->shapes[0]); };
        // Both changes are made through two. The bead's 4 must stay there, as list parts are
        // copied, while turned must show in one as well, as both hold the same Card: K231 is size
        // 2, bead 3, turned 1, and K241 has the 4.
        chain(two)->inner[0]->size = 4; two->Get<Probe>()->card->turned = 1; Probe::LOG.clear();
        for (const auto& o : {one, two}) Note(chain(o)->holder->Path() + Writer::ToText(chain(o)->size) + Writer::ToText(chain(o)->inner[0]->size) + std::to_string(o->Get<Probe>()->card->turned));
        Note(*FieldText(*two, "Probe.shapes")); Note(*FieldText(*two, "Probe.card")); },
        R"(Top/T/K231 Top/U/K241 [{"type":"Chain","size":2,"holder":"Top/U/K","inner":[{"type":"Bead","size":4},{"type":"Chain","size":1,"holder":null,"inner":[]}]},null] "cards/a")"},
    {"an asset and a template may stand where their names would, and go by their place", [] {
        FILES["t.json"] = R"({ "name": "T", "children": [ { "name": "K", "Probe": { "card": { "text": "hi", "next": { "type": "Card", "text": "ho" } },
            "target": { "name": "Pea", "template": "inner", "set": { "Core/Probe.number": 5 } } } } ] })";
        const auto in = [](const char* file) { return WORLD->Template(file).Instantiate()->Find("K")->Get<Probe>(); };
        // The same text lies under templates/ and scenes/, so other has equal content but comes
        // from another place and gets a card of its own.
        const auto one = in("t"), two = in("t"), other = in("scenes/t.json"); Probe::LOG.clear();
        Note(one->card == two->card && one->card != other->card ? "shared" : "apart"); Note(one->card->next->text);
        Note(*FieldText(one->Object(), "Probe.card"));
        Note(&WORLD->Load<Card>("scenes/t: K/Probe/card/next") == other->card->next.Get() ? "found" : "astray");
        Note(one->target == WORLD->Template("t: K/Probe/target") ? "found" : "astray");
        // What stands under target is a template and not a living child, so it has to be
        // instantiated. This logs Pea's hooks before the 5, since the argument is worked out
        // before Note runs.
        Note(std::to_string(one->target->Instantiate()->Find("Core")->Get<Probe>()->number)); },
        "shared ho \"templates/t: K/Probe/card\" found found Pea.create Pea.enable Core.create Core.enable 5"},
    {"an asset may begin as another one, also as a part of a file", [] {
        // New takes over what it does not write itself: its text is "hm", while next is still
        // Old's own asset and not a copy of it.
        WORLD->resources.memory["cards.json"] = R"({ "Old": { "type": "Card", "text": "hi", "next": { "text": "ho" } }, "New": { "template": "cards: Old", "text": "hm" } })";
        const auto one = WORLD->TryLoad<Card>("cards: New"), old = WORLD->TryLoad<Card>("cards: Old"); Probe::LOG.clear();
        Note(one->text + old->text + one->next->text); Note(one->next == old->next ? "shared" : "apart"); }, "hmhiho shared"},
};

/// A broken file and what the message must say.
static const struct { const char* text; const char* expected; } ERRORS[] = {
    {R"({ "children": [ { "name": "X", "children": [ { "Prob": {} } ] } ] })", "X/children/0/Prob: no such component (Probe?)"},
    {R"({ "children": [ { "name": "X" }, { "name": "X", "x": 1 } ] })", "X#2/x: 'SceneObject' has no such field"},
    {R"({ "Probe": { "nomber": 1 } })", "Probe/nomber: 'Probe' has no such field (number?)"},
    {R"({ "positoin": [0, 0, 0] })", "positoin: 'SceneObject' has no such field (position?)"},
    {R"({ "Probe": { "number": 1.5 } })", "Probe/number: a whole number expected"},
    {R"({ "Probe": { "mood": "Mild" } })", "Probe/mood: none of the field's values"},
    {R"({ "Probe": { "range": { "form": 1 } } })", "Probe/range/form: no such field (from, to)"},
    {R"({ "name": "X", "Probe": { "others": [ ".", "../Y" ] } })", "Probe/others/1: no object '../Y' seen from 'X'"},
    {R"({ "Probe": { "others": [ "K" ] }, "children": [ { "name": "K" } ] })", "Probe/others/0: the object has no Probe"},
    {R"({ "name": "X", "Probe": { "poked": [ { "target": ".", "call": "Shout" } ] } })", "Probe/poked/0/call: 'X' has no operation 'Shout'"},
    {R"({ "Probe": { "poked": [ { "target": ".", "call": "Count" } ] } })", "Probe/poked/0: the event's argument does not fit the operation"},
    {R"({ "Probe": { "poked": [ { "target": ".", "call": "Count", "with": "x" } ] } })", "Probe/poked/0/with: a whole number expected"},
    {R"({ "name": "X", "Probe": {}, "Probe#2": { "poked": [ { "call": "Say" } ] } })", "Probe#2/poked/0/call: several components of 'X' have it"},
    {R"({ "Probe": { "card": "cards/stamp" } })", "Probe/card: the asset is no Card"},
    {R"({ "Probe": { "card": { "next": { "type": "Stamp" } } } })", "Probe/card/next: the asset is no Card"},
    {R"({ "Probe": { "card": { "txt": "" } } })", "Probe/card/txt: 'Card' has no such field (text?)"},
    {R"({ "template": "inner", "set": { "*/Probe.nomber": 1 } })", "set/*/Probe.nomber: 'Probe' has no such field"},
    {R"({ "template": "inner", "set": { "Core/*/Probe.number": 1 } })", "set/Core/*/Probe.number: no such object in 'Inner'"},
    {R"({ "name": "X", "Probe": { "target": { "name": "Y", "Probe": { "target": "../X" } } } })", "Probe/target/Probe/target: no object '../X' seen from 'Y'"},
    {R"({ "Probe": { "shapes": [ { "type": "Card" } ] } })", "Probe/shapes/0/type: no such class"},
    {R"({ "template": "inner", "set": { "Cor/Probe.number": 1 } })", "set/Cor/Probe.number: no such object in 'Inner'"},
    {R"({ "template": "s" })", "templates/s.json contains itself"},
    {R"({ "name": "X", "name": "Y" })", "name: written twice"},
    {R"({ "children": [ { "children": [ 1, [], {} ] }, { "position": [1, 2], "Probe": { "mood": 1, "mood": 1 } } ] })", "children/1/Probe/mood: written twice"},
    {R"({ "name": "X", )", "[json.exception.parse_error.101] parse error at line 1, column 16"},
};


// Gives each test a fresh world with the common scene awake and an empty log. The scene's OnStart
// hooks have not come yet, so they turn up in the first frame a case runs.
class Core : public testing::Test {
protected:
    Core() {
        WORLD = &_world;
        for (const auto& [name, text] : COMMON) FILES[name] = text;
        // One STEP for each reading of the clock, so frames have a fixed length, whatever the
        // machine's speed.
        _world.clock = [now = 0.0]() mutable { return now += World::STEP; };
        // Cuts the text from " reference:" on; when the phrase is missing, find gives npos and
        // substr keeps the whole text. An empty place leaves "(: text)".
        Log::SetSink([](const Log::Line& line) { Note("(" + line.place + ": " + line.text.substr(0, line.text.find(" reference:")) + ")"); });
        _world.Open("scene");
        // Brings the scene in, as Open alone doesn't. It is the world's first frame, so the second
        // frame of a case is number 3, on which the case comparing time.frame with 3 relies.
        _world.Frame();
        Probe::LOG.clear();
    }
    ~Core() override {
        // ON outlives the test. It is emptied while _world still lives, so the hooks of its ending
        // run without a case's actions.
        ON.clear();
        Log::SetSink({});
    }

private:
    World _world;
};

class CoreCases : public Core, public testing::WithParamInterface<Case> {};
TEST_P(CoreCases, HooksComeInOrder) {
    GetParam().run();
    EXPECT_EQ(Probe::LOG, GetParam().expected) << GetParam().name;
}
INSTANTIATE_TEST_SUITE_P(All, CoreCases, testing::ValuesIn(CASES));

TEST(CoreEnd, WhatIsMadeWhileTheWorldEndsIsEndedToo) {
    // Asked for in Last's destructor and not before, so it is first made while the world is ending
    // and must still be ended with it.
    struct First { ~First() { Note("first"); } };
    struct Last { ~Last() { The<First>(); Note("last"); } };
    {
        World world;
        The<Last>();
        world.MakeObject(world.Scene(), "A").Add<Probe>();
        Probe::LOG.clear();
        // Uses World::Get(), as WORLD is set by the fixture, which this test does without. The B
        // made here must go through its whole life before the world is gone.
        ON["A.destroy"] = [](Probe&) { World::Get().MakeObject(World::Get().Root(), "B").Add<Probe>(); };
    }
    EXPECT_EQ(Probe::LOG, "A.disable A.destroy B.create B.enable B.disable B.destroy last first");
    ON.clear();
}

TEST_F(Core, BrokenFilesNameThePlace) {
    // Makes the row with "cards/stamp" fail for its class and not for a missing file.
    WORLD->resources.memory["cards/stamp.json"] = R"({ "type": "Stamp" })";
    for (const auto& error : ERRORS) {
        FILES["s.json"] = error.text;
        std::string message;
        // Without a DataError the message stays empty and fails the comparison below.
        try { WORLD->Template("s"); } catch (const DataError& problem) { message = problem.what(); }
        EXPECT_THAT(message, testing::StartsWith("templates/s.json: " + std::string(error.expected))) << error.text;
    }
}

TEST_F(Core, ScenesAreReadAhead) {
    auto& files = WORLD->resources.memory;
    files["scenes/good.json"] = R"({ "name": "Good", "children": [ { "template": "outer" } ] })";
    files["scenes/bad.json"] = R"({ "name": "Bad", "children": [ { "template": "outer" }, { "template": "worse" } ] })";
    files["templates/worse.json"] = "{ \"children\": 3";
    // The reading is done beside the game, so Finish waits for it, and a frame passes before the
    // next scene is asked for. bad goes first: its broken part must not spoil the templates it
    // shares with good.
    for (const char* scene : {"bad", "good"}) {
        The<Ahead>().Read(scene);
        The<Workers>().Finish();
        Frames(1);
    }
    // Matches inner.json and outer.json but neither worse.json nor the two scenes. Loading good
    // can now succeed only with the templates read ahead.
    std::erase_if(files, [](const auto& file) { return file.first.ends_with("er.json"); });        // they are there already
    Probe::LOG.clear();
    Load("bad");
    EXPECT_THAT(Probe::LOG, testing::HasSubstr("templates/worse.json: "));
    Load("good");
    EXPECT_TRUE(Find("Outer/Twin/Core"));
}

TEST_F(Core, ACheckTellsEveryFault) {
    auto& files = WORLD->resources.memory;
    // Replaces the whole memory, common files included, so their contents add nothing to the list
    // below.
    files = {
        {"scenes/a.json", R"({ "Prob": {}, "x": 1, "Probe": { "number": "1", "mood": 1.5, "target": "K" }, "set": { "K/y": 1, "L/y": 1 }, "children": [
            { "name": "K", "template": "none" }, { "name": "K", "template": "b" }, { "name": "N", "template": "b" } ] })"},
        {"templates/b.json", R"({ "Probe": { "secret": "K" } })"},
        {"data/c.json", R"({ "type": "Nothing" })"},
        {"templates/e.json", R"({ "active": 1, "children": 3 })"},
        {"texts/d.json", R"({ "a": 1, "a": 2 })"},
    };
    // Static, so the rule is added once per run of the program even if the test is repeated. It
    // stays afterwards and therefore speaks only where data/c.json exists.
    static const bool IS_ADDED = AddAssetRule([](const auto& tell) { if (WORLD->resources.Has("data/c.json")) tell("c is ugly"); });
    EXPECT_TRUE(IS_ADDED);
    WORLD->project.scenes = {"a", "z"};
    // The order is part of the test: the fault of b stands among those of a, since b is read while
    // a is.
    EXPECT_THAT(CheckAssets(), testing::ElementsAre(
        "data/c.json: type: no such class", "scenes/a.json: Prob: no such component (Probe?)", "scenes/a.json: K: templates/none.json: no such file",
        "templates/b.json: Probe/secret: no object 'K' seen from ''", "scenes/a.json: x: 'SceneObject' has no such field",
        "scenes/a.json: Probe/number: a whole number expected", "scenes/a.json: Probe/mood: a whole number expected",
        "scenes/a.json: set/K/y: 'SceneObject' has no such field", "scenes/a.json: set/L/y: no such object in ''",
        "templates/e.json: children: a list expected", "templates/e.json: active: true or false expected", "texts/d.json: a: written twice", "project.json: no scene 'z'", "c is ugly"));
}

TEST_F(Core, WhatMayBeMissingIsNull) {
    // K is a folder here and no text, so Text("K") below has to give nullopt.
    WORLD->resources.memory["texts/K/Language/English.po"] = "msgid";
    WORLD->resources.memory["texts/Runtime.json"] = "{}";
    EXPECT_EQ(WORLD->resources.Text("K/Language/English.po"), "msgid");
    EXPECT_EQ(WORLD->resources.Text("Runtime"), "{}");
    EXPECT_EQ(WORLD->resources.Text("K"), std::nullopt);
    EXPECT_TRUE(WORLD->TryLoad<SceneObject>("inner"));
    EXPECT_FALSE(WORLD->TryLoad<SceneObject>("nothing"));
    EXPECT_FALSE(WORLD->TryLoad<RawFile>("songs/march.mid"));
    EXPECT_EQ(Probe::LOG, "(: templates/nothing.json: no such file) (: songs/march.mid: no such file)");
    EXPECT_EQ(WORLD->TryLoad<RawFile>("texts/Runtime.json")->bytes, "{}");
}

TEST_F(Core, WorkBesideTheGameIsFinishedWhenAskedFor) {
    // Each job holds a share of the counter, which is atomic because jobs may run at the same
    // time.
    auto sum = std::make_shared<std::atomic<int>>(0);
    for (int i = 1; i <= 100; ++i) The<Workers>().Ask([=] { *sum += i; });
    The<Workers>().Ask([] { throw std::runtime_error("tired"); });
    // Until Finish returns, the sum may be incomplete and the report of the failed job may be
    // absent. The failure costs no other job: 1 to 100 still make 5050.
    The<Workers>().Finish();
    EXPECT_EQ(*sum, 5050);
    EXPECT_EQ(Probe::LOG, "(: tired)");
}
