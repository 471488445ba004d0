#pragma once
#include "DrawList.h"
#include "Looks.h"
#include "Target.h"
#include <memory>
#include <span>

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
    struct Batch { DrawList::Kind kind; std::uint32_t index, first, count; Surface surface; std::uint32_t maskTexture; bool isSolid = false; };
    /// How many times solid parts would fill the picture. If they do so often, the nearest are drawn first: what they cover need not be painted.
    static float Crowd(const DrawList& list, std::span<const DrawList::Step> steps, const Target& target);
    /// The nearest solid parts up to the next clearing.
    void CollectSolid(const DrawList& list, std::span<const DrawList::Step> steps, std::size_t first, const Target& target);
    /// Brings the corners into the order of drawing.
    void Collect(DrawList& list, const Target& target);
    void MakeIndices(std::uint32_t quads);
    void Clear(const DrawList::Clearing& clearing);
    void Paint(const Batch& batch, const Target& target);

    bool _isCrowded = false;
    std::vector<Vertex> _corners;
    std::vector<Batch> _batches;
    std::vector<std::unique_ptr<Target>> _sheets;           // for layers in layers
    Looks _looks;
    std::uint32_t _layout = 0, _buffer = 0, _indices = 0, _masks = 0, _indexed = 0;
};

}
