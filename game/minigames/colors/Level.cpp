/*
 * Runs one picture: a random squid gives the first colour, the others come up, and a tapped squid
 * hands its colour to the canvas. The canvas answers through events. Whether the picture is
 * painted is just noted when told; the right answer and the end of the level follow when the
 * colouring stops.
 */
#include "Level.h"
#include "game/painting/SquidParticle.h"
#include "common/tools/Task.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

using Core::Messaging::MessageCenter;
using Core::Messaging::MessageID;

static constexpr double ENDING_LEVEL_DURATION = 2.5;        // seconds

Level::Level(ColorCanvas& canvas, Squids& squids, int squidCount) : _canvas(canvas), _squids(squids), _squidCount(squidCount) {
    _squids.DisableSquids();
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_Panter_SquidTapped, this, &Level::OnPanterSquidTapped);
    canvas.HideCompletedCanvas();
    canvas.OnCanvasPainted.Add(this, &Level::DoCanvasPainted);
    canvas.OnWrongColorPainted.Add(this, &Level::DoWrongColorPainted);
    canvas.OnColoringStopped.Add(this, &Level::DoColoringStopped);
    canvas.OnSubCanvasWithSameColorPainted.Add(this, &Level::SetHintForChangingSquid);
    canvas.Deactivate();

    // A colour without a squid is left out, as nobody could choose it.
    std::vector<ColorData> rightColors;
    for (const ColorId id : canvas.ColorIds())
        if (const auto squid = _squids.GetSquid(id)) rightColors.push_back({id, squid->Color()});
    canvas.SetRightColors(rightColors);
}

Level::~Level() { MessageCenter::Instance().RemoveEventListener(MessageID::Common_Panter_SquidTapped, this, &Level::OnPanterSquidTapped); }

void Level::Run() {
    const std::vector<ColorId> colors = _canvas->ColorIds();
    // At least one squid must have a colour of the picture, else at(0) throws.
    Squid& first = *_squids.GetRandomSquidAmong(colors, 1).at(0);
    Squids::List others = _squids.InitializeSquids(colors, _squidCount, first);
    // The first goes straight to the easel, so it doesn't pop up with the rest.
    std::erase(others, Ref(first));
    const KivCommon::Task popping(_squids.PopoutSquids(others), false);
    // The listener is there before the start, so even an immediate end is heard.
    popping.Finished().Add(this, &Level::OnSquidPoppedOut);
    popping.Start();
    SelectSquid(first, false);
    _canvas->Activate();
}

// So far the squids in line with colours of the picture could be tapped; from here the others can
// be as well, except the one in use.
void Level::OnSquidPoppedOut(bool) { _squids.EnableSquidClick(_selectedSquid); }

void Level::OnPanterSquidTapped(Ref<Squid> squid) {
    _squids.UnselectSquidsExcept(*squid);
    SelectSquid(*squid, true);
    _canvas->CancelPainting();                              // which may end the picture: then it goes with the others
}

void Level::SelectSquid(Squid& squid, bool playSound) {
    squid.Select(playSound);
    // Enabled before the new one is disabled: if both are the same squid, it must end up disabled.
    if (_selectedSquid) _selectedSquid->EnableClickable();
    squid.DisableClickable();
    _selectedSquid = squid;
    _canvas->SetPaintingColor(squid.Color());
    if (!_canvas->SetHint(squid.ColorId())) SetHintForChangingSquid();
    if (const auto ink = _squids.Ink()) {
        ink->SetColor(squid.Color());
        ink->SetParent(squid.MouthParticlePoint());
        _canvas->SetParticleEmitter(ink);
    }
    MessageCenter::Instance().TriggerEvent(MessageID::Common_Panter_SelectColor, squid.ColorId());
}

/// A colour is all used up, or goes nowhere: a hand shows the squid of the next one. Where each colour is right, that may be the one in use.
void Level::SetHintForChangingSquid() {
    const auto hints = HintSystem::Instance();
    if (!hints) return;
    hints->ClearHints();
    const auto& regions = _canvas->SubCanvases();
    const auto next = std::ranges::find_if(regions, [](const auto& region) { return region->HasRightColor() && !region->IsPaintCompleted(); });
    if (next == regions.end()) return;
    const auto squid = _squids.GetSquid((*next)->ColorId());
    if (squid == _selectedSquid) _canvas->SetHint(squid->ColorId());
    else hints->AddHintTap(squid->HintPoint());
}

void Level::DoColoringStopped() {
    // The flag is used up here, so the next stop doesn't end the picture again unless it is
    // reported as painted anew.
    if (!std::exchange(_canvasPainted, false)) return;
    OnRightAnswer();
    OnLevelEnded();
}

Routine Level::EndLevel() {
    MessageCenter::Instance().RemoveEventListener(MessageID::Common_Panter_SquidTapped, this, &Level::OnPanterSquidTapped);
    _squids.DisableSquidClick();
    // Comes before they pop off, since going back to the line marks a squid as not away.
    _selectedSquid->Unselect();
    _canvas->Deactivate();
    _canvas->SayHi();
    _squids.PopoffSquids();
    AWAIT(Seconds(ENDING_LEVEL_DURATION));
}

}
