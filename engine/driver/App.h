#pragma once
#include "engine/core/World.h"
#include <filesystem>

class Window;
class WindowEvents;

/// How the game is begun. The command line's options have the same names.
struct Start {
    std::string scene;                                  ///< a name, or the path of a scene or template file; else the project's first
    bool headless = false;                              ///< neither window nor sound device, and as fast as the machine can
    Vec2 size{1280, 720};
    std::string language, platform, date;               ///< else those of the machine
    std::filesystem::path data;                         ///< where progress and settings live; a headless game has a fresh folder
    std::vector<std::filesystem::path> assets;          ///< more resource folders, searched first
    std::map<std::string, std::string> settings;        ///< stored before the start
    std::optional<std::uint64_t> seed;
    double fps = 0;                                     ///< every frame is as long as this says; 0: by the machine's clock
};

/// The running game: a world with its window, its sound and its files.
class App {
public:
    /// Throws what hinders the game from beginning. The first scene has come and was shown when it returns.
    explicit App(Start start);
    ~App();
    /// For a source file that has something to do in every game before its window opens.
    static bool BeforeFirstScene(void (*work)());

    void Frame();
    /// In the background time goes by, but nothing happens.
    void Pause(bool isPaused);
    void Focus(bool hasFocus);
    void Resize(Vec2 size);
    /// What the child sees now, as a PNG file.
    void Save(const std::filesystem::path& file);

private:
    void OpenWindow();
    /// The scene's name, also for a file from outside, whose folder becomes a resource folder.
    std::string NameOf(const std::string& scene);

    Start _start;
    std::unique_ptr<Window> _window;                    // outlives all that is drawn on it
    std::unique_ptr<WindowEvents> _events;
    std::int64_t _frames = 0;
    bool _isPaused = false;

public:
    World world;
};
