#pragma once
#include "engine/device/Files.h"
#include "engine/draw/Stage.h"
#include "tests/tools/Travel.h"
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>
#include <ctime>
#include <fstream>
#include <thread>
#include <unistd.h>

/// The game in a hidden window, at its own pace, and what each frame works: the processor time of this thread, whatever else the machine
/// does. What slow frames do is seen with: perf record -k CLOCK_MONOTONIC, perf script --time FROM,TO.
class Watched {
public:
    explicit Watched(const std::string& scene, double fps = 60) : player(Hidden(scene, fps, _data.folder)) {
        player.goesOn = true;
        player.world.clock = [this, clock = player.world.clock] {
            if (const auto frame = player.world.time.frame; std::exchange(_frame, frame) == frame) return clock();
            Note();
            glFinish();                                     // no screen waits for the pictures, and they would queue up in memory
            if (isHasty) The<Stage>().isUnwatched = _frame % 4 != 0;
            else std::this_thread::sleep_until(_next);      // no screen is faster, and whoever works beside the game needs the time
            _next = std::chrono::steady_clock::now() + std::chrono::milliseconds(int(PICTURE));
            _begun = Now(CLOCK_THREAD_CPUTIME_ID);
            _begunAt = Now(CLOCK_MONOTONIC);
            return clock();
        };
        Forget();
    }
    /// From here on.
    void Forget() {
        frames = slow = 0;
        slowest = 0;
    }
    /// A game from the menu to its film, and home.
    void Play(std::string_view item) {
        const auto type = ParseEnum<KivoWorld::Data::MinigameType>(item).value();
        EnterFromMenu(player, type);
        WinAllLevels(player);
        AwaitQuestion(player);
        player.Tap("Question/Home");
        Come(player, "Menu");
        player.Wait(2);
    }
    void Tell(benchmark::State& state) const {
        state.counters["slowestMs"] = slowest;
        state.counters["over16Ms"] = slow;
        state.counters["frames"] = frames;
    }

    static double Now(clockid_t clock) {
        timespec time;
        clock_gettime(clock, &time);
        return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
    }
    static double Megabytes() {
        long all = 0, here = 0;
        std::ifstream("/proc/self/statm") >> all >> here;
        return double(here) * double(sysconf(_SC_PAGESIZE)) / 1e6;
    }

private:
    /// A new child each time, and nobody's progress is touched.
    struct Data {
        const Files::Path folder = std::filesystem::temp_directory_path() / ("kivo-bench-" + std::to_string(getpid()));
        Data() { Files::Delete(folder); }
        ~Data() { Files::Delete(folder); }
    } _data;

public:
    Player player;
    int frames = 0, slow = 0;                           ///< those that no screen shows in time
    double slowest = 0, mostMemory = 0;
    bool isHasty = false;                               ///< draws only one of four pictures, and waits for no screen

private:
    static constexpr double PICTURE = 16;               // milliseconds

    static Start Hidden(const std::string& scene, double fps, const Files::Path& data) {
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        setenv("SDL_AUDIODRIVER", "dummy", 0);
        Start start;
        start.scene = scene;
        start.fps = fps;
        start.data = data;
        return start;
    }
    void Note() {
        const double worked = Now(CLOCK_THREAD_CPUTIME_ID) - _begun;
        slowest = std::max(slowest, worked);
        mostMemory = std::max(mostMemory, Megabytes());
        ++frames;
        if (worked <= PICTURE) return;
        ++slow;
        std::string scenes;
        for (const std::string& scene : player.world.Scenes()) scenes += " " + scene;
        std::fprintf(stderr, "%.0f ms at %.1f s,%s: %.4f,%.4f\n", worked, player.world.time.now, scenes.c_str(), _begunAt / 1e3, Now(CLOCK_MONOTONIC) / 1e3);
    }
    std::int64_t _frame = 0;
    double _begun = Now(CLOCK_THREAD_CPUTIME_ID), _begunAt = 0;
    std::chrono::steady_clock::time_point _next;
};
