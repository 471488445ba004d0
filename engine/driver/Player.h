#pragma once
#include "App.h"
#include "engine/device/Device.h"

/// A step that could not be played, or did not find what it expected.
struct StepFailed : std::runtime_error { using runtime_error::runtime_error; };

/// Somewhere to touch: pixels from the lower left corner, or the middle of an object, by its name or path.
struct Place {
    Place(Vec2 pixel) : pixel(pixel) {}
    Place(std::string object) : object(std::move(object)) {}
    Place(const char* object) : object(object) {}
    std::string object;                                 ///< "StartButton", "House/Bear": the first name stands anywhere in the scenes
    Vec2 pixel{0};
};

/// Plays the game without a person, on a clock of its own: each step runs the frames that it takes. Scripts and tests use the same.
/// An error in the log fails the frame that wrote it, unless it was allowed.
class Player {
public:
    static constexpr double PATIENCE = 10;

    /// Without a window, and the same each time.
    explicit Player(const std::string& scene = {});
    explicit Player(Start start);
    ~Player();

    void Frame();
    void Wait(double seconds);
    /// For an object to be there and active, or for anything else.
    void Until(const std::string& object, double within = PATIENCE);
    void Until(const std::function<bool()>& holds, double within = PATIENCE);

    /// Fails when something else lies over the object.
    void Tap(const Place& place, double seconds = 0.1);
    /// The way ends where the second place then is.
    void Drag(const Place& from, const Place& to, double seconds = 0.5);
    void Press(const Place& place, int finger = 0);
    void Move(const Place& place, int finger = 0);
    void Lift(int finger = 0);
    /// Ends a finger as if the system had taken it away.
    void Cancel(int finger = 0);
    void Strike(Key key);
    void Type(const std::string& text);

    /// Null if there is none; an active one goes before others.
    Ref<SceneObject> Find(std::string_view path) const;
    Vec2 PixelOf(const Place& place) const;
    /// What a described field holds, as data files write it: "House/Bear/position.y". Nothing if it is not there.
    std::optional<std::string> Read(const std::string& field) const;
    /// An object with all below it: names, places, components, and the fields that differ from their defaults.
    std::string Dump(const std::string& object) const;
    /// Keeps a picture of what the child sees as NAME.png.
    void Shoot(const std::string& name);

    /// Errors that hold this text are expected.
    void Allow(std::string text) { _allowed.push_back(std::move(text)); }
    /// Those of the log that were not allowed, one a line.
    std::string Errors() const;

    std::filesystem::path shots = "shots";
    bool goesOn = false;                                ///< errors in the log fail no frame

private:
    Ref<SceneObject> Need(const std::string& path) const;

    double _frameLength;
    std::vector<std::string> _allowed;
    std::map<int, Vec2> _fingers;

public:
    App app;
    World& world = app.world;
};
