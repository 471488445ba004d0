/*
 * Carries a menu tile from its data through appearing and touch to the message that opens
 * something. SetMenuTileData stores the record and marks the tile as not shown; Show and Hide flip
 * that mark and move the scale. A tap reaches OnClick only if the tile has stood long enough and
 * CheckClick finds nothing in the way. The frame of the last launch and the running speech are
 * shared by all tiles, so one tile can hold back or silence another.
 */
#include "MenuBaseTile.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "framework/core/base/KivBase.h"
#include "framework/services/KivParentsLockManager.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/scenes/KwLoader.h"

namespace KivoWorld::Menu {

using namespace Core::Messaging;
using Core::SceneManagment::KwLoader, Presentation::SoundManagerGame;
BASE(MenuBaseTile);
COMPONENT(BookMenuTile);

static constexpr float WOBBLE = 9, WOBBLE_DURATION = 0.6f;          // degrees, seconds

namespace {
struct Launch { std::int64_t frame = -1; };
struct Speech { Routine now; };
}

/// One launch at a time, and of two tiles that are tapped in one frame only the first counts. When the way into a game fails, the child
/// finds all tiles alive.
static bool IsLaunched() { return KwLoader::IsLoading() || The<Launch>().frame == World::Get().time.frame; }

void MenuBaseTile::Initialize() {
    if (!BeginInitialize()) return;
    // Bounces are multiples of this stored scale, so they don't add up from tap to tap.
    if (_bounceTrans) _cachedScale = _bounceTrans->scale;
}

void MenuBaseTile::SetMenuTileData(Vec2 anchorPos, const TileEntry& entry) {
    _tileEntry = entry;
    _minigameEntry = {};
    if (entry) {
        // Looked up first, because category and type from the record must win over what the
        // catalogue filled in.
        Catalogue::World::TryFindMinigameEntry(entry->MinigameType, _minigameEntry);
        _minigameEntry.MenuCategory = entry->MenuCategory;
        _minigameEntry.Type = entry->MinigameType;
    }
    if (_changeLocalPosition) Object().position = Vec3(anchorPos, 0);
    // Lets the next Show pop the tile in again, even if it was on view with its old data.
    _isAppear = false;
}

void MenuBaseTile::SetTileTitle(const std::string& title, int textGroupIndex) {
    if (!_textEqualizer) return;
    _textEqualizer->TextComponent()->Set(title);
    _textEqualizer->Equalize(_tileEntry ? int(_tileEntry->MenuCategory) : textGroupIndex);
}

bool MenuBaseTile::Show() {
    // A repeated Show ends here, so it neither restarts the tween nor prolongs the wait for taps.
    if (std::exchange(_isAppear, true)) return true;
    // HasStood counts from here: a tile shown at 10.0 s takes taps from 10.7 s, after 0.2 s of
    // popping in and 0.5 s of standing.
    _shown = World::Get().time.real;
    _appearTweener.Kill();
    _appearTweener = To<Vec3>(Object(), Object().scale, Vec3(1), APPEAR_DURATION);
    return false;
}

bool MenuBaseTile::Hide() {
    if (!std::exchange(_isAppear, false)) return true;
    _appearTweener.Kill();
    Object().scale = Vec3(APPEAR_ORIGINAL_SIZE);
    Release();
    return false;
}

void MenuBaseTile::Bounce(float scale) {
    _bounceTween.Kill();
    // Starts from the present scale, so a finger lifted halfway, say at 1.05, goes back to 1
    // without a jump.
    _bounceTween = To<Vec3>(*_bounceTrans, _bounceTrans->scale, _cachedScale * scale, BOUNCE_DURATION);
}

void MenuBaseTile::OnPointerDown(Touch&) {
    if (!_activeBounce || !HasStood()) return;
    // Only an open tile clicks, but a closed one bounces too. CheckClick is not asked here, so a
    // bounce doesn't promise that the tap will count.
    if (_unlock) SoundManagerGame::PlaySfx(_clickSound, Object());
    Bounce(BOUNCE_SCALE);
}

void MenuBaseTile::Release() {
    if (_activeBounce) Bounce(1);
}

void MenuBaseTile::OnPause(bool) {
    _bounceTween.Kill();
    // Before Initialize the cached scale has not been taken yet and must not be applied.
    if (IsInitialized() && _bounceTrans) _bounceTrans->scale = _cachedScale;
}

void MenuBaseTile::Wobble() {
    if (!_bounceTrans) return;
    // Stops an earlier wobble as well; the resets below then let the punch start upright and at
    // rest size.
    KillTweens(*_bounceTrans);
    _bounceTrans->scale = _cachedScale;
    _bounceTrans->rotation = 0;
    Punch(*_bounceTrans, _bounceTrans->rotation, {0, 0, WOBBLE}, WOBBLE_DURATION);      // to its end, whatever finger comes, or it stays crooked
}

// Takes the names by value, because the routine goes on after Say has returned.
static Routine Speak(std::vector<std::string> names) {
    for (const std::string& name : names) {
        const int id = SoundManagerGame::PlayVoSingleMode(name, 0.1f);
        AWAIT(Until([id] { return !SoundManagerGame::IsPlaying(id); }));
    }
}

void MenuBaseTile::Say(std::vector<std::string> names) {
    Routine& speech = The<Speech>().now;
    speech.Stop();
    // Runs on the sound manager rather than on the tile, so the words don't depend on the tile
    // that asked for them.
    if (const auto speaker = SoundManagerGame::Instance()) speech = speaker->Start(Speak(std::move(names)));
}

const char* MenuBaseTile::Refusal() {
    if (Kiv::Base::KivBase::IsOnScreen()) return "KivBase.IsOnScreen";
    if (KivParentsLockManager::IsActiveAndVisible()) return "KivParentsLockManager.IsActiveAndVisible";
    return KivInput::Instance()->IsEnableInput() ? nullptr : "KivInput.Instance.IsEnableInput";
}

bool MenuBaseTile::CheckClick() const {
    const char* refusal = Refusal();
    if (refusal) Log::Info(std::string("No tile takes taps now: ") + refusal);
    return !refusal && _isAppear;
}

bool MenuBaseTile::OnClick() {
    if (IsLaunched()) return false;
    if (_unlock) {
        // Noted before the message goes out, so that a second tap in this frame is turned away
        // even while listeners are still at work.
        The<Launch>().frame = World::Get().time.frame;
        MessageCenter::Instance().TriggerEvent(_unlockClickId, _minigameEntry);
    }
    // Raised for a closed tile too, although the result is then false.
    _onClick();
    return _unlock;
}

}
