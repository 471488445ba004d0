#pragma once
#include <boost/describe/enum.hpp>
#include <vector>

class Value;
class Writer;

/// How a change is spread over its time.
enum class Ease {
    Linear, Hold,
    InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic, InBounce, OutBounce, InOutBounce
};
BOOST_DESCRIBE_ENUM(Ease, Linear, Hold,
    InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic, InBounce, OutBounce, InOutBounce)

constexpr Ease USUAL_EASE = Ease::OutQuad;

/// Share of the change that is done when this share of the time is over. Both run from 0 to 1.
float Eased(Ease ease, float time);

/// A number over time; in data [[0, 1], [0.4, 1.2, "OutBack"], [1, 1]]: time, value, and the ease of the way to there.
struct Curve {
    struct Key { float at = 0, value = 0; Ease ease = Ease::Linear; };
    std::vector<Key> keys;
    /// Before the first key and after the last it keeps their values; 0 without any.
    float At(float time) const;
    float Length() const { return keys.empty() ? 0 : keys.back().at; }
};
void Read(const Value& value, Curve& curve);
void Write(Writer& writer, const Curve& curve);
