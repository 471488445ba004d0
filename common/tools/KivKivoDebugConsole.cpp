/*
 * Keeps captured log lines and draws them with ImGui, along with buttons that change what is kept
 * in view. Lines arrive through the log's event and pass the capture mask into a bounded queue;
 * drawing then collapses equal ones and applies the filter mask. The buttons set flags that the
 * same Draw call uses further down, so they are drawn before the list.
 */
#include "KivKivoDebugConsole.h"
#include "engine/console/Console.h"
#include "engine/data/Describe.h"
#include <imgui.h>

namespace KivCommon {

COMPONENT(KivKivoDebugConsole);

static constexpr float MARGIN = 10, HEIGHT = 0.19f;         // the window's, as a share of the screen
static const ImVec4 RED{1, 0.4f, 0.4f, 1}, GREEN{0.5f, 1, 0.5f, 1}, GREY{0.6f, 0.6f, 0.6f, 1}, YELLOW{1, 0.9f, 0.3f, 1}, MAGENTA{1, 0.5f, 1, 1}, WHITE{1, 1, 1, 1};
// Indexed by Log::Kind, so the order must follow that enum, and a new kind needs a colour here.
static const ImVec4 TYPE_COLORS[] = {WHITE, YELLOW, RED, MAGENTA, RED};         // by kind of line

static std::vector<Ref<KivKivoDebugConsole>> All() { return World::Get().Root().GetAllBelow<KivKivoDebugConsole>(true); }

Ref<KivKivoDebugConsole> KivKivoDebugConsole::Instance() {
    const auto all = All();
    return all.empty() ? nullptr : all.front();
}

void KivKivoDebugConsole::OnStart() {
    if (All().size() > 1) return Object().Destroy();
    Object().SetParent(World::Get().Root());
    // Subscribing comes after the check above, so a surplus console neither captures nor draws.
    The<Log>().written.Add(this, &KivKivoDebugConsole::CaptureLog);
    The<Console>().drawing.Add(this, &KivKivoDebugConsole::Draw);
}

void KivKivoDebugConsole::CaptureLog(const Log::Line& line) {
    // What is refused here is lost: turning on the warning filter later brings back no warnings
    // that were not captured.
    if (!captureLogMask.Filter(line.kind)) return;
    if (autoShowOnLogMask.Filter(line.kind)) ShowDebug();
    // Lines are added here one at a time, so testing for equality is enough to keep the limit.
    if (entries.size() == maxEntries) entries.pop_front();
    entries.push_back({line});
    if (autoScroll) ScrollToBottom();
}

std::vector<KivKivoDebugConsole::Entry*> KivKivoDebugConsole::Shown() {
    std::vector<Entry*> shown;
    // The views point into the entries' own strings, which stay unchanged while the set lives. Of
    // equal lines the oldest is shown.
    std::set<std::tuple<Log::Kind, std::string_view, std::string_view>> known;
    for (Entry& entry : entries)
        if (!collapse || known.emplace(entry.line.kind, entry.line.text, entry.line.place).second) shown.push_back(&entry);
    return shown;
}

KivKivoDebugConsole::Counts KivKivoDebugConsole::Count(const std::vector<Entry*>& entries) {
    Counts counts;
    // The conditional yields the counter itself, which is then incremented.
    for (const Entry* entry : entries) ++(entry->line.kind == Log::INFO ? counts.messages : entry->line.kind == Log::WARNING ? counts.warnings : counts.errors);
    return counts;
}

static bool Button(const std::string& label, const ImVec4& color) {
    ImGui::PushStyleColor(ImGuiCol_Text, color);
    const bool isPressed = ImGui::Button(label.c_str());
    ImGui::PopStyleColor();
    // Leaves the cursor in the row for the next button; DrawButtons ends the row with NewLine.
    ImGui::SameLine();
    return isPressed;
}
static void Toggle(const std::string& label, bool& flag, const ImVec4& on, const ImVec4& off) {
    if (Button(label, flag ? on : off)) flag = !flag;
}

void KivKivoDebugConsole::Draw() {
    const ImVec2 screen = ImGui::GetIO().DisplaySize;
    // The pivot {0, 1} makes this the window's lower left corner: on a screen 1000 high the open
    // window reaches from 800 to 990.
    ImGui::SetNextWindowPos({MARGIN, screen.y - MARGIN}, 0, {0, 1});
    if (!_isVisible) {
        ImGui::Begin("Show", nullptr, ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_AlwaysAutoResize | ImGuiWindowFlags_NoBackground);
        if (ImGui::Button("Show debug console")) ShowDebug();
        // ImGui wants an End for each Begin, so the early return makes one too.
        return ImGui::End();
    }
    ImGui::SetNextWindowSize({screen.x - 2 * MARGIN, screen.y * HEIGHT});
    ImGui::Begin("Debug console", nullptr, ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoMove);
    // The counts are taken before the filter, so a hidden kind still shows its number. The list
    // below calls Shown() again, because Clear may have removed the entries that the first result
    // points to.
    DrawButtons(Count(Shown()));
    ImGui::BeginChild("Entries");
    for (Entry* entry : Shown()) {
        if (!filterLogMask.Filter(entry->line.kind)) continue;
        // The entry's address serves as ID, so lines with equal text stay separate for ImGui.
        ImGui::PushID(entry);
        ImGui::PushStyleColor(ImGuiCol_Text, TYPE_COLORS[entry->line.kind]);
        if (ImGui::Selectable(entry->line.text.c_str())) entry->expanded = !entry->expanded;
        if (entry->expanded) ImGui::TextWrapped("    %s", entry->line.place.c_str());
        ImGui::PopStyleColor();
        ImGui::PopID();
    }
    // Must stand after the last entry and before EndChild, as it scrolls the list to the cursor's
    // present place.
    if (std::exchange(_goesDown, false)) ImGui::SetScrollHereY(1);
    if (_scrolls) ImGui::SetScrollY(ImGui::GetScrollY() + float(_scrolls) * ImGui::GetTextLineHeightWithSpacing());
    ImGui::EndChild();
    ImGui::End();
}

void KivKivoDebugConsole::DrawButtons(const Counts& counts) {
    if (Button("Hide", WHITE)) HideDebug();
    if (Button("Clear", entries.empty() ? GREY : WHITE)) Clear();
    Toggle("Collapse", collapse, GREEN, RED);
    Toggle("Auto Scroll", autoScroll, GREEN, RED);
    if (Button("Scroll to bottom", WHITE)) ScrollToBottom();
    // ImGui takes the ID from the part after ###, so the button remains the same one while its
    // number changes.
    Toggle(" " + std::to_string(counts.messages) + " Message(s)###Messages", filterLogMask.message, WHITE, GREY);
    Toggle(" " + std::to_string(counts.warnings) + " Warning(s)###Warnings", filterLogMask.warning, YELLOW, GREY);
    Toggle(" " + std::to_string(counts.errors) + " Error(s)###Errors", filterLogMask.error, RED, GREY);
    ImGui::PushButtonRepeat(true);                          // while they are held
    // Set anew in each drawn row, so scrolling ends when the button is let go.
    _scrolls = Button("Up", WHITE) ? -1 : 0;
    if (Button("Down", WHITE)) _scrolls = 1;
    ImGui::PopButtonRepeat();
    ImGui::NewLine();
}

bool KivKivoDebug::IsDebugEnabled() { return bool(KivKivoDebugConsole::Instance()); }

void KivKivoDebug::EnableDebugging() {
    World& world = World::Get();
    if (!IsDebugEnabled()) world.MakeObject(world.Root(), "DebugConsole").Add<KivKivoDebugConsole>();
}

void KivKivoDebug::DisableDebugging() {
    if (const auto console = KivKivoDebugConsole::Instance()) console->Object().Destroy();
}

}
