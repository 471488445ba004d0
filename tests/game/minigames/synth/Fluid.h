#pragma once
#include <fluidsynth.h>
#include <memory>
#include <string>

/// FluidSynth plays a song, so that ours can be compared with it. Echo and chorus are off, because ours has none.
class Fluid {
public:
    /// The instruments of Debian's timgm6mb-soundfont.
    static constexpr const char* FONT = "/usr/share/sounds/sf2/TimGM6mb.sf2";

    Fluid() {
        for (const char* const off : {"synth.reverb.active", "synth.chorus.active", "synth.lock-memory"}) fluid_settings_setint(_settings.get(), off, 0);
        fluid_settings_setnum(_settings.get(), "synth.sample-rate", 44100);
        fluid_settings_setstr(_settings.get(), "player.timing-source", "sample");
        _synth.reset(new_fluid_synth(_settings.get()));
        fluid_synth_sfload(_synth.get(), FONT, true);
        fluid_synth_set_interp_method(_synth.get(), -1, FLUID_INTERP_LINEAR);
    }
    /// From its beginning.
    void Play(const std::string& song) {
        fluid_synth_system_reset(_synth.get());
        _player.reset(new_fluid_player(_synth.get()));
        fluid_player_add_mem(_player.get(), song.data(), song.size());
        fluid_player_play(_player.get());
    }
    void Render(float* stereo, int frames) { fluid_synth_write_float(_synth.get(), frames, stereo, 0, 2, stereo, 1, 2); }

private:
    template <auto FREE> struct Free { void operator()(auto* thing) const { FREE(thing); } };
    std::unique_ptr<fluid_settings_t, Free<delete_fluid_settings>> _settings{new_fluid_settings()};
    std::unique_ptr<fluid_synth_t, Free<delete_fluid_synth>> _synth;
    std::unique_ptr<fluid_player_t, Free<delete_fluid_player>> _player;
};
