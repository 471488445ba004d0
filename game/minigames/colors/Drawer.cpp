/*
 * Turns touches into strokes, for several fingers at once. Each Finger follows one touch, tells
 * the drawer when its stroke starts, moves and ends, and carries its own ink; the one particle
 * emitter is shared and goes to the first finger that draws. Whether they may draw depends on a
 * list of reasons against it: Forbid adds one and ends the strokes, Allow removes one. A touch is
 * followed even while drawing is forbidden, so its stroke can begin later without a new landing.
 */
#include "Drawer.h"
#include "game/painting/SquidParticle.h"
#include "engine/data/Describe.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

using namespace Core::Input;

COMPONENT(Drawer);

static constexpr int FINGERS = 5;
static constexpr float STEP = 0.15f;                        // units: a fast finger leaves no gaps, and misses no region

/// Follows one finger from landing to lifting, and paints while it may.
class Drawer::Finger : public Tracked, public IUserInputListener {
public:
    explicit Finger(Drawer& drawer) : _drawer(drawer), _input(nullptr, std::make_shared<Validator>(*this)) {
        _input.Listener = Ref<IUserInputListener>(this, *this);
        if (drawer._particle) _ink = drawer._particle->Instantiate(&drawer.Object())->Get<DrawingParticle>();
    }

    bool IsDrawing() const { return _isDrawing; }
    bool IsOn(const Kiv::Painting::Painting& painting) const { return _isDrawing && painting.HasStroke(_drawId); }
    // Only for a finger that is down, as the optional is read unchecked.
    int Touch() const { return *_touch; }

    /// Begins a stroke where the finger is now, or ends it.
    void Draw(bool isDrawing) {
        // Nothing happens without a change or without a touch, which is why the drawer may call
        // this on all its fingers.
        if (isDrawing == _isDrawing || (isDrawing && !_touch)) return;
        if (!isDrawing) return Stop();
        _isDrawing = true;
        _drawer.OnPaintingStart(_drawId, _drawer._cameraToUse->Object(), RayAt(_position));
        if (_ink) {
            _ink->SetColor(_drawer._paintProperties->CustomColor());
            MoveInk();
            _ink->Activate();
        }
        Presentation::SoundManagerGame::PlaySfx(_drawer._startPaint, _drawer.Object());
        Squirt();
    }

private:
    /// Takes fingers that no other one follows.
    struct Validator : KivRaycasterTouchValidator {
        explicit Validator(Finger& finger) : KivRaycasterTouchValidator(0), finger(finger) {}
        bool TouchDownIsValid(KivTouch& touch) override {
            for (const auto& other : finger._drawer._fingers)
                if (other->_touch == touch.fingerId) return false;
            const bool isValid = KivRaycasterTouchValidator::TouchDownIsValid(touch);
            if (isValid) finger._touch = touch.fingerId;
            return isValid;
        }
        Finger& finger;
    };

    void DoTouchDown(Vec2 position) override {
        // Set before Draw, which starts the stroke at this position.
        _position = position;
        Draw(_drawer.IsAllowed());
    }

    void DoTouching(Vec2 delta) override {
        const Vec2 from = _position;
        // Moves on even when nothing is drawn, so that a stroke allowed later starts under the
        // finger.
        _position += delta;
        if (!_isDrawing) return;
        // A move of 0.5 units gives ceil(0.5 / 0.15) = 4 steps of 0.125 each. A finger that hardly
        // moves still gets one step.
        const int steps = std::max(1, int(std::ceil(length(WorldAt(_position) - WorldAt(from)) / STEP)));
        for (int k = 1; k <= steps; ++k) _drawer.OnPainting(_drawId, _drawer._cameraToUse->Object(), RayAt(from + delta * float(k) / float(steps)));
        MoveInk();
        if (const auto emitter = Emitter()) emitter->SetPosition(_position);
    }

    void DoTouchUp() override {
        // Reported even if the stroke was ended before, because a canvas waits for the lifting
        // itself. The touch is cleared first, so this finger is free for a new one.
        _drawer.DoLifted(*std::exchange(_touch, {}));
        Draw(false);
    }

    void Stop() {
        // Asked while this finger still counts as drawing; afterwards the emitter would no longer
        // be found through it.
        const auto emitter = Emitter();
        if (emitter) emitter->Stop();
        _isDrawing = false;
        _drawer.OnPaintingEnd(_drawId);
        if (_ink) _ink->Deactivate();
        if (emitter)
            for (const auto& other : _drawer._fingers) other->Squirt();
        _drawer.DoStoppedPainting();
    }

    /// The ink flows to the first finger that paints.
    Ref<SquidParticle> Emitter() const {
        const auto first = std::ranges::find_if(_drawer._fingers, &Finger::IsDrawing);
        return first != _drawer._fingers.end() && first->get() == this ? _drawer._particleEmitter : nullptr;
    }
    void Squirt() const {
        const auto emitter = Emitter();
        if (!emitter) return;
        emitter->SetPosition(_position);
        emitter->Play();
    }
    void MoveInk() const { if (_ink) _ink->Object().SetWorldPosition(WorldAt(_position)); }
    Vec3 WorldAt(Vec2 position) const { return _drawer._cameraToUse->ToWorld(position, DistanceFromCamera); }
    Ray RayAt(Vec2 position) const { return _drawer._cameraToUse->RayAt(position); }

    Drawer& _drawer;
    const int _drawId = Kiv::Painting::Utils::GetPaintingHandle();
    std::optional<int> _touch;
    Vec2 _position{0};
    bool _isDrawing = false;
    Ref<DrawingParticle> _ink;
    // Declared last, so that it is built after the members its callbacks use and destroyed before
    // them.
    UserInput _input;
};

void Drawer::Initialize() {
    // Existing fingers mark the drawer as initialized.
    if (!_fingers.empty()) return;
    PaintingDrawer::Initialize();
    if (!_cameraToUse) _cameraToUse = Camera::Main();
    for (int i = 0; i < FINGERS; ++i) _fingers.push_back(std::make_unique<Finger>(*this));
}

void Drawer::OnDestroy() { _fingers.clear(); }

void Drawer::Forbid(Ref<Tracked> reason) {
    // A reason is listed once, so a single Allow takes it back however often it was given.
    if (std::ranges::find(_reasons, reason) == _reasons.end()) _reasons.push_back(reason);
    ForceTouchUp();
}

void Drawer::Allow(Ref<Tracked> reason) {
    std::erase(_reasons, reason);
    // Fingers still down take up painting here if no reason is left; otherwise they remain
    // stopped.
    for (const auto& finger : _fingers) finger->Draw(IsAllowed());
}

bool Drawer::IsAllowed() const {
    // A reason whose Ref has become empty no longer counts, so it cannot block the brush for good.
    return std::ranges::none_of(_reasons, [](const auto& reason) { return bool(reason); });
}

std::vector<int> Drawer::FingersOn(const Kiv::Painting::Painting& painting) const {
    std::vector<int> all;
    for (const auto& finger : _fingers)
        if (finger->IsOn(painting)) all.push_back(finger->Touch());
    return all;
}

void Drawer::ForceTouchUp() {
    // Ends the strokes but not the touches, which are still followed.
    for (const auto& finger : _fingers) finger->Draw(false);
}

// The drawer is its own reason for a short while. A second call cancels the waiting Allow, so the
// pause runs in full from the last call.
void Drawer::ResetInput() {
    Forbid(*this);
    _reset.Cancel();
    _reset = After(RESET_SEQUENCE_TIME, this, [this] { Allow(*this); });
}

void Drawer::SetEmitter(Ref<SquidParticle> emitter) {
    // The strokes end first, so that the old emitter is stopped before it is replaced.
    ForceTouchUp();
    _particleEmitter = emitter;
}

}
