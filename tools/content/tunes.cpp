// Makes music from written notes: NAME.mid for synthesizers, and NAME.ogg, played by the makers' own orchestra, which loops
// without a seam. How notes are written is told in assets/recipes/README.md.
#include "Instruments.h"
#include "Ledger.h"
#include <cmath>
#include <fstream>
#include <random>
#include <sstream>

namespace fs = std::filesystem;

// Reads each recipe into a Tune, from which both the MIDI bytes and the two sides of sound are
// made. Repeats are expanded first, then AddNotes places the words one after another, for plain
// notes as well as for chord patterns. Places stay whole ticks, so that tracks can be checked to
// fit exactly; only Perform turns them into seconds. The first track settles the tune's length, to
// which both outputs keep.
static constexpr int TICKS = 480;                           // in a beat

/// Places and lengths in ticks; the key as MIDI counts it.
struct Played { int at, length, key, force; };
// While notes are read, length is where the next one starts. The copies in a finished tune leave
// it at 0, as the tune's own length counts there. Volume is already worked into each note's force.
struct Track { std::string instrument; double volume, pan; std::vector<Played> notes{}; int length = 0; };
struct Tune { double tempo = 100; int beats = 4; std::vector<Track> tracks; int length = 0; };

// Reading notes

/// "c4" is the middle of a piano, "f#4" and "bb3" are black keys.
static int KeyOf(const std::string& note) {
    // A letter's place here is its distance from c in half tones, with blanks for black keys:
    // "f#4" is 5 + 1 + 12 * 5 = 66, "bb3" is 11 - 1 + 12 * 4 = 58.
    static const std::string KEYS = "c d ef g a b";
    const std::size_t place = note.empty() ? std::string::npos : KEYS.find(note[0]);
    const int shift = note.size() != 3 ? 0 : note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 100;
    if (place == std::string::npos || note[0] == ' ' || note.size() < 2 || shift == 100 || !std::isdigit(note.back())) throw std::runtime_error("'" + note + "' is no note");
    return int(place) + shift + 12 * (note.back() - '0' + 1);
}

/// The keys of a chord such as "C", "F#m" or "Bb7", within the octave above c-1.
static std::vector<int> ChordOf(const std::string& name) {
    // Half tones above the root. Each kind needs at least three, since AddPattern takes "fifth"
    // from the third.
    static const std::map<std::string, std::vector<int>> KINDS{{"", {0, 4, 7}}, {"m", {0, 3, 7}}, {"7", {0, 4, 7, 10}}, {"m7", {0, 3, 7, 10}}, {"maj7", {0, 4, 7, 11}},
                                                               {"6", {0, 4, 7, 9}}, {"sus4", {0, 5, 7}}, {"dim", {0, 3, 6}}};
    const std::size_t root = name.size() > 1 && (name[1] == '#' || name[1] == 'b') ? 2 : 1;
    const auto kind = KINDS.find(name.substr(std::min(root, name.size())));
    if (name.empty() || kind == KINDS.end()) throw std::runtime_error("'" + name + "' is no chord");
    std::vector<int> keys;
    for (const int step : kind->second) keys.push_back(KeyOf(char(std::tolower(name[0])) + name.substr(1, root - 1) + "0") + step);
    return keys;
}

/// The words of a text or a list of texts; "|" is only for the eye, "[ ... ]x3" repeats.
static std::vector<std::string> Words(const Json& json) {
    std::string text;
    for (const Json& part : json.is_array() ? json : Json::array({json})) text += part.get<std::string>() + ' ';
    std::istringstream stream(text);
    std::vector<std::string> words;
    std::vector<std::size_t> open;
    for (std::string word; stream >> word;) {
        if (word == "|") continue;
        if (word == "[") { open.push_back(words.size()); continue; }
        if (!word.starts_with("]x")) { words.push_back(word); continue; }
        if (open.empty()) throw std::runtime_error("']' without '['");
        // Copied first, because inserting may move the words while they are read. The part stands
        // there once already, so "[ a b ]x3" adds two copies. Inner brackets close first: "[ a [ b
        // ]x2 ]x2" gives a b b a b b.
        const std::vector<std::string> part(words.begin() + std::ptrdiff_t(open.back()), words.end());
        open.pop_back();
        for (int times = std::stoi(word.substr(2)); times > 1; --times) words.insert(words.end(), part.begin(), part.end());
    }
    return words;
}

/// Takes ":1.5" off the end of a word; the length then stays until another is given.
static std::string WithoutLength(std::string word, int& length) {
    if (const auto colon = word.find(':'); colon != word.npos) {
        length = int(std::lround(std::stod(word.substr(colon + 1)) * TICKS));
        if (length <= 0) throw std::runtime_error("'" + word + "' takes no time");
        word.resize(colon);
    }
    return word;
}

// Tones joined by "+" start together, and only then does the track move on; "r" just moves on.
// With a volume of 0.8 the force is 88 at the start of a bar and 75 elsewhere.
static void AddNotes(const Tune& tune, Track& track, const std::string& word, int length, const std::function<int(const std::string&)>& keyOf) {
    std::istringstream parts(word);
    if (word != "r")
        for (std::string part; std::getline(parts, part, '+');) {
            const bool isAccent = track.length % (tune.beats * TICKS) == 0;
            track.notes.push_back({track.length, length, keyOf(part), int(std::lround(110 * track.volume * (isAccent ? 1 : 0.85)))});
        }
    track.length += length;
}

/// A pattern goes through the tones of each chord, counted upwards from a note; "root" is the chord's own.
static void AddPattern(const Tune& tune, Track& track, const std::vector<std::string>& pattern, const std::vector<std::string>& chords, int from) {
    // Both lengths outlive the loop: a word without one takes the last given, even from the chord
    // before.
    int chordLength = tune.beats * TICKS, length = TICKS;
    for (const std::string& word : chords) {
        const auto chord = ChordOf(WithoutLength(word, chordLength));
        std::vector<int> tones;
        // Nine tones, for the digits 1 to 9, starting with the first chord tone at or above the
        // given note. From c4, "F" gives 60, 65, 69, 72 and so on: "1" is a c there, while "root"
        // is the f at 65.
        for (int key = from; tones.size() < 9; ++key)
            if (std::any_of(chord.begin(), chord.end(), [&](int tone) { return (key - tone) % 12 == 0; })) tones.push_back(key);
        // A negative number leaves a negative remainder, hence the added 12: for tone 17 from 60,
        // -43 % 12 is -7, which becomes 5, so the key is 65.
        const auto above = [&](int tone) { return from + ((tone - from) % 12 + 12) % 12; };
        const int end = track.length + chordLength;
        // Each chord starts the pattern anew, and its last note is cut short so that the next
        // chord comes on time.
        for (std::size_t i = 0; track.length < end; ++i) {
            const std::string notes = WithoutLength(pattern[i % pattern.size()], length);
            AddNotes(tune, track, notes, std::min(length, end - track.length), [&](const std::string& part) {
                if (part == "root") return above(chord[0]);
                if (part == "fifth") return above(chord[2]);
                if (part.size() != 1 || part[0] < '1' || part[0] > '9') throw std::runtime_error("'" + part + "' is no tone of a chord");
                return tones[std::size_t(part[0] - '1')];
            });
        }
    }
}

static Tune ReadTune(const Json& recipe) {
    Tune tune;
    const auto allow = [](const Json& json, const std::vector<std::string>& keys) {
        for (const auto& [key, value] : json.items())
            if (std::find(keys.begin(), keys.end(), key) == keys.end()) throw std::runtime_error("'" + key + "' is not known here");
    };
    allow(recipe, {"tempo", "beats", "chords", "tracks"});
    tune.tempo = recipe.at("tempo").get<double>();
    tune.beats = recipe.value("beats", 4);
    for (const Json& part : recipe.at("tracks")) {
        allow(part, {"play", "volume", "pan", "notes", "pattern", "from"});
        const std::vector<std::string> players = Words(part.at("play"));
        Track once{players.at(0), part.value("volume", 0.8), part.value("pan", 0.0)};
        int length = TICKS;
        if (part.contains("pattern")) AddPattern(tune, once, Words(part["pattern"]), Words(recipe.at("chords")), KeyOf(part.value("from", "c4")));
        else for (const std::string& word : Words(part.at("notes"))) {
            const std::string notes = WithoutLength(word, length);
            AddNotes(tune, once, notes, length, once.instrument == DRUMS ? DrumOf : KeyOf);
        }
        const int round = once.length * int(players.size());
        if (tune.length == 0) tune.length = round;
        // The longest track must come first: after 32 beats, rounds of 8 or 16 fit, but 12 or 64
        // don't. Asking for 0 first avoids a division by zero.
        if (round == 0 || tune.length % round != 0)
            throw std::runtime_error("track " + std::to_string(tune.tracks.size() + 1) + " is " + std::to_string(round / double(TICKS)) + " beats long, which does not fit into " + std::to_string(tune.length / TICKS));
        for (std::size_t i = 0; i < players.size(); ++i) {  // they take turns, again and again until the tune ends
            if (players[i] != DRUMS) InstrumentOf(players[i]);
            Track& track = tune.tracks.emplace_back(Track{players[i], once.volume, once.pan});
            // Two players with a phrase of 1920 ticks in a tune of 7680: the first starts at 0 and
            // 3840, the second at 1920 and 5760.
            for (int at = int(i) * once.length; at < tune.length; at += round)
                for (Played note : once.notes) note.at += at, track.notes.push_back(note);
        }
    }
    // MIDI has 16 channels, and ToMidi keeps one for drums.
    if (tune.tracks.size() > 15) throw std::runtime_error("more than 15 tracks");
    return tune;
}

// Writing

static void Number(std::string& to, unsigned value, int bytes) { while (bytes--) to += char(value >> 8 * bytes); }
// Seven bits to a byte, the highest first, and the top bit says that more follow: 480 becomes 83
// 60 in hexadecimal. Even 0 needs its one byte.
static void Delta(std::string& to, unsigned value) {
    for (int shift = 21; shift > 0; shift -= 7)
        if (value >> shift) to += char(0x80 | (value >> shift & 0x7f));
    to += char(value & 0x7f);
}
static std::string Chunk(const char* name, const std::string& body) {
    std::string chunk = name;
    Number(chunk, unsigned(body.size()), 4);
    return chunk + body;
}

/// Format 1: a track with the tempo, then one for each instrument, all as long as the tune, so that a player can loop it.
static std::string ToMidi(const Tune& tune) {
    // The sizes are given because zero bytes would otherwise end these texts. END lacks a time of
    // its own, so a Delta must come right before it.
    static const std::string END("\xff\x2f\0", 3);
    std::string head, first("\0\xff\x51\x03", 4);
    for (const int number : {1, int(tune.tracks.size()) + 1, TICKS}) Number(head, unsigned(number), 2);
    Number(first, unsigned(60e6 / tune.tempo), 3);
    Delta(first, unsigned(tune.length));
    std::string file = Chunk("MThd", head) + Chunk("MTrk", first + END);
    int channel = 0;
    for (const Track& track : tune.tracks) {
        const bool isDrums = track.instrument == DRUMS;
        // Channel 9, counted from 0, belongs to the drums in General MIDI, so the tenth other
        // instrument gets 10. Several drum tracks share 9.
        const char own = char(isDrums ? 9 : channel == 9 ? ++channel : channel);
        if (!isDrums) ++channel;
        std::string body;
        if (!isDrums) body += {'\0', char(0xc0 | own), char(InstrumentOf(track.instrument).program)};
        struct Step { int at; bool isOn; int key, force; };
        std::vector<Step> steps;
        for (const Played& note : track.notes) {
            steps.push_back({note.at, true, note.key, note.force});
            steps.push_back({note.at + note.length - note.length / 16, false, note.key, 0});       // before the loop's end: no note hangs
        }
        // Times are written as differences, which can't be negative. At the same tick releases go
        // first, else the end of a very short note would silence the next on its key.
        std::stable_sort(steps.begin(), steps.end(), [](const Step& a, const Step& b) { return std::tie(a.at, a.isOn) < std::tie(b.at, b.isOn); });
        int last = 0;
        for (const Step& step : steps) {
            Delta(body, unsigned(step.at - std::exchange(last, step.at)));
            body += {char((step.isOn ? 0x90 : 0x80) | own), char(step.key), char(step.force)};
        }
        Delta(body, unsigned(tune.length - last));
        file += Chunk("MTrk", body + END);
    }
    return file;
}

static std::vector<Wave> Perform(const Tune& tune) {
    const double tick = 60 / tune.tempo / TICKS;
    const auto length = std::size_t(std::llround(tune.length * tick * RATE));
    std::vector<Wave> sides(2, Wave(length));
    for (const Track& track : tune.tracks) {
        Wave wave(length);
        // A fixed seed, so that a recipe gets the same small deviations in every run.
        std::mt19937 random(1);
        std::uniform_real_distribution<double> any(0, 1);
        for (const Played& note : track.notes) {            // nobody plays like a clock
            // Up to 8 ms late and up to a tenth softer. Braces are evaluated from left to right,
            // which keeps the order of the random numbers fixed. Key 69 is 440 Hz, so 60 is about
            // 261.6 Hz.
            const Note sounding{note.at * tick + 0.008 * any(random), note.length * tick, 440 * std::pow(2, (note.key - 69) / 12.0), note.force / 127.0 * (0.9 + 0.1 * any(random))};
            if (track.instrument == DRUMS) PlayDrum(wave, note.key, sounding);
            else Play(wave, InstrumentOf(track.instrument), sounding);
        }
        for (std::size_t i = 0; i < length; ++i) {
            // Pan only takes from the far side: 0.5 halves the left and leaves the right whole.
            sides[0][i] += wave[i] * float(std::min(1.0, 1 - track.pan));
            sides[1][i] += wave[i] * float(std::min(1.0, 1 + track.pan));
        }
    }
    AddRoom(sides[0], 0.35, true);
    AddRoom(sides[1], 0.35, true, 23);
    for (Wave& side : sides) Soften(side, 30, 10000, true);
    Level(sides, -23);
    return sides;
}

int main(int count, char** arguments) {
    return Make(count, arguments, [](const Folders& from, const fs::path& to) {
        Ledger ledger(to);
        std::vector<std::function<void()>> work;
        EachRecipe(from, [&](const std::string& name, const Json& recipe) {
            const Tune tune = ReadTune(recipe);
            if (ledger.IsDue(name + ".mid", recipe.dump())) std::ofstream(to / (name + ".mid"), std::ios::binary) << ToMidi(tune);
            // This runs after the callback has returned, so it holds copies of the tune and the
            // names.
            if (ledger.IsDue(name + ".ogg", recipe.dump())) work.push_back([=] { Write(to / (name + ".ogg"), Perform(tune), 0.3); });
        });
        DoAll(std::move(work));
        ledger.Close();
    });
}
