/*
 * Grows an activity's parts from nothing, one after the other, and shrinks them all at once when
 * it ends. Setup has to come first, as it stores the scales that ActivityStarted grows the parts
 * to. After each camera move a delayed look checks the elements, and if none is seen the activity
 * stops and removes itself.
 */
#include "AnimatedActivity.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::House {

using namespace Core::Messaging;

COMPONENT(AnimatedActivity);

static constexpr float SPARE = 0.1f;                // seconds

void AnimatedActivity::Setup() {
    // Stores the scale and sets it to 0 in one step. A second call would store that 0 as the
    // original.
    for (AnimatedActivityAsset& asset : _activityAssets) asset.OriginalScale = std::exchange(static_cast<Vec3&>(asset._asset->scale), Vec3(0));
}

void AnimatedActivity::ActivityStarted() {
    Watch();
    Sequence popIn(*this);
    for (const AnimatedActivityAsset& asset : _activityAssets) {
        SceneObject& part = *asset._asset;
        popIn.Append(To(part, part.scale, Scale(asset.OriginalScale), _scaleTime).OnDone([this, &part] { OnPoppedUp(part); }));
    }
    _popIn = popIn;
}

void AnimatedActivity::Watch() {
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Gameplay_CameraMovingEnds, this, &AnimatedActivity::OnCameraMovingEnds);
}

void AnimatedActivity::StopWatching() {
    MessageCenter::Instance().RemoveEventListener(MessageID::Gameplay_CameraMovingEnds, this, &AnimatedActivity::OnCameraMovingEnds);
    // Parts still waiting for their turn would grow while ActivityStopped shrinks them.
    _popIn.Kill();
    _look.Cancel();
}

void AnimatedActivity::Look() {
    // Also true of an empty list: an activity without elements stops at its first look.
    if (std::ranges::none_of(_activityElements, [](const auto& element) { return element && element->IsSeen(); })) StopActivity();
}

void AnimatedActivity::ActivityStopped() {
    StopWatching();
    for (const AnimatedActivityAsset& asset : _activityAssets)
        if (asset._asset) To(*asset._asset, asset._asset->scale, Scale(0), _scaleTime);
    RemoveLater();
}

void AnimatedActivity::RemoveLater() {
    _removal.Cancel();
    // With 0.5 seconds of scaling it goes after 0.6, when the shrinking is over.
    _removal = After(_scaleTime + SPARE, this, &AnimatedActivity::RemoveInstance);
}

}
