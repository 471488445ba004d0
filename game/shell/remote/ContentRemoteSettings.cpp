/*
 * Turns the names in the remote overrides into content types for the menus to ask about. If
 * GameRemoteSettings does not exist yet, the work is put off until its awake event.
 */
#include "ContentRemoteSettings.h"
#include "GameRemoteSettings.h"

namespace KivoWorld::House::Database {

using Core::RemoteSettings::GameRemoteSettings;

void ContentRemoteSettings::Initialize() {
    // Removing first leaves one subscription at most, however often this runs before the settings
    // awake.
    GameRemoteSettings::onAwake().Remove(this, &ContentRemoteSettings::Initialize);
    if (const auto current = GameRemoteSettings::Current()) current->OnUpdated.Add(this, &ContentRemoteSettings::UpdateRemoteSettings);
    else GameRemoteSettings::onAwake().Add(this, &ContentRemoteSettings::Initialize);
}

void ContentRemoteSettings::SyncGameRemoteSettings() {
    GameRemoteSettings::onAwake().Remove(this, &ContentRemoteSettings::SyncGameRemoteSettings);
    if (const auto current = GameRemoteSettings::Current()) {
        // This only starts the fetch. The next call takes over what is known already, and the
        // answer comes later through OnUpdated, if Initialize has subscribed.
        current->SyncRemoteSettings();
        UpdateRemoteSettings();
    } else GameRemoteSettings::onAwake().Add(this, &ContentRemoteSettings::SyncGameRemoteSettings);
}

void ContentRemoteSettings::UpdateRemoteSettings() {
    const auto current = GameRemoteSettings::Current();
    const auto typesOf = [](const std::vector<std::string>& names) {
        std::vector<Data::MinigameType> types;
        for (const std::string& name : names)
            if (const auto type = ParseEnum<Data::MinigameType>(name, true)) types.push_back(*type);
        return types;
    };
    _featuredContents = current ? typesOf(current->Overrides().Featured) : typesOf({});
    _hiddenContents = current ? typesOf(current->Overrides().Hidden) : typesOf({});
}

}
