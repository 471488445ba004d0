#pragma once
#include "Drawable.h"
#include "engine/core/Random.h"

/// Where particles begin: in the middle, in a box, or in a disc that fills the box.
enum class Source { Point, Box, Disc };
BOOST_DESCRIBE_ENUM(Source, Point, Box, Disc)

/// Many small drawings that fly about: confetti, bubbles, sparks, rain. Colours of Drawable are the first colour.
class Particles : public Drawable {
public:
    /// Any value between two; in data one number, or a list of two.
    struct Range {
        float from = 0, to = 0;
        Range(float from = 0) : Range(from, from) {}
        Range(float from, float to) : from(from), to(to) {}
    };
    struct Burst {
        float at = 0;                       ///< seconds after the beginning
        int count = 10;
        BOOST_DESCRIBE_CLASS(Burst, (), (at, count), (), ())
    };

    std::vector<std::string> art{"shapes/disc"};            ///< one of them for each particle
    std::optional<Color> otherColor;        ///< then each has a colour between the two

    bool playsAtOnce = true;                ///< whenever it is activated
    bool isLooping = false;
    float duration = 1;                     ///< of the outflow, seconds
    float rate = 0;                         ///< particles a second
    std::vector<Burst> bursts;
    int most = 500;

    Source source = Source::Point;
    Vec2 area{1, 1};                        ///< of the source
    Range direction{0, 360};                ///< 0 is right, 90 up
    bool isOutward = false;                 ///< away from the source's middle instead
    bool isLeftBehind = true;               ///< particles stay in the world when the object moves on

    Range life{1}, speed{1}, size{0.2f};
    Range turn, spin;                       ///< degrees, and degrees a second
    bool facesItsWay = false;
    std::vector<float> sizes{1};            ///< over its life, spread evenly
    std::vector<Color> colors{Color()};
    Vec2 gravity{0};
    float drag = 0;                         ///< the share of its speed that it loses in a second

    std::vector<Ref<Particles>> atBirth, atEnd;             ///< each lets out its first burst where a particle began or ended

    /// Begins anew, with everything below it.
    void Play();
    /// Lets nothing more out; what flies lives on.
    void Stop();
    void Clear() { _all.clear(); }
    bool IsPlaying() const { return _isPlaying; }
    /// How many fly.
    int Count() const { return int(_all.size()); }
    /// Itself or something below it plays or still flies.
    bool IsAlive() const;
    void Emit(int count) { EmitAt(count, Object().WorldPosition()); }

    Box Area() const override;

private:
    struct Particle { Vec3 place; Vec2 speed; float age, life, size, turn, spin; Color color; std::uint32_t art; };
    void OnEnable() override { if (playsAtOnce) Play(); }
    void OnDisable() override;
    void OnLateUpdate() override;
    void EmitAt(int count, const Vec3& worldPoint);
    void LetOut(float from, float to);
    void Paint(const View& view, draw::Studio& studio) override;
    float Between(const Range& range) { return _random.Between(range.from, range.to); }

    std::vector<Particle> _all;
    Random _random{1};
    float _time = 0, _owed = 0;
    bool _isPlaying = false;

    BOOST_DESCRIBE_CLASS(Particles, (Drawable),
        (art, otherColor, playsAtOnce, isLooping, duration, rate, bursts, most, source, area, direction, isOutward, isLeftBehind, life, speed, size,
         turn, spin, facesItsWay, sizes, colors, gravity, drag, atBirth, atEnd, Play, Stop, Clear, Emit), (), ())
};
void Read(const Value& value, Particles::Range& range);
void Write(Writer& writer, const Particles::Range& range);
