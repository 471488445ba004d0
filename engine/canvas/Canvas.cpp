/*
 * Fits a canvas to its screen or camera and maps pixels back onto its elements. Fill runs on
 * creation, on update and again on arranging; it sets size, scale and place together. OnShade then
 * picks the view that shows the canvas and how it sorts. A canvas below another skips the fitting
 * and only overrides layer or order.
 */
#include "Canvas.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"

COMPONENT(Canvas, -1000);

Ref<Canvas> Canvas::Above() const {
    const auto parent = Object().Parent();
    return parent ? parent->GetAbove<Canvas>() : nullptr;
}

Ref<Camera> Canvas::Eye() const {
    if (surface == Surface::Screen) return nullptr;
    return camera ? camera : Camera::Main();
}

void Canvas::Fill() {
    if (surface == Surface::World || Above()) return;
    const auto eye = Eye();
    const Box frame = eye ? eye->Frame() : Box{{0, 0}, The<Stage>().size};
    const Vec2 ratio = frame.Size() / (frame.Size().y > frame.Size().x ? portrait.value_or(reference) : reference);
    // With reference 1280x720 a screen of 2400x1080 gives ratios 1.875 and 1.5; WHOLE takes 1.5,
    // so the canvas measures 1600x720 units.
    const float pixels = match == WHOLE ? std::min(ratio.x, ratio.y) : std::pow(ratio.x, 1 - match) * std::pow(ratio.y, match);
    SceneObject& object = Object();
    object.size = frame.Size() / pixels;
    const Vec2 pivot = frame.At(object.pivot);
    if (!eye) {
        object.SetWorldScale(Vec3(pixels));
        object.SetWorldPosition(Vec3(pivot, 0));
        return;
    }
    const Vec3 at = eye->ToWorld(pivot, distance);
    object.SetWorldRotation(eye->Object().WorldRotation());
    // One canvas unit spans this many pixels, so its length in the world at that distance is the
    // scale.
    object.SetWorldScale(Vec3(glm::length(eye->ToWorld(pivot + Vec2(0, pixels), distance) - at)));
    object.SetWorldPosition(at);
}

void Canvas::OnShade(View& view) {
    if (!Above()) {
        const auto eye = Eye();
        view.isHidden = surface == Surface::World ? !view.camera : view.camera != eye.Get();
        view.isFlat = true;
        view.sort = {.layer = std::int8_t(DrawingLayer().index), .distance = view.sort.distance};
    }
    if (layer) view.sort.layer = std::int8_t(layer->index);
    if (order) view.sort.order = std::int16_t(std::clamp(*order, -32768, 32767));
}

Vec2 Canvas::PointIn(const SceneObject& object, Vec2 pixel, const Camera* camera) {
    const Ray ray = camera ? camera->RayAt(pixel) : Ray{Vec3(pixel, 0)};
    const Matrix inner = object.FromWorld();
    const Vec3 from = inner * ray.from, way = inner * (ray.from + ray.direction) - from;
    // Where the ray crosses the object's plane z = 0; a ray along the plane never does, and its
    // start must serve.
    return way.z == 0 ? Vec2(from) : Vec2(from - way * (from.z / way.z));
}

Vec2 Canvas::PointIn(const SceneObject& object, Vec2 pixel) {
    Ref<Canvas> canvas = object.GetAbove<Canvas>();
    while (canvas && canvas->Above()) canvas = canvas->Above();
    return PointIn(object, pixel, canvas ? canvas->Eye().Get() : nullptr);
}
