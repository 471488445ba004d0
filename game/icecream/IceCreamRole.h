#pragma once
#include "IceCreamBall.h"
#include "common/sound/SoundInfo.h"
#include "engine/motion/ClipPlayer.h"

namespace KivoWorld::IceCream {

/// Whoever wants an ice cream. Each ball is tasted, found good or too sour, and leaves a stain.
class IceCreamRole : public Component {
public:
    Event<> OnReactionEnd;

    void WantEat() { if (IsCanFeed()) Play("want"); }
    void WatchNothing() { if (IsCanFeed()) Play("wait"); }
    /// Not while it still tastes the last ball.
    bool IsCanFeed() const { return !_isTasting; }
    /// One is on its way.
    void OpenMouth() { _isTasting = true; }
    void EatBall(const IceCreamBall& ball);
    void PayCoin() { Play("pay"); }
    void Enjoy() { Play("yum"); }
    Vec3 GetMouthPosition() const { return _mouthNode->WorldPosition(); }

private:
    void Play(const char* clip) { Get<ClipPlayer>()->Play(clip); }
    void React();
    void EndReaction();

    Ref<SceneObject> _mouthNode;
    std::vector<VectorImage> _eatingStains;                 // for the puppet's parts stain1, stain2 ...
    Ref<KivCommon::SoundInfo> _eatSound, _yumSound, _yuckSound;
    std::size_t _stains = 0;
    IceCreamTasteType _taste{};
    bool _isTasting = false;

    BOOST_DESCRIBE_CLASS(IceCreamRole, (Component), (), (), (_mouthNode, _eatingStains, _eatSound, _yumSound, _yuckSound))
};

}
