/*
 * Runs the colouring of one picture by standing between its regions and the brush. Initialize
 * gathers the regions and listens to them; SetPaintingDrawer must come before any call that uses
 * the brush, and Activate then opens the regions to it. A region that reports a change of paint
 * leads to the events for a finished colour or picture. One that reports a wrong colour stops the
 * brush, shakes the picture and stays closed until it is wiped and the erring fingers have lifted.
 */
#include "ColorCanvas.h"
#include "Drawer.h"
#include "engine/data/Describe.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

COMPONENT(ColorCanvas);

void ColorCanvas::Initialize() {
    // A second call would add the handlers below again, and each report of a region would then
    // count twice.
    if (std::exchange(_isInitialized, true)) return;
    _completedCanvas = Object().GetBelow<CompletedCanvas>(true);
    _completedCanvas->Initialize();
    _subCanvases = Object().GetAllBelow<SubCanvas>();
    for (const auto& region : _subCanvases) {
        region->Initialize();
        region->OnPaintedState.Add(this, &ColorCanvas::DoCanvasPaintedState);
        region->OnWrongColorDrawn.Add(this, &ColorCanvas::DoDrawWrongColor);
        region->OnColorErased.Add(this, &ColorCanvas::DoColorErased);
    }
}

std::vector<ColorId> ColorCanvas::ColorIds() const {
    if (_canDesignColor) return ColorsConfigManager::GetAllColors();
    std::vector<ColorId> all;
    // Regions that share a colour put its id in the list more than once.
    for (const auto& region : _subCanvases) all.push_back(region->ColorId());
    return all;
}

void ColorCanvas::SetRightColors(const std::vector<ColorData>& rightColors) {
    for (const auto& [id, color] : rightColors)
        for (const auto& region : _subCanvases) {
            const bool isFree = region->ColorId() == ColorId::Unassigned;
            if (isFree || region->ColorId() == id) region->SetRightColor(id, color);
            // One colour goes to at most one free region: the pass over the regions ends there and
            // the next colour begins.
            if (isFree) break;
        }
}

// The brush

void ColorCanvas::SetPaintingDrawer(Drawer& drawer) {
    _paintingDrawer = drawer;
    drawer.DoStoppedPainting.Add(this, &ColorCanvas::DoColoringStopped);
    drawer.DoLifted.Add(this, &ColorCanvas::DoLifted);
}

void ColorCanvas::SetPaintingColor(const Color& color) { _paintingDrawer->PaintProperties()->SetCustomColor(true, color); }
void ColorCanvas::SetParticleEmitter(Ref<SquidParticle> emitter) { _paintingDrawer->SetEmitter(emitter); }

void ColorCanvas::SetCanvasShakingAnimation(const TweenAnimation& animation) {
    _canvasShakingAnimation = animation;
    for (const auto& region : _subCanvases) region->SetShakeDuration(animation.duration);
}

// A region without a right colour counts as done, since otherwise it would keep the picture from
// ever being finished.
static bool IsDone(const Ref<SubCanvas>& region) { return region->IsPaintCompleted() || !region->HasRightColor(); }

// Old hints are cleared before the regions of the new colour add theirs. The answer comes from the
// regions alone, so it also holds when there is no hint system.
bool ColorCanvas::SetHint(ColorId colorId, std::optional<Color> color) {
    _hintedColor = colorId;
    const auto hints = HintSystem::Instance();
    if (hints) hints->ClearHints();
    for (const auto& region : _subCanvases) {
        if (region->ColorId() != colorId) continue;
        const auto place = region->SetHintCollider(color);
        if (hints && place) hints->AddHintSwipe(place);
    }
    return std::ranges::any_of(_subCanvases, [&](const auto& region) { return region->ColorId() == colorId && !IsDone(region); });
}

// Runs when the hint system shows a hint, and picks the first region of the hinted colour that is
// not done. If none is left, nothing is pointed at.
void ColorCanvas::PointHint() {
    const auto next = std::ranges::find_if(_subCanvases, [&](const auto& region) { return region->ColorId() == _hintedColor && !IsDone(region); });
    if (next != _subCanvases.end()) (*next)->PointHintAtBareSpot();
}

void ColorCanvas::Activate() {
    for (const auto& region : _subCanvases) region->SetDrawers({_paintingDrawer});
    _paintingDrawer->Allow(*this);
    if (const auto hints = HintSystem::Instance()) hints->OnShow.Add(this, &ColorCanvas::PointHint);
}

void ColorCanvas::Deactivate() {
    _paintingDrawer->Forbid(*this);
    // Dropped so that a finger lifting later finds no entry here, and cannot give a region its
    // drawer back after the picture was closed.
    _washed.clear();
    for (const auto& region : _subCanvases) region->SetDrawers({});
    if (const auto hints = HintSystem::Instance()) hints->OnShow.Remove(this, &ColorCanvas::PointHint);
}

void ColorCanvas::CancelPainting() { _paintingDrawer->ResetInput(); }

// What the regions tell

void ColorCanvas::DoCanvasPaintedState(SubCanvas& region, bool isPainted) {
    region.SetEnableHintCollider(!isPainted);
    OnCanvasPainted(std::ranges::all_of(_subCanvases, IsDone));
    // With two regions of one id, the first to be finished raises nothing here; the event comes
    // when the second is done too.
    if (std::ranges::all_of(_subCanvases, [&](const auto& one) { return one->ColorId() != region.ColorId() || IsDone(one); })) OnSubCanvasWithSameColorPainted();
}

void ColorCanvas::DoDrawWrongColor(SubCanvas& region) {
    // The fingers must be noted before the brush is forbidden: that ends their strokes, and
    // FingersOn finds only fingers that are drawing.
    _washed.push_back({region, _paintingDrawer->FingersOn(region.Paper())});
    // The region itself is the reason, so when two are being wiped at once, the brush stays
    // forbidden until both have reported back.
    _paintingDrawer->Forbid(region);
    region.SetDrawers({});                                  // one touch errs once there, and may paint on elsewhere
    // An earlier shake has to end before the position is read, or a point in mid-shake would be
    // kept as the place to return to.
    _shakingTween.Complete();
    _originalLocalPosition = Object().position;             // another one in a window that was turned
    _shakingTween = Shake(*this, Object().position, Vec3(SHAKE_STRENGTH, SHAKE_STRENGTH, 0), _canvasShakingAnimation.duration, _canvasShakingAnimation.vibrato,
                          _canvasShakingAnimation.randomness).Ease(_canvasShakingAnimation.ease);
    region.EraseWrongColor();
    OnWrongColorPainted();
}

void ColorCanvas::DoColorErased(SubCanvas& region) {
    _shakingTween.Kill();
    Object().position = _originalLocalPosition;
    // Fingers still down go on painting at once if no other reason is left. The region they erred
    // on has no drawer yet, so it takes nothing from them.
    _paintingDrawer->Allow(region);
    OpenWashed();
}

// Opens the regions that wait for no finger any more. This can happen before the wipe has ended,
// but the brush is then still forbidden on the region's behalf.
void ColorCanvas::OpenWashed() {
    std::erase_if(_washed, [&](const Washed& one) {
        if (one.fingers.empty()) one.region->SetDrawers({_paintingDrawer});
        return one.fingers.empty();
    });
}

void ColorCanvas::DoLifted(int finger) {
    // If fingers 0 and 1 erred on a region, lifting 0 leaves it closed and lifting 1 opens it.
    for (Washed& one : _washed) std::erase(one.fingers, finger);
    OpenWashed();
}

/// The child's own colours stay as they are.
void ColorCanvas::SayHi() {
    if (_canDesignColor)
        for (const auto& region : _subCanvases) region->FillTheRest();
    _completedCanvas->SayHi(_canDesignColor ? std::vector<Ref<SubCanvas>>() : _subCanvases, *_drawnCanvas);
}

}
