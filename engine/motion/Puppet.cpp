/*
 * Builds a tree of objects from a rig while the component is read, and hangs clothes and a hat on
 * that tree afterwards. The rig has to be read first, because parts and slots are looked up in it
 * by name before their objects are found below the puppet. Clothes become children of parts, a hat
 * becomes a child of the slot "hat". A hat put on at once and one that falls on are both fitted by
 * Seat; the falling one is then set back to its start and tweened to the fit. The late update
 * settles which parts and orders are shown.
 */
#include "Puppet.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"

COMPONENT(Puppet, 10);                              // after those that move its parts

constexpr float PICTURE_SIZE = 32, FALL_SECONDS = 0.25f, HOP_SECONDS = 0.5f;
constexpr char PICTURES[] = "pictures/";

/// From one point of the drawings' canvas to another, in the world's units.
static Vec3 Way(Vec2 from, Vec2 to) { return Vec3(to.x - from.x, from.y - to.y, 0) / Sprite::UNITS; }

// Building

void Read(const Value& value, Puppet::Body& body) {
    if (body.rig) value.Fail("the puppet is built already");
    Read(value, body.rig);
    const Rig& rig = *body.rig;
    std::map<std::string, SceneObject*> made;
    // Makes one part and, before it, its parent, so the order of the map does not matter. An entry
    // that is still null marks a part in the making: when a chain of parents leads back to it,
    // reading fails instead of recursing without end.
    const auto build = [&](const auto& self, const std::string& name) -> SceneObject& {
        const auto [done, isNew] = made.try_emplace(name, nullptr);
        if (!isNew && !done->second) value.Fail("the part '" + name + "' hangs on itself");
        if (!isNew) return *done->second;
        const auto part = rig.parts.find(name);
        if (part == rig.parts.end()) value.Fail("the rig has no part '" + name + "'");
        const Rig::Part& own = part->second;
        SceneObject& parent = own.parent.empty() ? value.Holder() : self(self, own.parent);
        SceneObject& object = World::Get().MakeObject(parent, name);
        // Each object stands at its pivot, measured from the parent's pivot, or from the rig's
        // ground for a part without a parent. From (100, 200) to (130, 150) the way is 30 right
        // and 50 up, divided by Sprite::UNITS, since drawings count y downwards.
        object.position = Way(own.parent.empty() ? rig.ground : rig.parts.at(own.parent).pivot, own.pivot);
        const auto sprite = object.Add<Sprite>();
        sprite->art = rig.Drawing(name, own.art);
        sprite->origin = own.pivot;
        sprite->order = own.order;
        return *(made[name] = &object);
    };
    for (const auto& [name, part] : rig.parts) build(build, name);
    for (const auto& [name, slot] : rig.slots) {
        SceneObject& object = World::Get().MakeObject(build(build, slot.part), name);
        object.position = Way(rig.parts.at(slot.part).pivot, slot.at);
        // Drawings turn clockwise and the world the other way, hence the minus.
        object.rotation = -slot.turn;
    }
}

void Write(Writer& writer, const Puppet::Body& body) { Write(writer, body.rig); }

// Climbs from the part through its parents and puts each name in front, so a hand on an arm on a
// body gives "/body/arm/hand"; the first slash is cut off. An empty parent ends the climb. The
// answer is kept for the next call, a null one too.
Ref<SceneObject> Puppet::Part(const std::string& name) const {
    const auto [at, isNew] = _parts.try_emplace(name);
    if (!isNew) return at->second;
    const auto& parts = Frame().parts;
    std::string path;
    for (auto part = parts.find(name); part != parts.end(); part = parts.find(part->second.parent)) path = "/" + part->first + path;
    return at->second = path.empty() ? nullptr : Object().Find(path.substr(1));
}

SceneObject& Puppet::Slot(const std::string& name) const { return *Part(Frame().slots.at(name).part)->Find(name); }

// Clothes and hats

void Puppet::OnCreate() {
    // Clothes that were read along with the component are kept; dressing again would only replace
    // them.
    if (!_outfit.empty() && _clothes.empty()) Dress(_outfit);
}

void Puppet::OnStart() {
    for (const auto& [name, part] : Frame().parts) {
        std::vector<std::string> looks;
        for (const std::string& look : part.looks) looks.push_back(Frame().Drawing(name, look));
        if (!looks.empty()) Part(name)->Get<Sprite>()->Prepare(std::move(looks));
    }
}

// The outfit comes by value, so OnCreate can pass _outfit itself although it is overwritten here.
// The old clothes go first, even if nothing is found for the new name.
void Puppet::Dress(std::string outfit) {
    for (const auto& cloth : std::exchange(_clothes, {}))
        if (cloth) cloth->Destroy();
    _outfit = std::move(outfit);
    if (_outfit.empty()) return;
    const bool isDrawing = World::Get().resources.Has("art/" + _outfit + ".svg");
    for (const auto& [name, part] : Frame().parts) {
        // A single drawing hangs on the body alone; otherwise each part is asked for a drawing of
        // its own name, and those without one stay bare.
        if (isDrawing && name != "body") continue;
        const std::string art = isDrawing ? _outfit : Frame().Folder() + "clothes/" + _outfit + "/" + name;
        if (!World::Get().resources.Has("art/" + art + ".svg")) continue;
        SceneObject& cloth = World::Get().MakeObject(*Part(name), "cloth");
        const auto sprite = cloth.Add<Sprite>();
        sprite->art = art;
        // With the pivot of its part as origin, a drawing on the same canvas lies exactly over the
        // part.
        sprite->origin = part.pivot;
        _clothes.push_back(cloth);
    }
    if (_clothes.empty()) Log::Warning("no outfit '" + _outfit + "'", Object().Path());
}

void Puppet::Wear(std::string name) {
    // The old hat goes before the name is looked up, so an unknown name leaves the head bare.
    if (_hat) _hat->Destroy();
    _hat = nullptr;
    if (name.empty()) return;
    const auto& hats = Frame().hats->hats;
    const auto hat = hats.find(name);
    if (hat == hats.end()) return Log::Warning("no hat '" + name + "'", Object().Path());
    SceneObject& made = World::Get().MakeObject(Slot("hat"), name);
    made.Add<Sprite>()->art = PICTURES + hat->second.picture;
    Seat(made, hat->second);
    _hatScale.reset();
    _hatOrigin.reset();
    _hatOrder = 0;
}

bool Puppet::Catch(SceneObject& thing) {
    const auto sprite = thing.Get<Sprite>();
    const auto& hats = Frame().hats->hats;
    // A hat is known by its picture alone; a thing without a sprite matches none.
    const auto hat = std::find_if(hats.begin(), hats.end(), [&](const auto& one) { return sprite && sprite->art == PICTURES + one.second.picture; });
    if (hat == hats.end()) return false;
    DropHat();
    _hatScale = thing.scale;
    _hatOrigin = sprite->origin;
    _hatOrder = sprite->order;
    thing.SetParent(Slot("hat"), Keep::WorldPlace);
    // Where the hat's seat is now, in the slot's space. It has to be found before Seat changes the
    // origin, or the picture would jump. Without an origin the middle (16, 16) counts, so a seat
    // at (16, 28) lies 12 units below it.
    const Vec3 at = thing.ToParent() * Way(sprite->origin.value_or(Vec2(PICTURE_SIZE / 2)), hat->second.seat);
    const Angles rotation = thing.rotation;
    const Scale scale = thing.scale;
    Seat(thing, hat->second);
    // Seat has set the final fit; these two lines take it as the goal of the tweens and put the
    // starting values back.
    const Angles seated = std::exchange(thing.rotation, rotation);
    const Scale fitting = std::exchange(thing.scale, scale);
    thing.position = at;
    // The time grows with the root of the height, as in a real fall: a distance of 4 takes 0.5
    // seconds.
    const float seconds = std::sqrt(length(at)) * FALL_SECONDS;
    _fall = Sequence(this).Append(To(thing, thing.position, Vec3(0), seconds).Ease(Ease::InQuad)).Join(TurnTo(thing, seated, seconds))
        .Join(To(thing, thing.scale, fitting, seconds)).OnDone([this] { hatLanded(); });
    return true;
}

void Puppet::Seat(SceneObject& object, const ::Hat& hat) {
    const Rig::Slot& slot = Frame().slots.at("hat");
    // Scales the picture to the slot: a slot 100 wide and a hat of width 1 give 100 / 32 = 3.125.
    const float size = slot.width * hat.width / PICTURE_SIZE;
    const auto sprite = object.Get<Sprite>();
    sprite->origin = hat.seat;
    sprite->order = slot.order;
    object.position = Vec3(0);
    object.rotation = -hat.turn;
    object.scale = Vec3(hat.flip ? -size : size, size, 1);
    _hat = object;
}

void Puppet::DropHat() {
    if (!_hat) return;
    // Forgotten at once, so the late update shows the parts under it again while it still hops.
    SceneObject& hat = *std::exchange(_hat, nullptr);
    SceneObject& room = *Object().Parent();
    const Vec3 head = hat.WorldPosition(), feet = Object().WorldPosition();
    // It lands to the left of a puppet with a positive x scale, and to the right of a mirrored
    // one.
    const float side = Object().scale.x > 0 ? -1.0f : 1.0f;
    hat.SetParent(room, Keep::WorldPlace);
    const auto sprite = hat.Get<Sprite>();
    sprite->origin = _hatOrigin;
    sprite->order = _hatOrder;
    if (_hatScale) To(hat, hat.scale, *_hatScale, HOP_SECONDS);
    TurnTo(hat, 0, HOP_SECONDS);
    Along(hat, {head + Vec3(side * 0.6f, 0.4f, 0), feet + Vec3(side * 1.2f, 0.2f, 0)}, HOP_SECONDS).Ease(Ease::InSine);
}

void Puppet::OnLateUpdate() {
    // Whoever moves the hat to another parent takes it off. This comes before the loop, so that
    // hidden parts return in the same update.
    if (_hat && _hat->Parent() != Ref(Slot("hat"))) _hat = nullptr;
    for (const auto& [name, part] : Frame().parts)
        if (!part.underHat) Part(name)->SetActive(!_hat || _fall.Running());
    // The order of a part may change while it moves, so its cloth takes it over anew each time.
    for (const auto& cloth : _clothes)
        if (cloth) cloth->Get<Sprite>()->order = cloth->Parent()->Get<Sprite>()->order;
}
