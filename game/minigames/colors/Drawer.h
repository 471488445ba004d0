#pragma once
#include "DrawingParticle.h"
#include "common/sound/SoundInfo.h"
#include "game/core/input/UserInput.h"
#include "game/painting/PaintingDrawer.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

class SquidParticle;

/// Lets the child's fingers paint, each a stroke of its own.
class Drawer : public Kiv::Painting::PaintingDrawer {
public:
    static constexpr float DistanceFromCamera = 5;          ///< of the ink that follows the fingers
    static constexpr double RESET_SEQUENCE_TIME = 0.25;     ///< seconds

    Event<> DoStoppedPainting;                              ///< a finger that painted has lifted, or was made to
    Event<int> DoLifted;                                    ///< that finger has, whether it painted or not

    void Initialize() override;
    /// Nobody paints while anyone forbids it: strokes end, and begin anew for fingers that are still down then. Who is gone forbids nothing.
    void Forbid(Ref<Tracked> reason);
    void Allow(Ref<Tracked> reason);
    bool IsAllowed() const;
    /// The fingers that paint there just now.
    std::vector<int> FingersOn(const Kiv::Painting::Painting& painting) const;
    /// Ends all strokes. For a moment none begins.
    void ResetInput();
    void ForceTouchUp();
    /// Its ink flows to the finger that came first.
    void SetEmitter(Ref<SquidParticle> emitter);

private:
    class Finger;
    void OnDestroy() override;

    Ref<Camera> _cameraToUse;                               // else the main one
    Ref<KivCommon::SoundInfo> _startPaint;
    Ref<SceneObject> _particle;                             // a template
    std::vector<std::unique_ptr<Finger>> _fingers;
    std::vector<Ref<Tracked>> _reasons;                     // not to paint
    Ref<SquidParticle> _particleEmitter;
    Delay _reset;

    BOOST_DESCRIBE_CLASS(Drawer, (PaintingDrawer), (), (), (_cameraToUse, _startPaint, _particle))
};

}
