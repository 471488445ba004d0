/*
 * Drives a world one Frame at a time: posted work, fixed physics steps, then the hooks of the
 * components, with the phases of other engine parts in between. Components wait in _new until
 * StartNew calls their OnStart, and are visited through _listed, which Tidy keeps sorted. What is
 * destroyed waits in the doomed lists until Bury, near the end of the frame, calls OnDestroy and
 * frees it. ChangeScenes follows, so that scenes come and go while no hook runs. Guard reports
 * what a callback throws, and the frame goes on.
 */
#include "Type.h"

World::World() {
    _current = this;
    _root.name = "World";
    // An empty object stands in for a scene, so that Scene() has something to return before the
    // first Open.
    _scene = _root.Attach(std::make_unique<SceneObject>());
    clock = [] { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); };
}

World::~World() {
    isQuitting = true;
    std::exchange(_routines, {}).clear();
    // The limit ends this even if some OnDestroy makes a new object in each round.
    for (int round = 0; round < 10 && !_root._children.empty(); ++round) {      // an OnDestroy may still have made something
        for (const auto& child : _root.Children()) child->Destroy();
        Bury();
    }
    std::exchange(_delays, {}).clear();
    _ready = {};
    _templates.clear();
    _assets.clear();
    // The list is read anew each time, so a service that is first made while another ends is ended
    // as well. _current stays set until all are gone, since their ends may still call Get().
    while (!_servicesByAge.empty()) {
        const std::size_t youngest = _servicesByAge.back();
        _servicesByAge.pop_back();
        std::exchange(_services[youngest], nullptr).reset();                    // it may ask for others
    }
    _current = nullptr;
}

void World::Keep(std::size_t index, void* service, void (*end)(void* service)) {
    // An index belongs to a type for the whole program, not to one world, so there may be gaps
    // here; they hold null until Service() makes theirs.
    if (index >= _services.size()) _services.resize(index + 1);
    _services[index] = {service, end};
    _servicesByAge.push_back(index);
}

// The frame

void World::Frame() {
    const double real = clock();
    // The first frame has nothing to measure from and gets 0. A clock that runs backwards also
    // gives 0, and a long halt counts as a third of a second.
    time.realDelta = time.frame++ ? std::clamp(real - time.real, 0.0, LONGEST_FRAME) : 0;
    const double passed = time.realDelta * time.scale;
    time.real = real;
    time.now += passed;
    time.delta = passed;
    // Moves a fifth of the way to the new value: from 0.010 with 0.020 passed it becomes 0.012.
    time.smoothDelta = time.smoothDelta == 0 ? passed : time.smoothDelta + (passed - time.smoothDelta) * 0.2;

    std::vector<std::function<void()>> posted;
    {
        const std::lock_guard guard(_postLock);
        // Taken out under the lock but run without it, so that the work may call Post; what it
        // posts then comes in the next frame.
        posted.swap(_posted);
    }
    for (const auto& work : posted) Guard(work);
    Run(INPUT);
    Run(SOUND);
    time.delta = STEP;
    // What is left over is owed to the next frame: 0.04 passed gives two steps and leaves about
    // 0.0067. The tiny margin keeps rounding from putting off a step that is due.
    for (_owed += passed; _owed >= STEP - 1e-9; _owed -= STEP) {
        StartNew();
        Each(Type::PHYSICS_STEP, &Component::OnPhysicsStep);
        Run(PHYSICS);
    }
    time.delta = passed;
    StartNew();
    Run(POINTER);
    Each(Type::UPDATE, &Component::OnUpdate);
    Advance(Wait::UPDATE);
    CallDelayed();
    Run(TWEENS);
    Each(Type::ANIMATE, &Component::OnAnimate);
    Run(MOTION);
    StartNew();                                     // nothing is drawn before its OnStart
    Each(Type::LATE_UPDATE, &Component::OnLateUpdate);
    Run(RENDER);
    Advance(Wait::FRAME_END);
    Run(SHOWN);
    Run(SAVED);
    Bury();
    ChangeScenes();
    Guard([] { The<Log>().Deliver(); });
}

void World::Run(Phase phase) {
    for (std::size_t i = 0; i < _phases[phase].size(); ++i) Guard(std::function(_phases[phase][i]));  // a copy: grows when a service is made in it
}

void World::Guard(const std::function<void()>& work, const Component* where) {
    try {
        work();
    } catch (...) {
        Report(std::current_exception(), where);
    }
}

void World::Each(unsigned hook, void (Component::*call)()) {
    // By index and with the count taken first: a hook may make the list grow, and what it adds is
    // not called in this pass.
    for (std::size_t i = 0, count = _listed.size(); i < count; ++i) {
        Component& component = *_listed[i].component;
        if (_listed[i].hooks & hook && component._live && component._started) component.Call(call);
    }
}

// Unlike Each, this does not ask for _started, so a live component may hear of it before its
// OnStart.
void World::Pause(bool isPaused) {
    for (std::size_t i = 0, count = _listed.size(); i < count; ++i)
        if (_listed[i].hooks & Type::PAUSE && _listed[i].component->_live) _listed[i].component->Call(&Component::OnPause, isPaused);
    if (isPaused) Run(SAVED);
}

void World::Focus(bool hasFocus) {
    for (std::size_t i = 0, count = _listed.size(); i < count; ++i)
        if (_listed[i].hooks & Type::FOCUS && _listed[i].component->_live) _listed[i].component->Call(&Component::OnFocus, hasFocus);
}

void World::StartNew() {
    const bool hasNew = !_new.empty();
    while (!_new.empty()) {                                     // an OnStart may bring more
        auto batch = std::exchange(_new, {});
        // Those that ended while they waited are null by now, and the sorting below reads through
        // each reference.
        std::erase_if(batch, [](const auto& one) { return !one; });
        std::stable_sort(batch.begin(), batch.end(), [](const auto& a, const auto& b) {
            return std::tie(a->_type->order, a->_serial) < std::tie(b->_type->order, b->_serial);
        });
        for (const Ref<Component>& component : batch) {
            // One that is not live is passed over with _started untouched. For the others it is
            // set before the call, so that OnStart can't come twice.
            if (!component->_live || std::exchange(component->_started, true)) continue;
            component->Call(&Component::OnStart);
            if (component->IsEnding()) component->_started = false;        // what ends itself here has no frame
        }
    }
    if (hasNew) Tidy();
}

void World::Tidy() {
    // The second half of the condition is always true; it is there to clear the component's own
    // _listed flag as its row goes.
    std::erase_if(_listed, [](const Listed& one) { return !one.component->_live && !(one.component->_listed = false); });
    const auto isEarlier = [](const Listed& a, const Listed& b) { return std::tie(a.order, a.serial) < std::tie(b.order, b.serial); };
    if (!std::is_sorted(_listed.begin(), _listed.end(), isEarlier)) std::sort(_listed.begin(), _listed.end(), isEarlier);
}

void World::Post(std::function<void()> work) {
    const std::lock_guard guard(_postLock);
    _posted.push_back(std::move(work));
}

/// Place and text of what broke a moment ago, and when.
namespace { struct Problems : std::map<std::string, double> {}; }
static constexpr double FORGOTTEN = 0.5;                        // seconds without a problem, until it counts as new

void World::Report(std::exception_ptr problem, const Component* where) {
    std::string text = "an unknown exception";
    try {
        std::rethrow_exception(problem);
    } catch (const std::exception& error) {
        text = error.what();
    } catch (...) {}
    const std::string place = where ? where->_object->Path() + "/" + where->_type->name : "";
    const double now = Get().time.real;
    std::erase_if(The<Problems>(), [now](const auto& one) { return one.second < now - FORGOTTEN; });
    if (The<Problems>().insert_or_assign(place + ": " + text, now).second) Log::Write({Log::EXCEPTION, text, place});     // what breaks in each frame is told once
}

// Life and death

Tracked* Twins::Of(const Tracked* original) const {
    // Null for what is not part of the copy, such as an object elsewhere or a doomed component
    // that was left out.
    const auto found = all.find(original);
    return found == all.end() ? nullptr : found->second;
}

// Works in two passes: first all objects and components are made and paired with their originals,
// then the fields are copied. A field of the first child that names the last one thus finds its
// twin already there.
std::unique_ptr<SceneObject> World::Copy(const SceneObject& original) {
    Twins twins;
    std::vector<std::pair<const Tracked*, const Type*>> order;
    static const Type& OBJECT = Type::Of(typeid(SceneObject));
    const auto pair = [&](const Tracked& from, Tracked& to, const Type& type) {
        twins.all[&from] = &to;
        order.emplace_back(&from, &type);
    };
    const auto build = [&](const auto& self, const SceneObject& from) -> std::unique_ptr<SceneObject> {
        auto to = std::make_unique<SceneObject>();
        pair(from, *to, OBJECT);
        for (const auto& component : from._components)
            if (!component->_doomed) pair(*component, to->Attach(*component->_type), *component->_type);
        for (const auto& child : from._children)
            if (!child->_doomed) to->Attach(self(self, *child));
        return to;
    };
    auto copy = build(build, original);
    for (const auto& [from, type] : order)
        for (const auto& field : type->fields) field.Copy(*twins.Of(from), *from, twins);
    return copy;
}

SceneObject& World::MakeObject(SceneObject& parent, std::string name) {
    SceneObject& made = parent.Attach(std::make_unique<SceneObject>());
    made.name = std::move(name);
    return made;
}

// Works in rounds until both doomed lists stay empty, as an OnDestroy may destroy more. The steps
// depend on their order: all hooks run while every object of the round still stands in its place,
// and only then is anything forgotten, detached and kept for the end.
void World::Bury() {
    std::vector<std::unique_ptr<SceneObject>> objects;          // freed last, when no list names them
    std::vector<std::unique_ptr<Component>> components;
    std::vector<Component*> ending;
    const auto forget = [](const auto& self, SceneObject& object) -> void {
        object.Forget();
        for (const auto& child : object._children) self(self, *child);
    };
    while (!_doomedObjects.empty() || !_doomedComponents.empty()) {
        // Emptied before any hook runs, so that what is destroyed meanwhile gathers in the fresh
        // lists for the next round.
        const auto doomedComponents = std::exchange(_doomedComponents, {});
        const auto doomedObjects = std::exchange(_doomedObjects, {});
        ending.clear();
        // _gone marks what an earlier round has already gathered, so it is not gathered again.
        for (const Ref<Component>& component : doomedComponents)
            if (component && !std::exchange(component->_gone, true)) ending.push_back(component.Get());
        for (const Ref<SceneObject>& object : doomedObjects)
            if (object && object->_parent && !object->_gone) {  // a template stays
                object->_gone = true;
                object->Collect(ending);
            }
        std::set<Component*> seen;                              // a doomed component of a doomed object stands there twice
        std::erase_if(ending, [&](Component* one) { return !seen.insert(one).second; });
        for (Component* component : ending) component->Settle();
        Run(EXITS);
        for (Component* component : ending)
            if (component->_created && component->IsEnding()) component->Call(&Component::OnDestroy);
        std::erase_if(ending, [](const Component* one) { return !one->IsEnding(); });      // a hook may have handed its object on
        for (Component* component : ending) component->Forget();
        for (const Ref<SceneObject>& object : doomedObjects)
            if (SceneObject* gone = object.Get(); gone && gone->_parent) {
                forget(forget, *gone);
                objects.push_back(gone->Detach());
            }
        for (Component* component : ending) {
            // The others leave with their object, which still owns them.
            if (!component->_doomed) continue;
            auto& row = component->_object->_components;
            const auto at = std::find_if(row.begin(), row.end(), [&](const auto& one) { return one.get() == component; });
            if (at == row.end()) continue;
            components.push_back(std::move(*at));
            row.erase(at);
        }
    }
    // Tidy reads the plain pointers in _listed, so it must run while the two vectors above still
    // own what they point to.
    if (!objects.empty() || !components.empty()) Tidy();
}

// Scenes

Wait World::Request(Change change) {
    // The flag is shared by the change and the wait, and so outlives the list of changes.
    // ChangeScenes sets it after a failure as well, or the one who waits would never go on.
    change.isOver = std::make_shared<bool>(false);
    _changes.push_back(change);
    return Until([isOver = change.isOver] { return *isOver; });
}

const std::string& World::SceneAt(int number) const {
    // Thrown to whoever calls Open with a number, not at the end of the frame. Numbers start at 0.
    if (number < 0 || std::size_t(number) >= project.scenes.size()) throw std::runtime_error("the project has no scene number " + std::to_string(number));
    return project.scenes[std::size_t(number)];
}

void World::ChangeScenes() {
    // The list is taken out first: what a listener of opened or closed requests is done in the
    // next frame.
    for (const Change& change : std::exchange(_changes, {})) {
        if (change.kind == Change::CLOSE) {
            // Of several open scenes with the same name, the one opened first is closed.
            for (std::size_t i = 0; i < _open.size(); ++i)
                if (_open[i].name == change.scene) { CloseNow(i); break; }
        } else try {
            OpenNow(change);
        } catch (const std::exception& error) {
            Log::Error(error.what(), "scene '" + change.scene + "'");
        }
        *change.isOver = true;
    }
}

void World::MakeReady(const std::string& scene) {
    try {
        // Holds one scene, so a second call replaces the first. If the loading throws, what was
        // ready before stays.
        _ready = {scene, LoadScene(scene)};
        Guard([&] { preparing(*_ready.object); });
    } catch (const std::exception&) {}                          // who opens it will say why
}

void World::OpenNow(const Change& change) {
    // Taken in any case: a scene made ready under another name is dropped when this returns.
    auto ready = std::exchange(_ready, {});
    // Loaded before anything is closed, so that a scene that can't be read leaves the open ones as
    // they are.
    auto loaded = ready.object && ready.scene == change.scene ? std::move(ready.object) : LoadScene(change.scene);
    const bool isBeside = change.kind == Change::OPEN_BESIDE;
    if (!isBeside) {
        while (!_open.empty()) CloseNow(_open.size() - 1);
        // Closing the last scene has put an empty object in its place, which has to go too.
        if (_scene) _scene->Destroy();
        Bury();
    }
    SceneObject& top = _root.Attach(std::move(loaded));
    _open.push_back({change.scene, top});
    if (!isBeside) _scene = top;
    // Comes before Settle wakes the objects. A scene from MakeReady goes through preparing a
    // second time here.
    Guard([&] { preparing(top); });
    top.Settle();
    Guard([&] { opened(change.scene, isBeside); });
}

void World::CloseNow(std::size_t index) {
    // A copy, since the entry is erased before Bury, whose hooks should no longer find the scene
    // among the open ones.
    const Open_ ending = _open[index];
    _open.erase(_open.begin() + std::ptrdiff_t(index));
    if (ending.top) ending.top->Destroy();
    Bury();
    // Null if the main scene was the one that ended. The scene opened last takes over, or an empty
    // object, so that Scene() can be used at any time.
    if (!_scene) _scene = _open.empty() ? Ref(_root.Attach(std::make_unique<SceneObject>())) : _open.back().top;
    Guard([&] { closed(ending.name); });
}

Ref<SceneObject> World::Scene(std::string_view name) const {
    for (const Open_& one : _open)
        if (one.name == name && one.top && !one.top->IsEnding()) return one.top;
    return nullptr;
}

std::vector<std::string> World::Scenes() const {
    std::vector<std::string> names;
    for (const Open_& one : _open) names.push_back(one.name);
    return names;
}

// Goes down into each child before its next sibling: a match deep below the first child comes
// before the second child itself. The starting object is not tested.
template <class Fits> static Ref<SceneObject> FindObject(const SceneObject& from, const Fits& fits) {
    for (const auto& child : from.Children()) {
        if (fits(*child)) return child;
        if (const auto found = FindObject(*child, fits)) return found;
    }
    return nullptr;
}

// Finds inactive objects as well, which Tagged leaves out.
Ref<SceneObject> World::Named(std::string_view name) const { return FindObject(_root, [&](const SceneObject& one) { return one.name == name; }); }
Ref<SceneObject> World::Tagged(std::string_view tag) const { return FindObject(_root, [&](const SceneObject& one) { return one.tag == tag && one.IsActive(); }); }
