#include "ColorCanvas.h"
#include "Drawer.h"
#include "engine/data/Describe.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

COMPONENT(ColorCanvas);

void ColorCanvas::Initialize() {
    if (std::exchange(_isInitialized, true)) return;
    _completedCanvas = Object().GetBelow<CompletedCanvas>(true);
    _completedCanvas->Initialize();
    _subCanvases = Object().GetAllBelow<SubCanvas>();
    _originalLocalPosition = Object().position;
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
    for (const auto& region : _subCanvases) all.push_back(region->ColorId());
    return all;
}

void ColorCanvas::SetRightColors(const std::vector<ColorData>& rightColors) {
    for (const auto& [id, color] : rightColors)
        for (const auto& region : _subCanvases) {
            const bool isFree = region->ColorId() == ColorId::Unassigned;
            if (isFree || region->ColorId() == id) region->SetRightColor(id, color);
            if (isFree) break;
        }
}

// The brush

void ColorCanvas::SetPaintingDrawer(Drawer& drawer) {
    _paintingDrawer = drawer;
    drawer.DoStoppedPainting.Add(this, &ColorCanvas::DoColoringStopped);
}

void ColorCanvas::SetPaintingColor(const Color& color) { _paintingDrawer->PaintProperties()->SetCustomColor(true, color); }
void ColorCanvas::SetParticleEmitter(Ref<SquidParticle> emitter) { _paintingDrawer->SetEmitter(emitter); }

void ColorCanvas::SetCanvasShakingAnimation(const TweenAnimation& animation) {
    _canvasShakingAnimation = animation;
    for (const auto& region : _subCanvases) region->SetShakeDuration(animation.duration);
}

void ColorCanvas::SetHint(ColorId colorId, std::optional<Color> color) {
    const auto hints = HintSystem::Instance();
    if (hints) hints->ClearHints();
    for (const auto& region : _subCanvases) {
        if (region->ColorId() != colorId) continue;
        const auto place = region->SetHintCollider(color);
        if (hints && place) hints->AddHintSwipe(place);
    }
}

void ColorCanvas::Activate() {
    for (const auto& region : _subCanvases) region->SetDrawers({_paintingDrawer});
    _paintingDrawer->Allow(*this);
}

void ColorCanvas::Deactivate() {
    _paintingDrawer->Forbid(*this);
    for (const auto& region : _subCanvases) region->SetDrawers({});
}

void ColorCanvas::CancelPainting() { _paintingDrawer->ResetInput(); }

// What the regions tell

void ColorCanvas::DoCanvasPaintedState(SubCanvas& region, bool isPainted) {
    region.SetEnableHintCollider(!isPainted);
    const auto isDone = [](const Ref<SubCanvas>& one) { return one->IsPaintCompleted() || !one->HasRightColor(); };
    OnCanvasPainted(std::ranges::all_of(_subCanvases, isDone));
    if (std::ranges::all_of(_subCanvases, [&](const auto& one) { return one->ColorId() != region.ColorId() || isDone(one); })) OnSubCanvasWithSameColorPainted();
}

void ColorCanvas::DoDrawWrongColor(SubCanvas& region) {
    _paintingDrawer->Forbid(region);
    _shakingTween.Complete();
    _shakingTween = Shake(*this, Object().position, Vec3(SHAKE_STRENGTH, SHAKE_STRENGTH, 0), _canvasShakingAnimation.duration, _canvasShakingAnimation.vibrato,
                          _canvasShakingAnimation.randomness).Ease(_canvasShakingAnimation.ease);
    region.EraseWrongColor();
    OnWrongColorPainted();
}

void ColorCanvas::DoColorErased(SubCanvas& region) {
    _shakingTween.Kill();
    Object().position = _originalLocalPosition;
    _paintingDrawer->Allow(region);
}

void ColorCanvas::DoColoringStopped() {
    for (const auto& region : _subCanvases) region->PointHintAtBareSpot();
    OnColoringStopped();
}

void ColorCanvas::SayHi() { _completedCanvas->SayHi(_canDesignColor ? std::vector<Ref<SubCanvas>>() : _subCanvases, *_drawnCanvas); }

}
