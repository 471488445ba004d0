/*
 * Keeps an event's handlers in a shared list, which is made at the first change and copied before
 * a change while someone else holds it. Insert and Erase both go through Edit.
 */
#include "Event.h"

AnyHandler::AnyHandler(Ref<Tracked> target, Operation operation, std::shared_ptr<const DataCall> data, void (*call)())
    : _target(target), _operation(operation), _data(std::move(data)), _call(call) {}

AnyHandler AnyHandler::For(Ref<Tracked> target, std::shared_ptr<const DataCall> data) const { return {target, _operation, std::move(data), _call}; }

const AnyEvent::Handlers& AnyEvent::All() const {
    static const Handlers NONE;
    return _handlers ? *_handlers : NONE;
}

void AnyEvent::Insert(AnyHandler handler) { Edit().push_back(std::move(handler)); }

void AnyEvent::Erase(const AnyHandler& handler) {
    Handlers& all = Edit();
    // Searched from the back, so that of equal handlers the one added last goes.
    for (auto at = all.end(); at != all.begin();)
        if (*--at == handler) { all.erase(at); return; }
}

AnyEvent::Handlers& AnyEvent::Edit() {
    // A second holder is a raise under way or a copied event; both keep the old list.
    _handlers = !_handlers ? std::make_shared<Handlers>() : _handlers.use_count() > 1 ? std::make_shared<Handlers>(*_handlers) : _handlers;
    std::erase_if(*_handlers, [](const auto& handler) { return !handler.Target(); });
    return *_handlers;
}
