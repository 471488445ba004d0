/*
 * Spawns a random construction of bricks at one point, lets them fly out one by one and removes
 * them the same way. BrickActivity picks the point and starts the controller, which has
 * BrickBuilder make the bricks and then runs Appear over them. Stopping runs End to its finish
 * before the instance is removed.
 */
#include "BrickActivity.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/dialogue/RuntimeDialoguePlayer.h"
#include "game/shell/data/HouseTypes.h"

namespace KivoWorld::House {

COMPONENT(BrickController);
COMPONENT(BrickActivity);

// An entry whose shape has no prefab is left out, so the list can be shorter than the
// construction.
std::vector<Ref<Brick>> BrickBuilder::Build() const {
    std::vector<Ref<Brick>> bricks;
    for (const BrickEntry& entry : _brickCongfig.Entries())
        if (const auto prefab = _brickLibrary.GetPrefab(entry.Shape)) {
            const auto brick = prefab->Object().Instantiate(&_brickParent, [this](SceneObject& copy) { copy.scale = _startLocalScale; })->Get<Brick>();
            // Set in world space, so the bricks start at the same point wherever the parent
            // stands.
            brick->Object().SetWorldPosition(_startWorldPosition);
            brick->Initialize(entry);
            bricks.push_back(brick);
        }
    return bricks;
}

const std::vector<Ref<Brick>>& BrickController::SpawnBricks(Vec3 from) {
    const auto& all = _brickConfigsTable->BrickConfigurations();
    Ref<BrickConfiguration> construction = all.empty() ? nullptr : all[std::size_t(The<Random>().Between(0, int(all.size())))];
    // Covers both an empty table and an empty place in it.
    if (!construction) construction = _callbackConfig;
    // Scale 0 keeps the bricks unseen until each one's own flight makes it grow.
    _bricks = BrickBuilder(*_brickLibrary, *construction, Object(), from, Scale(0)).Build();
    _appearing = Start(Appear());
    // The reference is to the member, so the next call changes what it shows.
    return _bricks;
}

Routine BrickController::Appear() {
    for (std::size_t i = 0; i < _bricks.size(); ++i) {
        if (_bricks[i]) _bricks[i]->PlayAppearingAnimation();
        AWAIT(Seconds(_appearingDelay));
    }
    AWAIT(Seconds(ENABLE_PHYSICS_DELAY));
    for (const auto& brick : _bricks)
        if (brick) brick->TogglePlayableBrick(true);
}

Routine BrickController::End() {
    // Stopped first, or Appear could go on to start bricks or release them while they are being
    // removed.
    _appearing.Stop();
    for (std::size_t i = 0; i < _bricks.size(); ++i) {
        if (_bricks[i]) _bricks[i]->PlayEndingAnimation();
        AWAIT(Seconds(_dissappearingDelay));
    }
}

// The activity

static constexpr float FARTHEST = 16;               // from the middle of the house: the widest building still stands before its walls

Vec3 BrickActivity::SpawnPosition() const {
    const Vec2 place = Vec2(ActorBridge::GetActor(int(Actors::KIVO))->Standing()) + SpawnOffset;
    // Only x is limited: a sum of 18 becomes 16. The height is Kivo's plus the offset, and the
    // depth is the base class's.
    return {std::clamp(place.x, -FARTHEST, FARTHEST), place.y, BaseActivity::SpawnPosition().z};
}

void BrickActivity::ActivityStarted() {
    Watch();
    const Vec3 here = Object().WorldPosition(), bubble = Dialogue::RuntimeDialoguePlayer::LastTappedBubblePosition();
    // A bubble position of exactly zero counts as none. The depth is the activity's own in either
    // case.
    for (const auto& brick : _brickController->SpawnBricks(bubble == Vec3(0) ? here : Vec3(Vec2(bubble), here.z)))
        AddElement(brick->Renderer());
    _onAppear();
}

void BrickActivity::ActivityStopped() {
    StopWatching();
    Start(Leave());
}

Routine BrickActivity::Leave() {
    // Removing the instance waits until End has gone through its bricks, so they vanish one after
    // another.
    AWAIT(_brickController->End());
    RemoveInstance();
}

}
