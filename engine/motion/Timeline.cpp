/*
 * Reads timelines whose roles each hold a list of tracks, and answers questions about them. Each
 * kind of track registers a maker under its name; reading a score looks the maker up, makes the
 * track and lets it read its own content. A kind must therefore be registered before a timeline
 * that names it is read.
 */
#include "Timeline.h"
#include "Clip.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"

ASSET(Timeline);

// Kinds register while static objects are initialised, in no fixed order between source files. A
// static inside a function is made at its first use, so the map is there for whoever comes first.
static auto& Kinds() {
    static std::map<std::string, std::unique_ptr<TimelineTrack> (*)(), std::less<>> all;
    return all;
}
bool TimelineTrack::Register(const char* kind, std::unique_ptr<TimelineTrack> (*make)()) { return Kinds().emplace(kind, make).second; }
// Starting just before the moment, this runs only what lies at the moment itself, not what was
// skipped.
void TimelineTrack::Jump(SceneObject& role, double to) const { Run(role, Cues::Before(to), to); }

void Read(const Value& value, Timeline::Score& score) {
    value.Each([&](const std::string& role, const Value& part) {
        auto& tracks = score.roles.emplace_back(role, std::vector<std::unique_ptr<TimelineTrack>>()).second;
        part.Each([&](const std::string& key, const Value& content) {
            const std::string name = key.substr(0, key.find('#'));
            const auto kind = Kinds().find(name);
            if (kind == Kinds().end()) content.Fail("no such kind of track");
            auto track = kind->second();
            track->kind = name;
            // "Sound" gets index 0 and "Sound#2" index 1; a number below 1 or an unreadable one
            // gives 0.
            track->index = name == key ? 0 : std::size_t(std::max(1, std::atoi(key.c_str() + name.size() + 1)) - 1);
            track->Read(content);                           // a broken one never plays
            tracks.push_back(std::move(track));
        });
    });
}

void Write(Writer& writer, const Timeline::Score& score) { writer.Whole(std::int64_t(score.roles.size())); }

double Timeline::Length() const {
    // The written length can only extend the timeline: 3 with a track of 5 seconds gives 5.
    double all = length;
    for (const auto& [role, tracks] : roles.roles)
        for (const auto& track : tracks) all = std::max(all, track->Length());
    return all;
}

std::vector<std::string> Timeline::Roles() const {
    std::vector<std::string> names;
    for (const auto& [role, tracks] : roles.roles) names.push_back(role);
    return names;
}

bool Timeline::Has(std::string_view kind, std::string_view role) const {
    return std::any_of(roles.roles.begin(), roles.roles.end(), [&](const auto& one) {
        return (role.empty() || one.first == role) && std::any_of(one.second.begin(), one.second.end(), [&](const auto& track) { return track->kind == kind; });
    });
}

[[maybe_unused]] static const bool ARE_TIMELINES_CHECKED = AddAssetRule([](const auto&) {
    for (const std::string& file : World::Get().resources.List("timelines", ".json"))
        Faults::Note([&] { World::Get().Load<Timeline>(file.substr(0, file.rfind('.'))); });
});
