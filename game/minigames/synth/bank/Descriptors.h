#pragma once
#include "game/minigames/synth/components/Filter.h"
#include "game/minigames/synth/components/Generator.h"
#include <istream>
#include <memory>
#include <ostream>
#include <variant>
#include <vector>

namespace MIDISynthesis {
class AssetManager;
namespace Sfz { struct SfzRegion; }
namespace Util { class BinaryReader; }
}

namespace MIDISynthesis::Bank::Components {

// The names that texts use. Others throw.
WaveformEnum GetWaveformFromString(std::string_view name);
LoopModeEnum GetLoopModeFromString(std::string_view name);
InterpolationEnum GetInterpolationFromString(std::string_view name);

}

namespace MIDISynthesis::Bank::Descriptors {

/// The three forms in which every description is stored: bytes of a fixed layout, back to these, and lines such as "attacktime=0.1",
/// where unknown ones are skipped and the last one counts. What is out of range is brought back into it; unknown names and numbers
/// of a choice throw.
template <class T> struct Descriptor {
    void Read(Util::BinaryReader& reader);
    void Read(const std::vector<std::string>& lines);
    void Write(std::ostream& writer) const;
};

/// A curve of levels through the life of a note. Times are seconds; what begins with Vel2 is multiplied by the velocity and added.
struct EnvelopeDescriptor : Descriptor<EnvelopeDescriptor> {
    static constexpr const char *ID = "envp", *TAG = "envelope";
    static constexpr int SIZE = 74;

    float DelayTime = 0, AttackTime = 0;
    std::int16_t AttackGraph = 1;                           ///< numbers of the curves in Tables::EnvelopeTables
    float HoldTime = 0, DecayTime = 0;
    std::int16_t DecayGraph = 1;
    float SustainTime = 3600, ReleaseTime = 0;
    std::int16_t ReleaseGraph = 1;
    float SustainLevel = 0, PeakLevel = 1, StartLevel = 0, Depth = 1;
    float Vel2Delay = 0, Vel2Attack = 0, Vel2Hold = 0, Vel2Decay = 0, Vel2Sustain = 0, Vel2Release = 0, Vel2Depth = 0;

    static std::int16_t GetGraphID(std::string_view name);
    void CheckValidParameters();
};

struct FilterDescriptor : Descriptor<FilterDescriptor> {
    static constexpr const char *ID = "fltr", *TAG = "filter";
    static constexpr int SIZE = 16;

    Components::FilterTypeEnum FilterMethod = Components::FilterTypeEnum::None;
    float CutOff = -1, Resonance = 1;                       ///< Hz, and the Q of two-pole filters
    std::int16_t RootKey = 60, KeyTrack = 0, VelTrack = 0;  ///< cents per key, and at full velocity

    static Components::FilterTypeEnum GetFilterType(std::string_view name);
    void CheckValidParameters();
};

struct LfoDescriptor : Descriptor<LfoDescriptor> {
    static constexpr const char *ID = "lfo ", *TAG = "lfo";
    static constexpr int SIZE = 14;

    float DelayTime = 0, Frequency = 8, Depth = 1;
    const Components::Generators::Generator* Generator = &Components::Generators::Generator::DefaultSine();

    /// Only the four shared waves have a number.
    static Components::WaveformEnum GetWaveform(const Components::Generators::Generator* generator);
    void CheckValidParameters();
};

struct GeneratorDescriptor : Descriptor<GeneratorDescriptor> {
    static constexpr const char *ID = "gen ", *TAG = "generator";
    static constexpr int SIZE = 80;

    Components::LoopModeEnum LoopMethod = Components::LoopModeEnum::NoLoop;
    Components::WaveformEnum SamplerType = Components::WaveformEnum::Sine;
    std::string AssetName = "null";                         ///< of a sample
    double EndPhase = -1, StartPhase = -1, LoopEndPhase = -1, LoopStartPhase = -1, Offset = 0, Period = -1;
    std::int16_t Rootkey = -1, KeyTrack = 100, VelTrack = 0, Tune = 0;

    std::unique_ptr<Components::Generators::Generator> ToGenerator(const AssetManager& assets) const;
    void CheckValidParameters() {}
};

/// Values in a row for one kind of patch, which knows what they mean.
class CustomDescriptor {
public:
    using Object = std::variant<std::uint8_t, std::int16_t, std::int32_t, float, double, std::string>;

    CustomDescriptor(std::string id, int size, std::vector<Object> objects = {}) : _id(std::move(id)), _size(size), _objs(std::move(objects)) {}
    const std::string& ID() const { return _id; }
    int Size() const { return _size; }
    const std::vector<Object>& Objects() const { return _objs; }
    /// Throws if there is none of this type.
    template <class T> const T& Get(std::size_t index) const {
        const T* const found = index < _objs.size() ? std::get_if<T>(&_objs[index]) : nullptr;
        if (!found) Fail();
        return *found;
    }

    void Read(Util::BinaryReader& reader);
    /// Lines such as "ratio=2.5d": the last letter says the type of the value.
    void Read(const std::vector<std::string>& lines);
    void Write(std::ostream& writer) const;

private:
    [[noreturn]] void Fail() const;
    std::string Bytes() const;

    std::string _id;
    int _size;
    std::vector<Object> _objs;
};

/// All that a patch is made of. Patches go by the order within each kind.
struct DescriptorList {
    std::vector<EnvelopeDescriptor> EnvelopeDescriptions;
    std::vector<FilterDescriptor> FilterDescriptions;
    std::vector<LfoDescriptor> LfoDescriptions;
    std::vector<GeneratorDescriptor> GenDescriptions;
    std::vector<CustomDescriptor> CustomDescriptions;

    DescriptorList() = default;
    explicit DescriptorList(Util::BinaryReader& reader);
    /// Blocks such as <lfo>frequency=5, depth=2</lfo>.
    explicit DescriptorList(std::istream& text);
    explicit DescriptorList(const Sfz::SfzRegion& region);

    std::size_t DescriptorCount() const;
    const CustomDescriptor* FindCustomDescriptor(std::string_view name) const;
    /// Without their number, which a bank has in front.
    void Write(std::ostream& writer) const;
};

}
