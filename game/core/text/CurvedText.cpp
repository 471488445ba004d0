/*
 * Bends a text's letters along a curve by moving the corners of each one. Bend runs whenever the
 * text reports that it was arranged, and in the late update when the curve's parameters changed or
 * an update is forced. For each visible letter it asks the derived class for a matrix, which
 * places and turns the letter as a whole, so letters keep their shape. The circle works with the
 * letter's share of the text's width, the exponential curve with its x.
 */
#include "CurvedText.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Core::CurveText {

BASE(TextProOnACurve);
COMPONENT(TextProOnACircle);
COMPONENT(TextProOnAExp);

void TextProOnACurve::OnCreate() {
    m_TextComponent = Get<::Text>();
    m_TextComponent->arranged.Add(this, &TextProOnACurve::Bend);
}

void TextProOnACurve::OnLateUpdate() {
    // A forced update skips the comparison, so the parameters are then not taken over as the old
    // ones, and the next late update may bend once more.
    if (!m_forceUpdate && !ParametersHaveChanged()) return;     // changed words come through the text's event
    m_forceUpdate = false;
    Bend();
}

void TextProOnACurve::Bend() {
    if (!IsEnabled()) return;
    ::Text& text = *m_TextComponent;
    std::vector<Letter>& letters = text.Letters();
    const Box bounds = text.Area();
    for (int i = 0; i < int(letters.size()); ++i) {
        Letter& letter = letters[std::size_t(i)];
        if (!letter.isVisible) continue;
        // Starts from the flat letter each time; otherwise a second Bend would be laid over the
        // first.
        letter.SetFlat();
        // The middle of the letter on its baseline is the point that lies on the curve and about
        // which the letter turns.
        const Vec3 foot(letter.ink.Middle().x, letter.baseline, 0);
        // The share runs from 0 at the left edge to 1 at the right: in an area from -100 to 100, a
        // foot at 50 gives 0.75.
        const Matrix matrix = ComputeTransformationMatrix(foot, (foot.x - bounds.from.x) / bounds.Size().x, text, i);
        // Taking the foot away puts the letter around the origin, so that the matrix turns it in
        // place before moving it.
        for (Vec2& corner : letter.corners) corner = matrix * (corner - Vec2(foot));
    }
}

/// A letter's place and turn; each further line lies one line's height lower.
static Matrix Placed(Vec2 place, float angle) { return glm::rotate(glm::translate(Matrix(1), Vec3(place, 0)), angle, Vec3(0, 0, 1)); }
static float Lower(::Text& text, int letter) { return text.Lines()[0].area.to.y * float(text.Letters()[std::size_t(letter)].line); }

bool TextProOnACircle::ParametersHaveChanged() {
    const Vec3 now(m_radius, m_arcDegrees, m_angularOffset);
    // Stores the new values while comparing, so a change is reported by one call only.
    return std::exchange(_old, now) != now;
}

// The middle of the text lies at the angular offset, and the arc spreads half to each side. With
// an offset of -90 and an arc of 90 degrees, share 0.5 gives the place (0, radius) and no turn;
// share 0.75 gives an angle of -67.5 and a turn of -22.5 degrees.
Matrix TextProOnACircle::ComputeTransformationMatrix(const Vec3&, float zeroToOnePos, ::Text& text, int charIdx) {
    const float angle = glm::radians((zeroToOnePos - 0.5f) * m_arcDegrees + m_angularOffset), radius = m_radius - Lower(text, charIdx);
    return Placed(Vec2(std::cos(angle), -std::sin(angle)) * radius, -angle - glm::half_pi<float>());
}

// The height is the base to the power of x, and the turn follows the slope there, ln(base) times
// that height. Base 2 at x 0 gives height 1 and a slope of 0.69, about 35 degrees; base 1 gives a
// level line. The base must be above 0 for the logarithm, and x is in the text's own units, so
// heights grow fast: base 2 at x 10 is already 1024.
Matrix TextProOnAExp::ComputeTransformationMatrix(const Vec3& charMidBaselinePos, float, ::Text& text, int charIdx) {
    const float height = std::pow(m_expBase, charMidBaselinePos.x);
    return Placed({charMidBaselinePos.x, height - Lower(text, charIdx)}, std::atan(std::log(m_expBase) * height));
}

}
