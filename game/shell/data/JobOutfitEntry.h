#pragma once
#include "game/shell/databases/JobDatabase.h"

namespace KivoWorld::Data {

/// Tells a character what to wear at work.
struct JobOutfitEntry {
    int ActorID = 0;
    VectorImage HatSVG;
    std::string ClothTexturePath;
    VectorImage ClothSVG;
    bool operator==(const JobOutfitEntry&) const = default;
};

}
