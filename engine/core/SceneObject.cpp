/*
 * Keeps the tree of scene objects: their life, parentage and place, and searches by path or class.
 * Parents own their children through unique_ptr; Detach and Attach hand that ownership on, and
 * _parent only points back. What can switch a whole branch on or off (SetActive, SetParent,
 * Instantiate) ends in Settle, which settles the branch's components by class order. Destroy only
 * marks an object and queues it with the world, so it stays in its row for a while, and counting
 * and searching skip it. World places are worked out by climbing the parents at each call.
 */
#include "Type.h"

// Life

bool SceneObject::IsActive() const {
    // The climb must reach the world's own root: a template or a detached branch is inactive even
    // if every object in it is switched on.
    const SceneObject* top = this;
    for (; top->_active && !top->_gone; top = top->_parent)
        if (!top->_parent) return top == &World::Get()._root;
    return false;
}

bool SceneObject::IsEnding() const {
    for (const SceneObject* at = this; at; at = at->_parent)
        if (at->_doomed) return true;
    return false;
}

void SceneObject::SetActive(bool active) {
    if (std::exchange(_active, active) != active) Settle();
}

void SceneObject::Settle() {
    // Callbacks may add components or move objects, so the branch is listed first and its vectors
    // are not walked meanwhile. Collect puts parents before children, and the stable sort keeps
    // that among equal orders.
    std::vector<Component*> all;
    Collect(all);
    const auto isEarlier = [](const Component* a, const Component* b) { return a->_type->order < b->_type->order; };
    if (!std::is_sorted(all.begin(), all.end(), isEarlier)) std::stable_sort(all.begin(), all.end(), isEarlier);
    for (Component* component : all) component->Settle();       // nothing is freed while callbacks run
}

void SceneObject::Collect(std::vector<Component*>& all) const {
    for (const auto& component : _components) all.push_back(component.get());
    for (const auto& child : _children) child->Collect(all);
}

Component& SceneObject::Attach(const Type& type) {
    auto& component = *_components.emplace_back(type.make());
    component._object = this;
    component._type = &type;
    // Bits are only added. A clear bit proves that no component here has the hook; a set one must
    // be checked against the components, as Hears does.
    _hooks |= type.hooks;
    component._serial = ++World::Get()._serial;
    return component;
}

Component& SceneObject::Add(const std::type_info& type) {
    Component& component = Attach(Type::Of(type));
    component.Settle();
    return component;
}

Ref<SceneObject> SceneObject::Instantiate(SceneObject* parent, const std::function<void(SceneObject&)>& prepare) const {
    auto copy = World::Copy(*this);
    // Runs while the copy is outside the tree, so the Settle below already sees the caller's
    // changes and the final parent.
    if (prepare) prepare(*copy);
    SceneObject& object = (parent ? *parent : World::Get().Scene()).Attach(std::move(copy));
    object.Settle();
    return object;
}

void SceneObject::Destroy() {
    if (!std::exchange(_doomed, true)) World::Get()._doomedObjects.push_back(this);
}

bool SceneObject::Hears(unsigned hooks) const {
    return _hooks & hooks && std::any_of(_components.begin(), _components.end(), [&](const auto& one) { return one->_type->hooks & hooks && one->_live && !one->_doomed; });
}

// The tree

SceneObject& SceneObject::Attach(std::unique_ptr<SceneObject> child) {
    child->_parent = this;
    _children.push_back(std::move(child));
    return *_children.back();
}

// Needs a parent. The result owns the object: dropping it frees the object and all below it.
std::unique_ptr<SceneObject> SceneObject::Detach() {
    auto& row = _parent->_children;
    const auto at = std::find_if(row.begin(), row.end(), [this](const auto& child) { return child.get() == this; });
    auto self = std::move(*at);
    row.erase(at);
    _parent = nullptr;
    return self;
}

void SceneObject::SetParent(SceneObject& parent, Keep keep) {
    if (&parent == _parent) return;
    if (&parent == this || parent.IsBelow(*this)) throw std::runtime_error("'" + name + "' can't be put below itself");
    if (!_parent) throw std::runtime_error("'" + name + "' has no place in the world");
    // Read before the move, since all three depend on the old ancestors.
    const Vec3 place = WorldPosition(), size = WorldScale();
    const Quat turn = WorldRotation();
    parent.Attach(Detach());
    if (keep == Keep::WorldPlace) {
        SetWorldScale(size);
        SetWorldRotation(turn);
        SetWorldPosition(place);
    }
    // Needed even if the place is kept: the new ancestors may be active where the old were not, or
    // the reverse.
    Settle();
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    for (const SceneObject* at = _parent; at; at = at->_parent)
        if (at == &other) return true;
    return false;
}

SceneObject& SceneObject::Top() const {
    const SceneObject* at = this;
    while (at->_parent && at->_parent != &World::Get()._root) at = at->_parent;
    return const_cast<SceneObject&>(*at);
}

std::vector<Ref<SceneObject>> SceneObject::Children() const {
    std::vector<Ref<SceneObject>> result;
    for (const auto& child : _children)
        if (!child->_doomed) result.push_back(child.get());
    return result;
}

int SceneObject::Index() const {
    int index = 0;
    if (_parent)
        for (const auto& child : _parent->_children) {
            if (child.get() == this) break;
            index += !child->_doomed;
        }
    return index;
}

void SceneObject::SetIndex(int index) {
    if (!_parent) return;
    auto& row = _parent->_children;
    auto self = std::find_if(row.begin(), row.end(), [this](const auto& child) { return child.get() == this; });
    std::rotate(self, self + 1, row.end());                     // to the end, and from there before the one whose place it takes
    // Counts only children not marked as destroyed. With four of them, -1 becomes 3: the search
    // below passes the three others, finds no place and leaves the object last. Index 1 passes one
    // and lands before the next. Too large an index also means last, one too far below zero means
    // first.
    int before = index < 0 ? int(std::count_if(row.begin(), row.end(), [](const auto& child) { return !child->_doomed; })) + index : index;
    const auto place = std::find_if(row.begin(), row.end() - 1, [&](const auto& child) { return !child->_doomed && before-- <= 0; });
    std::rotate(place, row.end() - 1, row.end());
}

std::string SceneObject::Path() const {
    return _parent && _parent != &World::Get()._root ? _parent->Path() + "/" + name : name;
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
    const SceneObject* at = this;
    if (path.starts_with('/')) {
        at = &Top();
        path.remove_prefix(1);
    }
    while (at && !path.empty()) {
        const std::string_view step = path.substr(0, path.find('/'));
        path.remove_prefix(std::min(path.size(), step.size() + 1));
        if (step == "." || step.empty()) continue;
        if (step == "..") { at = at->_parent; continue; }
        const auto hash = step.rfind('#');
        const SceneObject* found = nullptr;
        // For "Star#3" each child called Star counts nth down, and the one that brings it to 0 is
        // taken. A child whose full name is "Star#3" matches too, if it comes earlier. "Star#0"
        // can only match by full name.
        int nth = hash == step.npos ? 1 : std::atoi(std::string(step.substr(hash + 1)).c_str());
        for (const auto& child : at->_children)
            if (!child->_doomed && (child->name == step || (child->name == step.substr(0, hash) && --nth == 0))) { found = child.get(); break; }
        at = found;
    }
    return const_cast<SceneObject*>(at);
}

// The place

Vec2 SceneObject::Extent() const {
    // A point as anchor spans nothing and ends the climb. Anchored from 0 to 1 across a parent 800
    // wide, a size of -20 gives 780.
    return _parent && anchor.from != anchor.to ? size + anchor.Size() * _parent->Extent() : size;
}

Matrix SceneObject::ToParent() const {
    const Vec2 start = _parent ? _parent->Bounds().At(anchor.At(pivot)) : Vec2(0);
    Matrix place(1);
    if (rotation.x != 0 || rotation.y != 0) place = glm::mat4_cast(ToQuat(rotation));
    else if (rotation.z != 0) {
        const float turn = glm::radians(rotation.z), sine = std::sin(turn), cosine = std::cos(turn);
        place[0] = {cosine, sine, 0, 0};
        place[1] = {-sine, cosine, 0, 0};
    }
    // Scaling the columns makes scale act before rotation, along the object's own axes. The
    // position is set afterwards and stays unscaled.
    for (int axis = 0; axis < 3; ++axis) place[axis] *= scale[axis];
    place[3] = Vec4(position + Vec3(start, 0), 1);
    return place;
}

Matrix SceneObject::FromWorld() const {
    const Matrix place = ToWorld();
    // A scale of 0 on one axis is enough to rule out an inverse. A scale of 1e-7 on all three has
    // determinant 1e-21 and is still inverted.
    if (std::abs(glm::determinant(place)) > 1e-24f) return glm::inverse(place);
    Matrix nowhere(0);
    nowhere[3][3] = 1;
    return nowhere;
}

void SceneObject::SetWorldPosition(const Vec3& place) {
    if (!_parent) { position = place; return; }
    position = _parent->FromWorld() * place - Vec3(_parent->Bounds().At(anchor.At(pivot)), 0);
}

Quat SceneObject::WorldRotation() const { return _parent ? _parent->WorldRotation() * ToQuat(rotation) : ToQuat(rotation); }
void SceneObject::SetWorldRotation(const Quat& turn) { rotation = ToAngles(_parent ? glm::inverse(_parent->WorldRotation()) * turn : turn); }

Vec3 SceneObject::WorldScale() const { return _parent ? _parent->WorldScale() * Vec3(scale) : Vec3(scale); }
void SceneObject::SetWorldScale(const Vec3& wanted) {
    const Vec3 above = _parent ? _parent->WorldScale() : Vec3(1);
    // Undoes the product in WorldScale: 3 wanted below 2 gives 1.5. Below 0 no factor would help,
    // and 0 avoids the division.
    for (int axis = 0; axis < 3; ++axis) scale[axis] = above[axis] == 0 ? 0 : wanted[axis] / above[axis];
}

void SceneObject::NoteSize() {
    if (!(_hooks & Type::RESIZE)) return;
    const Vec2 now = Extent();
    if (now == _notedSize) return;
    // Noted before the call, so a hook that comes back here does not set off another round for the
    // same size.
    _notedSize = now;
    Tell(Type::RESIZE, &Component::OnResize);
}

// Searches by class

static std::vector<std::vector<std::ptrdiff_t>>& Offsets() { static std::vector<std::vector<std::ptrdiff_t>> all; return all; }
// Not looked up yet, whereas Parts::NONE records that the class was asked and has no such part.
static constexpr std::ptrdiff_t UNKNOWN = PTRDIFF_MAX;

std::size_t Parts::Next() {
    Offsets().emplace_back();
    return Offsets().size() - 1;
}

// The pointer leads into a vector that can grow, so use it before the next Learn or Next, as
// Parts::Of does.
const std::ptrdiff_t* Parts::Known(std::size_t part, const Component& component) {
    const auto& row = Offsets()[part];
    const std::size_t at = component.Class().index;
    return at < row.size() && row[at] != UNKNOWN ? &row[at] : nullptr;
}

const std::ptrdiff_t* Parts::Learn(std::size_t part, const Component& component, std::ptrdiff_t offset) {
    auto& row = Offsets()[part];
    const std::size_t at = component.Class().index;
    if (at >= row.size()) row.resize(at + 1, UNKNOWN);
    row[at] = offset;
    return &row[at];
}
