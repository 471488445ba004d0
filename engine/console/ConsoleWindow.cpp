/*
 * Runs ImGui inside the engine: input goes in, windows are built, and the triangles that come out
 * are drawn as flat quads. OnLateUpdate builds one ImGui frame, from Begin through the window or
 * button and the listeners of 'drawing' to Render; OnDraw later turns the result into the engine's
 * units. _isDrawn tells OnDraw whether a frame was built this time, so that an old picture isn't
 * shown. The ImGui context is made by the first frame that needs it.
 */
#include "ConsoleWindow.h"
#include "Console.h"
#include "Sketchbook.h"
#include "engine/canvas/BackKey.h"
#include "engine/canvas/Fingers.h"
#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "engine/draw/Stage.h"
#include "engine/draw/View.h"
#include <imgui.h>
#include <imgui_stdlib.h>

COMPONENT(ConsoleWindow, 1000);

static constexpr Vec2 LEAST{960, 720};                      // the screen has at least that many of the units that ImGui reckons in
static constexpr float LETTERS = 26, SHARE = 1 / 2.3f, GAP = 10;
static constexpr int FRONT = 127;
// Indexed by RowOf, as are _shows and the names of the checkboxes, so their orders must agree.
static const ImVec4 COLORS[] = {{1, 1, 1, 1}, {0.99f, 0.84f, 0.25f, 1}, {1, 0.5f, 0.55f, 1}};
// Begin uses the pairs twice: the engine's key number is the index in KeysDown, and KeyMap tells
// ImGui which index belongs to which of its keys.
static constexpr std::pair<ImGuiKey_, Key> KEYS[] = {
    {ImGuiKey_Tab, Key::Tab}, {ImGuiKey_LeftArrow, Key::Left}, {ImGuiKey_RightArrow, Key::Right}, {ImGuiKey_UpArrow, Key::Up}, {ImGuiKey_DownArrow, Key::Down},
    {ImGuiKey_Home, Key::Home}, {ImGuiKey_End, Key::End}, {ImGuiKey_Delete, Key::Delete}, {ImGuiKey_Backspace, Key::Erase}, {ImGuiKey_Enter, Key::Enter}};

// Stage units for one of ImGui's. The smaller ratio wins, so that neither side falls below LEAST:
// a stage of 1920 x 1080 gives min(2, 1.5) = 1.5, and ImGui sees 1280 x 720.
static float Scale() { return std::min(The<Stage>().size.x / LEAST.x, The<Stage>().size.y / LEAST.y); }
/// Exceptions are shown as errors.
static int RowOf(Log::Kind kind) { return std::min(int(kind), 2); }

ConsoleWindow::~ConsoleWindow() {
    if (_context) ImGui::DestroyContext(_context);
}

void ConsoleWindow::OnStart() {
    _back = Object().Add<BackKey>();
    _back->pressed.Add(this, &ConsoleWindow::Close);
    The<Console>().toggled.Add(this, &ConsoleWindow::Toggled);
    The<Console>().Add({"Sketch", "Shows or hides rays, outlines and names", &Sketchbook::Toggle});
    The<Device>().typed.Add(this, &ConsoleWindow::Typed);
    // 'toggled' fires on changes alone, so a console that was opened before this started has to be
    // taken over by hand.
    Toggled(The<Console>().IsOpen());
}

void ConsoleWindow::Toggled(bool isOpen) { _back->SetEnabled(isOpen); }
void ConsoleWindow::Close() { The<Console>().SetOpen(false); }

void ConsoleWindow::Typed(const std::string& text) {
    // Before the first frame there is no context, and the text is dropped.
    if (!_context) return;
    ImGui::SetCurrentContext(_context);
    ImGui::GetIO().AddInputCharactersUTF8(text.c_str());
}

// Building

void ConsoleWindow::OnLateUpdate() {
    Console& console = The<Console>();
    _isDrawn = console.IsOpen() || console.HasButton() || !console.drawing.All().empty();
    if (!_isDrawn) return;
    Begin();
    // A shared_ptr runs its deleter even for a null pointer, which a unique_ptr would not. It
    // stands after Begin because Render needs a frame opened by NewFrame.
    const std::shared_ptr<void> end(nullptr, [](void*) { ImGui::Render(); });       // also when a listener fails
    if (console.IsOpen()) DrawWindow(console);
    else if (console.HasButton()) DrawButton(console);
    console.drawing();
}

void ConsoleWindow::Begin() {
    if (!_context) {
        _context = ImGui::CreateContext();
        ImGui::SetCurrentContext(_context);
        ImGuiIO& io = ImGui::GetIO();
        io.IniFilename = nullptr;
        for (const auto& [key, own] : KEYS) io.KeyMap[key] = int(own);
        ImGuiStyle& style = ImGui::GetStyle();
        style.AntiAliasedLines = style.AntiAliasedFill = false;                     // each triangle has one colour
        style.ScrollbarSize = LETTERS;
        ImFontConfig font;
        // The bytes belong to 'file', so the atlas must not free them. They have to live until
        // GetTexDataAsRGBA32 builds the atlas below. Without a font file ImGui uses its built-in
        // font.
        font.FontDataOwnedByAtlas = false;
        std::string file = World::Get().resources.Read("fonts/Andika-Regular.ttf").value_or("");
        if (!file.empty()) io.Fonts->AddFontFromMemoryTTF(file.data(), int(file.size()), LETTERS, &font);
        unsigned char* pixels;
        draw::Image image;
        io.Fonts->GetTexDataAsRGBA32(&pixels, &image.width, &image.height);
        image.pixels.assign(pixels, pixels + image.width * image.height * 4);
        image.TurnOver();
        _letters = std::make_unique<Texture>(std::move(image));
    }
    ImGui::SetCurrentContext(_context);
    ImGuiIO& io = ImGui::GetIO();
    const Vec2 size = The<Stage>().size;
    const auto& touches = The<Fingers>().Touches();
    // A finger goes before the pointer. A touch that has ended still gives the position while the
    // button is already up, so ImGui sees the release where the finger was.
    const Vec2 at = touches.empty() ? The<Device>().pointer : touches.front().position;
    io.DisplaySize = {size.x / Scale(), size.y / Scale()};
    // ImGui demands a time step above zero.
    io.DeltaTime = std::max(float(World::Get().time.realDelta), 0.001f);
    // The stage counts y upwards, ImGui downwards. At a scale of 1.5 and a stage height of 1080, a
    // finger at (960, 270) is at (640, 540) for ImGui.
    io.MousePos = {at.x / Scale(), (size.y - at.y) / Scale()};
    io.MouseDown[0] = !touches.empty() && touches.front().phase < TouchPhase::Ended;
    for (const auto& [key, own] : KEYS) io.KeysDown[int(own)] = The<Device>().IsHeld(own);
    ImGui::NewFrame();
}

void ConsoleWindow::DrawButton(Console& console) {
    const ImVec2 screen = ImGui::GetIO().DisplaySize;
    const Vec2 corner = console.corner;
    // The same shares serve as place and as pivot, so a longer label grows inwards: corner (0, 0)
    // puts the window's lower left GAP away from the screen's lower left, (1, 1) its upper right
    // GAP away from the upper right.
    ImGui::SetNextWindowPos({GAP + (screen.x - 2 * GAP) * corner.x, GAP + (screen.y - 2 * GAP) * (1 - corner.y)}, 0, {corner.x, 1 - corner.y});
    ImGui::Begin("Button", nullptr, ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_AlwaysAutoResize | ImGuiWindowFlags_NoBackground);
    if (ImGui::Button(console.label.c_str())) console.SetOpen(true);
    ImGui::End();
}

void ConsoleWindow::DrawWindow(Console& console) {
    const ImVec2 screen = ImGui::GetIO().DisplaySize;
    ImGui::SetNextWindowPos({GAP, GAP});
    ImGui::SetNextWindowSize({screen.x - 2 * GAP, (console.isMaximized ? 1 : SHARE) * screen.y - 2 * GAP});
    ImGui::Begin("Console", nullptr, ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove);
    if (ImGui::Button("Close")) console.SetOpen(false);
    ImGui::SameLine();
    if (ImGui::Button(console.isMaximized ? "Smaller" : "Larger")) console.isMaximized = !console.isMaximized;
    ImGui::SameLine();
    if (ImGui::Button("Clear")) console.Clear();
    for (int kind = 0; kind < 3; ++kind) {
        constexpr const char* NAMES[] = {"Messages", "Warnings", "Errors"};
        const auto count = std::ranges::count_if(console.Lines(), [&](const Log::Line& line) { return RowOf(line.kind) == kind; });
        ImGui::SameLine();
        // ImGui takes the identity from what follows ###, so the box remains the same one when the
        // count in its label changes.
        ImGui::Checkbox((NAMES[kind] + (" " + std::to_string(count)) + "###" + NAMES[kind]).c_str(), &_shows[kind]);
    }

    // The negative height leaves three rows free at the bottom for DrawPrompt: usage, suggestions
    // and the input field.
    ImGui::BeginChild("Lines", {0, -3 * ImGui::GetFrameHeightWithSpacing()}, true);
    for (const Log::Line& line : console.Lines())
        if (const int row = RowOf(line.kind); _shows[row]) {
            ImGui::PushStyleColor(ImGuiCol_Text, COLORS[row]);
            // The texts are arguments and not the format, so a percent sign in the log is printed
            // as it is.
            ImGui::TextWrapped("%s%s%s", line.place.c_str(), line.place.empty() ? "" : ": ", line.text.c_str());
            ImGui::PopStyleColor();
        }
    if (ImGui::GetScrollY() >= ImGui::GetScrollMaxY()) ImGui::SetScrollHereY(1);    // stays at the newest
    ImGui::EndChild();
    DrawPrompt(console);
    ImGui::End();
}

/// The line with its last, unfinished word replaced.
static std::string Completed(const std::string& line, const std::string& word) {
    // Without a blank rfind gives npos, and npos + 1 is 0, so the whole line is replaced.
    // "AddReward 1 H" with Hat becomes "AddReward 1 Hat "; the blank at the end makes Suggest go
    // on to the next argument.
    const std::string begun = line.substr(0, line.rfind(' ') + 1);
    return begun + (word.find(' ') == word.npos ? word : '"' + word + '"') + ' ';
}

void ConsoleWindow::DrawPrompt(Console& console) {
    const Command* command = console.Find(_typed.substr(0, _typed.find(' ')));
    std::string usage = command ? command->name : "";
    if (command) for (const std::string& argument : command->arguments) usage += " <" + argument + ">";
    ImGui::TextUnformatted(command ? (usage + "   " + command->description).c_str() : "");
    // The suggestions are a list of their own, so a press may change _typed within the loop. The
    // row ends when less than 8 * 26 = 208 units are left in it.
    for (const std::string& word : console.Suggest(_typed)) {
        if (ImGui::Button(word.c_str())) _typed = Completed(_typed, word);
        ImGui::SameLine();
        if (ImGui::GetContentRegionAvail().x < LETTERS * 8) break;
    }
    ImGui::NewLine();
    if (ImGui::IsWindowAppearing()) ImGui::SetKeyboardFocusHere();
    ImGui::SetNextItemWidth(-1);
    constexpr int FLAGS = ImGuiInputTextFlags_EnterReturnsTrue | ImGuiInputTextFlags_CallbackHistory | ImGuiInputTextFlags_CallbackCompletion;
    // ImGui takes a plain function pointer, so the lambda can't capture; 'this' travels as
    // UserData.
    const auto edit = [](ImGuiInputTextCallbackData* data) { return static_cast<ConsoleWindow*>(data->UserData)->Edit(*data); };
    if (!ImGui::InputText("##Command", &_typed, FLAGS, edit, this)) return;
    // Enter takes the focus from the field; -1 gives it back to the item just made, ready for the
    // next command.
    ImGui::SetKeyboardFocusHere(-1);
    if (_typed.empty()) return;
    _history.push_back(_typed);
    _past = 0;
    Log::Info("> " + _typed);
    console.Run(std::exchange(_typed, {}));
}

/// The tabulator completes, the arrows bring back what was typed before.
int ConsoleWindow::Edit(ImGuiInputTextCallbackData& data) {
    std::string line = data.Buf;
    if (data.EventFlag == ImGuiInputTextFlags_CallbackCompletion) {
        const auto words = The<Console>().Suggest(line);
        if (!words.empty()) line = Completed(line, words[0]);
    } else {
        // Clamped one higher than it is, because the number is unsigned: down at 0 gives 0, is
        // raised to 1 and ends as 0 instead of wrapping round. With three lines of history, up
        // stops at 3, the oldest.
        _past = std::clamp<std::size_t>(_past + (data.EventKey == ImGuiKey_UpArrow ? 1 : -1) + 1, 1, _history.size() + 1) - 1;
        line = _past ? _history[_history.size() - _past] : "";
    }
    data.DeleteChars(0, data.BufTextLen);
    data.InsertChars(0, line.c_str());
    return 0;
}

// Drawing

void ConsoleWindow::OnShade(View& view) {
    // Shown in the view that has no camera, so it doesn't appear again in the cameras' pictures.
    view.isHidden = view.camera != nullptr;
    view.sort = {.band = FRONT};
}

void ConsoleWindow::OnDraw(const View& view) {
    if (!_isDrawn || !ImGui::GetDrawData()) return;
    ImGui::SetCurrentContext(_context);
    const float scale = Scale(), top = The<Stage>().size.y;
    // The way back from Begin's reckoning: at a scale of 1.5 and a top of 1080, (640, 540) becomes
    // (960, 270).
    const auto place = [&](float x, float y) { return Vec2(x * scale, top - y * scale); };
    const draw::Region letters = The<Stage>().Studio() ? _letters->Region() : draw::Region();
    const ImDrawData& all = *ImGui::GetDrawData();
    for (const ImDrawList* list : std::span(all.CmdLists, std::size_t(all.CmdListsCount))) {
        // Starts inside out, so that the first corner joined sets both ends.
        Box window{Vec2(INFINITY), Vec2(-INFINITY)};
        for (const ImDrawVert& corner : list->VtxBuffer) window = window.Join({place(corner.pos.x, corner.pos.y), place(corner.pos.x, corner.pos.y)});
        if (list != ImGui::GetBackgroundDrawList()) view.Catch(Object(), window);          // fingers reach the game through sketches
        for (const ImDrawCmd& command : list->CmdBuffer) {
            const ImVec4 clip = command.ClipRect;
            // ClipRect holds left, top, right and bottom with y downwards, so w, the bottom, goes
            // into the box's lower corner.
            const Box box{place(clip.x, clip.w), place(clip.z, clip.y)};
            View inner = view;
            inner.clip = view.clip.Cut(box);
            if (!view.Sees(box)) continue;
            for (unsigned i = command.IdxOffset; i + 2 < command.IdxOffset + command.ElemCount; i += 3) {
                // Indices count from the command's VtxOffset, not from the start of the list's
                // corners.
                const auto corner = [&](unsigned at) -> const ImDrawVert& { return list->VtxBuffer[int(list->IdxBuffer[int(i + at)] + command.VtxOffset)]; };
                const auto to = [&](unsigned at) { return Vec3(place(corner(at).pos.x, corner(at).pos.y), 0); };
                const auto from = [&](unsigned at) { return mix(letters.from, letters.to, Vec2(corner(at).uv.x, corner(at).uv.y)); };
                // The first corner's colour stands for the whole triangle. Antialiased edges,
                // which fade from corner to corner, would come out wrong; hence Begin turns them
                // off.
                const ImVec4 color = ImGui::ColorConvertU32ToFloat4(corner(0).col);
                // A triangle is passed as a quad whose third corner is given twice.
                inner.Quad(letters, {to(0), to(1), to(2), to(2)}, {from(0), from(1), from(2), from(2)}, Color{color.x, color.y, color.z, color.w});
            }
        }
    }
}
