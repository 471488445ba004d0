#pragma once
#include "HideAndSeekLevel.h"

namespace KivoWorld::Playables::CategoryGames::HideAndSeek {

/// The game itself. Mibu comes along from level to level.
class HideAndSeek : public Component {
public:
    Ref<HideAndSeekConfiguration> Configuration() const { return _configuration; }
    Ref<HideAndSeekRole> GetMibu() const { return _mibu; }
    void SetCurrentLevel(HideAndSeekLevel& level);

private:
    void OnCreate() override;
    Routine StartLevel(float introTime);
    void HandleLevelComplete(HideAndSeekLevel& level);
    void EndLevel();
    void ReHide();

    Ref<HideAndSeekConfiguration> _configuration;
    Ref<SceneObject> _rolesParent;                  // where Mibu is between two levels
    Ref<HideAndSeekRole> _mibu;
    Ref<HideAndSeekLevel> _level;
    int _reHideChance = 0, _reHideTimes = 0;        // percent, and in this level

    BOOST_DESCRIBE_CLASS(HideAndSeek, (Component), (), (), (_configuration, _rolesParent, _mibu))
};

}
