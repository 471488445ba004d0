/*
 * Keeps the registry of described classes, by type and by name. Register creates an empty Type,
 * and the Add methods and AddBase fill it. Members of bases are taken over only at the first
 * lookup, so classes can register in any order as long as the bases are there by then. Find, Of,
 * Named and All go through Whole and hand out complete descriptions.
 */
#include "Type.h"
#include <cstdio>
#include <cstdlib>
#include <cxxabi.h>

// An unordered_map keeps its elements at their addresses when it grows; the pointers in
// TypesByName and in components rely on that.
static auto& TypesByClass() { static std::unordered_map<std::type_index, Type> all; return all; }
static auto& TypesByName() { static std::map<std::string, const Type*, std::less<>> all; return all; }

void Type::Field::Copy(Tracked& owner, const Tracked& original, const Twins& twins) const {
    kind->assign(In(&owner), In(&original));
    // The order matters: adopt works on the value just assigned, which may still refer to the
    // original tree, and gets the twins to find the copies.
    if (kind->adopt) kind->adopt(In(&owner), twins);
}

Type& Type::Register(const std::type_info& type, const char* name, int order) {
    const std::size_t index = TypesByClass().size();
    Type& kept = TypesByClass()[type];
    kept = {};
    kept.index = index;
    kept.name = name;
    kept.order = order;
    // A class without a name is not entered, so Named and All never meet it.
    if (!kept.name.empty() && !TypesByName().emplace(kept.name, &kept).second) {
        std::fprintf(stderr, "two classes are registered as '%s'\n", name);
        std::abort();
    }
    return kept;
}

void Type::Add(std::span<const Field> more) { fields.insert(fields.end(), more.begin(), more.end()); }
void Type::Add(std::span<const Operation> more) { operations.insert(operations.end(), more.begin(), more.end()); }
void Type::AddBase(const std::type_info& base) { bases.push_back(&base); }

/// What a class calls its own hides what a base calls the same.
static void PutBefore(auto& own, auto inherited) {
    std::erase_if(inherited, [&](const auto& one) { return std::ranges::any_of(own, [&](const auto& other) { return other.name == one.name; }); });
    own.insert(own.begin(), inherited.begin(), inherited.end());
}

static const Type& Whole(const Type& kept) {
    if (kept.bases.empty()) return kept;
    Type& type = const_cast<Type&>(kept);
    // Emptying the list marks the work as done: later lookups return at once and add nothing
    // twice.
    const auto bases = std::exchange(type.bases, {});
    // Backwards, since each base goes in front of what is there: bases A and B give first B, own,
    // then A, B, own. If both have a member of one name, B's stays.
    for (auto base = bases.rbegin(); base != bases.rend(); ++base) {
        const Type* from = Type::Find(**base);
        if (!from) throw std::runtime_error("'" + type.name + "' has a base that is not registered: write BASE(" + ClassName(**base) + ") into its source file");
        PutBefore(type.fields, from->fields);
        PutBefore(type.operations, from->operations);
    }
    return type;
}

const Type* Type::Find(const std::type_info& type) {
    const auto found = TypesByClass().find(type);
    return found == TypesByClass().end() ? nullptr : &Whole(found->second);
}

const Type& Type::Of(const std::type_info& type) {
    if (const Type* found = Find(type)) return *found;
    throw std::runtime_error(std::string("not registered: ") + type.name());
}

const Type* Type::Named(std::string_view name) {
    const auto found = TypesByName().find(name);
    return found == TypesByName().end() ? nullptr : &Whole(*found->second);
}

std::vector<const Type*> Type::All() {
    std::vector<const Type*> all;
    for (const auto& [name, type] : TypesByName()) all.push_back(&Whole(*type));
    return all;
}

const Type::Field* Type::FindField(std::string_view name) const {
    for (const Field& field : fields)
        if (field.name == name) return &field;
    return nullptr;
}

std::string ClassName(const std::type_info& type, int scopes) {
    const std::unique_ptr<char, void (*)(void*)> full(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
    const std::string_view name = full ? full.get() : type.name();
    const auto end = std::min(name.find('<'), name.size());
    auto colon = name.rfind(':', end);
    // "Game::Data::Session" with one scope gives "Data::Session". When no colon is left, npos + 1
    // wraps to 0 and the name is taken from its beginning.
    for (; scopes > 0 && colon != name.npos; --scopes) colon = name.rfind(':', colon - 2);
    return std::string(name.substr(colon + 1, end - colon - 1));
}

bool IsNameOf(const std::type_info& type, std::string_view text) {
    // "Game.Data.Session, Game" comes down to "Session"; the scopes in the text are not compared.
    text = text.substr(0, text.find(','));
    return text.substr(text.rfind('.') + 1) == ClassName(type);
}
