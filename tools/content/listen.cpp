// Listens to a scene while somebody taps about in it, first on what is named: listen SCENE [SECONDS] [OUT.wav] [OBJECT...]
// It lists all that was heard, from loud to soft, in decibels as ears judge them, then what is not as it should be.
#include "Wave.h"
#include "common/sound/SoundPlayer.h"
#include "engine/core/Random.h"
#include "engine/driver/Player.h"
#include "engine/sound/AudioMixer.h"
#include "engine/sound/AudioSource.h"
#include <cstdio>
#include <iostream>

static constexpr double QUIET = 7, BETWEEN_TAPS = 1.3, TOUCH = 0.1;      // seconds; first nobody taps, so that the introduction is heard
static constexpr double ALMOST = 0.2;                       // seconds before its end a voice may stop
static constexpr double SILENT = -45, APART = 6, UNDER_SPEECH = 9;

struct Heard { std::string group, from; double loudness = -100; };
struct Playing { std::string clip; double at = 0, length = 0; };

static double LoudnessOf(const AudioClip& clip) {
    const auto sound = clip.Sound();
    while (!sound->IsReady(sound->Frames())) {}
    std::vector<Wave> sides(std::size_t(sound->channels));
    for (std::size_t i = 0; i < sound->values.size(); ++i) sides[i % sides.size()].push_back(float(sound->values[i]) / 32768);
    return sides[0].empty() ? -100 : LoudnessOf(sides);
}

int main(int count, char** arguments) try {
    if (count < 2) throw std::runtime_error("listen SCENE [SECONDS] [OUT.wav] [OBJECT...]");
    const double seconds = count > 2 ? std::stod(arguments[2]) : 30;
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
    std::vector<std::string> faults;
    Random child(1);
    std::deque<std::string> wishes(arguments + std::min(count, 4), arguments + count);
    double nextTap = QUIET, lifts = 0;
    for (double now = 0; now < seconds; now += 1 / 60.0) {
        if (now > nextTap) {
            const bool isTold = !wishes.empty();
            player.Press(isTold ? Place(wishes.front()) : Vec2(child.Between(40.0f, 1240.0f), child.Between(40.0f, 680.0f)));
            if (isTold) wishes.pop_front();
            lifts = now + TOUCH;
            nextTap += isTold ? QUIET : BETWEEN_TAPS;
        }
        if (lifts > 0 && now > lifts) {
            player.Lift();
            lifts = 0;
        }
        player.Frame();
        std::map<const AudioSource*, Playing> before;
        std::swap(before, playing);
        for (const auto& source : player.world.All<AudioSource>()) {
            if (!source->clip || !source->IsPlaying()) continue;
            const std::string name(source->clip->Path());
            const auto [known, isNew] = loudness.try_emplace(&*source->clip);
            if (isNew) known->second = LoudnessOf(*source->clip);
            Heard& one = heard[name];
            one.group = source->group ? std::string(source->group->Name()) : "none";
            one.from = source->Object().Path();
            one.loudness = std::max(one.loudness, known->second + 20 * std::log10(std::max(1e-5f, source->Gain())));
            playing[&*source] = {name, source->Time(), source->clip->Length()};
        }
        for (const auto& [source, old] : before) {
            const auto now = playing.find(source);
            const bool goesOn = now != playing.end() && now->second.clip == old.clip && now->second.at >= old.at;
            if (!goesOn && heard[old.clip].group == "speech" && old.at < old.length - ALMOST)
                faults.push_back(old.clip + " is cut after " + std::to_string(old.at).substr(0, 4) + " of " + std::to_string(old.length).substr(0, 4) + " s");
        }
    }
    The<AudioMixer>().Capture(nullptr);
    std::vector<Wave> sides(2);
    for (std::size_t i = 0; i < all.size(); ++i) sides[i % 2].push_back(all[i]);
    if (count > 3) Write(arguments[3], sides, 0.5);

    std::map<std::string, std::vector<std::pair<double, std::string>>> groups;
    for (const auto& [name, one] : heard) {
        groups[one.group].push_back({one.loudness, name});
        if (one.loudness < SILENT) faults.push_back(name + " can't be heard, from " + one.from);
    }
    std::map<std::string, double> middle;
    for (auto& [group, sounds] : groups) {
        std::sort(sounds.rbegin(), sounds.rend());
        middle[group] = sounds[sounds.size() / 2].first;
        for (const auto& [loud, name] : sounds) {
            std::printf("%-9s %6.1f  %s%s\n", group.c_str(), loud, name.c_str(), group == "none" ? (", from " + heard[name].from).c_str() : "");
            if (loud > middle[group] + APART) faults.push_back(name + " is much louder than others");
        }
    }
    if (middle.contains("music") && middle.contains("speech") && middle["music"] > middle["speech"] - UNDER_SPEECH) faults.push_back("the music is as loud as the voices");
    const auto full = std::count_if(all.begin(), all.end(), [](float value) { return std::fabs(value) >= 0.999f; });
    if (full) faults.push_back("too loud together: " + std::to_string(full) + " values at the limit");
    std::printf("%-9s %6.1f\n", "together", LoudnessOf(sides));
    for (const std::string& fault : faults) std::cout << "- " << fault << "\n";
    return 0;
} catch (const std::exception& problem) {
    std::cerr << problem.what() << "\n";
    return 1;
}
