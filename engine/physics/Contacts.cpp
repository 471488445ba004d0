/*
 * Turns the lists of touching pairs of two steps into enter, stay and exit calls. Update() walks
 * both lists side by side; ended pairs wait in _exits, where Forget() puts its own too, until
 * DeliverExits() sends them. A pair's isTold decides whether it gets a stay or an enter, and
 * whether its end is told at all.
 */
#include "Contacts.h"
#include "RigidBody.h"
#include "engine/core/Type.h"

/// Both the collider's object and that of its body hear it; the end of a contact also when they sleep.
static void TellBoth(const Pair& pair, void (Component::*hook)(const Contact&)) {
    const bool isExit = hook == &Component::OnContactExit;
    const auto send = [&](const SceneObject& to, const Contact& contact) {
        if (isExit) to.TellSleepers(Type::CONTACT, hook, contact);
        else to.Tell(Type::CONTACT, hook, contact);
    };
    const auto tell = [&](Collider& own, Collider& other) {
        const Contact contact{own, other, pair.isTrigger, pair.point, pair.speed};
        SceneObject& object = own.Object();
        if (isExit && object.Top().IsEnding()) return;                          // its scene ends
        // Looked up before the first send, since that handler may move the object under another
        // parent.
        const Ref<RigidBody> body = object.GetAbove<RigidBody>();
        send(object, contact);
        if (body && &body->Object() != &object) send(body->Object(), contact);
    };
    tell(*pair.a, *pair.b);
    tell(*pair.b, *pair.a);
}

void Contacts::Update(std::vector<Pair> now) {
    std::vector<Pair> enters, stays;
    auto old = _pairs.begin();
    const auto end = [&] { if (old->isTold) _exits.push_back(*old); ++old; };
    // Both lists must be sorted by key. With old keys 1-2 and 1-4 and new ones 1-2 and 1-3, the
    // first stays, 1-3 enters, and 1-4 is left over and ends.
    for (Pair& pair : now) {
        while (old != _pairs.end() && old->Key() < pair.Key()) end();
        if (old != _pairs.end() && old->Key() == pair.Key()) {
            pair.isTold = old->isTold;
            pair.speed = old->speed;
            ++old;
        }
        (pair.isTold ? stays : enters).push_back(pair);
    }
    while (old != _pairs.end()) end();
    // Replaced before any handler runs, so that a Forget() from within one works on the new list.
    _pairs = std::move(now);
    DeliverExits();                             // first, so that moving from one area to the next ends in the new one
    Tell(enters, &Component::OnContactEnter);
    Tell(stays, &Component::OnContactStay);
}

void Contacts::Tell(const std::vector<Pair>& pairs, void (Component::*hook)(const Contact&)) {
    for (const Pair& pair : pairs) {            // the handlers before may have ended it
        // Found by key first: the pointers in the copy are followed only if the pair is still
        // listed.
        const auto at = std::ranges::lower_bound(_pairs, pair.Key(), {}, &Pair::Key);
        if (at == _pairs.end() || at->Key() != pair.Key() || pair.a->IsEnding() || pair.b->IsEnding()) continue;
        // Set before the hook, so that a handler that switches the collider off still brings about
        // the exit.
        at->isTold = true;
        TellBoth(pair, hook);
    }
}

void Contacts::Forget(const Collider& collider) {
    std::erase_if(_pairs, [&](const Pair& pair) {
        if (pair.a != &collider && pair.b != &collider) return false;
        if (pair.isTold) _exits.push_back(pair);
        return true;
    });
}

void Contacts::DeliverExits() {
    // The list is taken out before the walk; exits that handlers add land in a fresh one and get
    // their turn in the next round.
    while (!_exits.empty())
        for (const Pair& pair : std::exchange(_exits, {})) TellBoth(pair, &Component::OnContactExit);
}
