/*
 * Replays the directors below objects found by name while the component is enabled, and stops them
 * when it is disabled. OnEnable notes in _playedTimeline what OnDisable has to stop.
 */
#include "TimelineHelpers.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

BASE(BindingHelperBase);
COMPONENT(BindingHelperActivateObject);
COMPONENT(BindingHelperAnimator);
COMPONENT(BindingHelperAudioLipSync);
COMPONENT(BindingHelperAudioSource);
COMPONENT(BindingHelperTransformTween);
COMPONENT(TimeLinePlayWithSMB);

void TimeLinePlayWithSMB::OnEnable() {
    const Ref<SceneObject> from = _searchBrother ? Object().Parent() : Ref(Object());
    for (const std::string& name : _timelineName)
        if (const auto found = from->Find(name))
            for (const auto& director : found->GetAllBelow<Director>()) {
                director->Replay();
                _playedTimeline.push_back(director);
            }
}

void TimeLinePlayWithSMB::OnDisable() {
    // The list is emptied as it is taken, so the next OnEnable begins with none.
    for (const auto& director : std::exchange(_playedTimeline, {}))
        if (director) director->Stop();
}

}
