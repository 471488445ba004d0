#pragma once
#include "game/minigames/synth/synthesis/Patch.h"
#include <memory>
#include <span>
#include <vector>

namespace MIDISynthesis::Bank::Patches {

struct Sf2Region;

/// Which of the ranges tell one part from another.
enum class IntervalType { Channel_Key_Velocity, Channel_Key, Key_Velocity, Key };

/// A part of a multi patch, with the notes that it plays. All bounds belong to them.
struct PatchInterval {
    std::shared_ptr<const Synthesis::Patch> patch;
    std::uint8_t startChannel = 0, endChannel = 15, startKey = 0, endKey = 127, startVelocity = 0, endVelocity = 127;

    bool CheckAllIntervals(int channel, int key, int velocity) const { return CheckChannelAndKey(channel, key) && CheckKeyAndVelocity(key, velocity); }
    bool CheckChannelAndKey(int channel, int key) const { return channel >= startChannel && channel <= endChannel && CheckKey(key); }
    bool CheckKeyAndVelocity(int key, int velocity) const { return velocity >= startVelocity && velocity <= endVelocity && CheckKey(key); }
    bool CheckKey(int key) const { return key >= startKey && key <= endKey; }
    std::string ToText() const;
};

/// Other patches, each for some of the notes. It plays none itself: the synthesizer asks for those that do.
class MultiPatch : public Synthesis::Patch {
public:
    using Patch::Patch;
    /// Fills in the patches for a note, as many as there is room for, and returns their number.
    int FindPatches(int channel, int key, int velocity, std::span<const Synthesis::Patch*> layers) const;

    std::string ToText() const override;
    void Process(Synthesis::VoiceParameters&, int, int) const override { Refuse(); }
    bool Start(Synthesis::VoiceParameters&) const override { Refuse(); }
    void Stop(Synthesis::VoiceParameters&) const override { Refuse(); }
    /// From patches that the bank has read before.
    void Load(const Descriptors::DescriptorList& description, AssetManager& assets) override;
    void LoadSf2(const std::vector<Sf2Region>& regions, AssetManager& assets);

private:
    [[noreturn]] static void Refuse() { throw std::logic_error("A multi patch does not play itself."); }
    void DetermineIntervalType();

    IntervalType _iType = IntervalType::Key;
    std::vector<PatchInterval> _intervalList;
};

}
