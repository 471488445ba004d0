#pragma once
#include "common/sound/SoundInfo.h"
#include "engine/motion/StateMachine.h"
#include "game/actions/InvokableGroup.h"

namespace KivoWorld::Playables {
class BcSlotCalculate;
class PlayTrigger;
}

// Who wants dumplings: somebody else in each level.

namespace KivoWorld::Playables::CategoryGames::DumplingDash {

/// What a guest can show; it lies within each.
class TriggerSelector : public Component {
public:
    Ref<PlayTrigger> PlayTriggerNo() const { return _playTriggerNO; }
    Ref<PlayTrigger> PlayTriggerIntro() const { return _playTriggerIntro; }
    Ref<PlayTrigger> PlayTriggerEat() const { return _playTriggerEat; }

private:
    Ref<PlayTrigger> _playTriggerNO, _playTriggerIntro, _playTriggerEat;

    BOOST_DESCRIBE_CLASS(TriggerSelector, (Component), (), (), (_playTriggerNO, _playTriggerIntro, _playTriggerEat))
};

/// Lets one of the guests in.
class CharacterRandomize : public InvokableGroup {
public:
    void InvokeAction() override;
    /// That of the present guest.
    Ref<TriggerSelector> GetTriggerSelector() const { return _triggerSelector; }

private:
    std::vector<Ref<StateMachine>> _characterAnimators;
    int _charIndex = 0;
    Ref<TriggerSelector> _triggerSelector;

    BOOST_DESCRIBE_CLASS(CharacterRandomize, (InvokableGroup), (), (), (_characterAnimators))
};

/// The guest says how many dumplings it wants, but doesn't interrupt the game's introduction.
class InvokeIntro : public InvokableGroup {
public:
    void InvokeAction() override { Start(Ask()); }

private:
    Routine Ask();

    Ref<CharacterRandomize> _characterRandomize;
    Ref<BcSlotCalculate> _slotCalcul;
    std::vector<Ref<KivCommon::SoundInfo>> _numbersList;            // from 0 on

    BOOST_DESCRIBE_CLASS(InvokeIntro, (InvokableGroup), (), (), (_characterRandomize, _slotCalcul, _numbersList))
};

class InvokeEat : public InvokableGroup {
public:
    void InvokeAction() override;

private:
    Ref<CharacterRandomize> _characterRandomize;

    BOOST_DESCRIBE_CLASS(InvokeEat, (InvokableGroup), (), (), (_characterRandomize))
};

/// It wanted another number.
class InvokeNo : public InvokableGroup {
public:
    void InvokeAction() override;

private:
    Ref<CharacterRandomize> _characterRandomize;

    BOOST_DESCRIBE_CLASS(InvokeNo, (InvokableGroup), (), (), (_characterRandomize))
};

}
