#include "Concert.h"
#include "engine/data/Describe.h"

COMPONENT(Concert);

using MIDISynthesis::MidiMessage;

static constexpr std::array<std::uint8_t, 8> KEYS{72, 74, 76, 77, 79, 81, 83, 84};      // c5 to c6
static constexpr int RATE = 44100, BLOCK = 128;
static constexpr float RING = 0.5f, GLOW = 0.5f;                // seconds
static constexpr float LOUD = 1;                                // songs leave room for eight bells, which they seldom need

void Concert::OnStart() {
    for (const auto& glow : _glows) glow->Fade(0, 0);
    _hand->Initialize(RATE, 2, BLOCK, _bank);
    _orchestra->Setup(RATE, 2, BLOCK, _bank, _songs.at(0).file);
    _hand->GetSynthesizer()->SetMixGain(LOUD);
    _orchestra->GetSynthesizer()->SetMixGain(LOUD);
    Show(-1);
}

void Concert::Strike(int bar) {
    const std::int32_t now = _hand->CurrentStamp();
    const std::uint8_t key = KEYS.at(std::size_t(bar));
    _hand->PushMidiMessage({now, 0, 0x90, key, 110});
    _hand->PushMidiMessage({now + int(RING * RATE), 0, 0x80, key, 0});
    const auto& glow = _glows[std::size_t(bar)];
    glow->Fade(1, 0);
    glow->Fade(0, GLOW);
}

void Concert::Play(int song) {
    if (!_orchestra->Sequencer()) return;                       // its bank is broken
    const int next = song == _playing ? -1 : song;
    if (next < 0) _orchestra->Sequencer()->Stop();
    else {
        _orchestra->LoadMidi(_orchestra->ReadSong(_songs.at(std::size_t(song)).file));
        _orchestra->Play();
    }
    Show(next);
}

void Concert::Show(int song) {
    _playing = song;
    _heard = 0;
    _notes->SetActive(song >= 0);
    if (song >= 0) _notes->SetParent(*_songs[std::size_t(song)].card);
    for (std::size_t i = 0; i < _songs.size(); ++i) _songs[i].card->Get<StateMachine>()->Set("dancing", int(i) == song);
    for (const auto& dancer : _dancers) dancer->Set("dancing", song >= 0);
}

void Concert::OnUpdate() {
    if (_playing < 0) return;
    const auto& sequencer = *_orchestra->Sequencer();
    if (!sequencer.IsPlaying()) return Show(-1);
    const auto& messages = sequencer.MidiMessages();
    for (; _heard < messages.size() && messages[_heard].delta < sequencer.CurrentTime(); ++_heard) {
        const MidiMessage& message = messages[_heard];          // the melody has the first channel
        const auto bar = std::size_t(std::find(KEYS.begin(), KEYS.end(), message.data1) - KEYS.begin());
        if (message.channel != 0 || !message.IsNoteOn() || bar == KEYS.size()) continue;
        _glows[bar]->Fade(1, 0);
        _glows[bar]->Fade(0, GLOW);
    }
}
