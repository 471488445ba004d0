/*
 * Plays a game from code: fingers, keys and waits go in, and objects, fields, pictures and errors
 * are read out. Hands and waits move the game on through Frame, which throws StepFailed once an
 * error was logged that is not allowed, unless goesOn is set. Find resolves names and paths, and
 * PixelOf turns them into the pixels that fingers need. The log's sink and ERRORS are shared by
 * the whole process, so a new player takes both over from the one before.
 */
#include "Player.h"
#include "engine/canvas/Fingers.h"
#include "engine/data/Value.h"
#include "engine/data/Writer.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Stage.h"
#include "engine/physics/Collider.h"
#include <iostream>
#include <mutex>

static constexpr double FPS = 60;

/// What went wrong since the last player began. The log is written from any thread.
static std::mutex LOCK;
static std::vector<std::string> ERRORS;

static void Note(const Log::Line& line) {
    const std::string text = Log::ToText(line);
    std::cerr << text + '\n';
    const std::lock_guard guard(LOCK);
    if (line.kind >= Log::ERROR) ERRORS.push_back(text);
}

// Fixes frame rate and chance, and takes over the log before App is built, so that errors of the
// start are kept too.
static Start Repeatable(Start start) {
    if (start.fps <= 0) start.fps = FPS;
    if (!start.seed) start.seed = 1;
    Log::SetSink(Note);
    const std::lock_guard guard(LOCK);
    ERRORS.clear();
    return start;
}

static Start Unseen(const std::string& scene) {
    Start start;
    start.scene = scene;
    start.headless = true;
    return start;
}

Player::Player(const std::string& scene) : Player(Unseen(scene)) {}
// _frameLength reads start before app moves it away. Members are set up in the order of their
// declaration, so it has to be declared before app.
Player::Player(Start start) : _frameLength(1 / (start.fps > 0 ? start.fps : FPS)), app(Repeatable(std::move(start))) {}
// Runs before app is destroyed, so what is logged while the game ends is not noted.
Player::~Player() { Log::SetSink({}); }

// Time

void Player::Frame() {
    app.Frame();
    if (goesOn) return;
    // Errors stay in the list, so after the first one later frames throw as well, unless goesOn is
    // set or its text is allowed.
    if (const std::string errors = Errors(); !errors.empty()) throw StepFailed(errors);
}

void Player::Wait(double seconds) {
    // Half a frame less keeps rounding from adding a frame: 0.5 s at 60 end after 29.5 frames, so
    // exactly 30 are played; 0 s play none.
    for (const double end = world.clock() + seconds - 0.5 * _frameLength; world.clock() < end;) Frame();
}

void Player::Until(const std::string& object, double within) {
    Until([&] { const auto found = Find(object); return found && found->IsActive(); }, within);
    Frame();                                                    // fingers only reach what was shown
}

void Player::Until(const std::function<bool()>& holds, double within) {
    // The condition is asked before the time, so success in the last frame counts, and no frame
    // passes if it holds at once.
    for (const double end = world.clock() + within; !holds(); Frame())
        if (world.clock() > end) throw StepFailed("not after " + Writer::ToText(within) + " s");
}

// Hands

void Player::Press(const Place& place, int finger) {
    The<Fingers>().Down(finger, _fingers[finger] = PixelOf(place));
    Frame();
}

void Player::Move(const Place& place, int finger) {
    The<Fingers>().Move(finger, _fingers[finger] = PixelOf(place));
    Frame();
}

void Player::Lift(int finger) {
    The<Fingers>().Up(finger, _fingers[finger]);
    Frame();
}

void Player::Cancel(int finger) {
    The<Fingers>().Cancel(finger);
    Frame();
}

void Player::Tap(const Place& place, double seconds) {
    const Vec2 pixel = PixelOf(place);
    if (!place.object.empty()) {
        const auto object = Need(place.object), touched = The<Stage>().At(pixel);
        // Parts of the object and things it belongs to may catch the finger in its place, such as
        // a label on a button. Where nothing is touched, the tap goes ahead.
        if (touched && touched != object && !touched->IsBelow(*object) && !object->IsBelow(*touched))
            throw StepFailed("'" + touched->Path() + "' lies over it");
    }
    Press(pixel);
    Wait(seconds);
    Lift();
}

void Player::Drag(const Place& from, const Place& to, double seconds) {
    const Vec2 start = PixelOf(from);
    Press(start);
    const int steps = std::max(int(std::lround(seconds / _frameLength)), 1);
    // The target is looked up anew for each step, as it may move; the start stays. 0.5 s at 60 are
    // 30 moves, and the last share is 1, so the finger ends on the target.
    for (int i = 1; i <= steps; ++i) Move(Blend(start, PixelOf(to), float(i) / float(steps)));
    Lift();
}

void Player::Strike(Key key) {
    The<Device>().Press(key);
    The<Device>().Release(key);
    Frame();
    Frame();
}

void Player::Type(const std::string& text) {
    The<Device>().Type(text);
    Frame();
}

// Eyes

/// Visits all objects of a name, depth first; a visit that returns true ends the search. "Star#3" is the third among its neighbours.
static bool EachNamed(const SceneObject& from, std::string_view name, const std::function<bool(SceneObject&)>& visit) {
    // The object from is not tested itself. A hit that visit turns down still has its own children
    // searched.
    for (const Ref<SceneObject>& child : from.Children())
        if (((child->name == name || (name.find('#') != name.npos && from.Find(name) == child)) && visit(*child)) || EachNamed(*child, name, visit)) return true;
    return false;
}

Ref<SceneObject> Player::Find(std::string_view path) const {
    // The first name may stand anywhere in the scene; the rest is followed from there. The first
    // active match wins, else the first one found: for Shop/Door, a door in a hidden shop gives
    // way to one in a shown shop.
    const std::size_t slash = std::min(path.find('/'), path.size());
    Ref<SceneObject> best;
    EachNamed(world.Root(), path.substr(0, slash), [&](SceneObject& first) {
        const Ref<SceneObject> found = slash == path.size() ? Ref(first) : first.Find(path.substr(slash + 1));
        if (found && !best) best = found;
        if (found && found->IsActive()) best = found;
        return best && best->IsActive();
    });
    return best;
}

Ref<SceneObject> Player::Need(const std::string& path) const {
    if (const auto found = Find(path)) return found;
    throw StepFailed("there is no '" + path + "'");
}

/// Of its rectangle; a thing of the world has none, so there it is the middle of what fingers or eyes find first.
static Vec3 MiddleOf(const SceneObject& object) {
    if (object.Extent() != Vec2(0)) return Vec3(object.Bounds().Middle(), 0);
    // The collider or sprite may sit on an object below, so its middle goes by way of the world
    // back into the coordinates of this object.
    if (const auto collider = object.GetBelow<Collider>())
        return object.FromWorld() * Vec3(collider->Bounds().Middle(), collider->Object().WorldPosition().z);
    if (const auto sprite = object.GetBelow<Sprite>())
        return object.FromWorld() * (sprite->Object().ToWorld() * Vec3(sprite->Area().Middle(), 0));
    return Vec3(0);
}

Vec2 Player::PixelOf(const Place& place) const {
    if (place.object.empty()) return place.pixel;
    const auto object = Need(place.object);
    if (!object->IsActive()) throw StepFailed("'" + place.object + "' is switched off");
    const auto pixel = The<Stage>().ToPixels(*object, MiddleOf(*object));
    if (!pixel) throw StepFailed("no camera shows '" + place.object + "'");
    return *pixel;
}

std::optional<std::string> Player::Read(const std::string& field) const {
    const std::size_t slash = field.find('/');
    std::optional<std::string> text;
    // Objects of the name are tried until one yields the field; without a slash the answer is
    // empty.
    if (slash != field.npos)
        EachNamed(world.Root(), field.substr(0, slash), [&](SceneObject& first) { return bool(text = FieldText(first, field.substr(slash + 1))); });
    return text;
}

/// The fields that a fresh one of the type would not have.
static std::string Changes(const Tracked& thing, const Tracked& fresh, const Type& type) {
    std::string all;
    for (const Type::Field& field : type.fields) {
        // Compared as written text, so a field's type needs no comparison of its own.
        Writer now, before;
        field.Write(thing, now);
        field.Write(fresh, before);
        if (field.name != "name" && now.Written() != before.Written()) all += (all.empty() ? " " : ", ") + std::string(field.name) + " " + now.Written();
    }
    return all;
}

static std::string Described(const SceneObject& object, const std::string& indent) {
    std::string text = indent + object.name + Changes(object, SceneObject(), ::Type::Of(typeid(SceneObject))) + "\n";
    for (const Ref<Component>& component : object.GetAll<Component>())
        text += indent + "  * " + component->Class().name + (component->IsEnabled() ? "" : " (disabled)") +
                Changes(*component, *component->Class().make(), component->Class()) + "\n";
    for (const Ref<SceneObject>& child : object.Children()) text += Described(*child, indent + "  ");
    return text;
}

std::string Player::Dump(const std::string& object) const { return Described(*Need(object), ""); }

void Player::Shoot(const std::string& name) { app.Save(shots / (name + ".png")); }

std::string Player::Errors() const {
    // Note takes the same lock, and one thread can't lock a std::mutex twice, so nothing may be
    // logged while it is held. Allowed texts are sorted out here, not when noted, so they also
    // cover earlier errors.
    const std::lock_guard guard(LOCK);
    std::string all;
    for (const std::string& error : ERRORS)
        if (std::ranges::none_of(_allowed, [&](const std::string& text) { return error.find(text) != error.npos; })) all += error + "\n";
    return all;
}
