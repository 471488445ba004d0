#pragma once
#include "game/minigames/synth/components/Filter.h"
#include "game/minigames/synth/components/Generator.h"
#include <istream>
#include <memory>
#include <vector>

namespace MIDISynthesis::Sfz {

enum class OffModeEnum { Fast, Normal };

/// Opcodes with their values, as the text has them.
using Settings = std::vector<std::pair<std::string, std::string>>;

/// A sample with all that an SFZ text says of it. Levels are shares of 100, channels count from 0.
struct SfzRegion {
    struct EG {
        float Delay = 0, Start = 0, Attack = 0, Hold = 0, Decay = 0, Sustain = 100, Release = 0;
        float Vel2Delay = 0, Vel2Attack = 0, Vel2Hold = 0, Vel2Decay = 0, Vel2Sustain = 0, Vel2Release = 0;
        std::int16_t Depth = 0, Vel2Depth = 0;
    };
    struct Lfo { float Delay = 0, Frequency = 0, Depth = 0; };

    std::string Sample;
    std::uint8_t LoChan = 0, HiChan = 15, LoKey = 0, HiKey = 127, LoVel = 0, HiVel = 127;
    std::int16_t LoBend = -8192, HiBend = 8192;
    std::uint8_t LoChanAft = 0, HiChanAft = 127, LoPolyAft = 0, HiPolyAft = 127;
    std::int32_t Group = 0, OffBy = 0;
    OffModeEnum OffMode = OffModeEnum::Fast;
    float Delay = 0;
    std::int32_t Offset = 0, End = 0, Count = 0, LoopStart = -1, LoopEnd = -1;
    Bank::Components::LoopModeEnum LoopMode = Bank::Components::LoopModeEnum::NoLoop;
    std::int16_t Transpose = 0, Tune = 0, PitchKeyCenter = 60, PitchKeyTrack = 100, PitchVelTrack = 0;
    Bank::Components::FilterTypeEnum FilterType = Bank::Components::FilterTypeEnum::BiquadLowpass;
    float CutOff = -1, Resonance = 0;
    std::int16_t FilterKeyTrack = 0, FilterVelTrack = 0;
    std::uint8_t FilterKeyCenter = 60;
    float Volume = 0, Pan = 0, AmpKeyTrack = 0, AmpVelTrack = 100;
    std::uint8_t AmpKeyCenter = 60;
    EG PitchEG, FilterEG, AmpEG;
    Lfo PitchLfo, FilterLfo, AmpLfo;

    /// Unknown opcodes are passed over. Throws for a number that is none.
    void Apply(const Settings& settings);
    std::string ToText() const;

private:
    void Apply(const std::string& opcode, const std::string& value);
};

/// Reads an instrument in the SFZ format: headers such as <region>, followed by opcode=value.
class SfzReader {
public:
    SfzReader(std::unique_ptr<std::istream> stream, std::string_view name);
    std::string Name;
    const std::vector<SfzRegion>& Regions() const { return _regionList; }

private:
    std::vector<SfzRegion> _regionList;
};

}
