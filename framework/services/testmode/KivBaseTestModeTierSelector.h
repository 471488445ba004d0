#pragma once
#include "KivBaseTestModeButton.h"
#include "framework/core/base/KivBaseTestModeDataManager.h"

struct KivBaseTestModeTierButtonConfig {
    KivBaseTestModeTierType tierType = KivBaseTestModeTierType::Production;
    Ref<KivBaseTestModeButton> button;
    BOOST_DESCRIBE_CLASS(KivBaseTestModeTierButtonConfig, (), (tierType, button), (), ())
};

/// Shows which server the app speaks with. A tap on it shows the others.
class KivBaseTestModeTierSelector : public Component {
public:
    Event<KivBaseTestModeTierType> OnTierSelected;          ///< another one than before

    void ShowSelectedTier(KivBaseTestModeTierType tierType);
    /// The one that is shown, not the others.
    void AnimateSelector(bool animateIn, float duration, float delay = 0) { tierSelectedButton->AnimateButton(animateIn, duration, delay); }

    // What its buttons call.
    void ToggleTiers();
    void ChooseTier(KivBaseTestModeTierType tierType);

private:
    float AnimateTiers(bool areShown);
    void SelectTier() { OnTierSelected(selectedTierType); }

    std::vector<KivBaseTestModeTierButtonConfig> tierButtonConfigs;
    Ref<KivBaseTestModeButton> tierSelectedButton;
    KivBaseTestModeTierType selectedTierType = KivBaseTestModeTierType::Production;
    bool areTiersVisible = false;

    BOOST_DESCRIBE_CLASS(KivBaseTestModeTierSelector, (Component), (ToggleTiers, ChooseTier), (), (tierButtonConfigs, tierSelectedButton))
};
