#pragma once
#include "Value.h"

/// A field that may name anything: an asset, a template or an object. For Describe.h, beside the field's class.
void Read(const Value& value, Ref<Tracked>& thing);
