/*
 * Holds the content overrides, read from the remote service or, while that has none, from the text
 * stored on the device. A fetch ends in HandleOnFetched, which parses and stores the answer and
 * then tells the listeners.
 */
#include "GameRemoteSettings.h"
#include "engine/data/Blank.h"
#include "engine/data/Json.h"
#include "engine/device/Settings.h"
#include "framework/services/RemoteSettings.h"

namespace KivoWorld::Core::RemoteSettings {

COMPONENT(GameRemoteSettings);
using Service = ::RemoteSettings;

namespace { struct Awakening { Event<> event; }; }
// The event lives outside the component, so others can subscribe before one exists.
Event<>& GameRemoteSettings::onAwake() { return The<Awakening>().event; }

void GameRemoteSettings::OnCreate() {
    if (_current) return;
    _current = this;
    ReadContentOverrides(ContentOverridesString());
    The<Service>().fetched.Add(this, &GameRemoteSettings::HandleOnFetched);
    Object().SetParent(World::Get().Root());
    // Comes last because listeners ask at once for Current and its overrides.
    onAwake()();
}

void GameRemoteSettings::SyncRemoteSettings() { The<Service>().Fetch(); }

void GameRemoteSettings::HandleOnFetched() {
    Log::Info("+..=..REMOTE SETTINGS KeyCount " + std::to_string(The<Service>().Count()));
    SetContentOverridesString(The<Service>().Text(GAME_REMOTE_SETTINGS_KEY));
}

std::string GameRemoteSettings::ContentOverridesString() {
    const std::string remote = The<Service>().Text(GAME_REMOTE_SETTINGS_KEY);
    return IsBlank(remote) ? The<Settings>().Text(GAME_REMOTE_SETTINGS_KEY) : remote;
}

void GameRemoteSettings::SetContentOverridesString(const std::string& text) {
    ReadContentOverrides(text);
    // Only after reading, so that listeners find the new lists.
    OnUpdated();
}

void GameRemoteSettings::ReadContentOverrides(const std::string& text) {
    _contentOverrides = {};
    std::string kept = text;
    try {
        FromJson(text, _contentOverrides);
    } catch (const DataError& error) {
        Log::Error(error.what());
        _contentOverrides = {};                     // some of it may have been read
        kept.clear();
    }
    // Broken text is stored as empty, so the next run does not read it again.
    The<Settings>().Set(GAME_REMOTE_SETTINGS_KEY, kept);
    The<Settings>().Save();
}

}
