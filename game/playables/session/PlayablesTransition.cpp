/*
 * Finds, builds and runs the figures shown between two games. The table turns a menu category into
 * a template name, and the builder clones that template under its root. Play and Stop then switch
 * the clone's animators.
 */
#include "PlayablesTransition.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"
#include "game/shell/assets/AssetLoader.h"

namespace KivoWorld::Playables {

COMPONENT(PlayablesTransition);
ASSET(PlayablesTransitionTable);

void PlayablesTransition::Play() {
    for (const auto& animator : _animators)
        if (animator) animator->SetEnabled(true);
    // These are called without a test, so the list must hold no null.
    for (const auto& animator : _educationSVGAnimators) animator->Play();
}

void PlayablesTransition::Stop() {
    for (const auto& animator : _animators)
        if (animator) animator->SetEnabled(false);
    for (const auto& animator : _educationSVGAnimators) animator->Stop();
}

std::string PlayablesTransitionTable::GetSpecificTransitionName(GameMenuCategoryType category) const {
    // If a category is listed twice, the first entry wins.
    const auto found = std::ranges::find(_playablesTransitionEntries, category, &PlayablesTransitionEntry::Category);
    return found == _playablesTransitionEntries.end() ? "" : found->TransitionName;
}

Ref<PlayablesTransition> PlayablesTransitionBuilder::BuildTransition(const std::string& templateName) const {
    Ref<PlayablesTransition> built;
    // The callback has to run before Load returns, since built is a local returned right after.
    Core::ContentManagement::AssetLoader::Load<SceneObject>(GameTransitionPath + templateName, [&](const Ref<SceneObject>& transition) {
        if (transition) built = InstantiateAndInitializeMinigame(*transition);
    });
    return built;
}

Ref<PlayablesTransition> PlayablesTransitionBuilder::InstantiateAndInitializeMinigame(const SceneObject& transition) const {
    // Zeroed so that the clone sits at the root's origin and moves along with it.
    const auto copy = transition.Instantiate(_transitionRootTransform.Get(), [](SceneObject& copy) { copy.position = Vec3(0); });
    return copy->Get<PlayablesTransition>();
}

}
