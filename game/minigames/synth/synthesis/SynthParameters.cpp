/*
 * Works out what voices need from a channel's raw controllers. These hold 14 bits, 0 to 16383,
 * with 8192 as the middle where a value has two directions. Each Update method derives one figure
 * from them, so code that sets a controller calls the matching method afterwards.
 */
#include "SynthParameters.h"
#include "MidiMessage.h"
#include "SynthConstants.h"
#include "engine/data/Enum.h"
#include "game/minigames/synth/util/SynthHelper.h"

namespace MIDISynthesis {

std::string MidiMessage::ToText() const {
    if (command < 0x80) return "Unknown midi message";
    if (command >= 0xF0) return command < 0xF8 ? "System Common message" : "Realtime message";
    // The mask drops the low four bits, so 0x93 is named like 0x90.
    return Util::Format("Type: %s, Channel: %d, P1: %d, P2: %d", std::string(NameOf(MidiEventTypeEnum(command & 0xF0))).c_str(), channel, data1, data2);
}

}

namespace MIDISynthesis::Synthesis {

std::string CCValue::ToText() const { return Util::Format("7BitValue: %d, 14BitValue: %d", _coarse, Combined()); }

PanComponent::PanComponent(float value, PanFormulaEnum formula) {
    value = SynthHelper::Clamp(value, -1.0f, 1.0f);
    // Runs from 0 at the left to a quarter turn at the right. The middle gives both sides 0.707;
    // ZeroCenter divides by that, for 1 in the middle and 1.41 at an edge.
    const double angle = (value + 1) * SynthConstants::HalfPi * 0.5;
    switch (formula) {
    case PanFormulaEnum::Neg3dBCenter: Left = float(std::cos(angle)), Right = float(std::sin(angle)); return;
    case PanFormulaEnum::Neg6dBCenter: Left = 0.5f - 0.5f * value, Right = 0.5f + 0.5f * value; return;
    case PanFormulaEnum::ZeroCenter:
        Left = float(std::cos(angle) / SynthConstants::InverseSqrtOfTwo), Right = float(std::sin(angle) / SynthConstants::InverseSqrtOfTwo);
        return;
    }
    throw std::invalid_argument("Invalid pan law selected.");
}
std::string PanComponent::ToText() const { return Util::Format("Left: %.1f, Right: %.1f", double(Left), double(Right)); }

void SynthParameters::ResetControllers() {
    program = bankSelect = channelAfterTouch = 0;
    pan.SetCombined(0x2000);
    volume = {100, 0};
    expression.SetCombined(0x3FFF);
    modRange.SetCombined(0);
    pitchBend.SetCombined(0x2000);
    pitchBendRangeCoarse = 2, pitchBendRangeFine = 0;
    masterCoarseTune = 0;
    masterFineTune.SetCombined(0x2000);
    holdPedal = legatoPedal = false;
    rpn.SetCombined(0x3FFF);
    UpdateCurrentPan();
    UpdateCurrentPitch();
    UpdateCurrentVolume();
}

void SynthParameters::UpdateCurrentPan() {
    const double angle = pan.Combined() / 16383.0 * SynthConstants::HalfPi;
    // The constructor takes right before left: a pan of 0 gives right 0 and left 1.
    currentPan = {float(std::sin(angle)), float(std::cos(angle))};
}
void SynthParameters::UpdateCurrentPitch() {
    // With a range of 2 semitones the lowest bend gives -200 cents, the highest 8191 / 8192 * 200,
    // cut to 199.
    currentPitch = int((pitchBend.Combined() - 8192) / 8192.0 * (pitchBendRangeCoarse * 100 + pitchBendRangeFine));
}
void SynthParameters::UpdateCurrentVolume() {
    currentVolume = expression.Combined() / 16383.0f;
    // Squared, half the controller's way gives a quarter of the level.
    currentVolume *= currentVolume;
}
void SynthParameters::UpdateCurrentMod() { currentMod = int(modRange.Combined() / 16383.0 * SynthConstants::DefaultModDepth); }
// A coarse tune of 1 and a fine tune of 12288 give (0.5 + 1) * 100 = 150 cents.
int SynthParameters::Tuning() const { return int(((masterFineTune.Combined() - 8192) / 8192.0 + masterCoarseTune) * 100); }

}
