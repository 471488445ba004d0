#pragma once
#include "game/shell/data/ContentTypes.h"

/// What stands on the menu, by its name in assets/items.
inline KivoWorld::Data::MinigameType Item(std::string_view name) { return ParseEnum<KivoWorld::Data::MinigameType>(name).value(); }
