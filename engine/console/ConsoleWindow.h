#pragma once
#include "engine/core/World.h"
#include "engine/draw/Flat.h"
#include "engine/draw/Texture.h"

class BackKey;
class Console;
struct ImGuiContext;
struct ImGuiInputTextCallbackData;

/// What is seen of the console. It lies over everything and reads the fingers itself, so it works while canvases hear nothing.
class ConsoleWindow : public Component, public Flat {
public:
    ~ConsoleWindow() override;

private:
    void OnStart() override;
    void OnLateUpdate() override;
    void OnShade(View& view) override;
    void OnDraw(const View& view) override;

    void Begin();
    void DrawButton(Console& console);
    void DrawWindow(Console& console);
    void DrawPrompt(Console& console);
    int Edit(ImGuiInputTextCallbackData& data);
    void Toggled(bool isOpen);
    void Typed(const std::string& text);
    void Close();

    ImGuiContext* _context = nullptr;
    std::unique_ptr<Texture> _letters;
    std::string _typed;
    std::vector<std::string> _history;
    std::size_t _past = 0;                  // steps back in it
    bool _shows[3] = {true, true, true};
    bool _isDrawn = false;
    Ref<BackKey> _back;

    BOOST_DESCRIBE_CLASS(ConsoleWindow, (Component), (), (), ())
};
