/*
 * Plays the intro film in the device's language and keeps it fitted to the screen. Ending, failure
 * and interruption all pass through Finish, which puts the film away a frame later and raises
 * OnComplete or OnInterrupted.
 */
#include "KivStarterVideo.h"
#include "KivStarterLogHelper.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "framework/core/languages/KivBaseLanguage.h"
#include "framework/services/KivGameSettingsProxy.h"

COMPONENT(KivStarterVideo);

static constexpr float BAND = 1.45f;                            // height of the band on a high screen, in widths
static constexpr float HEART = 0.75f;                          // the share of the film's width that is always seen

void KivStarterVideo::Initialize() {
    videoPlayer->clip = KivBaseLanguageChecker::IsChinese() ? videoClipChinese : videoClipEnglish;
    if (const auto sound = videoPlayer->sound; sound && videoPlayer->clip) {
        sound->clip = World::Get().TryLoad<AudioClip>(videoPlayer->clip->Path());
        // The film's sound follows the switch for sound effects, not the one for music.
        sound->mute = !GameSettingsDataManager::GetToggleState(KivCoreGameSettingType::SFX);
    }
    videoPlayer->prepared.Add(this, &KivStarterVideo::Prepared);
    videoPlayer->ended.Add(this, &KivStarterVideo::Ended);
    videoPlayer->failed.Add(this, &KivStarterVideo::Failed);
}

void KivStarterVideo::OnUpdate() {
    const Vec2 screen = The<Stage>().size;
    // A wide screen is filled. On one of 1080 by 1920 the share is 0.5625 * 1.45, about 0.82,
    // centred by the anchors below; from a ratio of about 0.69 the cap of 1 holds.
    const float height = screen.x >= screen.y ? 1 : std::min(screen.x / screen.y * BAND, 1.0f);
    videoFrame->anchor = {{0, (1 - height) / 2}, {1, (1 + height) / 2}};
    const Vec2 film = videoPlayer->Area().Size(), room = videoFrame->Extent();
    // The film covers the band unless that would hide more than a quarter of its width. For 1920
    // by 1080 in a band of 1080 by 1566, covering needs 1.45, but the limit is 0.5625 / 0.75 =
    // 0.75. The check avoids dividing by zero while the film has no size.
    if (film.x > 0 && film.y > 0)
        videoPlayer->Object().scale = Vec3(std::min(std::max(room.x / film.x, room.y / film.y), room.x / film.x / HEART));
}

void KivStarterVideo::Skip() {
    // Skips forward only, and only once the film has really begun to run.
    if (!videoPlayer->IsPlaying() || videoPlayer->Time() <= 0 || videoPlayer->Time() >= VideoSkipTargetTime) return;
    KivStarterLogHelper::Log("Skipping video.");
    videoPlayer->SetTime(VideoSkipTargetTime);
}

void KivStarterVideo::Ended() {
    canBeInterrupted = false;
    Start(Finish(true));
}

void KivStarterVideo::Failed(const std::string& problem) {
    KivStarterLogHelper::LogError("VideoPlayer has reported an error: " + problem);
    // Later errors go unheard, so one broken film can't start the fallback twice.
    videoPlayer->failed.Remove(this, &KivStarterVideo::Failed);
    Interrupt();
}

void KivStarterVideo::Interrupt() {
    canBeInterrupted = false;
    KivStarterLogHelper::Log("Falling back to static logo.");
    videoPlayer->Stop();
    Start(Finish(false));
}

Routine KivStarterVideo::Finish(bool isComplete) {
    AWAIT(NextFrame());
    DisableVideo();
    if (isComplete) OnComplete();
    else OnInterrupted();
}
