// Listens to a scene while somebody taps and drags about in it, first on what is named: listen SCENE [SECONDS] [OUT.wav] [OBJECT...]
// It lists all that was heard, from loud to soft, in decibels as ears judge them, then what is not as it should be. With -60 seconds nobody
// touches anything for a minute.
#include "Wave.h"
#include "common/input/KivInput.h"
#include "common/input/KivRaycastReceiver.h"
#include "common/sound/SoundPlayer.h"
#include "engine/core/Random.h"
#include "engine/draw/Stage.h"
#include "engine/driver/Player.h"
#include "engine/physics/Collider.h"
#include "engine/sound/AudioMixer.h"
#include "engine/sound/AudioSource.h"
#include <cstdio>
#include <iostream>

static constexpr double QUIET = 7, BETWEEN_TOUCHES = 2, DRAG = 0.5;   // seconds; first nobody touches, so that the introduction is heard
static constexpr double ANSWER = 0.8;                       // seconds in which a touch is answered
static constexpr double ALMOST = 0.2;                       // seconds before its end a voice may stop, or speak with another
static constexpr double SILENT = -45, APART = 6, UNDER_SPEECH = 12;
static constexpr std::size_t OFTEN = 5;                     // times a minute

// What is known of a clip over the whole run: its loudest moment, the object it last came from,
// and when it began, in seconds.
struct Heard {
    std::string group, from;
    double loudness = -100;
    std::vector<double> begins = {};
};
// A source as it was in one frame. Comparing two frames tells a sound that goes on from one that
// is new or was cut.
struct Playing { std::string clip; double at = 0, length = 0, loudness = -100; };
struct Touched { int times = 0, silent = 0; };

// The loudness of the clip itself, before any gain of the scene. It waits until the whole clip is
// ready, then sorts the alternating values into sides and scales them to -1 to 1.
static double LoudnessOf(const AudioClip& clip) {
    const auto sound = clip.Sound();
    while (!sound->IsReady(sound->Frames())) {}
    std::vector<Wave> sides(std::size_t(sound->channels));
    for (std::size_t i = 0; i < sound->values.size(); ++i) sides[i % sides.size()].push_back(float(sound->values[i]) / 32768);
    return sides[0].empty() ? -100 : LoudnessOf(sides);
}

// Sorts its own copy. Of an even count it takes the upper of the two in the middle; the values
// must not be empty.
static double Middle(std::vector<double> values) {
    std::ranges::sort(values);
    return values[values.size() / 2];
}

/// "sounds/pop" for all its variants.
static std::string Family(const std::string& clip) {
    // Digits go only if an underscore stands before them: "sounds/pop_12" gives "sounds/pop",
    // while "sounds/pop2" stays as it is.
    const std::size_t end = clip.find_last_not_of("0123456789");
    return end + 1 < clip.size() && clip[end] == '_' ? clip.substr(0, end) : clip;
}

static std::string Short(double number) { return std::to_string(number).substr(0, 4); }

/// What lies under the finger; its parts are one thing.
static std::string Under(Vec2 pixel) {
    const auto& touches = KivInput::Touches();
    const auto receiver = touches.empty() ? nullptr : touches.front()->raycastReceiver;
    const auto object = receiver ? Ref(receiver->Object()) : The<Stage>().At(pixel);
    return object ? object->Path() : "";
}

/// Somewhere a child would touch: mostly things that take it.
static Vec2 Somewhere(Player& player, Random& child) {
    std::vector<Vec2> things;
    for (const auto& thing : player.world.All<KivRaycastReceiver>()) {
        const auto collider = thing->Object().Get<Collider>();
        const auto pixel = collider && thing->Enabled ? The<Stage>().ToPixels(thing->Object(), thing->Object().FromWorld() * Vec3(collider->Bounds().Middle(), thing->Object().WorldPosition().z)) : std::nullopt;
        if (pixel && pixel->x > 0 && pixel->y > 0 && pixel->x < 1280 && pixel->y < 720) things.push_back(*pixel);
    }
    // Between leaves out its upper end, as the index below relies on, so one touch in four goes
    // anywhere even if there are things to touch.
    if (things.empty() || child.Between(0, 4) == 0) return {child.Between(40.0f, 1240.0f), child.Between(40.0f, 600.0f)};       // the way out lies above
    return things[std::size_t(child.Between(0, int(things.size())))];
}

int main(int count, char** arguments) try {
    if (count < 2) throw std::runtime_error("listen SCENE [SECONDS] [OUT.wav] [OBJECT...]");
    const double asked = count > 2 ? std::stod(arguments[2]) : 60, seconds = std::fabs(asked);
    Player player("Letters");
    player.goesOn = true;
    KivCommon::SoundPlayer::SfxGameSettingsState() = KivCommon::SoundPlayer::MusicGameSettingsStates() = true;
    player.world.Open(arguments[1]);
    player.Frame();
    std::vector<float> all;
    The<AudioMixer>().Capture(&all);
    std::map<std::string, Heard> heard;
    std::map<const AudioClip*, double> loudness;
    std::map<const AudioSource*, Playing> playing;
    std::map<std::string, double> together;                 // seconds
    std::map<std::string, Touched> touched;
    std::vector<double> aboveMusic;
    std::vector<std::string> faults;
    Random child(1);
    // Objects start at the fourth argument after the program's name, so SECONDS and OUT.wav must
    // stand before them. With fewer arguments the list is empty.
    std::deque<std::string> wishes(arguments + std::min(count, 4), arguments + count);
    // With negative seconds the first touch is due only when the run is over, so none comes.
    double nextTouch = asked < 0 ? seconds : QUIET, now = 0, answered = 0;

    // Goes on by one frame, a 60th of a second, and compares what plays with the frame before.
    // Only here does now grow, so each wait below has to call it.
    const auto listen = [&] {
        player.Frame();
        now += 1 / 60.0;
        std::map<const AudioSource*, Playing> before;
        std::swap(before, playing);
        for (const auto& source : player.world.All<AudioSource>()) {
            if (!source->clip || !source->IsPlaying() || source->IsWaiting()) continue;
            const std::string name(source->clip->Path());
            // Measuring goes through the whole clip, so it is done once for each.
            const auto [known, isNew] = loudness.try_emplace(&*source->clip);
            if (isNew) known->second = LoudnessOf(*source->clip);
            Heard& one = heard[name];
            one.group = name.starts_with("speech/") ? "speech" : source->group ? std::string(source->group->Name()) : "none";
            one.from = source->Object().Path();
            // A clip of -20 dB at half gain counts as -26. The lower bound keeps a gain of 0 out
            // of the logarithm and takes off 100 dB instead.
            const Playing& sound = playing[&*source] = {name, source->Time(), source->clip->Length(), known->second + 20 * std::log10(std::max(1e-5f, source->Gain()))};
            one.loudness = std::max(one.loudness, sound.loudness);
            const auto old = before.find(&*source);
            // The same clip whose time has not gone back is the same sound still playing; in a
            // loop the time may go back as well. Anything else is a new beginning.
            if (old != before.end() && old->second.clip == name && (source->loop || old->second.at <= sound.at)) continue;
            if (!source->loop) one.begins.push_back(now);              // loops begin elsewhere each time
            // Music is no answer to a touch, nor is a sound that is too soft to hear when it
            // begins.
            if (one.group != "music" && sound.loudness > SILENT) answered = now;
        }
        for (const auto& [source, old] : before) {
            const auto next = playing.find(source);
            const bool goesOn = next != playing.end() && next->second.clip == old.clip && next->second.at >= old.at;
            // Speech that vanished, was replaced or began again counts as cut, unless no more than
            // 0.2 s of it were left.
            if (!goesOn && heard[old.clip].group == "speech" && old.at < old.length - ALMOST)
                faults.push_back(old.clip + " is cut after " + Short(old.at) + " of " + Short(old.length) + " s");
        }
        std::vector<const Playing*> voices;
        double music = -100;
        for (const auto& [source, one] : playing) {
            if (one.loudness < SILENT) continue;
            if (heard[one.clip].group == "speech") voices.push_back(&one);
            if (heard[one.clip].group == "music") music = std::max(music, one.loudness);
        }
        // The sources are ordered by address, so the two names are sorted to give a pair one key
        // in each run. Of three voices only the first two are counted.
        if (voices.size() > 1) together[std::min(voices[0]->clip, voices[1]->clip) + " and " + std::max(voices[0]->clip, voices[1]->clip)] += 1 / 60.0;
        if (!voices.empty() && music > SILENT) aboveMusic.push_back(voices[0]->loudness - music);
    };

    while (now < seconds) {
        if (now < nextTouch) {
            listen();
            continue;
        }
        const bool isTold = !wishes.empty();
        const Vec2 from = isTold ? player.PixelOf(wishes.front()) : Somewhere(player, child);
        // Half of the touches nobody asked for are drags. Below, an equal from and to means a tap.
        const Vec2 to = isTold || child.Between(0, 2) ? from : Somewhere(player, child);
        if (isTold) wishes.pop_front();
        const double begin = now;
        The<Fingers>().Down(0, from);
        // One frame, so that the finger has been taken in before Under asks what lies there.
        listen();
        const std::string thing = Under(from);
        // A tap is held for 0.1 s, a drag for 0.5 s. The share is capped because a frame may pass
        // the end.
        while (now < begin + (from == to ? 0.1 : DRAG)) {
            The<Fingers>().Move(0, Blend(from, to, float(std::min(1.0, (now - begin) / DRAG))));
            listen();
        }
        The<Fingers>().Up(0, to);
        while (now < begin + ANSWER + (from == to ? 0 : DRAG)) listen();
        if (!thing.empty()) {
            ++touched[thing].times;
            // answered is when an audible sound other than music last began. If that lies before
            // this touch, nothing has come of it.
            touched[thing].silent += answered < begin;
        }
        // A named object gets 7 s, so that a long answer can end; others get 2 s, counted from the
        // start of the touch. A drag with its wait takes about 1.3 s and fits in.
        nextTouch = std::max(now, begin + (isTold ? QUIET : BETWEEN_TOUCHES));
    }
    The<AudioMixer>().Capture(nullptr);
    std::vector<Wave> sides(2);
    for (std::size_t i = 0; i < all.size(); ++i) sides[i % 2].push_back(all[i]);
    if (count > 3) Write(arguments[3], sides, 0.5);

    std::map<std::string, std::vector<std::pair<double, std::string>>> groups;
    for (const auto& [name, one] : heard) {
        groups[one.group].push_back({one.loudness, name});
        if (one.loudness < SILENT) faults.push_back(name + " can't be heard, from " + one.from);
        // Counts the beginnings in the 60 s from each beginning on, so the busiest minute is found
        // wherever it lies. Five are allowed, the sixth is reported.
        std::size_t most = 0;
        for (const double begin : one.begins)
            most = std::max(most, std::size_t(std::ranges::count_if(one.begins, [&](double other) { return other >= begin && other < begin + 60; })));
        if (most > OFTEN) faults.push_back(name + " is heard " + std::to_string(most) + " times in a minute, from " + one.from);
    }
    for (auto& [group, sounds] : groups) {
        std::sort(sounds.rbegin(), sounds.rend());
        // The sounds run from loud to soft and emplace keeps the first, so a family counts once,
        // by its loudest variant; ten variants would otherwise outweigh the rest. Loops have no
        // beginnings and are left out of the comparison's middle.
        std::map<std::string, double> families;
        for (const auto& [loud, name] : sounds)
            if (!heard[name].begins.empty()) families.emplace(Family(name), loud);
        std::vector<double> levels;
        for (const auto& [family, loud] : families) levels.push_back(loud);
        for (const auto& [loud, name] : sounds) {
            std::printf("%-9s %6.1f %3zu times  %s%s\n", group.c_str(), loud, heard[name].begins.size(), name.c_str(), group == "none" ? (", from " + heard[name].from).c_str() : "");
            if (!levels.empty() && loud > Middle(levels) + APART) faults.push_back(name + " is much louder than others");
        }
    }
    for (const auto& [voices, length] : together)
        if (length > ALMOST) faults.push_back(voices + " speak together for " + Short(length) + " s");
    // The middle of all frames with both a voice and music, so a few loud or soft moments don't
    // decide.
    if (!aboveMusic.empty() && Middle(aboveMusic) < UNDER_SPEECH) faults.push_back("voices are only " + Short(Middle(aboveMusic)) + " dB above the music");
    for (const auto& [thing, one] : touched)
        if (one.silent) faults.push_back(thing + " is silent when touched, " + std::to_string(one.silent) + " of " + std::to_string(one.times) + " times");
    const auto full = std::count_if(all.begin(), all.end(), [](float value) { return std::fabs(value) >= 0.999f; });
    if (full) faults.push_back("too loud together: " + std::to_string(full) + " values at the limit");
    std::printf("%-9s %6.1f\n", "together", LoudnessOf(sides));
    for (const std::string& fault : faults) std::cout << "- " << fault << "\n";
    // Faults are only listed and leave the exit code at 0; it takes an exception to give 1.
    return 0;
} catch (const std::exception& problem) {
    std::cerr << problem.what() << "\n";
    return 1;
}
