#pragma once
#include <string>

class Player;

/// Plays the steps of a JSON list: [ { "tap": "StartButton" }, { "wait": 1.5 }, { "expect": "Menu", "exists": true } ]. Throws a
/// StepFailed that names the step, after a picture "failed" of that moment was kept.
void PlayScript(Player& player, const std::string& text, const std::string& name);
