/*
 * Shows the current tier on one button and unfolds a list of buttons to choose another. A choice
 * folds the list, updates the shown button, and only after the folding tells its listeners.
 */
#include "KivBaseTestModeTierSelector.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"

COMPONENT(KivBaseTestModeTierSelector);

void KivBaseTestModeTierSelector::ShowSelectedTier(KivBaseTestModeTierType tierType) {
    selectedTierType = tierType;
    // The list needs an entry for every tier that comes here, as the found one is used directly.
    // Its caption and colour are borrowed for the shown button.
    KivBaseTestModeButtonConfig config = std::ranges::find(tierButtonConfigs, tierType, &KivBaseTestModeTierButtonConfig::tierType)->button->GetConfig();
    config.buttonText = "Tier:\n" + config.buttonText;
    tierSelectedButton->ApplyConfig(config);
}

/// One after the other: downwards when they come, upwards when they go. Tells how many seconds that takes.
float KivBaseTestModeTierSelector::AnimateTiers(bool areShown) {
    areTiersVisible = areShown;
    const float duration = areShown ? 0.35f : 0.15f, spacing = areShown ? 0.2f : 0.15f;
    const std::size_t count = tierButtonConfigs.size();
    // Three tiers come after 0.2, 0.4 and 0.6 s, 0.95 s in all; they go after 0.45, 0.3 and 0.15
    // s, 0.6 s in all.
    for (std::size_t i = 0; i < count; ++i) tierButtonConfigs[i].button->AnimateButton(areShown, duration, spacing * float(areShown ? i + 1 : count - i));
    return spacing * float(count) + duration;
}

void KivBaseTestModeTierSelector::ToggleTiers() {
    if (!tierSelectedButton->IsButtonOnClickDenied()) AnimateTiers(!areTiersVisible);
}

void KivBaseTestModeTierSelector::ChooseTier(KivBaseTestModeTierType tierType) {
    const auto config = std::ranges::find(tierButtonConfigs, tierType, &KivBaseTestModeTierButtonConfig::tierType);
    if (!areTiersVisible || config->button->IsButtonOnClickDenied()) return;
    const float seconds = AnimateTiers(false);
    // Tapping the current tier just folds the list.
    if (tierType == selectedTierType) return;
    ShowSelectedTier(tierType);
    After(seconds, this, &KivBaseTestModeTierSelector::SelectTier, Clock::Real);
}
