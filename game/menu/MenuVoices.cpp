/*
 * Fills the list of spoken lines from the catalogue when it is created: an island's line comes
 * first, then those of its items, except the ones still to come.
 */
#include "MenuVoices.h"
#include "engine/data/Describe.h"
#include "game/shell/catalogue/World.h"

namespace KivoWorld::Menu {

COMPONENT(MenuVoices);

void MenuVoices::OnCreate() {
    for (const Data::IslandData& island : Catalogue::World::CategoriesDatas()) {
        Lines.push_back("menu/" + ToText(island.IslandType));
        for (const Data::MinigameData& item : island.Minigames)
            if (Data::MinigameTypeConstants::ConvertToStageCategory(item.Type) != StageCategory::ComingSoon) Lines.push_back("menu/" + ToText(item.Type));
    }
}

}
