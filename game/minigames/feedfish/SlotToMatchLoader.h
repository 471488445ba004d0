#pragma once
#include "MatchElement.h"
#include "game/core/base/IInitializable.h"

namespace KivoWorld::Playables { class BcDraggable; }

namespace KivoWorld::Playables::CategoryGames::FeedFish {

using Tell = std::function<void(std::string fault)>;

/// A net: draws its look when the level is set up, and takes the fish that are like it in one respect.
class SlotToMatchLoader : public Component, public Core::Base::Initializable {
public:
    bool PatchCollider = true;

    void Initialize() override;
    bool FitIn(BcDraggable& fish) const;
    MatchGroupType MatchBy() const { return _matchBy; }
    /// Once it is initialised, the one type that it has drawn.
    MatchType MatchOptions() const { return _matchOptions; }
    void CalculateName();
    /// What is wrong with its settings.
    void Check(const Tell& tell) const;

private:
    Ref<PickCorrectConfiguration> _configuration;
    MatchType _matchOptions = MatchType::Unassigned;
    MatchGroupType _matchBy = MatchGroupType::Unassigned;

    BOOST_DESCRIBE_CLASS(SlotToMatchLoader, (Component), (PatchCollider, CalculateName), (), (_configuration, _matchOptions, _matchBy))
};

/// A fish: has what its net asks for, and draws the rest.
class DraggableToMatchLoader : public Component {
public:
    bool PatchCollider = false;

    Ref<SlotToMatchLoader> SlotToMatch() const { return _slotToMatch; }
    MatchType MatchOptions() const { return _matchOptions; }
    Vec3 ChosenScale() const { return _configuration->ScaleOf(_matchOptions); }
    void CalculateName();
    void Check(const Tell& tell) const;

private:
    void OnCreate() override;

    Ref<PickCorrectConfiguration> _configuration;
    Ref<SlotToMatchLoader> _slotToMatch;
    MatchType _matchOptions = MatchType::Unassigned;

    BOOST_DESCRIBE_CLASS(DraggableToMatchLoader, (Component), (PatchCollider, CalculateName), (), (_configuration, _slotToMatch, _matchOptions))
};

}
