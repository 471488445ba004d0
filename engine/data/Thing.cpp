/*
 * Null clears the field; an existing .json file wins over an object.
 */
#include "Thing.h"

void Read(const Value& value, Ref<Tracked>& thing) {
    if (value.IsNull()) thing = nullptr;
    else if (World::Get().resources.Has(value.Text() + ".json")) thing = value.Shared(typeid(Asset));
    else thing = value.Object();
}
