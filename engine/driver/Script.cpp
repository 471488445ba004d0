/*
 * Plays a script, a JSON list of steps, on a Player. PlayScript hears what the steps allow, then
 * hands them one by one to PlayStep, which looks up the step's verb in VERBS, checks the other
 * keys against the verb's options and calls its function. "expect" and "until" judge by the same
 * Fault, the first once and the second again and again until nothing is wrong. The first step that
 * throws ends the script.
 */
#include "Script.h"
#include "Player.h"
#include "engine/data/Describe.h"
#include <charconv>
#include <iostream>

// The most by which each number may differ for "near"; "is" and "not" allow only 1e-6.
static constexpr double NEAR = 0.01;

/// JSON text with its numbers taken out, so that 2 and 2.0 are the same.
struct Reading {
    // The text with '#' for each number: "[1, 2.50]" has the shape "[#, #]" and the numbers 1 and
    // 2.5. Spaces stay in it, so two texts must be laid out alike to match.
    std::string shape;
    std::vector<double> numbers;
    explicit Reading(const std::string& json) {
        for (const char *at = json.data(), *end = at + json.size(); at < end;) {
            double number = 0;
            // Takes the longest number that begins here, with its sign and exponent: "-1.5e2" is
            // the one number -150. A quote goes straight to the branch for strings.
            const auto parsed = *at == '"' ? std::from_chars_result{at, std::errc::invalid_argument} : std::from_chars(at, end, number);
            if (parsed.ec == std::errc{}) {
                numbers.push_back(number);
                shape += '#';
                at = parsed.ptr;
            } else if (*at == '"') {
                // A string goes into the shape whole, quotes included, so its digits stay text:
                // "Bear 2" and "Bear 2.0" differ. A backslash takes the next character along, or
                // an escaped quote would end the string too early.
                const char* start = at++;
                while (at < end && *at != '"') at += *at == '\\' ? 2 : 1;
                shape.append(start, ++at);
            } else shape += *at++;
        }
    }
    // The shapes come first, so a list of two is never like a list of three, whatever the
    // tolerance. The tolerance holds for each pair of numbers, not for their sum.
    bool IsLike(const Reading& other, double tolerance) const {
        return shape == other.shape && std::ranges::equal(numbers, other.numbers, [&](double a, double b) { return std::abs(a - b) <= tolerance; });
    }
};

/// What is wrong with a field or object; empty when all that the step says of it holds.
static std::string Fault(const Player& player, const std::string& path, const Value& step) {
    // Here the path names an object, below it names a field. With "exists" the answer is final:
    // other conditions in the same step are not looked at.
    if (const auto exists = step.Get("exists")) return bool(player.Find(path)) == exists->Flag() ? "" : exists->Flag() ? "it is not there" : "it is there";
    const auto text = player.Read(path);
    if (!text) return "there is no such field";
    const Reading found(*text);
    // Only a lone number can be above or below something. For a vector, whose shape is longer than
    // "#", this is empty and both conditions fail.
    const auto single = found.shape == "#" ? std::optional(found.numbers[0]) : std::nullopt;
    bool isAsked = false, holds = true;
    // Conditions add up: { "above": 1, "below": 3 } holds for 2, but not for 3, as both are
    // strict. After the first that fails, the others are no longer tested, but still count as
    // asked.
    const auto check = [&](const char* condition, const std::function<bool(const Value&)>& test) {
        if (const auto wanted = step.Get(condition)) {
            isAsked = true;
            holds = holds && test(*wanted);
        }
    };
    // Both sides pass through Reading, so 2 matches 2.0, and a float that comes back as 0.30000001
    // still is 0.3.
    check("is", [&](const Value& wanted) { return found.IsLike(Reading(wanted.Written()), 1e-6); });
    // The exact opposite of "is", with the same tolerance: 2.0000005 does not count as "not" 2.
    check("not", [&](const Value& wanted) { return !found.IsLike(Reading(wanted.Written()), 1e-6); });
    // 0.995 is near 1, 1.02 is not.
    check("near", [&](const Value& wanted) { return found.IsLike(Reading(wanted.Written()), NEAR); });
    check("above", [&](const Value& wanted) { return single && *single > wanted.Number(); });
    check("below", [&](const Value& wanted) { return single && *single < wanted.Number(); });
    // Searches the field as it is written. A wanted text goes in without its quotes, so that
    // "Bear" is found in the middle of a longer string. Numbers are compared as text here: 1 is
    // contained in 10.
    check("contains", [&](const Value& wanted) { return text->find(wanted.IsText() ? wanted.Text() : wanted.Written()) != text->npos; });
    // Without this, a step with a misplaced or forgotten condition would pass without a test.
    if (!isAsked) step.Fail("says nothing that could be checked");
    return holds ? "" : "it is " + *text;
}

// A text is the name or path of an object, anything else is read as a pixel.
static Place PlaceOf(const Value& value) {
    if (value.IsText()) return value.Text();
    Vec2 pixel;
    Read(value, pixel);
    return pixel;
}

// The default holds only where the option is absent; one that is there must be a number.
static double NumberOr(const Value& step, const char* option, double otherwise) {
    const auto value = step.Get(option);
    return value ? value->Number() : otherwise;
}

static int FingerOf(const Value& step) { return int(NumberOr(step, "finger", 0)); }

// { "until": "Bear" } waits for an object, { "until": "Bear/position.y", "above": 2 } for what a
// field holds.
static void Until(Player& player, const Value& what, const Value& step) {
    const std::string path = what.Text();
    const double within = NumberOr(step, "within", Player::PATIENCE);
    bool hasCondition = false;
    // "within" only limits the wait; any other key beside "until" is a condition.
    step.Each([&](const std::string& key, const Value&) { hasCondition |= key != "until" && key != "within"; });
    // Fault describes a missing field instead of throwing, so a field that is not there yet just
    // means more waiting. With "exists": false this waits for an object to go.
    if (hasCondition) player.Until([&] { return Fault(player, path, step).empty(); }, within);
    else player.Until(path, within);
}

// The options are the keys that may stand beside the name, with single spaces between them. The
// function gets the value under the verb's name as 'what' and the whole step for its options.
struct Verb {
    std::string_view name, options;
    void (*play)(Player& player, const Value& what, const Value& step);
};
static constexpr Verb VERBS[] = {
    {"tap", "", [](Player& player, const Value& what, const Value&) { player.Tap(PlaceOf(what)); }},
    {"drag", "over", [](Player& player, const Value& what, const Value& step) {
         // Must come before the places are taken by index.
         if (what.Size() != 2) what.Fail("two places expected");
         player.Drag(PlaceOf(what[0]), PlaceOf(what[1]), NumberOr(step, "over", 0.5));
     }},
    {"press", "finger", [](Player& player, const Value& what, const Value& step) { player.Press(PlaceOf(what), FingerOf(step)); }},
    {"move", "finger", [](Player& player, const Value& what, const Value& step) { player.Move(PlaceOf(what), FingerOf(step)); }},
    {"lift", "", [](Player& player, const Value& what, const Value&) { player.Lift(int(what.Whole())); }},
    {"cancel", "", [](Player& player, const Value& what, const Value&) { player.Cancel(int(what.Whole())); }},
    {"key", "", [](Player& player, const Value& what, const Value&) {
         const auto key = ParseEnum<Key>(what.Text(), true);
         if (!key) what.Fail("no such key" + Likely(what.Text(), NamesOf<Key>(), &EnumName::name));
         player.Strike(*key);
     }},
    {"type", "", [](Player& player, const Value& what, const Value&) { player.Type(what.Text()); }},
    {"wait", "", [](Player& player, const Value& what, const Value&) { player.Wait(what.Number()); }},
    {"until", "within is not above below near contains exists", Until},
    {"pause", "", [](Player& player, const Value& what, const Value&) { player.app.Pause(what.Flag()); player.Frame(); }},
    {"focus", "", [](Player& player, const Value& what, const Value&) { player.app.Focus(what.Flag()); player.Frame(); }},
    {"size", "", [](Player& player, const Value& what, const Value&) {
         // The frame after the change lets the next step meet a game that has already run with the
         // new size.
         Vec2 size;
         Read(what, size);
         player.app.Resize(size);
         player.Frame();
     }},
    {"keyboard", "", [](Player& player, const Value& what, const Value&) {
         The<Device>().keyboardHeight = float(what.Number());
         player.Frame();
     }},
    {"shot", "", [](Player& player, const Value& what, const Value&) { player.Shoot(what.Text()); }},
    {"dump", "", [](Player& player, const Value& what, const Value&) { std::cout << player.Dump(what.Text()) << std::flush; }},
    {"expect", "is not above below near contains exists", [](Player& player, const Value& what, const Value& step) {
         // Looks once, at this moment, and runs no frames; what takes time to come true needs
         // "until".
         if (const std::string fault = Fault(player, what.Text(), step); !fault.empty()) throw StepFailed(fault);
     }},
    {"allow", "", [](Player&, const Value&, const Value&) {}},      // heard before the first step
};

static void PlayStep(Player& player, const Value& step) {
    const Verb* verb = nullptr;
    // The last match in the table wins. A step with two verbs still fails, since the other verb is
    // then no option of this one.
    for (const Verb& one : VERBS)
        if (step.Get(std::string(one.name))) verb = &one;
    if (!verb) step.Fail("no such step");
    step.Each([&](const std::string& key, const Value& value) {
        // The spaces around both make only whole words match: "with" is not taken for "within".
        if (key != verb->name && (" " + std::string(verb->options) + " ").find(" " + key + " ") == std::string::npos) value.Fail("no such option");
    });
    // Comes after the keys were checked, so a misspelt option fails the step before it has touched
    // the game.
    verb->play(player, *step.Get(std::string(verb->name)), step);
}

void PlayScript(Player& player, const std::string& text, const std::string& name) {
    ReadText(text, name, [&](const Value& steps) {
        for (std::size_t i = 0; i < steps.Size(); ++i) {
            const Value step = steps[i];
            // Goes through the whole list before anything is played, so an "allow" at the very end
            // also covers errors that the first step brings up.
            if (const auto allowed = step.Get("allow")) player.Allow(allowed->Text());
        }
        for (std::size_t i = 0; i < steps.Size(); ++i) try {
            PlayStep(player, steps[i]);
        } catch (const std::exception& error) {
            // Steps count from 1 in the message, and the step is written out as well, so that it
            // can be found in a long script.
            std::string fault = "step " + std::to_string(i + 1) + ", " + steps[i].Written() + ": " + error.what();
            try {
                // Taking the picture can fail too. Its problem is then added to the message and
                // does not replace the fault that matters.
                player.Shoot("failed");
            } catch (const std::exception& problem) {
                fault += std::string("; ") + problem.what();
            }
            // Leaves the loop: the steps after a failed one would start from a state they do not
            // expect.
            throw StepFailed(fault);
        }
    });
}
