/*
 * Carries the world to the screen each time the render phase comes. Show arranges and measures the
 * tree, draws cameras that have a target, then has Collect walk the tree once for each camera and
 * once for the canvases, filling the one shared draw list. A View goes down that walk by value,
 * changed by each object on the way. Drawings missing on a first walk are painted and the walk is
 * repeated. Touch areas are gathered on the same walks and kept for At, and objects learn at the
 * end whether they came into sight or left it.
 */
#include "Stage.h"
#include "Camera.h"
#include "Flat.h"
#include "Gl.h"
#include "Offscreen.h"
#include "Sprite.h"
#include "Studio.h"
#include "engine/core/Type.h"
#include "engine/data/Ahead.h"

Stage::Stage() : _list(std::make_unique<draw::DrawList>(false)) {
    World::Get().During(World::RENDER, [this] { Show(); });
    World::Get().preparing.Add(this, &Stage::Prepare);
    World::Get().closed.Add(this, &Stage::Forget);
    The<Ahead>().made.Add(this, &Stage::ReadDrawings);
}

Stage::~Stage() = default;

/// A program is made when it first draws, and again for a crowded picture, which takes longer than a frame: those of growing and of cut
/// shapes, and of solid parts that are drawn first, are made before there are pictures.
static void WarmUp(draw::Studio& studio) {
    if (!World::Get().resources.Has("looks/" + studio.enlarged.look + ".frag")) return;
    const Box pixel{{0, 0}, {1, 1}};
    draw::Region plain = studio.white;
    // White is a single point, so it is widened by a texel to each side to have an extent.
    plain.from -= plain.texel;
    plain.to += plain.texel;
    draw::Region pattern = plain;
    pattern.paint = 0;                                      // its solid parts are not laid on as one colour
    for (const int solid : {1, 6}) {                        // so many make a crowd
        draw::DrawList list(true);
        View view;
        view.list = &list;
        view.clip = pixel;
        for (int i = 0; i < solid; ++i) view.Draw(i % 2 ? pattern : plain, {{0, 0}, {0.9f, 1}}, {});       // what fills the picture would hide the others
        view.Draw(studio.white, pixel, {Color(1, 1, 1, 0.5f)});
        view.Draw(studio.white, pixel, {Color(), 0, &studio.enlarged});
        view.Mask(studio.white, pixel);
        view.Draw(studio.white, pixel, {});
        studio.renderer.Draw(list, draw::Target(1, 1));
    }
}

// Null while a list only gathers touch areas or measures, so callers must do without a studio
// then.
draw::Studio* draw::StudioFor(const View& view) { return view.list->isForEyes ? The<Stage>().Studio() : nullptr; }

void Stage::OpenStudio() {
    _studio = std::make_unique<draw::Studio>();
    _studio->enlarged.look = "enlarged";
    const std::vector<std::uint8_t> white(8 * 8 * 4, 255);
    _studio->white = _studio->atlas.Add({white, 4, 4});
    // All corners read the same middle point, so neighbours in the atlas cannot bleed in.
    _studio->white.from = _studio->white.to = (_studio->white.from + _studio->white.to) / 2.0f;
    WarmUp(*_studio);
}

void Stage::OpenHiddenStudio() {
    CloseStudio();
    _context = std::make_unique<draw::Offscreen>();
    OpenStudio();
}

void Stage::CloseStudio() {
    // Before the context, since the renderer's destructor makes GL calls.
    _studio.reset();
    _context.reset();
}

/// Visits the canvases, and not what is in them.
static void EachFlat(SceneObject& object, const std::function<void(SceneObject&)>& visit) {
    if (object.Get<Flat>()) return visit(object);
    object.EachActive([&](SceneObject& child) { EachFlat(child, visit); });
}

/// Visits the sprites that a camera will show.
static void EachSprite(const SceneObject& object, const std::function<void(const Sprite&)>& visit) {
    if (object.Get<Flat>()) return;
    if (const auto sprite = object.Get<Sprite>(); sprite && !sprite->art.empty()) visit(*sprite);
    // Goes through Children and not EachActive, so drawings of objects that are not yet active are
    // made ready too.
    for (const auto& child : object.Children()) EachSprite(*child, visit);
}

void Stage::Prepare(SceneObject& scene) {
    if (!_studio || isUnwatched || !scene.GetBelow<Camera>(true)) return;
    // Makes IsWaiting true until the next Show has run to its end.
    _isNew = true;
    PaintAhead(scene);
}

void Stage::ReadDrawings(const SceneObject& object) {
    if (!_studio || isUnwatched) return;
    std::set<std::string> drawings;
    EachSprite(object, [&](const Sprite& sprite) { drawings.insert(sprite.art); });
    The<draw::DrawingFiles>().ReadAhead(drawings);
}

void Stage::PaintAhead(const SceneObject& object) {
    Ref<Camera> camera = object.GetBelow<Camera>(true);
    // An object without a camera below it is taken to be seen by the first one.
    if (!camera && !cameras.empty()) camera = cameras.front();
    if (!_studio || isUnwatched || !camera) return;
    EachSprite(object, [&](const Sprite& sprite) {
        View view;
        view.look = camera->Lens() * sprite.Object().ToWorld();
        const Vec2 size = sprite.Area().Size();
        // Must be reckoned as in Sprite::Paint, or another size is painted than the one asked for
        // later.
        _studio->art.Prepare(sprite.art, std::max(size.x, size.y) * view.PixelsPerUnit());
    });
}

void Stage::PaintAhead(const std::string& art) {
    if (!_studio || isUnwatched || art.empty()) return;
    // Large enough to cover the picture: 200 by 100 on 800 by 600 has ratios 4 and 6, so the
    // longer side gets 1200.
    const Vec2 own = draw::VectorArt::BoxOf(art).Size(), ratio = Vec2(Pixels()) / own;
    _studio->art.Prepare(art, std::max(own.x, own.y) * std::max(ratio.x, ratio.y));
}

bool Stage::IsWaiting() const { return _isNew || (_studio && !isUnwatched && _studio->art.HasWishes()); }

void Stage::Forget(const std::string&) {
    if (_studio) _studio->art.Tidy();
}

static void Arrange(SceneObject& object) {
    // Children first, so that a parent can arrange by sizes already settled.
    object.EachActive(Arrange);
    object.Tell(Type::ARRANGE, &Component::OnArrange);
}

Vec2 Stage::Measure(SceneObject& object) {
    Arrange(object);
    return object.Extent();
}

static void NoteSizes(SceneObject& object) {
    object.NoteSize();
    object.EachActive(NoteSizes);
}

std::vector<Camera*> Stage::FarToNear() const {
    std::vector<Camera*> all;
    for (const Ref<Camera>& camera : cameras)
        if (!camera->target) all.push_back(camera.Get());
    std::stable_sort(all.begin(), all.end(), [](const Camera* a, const Camera* b) { return a->depth < b->depth; });
    // Null stands for the canvases; Collect also takes it as the sign that the screen is meant.
    all.push_back(nullptr);
    return all;
}

View Stage::Begin(Camera* camera, draw::DrawList& list) const {
    View view;
    view.camera = camera;
    view.list = &list;
    view.group = list.AddGroup(0, {});
    view.clip = {{0, 0}, size};
    if (camera) {
        view.clip = camera->Frame();
        view.lens = view.place = view.look = camera->Lens();
        // Fingers reach only what is on the screen.
        view.isTouchable = !camera->target;
    } else view.isHidden = view.isFlat = true;              // the canvases show themselves
    return view;
}

/// From the view of the parent to the object's own.
static void Enter(const SceneObject& object, View& view) {
    const Matrix step = object.ToParent();
    view.place *= step;
    view.look *= step;
    if (!view.isFlat) view.sort.distance = view.look[3].z;
    // Comes after the matrices, so a component like Perspective bends the look of the object
    // itself and of all below it, while place stays unbent.
    object.Tell(Type::SHADE, &Component::OnShade, view);
}

/// From the view of the whole world to that of the object's parent.
static void Approach(const SceneObject& object, View& view) {
    const auto parent = object.Parent();
    if (!parent) return;
    // Goes up first and enters on the way back, so matrices are multiplied from the root
    // downwards.
    Approach(*parent, view);
    Enter(*parent, view);
}

/// Whether this pass draws the object: things behind the camera or too near are not there for it.
static bool IsShown(const SceneObject& object, const View& view) {
    return !view.isHidden && (!view.camera || (view.camera->layers.Has(object.layer) && view.look[3].z >= view.camera->nearest));
}

std::optional<Vec2> Stage::ToPixels(const SceneObject& object, const Vec3& point) const {
    // From the back: the canvases, then the nearest camera, and the first that shows the object
    // decides.
    for (auto all = FarToNear(); !all.empty(); all.pop_back()) {
        draw::DrawList list(false);
        View view = Begin(all.back(), list);
        Approach(object, view);
        Enter(object, view);
        if (IsShown(object, view)) return view.ToPixels(point);
    }
    return std::nullopt;
}

void Stage::Show() {
    SceneObject& root = World::Get().Root();
    // Everything that follows reads places and sizes, so arranging must be done first.
    Measure(root);
    NoteSizes(root);
    // Targets go before the screen, which may show them as textures in this same picture.
    for (const Ref<Camera>& camera : cameras)
        if (camera->target && !isUnwatched) DrawTarget(*camera);

    _areas.clear();
    _list->isForEyes = _studio && !isUnwatched;
    draw::DrawList& list = Collect(FarToNear());
    std::vector<Area> sorted;
    for (const draw::DrawList::Step& step : list.Sorted())
        if (step.kind == draw::DrawList::TOUCH) sorted.push_back(_areas[step.index]);
    // Steps name areas by the order of the walk; now they lie as drawn, the last on top, as At
    // expects.
    _areas = std::move(sorted);
    if (list.isForEyes) DrawScreen(list);
    _isNew = false;
    TellSeen();
}

void Stage::DrawScreen(draw::DrawList& list) {
    const glm::ivec2 pixels = Pixels();
    auto& screen = _studio->screen;
    if (!screen || screen->width != pixels.x || screen->height != pixels.y) {
        if (screen) _studio->art.Tidy();                    // drawings in the sizes of the window before
        screen = std::make_unique<draw::Target>(pixels.x, pixels.y, _context ? draw::Target::SHEET : draw::Target::WINDOW);
        _studio->renderer.MakeSheet(0, *screen);
    }
    _studio->renderer.Draw(list, *screen);
    if (_context) glFinish();                               // no window waits for the pictures, so they would queue up
}

void Stage::DrawTarget(Camera& camera) {
    if (isUnwatched && !_studio) OpenHiddenStudio();
    Measure(World::Get().Root());                           // what was shown or moved just now counts
    _list->isForEyes = _studio != nullptr;
    draw::DrawList& list = Collect({&camera});
    if (_studio) _studio->renderer.Draw(list, camera.target->Sheet());
}

// The result is the stage's own list and holds until the next call; cameras must not be empty, as
// its last entry is read.
draw::DrawList& Stage::Collect(const std::vector<Camera*>& cameras) {
    const auto look = [&] {
        _list->Clear();
        if (!cameras.back()) _list->AddClearing(0, {{{0, 0}, size}, {0, 0, 0, 1}});         // the screen begins anew
        for (Camera* camera : cameras) {
            const View view = Begin(camera, *_list);
            if (camera && !camera->keepsPicture) _list->AddClearing(view.group, {view.clip, camera->background});
            if (camera) Look(World::Get().Root(), view);
            else EachFlat(World::Get().Root(), [&](SceneObject& flat) {
                View own = view;
                Approach(flat, own);
                Look(flat, own);
            });
        }
    };
    // Areas of earlier calls stay; a repeated walk drops only its own.
    const std::size_t areas = _areas.size();
    const bool isScreen = !cameras.back();
    if (_list->isForEyes) _studio->art.CollectWishes(isScreen && !isUnwatched);
    look();
    if (!_list->isForEyes) return *_list;
    const auto fulfil = [&] {
        if (!isScreen) return _studio->art.FulfilWishes();
        const auto seen = _studio->art.HasWishes() ? _list->Textures({{0, 0}, size}) : std::set<std::uint32_t>();
        return _studio->art.FulfilWishes(&seen);
    };
    while (fulfil()) {                                      // now with what was missing
        _areas.resize(areas);
        look();
    }
    return *_list;
}

static bool Has(const std::vector<Ref<SceneObject>>& all, const Ref<SceneObject>& one) { return std::find(all.begin(), all.end(), one) != all.end(); }

void Stage::Look(SceneObject& object, View view) {
    Enter(object, view);
    // Hidden ends the walk for everything below, while an object that IsShown refuses, by layer or
    // by nearness, still has its children visited.
    if (view.isHidden) return;
    if (IsShown(object, view)) {
        // Lowered so that only this object's own drawing can raise it; the former value is added
        // again below.
        const bool hadSeen = std::exchange(view.list->wasSeen, false);
        object.Tell(Type::DRAW, &Component::OnDraw, view);
        // Several cameras may show it, and a walk may be repeated, yet it is noted once.
        if (view.list->wasSeen && object.Hears(Type::SEEN) && !Has(_seen, object)) _seen.push_back(object);
        view.list->wasSeen |= hadSeen;
    }
    object.EachActive([&](SceneObject& child) { Look(child, view); });
}

void Stage::TellSeen() {
    // If A and B were seen before and B and C are now, A is told false, C true and B nothing.
    const auto now = std::exchange(_seen, {}), before = std::exchange(_wereSeen, now);
    for (const auto& object : before)
        if (object && !Has(now, object)) object->Tell(Type::SEEN, &Component::OnSeen, false);
    for (const auto& object : now)
        if (object && !Has(before, object)) object->Tell(Type::SEEN, &Component::OnSeen, true);
}

draw::Image Stage::Picture() {
    const bool isInWindow = _studio && !_context;
    // Without a window the last screen is read back, or an empty image if there was none.
    if (!isUnwatched && !isInWindow) return _studio && _studio->screen ? _studio->screen->Read() : draw::Image(int(size.x), int(size.y));
    if (!_studio) OpenHiddenStudio();
    if (isUnwatched)
        for (const Ref<Camera>& camera : cameras)
            if (camera->target) DrawTarget(*camera);
    const std::vector<Area> areas = _areas;                 // fingers keep to what was shown
    _list->isForEyes = true;
    if (isUnwatched) Collect(FarToNear());                  // letters see that they rest
    const glm::ivec2 pixels = Pixels();
    auto& sheet = _studio->picture;
    if (!sheet || sheet->width != pixels.x || sheet->height != pixels.y) sheet = std::make_unique<draw::Target>(pixels.x, pixels.y);
    _studio->renderer.Draw(Collect(FarToNear()), *sheet);
    // Collect has added the areas again, in the order of the walk; the sorted ones come back.
    _areas = areas;
    return sheet->Read();
}

std::uint32_t Stage::AddArea(const Area& area) {
    _areas.push_back(area);
    return std::uint32_t(_areas.size() - 1);
}

static bool Holds(const Stage::Area& area, Vec2 point) {
    if (!area.clip.Has(point)) return false;
    int left = 0;
    for (int i = 0; i < 4; ++i) {
        const Vec2 a = area.corners[i], side = area.corners[(i + 1) % 4] - a;
        // A point in the square scores 4, or 0 if it is mirrored; right of the unit square it
        // scores 3 and is outside.
        left += side.x * (point.y - a.y) >= side.y * (point.x - a.x);
    }
    return left % 4 == 0;                                   // on the same side of all four, also when mirrored
}

Ref<SceneObject> Stage::At(Vec2 pixel) const {
    // Searched from the back, so the topmost wins; things that ended or were switched off since
    // the last picture let the finger through.
    const auto found = std::find_if(_areas.rbegin(), _areas.rend(),
                                    [&](const Area& area) { return Holds(area, pixel) && area.object && area.object->IsActive() && !area.object->IsEnding(); });
    return found == _areas.rend() ? nullptr : found->object;
}
