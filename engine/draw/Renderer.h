#pragma once
#include "DrawList.h"
#include "Looks.h"
#include "Target.h"
#include <memory>

namespace draw {

/// Puts a draw list on a target: one kind of corner, one kind of quad, a call for each run of equal surfaces.
class Renderer {
public:
    Renderer();
    ~Renderer();
    void Draw(DrawList& list, const Target& target);
    /// What layers are painted on; made here, it takes no time in the first picture that has some.
    void MakeSheet(std::size_t depth, const Target& target);

    struct Costs { int calls = 0, quads = 0; } costs;       ///< of the last list

private:
    struct Batch { DrawList::Kind kind; std::uint32_t index, first, count; Surface surface; std::uint32_t maskTexture; };
    /// Brings the corners into the order of drawing.
    void Collect(DrawList& list, const Target& target);
    void Clear(const DrawList::Clearing& clearing);
    void Paint(const Batch& batch, const Target& target);

    std::vector<Vertex> _corners;
    std::vector<Batch> _batches;
    std::vector<std::unique_ptr<Target>> _sheets;           // for layers in layers
    Looks _looks;
    std::uint32_t _layout = 0, _buffer = 0, _indices = 0, _masks = 0;
};

}
