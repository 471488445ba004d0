#pragma once
#include <boost/describe/enum.hpp>
#include <cstdint>
#include <string>

namespace MIDISynthesis::Synthesis {

class Synthesizer;

/// A controller's value, told in two messages of seven bits each.
class CCValue {
public:
    CCValue() = default;
    CCValue(std::uint8_t coarse, std::uint8_t fine) : _coarse(coarse), _fine(fine) {}

    std::uint8_t Coarse() const { return _coarse; }
    std::uint8_t Fine() const { return _fine; }
    std::int16_t Combined() const { return std::int16_t(_coarse * 128 + _fine); }
    void SetCoarse(std::uint8_t value) { _coarse = value; }
    void SetFine(std::uint8_t value) { _fine = value; }
    void SetCombined(std::int16_t value) { _coarse = std::uint8_t(value >> 7), _fine = value & 0x7F; }
    std::string ToText() const;

private:
    std::uint8_t _coarse = 0, _fine = 0;
};

/// How loud each side is when a sound stands in the middle.
enum class PanFormulaEnum { Neg3dBCenter, Neg6dBCenter, ZeroCenter };

struct PanComponent {
    float Left = 0, Right = 0;

    PanComponent() = default;
    PanComponent(float right, float left) : Left(left), Right(right) {}
    /// From -1, all to the left, to 1.
    PanComponent(float value, PanFormulaEnum formula);
    std::string ToText() const;
};

/// The state of one MIDI channel. Its voices read it while they play.
struct SynthParameters {
    std::uint8_t program = 0, bankSelect = 0, channelAfterTouch = 0;
    CCValue pan, volume, expression, modRange, pitchBend;
    std::uint8_t pitchBendRangeCoarse = 2, pitchBendRangeFine = 0;  ///< semitones and cents
    std::int16_t masterCoarseTune = 0;                      ///< semitones
    CCValue masterFineTune;                                 ///< 0x2000 for none
    bool holdPedal = false, legatoPedal = false;
    CCValue rpn;                                            ///< the parameter that data entry sets; 0x3FFF for none
    Synthesizer& synth;

    float currentVolume = 1;                                ///< from the expression alone: new notes take the channel's volume themselves
    int currentPitch = 0, currentMod = 0;                   ///< cents
    PanComponent currentPan;

    explicit SynthParameters(Synthesizer& synth) : synth(synth) { ResetControllers(); }
    void ResetControllers();
    void UpdateCurrentPan();
    void UpdateCurrentPitch();
    void UpdateCurrentVolume();
    void UpdateCurrentMod();
    /// The channel's master tuning in cents.
    int Tuning() const;
};

}
