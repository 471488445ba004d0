#pragma once
#include "engine/data/Asset.h"
#include "engine/core/World.h"
#include <optional>

namespace KivoWorld::House::Database {

/// The folder of the databases below the assets.
inline constexpr char DATABASES_PATH[] = "data/";

/// A data file with one record. Game code reads it and keeps run-time marks in it; nothing is written back.
template <class T> class GenericDatabase : public Asset {
public:
    T Database;

    /// Null and a warning if it is missing.
    template <class TU> static Ref<TU> GetDatabase(const std::string& databaseName) {
        return World::Get().TryLoad<TU>(DATABASES_PATH + databaseName);
    }
    /// Tools that write these files look elsewhere; in the game there is nothing to find.
    template <class TU> static Ref<TU> GetEditorDatabase(const std::string& /*databaseName*/, const std::string& /*path*/) { return nullptr; }
    T& Get() { return Database; }
    virtual std::string ObjectName() const { return {}; }
    void ForceRefresh() {}

    BOOST_DESCRIBE_CLASS(GenericDatabase, (), (Database), (), ())
};

/// A data file with a list of records. A record's position is the number by which others name it; -1 names none.
template <class T> class ListGenericDatabase : public Asset {
public:
    using Names = std::vector<std::string>;

    std::vector<T> Database;

    template <class TU> static Ref<TU> GetDatabase(const std::string& databaseName) {
        return World::Get().TryLoad<TU>(DATABASES_PATH + databaseName);
    }
    template <class TU> static Ref<TU> GetEditorDatabase(const std::string& /*databaseName*/, const std::string& /*path*/) { return nullptr; }
    /// Null outside the list.
    T* Get(int index) { return index >= 0 && index < Count() ? &Database[std::size_t(index)] : nullptr; }
    int Count() const { return int(Database.size()); }
    bool Any() const { return !Database.empty(); }
    auto begin() { return Database.begin(); }
    auto end() { return Database.end(); }
    /// What people call the records, and the database; nothing if it has no names for them.
    virtual std::optional<Names> ListEntryNames() const { return std::nullopt; }
    virtual std::string ObjectName() const { return {}; }

    // For tools that write these files. Records move, so no pointer into the list outlives these.

    void Add(T entry) {
        OnBeforeAdd(entry);
        Database.push_back(std::move(entry));
        ForceRefresh();
    }
    /// A copy at the end of the list.
    void Duplicate(int index) { Database.push_back(Database.at(std::size_t(index))); }
    bool MoveEntryUp(int index) { return Swap(index, index - 1); }
    bool MoveEntryDown(int index) { return Swap(index, index + 1); }
    void Remove(int index) {
        OnBeforeDelete(index);
        Database.erase(Database.begin() + index);
        ForceRefresh();
    }
    /// The record itself, not one like it.
    void Remove(const T& entry) {
        const auto found = std::ranges::find(Database, &entry, [](const T& one) { return &one; });
        if (found != Database.end()) Remove(int(found - Database.begin()));
    }
    void ForceRefresh() { OnBeforeForceRefresh(); }

protected:
    /// 'a' moved, 'b' gave way.
    virtual void OnEntrySwapped(T& /*a*/, T& /*b*/) {}
    virtual void OnBeforeAdd(T&) {}
    virtual void OnBeforeDelete(int /*id*/) {}
    virtual void OnBeforeForceRefresh() {}

    template <class Name> Names NamesBy(const Name& nameOf) const {
        Names names;
        for (const T& entry : Database) names.push_back(nameOf(entry));
        return names;
    }

private:
    bool Swap(int moved, int passed) {
        T *a = Get(moved), *b = Get(passed);
        if (!a || !b) return false;
        std::swap(*a, *b);
        OnEntrySwapped(*b, *a);
        return true;
    }

    BOOST_DESCRIBE_CLASS(ListGenericDatabase, (), (Database), (), ())
};

}
