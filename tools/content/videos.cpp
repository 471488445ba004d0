/*
 * Turns each recipe into a silent video and a sound file beside it. The program forks a child for
 * each recipe; the child plays the scene frame by frame, then leaves, while the parent goes on to
 * the next recipe and waits for all of them at the end. Pictures are encoded on a second thread
 * during play, but the sound is gathered in memory and written last.
 */
#include "Ledger.h"
#include "Wave.h"
#include "engine/draw/Stage.h"
#include "engine/driver/App.h"
#include "engine/sound/AudioMixer.h"
#include "engine/video/VideoWriter.h"
#include <future>
#include <iostream>
#include <sys/wait.h>
#include <unistd.h>

/// Plays a scene without a window, and keeps what is seen and heard of it.
static void Film(const std::filesystem::path& file, const Json& recipe) {
    for (const auto& [key, value] : recipe.items())
        if (key != "scene" && key != "seconds" && key != "size" && key != "rate" && key != "language") throw std::runtime_error("a film has no '" + key + "'");
    const auto size = recipe.value("size", std::vector<int>{1280, 720});
    const int rate = recipe.value("rate", 25);
    Start start;
    start.scene = recipe.at("scene");
    start.headless = true;
    start.size = Vec2(size.at(0), size.at(1));
    start.language = recipe.value("language", "");
    start.seed = 1;
    start.fps = rate;
    App app(std::move(start));
    The<Stage>().OpenHiddenStudio();
    std::vector<float> heard;
    The<AudioMixer>().Capture(&heard);
    std::filesystem::create_directories(file.parent_path());
    VideoWriter video(file.string() + ".ogv", size[0], size[1], rate);
    // Declared after the writer, so it is destroyed first: if a frame throws, its destructor waits
    // for the running task while the writer still exists.
    std::future<void> added;                                // while the next picture is drawn
    // The count is cut to a whole number: 2.5 seconds at 25 pictures a second make 62.
    for (int i = 0, count = int(recipe.at("seconds").get<double>() * rate); i < count; ++i) {
        app.Frame();
        draw::Image picture = The<Stage>().Picture();
        // Waits for the picture before, so pictures reach the writer one at a time and in order,
        // and an error from there is thrown here.
        if (added.valid()) added.get();
        added = std::async(std::launch::async, [&video, picture = std::move(picture)] { video.Add(picture); });
    }
    added.get();
    video.Close();
    The<AudioMixer>().Capture(nullptr);

    std::vector<Wave> sides(2);
    // The samples of both sides alternate: 0, 2, 4 go to the first, 1, 3, 5 to the second.
    for (std::size_t i = 0; i < heard.size(); ++i) sides[i % 2].push_back(heard[i]);
    Write(file.string() + ".ogg", sides, 0.5);
}

int main(int count, char** arguments) {
    return Make(count, arguments, [](const Folders& from, const std::filesystem::path& to) {
        // All at once, each in a process of its own: a program has one world.
        EachRecipe(from, [&](const std::string& name, const Json& recipe) {
            const pid_t film = fork();
            if (film < 0) throw std::runtime_error("there is no room for another process");
            if (film != 0) return;
            try {
                Film(to / name, recipe);
            } catch (const std::exception& problem) {
                std::cerr << name << ": " << problem.what() << std::endl;
                _exit(1);
            }
            // The child must not return into the loop, or it would fork for the remaining recipes
            // too.
            _exit(0);
        });
        bool areMade = true;
        // Ends when no child is left. A child that fails or is killed gives a status other than 0,
        // but the others are still waited for.
        for (int status; wait(&status) > 0;) areMade &= status == 0;
        if (!areMade) throw std::runtime_error("not all films were made");
    });
}
