// Makes short effects from layers of tones and noise. The keys of a recipe are told in assets/recipes/README.md.
#include "Ledger.h"
#include "Wave.h"
#include <cmath>
#include <random>

/// From one value to another over the layer's length.
struct Glide {
    double from, to;
    // Moves by equal ratios, as ears hear pitch: from 440 to 880 it is at 622 halfway, not at 660.
    // Equal ends return early, so 0 to 0 divides nothing; otherwise neither end may be 0.
    double At(double share) const { return from == to ? from : from * std::pow(to / from, share); }
};

struct Layer {
    std::string wave = "sine";
    std::vector<double> partials{1};
    // fm and vibrato use a Glide as a mere pair: fm holds the modulator's pitch as a multiple of
    // the tone's and its depth in radians, vibrato holds Hz and semitones.
    Glide pitch{440, 440}, band{2000, 2000}, fm{1, 0}, vibrato{1, 0};
    // Times are in seconds, width is in octaves, step in semitones.
    double width = 1, at = 0, rise = 0.002, hold = 0, length = 0.2, level = 0.5, bend = 1, times = 1, every = 0.1, step = 0, scatter = 0;
};

static void Read(const Json& json, Glide& glide) {
    glide.from = json.is_array() ? json.at(0).get<double>() : json.get<double>();
    glide.to = json.is_array() ? json.at(1).get<double>() : glide.from;
}

static Layer ReadLayer(const Json& json) {
    static const std::map<std::string, double Layer::*> NUMBERS{
        {"width", &Layer::width}, {"at", &Layer::at}, {"rise", &Layer::rise}, {"hold", &Layer::hold}, {"length", &Layer::length}, {"level", &Layer::level},
        {"bend", &Layer::bend}, {"times", &Layer::times}, {"every", &Layer::every}, {"step", &Layer::step}, {"scatter", &Layer::scatter}};
    static const std::map<std::string, Glide Layer::*> GLIDES{{"pitch", &Layer::pitch}, {"band", &Layer::band}, {"fm", &Layer::fm}, {"vibrato", &Layer::vibrato}};
    Layer layer;
    // Absent keys keep the defaults of Layer; an unknown one throws, so that a slip of the pen
    // isn't passed over in silence.
    for (const auto& [key, value] : json.items()) {
        if (const auto number = NUMBERS.find(key); number != NUMBERS.end()) layer.*number->second = value.get<double>();
        else if (const auto glide = GLIDES.find(key); glide != GLIDES.end()) Read(value, layer.*glide->second);
        else if (key == "wave") layer.wave = value.get<std::string>();
        else if (key == "partials") layer.partials = value.get<std::vector<double>>();
        else throw std::runtime_error("a layer has no '" + key + "'");
    }
    if (layer.wave != "sine" && layer.wave != "triangle" && layer.wave != "horn" && layer.wave != "noise") throw std::runtime_error("there is no wave '" + layer.wave + "'");
    return layer;
}

/// Noise around a pitch: a band-pass of two poles that stays steady while it moves.
class Band {
public:
    void Move(double pitch, double octaves) {
        // Capped well below half of RATE, 22050 Hz, where the tangent has its pole.
        _g = std::tan(M_PI * std::min(pitch, 16000.0) / RATE);
        // The inverse of the filter's Q: a width of one octave gives 0.707.
        _k = 2 * std::sinh(M_LN2 / 2 * octaves);
        _a = 1 / (1 + _g * (_g + _k));
    }
    double Next(double x) {
        const double v1 = _a * (_one + _g * (x - _two)), v2 = _two + _g * v1;
        _one = 2 * v1 - _one;
        _two = 2 * v2 - _two;
        // v1 peaks at 1 / _k, so narrow bands would come out louder; with the root, noise keeps
        // about the same power at each width.
        return v1 * std::sqrt(_k);
    }

private:
    double _g = 0, _k = 1, _a = 1, _one = 0, _two = 0;
};

/// One sound of a layer. In a loop, what would pass the end goes on at the beginning.
static void AddTone(Wave& out, const Layer& layer, double start, double up, double level, bool isLoop, std::mt19937& random) {
    std::uniform_real_distribution<double> any(-1, 1);
    const std::size_t from = std::size_t(std::max(0.0, start) * RATE), count = std::size_t(layer.length * RATE);
    if (!isLoop && out.size() < from + count) out.resize(from + count);
    // The bound keeps the division below finite when rise and hold fill the whole length.
    const double fall = std::max(0.001, layer.length - layer.rise - layer.hold);
    std::vector<double> phases(layer.partials.size(), layer.partials.size() > 1 ? any(random) : 0);
    double modulator = 0;
    Band first, second;
    for (std::size_t i = 0; i < count; ++i) {
        // With a bend of 2, a glide has gone a quarter of its way at half time.
        const double time = double(i) / RATE, share = std::pow(time / layer.length, layer.bend);
        const double fallen = std::max(0.0, time - layer.rise - layer.hold) / fall;
        // exp(-6.9) is 0.001, so the fall ends at -60 dB. The last 200 values, 4.5 ms, are also
        // led straight down to avoid a click. With a rise of 0 the division by it is never
        // reached.
        const double envelope = (time < layer.rise ? 0.5 - 0.5 * std::cos(M_PI * time / layer.rise) : std::exp(-6.9 * fallen)) * std::min(1.0, double(count - i) / 200);
        double value = 0;
        if (layer.wave == "noise") {
            // Tangent and sinh are costly, so the bands move only every 16 values, or 0.36 ms, the
            // first time before anything is filtered.
            if (i % 16 == 0) {
                const double pitch = layer.band.At(share) * up;
                first.Move(pitch, layer.width);
                second.Move(pitch, layer.width * 1.5);
            }
            value = 2 * second.Next(first.Next(any(random)));
        } else {
            double pitch = layer.pitch.At(share) * up;
            if (layer.vibrato.to > 0) pitch *= std::pow(2, layer.vibrato.to / 12 * std::sin(2 * M_PI * layer.vibrato.from * time));
            // Phases are summed step by step, in turns, because the pitch moves: computed as pitch
            // * time they would jump.
            modulator += pitch * layer.fm.from / RATE;
            // The depth dies along with the tone, which so begins rich and ends pure.
            const double push = layer.fm.to * std::exp(-6.9 * fallen) * std::sin(2 * M_PI * modulator) / (2 * M_PI);
            for (std::size_t p = 0; p < phases.size(); ++p) {
                const double ratio = layer.partials[p];
                // Keeps partials well below 22050 Hz, beyond which they would fold back as wrong
                // pitches.
                if (pitch * ratio > 12000) continue;
                phases[p] += pitch * ratio / RATE;
                const double sine = std::sin(2 * M_PI * (phases[p] + push));
                const double shaped = layer.wave == "triangle" ? std::asin(sine) * M_2_PI : layer.wave == "horn" ? std::tanh(3 * sine) : sine;
                value += shaped * std::exp(-3 * (ratio - 1) * fallen) / ratio;          // high partials are softer and die sooner
            }
        }
        out[(from + i) % out.size()] += float(value * envelope * level);
    }
}

static void AddLayer(Wave& out, const Layer& layer, double detune, bool isLoop, std::mt19937& random) {
    std::uniform_real_distribution<double> any(-1, 1);
    // With times 3, every 0.1 and step 2, the sounds start 0, 0.1 and 0.2 s after at, and 0, 2 and
    // 4 semitones up. A scatter of 1 moves each by up to half of every, 6 semitones and half its
    // level.
    for (int n = 0; n < int(layer.times); ++n) {
        const double start = layer.at + (n + 0.5 * layer.scatter * any(random)) * layer.every;
        const double semitones = n * layer.step + detune + 6 * layer.scatter * any(random);
        AddTone(out, layer, start, std::pow(2, semitones / 12), layer.level * (1 + 0.5 * layer.scatter * any(random)), isLoop, random);
    }
}

/// Variants that are only counted differ by a shift around the middle; a list says how many semitones up each of them is.
static std::vector<double> ReadVariants(const Json& recipe) {
    const Json variants = recipe.value("variants", Json(1));
    if (variants.is_array()) return variants.get<std::vector<double>>();
    std::vector<double> shifts(variants.get<std::size_t>());
    // Three variants are shifted by -1.2, 0 and 1.2 semitones, a single one by 0.
    for (std::size_t i = 0; i < shifts.size(); ++i) shifts[i] = (double(i) - double(shifts.size() - 1) * 0.5) * 1.2;
    return shifts;
}

/// Cuts off what rings on unheard: it would only keep the player busy.
static void EndInTime(Wave& wave) {
    constexpr float UNHEARD = 0.002f;                       // beside the loudest moment
    constexpr std::size_t FADE = RATE / 50;
    float top = 0;
    for (const float value : wave) top = std::max(top, std::fabs(value));
    // Searches from the back; the distance to rend is then the count of values up to the last
    // audible one. For a silent wave that is 0, and only the length of the fade is left.
    const auto last = std::find_if(wave.rbegin(), wave.rend(), [&](float value) { return std::fabs(value) > top * UNHEARD; });
    const auto sounding = std::size_t(wave.rend() - last);
    if (sounding + FADE >= wave.size()) return;
    wave.resize(sounding + FADE);
    for (std::size_t i = 0; i < FADE; ++i) wave[sounding + i] *= 1 - float(i + 1) / float(FADE);
}

static Wave MakeEffect(const Json& recipe, const std::string& name, int variant, double shift) {
    std::seed_seq seed(name.begin(), name.end());
    std::mt19937 random(seed);                              // the same sound in each build
    // Each variant starts elsewhere in the numbers of the same seed, so that noise and scatter
    // differ between them.
    random.discard(std::size_t(variant) * 1000);
    const double loop = recipe.value("loop", 0.0);
    // A loop has its full length from the start, because AddTone wraps at it; anything else starts
    // empty and grows with its tones.
    Wave out(std::size_t(loop * RATE));
    for (const Json& layer : recipe.at("layers")) AddLayer(out, ReadLayer(layer), shift, loop > 0, random);
    Soften(out, 40, recipe.value("soft", 9000.0), loop > 0);
    if (const double room = recipe.value("room", 0.0); room > 0) AddRoom(out, room, loop > 0);
    // Comes after the room, whose tail it shortens.
    if (loop == 0) EndInTime(out);
    Level(out, recipe.value("loudness", -20.0));
    return out;
}

int main(int count, char** arguments) {
    return Make(count, arguments, [](const Folders& from, const std::filesystem::path& to) {
        Ledger ledger(to);
        std::vector<std::function<void()>> work;
        EachRecipe(from, [&](const std::string& name, const Json& recipe) {
            for (const auto& [key, value] : recipe.items())
                if (key != "layers" && key != "variants" && key != "loudness" && key != "room" && key != "soft" && key != "loop" && key != "wav") throw std::runtime_error("an effect has no '" + key + "'");
            // Read here only to throw early: EachRecipe can still add the file and the recipe to
            // the message, and IsDue has not yet removed any file of this effect.
            for (const Json& layer : recipe.at("layers")) ReadLayer(layer);
            const std::vector<double> shifts = ReadVariants(recipe);
            for (std::size_t i = 0; i < shifts.size(); ++i) {
                const std::string file = name + (shifts.size() > 1 ? "_" + std::to_string(i + 1) : "") + (recipe.value("wav", false) ? ".wav" : ".ogg");
                // The work runs after this visit has ended, so all it needs is captured by copy.
                // IsDue stays on this thread, as the ledger has no lock. Variants share the text
                // of their recipe and so become due together when it changes.
                if (ledger.IsDue(file, recipe.dump())) work.push_back([=, shift = shifts[i]] { Write(to / file, {MakeEffect(recipe, name, int(i), shift)}, 0.4); });
            }
        });
        DoAll(std::move(work));
        ledger.Close();
    });
}
