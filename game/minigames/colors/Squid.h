/*
 * Holds what a level needs of one squid: its colour, the points for ink and hint, and whether it
 * can be tapped. Movement lies with a separate controller. Showing and tapping are switches of
 * their own, so a squid may be in sight and yet not react.
 */
#pragma once
#include "ColorId.h"
#include "SquidController.h"
#include "common/input/KivRaycastReceiver.h"
#include "common/sound/SoundInfo.h"
#include "engine/physics/Collider.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

/// Gives the child its colour.
class Squid : public Component {
public:
    Colors::ColorId ColorId() const { return _colorId; }
    const ::Color& Color() const { return _color; }
    // Not among the described fields: Squids sets it from the id when it initializes.
    void SetColor(const ::Color& color) { _color = color; }
    SceneObject& MouthParticlePoint() const { return *_mouthParticlePoint; }
    Ref<Collider> HintPoint() const { return _hintPoint; }
    SquidController& Controller() const { return *Get<SquidController>(); }

    void Display() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }
    // Switches the collider alone, so the squid stays in sight.
    void EnableClickable() { Get<Collider>()->SetEnabled(true); }
    void DisableClickable() { Get<Collider>()->SetEnabled(false); }

    /// Comes to the easel; it may say its colour.
    void Select(bool playSound);
    /// Back to its place, if it is there at all.
    void Unselect();
    void Popout();
    // Moves it down without hiding it; that takes a call of Hide.
    void Popoff() { Controller().Popoff(); }
    /// Offers its colour.
    void EngineEvent_OnSquidTapped();

private:
    void OnStart() override;
    void Touched(KivRaycastHit) { EngineEvent_OnSquidTapped(); }
    Ref<KivCommon::SoundInfo> _selectedSound, _selectedNameSound;
    Ref<Collider> _hintPoint;
    Colors::ColorId _colorId = Colors::ColorId::Unassigned;
    Ref<SceneObject> _mouthParticlePoint;
    ::Color _color;

    BOOST_DESCRIBE_CLASS(Squid, (Component), (EngineEvent_OnSquidTapped), (),
                         (_selectedSound, _selectedNameSound, _hintPoint, _colorId, _mouthParticlePoint))
};

}
