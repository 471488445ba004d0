#pragma once
#include "MidiMessage.h"
#include "VoiceManager.h"
#include <atomic>
#include <mutex>

namespace MIDISynthesis::Util { class IResource; }
namespace MIDISynthesis::Bank { class PatchBank; }

namespace MIDISynthesis::Synthesis {

/// Makes sound of MIDI messages, with the instruments of a bank. The game's thread and the sound thread may both call it: its lock is
/// the innermost of all and held shortly, and rendering allocates nothing.
class Synthesizer : public SynthConstants {
public:
    /// Renders 'bufferCount' micro-buffers at a time. Messages take effect at the beginning of one of them.
    Synthesizer(int sampleRate, int audioChannels, int bufferSize, int bufferCount, int polyphony = DefaultPolyphony);
    Synthesizer(int sampleRate, int audioChannels) : Synthesizer(sampleRate, audioChannels, int(sampleRate * 0.01), 3) {}
    Synthesizer(const Synthesizer&) = delete;

    /// How all synthesizers read the samples of notes that begin from now on.
    static inline std::atomic<Bank::Components::InterpolationEnum> InterpolationMode = Bank::Components::InterpolationEnum::Linear;

    int SampleRate() const { return _sampleRate; }
    int AudioChannels() const { return _audioChannels; }
    void SetAudioChannelCount(int channels);
    int MicroBufferSize() const { return _microBufferSize; }
    int MicroBufferCount() const { return int(_midiEventCounts.size()); }
    /// What was rendered last: the plain sum of all voices.
    std::vector<float>& WorkingBuffer() { return _sampleBuffer; }
    int WorkingBufferSize() const { return int(_sampleBuffer.size()); }
    int RawBufferSize() const { return WorkingBufferSize() * 2; }
    int ActiveVoices() const;
    int FreeVoices() const;
    int Polyphony() const { return _voiceManager.Polyphony(); }
    VoiceStealEnum VoiceStealMethod() const;
    void SetVoiceStealMethod(VoiceStealEnum method);
    float MasterVolume() const { return _mainVolume; }
    /// Of the 16-bit form only, 0 to 3.
    void SetMasterVolume(float volume);
    float MixGain() const { return _synthGain; }
    void SetMixGain(float gain);
    bool IsLittleEndian() const { return _littleEndian; }
    void SetEndianMode(bool isLittleEndian) { _littleEndian = isLittleEndian; }

    std::shared_ptr<const Bank::PatchBank> SoundBank() const;
    void LoadBank(const Util::IResource& resource);
    void LoadBank(std::shared_ptr<const Bank::PatchBank> bank);
    /// Silences all that plays.
    void UnloadBank();

    /// For sequencers: the message waits for a micro-buffer of the next rendering. False when too many do; then it must come again.
    bool Enqueue(const MidiMessage& message, int microBuffer = 0);
    std::vector<MidiMessage> WaitingMessages() const;
    bool HasWaitingMessages() const;
    /// Nothing sounds, and nothing waits.
    bool IsIdle() const;

    /// Renders into the working buffer.
    void GetNext();
    /// The same as 16-bit samples; there must be room for RawBufferSize bytes.
    void GetNext(std::span<char> buffer);

    /// At once. Channels and data out of their range come from songs and games alike: loud is as loud as can be, all else is ignored.
    void ProcessMidiMessage(int channel, int command, int data1, int data2);
    void NoteOn(int channel, int note, int velocity);
    void NoteOff(int channel, int note);
    /// Lets all notes go, or cuts them.
    void NoteOffAll(bool immediate);
    void ResetSynthControls();
    void ResetPrograms();
    void ReleaseAllHoldPedals();
    void ReleaseHoldPedal(int channel);

    const Patch* GetProgram(int channel) const;
    std::string GetProgramName(int channel) const;
    float GetChannelVolume(int channel) const;
    float GetChannelExpression(int channel) const;
    float GetChannelPan(int channel) const;
    float GetChannelPitchBend(int channel) const;
    bool GetChannelHoldPedalStatus(int channel) const;

private:
    using Lock = std::lock_guard<std::recursive_mutex>;
    void ChangeBank(std::shared_ptr<const Bank::PatchBank>& bank);
    void Control(SynthParameters& channel, int index, int controller, std::uint8_t value);
    void Release(Voice& voice);
    /// Lets go what only the hold pedal kept, of all channels for -1.
    void ReleasePending(int channel);

    mutable std::recursive_mutex _lock;
    std::vector<float> _sampleBuffer;
    VoiceManager _voiceManager;
    int _audioChannels, _sampleRate, _microBufferSize;
    bool _littleEndian = true;
    std::shared_ptr<const Bank::PatchBank> _bank;
    float _mainVolume = 1, _synthGain = 0.35f;
    std::vector<std::unique_ptr<SynthParameters>> _synthChannels;
    std::vector<MidiMessage> _midiEventQueue;               // never grows
    std::vector<int> _midiEventCounts;
    std::array<const Patch*, 15> _layerList{};
};

}
