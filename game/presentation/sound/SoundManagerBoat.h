/*
 * Gives each event of the harbour a call that picks a sound name and sends it to the effects
 * player of the present manager. The calls take three ways: a plain effect, an effect together
 * with a splash, or a line that ends the line before it. Those static calls look the manager up
 * themselves, while the instance methods need a manager in hand and mostly work on numbers that
 * PlaySfx returned.
 */
#pragma once
#include "engine/core/Present.h"
#include "common/sound/SoundPlayer.h"

namespace KivoWorld::Presentation {

/// The sound of the harbour, where a boat is put together: a manager of its own, with a call for everything that happens there. Without
/// one in the scene all of them are silent.
class SoundManagerBoat : public Component {
public:
    static Ref<SoundManagerBoat> Instance() { return Present<SoundManagerBoat>::Get(); }

    /// Heard from the parent, or else from the manager.
    static int PlaySfx(const std::string& soundName, Ref<SceneObject> parent = nullptr);
    static void PlaySpecificSfx(const std::string& soundName) { PlaySfx(soundName); }
    /// Ends the line that was begun this way before.
    static void PlayVoSingleMode(const std::string& soundName);
    static void PlayMusic();
    static void StopMusic();
    // The water runs on the effects player, so StopMusic does not touch it.
    static void StartAmbient() { PlaySfx(Ambient); }

    static void PlayEntrance() { PlaySfx(BoatEntrance); }
    static void PlayPieceTapped() { PlaySfx(PieceTapped); }
    static void PlayShaftSwap() { Splash(ShaftSwap); }
    static void PlayTopSwap() { Splash(TopSwap); }
    static void PlayDetailSwap() { Splash(DetailSwap); }
    // The hat takes the way of the voices and so cuts off a cheer or bubble that was begun that
    // way, while its splash is a plain effect that the next line leaves alone.
    static void PlaySwapHat() { PlayVoSingleMode(SwapHat), PlaySfx(Splashes); }
    static void PlayScrollButton() { PlaySfx(ScrollButton); }
    static void PlayScrollUnRoll() { PlaySfx(ScrollUnRoll); }
    static void PlayScrollRoll() { PlaySfx(ScrollRoll); }
    static void PlayScrollShuffle() { PlaySfx(ScrollShuffle); }
    static void PlayScrollDeploy() { Splash(ScrollDeploy); }
    static void PlayLockedPieceTap() { PlaySfx(LockedPieceTap); }
    static void PlayScrollBubble() { PlayVoSingleMode(ScrollBubble); }
    static void PlayKivoCheering() { PlayVoSingleMode(KivoCheering); }

    void StopCustomItemSound(int id) { _soundPlayerFx->Stop(id, 0.5f); }
    bool IsSoundPlaying(int id) const { return _soundPlayerFx->IsSoundPlaying(id); }
    bool IsSoundPlaying(const std::string& soundName) const { return _soundPlayerFx->IsSoundPlaying(soundName); }
    void SetPitch(int soundId, float pitch) { _soundPlayerFx->SetPitch(soundId, pitch); }

private:
    // The player is asked for sounds by these very names, so a name changed here must change in
    // the sound lists too.
    static constexpr char KivoCheering[] = "VO_Boat_Kivo_Cheering", ScrollBubble[] = "VO_Boat_Scroll_Bubbles", LockedPieceTap[] = "LockedPieceTap",
        ScrollDeploy[] = "S_Boat_Scroll_Deploy", ScrollShuffle[] = "S_Boat_Scroll_Shuffle", ScrollRoll[] = "S_Boat_Scroll_Roll",
        ScrollUnRoll[] = "S_Boat_Scroll_Unroll", ScrollButton[] = "S_Boat_Scroll_Button", SwapHat[] = "S_Boat_Piece_Swapped_Hat",
        DetailSwap[] = "S_Boat_Piece_Swapped_Detail", TopSwap[] = "S_Boat_Piece_Swapped_Top", ShaftSwap[] = "S_Boat_Piece_Swapped_Shaft",
        PieceTapped[] = "S_Boat_Piece_Tapped", BoatEntrance[] = "S_Boat_Entrance", Music[] = "M_Boat_Idle", Ambient[] = "S_Boat_Water", Splashes[] = "S_Boat_Splashes";

    void OnCreate() override;
    // Only the manager that registered itself begins; one that OnCreate turned away must not play
    // the entrance and the music a second time.
    void OnStart() override { if (Instance().Get() == this) Start(Begin()); }
    Routine Begin();
    static void Splash(const char* soundName) { PlaySfx(soundName), PlaySfx(Splashes); }

    Ref<KivCommon::SoundPlayer> _soundPlayerFx, _soundPlayerMusic;
    Ref<KivCommon::SoundList> _gameSpecificSounds, _gameSpecificVo, _gameMusicList;
    // The number of the last line from PlayVoSingleMode, -1 while there is none to stop.
    int _previousVo = -1;

    BOOST_DESCRIBE_CLASS(SoundManagerBoat, (Component), (), (), (_soundPlayerFx, _soundPlayerMusic, _gameSpecificSounds, _gameSpecificVo, _gameMusicList))
};

}
