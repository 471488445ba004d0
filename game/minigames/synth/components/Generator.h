#pragma once
#include <cstdint>
#include <string>

namespace MIDISynthesis::Bank::Descriptors {
struct GeneratorDescriptor;
}

namespace MIDISynthesis::Bank::Components {

enum class WaveformEnum { Sine, Square, Saw, Triangle, SampleData, WhiteNoise };
enum class LoopModeEnum { NoLoop, OneShot, Continuous, LoopUntilNoteOff };
/// How a sample is read between two of its frames.
enum class InterpolationEnum { None, Linear, Cosine, CubicSpline };
enum class GeneratorStateEnum { PreLoop, Loop, PostLoop, Finished };

}

namespace MIDISynthesis::Bank::Components::Generators {

class Generator;

/// Where one voice is in a wave.
struct GeneratorParameters {
    double phase = 0, currentStart = 0, currentEnd = 0;
    GeneratorStateEnum currentState = GeneratorStateEnum::Finished;
    InterpolationEnum interpolation = InterpolationEnum::Linear;

    void QuickSetup(const Generator& generator);
    std::string ToText() const;
};

/// A wave with its bounds, its loop and its tuning, shared by all voices that play it. Its phases are radians for sine and square,
/// cycles for saw and triangle, frames for samples.
class Generator {
public:
    /// Negative phases and keys leave the choice to the class of the wave.
    explicit Generator(const Descriptors::GeneratorDescriptor& description);
    virtual ~Generator() = default;
    Generator(const Generator&) = delete;

    static const Generator& DefaultSine();
    static const Generator& DefaultSaw();
    static const Generator& DefaultSquare();
    static const Generator& DefaultTriangle();

    LoopModeEnum LoopMode;
    double LoopStartPhase, LoopEndPhase, StartPhase, EndPhase;     ///< the ends are the first phases behind
    double Offset;                                          ///< from the start, where notes begin
    double Period;                                          ///< the phases of one cycle
    double Frequency = 440;                                 ///< cycles a second at the root key
    std::int16_t RootKey, KeyTrack, VelocityTrack, Tune;    ///< the last three in cents

    virtual std::string ToText() const;
    virtual float GetValue(double phase) const = 0;
    /// The next block of 64, one increment apart; zeros when the wave has ended.
    void GetValues(GeneratorParameters& at, float* block, double increment) const;
    /// The key is let go: some loops end.
    void Release(GeneratorParameters& at) const;

protected:
    /// What the description left open.
    void SetDefaults(double start, double end, double period);
    /// A loop without length would hold a voice for ever, and so would a period or a rate of 0 or without end: the first is no loop, the
    /// others are refused.
    void CheckBounds(double shortestLoop = 0);
    /// Values up to the next bound.
    virtual void Fill(GeneratorParameters& at, float* block, double increment, int count) const;
};

class SineGenerator : public Generator {
public:
    explicit SineGenerator(const Descriptors::GeneratorDescriptor& description);
    float GetValue(double phase) const override;
};
class SquareGenerator : public Generator {
public:
    explicit SquareGenerator(const Descriptors::GeneratorDescriptor& description);
    float GetValue(double phase) const override;
};
class SawGenerator : public Generator {
public:
    explicit SawGenerator(const Descriptors::GeneratorDescriptor& description);
    float GetValue(double phase) const override;
};
class TriangleGenerator : public Generator {
public:
    explicit TriangleGenerator(const Descriptors::GeneratorDescriptor& description);
    float GetValue(double phase) const override;
};
class WhiteNoiseGenerator : public Generator {
public:
    explicit WhiteNoiseGenerator(const Descriptors::GeneratorDescriptor& description);
    float GetValue(double phase) const override;

private:
    mutable std::uint32_t _random = 1;                      // the same noise in every render
};

}
