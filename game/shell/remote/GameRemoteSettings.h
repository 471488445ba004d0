#pragma once
#include "engine/core/World.h"

namespace KivoWorld::Core::RemoteSettings {

/// What the maker features and hides among the game's contents, for as long as the app runs. Until the server has answered, it is what
/// was known in the last run.
class GameRemoteSettings : public Component {
public:
    static constexpr char GAME_REMOTE_SETTINGS_KEY[] = "ContentOverrides";
    /// Names of items of content.
    struct ContentOverrides {
        std::vector<std::string> Featured, Hidden;
        BOOST_DESCRIBE_CLASS(ContentOverrides, (), (Featured, Hidden), (), ())
    };

    /// The first that was created; null before.
    static const Ref<GameRemoteSettings>& Current() { return _current; }
    /// It has been created.
    static Event<>& onAwake();

    const ContentOverrides& Overrides() const { return _contentOverrides; }
    Event<> OnUpdated;
    void SyncRemoteSettings();
    /// What the server said last, as JSON.
    static std::string ContentOverridesString();
    /// A broken one counts as empty.
    void SetContentOverridesString(const std::string& text);

private:
    void OnCreate() override;
    void HandleOnFetched();
    void ReadContentOverrides(const std::string& text);

    static inline Ref<GameRemoteSettings> _current;
    ContentOverrides _contentOverrides;

    BOOST_DESCRIBE_CLASS(GameRemoteSettings, (Component), (), (), ())
};

}
