#pragma once
#include "engine/data/Enum.h"

/// The places of the house whose furniture can be changed.
#define SWITCHABLE_FURNITURE(SLOT) \
    SLOT(NONE, 0) SLOT(KITCHEN_FLOOR, 1) SLOT(KITCHEN_WALL, 2) SLOT(KITCHEN_CHAIRS, 3) SLOT(KITCHEN_TABLE, 4) SLOT(KITCHEN_LIGHTS, 5) \
    SLOT(KITCHEN_FURNITURESET, 6) SLOT(LIVINGROOM_WALL, 7) SLOT(LIVINGROOM_COUCH, 8) SLOT(LIVINGROOM_CHAIR, 9) SLOT(LIVINGROOM_TABLE, 10) \
    SLOT(LIVINGROOM_FURNITURESET, 11) SLOT(LIVINGROOM_FLOOR, 12)

/// The pages of the collection.
#define COLLECTION_CATEGORIES(PAGE) \
    PAGE(Unassigned, 0) PAGE(Everyday, 1) PAGE(Vacation, 2) PAGE(Animal, 3) PAGE(Hospital, 4) PAGE(Jobs, 5) PAGE(Sportswear, 6) \
    PAGE(ChineseNewYear, 7) PAGE(Christmas, 8) PAGE(Fantasy, 9) PAGE(Misc, 10) PAGE(JobBakery, 11) PAGE(JobPizzeria, 12) \
    PAGE(CostumeParty, 13) PAGE(Halloween, 14)

/// The characters: their bits, and for one alone its actor id, which is the position of its record in the actor database.
#define ACTORS(ACTOR) ACTOR(NONE, 0) ACTOR(KIVO, 1) ACTOR(MIBU, 2) ACTOR(ALL, 3)

namespace KivoWorld::House {

ENUM_TABLE(SwitchableFurniture, SWITCHABLE_FURNITURE)
ENUM_TABLE(CollectionCategory, COLLECTION_CATEGORIES)
ENUM_TABLE(Actors, ACTORS)

}
