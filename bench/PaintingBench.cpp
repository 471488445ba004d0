#include "engine/core/World.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Stage.h"
#include "game/painting/DrawOverStatistics.h"
#include "game/painting/PaintingDrawer.h"
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

using namespace Kiv::Painting;

/// A frame in which two fingers go 60 texels each over a picture of 960 x 960, with a brush of 96, until the graphics chip knows it. What they
/// paint is counted. In steps of the brush's own, or in lines of ten stamps.
static void TwoFingers(benchmark::State& state) {
    World world;
    world.clock = [now = 0.0]() mutable { return now += World::STEP; };
    The<Stage>().OpenHiddenStudio();
    Texture paper(960, 960), stamp(96, 96);
    std::ranges::fill(paper.Paint().pixels, 255);
    std::ranges::fill(stamp.Paint().pixels, 255);
    SceneObject& object = world.MakeObject(world.Scene(), "Picture");
    object.Add<Sprite>()->texture = paper;
    const auto painting = object.Add<Painting>();
    DrawOverStatistics counts(Color{1, 0, 0, 1});
    painting->RegisterStatistic(Ref(counts));
    const auto brush = object.Add<PaintProperties>();
    brush->Initialize(stamp);
    brush->alphaBlend = brush->drawOnEmpty = false;
    brush->drawLine = state.range(0) == 1;
    const auto drawer = object.Add<PaintingDrawer>();
    drawer->SetPaintProperties(brush);
    painting->PaintingDrawers = {drawer};

    double way = 0;
    for (auto _ : state) {
        brush->SetCustomColor(true, Color{way > 6 ? 0.0f : 1.0f, 0, 0, 1});
        for (std::int64_t step = 0; step < state.range(0); ++step) {
            way = std::fmod(way + 0.2 / double(state.range(0)), 12.56);
            for (const int finger : {0, 1})
                drawer->OnPainting(finger, object, {Vec3(3 * std::cos(way), finger ? 2 * std::sin(way) : -2 * std::sin(way), -5), {0, 0, 1}});
        }
        world.Frame();
        painting->GetCurrentTexture().Region();
        glFinish();
    }
}
BENCHMARK(TwoFingers)->Arg(4)->Arg(1)->Unit(benchmark::kMillisecond);
