#pragma once
#include "OutfitItem.h"
#include "game/core/messaging/MessageID.h"
#include "game/house/rewards/Dressed.h"
#include "game/presentation/effects/EffectController.h"
#include "game/shell/data/JobOutfitEntry.h"

namespace KivoWorld::House {

/// Changes what the character at home wears, as it is told. Who comes from the menu dresses before the child's eyes: in a state for that,
/// which calls what stands here.
class Outfit : public Component {
public:
    /// The hat falls onto the head from above.
    void DropHat();
    /// Everything is on, with a puff.
    void PutAllOn();

private:
    void OnStart() override;
    void OnDestroy() override;
    void Listen(bool isOn);
    void Arrive();
    void DressUp();
    void ChangeOutfitToEquipped();
    int Worn(Data::RewardType kind) const;
    SceneObject& Model() const;
    void ChangeOutfit(OutfitEntry entry);
    void ChangeJobOutfit(Data::JobOutfitEntry entry);

    Ref<ActorBridge> _actorBridge;
    Ref<Presentation::EffectController> _effectController;
    Routine _stopEyeTrack;                          // it looks at itself

    BOOST_DESCRIBE_CLASS(Outfit, (Component), (DropHat, PutAllOn), (), (_effectController))
};

/// Lets the character say something about what the child has put on it.
class OutfitComment : public Component {
    void OnEnable() override;
    void OnDisable() override;
    void Comment(OutfitEntry entry);

    BOOST_DESCRIBE_CLASS(OutfitComment, (Component), (), (), ())
};

/// The badge on Kivo's own cap. There is one for each side, so that it can be read wherever he looks.
class KivoHatHelper : public Component {
    void OnStart() override;
    void OnLateUpdate() override;
    void OnTurn(bool isRight);

    Actors _kivoActorId = Actors::KIVO;
    Ref<SceneObject> _leftSideStripes, _rightSideStripes;
    bool isFacingRightSide = true;
    std::string _cap;
    Ref<Puppet> _puppet;

    BOOST_DESCRIBE_CLASS(KivoHatHelper, (Component), (), (), (_kivoActorId, _leftSideStripes, _rightSideStripes))
};

/// The closet of both characters. Opened, it shows what they could wear next, and the camera leaves them room on both sides.
class ClosetController : public Component {
public:
    static constexpr Vec3 CameraPosition{-2.2f, 23.6f, 0};
    static constexpr int Floor = 1;

    void OpenCloset();
    void CloseCloset();

private:
    void OnCreate() override;
    void RecordOutfitChangeForAnalytics(OutfitEntry entry);

    std::vector<Ref<OutfitItem>> _outfitItems;
    std::map<std::pair<int, Data::RewardType>, int> _changed;           // the last change of each kind

    BOOST_DESCRIBE_CLASS(ClosetController, (Component), (OpenCloset, CloseCloset), (), (_outfitItems))
};

/// Calls a character to one of some places, the one nearest to the middle of the picture when that rests. Who is in the child's hand comes
/// afterwards. As long as the open closet is in sight, whoever is tickled on the way or carried elsewhere is called again.
class ComeToClosetBroadcaster : public Component {
public:
    void Broadcast(bool come);
    /// The character has come, and waits for its clothes.
    void GoToDressingState();

private:
    Routine CallLater(bool come);
    /// It is in the child's hand, or the camera is on its way.
    bool HasToWait() const;
    void Call(bool come);
    void Remind();

    Actors _actor{};
    std::vector<Ref<SceneObject>> _targetPoints;
    float _actorOffset = 0;
    Event<> _onPositionReached;
    Routine _later;
    Delay _reminder;

    BOOST_DESCRIBE_CLASS(ComeToClosetBroadcaster, (Component), (Broadcast, GoToDressingState), (), (_actor, _targetPoints, _actorOffset, _onPositionReached))
};

/// Tells that the way to the closet is over, whenever it wakes.
class OnPutInClosetNotifier : public Component {
    void OnEnable() override;

    Event<> _onEnable;
    Core::Messaging::MessageID _messageId = Core::Messaging::MessageID::House_PutInClosetFinishes;

    BOOST_DESCRIBE_CLASS(OnPutInClosetNotifier, (Component), (), (), (_onEnable, _messageId))
};

}
