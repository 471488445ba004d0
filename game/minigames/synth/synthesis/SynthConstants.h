#pragma once

namespace MIDISynthesis::Synthesis {

/// What all parts of the synthesizer agree on. They read it as Synthesizer::DefaultBlockSize, or from here where the synthesizer
/// itself is not known yet.
struct SynthConstants {
    static constexpr double TwoPi = 6.283185307179586, HalfPi = 1.5707963267948966, InverseSqrtOfTwo = 0.707106781186;
    static constexpr float DefaultLfoFrequency = 8;
    static constexpr int DefaultModDepth = 100;             ///< cents at the full modulation wheel
    static constexpr int DefaultPolyphony = 40, MinPolyphony = 5, MaxPolyphony = 250;
    static constexpr int DefaultBlockSize = 64;             ///< frames that voices render at a time
    static constexpr double MinBufferSize = 0.001, MaxBufferSize = 0.05;    ///< seconds
    static constexpr float DenormLimit = 1e-38f;            ///< as good as zero
    static constexpr float NonAudible = 1e-5f;
    static constexpr int MaxVoiceComponents = 4;            ///< generators, envelopes, filters and LFOs of a voice, each
    static constexpr int DefaultChannelCount = 16, DefaultKeyCount = 128;
};
constexpr int BLOCK = SynthConstants::DefaultBlockSize;

}
