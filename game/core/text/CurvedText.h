#pragma once
#include "engine/text/Text.h"

namespace KivoWorld::Core::CurveText {

/// Bends the text of the same object along a curve: each letter is moved and turned as a whole.
class TextProOnACurve : public Component {
public:
    /// Bends it again in the next frame.
    void ForceUpdate() { m_forceUpdate = true; }

protected:
    virtual bool ParametersHaveChanged() = 0;
    /// Where a letter goes that stands at the origin. 'zeroToOnePos' is its place along the text.
    virtual Matrix ComputeTransformationMatrix(const Vec3& charMidBaselinePos, float zeroToOnePos, ::Text& text, int charIdx) = 0;

private:
    void OnCreate() override;
    void OnEnable() override { m_forceUpdate = true; }
    void OnLateUpdate() override;
    void Bend();

    Ref<::Text> m_TextComponent;
    bool m_forceUpdate = false;

    BOOST_DESCRIBE_CLASS(TextProOnACurve, (Component), (ForceUpdate), (), ())
};

/// Round a circle, whose middle is the object's place.
class TextProOnACircle : public TextProOnACurve {
public:
    float m_radius = 10;
    float m_arcDegrees = 90;                ///< that the whole text spans
    float m_angularOffset = -90;            ///< where its middle stands: -90 is the top

private:
    bool ParametersHaveChanged() override;
    Matrix ComputeTransformationMatrix(const Vec3& charMidBaselinePos, float zeroToOnePos, ::Text& text, int charIdx) override;

    Vec3 _old{std::numeric_limits<float>::max()};

    BOOST_DESCRIBE_CLASS(TextProOnACircle, (TextProOnACurve), (m_radius, m_arcDegrees, m_angularOffset), (), ())
};

/// Along the curve of a number's powers.
class TextProOnAExp : public TextProOnACurve {
public:
    float m_expBase = 1.3f;

private:
    bool ParametersHaveChanged() override { return std::exchange(m_oldExpBase, m_expBase) != m_expBase; }
    Matrix ComputeTransformationMatrix(const Vec3& charMidBaselinePos, float zeroToOnePos, ::Text& text, int charIdx) override;

    float m_oldExpBase = std::numeric_limits<float>::max();

    BOOST_DESCRIBE_CLASS(TextProOnAExp, (TextProOnACurve), (m_expBase), (), ())
};

}
