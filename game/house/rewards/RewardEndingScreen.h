#pragma once
#include "common/sound/SoundInfo.h"
#include "engine/motion/Director.h"

namespace KivoWorld::Playables {

/// The film after the last level: one more stamp on the card, and the last one opens a box. A film may pause its director until the child
/// has tapped something. What it shows last stays behind what comes next, until the scene goes.
class RewardEndingScreen : public Component {
public:
    /// Learns whether there was a box.
    using Callback = std::function<void(bool hasReward)>;

    /// 'currentPoints': the stamps with the one that was just earned, from 1 on. 'onCompleteShow' comes when the child has seen all, as a
    /// rule while the screen is still leaving, 'onCompleteEnd' when it has left.
    void PlaySequence(int currentPoints, Callback onCompleteShow, Callback onCompleteEnd);

private:
    Routine Play(int index, Callback onCompleteShow, Callback onCompleteEnd);
    /// Over when the film is, pauses included.
    Wait Show(const Ref<Timeline>& film);

    Ref<Director> director;
    std::vector<Ref<Timeline>> intros;              // by the number of stamps
    Ref<Timeline> fadeOut;
    std::vector<Ref<Timeline>> stampSteps;          // as many as make a reward
    bool _onCompleteWhenFadeOut = true;             // else the callback waits until the screen has left
    Ref<KivCommon::SoundInfo> _music;               // to all of it, and on until something else is played

    BOOST_DESCRIBE_CLASS(RewardEndingScreen, (Component), (), (), (director, intros, fadeOut, stampSteps, _onCompleteWhenFadeOut, _music))
};

}
