/*
 * Gives each tracked thing a slot and that slot's generation; raising the generation voids its
 * Refs and frees the slot.
 */
#include "Ref.h"
#include <stdexcept>
#include <string>

Tracked::Tracked() {
    if (_free.empty()) {
        _slot = std::uint32_t(_generations.size());
        _generations.push_back(0);
    } else {
        _slot = _free.back();
        _free.pop_back();
    }
    _generation = _generations[_slot];
}

Tracked::~Tracked() { Forget(); }

void Tracked::Forget() {
    // Already forgotten: the slot may have a new holder and must not be freed twice.
    if (_generations[_slot] != _generation) return;
    ++_generations[_slot];
    _free.push_back(_slot);
}

void ThrowNullRef(const char* where) { throw std::runtime_error(std::string("used a null reference: ") + where); }
