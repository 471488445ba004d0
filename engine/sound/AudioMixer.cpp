/*
 * Adds up the playing voices block by block, moves the group volumes, lets cut waves die away and
 * limits the sum. Either the device asks for frames on its own thread or, when there is none or it
 * has stalled, Update renders what the game's time calls for. Both ways go through Render and
 * advance the same clock. The lock that guards this is not recursive, so BusOf, which takes it
 * itself, must be called before locking.
 */
#include "AudioMixer.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"
#include <SDL.h>

static constexpr int DEVICE_FRAMES = 512;
static constexpr double PATIENCE = 0.5;             // seconds until a device that asks for nothing counts as lost
static constexpr float DAMPING = 1.0f / 88;         // what a cut leaves behind is gone in some 2 ms
static constexpr float PEAK_FALL = 0.99985f;        // the limiter lets go in some 150 ms

AudioMixer::AudioMixer() {
    _voices.reserve(256);
    World& world = World::Get();
    world.During(World::SOUND, [this, &world] { Update(world.time.realDelta); });
}

AudioMixer::~AudioMixer() {
    // Closing waits for a running callback, so it has to come before the lock and the lists are
    // destroyed.
    if (_device) SDL_CloseAudioDevice(_device);
}

bool AudioMixer::OpenDevice() {
    if (_device) return true;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
    SDL_AudioSpec wanted{};
    wanted.freq = Samples::RATE;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = DEVICE_FRAMES;
    wanted.userdata = this;
    wanted.callback = [](void* self, Uint8* out, int bytes) {
        static_cast<AudioMixer*>(self)->Render(reinterpret_cast<float*>(out), bytes / int(2 * sizeof(float)));
    };
    _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);         // converts by itself if the card wants something else
    if (_device) SDL_PauseAudioDevice(_device, _isSuspended);
    return _device;
}

void AudioMixer::SetSuspended(bool isSuspended) {
    _isSuspended = isSuspended;
    if (_device) SDL_PauseAudioDevice(_device, isSuspended);
}

void AudioMixer::Update(double seconds) {
    if (_isSuspended) return;
    if (_device) {                                          // one that stopped asking for sound must not hold the game
        std::uint64_t clock = 0;
        Sync([&] { clock = _clock; });
        _stalled = clock == std::exchange(_seen, clock) ? _stalled + seconds : 0;
        if (_stalled < PATIENCE) return;
    }
    _seconds += seconds;
    // Rounded from the whole time, so no fractions get lost: at 44100 a second, four steps of
    // 1/144 s owe 1225 frames, where rounding each would give 1224.
    const auto due = std::uint64_t(std::llround(_seconds * Samples::RATE));
    float out[1024 * 2];
    while (_rendered < due) {
        const int frames = int(std::min<std::uint64_t>(1024, due - _rendered));
        Render(IsHeard() ? out : nullptr, frames);
        if (_capture) _capture->insert(_capture->end(), out, out + frames * 2);
        _rendered += std::uint64_t(frames);
    }
    // What was rendered here must not pass for the device's work: the clock then differs next time
    // only if the device woke up.
    if (_device) Sync([&] { _seen = _clock; });
}

const Bus* AudioMixer::BusOf(const Ref<MixerGroup>& group) {
    if (!group) return nullptr;
    for (const Entry& entry : _groups)
        if (entry.group == group) return &entry.bus;
    // The parent comes first, and before the lock, which this call may take too. A deque does not
    // move its entries as it grows, so the pointers held by voices and child buses stay valid.
    const Bus* const parent = BusOf(group->parent);
    const std::lock_guard guard(_lock);
    return &_groups.emplace_back(Entry{group, {parent, group->volume, group->volume, group->volume}}).bus;
}

void AudioMixer::BlendTo(const MixerSnapshot& snapshot, double seconds) {
    for (const auto& level : snapshot.levels) BusOf(level.group);
    const std::lock_guard guard(_lock);
    _blendStart = _clock;
    _blendLength = std::uint64_t(std::llround(std::max(0.0, seconds) * Samples::RATE));
    for (auto& [group, bus] : _groups) {
        // Starts from the volume as it is now, so a blend that interrupts another makes no jump.
        bus.from = bus.volume;
        bus.to = group ? group->volume : 1;
        for (const auto& level : snapshot.levels)
            if (level.group == group) bus.to = level.volume;
        if (!_blendLength) bus.volume = bus.to;
    }
}

void AudioMixer::SetVolume(float volume) {
    const std::lock_guard guard(_lock);
    _volume = std::min(1.0f, std::max(0.0f, volume));
}

void AudioMixer::SetVolume(MixerGroup& group, float volume) {
    group.volume = volume;
    BusOf(group);
    const std::lock_guard guard(_lock);
    // All three are set, or a running blend would pull the group away again at its next step.
    for (Entry& entry : _groups)
        if (entry.group == group) entry.bus.volume = entry.bus.from = entry.bus.to = volume;
}

void AudioMixer::Render(float* out, int frames) {
    if (out) std::fill_n(out, frames * 2, 0.0f);
    const std::lock_guard guard(_lock);
    while (frames > 0) {
        // Ends at each multiple of GRID: from clock 1000, 512 frames become runs of 24, seven
        // times 64, and 40. So volumes change at the same clock times however much is asked for,
        // and no block outgrows _cuts.
        const int run = std::min(frames, GRID - int(_clock % GRID));
        Block(out, run);
        if (out) out += run * 2;
        frames -= run;
    }
}

void AudioMixer::Block(float* out, int frames) {
    if (_blendLength && _clock % GRID == 0) {
        const float share = std::min(1.0f, float(_clock - _blendStart) / float(_blendLength));
        for (auto& [group, bus] : _groups) bus.volume = Blend(bus.from, bus.to, share);
        if (share == 1) _blendLength = 0;
    }
    for (Voice* voice : _voices) out ? voice->Mix(out, frames) : voice->Pass(frames);
    std::erase_if(_voices, [](const Voice* voice) { return !voice->_isPlaying; });
    if (out) Finish(out, frames);
    _clock += std::uint64_t(frames);
}

void AudioMixer::Finish(float* out, int frames) {
    const bool isGridEnd = (_clock + std::uint64_t(frames)) % GRID == 0;
    for (int side = 0; side < 2; ++side) {                  // critically damped: leaves and arrives without a corner
        float rest = _rest[side], slope = _restSlope[side];
        for (int k = 0; k < frames; ++k) {
            rest += std::exchange(_cuts[k][side], 0.0f);
            out[k * 2 + side] += rest;
            slope -= DAMPING * (DAMPING * rest + 2 * slope);
            rest += slope;
        }
        const bool isAlive = std::fabs(rest) >= 1e-6f || std::fabs(slope) >= 1e-7f;     // false too for what a stream got wrong
        // Set to 0 only where a grid step ends, so the way the frames were split does not change
        // the result.
        _rest[side] = isGridEnd && !isAlive ? 0 : rest;
        _restSlope[side] = isGridEnd && !isAlive ? 0 : slope;
        // A voice that ended exactly with the block left its step in the row past it, which is
        // frame 0 of the next block.
        _cuts[0][side] = std::exchange(_cuts[frames][side], 0.0f);
    }
    for (int k = 0; k < frames; ++k) {                      // never above 1, and untouched while the sum stays below
        // One peak for both sides keeps their balance. A sample of 1.5 lifts it to 1.5 and comes
        // out as 1; some 2700 frames later it has fallen back to 1.
        _peak = std::max({_peak * PEAK_FALL, std::fabs(out[k * 2]), std::fabs(out[k * 2 + 1])});
        if (_peak <= 1) continue;
        out[k * 2] /= _peak;
        out[k * 2 + 1] /= _peak;
    }
}

ASSET(MixerGroup);
ASSET(MixerSnapshot);
