#pragma once
#include "engine/core/Present.h"
#include "common/sound/SoundInfo.h"
#include "engine/draw/Drawable.h"

namespace KivoWorld::Presentation {

/// The sounds of the scene from which children choose where to go. Without one in the scene they are silent.
class HubSounds : public Component {
public:
    using SoundInfo = KivCommon::SoundInfo;

    static void PlayEffect(Ref<SoundInfo> sound);
    static void PlaySfx(Ref<SoundInfo> sound) { PlayEffect(sound); }
    static void StopEffect(Ref<SoundInfo> sound);
    static void StopSfx(Ref<SoundInfo> sound) { StopEffect(sound); }

    static void PlayGiftSquash() { Play(&HubSounds::_giftSquash); }
    static void PlayGiftCast() { Play(&HubSounds::_giftCast); }
    static void PlayGiftReeling() { Play(&HubSounds::_giftReeling); }
    static void StopGiftReeling();
    static void PlayGiftSoaring() { Play(&HubSounds::_giftSoaring); }
    static void PlayGiftExplosion() { Play(&HubSounds::_giftBoxExplosion); }
    static void PlayGiftJump() { Play(&HubSounds::_giftJump); }
    static void PlayBubbleReward() { Play(&HubSounds::_bubbleReward); }
    /// The next change of scenes waits for most of it.
    static void PlayIslandSelection();
    static void PlayIslandZoom() { Play(&HubSounds::_islandZoom); }

private:
    void OnCreate() override { Present<HubSounds>::Is(*this); }
    static void Play(Ref<SoundInfo> HubSounds::* sound);

    Ref<SoundInfo> _giftSquash, _giftCast, _giftReeling, _giftSoaring, _giftBoxExplosion, _giftJump, _bubbleReward, _islandSelection, _islandZoom;

    BOOST_DESCRIBE_CLASS(HubSounds, (Component), (), (), (_giftSquash, _giftCast, _giftReeling, _giftSoaring, _giftBoxExplosion, _giftJump, _bubbleReward,
        _islandSelection, _islandZoom))
};

/// Sounds while its object is seen.
class HubSoundTrigger : public Component {
    void OnSeen(bool isSeen) override { isSeen ? HubSounds::PlayEffect(_sound) : HubSounds::StopEffect(_sound); }

    Ref<KivCommon::SoundInfo> _sound;

    BOOST_DESCRIBE_CLASS(HubSoundTrigger, (Component), (), (), (_sound))
};

/// Lets clips play sounds by name, while the thing that they move is seen. They sound double, from the scene and from the thing.
class HubSoundAnimationTrigger : public Component {
public:
    struct Entry {
        std::string SoundName;
        Ref<KivCommon::SoundInfo> Sound;
        BOOST_DESCRIBE_CLASS(Entry, (), (SoundName, Sound), (), ())
    };
    void TriggerSound(std::string name);

private:
    std::vector<Entry> _entries;
    Ref<Drawable> _renderer;

    BOOST_DESCRIBE_CLASS(HubSoundAnimationTrigger, (Component), (TriggerSound), (), (_entries, _renderer))
};

}
