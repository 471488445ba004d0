/*
 * Starts the game, drives its frames, and passes pauses, focus and sizes on to the world and the
 * devices. The constructor finds the folders, loads the project, sets clock, files, settings and
 * language, opens a window unless headless, and plays two frames; later steps read what earlier
 * ones set, so their order matters. After that Frame has to be called again and again. It counts
 * in _frames, which is also the clock when a fixed rate is asked for. What hinders the start, or a
 * reason given by the device, leaves as an exception.
 */
#include "App.h"
#include "WindowEvents.h"
#include "engine/canvas/Fingers.h"
#include "engine/core/DateTime.h"
#include "engine/core/Random.h"
#include "engine/core/Workers.h"
#include "engine/data/Enum.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Host.h"
#include "engine/device/Settings.h"
#include "engine/device/Window.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"
#include "engine/net/HttpRequest.h"
#include "engine/sound/AudioMixer.h"
#include "engine/text/Fonts.h"
#include <SDL.h>
#include <charconv>
#include <malloc.h>

namespace fs = std::filesystem;

/// The folder that holds assets/, above the program.
static fs::path Home() {
    const std::unique_ptr<char, decltype(&SDL_free)> program(SDL_GetBasePath(), SDL_free);
    // The base path ends in a slash, so /game/bin/ is followed by /game/bin, /game and at last the
    // root, which has no relative part and ends the search.
    for (fs::path folder = program.get(); folder.has_relative_path(); folder = folder.parent_path())
        if (fs::exists(folder / "assets/project.json")) return folder;
    throw std::runtime_error("the program does not find its folder 'assets'");
}

/// What the start says of the machine, its clock and what it remembers.
static void Furnish(const Start& start, const Project& project) {
    // The order counts: the folder is chosen before it is locked, and settings are stored before
    // the language is read from them.
    if (start.seed) The<Random>().Seed(*start.seed);
    if (!start.data.empty()) The<Files>().SetFolder(start.data);
    else if (!start.headless) The<Files>().SetFolder(Files::OfUser(project.title));
    if (!The<Files>().Lock()) throw std::runtime_error(project.title + " is open already.");
    for (const auto& [key, value] : start.settings) {
        std::int64_t number = 0;
        const auto end = value.data() + value.size();
        // Stored as a number only if the digits use up the text: 12 and -3 are numbers, 12a and
        // 1.5 stay text.
        if (std::from_chars(value.data(), end, number).ptr == end && !value.empty()) The<Settings>().Set(key, number);
        else The<Settings>().Set(key, value);
    }
    if (!start.language.empty()) {
        The<Host>().SetLanguage(start.language);
        if (The<Host>().Language().empty()) throw std::runtime_error("no such language: " + start.language);
    } else if (const std::string chosen = The<Settings>().Text(Host::LANGUAGE_KEY); !chosen.empty()) The<Host>().SetLanguage(chosen);
    else if (start.headless) The<Host>().SetLanguage(project.language);             // a story reads the same on every machine
    if (!start.platform.empty()) {
        const auto platform = ParseEnum<Platform>(start.platform, true);
        if (!platform) throw std::runtime_error("no such platform: " + start.platform);
        The<Host>().platform = *platform;
        if (platform == Platform::IPhone) The<Stage>().safe = {{0.05f, 0}, {0.95f, 1}};         // it lies on its side, and its notch to the left or right
    }
    if (!start.date.empty()) {
        const auto date = DateTime::Parse(start.date);
        if (!date) throw std::runtime_error("no date: " + start.date);
        The<WallClock>().Set(*date);
    }
}

// 262144. Setting the threshold also stops glibc from raising it by itself when large blocks are
// freed.
static constexpr int LARGE = 256 << 10;                     // bytes

// Made at the first call, because other source files may register work while their statics are set
// up, when a plain variable here might not exist yet.
static auto& Beginnings() { static std::vector<void (*)()> all; return all; }

// The result lets a call stand as the initial value of a static variable, and so run before main.
bool App::BeforeFirstScene(void (*work)()) {
    Beginnings().push_back(work);
    return true;
}

App::App(Start start) : _start(std::move(start)) {
    const fs::path home = Home();
    for (const fs::path& folder : _start.assets)
        if (!fs::is_directory(folder)) throw std::runtime_error("no such folder: " + folder.string());
    world.resources.folders = _start.assets;
    for (const char* own : {"assets", "build/content"}) world.resources.folders.push_back(home / own);
    if (!_start.headless) mallopt(M_MMAP_THRESHOLD, LARGE); // bitmaps come and go: the system has their memory back at once, and small things leave few gaps
    world.LoadProject();
    // Time is counted, not measured: 90 frames at 60 are 1.5 seconds, however long they took. The
    // network is opened here only for a game on the machine's clock.
    if (_start.fps > 0) world.clock = [this] { return double(_frames) / _start.fps; };
    else The<Network>().isOpen = true;
    world.time.real = world.clock();                        // dates and waits may begin before the first frame
    Furnish(_start, world.project);

    The<Device>();
    The<Fingers>();
    The<Fonts>();                                           // they are read while the rest begins
    The<Stage>().size = _start.size;
    The<Stage>().isUnwatched = The<AudioMixer>().isUnheard = _start.headless;
    for (const auto work : Beginnings()) work();
    if (!_start.headless) OpenWindow();
    const std::string scene = NameOf(_start.scene.empty() ? world.project.start : _start.scene);
    world.Open(scene);
    Frame();
    // Asked after a frame, not right after Open. A scene in which no component is found counts as
    // not opened.
    if (!world.Scene().GetBelow<Component>(true)) throw std::runtime_error("scenes/" + scene + ".json can't be opened");
    Frame();
}

// Runs before the members are destroyed, so listeners still find the world and the window.
App::~App() { The<Device>().quitting(); }

void App::OpenWindow() {
    _window = std::make_unique<Window>(world.project.title, _start.size);
    _events = std::make_unique<WindowEvents>(*this, *_window);
    The<Stage>().OpenStudio();
    // Replaces the size that was asked for by the pixels the window really has; on dense screens
    // the two can differ.
    The<Stage>().size = _window->Pixels();
    The<Device>().dotsPerInch = _window->DotsPerInch();
    The<Device>().browser = [](const std::string& address) { SDL_OpenURL(address.c_str()); };
    The<AudioMixer>().OpenDevice();
    world.During(World::SHOWN, [this] { _window->Show(); });
}

/// Makes a scene round a template: in the world or, if it has a rectangle, on a canvas.
static std::string Exhibit(const std::string& name) {
    World& world = World::Get();
    // Without a slash rfind gives npos, and npos + 1 is 0, so the whole name stays; toys/Ball
    // becomes Ball.
    const std::string thing = R"({ "name": ")" + name.substr(name.rfind('/') + 1) + R"(", "template": ")" + name + R"(" })";
    world.resources.memory["scenes/" + name + ".json"] =
        R"({ "children": [ { "name": "Camera", "tag": "MainCamera", "position": [0, 0, -10], "Camera": { "background": "mint" } }, )" +
        (world.Template(name).Extent() == Vec2(0) ? thing : R"({ "name": "Canvas", "Canvas": {}, "PointerEvents": {}, "children": [ )" + thing + " ] }") + " ] }";
    return name;
}

std::string App::NameOf(const std::string& scene) {
    if (!fs::is_regular_file(scene)) return scene;
    const fs::path file = fs::canonical(scene);
    for (const fs::path& folder : world.resources.folders) {
        // Links are resolved on both sides, since the comparison is by text alone. In /game/assets
        // the file /game/assets/scenes/town/Park.json has the kind scenes and the name town/Park.
        // A file outside gives .. or nothing, and the next folder is tried.
        const fs::path inner = file.lexically_relative(fs::weakly_canonical(folder)), kind = inner.empty() ? ".." : *inner.begin();
        const std::string name = inner.lexically_relative(kind).replace_extension();
        if (kind == "scenes") return name;
        if (kind == "templates") return Exhibit(name);
        if (kind != "..") return inner;
    }
    world.resources.folders.insert(world.resources.folders.begin(), file.parent_path());
    return file.filename();
}

void App::Frame() {
    // Counted in a pause too, so a fixed clock goes on.
    ++_frames;
    if (_events) _events->Take(_isPaused);
    // Background work is brought to its end here, so that its results do not come sooner or later
    // with the speed of the machine.
    if (_start.headless) The<Workers>().Finish();
    if (!_isPaused) world.Frame();
    if (const std::string& reason = The<Device>().Reason(); !reason.empty()) throw std::runtime_error(reason);
}

void App::Pause(bool isPaused) {
    if (std::exchange(_isPaused, isPaused) == isPaused) return;
    The<AudioMixer>().SetSuspended(isPaused);
    world.Pause(isPaused);
    if (isPaused) The<Settings>().Write();                  // a phone ends sleeping apps without a word
}

void App::Focus(bool hasFocus) {
    if (!hasFocus) The<Fingers>().Cancel();
    world.Focus(hasFocus);
}

void App::Resize(Vec2 size) {
    // A window that already has this size is left alone, so a report of its own change does not
    // set off another.
    if (_window && _window->Pixels() != size) _window->Resize(size);
    The<Stage>().size = max(size, 1.0f);                    // where nothing has room, places would be no numbers, and stay so
}

void App::Save(const fs::path& file) {
    if (!Files::Write(file, The<Stage>().Picture().ToPng())) throw std::runtime_error("can't write " + file.string());
}
