/*
 * Lines the squids up and plays a short show for the one that is tapped. OnStart places them,
 * times their coming and then listens for taps. Each tap stops the running show, puts its squid
 * and bubble away through MakeRoom and starts Show anew, with _ahead and _bubble as the shared
 * state.
 */
#include "SquidShow.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/minigames/colors/ColorsMinigameSettings.h"

using namespace KivoWorld::Playables::CategoryGames::Colors;
using namespace KivoWorld::Core::Messaging;

COMPONENT(SquidShow);

static constexpr double SINKS = 2;                              // seconds

void SquidShow::OnStart() {
    const auto settings = ColorsMinigameSettings::Instance();
    Vec3 place = settings->StartPosition->Object().WorldPosition();
    for (std::size_t i = 0; i < _squids.size(); ++i, place.x += settings->PoppingDistanceInterval) {
        Squid& squid = *_squids[i];
        squid.SetColor(_colorsConfiguration->GetRealColorById(squid.ColorId()));
        squid.Controller().LevelOriginalPosition = place;
        squid.Controller().SelectedPosition = settings->SelectedPosition->Object();
        squid.Object().SetWorldPosition(place);
        // With an interval of 0.2 seconds, the third squid, i = 2, comes after 0.4.
        After(double(i) * settings->PoppingTimeInterval, &squid, &Squid::Popout);
    }
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_Panter_SquidTapped, this, &SquidShow::OnSquidTapped);
}

void SquidShow::OnSquidTapped(Ref<Squid> squid) {
    // Stopped first, or the old show would wake later and act on the new squid's bubble.
    _show.Stop();
    MakeRoom();
    _show = Start(Show(squid));
}

void SquidShow::MakeRoom() {
    if (_bubble) _bubble->Object().Destroy();
    if (!_ahead) return;
    _ahead->Unselect();
    // Emptying _ahead makes a second MakeRoom harmless.
    std::exchange(_ahead, nullptr)->EnableClickable();
}

Routine SquidShow::Show(Ref<Squid> squid) {
    const auto settings = ColorsMinigameSettings::Instance();
    _ahead = squid;
    squid->DisableClickable();
    squid->Select(true);
    AWAIT(Seconds(settings->SelectedSquidTween.duration));
    _bubble = settings->SquidBubblePrefab->Instantiate(&Object())->Get<SquidsBubble>();
    _bubble->Place(squid->Object().WorldPosition());
    _bubble->SetColor(squid->Color());
    AWAIT(Seconds(settings->BubbleDisplayDuration));
    _bubble->Object().Destroy();
    squid->Controller().PlayWrongAnimation();
    AWAIT(Seconds(SINKS));
    MakeRoom();
}
