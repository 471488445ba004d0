/*
 * Joins film and logo into one intro with a single OnComplete. An interrupted film leads to the
 * logo, whose end then completes the intro in the film's place.
 */
#include "KivStarterPlayer.h"
#include "KivStarterLogHelper.h"
#include "engine/data/Describe.h"
#include "engine/device/Host.h"

COMPONENT(KivStarterPlayer);

static constexpr int FIRST_LEVEL_WITH_VIDEO = 19;

static bool IsStaticLogoRequired() {
    const Host& host = The<Host>();
    // The level is asked for on Android alone: 18 gets the logo, 19 the film.
    return host.platform == Platform::Android && std::get<int>(host.Call("android.os.Build$VERSION", "SDK_INT")) < FIRST_LEVEL_WITH_VIDEO;
}

void KivStarterPlayer::Initialize() {
    logo->OnLogoComplete.Add(this, &KivStarterPlayer::Complete);
    logo->Initialize();
    video->OnComplete.Add(this, &KivStarterPlayer::Complete);
    video->OnInterrupted.Add(this, &KivStarterPlayer::PlayLogo);
    video->Initialize();
}

void KivStarterPlayer::Play() {
    if (!IsStaticLogoRequired()) return video->Play();
    KivStarterLogHelper::Log("Video will not be played. Displaying static logo.");
    video->DisableVideo();
    PlayLogo();
}

void KivStarterPlayer::OnPause(bool isPaused) {
    // Only leaving the app matters here; the logo follows through OnInterrupted, not from this
    // call.
    if (isPaused && video->CanBeInterrupted()) video->Interrupt();
}
