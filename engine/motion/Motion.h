#pragma once
#include "Clip.h"
#include <bitset>

class Rig;

/// Everything below its object that clips move. Machines lay the ground, layers come on top, small shifts are added, and then all is
/// written once a frame. Of() makes one where it is needed.
class Motion : public Component {
public:
    /// A clip, tied to the fields below this object.
    struct Bound {
        struct Track { std::size_t channel; Curve curve; float lag; };
        Ref<const Clip> clip;
        double length;
        std::vector<Track> tracks;
        float Time(double time) const;              ///< within the clip: round and round, or held at its ends
    };

    static Motion& Of(SceneObject& object);
    /// Throws a DataError if the object lacks a field of the clip.
    const Bound& Bind(const Clip& clip);

    /// From now on the fields of this clip belong to the ground: they are written in each frame that has one. Throws as Bind does.
    void Own(const Clip& clip);
    /// Blends the ground towards this clip, and towards rest where the clip says nothing.
    void Ground(const Bound& clip, double time, float weight);
    /// On top of the ground, in this frame only. What no ground owns then keeps its last value.
    void Layer(const Bound& clip, double time, float weight = 1);
    /// On top of everything, in this frame only; the field itself does not drift. Fields go by a number, found once.
    void Add(std::size_t field, float amount);
    std::size_t Field(const std::string& path) { return ChannelsOf(path)[0]; }
    /// Shows a moment of a clip at once.
    void Sample(const Clip& clip, double time);
    /// Brings the ground's fields back to the values of the template.
    void Reset();

private:
    /// One number that moves: a plain field, an axis, or a text by its number.
    struct Channel {
        using Place = std::variant<float*, double*, int*, bool*, std::string*>;
        Ref<Tracked> owner;
        Place place;
        float rest = 0, value = 0, aim = 0, added = 0, kept = 0;        // kept: how much of what stands in the field was added
        bool isGround = false, isSwitch = false;    // isSwitch: turns an object or a component on
        std::int64_t touched = -2;                  // the last frame in which something moved it
        bool CanBlend() const { return place.index() < 2; }
        void Blend(float weight);
        float Stored() const;
        void Store(float value);
    };
    struct Layered { const Bound* clip; double time; float weight; };
    struct Desk;

    std::vector<std::size_t> ChannelsOf(const std::string& path);
    std::size_t ChannelAt(const Ref<Tracked>& owner, Channel::Place place);
    void BindTrack(Bound& bound, const std::string& path, const std::vector<Clip::Key>& keys);
    void BindPoses(Bound& bound);
    const Rig& Poser() const;
    /// Where this clip wants its fields.
    void Aim(const Bound& clip, double time);
    void WantWriting();
    void Write();

    std::vector<Channel> _channels;
    std::map<const void*, std::size_t> _byPlace;
    std::map<const Clip*, Bound> _clips;
    std::map<std::string, std::bitset<8>, std::less<>> _owned;              // which fields of a puppet's parts
    std::vector<Layered> _layers;
    bool _isListed = false;

    BOOST_DESCRIBE_CLASS(Motion, (Component), (Reset), (), ())
};
