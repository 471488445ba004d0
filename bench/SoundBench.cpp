/*
 * Times the mixer with 64 looping voices that share one clip, in mono and stereo, at their own
 * pitch and a little above it; Render is called directly, in blocks of 512 frames.
 */
#include "engine/core/World.h"
#include "engine/sound/AudioMixer.h"
#include "engine/sound/AudioSource.h"
#include <benchmark/benchmark.h>

/// One second of sound, asked for as a device does.
static void SecondOf64Voices(benchmark::State& state) {
    const int channels = int(state.range(0));
    // Arguments are whole numbers, so 11 stands for a pitch of 1.1.
    const float pitch = float(state.range(1)) / 10;
    World world;
    std::vector<float> wave(std::size_t(Samples::RATE * channels));
    for (std::size_t i = 0; i < wave.size(); ++i) wave[i] = 0.01f * float(std::sin(double(i) / 16));
    AudioClip clip(wave, channels);
    for (int i = 0; i < 64; ++i) {
        AudioSource& source = *world.MakeObject(world.Root(), "Source").Add<AudioSource>();
        source.clip = &clip;
        source.loop = true;
        source.pitch = pitch;
        source.volume = 0.5f;
        source.Play();
    }
    // Two values a frame, even when the clip has one channel.
    std::vector<float> out(512 * 2);
    for (auto _ : state)
        for (int frames = 0; frames < Samples::RATE; frames += 512) The<AudioMixer>().Render(out.data(), 512);
}
BENCHMARK(SecondOf64Voices)->ArgNames({"channels", "pitch/10"})->ArgsProduct({{1, 2}, {10, 11}})->Unit(benchmark::kMillisecond);
