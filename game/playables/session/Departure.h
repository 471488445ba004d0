#pragma once
#include "game/shell/catalogue/AccessibleContent.h"
#include "game/shell/scenes/Scene.h"

namespace KivoWorld::Playables {

/// The way from a place where children choose into what an entry of the catalogue stands for, and home again.
class Departure {
public:
    /// Starts the session and asks for its scene. Nothing leaves for what is still to come.
    static void LeaveFor(const Data::MinigameEntry& entry, Data::MinigameEntryType source, Core::SceneManagment::SceneID home);
    /// Where the child goes when it has had enough.
    static Core::SceneManagment::SceneID& Home();
    /// Whoever works in a job puts on what belongs to it.
    static void DressForWork(Data::MinigameType job);
};

}
