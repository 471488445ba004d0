/*
 * Starts two prompts in turn and follows the ID of the current sound to see that the newer one
 * takes the older one's place, then turns the sound setting off to see what is stopped, refused or
 * still played.
 */
#include "engine/driver/Player.h"
#include "framework/core/base/KivBase.h"
#include "framework/services/prompts/KivBaseSFXPlayer.h"
#include "framework/services/KivGameSettingsProxy.h"
#include <gmock/gmock.h>

struct Prompts : testing::Test, Tracked {
    void Ended(int) { ++ended; }
    int ended = 0;
};

TEST_F(Prompts, AreSpokenOneAtATimeAndOnlyWhereSoundsAreOn) {
    Player player("Pages");
    Kiv::Base::KivBase::Instance();
    const auto prompts = KivBaseSFXPlayer::Instance();
    prompts->OnSFXPlaybackComplete.Add(this, &Prompts::Ended);
    KivBaseParentalGuidance::PlayGuidanceRequiredSFX(false);
    const int first = prompts->CurrentSoundID();
    ASSERT_NE(first, KivBaseSFXPlayer::EmptySoundID);
    const int second = prompts->PlayLocalizedSFX("ParentalGuidance", false);
    // Both stops are meant for the first prompt, which the second has already replaced, so they
    // must leave the second alone.
    prompts->StopSFX(first);
    KivBaseParentalGuidance::StopGuidanceRequiredSFX();
    EXPECT_EQ(prompts->CurrentSoundID(), second) << "another's sound goes on";
    player.Wait(8);
    // Two prompts were started, but the one that was cut off adds no end of its own.
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(prompts->CurrentSoundID(), KivBaseSFXPlayer::EmptySoundID);

    prompts->PlayLocalizedSFX("ParentalGuidance", false);
    KivGameSettingsProxy::Instance()->DoOnSettingChanged(KivCoreGameSettingType::SFX, false);
    EXPECT_EQ(prompts->CurrentSoundID(), KivBaseSFXPlayer::EmptySoundID);
    EXPECT_EQ(prompts->PlayLocalizedSFX("ParentalGuidance", false), KivBaseSFXPlayer::EmptySoundID);
    // True as the second argument lets a prompt through although sounds are off, but not an
    // unknown name.
    EXPECT_NE(prompts->PlayLocalizedSFX("ParentalGuidance", true), KivBaseSFXPlayer::EmptySoundID);
    EXPECT_EQ(prompts->PlayLocalizedSFX("Nothing", true), KivBaseSFXPlayer::EmptySoundID);
}
