/*
 * Passes each line to the sink at once and also queues it, under one lock, until Deliver raises
 * written for the queue.
 */
#include "Log.h"
#include <iostream>
#include <mutex>

static std::mutex LOCK;
static std::vector<Log::Line> WAITING;

static void ToErrorStream(const Log::Line& line) { std::cerr << Log::ToText(line) + '\n'; }
static std::function<void(const Log::Line&)>& Sink() { static std::function<void(const Log::Line&)> sink = ToErrorStream; return sink; }

std::string Log::ToText(const Line& line) {
    static constexpr const char* KINDS[] = {"", "warning: ", "error: "};
    // ASSERT and EXCEPTION are cut down to ERROR and share its prefix.
    return KINDS[std::min(line.kind, ERROR)] + (line.place.empty() ? "" : line.place + ": ") + line.text;
}

void Log::SetSink(std::function<void(const Line&)> sink) {
    const std::lock_guard guard(LOCK);
    Sink() = sink ? std::move(sink) : ToErrorStream;
}

void Log::Write(Line line) {
    const std::lock_guard guard(LOCK);
    // Runs under the lock, so a sink must not write to the log itself.
    Sink()(line);
    WAITING.push_back(std::move(line));
}

void Log::Deliver() {
    std::vector<Line> lines;
    {
        // Only the swap is locked: handlers may write, and their lines wait for the next Deliver.
        const std::lock_guard guard(LOCK);
        lines.swap(WAITING);
    }
    for (const Line& line : lines) written(line);
}
