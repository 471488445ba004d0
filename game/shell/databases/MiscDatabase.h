#pragma once
#include "GenericDatabase.h"
#include "engine/data/Thing.h"
#include "game/core/messaging/MessageID.h"

namespace KivoWorld::House::Database {
namespace Base {

/// A message that code sends by name, so that data say which one it is.
struct MessageEntry {
    std::string Name;
    Core::Messaging::MessageID MessageID{};
    Ref<Tracked> UserData;
    BOOST_DESCRIBE_CLASS(MessageEntry, (), (Name, MessageID, UserData), (), ())
};

struct MiscData {
    std::vector<MessageEntry> Messages;
    BOOST_DESCRIBE_CLASS(MiscData, (), (Messages), (), ())
};

}

class MiscDatabase : public GenericDatabase<Base::MiscData> {
public:
    /// Null if there is none.
    const Base::MessageEntry* FindMessage(const std::string& name) const {
        const auto found = std::ranges::find(Database.Messages, name, &Base::MessageEntry::Name);
        return found == Database.Messages.end() ? nullptr : &*found;
    }

    BOOST_DESCRIBE_CLASS(MiscDatabase, (GenericDatabase<Base::MiscData>), (), (), ())
};

}
