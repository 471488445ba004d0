#pragma once
#include <stdexcept>
#include <string>

namespace MIDISynthesis {
class AssetManager;
}
namespace MIDISynthesis::Bank::Descriptors {
struct DescriptorList;
}

namespace MIDISynthesis::Synthesis {

struct VoiceParameters;

/// An instrument. Loaded once, it plays any number of voices; what belongs to one note lives in the voice.
class Patch {
public:
    explicit Patch(std::string name) : _patchName(std::move(name)) {}
    virtual ~Patch() = default;
    Patch(const Patch&) = delete;

    const std::string& Name() const { return _patchName; }
    /// A new note silences all voices whose group is its target; 0 is none.
    int ExclusiveGroupTarget = 0, ExclusiveGroup = 0;

    virtual std::string ToText() const { return "PatchName: " + _patchName; }
    /// Adds the voice to a part of the synthesizer's working buffer.
    virtual void Process(VoiceParameters& voice, int startIndex, int endIndex) const = 0;
    /// False if the note makes no sound.
    virtual bool Start(VoiceParameters& voice) const = 0;
    /// The key is let go.
    virtual void Stop(VoiceParameters& voice) const = 0;
    virtual void Load(const Bank::Descriptors::DescriptorList& description, AssetManager& assets) = 0;

private:
    std::string _patchName;
};

}
