#pragma once
#include "engine/data/Asset.h"
#include "engine/motion/StateMachine.h"
#include "game/core/base/IInitializable.h"
#include "game/shell/data/ContentTypes.h"

namespace KivoWorld::Playables {

class SingleSequenceAnimator;

/// Who passes the time between two games: the root of a template below "GameTransitions".
class PlayablesTransition : public Component, public Core::Base::Initializable {
public:
    void Play();
    void Stop();
    /// Back to where they came from, instead of up and away.
    bool IsBackToOriginalLocation() const { return _isBackToOriginalLocation; }

private:
    bool _isBackToOriginalLocation = false;
    std::vector<Ref<StateMachine>> _animators;
    std::vector<Ref<SingleSequenceAnimator>> _educationSVGAnimators;

    BOOST_DESCRIBE_CLASS(PlayablesTransition, (Component), (), (), (_isBackToOriginalLocation, _animators, _educationSVGAnimators))
};

struct PlayablesTransitionEntry {
    GameMenuCategoryType Category{};
    std::string TransitionName;
    BOOST_DESCRIBE_CLASS(PlayablesTransitionEntry, (), (Category, TransitionName), (), ())
};

/// Which transition the games of each island have.
class PlayablesTransitionTable : public Asset {
public:
    static constexpr char AssetName[] = "PlayablesTransitionTable";

    /// Empty if there is none.
    std::string GetSpecificTransitionName(GameMenuCategoryType category) const;

private:
    std::vector<PlayablesTransitionEntry> _playablesTransitionEntries;
    BOOST_DESCRIBE_CLASS(PlayablesTransitionTable, (), (), (), (_playablesTransitionEntries))
};

/// Makes them.
class PlayablesTransitionBuilder {
public:
    static constexpr char GameTransitionPath[] = "GameTransitions/";

    explicit PlayablesTransitionBuilder(Ref<SceneObject> transitionRootTransform) : _transitionRootTransform(std::move(transitionRootTransform)) {}
    /// Null, and a line in the log, if there is none of this name.
    Ref<PlayablesTransition> BuildTransition(const std::string& templateName) const;
    Ref<PlayablesTransition> InstantiateAndInitializeMinigame(const SceneObject& transition) const;

private:
    Ref<SceneObject> _transitionRootTransform;
};

}
