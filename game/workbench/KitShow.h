#pragma once
#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/text/Text.h"
#include "game/core/input/SwipeDetector.h"
#include "game/presentation/scenery/Fake3DControl.h"
#include "game/presentation/scenery/ScrollRepeatTransform.h"
#include "game/presentation/timeline/TimelineComponent.h"

// What the buttons of the kit's own scene need, and games have in their own code.

/// Lets scenes call the game's sound.
class SoundDesk : public Component {
public:
    void NextMusic();
    void SetQuiet(bool isQuiet);
    /// Ends the line before.
    void Say(std::string line);
    void Great();
    void Right();
    void Wrong();
    void Hint();

private:
    void OnCreate() override;

    std::vector<std::string> _music;
    std::size_t _playing = 0;

    BOOST_DESCRIBE_CLASS(SoundDesk, (Component), (NextMusic, SetQuiet, Say, Great, Right, Wrong, Hint), (), (_music))
};

/// Hangs up the last picture that a camera took, and writes below it a number that no other photo has.
class PhotoBoard : public Component {
public:
    void Photograph(std::string camera);

private:
    float _width = 2.4f;                                    // units, whatever the window's size is
    Ref<Text> _number;
    std::unique_ptr<Texture> _photo;

    BOOST_DESCRIBE_CLASS(PhotoBoard, (Component), (Photograph), (), (_width, _number))
};

/// Fills the ring beside it for as long as a sound lasts; of several clips it is their average.
class SoundRing : public Component {
public:
    void Run(std::string sound);

private:
    Tween _filling;

    BOOST_DESCRIBE_CLASS(SoundRing, (Component), (Run), (), ())
};

/// Lets a finger move a view with depth, and throw it.
class ViewPan : public Component, public KivoWorld::Core::Input::IUserInputListener, public KivoWorld::Core::Input::ISwipeDetectorListner {
public:
    void DoTouchDown(Vec2) override {}
    void DoTouching(Vec2 delta) override;
    void DoTouchUp() override {}
    void DoSwipe(KivoWorld::Core::Input::Direction direction) override;
    /// Goes to the thing, and back the next time.
    void Look(Ref<SceneObject> thing);

private:
    void OnStart() override;

    std::vector<Ref<SceneObject>> _things;                  // that it can look at; they stand on the nearest layer
    bool _isNear = false;
    std::unique_ptr<KivoWorld::Core::Input::UserInput> _input;

    BOOST_DESCRIBE_CLASS(ViewPan, (Component), (Look), (), (_things))
};

/// Lets a pattern pass by behind a hole, whose shape can be changed.
class Peephole : public Component {
public:
    void NextShape();

private:
    void OnUpdate() override;

    std::vector<std::string> _shapes;
    std::size_t _shown = 0;
    Vec2 _speed{0.5f, 0.25f};                               // units a second

    BOOST_DESCRIBE_CLASS(Peephole, (Component), (NextShape), (), (_shapes, _speed))
};

/// Swells as its timeline says, and bursts at the end.
class TimedBalloon : public KivoWorld::Presentation::TimelineComponent {
public:
    Event<> burst;

private:
    void OnStart(const std::string& name, const std::string& sound) override;
    void OnEvaluate(const std::string& name, const std::string& parameter, float size) override;
    void OnEnd(const std::string& name, const std::string& parameter) override;

    BOOST_DESCRIBE_CLASS(TimedBalloon, (TimelineComponent), (burst), (), ())
};
