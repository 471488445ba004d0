/*
 * Converts between the world and pixels, and enters enabled cameras in the Stage's list. Lens,
 * ToWorld and RayAt all build on Frame, Zoom and Stand, so ToScreen and ToWorld undo each other.
 * DrawInto and Picture exchange target or view for one drawing and then put them back.
 */
#include "Camera.h"
#include "Stage.h"
#include "engine/data/Describe.h"

COMPONENT(Camera);

void Camera::OnEnable() { The<Stage>().cameras.push_back(this); }
void Camera::OnDisable() { std::erase(The<Stage>().cameras, Ref(this)); }

Ref<Camera> Camera::Main() {
    const auto& all = The<Stage>().cameras;
    for (const Ref<Camera>& one : all)
        if (one && one->Object().tag == "MainCamera") return one;
    return all.empty() ? nullptr : all.front();
}

Box Camera::Frame() const {
    const Vec2 screen = target ? Vec2(target->Width(), target->Height()) : The<Stage>().size;
    return {view.from * screen, view.to * screen};
}

float Camera::Zoom() const {
    const Vec2 half = Frame().Size() / 2.0f;
    if (isPerspective) return half.y / std::tan(glm::radians(angle) / 2);
    // At 1920 by 1080 with size 5 and width 10, height allows 540 / 5 = 108 and width 960 / 10 =
    // 96; the smaller shows both.
    return width > 0 ? std::min(half.y / size, half.x / width) : half.y / size;
}

Matrix Camera::Stand() const {
    Matrix stand = Object().ToWorld();
    for (int axis = 0; axis < 3; ++axis) {
        const float length = glm::length(Vec3(stand[axis]));
        if (length > 0) stand[axis] /= length;
        else stand[axis][axis] = 1;
    }
    return stand;
}

Matrix Camera::Lens() const {
    const Vec2 middle = Frame().Middle();
    const float zoom = Zoom();
    Matrix lens(1);
    lens[0][0] = lens[1][1] = zoom;
    if (isPerspective) {
        // Makes w the distance, so that dividing by it shrinks what is far.
        lens[2] = Vec4(middle, 1, 1);
        lens[3] = Vec4(0);
    } else lens[3] = Vec4(middle, 0, 1);
    return lens * glm::inverse(Stand());
}

Vec3 Camera::ToScreen(const Vec3& point) const {
    const Vec4 seen = Lens() * Vec4(point, 1);
    return {Vec2(seen) / seen.w, seen.z};
}

Vec3 Camera::ToWorld(Vec2 pixel, float distance) const {
    const Vec2 across = (pixel - Frame().Middle()) / Zoom();
    return Stand() * Vec3(isPerspective ? across * distance : across, distance);
}

Ray Camera::RayAt(Vec2 pixel) const {
    const Vec3 from = ToWorld(pixel, nearest);
    if (!isPerspective) return {from, Vec3(Stand()[2])};
    // Here nearest must not be 0, or there is no direction to normalize.
    return {from, normalize(from - Vec3(Stand()[3]))};
}

void Camera::DrawInto(Texture& texture) {
    const Ref<Texture> before = std::exchange(target, texture);
    The<Stage>().DrawTarget(*this);
    target = before;
}

std::unique_ptr<Texture> Camera::Picture() {
    // Measured before view is reset, or the texture would be as large as the whole screen.
    const glm::ivec2 pixels = max(glm::ivec2(Frame().Size()), 1);
    auto texture = std::make_unique<Texture>(pixels.x, pixels.y);
    const Box whole = std::exchange(view, Box{{0, 0}, {1, 1}});
    DrawInto(*texture);
    view = whole;
    return texture;
}
