/*
 * Lets components draw lines, dots and words over the game through ImGui's background list. While
 * enabled, the book listens to the console's 'drawing', which also makes the console window build
 * frames when the console itself is closed. In such a frame Draw hands the book to the Sketched
 * components, and their calls turn world points into ImGui's units. The drawing methods therefore
 * need an open ImGui frame and a main camera.
 */
#include "Sketchbook.h"
#include "Console.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"
#include <imgui.h>

COMPONENT(Sketchbook);

static constexpr float THICK = 3, DOT = 6;                  // of 720 in the screen's height

void Sketchbook::Toggle() {
    World& world = World::Get();
    // The object itself is the switch: if one of this name is found it goes, otherwise it is made.
    if (const auto book = world.Root().Find("Sketchbook")) book->Destroy();
    else world.MakeObject(world.Root(), "Sketchbook").Add<Sketchbook>();
}

void Sketchbook::OnEnable() { The<Console>().drawing.Add(this, &Sketchbook::Draw); }
void Sketchbook::OnDisable() { The<Console>().drawing.Remove(this, &Sketchbook::Draw); }

void Sketchbook::Draw() {
    // PlaceOf uses the main camera without asking whether there is one, so this test has to come
    // first.
    if (!Camera::Main()) return;
    for (const auto& one : World::Get().All<Sketched>()) one->OnSketch(*this);
}

/// Where the main camera sees a point, as ImGui reckons; nothing for what lies behind it.
static std::optional<ImVec2> PlaceOf(const Vec3& point) {
    const Vec3 pixels = Camera::Main()->ToScreen(point);
    const float height = The<Stage>().size.y, scale = ImGui::GetIO().DisplaySize.y / height;
    // Written as a negation so that a depth that is not a number is turned away too.
    if (!(pixels.z > 0)) return std::nullopt;
    return ImVec2(pixels.x * scale, (height - pixels.y) * scale);
}
static ImU32 Paint(Color color) { return ImGui::ColorConvertFloat4ToU32({color.r, color.g, color.b, color.a}); }

void Sketchbook::Line(const Vec3& from, const Vec3& to, Color color) const {
    const auto begin = PlaceOf(from), end = PlaceOf(to);
    // A line with one end behind the camera is left out whole, not cut.
    if (!begin || !end) return;
    if (std::hypot(end->x - begin->x, end->y - begin->y) > DOT) ImGui::GetBackgroundDrawList()->AddLine(*begin, *end, Paint(color), THICK);
    else ImGui::GetBackgroundDrawList()->AddCircleFilled(*end, DOT, Paint(color));
}

void Sketchbook::Outline(const SceneObject& object, const Box& box, Color color) const {
    const Vec2 corners[] = {box.from, {box.to.x, box.from.y}, box.to, {box.from.x, box.to.y}};
    // The remainder closes the outline: for i = 3 the line leads from the last corner back to
    // corner 0.
    for (int i = 0; i < 4; ++i) Line(object.ToWorld() * Vec3(corners[i], 0), object.ToWorld() * Vec3(corners[(i + 1) % 4], 0), color);
}

void Sketchbook::Point(const Vec3& place, float radius, Color color) const {
    // On a screen 720 units high, a radius of 0.01 is 7.2 units.
    if (const auto at = PlaceOf(place)) ImGui::GetBackgroundDrawList()->AddCircleFilled(*at, radius * ImGui::GetIO().DisplaySize.y, Paint(color));
}

void Sketchbook::Words(const std::string& text, const Vec3& place, Color color, float size) const {
    if (const auto at = PlaceOf(place)) ImGui::GetBackgroundDrawList()->AddText(ImGui::GetFont(), size, *at, Paint(color), text.c_str());
}
