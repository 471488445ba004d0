#pragma once
#include "GenericDatabase.h"

namespace KivoWorld::House::Database {

using Guid = std::vector<std::uint8_t>;

/// An object of a scene that dialogues move, by the 16 bytes under which it is registered.
struct PropsData {
    std::string Name;
    Guid SerializedGuid;
    BOOST_DESCRIBE_CLASS(PropsData, (), (Name, SerializedGuid), (), ())
};

class PropsDatabase : public ListGenericDatabase<PropsData> {
public:
    bool Contained(const Guid& guid) const { return std::ranges::find(Database, guid, &PropsData::SerializedGuid) != Database.end(); }
    /// The last one of this number.
    void RemoveFromDb(const Guid& guid) {
        for (int i = Count(); i-- > 0;)
            if (Get(i)->SerializedGuid == guid) return Remove(i);
    }

    std::optional<Names> ListEntryNames() const override { return NamesBy([](const auto& one) { return one.Name; }); }

    BOOST_DESCRIBE_CLASS(PropsDatabase, (ListGenericDatabase<PropsData>), (), (), ())
};

}
