/*
 * Gives canvas tests a component that turns calls and pointer, drag or key hooks into words of one
 * shared log. Each handler ends in Say, which puts the object's name before the word, notes it and
 * then runs the action kept under the same text. LOG and ON are static, so they outlast the
 * objects and need clearing between cases.
 */
#pragma once
#include "engine/core/World.h"

/// Writes what it hears into LOG, then does in it what the case asks.
class Ear : public Component {
public:
    static inline std::string LOG;
    static inline std::map<std::string, std::function<void()>> ON;
    static void Note(const std::string& what) { LOG += (LOG.empty() ? "" : " ") + what; }

    void Say(std::string what) {
        // Noted before the action runs, so what the action causes stands after it.
        Note(what = Object().name + "." + what);
        if (const auto found = ON.find(what); found != ON.end()) found->second();
    }
    void Tapped() { Say("tapped"); }
    void Changed(const std::string& text) { Say("'" + text + "'"); }
    void Ended(const std::string& text, bool isCancelled) { Say((isCancelled ? "cancelled '" : "ended '") + text + "'"); }
    void Switched(bool on) { Say(on ? "on" : "off"); }
    void Chosen(int index) { Say("chose " + std::to_string(index)); }
    // A share becomes whole percent: 0.25 is heard as 25.
    void Slid(float value) { Say(std::to_string(std::lround(value * 100))); }
    BOOST_DESCRIBE_CLASS(Ear, (Component), (Say, Tapped, Changed, Ended, Switched, Chosen, Slid), (), ())
};

class PressEar : public Ear {
    void OnPointerDown(Touch&) override { Say("down"); }
    void OnPointerUp(Touch&) override { Say("up"); }
    BOOST_DESCRIBE_CLASS(PressEar, (Ear), (), (), ())
};

class ClickEar : public Ear {
    void OnPointerClick(Touch&) override { Say("click"); }
    BOOST_DESCRIBE_CLASS(ClickEar, (Ear), (), (), ())
};

class DragEar : public Ear {
    void OnBeginDrag(Touch&) override { Say("begin"); }
    void OnDrag(Touch&) override { Say("drag"); }
    void OnEndDrag(Touch&) override { Say("end"); }
    BOOST_DESCRIBE_CLASS(DragEar, (Ear), (), (), ())
};

class KeyEar : public Ear {
    void OnSubmit() override { Say("submit"); }
    void OnCancel() override { Say("cancel"); }
    BOOST_DESCRIBE_CLASS(KeyEar, (Ear), (), (), ())
};
