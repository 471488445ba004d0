#pragma once
#include "Log.h"
#include "Project.h"
#include "Resources.h"
#include "SceneObject.h"
#include <map>
#include <mutex>

class Asset;
class Value;

/// The time as game code reads it; inside a physics step delta is the step.
struct Time { double now = 0, delta = 0, real = 0, realDelta = 0, smoothDelta = 0, scale = 1; std::int64_t frame = 0; };

/// Everything alive, and the order of a frame.
class World {
public:
    static constexpr double STEP = 1.0 / 60, LONGEST_FRAME = 1.0 / 3;
    /// Times this close are the same: files and fields hold short numbers, and frames add up to a little less than they should.
    static constexpr double MOMENT = 1e-6;
    /// The moments of a frame in which other parts of the engine work. SAVED also comes when the app is paused, since it may never go on.
    enum Phase { INPUT, SOUND, PHYSICS, EXITS, POINTER, TWEENS, MOTION, RENDER, SHOWN, SAVED, PHASES };

    World();
    ~World();
    World(const World&) = delete;
    static World& Get() { return *_current; }

    Time time;
    std::function<double()> clock;                      ///< seconds; the machine's unless a test sets it
    Resources resources;
    Project project;
    bool isQuitting = false;                            ///< it ends: what lives as long as it does is not made any more when somebody asks

    /// Reads project.json; called once the resource folders are known.
    void LoadProject();
    void Frame();
    /// Work of an engine part in each frame, in the order of asking.
    void During(Phase phase, std::function<void()> work) { _phases[phase].push_back(std::move(work)); }
    /// Runs it on the main thread at the beginning of the next frame. Callable from any thread.
    void Post(std::function<void()> work);
    /// What belongs to no object; ends with the world.
    const Routine& Start(const Routine& routine);
    /// Tells every component that listens.
    void Pause(bool isPaused);
    void Focus(bool hasFocus);

    /// At the end of this frame: reads the scene, ends all others, and wakes it. Of one with faults, which are logged, comes what is whole; one
    /// that can't be read changes nothing. A scene goes by its name, or its number in the project's list. The wait is over when it has come, or
    /// could not.
    Wait Open(std::string scene) { return Request({Change::OPEN, std::move(scene)}); }
    Wait Open(int number) { return Open(SceneAt(number)); }
    /// The same beside the scenes that are open.
    Wait OpenBeside(std::string scene) { return Request({Change::OPEN_BESIDE, std::move(scene)}); }
    Wait OpenBeside(int number) { return OpenBeside(SceneAt(number)); }
    /// Harmless when it is not open.
    Wait Close(std::string scene) { return Request({Change::CLOSE, std::move(scene)}); }
    /// Makes its objects, which takes as long as to wake them, and begins to paint them: in an earlier frame than Open, all is in time for the
    /// screen.
    void MakeReady(const std::string& scene);
    Event<const std::string&, bool> opened;             ///< the scene, and whether beside others; its OnCreate hooks have run
    Event<const std::string&> closed;
    /// Raised when a scene's objects stand but none has been woken: pictures and sounds get ready here.
    Event<SceneObject&> preparing;

    /// The top of the scene opened last by Open, and of one by name.
    SceneObject& Scene() { return *_scene; }
    Ref<SceneObject> Scene(std::string_view name) const;
    std::vector<std::string> Scenes() const;
    SceneObject& Root() { return _root; }               ///< what stands here outlives the scenes

    /// A new, empty object.
    SceneObject& MakeObject(SceneObject& parent, std::string name);

    /// An object that never lives itself: only its copies do. Its name below "templates", a whole one, "scenes/House.json", or the
    /// place where it stands in another file. Throws a DataError if it is missing or broken.
    SceneObject& Template(const std::string& name);
    /// The whole names of all that were read so far.
    std::vector<std::string> Templates() const;
    /// Throws a DataError if there is none of this type.
    template <class T> T& Load(const std::string& name) {
        if (T* asset = dynamic_cast<T*>(&Load(typeid(T), name))) return *asset;
        ThrowWrongType(name);
    }
    Asset& Load(const std::type_info& type, const std::string& name);
    /// The same for what may be missing or broken, which gives null and a warning. TryLoad<SceneObject> asks for a template.
    template <class T> Ref<T> TryLoad(const std::string& name) {
        Ref<T> found;
        Try([&] {
            if constexpr (std::is_same_v<T, SceneObject>) found = Template(name);
            else found = Load<T>(name);
        });
        return found;
    }

    /// Forgets an asset before the next frame. Who still has it finds null there, and who loads it again gets a new one.
    void Unload(Asset& asset);

    /// The first live component of a class or interface, and all of them.
    template <class T> Ref<T> First(bool alsoInactive = false) const { return _root.GetBelow<T>(alsoInactive); }
    template <class T> std::vector<Ref<T>> All(bool alsoInactive = false) const { return _root.GetAllBelow<T>(alsoInactive); }
    /// The first object of a name, anywhere.
    Ref<SceneObject> Named(std::string_view name) const;
    Ref<SceneObject> Tagged(std::string_view tag) const;

    /// What the work throws is told, with its place, and holds up nobody else.
    static void Guard(const std::function<void()>& work, const Component* where = nullptr);

    template <class T> T& Service() {
        static const std::size_t INDEX = _serviceTypes++;
        if (INDEX < _services.size() && _services[INDEX]) return *static_cast<T*>(_services[INDEX].get());
        T* made = new T();                                  // it may ask for others
        Keep(INDEX, made, [](void* service) { delete static_cast<T*>(service); });
        return *made;
    }

private:
    friend class Component;
    friend class Loader;
    friend class Routine;
    friend class SceneObject;
    friend class Value;
    friend Delay After(double, Ref<Component>, std::function<void()>, Clock);
    friend Delay After(double, std::function<void()>, Clock);
    friend Delay Every(double, double, Ref<Component>, std::function<void()>, Clock);
    struct Listed { int order; unsigned hooks; std::uint64_t serial; Component* component; };
    struct Running { Component* owner; Routine routine; };
    struct Change { enum Kind { OPEN, OPEN_BESIDE, CLOSE } kind; std::string scene; std::shared_ptr<bool> isOver = {}; };
    struct Open_ { std::string name; Ref<SceneObject> top; };
    using AssetKey = std::pair<std::type_index, std::string>;

    void Run(Phase phase);
    void Each(unsigned hook, void (Component::*call)());
    void StartNew();
    void Tidy();
    void Advance(Wait::Turn turn);
    void Drive(const Component* owner, Routine routine, bool atOnce);
    void CallDelayed();
    Delay Keep(Delay::State state);
    void Keep(std::size_t index, void* service, void (*end)(void* service));
    Wait Request(Change change);
    const std::string& SceneAt(int number) const;
    void ChangeScenes();
    void OpenNow(const Change& change);
    void CloseNow(std::size_t index);
    std::unique_ptr<SceneObject> LoadScene(const std::string& scene);
    SceneObject& Template(const std::string& place, const std::function<std::unique_ptr<SceneObject>()>& load);
    Asset& Load(const AssetKey& key, const std::function<std::unique_ptr<Asset>()>& load);
    /// What stands in a file where its name would; that place is its name.
    SceneObject& Template(const Value& here);
    Asset& Load(const std::type_info& type, const Value& here);
    /// Ends the destroyed and all they own. Runs only when no callback is on the stack.
    void Bury();
    static void Report(std::exception_ptr problem, const Component* where);
    [[noreturn]] static void ThrowWrongType(const std::string& asset);
    /// Makes a warning of a DataError.
    static void Try(const std::function<void()>& load);
    static std::unique_ptr<SceneObject> Copy(const SceneObject& original);

    static inline World* _current = nullptr;
    static inline std::size_t _serviceTypes = 0;
    std::vector<std::function<void()>> _phases[PHASES];
    std::vector<std::shared_ptr<void>> _services;
    std::vector<std::size_t> _servicesByAge;
    std::mutex _postLock;
    std::vector<std::function<void()>> _posted;
    SceneObject _root;
    Ref<SceneObject> _scene;
    std::vector<Open_> _open;
    std::vector<Change> _changes;
    struct { std::string scene; std::unique_ptr<SceneObject> object; } _ready;
    std::map<std::string, std::unique_ptr<SceneObject>> _templates;
    std::map<AssetKey, std::shared_ptr<Asset>> _assets;
    std::vector<AssetKey> _loading;
    std::vector<Listed> _listed;
    std::vector<Ref<Component>> _new;
    std::vector<Running> _routines;
    std::vector<Delay> _delays;
    std::vector<Ref<SceneObject>> _doomedObjects;
    std::vector<Ref<Component>> _doomedComponents;
    double _owed = 0;
    std::uint64_t _serial = 0;
    Wait::Turn _turn = Wait::UPDATE;
};

/// A service: one of its kind a world, made when first asked for and ended with the world, the youngest first. What must outlive
/// scenes but not a test's world lives here.
template <class T> T& The() { return World::Get().Service<T>(); }
