/*
 * Keeps a list of listeners for each message and calls them when it is sent. Argument types are
 * compared as text against the message table when a listener is added, and the actual values are
 * checked on sending. Handlers may add or remove listeners during a send, so Trigger works on a
 * copy and looks up the live list again at each step. Dead listeners are skipped and then cleared
 * at the end.
 */
#include "MessageCenter.h"
#include <boost/core/demangle.hpp>

namespace KivoWorld::Core::Messaging {

// The table is built on the first call from the same list that defines the messages. An unknown
// message gives an empty text, as if it carried nothing.
std::string_view ArgumentsOf(MessageID message) {
#define MESSAGE_ARGUMENTS(name, value, arguments) {MessageID::name, arguments},
    static const std::map<MessageID, std::string_view> ALL{MESSAGE_IDS(MESSAGE_ARGUMENTS)};
    const auto found = ALL.find(message);
    return found == ALL.end() ? std::string_view() : found->second;
}

/// A type as the table writes it: without namespaces, references by the class they lead to.
static std::string NameOf(const std::type_info& type) {
    static const std::map<std::type_index, std::string> SHORT{{typeid(Vec2), "Vec2"}, {typeid(Vec3), "Vec3"}, {typeid(std::string), "text"},
                                                              {typeid(Ref<Tracked>), "Object"}, {typeid(Ref<SceneObject>), "Object"}};
    if (const auto found = SHORT.find(type); found != SHORT.end()) return found->second;
    std::string name = boost::core::demangle(type.name());
    // Cuts off the holder and its closing bracket: "std::shared_ptr<A::B>" becomes "A::B", and the
    // last line leaves "B".
    for (const std::string_view holder : {"Ref<", "std::shared_ptr<"})
        if (name.starts_with(holder)) name = name.substr(holder.size(), name.size() - holder.size() - 1);
    // Without a colon, rfind gives npos, and npos + 1 is 0, which keeps the whole name.
    return name.substr(name.rfind(':') + 1);
}

std::string MessageCenter::Names(std::initializer_list<const std::type_info*> types) {
    std::string all;
    for (const std::type_info* type : types) all += (all.empty() ? "" : ", ") + NameOf(*type);
    return all;
}

void MessageCenter::Add(MessageID msgId, Entry entry) {
    const std::string_view carried = ArgumentsOf(msgId);
    // The texts must match exactly, order and separators included, so a wrong listener fails here
    // and not at the first send.
    const std::string taken = entry->Takes();
    // Any message may be sent with an object from scene data, and heard so.
    if (taken != carried && taken != "Object")
        throw std::logic_error("message " + ToText(msgId) + " carries (" + std::string(carried) + "), the listener takes (" + taken + ")");
    _listeners[msgId].push_back(std::move(entry));
}

void MessageCenter::Remove(MessageID msgId, const LinkedWeakDelegateReference& like) {
    const auto found = _listeners.find(msgId);
    if (found == _listeners.end()) return;
    auto& all = found->second;
    // Removes only the first match; a listener added twice has to be removed twice.
    const auto at = std::find_if(all.begin(), all.end(), [&](const Entry& entry) { return entry->Equals(like); });
    if (at != all.end()) all.erase(at);
    // No empty list is kept, so a missing entry is enough to show that nobody listens.
    if (all.empty()) _listeners.erase(found);
}

void MessageCenter::Trigger(MessageID msgId, std::span<const Given> given, MessageReceiverID id) {
    const auto all = [&]() -> std::vector<Entry>* {                     // a handler may take the whole list away
        const auto found = _listeners.find(msgId);
        return found == _listeners.end() ? nullptr : &found->second;
    };
    if (!all()) return;
    static const Given NOTHING{nullptr, &typeid(nullptr), Ref<Tracked>()};         // what a listener for one object hears when none was sent
    // Listeners added by a handler are not in this copy and first hear the next send.
    const std::vector<Entry> listeners = *all();
    // Goes from the newest to the oldest: with 3 entries i is 2, 1, 0. It stops early once the
    // whole list is gone.
    for (std::size_t i = listeners.size(); i-- > 0 && all();) {
        const Entry& entry = listeners[i];
        if (std::ranges::find(*all(), entry) == all()->end()) continue;  // taken away by one that came later
        // UNLINKED reaches everyone; any other id reaches only listeners with the same one.
        if (entry->IsDead() || (id != MessageReceiverID::UNLINKED && id != entry->Id)) continue;
        // A message sent with nothing is tried a second time with a null object, so listeners for
        // one object hear it too.
        if (!entry->Invoke(given) && !(given.empty() && entry->Invoke({&NOTHING, 1}))) {
            std::string sent;
            for (const Given& one : given) sent += (sent.empty() ? "" : ", ") + Names({one.type});
            throw std::logic_error("message " + ToText(msgId) + " was sent with (" + sent + "), a listener takes (" + entry->Takes() + ")");
        }
    }
    // Looked up once more, because the handlers may have removed the list. Dead entries go only
    // now, after the calls.
    if (auto* left = all()) {
        std::erase_if(*left, [](const Entry& entry) { return entry->IsDead(); });
        if (left->empty()) _listeners.erase(msgId);
    }
}

}
